/*
 * Turns text messages from the platform into answers for the game. A request stores the caller's
 * callback in a member and then calls the platform; the matching method later parses the message
 * and calls that member. Each kind of request has a single member, so a second request made before
 * the first is answered replaces its callback. The code events work without a stored callback and
 * tell the result to whoever listens. The notification services at the end mostly ask whether
 * messages are allowed and act on it at once.
 */
#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "sdk/SDKToolManager.h"
#include "sdk/files/Util.h"

// Services of `SDKToolManager` that answer later, by a message from the platform.

namespace sdk {

using core::CLog;

namespace {

// The code that stands for success in the two answers whose msg is parsed further. The other two
// code answers pass their code on unjudged.
constexpr int kDone = 1;

// The part that the code answers have in common: a number and a text. What msg holds depends on
// the request, and it may itself be a record or a list to parse.
struct Answer {
    explicit Answer(const std::string& data) : Answer(Util::DataParse(data)) {}
    explicit Answer(const engine::Payload& payload)
        : code(Util::IntOf(payload, "code")), msg(Util::TextOf(payload, "msg"))
    {
    }
    int code;
    std::string msg;
};

// The verdict is nested in three layers, each a text to be parsed again: the message holds
// "result", that holds "code" and "data", and "data" holds "levelFlag". The text passes only with
// code "200" and levelFlag "True", compared letter for letter. An empty result is logged, and the
// same test then decides.
bool PassesCheck(const std::string& data)
{
    const engine::Payload answer = Util::DataParse(data);
    const engine::Payload response = engine::ReadPayload(Util::TextOf(answer, "result"));
    if (response.empty()) CLog::Warning("解析checkThirdSensitiveInfoCallback回调数据异常：" + data);
    const engine::Payload details = engine::ReadPayload(Util::TextOf(response, "data"));
    return Util::TextOf(response, "code") == "200" && Util::TextOf(details, "levelFlag") == "True";
}

}  // namespace

void NotifyData::Describe(engine::TypeBuilder<NotifyData>& type)
{
    // The quoted names are separate from the members, so renaming a member doesn't change the name
    // it is registered under.
    type.Name("VorqSDK.NotifyData").Field<&NotifyData::notifyId>("notifyId").Field<&NotifyData::content>("content");
    type.Field<&NotifyData::startTimeStr>("startTimeStr").Field<&NotifyData::repeatType>("repeatType");
    type.Field<&NotifyData::endTimeStr>("endTimeStr").Field<&NotifyData::title>("title");
    type.Field<&NotifyData::imgUrl>("imgUrl").Field<&NotifyData::mParams>("mParams");
}

// --- codes -----------------------------------------------------------------------------------------------------

void SDKToolManager::redeemGetAllInfoCallback(const std::string& data)
{
    CLog::SDKLog("CDK活动相关信息回调：" + data);
    const Answer answer(data);
    // Listeners get a null list on failure, so they must look at the code before they use the
    // pointer.
    if (answer.code != kDone) return CDKActivityInfo(answer.code, nullptr);
    std::vector<CDKActivity> activities;
    // A msg that can't be parsed gives an empty list, not a null one. value_or returns its own
    // copy, which the loop keeps alive although the parsed result is gone by then.
    for (const engine::Payload& activity : Util::DataParses(answer.msg).value_or(std::vector<engine::Payload>()))
        activities.push_back({Util::IntOf(activity, "id"), Util::TextOf(activity, "name")});
    // The list is local, so the pointer is good only during this call. A listener that needs it
    // later has to copy it.
    CDKActivityInfo(answer.code, &activities);
}

void SDKToolManager::redeemGetCodeCallback(const std::string& data)
{
    CLog::SDKLog("生成CDK回调：" + data);
    const Answer answer(data);
    // Passed on whatever the code is, so the listener has to tell success from failure.
    GenerateCdk(answer.code, answer.msg);
}

void SDKToolManager::redeemVerifyCodeCallback(const std::string& data)
{
    CLog::SDKLog("校验CDK回调：" + data);
    const Answer answer(data);
    // As with the activities, a failure brings a null pointer along with the code.
    if (answer.code != kDone) return VerifyCdk(answer.code, nullptr);
    // On success msg is a record in text form, so it takes a second parse to reach the fields.
    const engine::Payload code = engine::ReadPayload(answer.msg);
    const auto number = [&](const char* key) { return Util::IntOf(code, key); };
    const auto text = [&](const char* key) { return Util::TextOf(code, key); };
    // Designated initializers must follow the order in which CDKInfo declares its members. A new
    // field has to go in at its declared place.
    const CDKInfo info{.id = number("id"),
                       .rewardType = number("rewardType"),
                       .status = number("status"),
                       .codeType = text("codeType"),
                       .createTime = text("createTime"),
                       .dateType = text("dateType"),
                       .deviceId = text("deviceId"),
                       .endDate = text("endDate"),
                       .extraParam = text("extraParam"),
                       .name = text("name"),
                       .startDate = text("startDate")};
    // The address of a local: listeners may read it during the call but must not keep it.
    VerifyCdk(answer.code, &info);
}

void SDKToolManager::redeemOffCodeCallback(const std::string& data)
{
    CLog::SDKLog("核销CDK回调：" + data);
    const Answer answer(data);
    OffCodeCdk(answer.code, answer.msg);
}

// --- requests --------------------------------------------------------------------------------------------------

void SDKToolManager::CheckThirdSensitiveInfo_M(const std::string& text,
                                               engine::Callback<void(CheckSensitiveReult)> answer, int type,
                                               const std::string& scene)
{
    // Stored before the platform is called, so that even an answer that comes during the call
    // finds its callback. The other requests here keep the same order.
    CheckThirdSensitiveInfoCallBack = std::move(answer);
    // The platform's function takes the type first and the text second, the other way round from
    // this method.
    CheckThirdSensitiveInfoStatic(type, text, scene);
}

void SDKToolManager::checkThirdSensitiveInfoCallback(const std::string& data)
{
    CLog::SDKLog("checkThirdSensitiveInfoCallback回调：" + data);
    CheckThirdSensitiveInfoCallBack({PassesCheck(data)});
}

void SDKToolManager::ShowPhotoCameraAuthorizationStatic_Override(int type, engine::Callback<void(int, int)> answer)
{
    ShowPhotoCameraAuthorizationCallback = std::move(answer);
    ShowPhotoCameraAuthorizationStatic(type);
}

void SDKToolManager::showPhotoCameraAuthorizationCallback(const std::string& data)
{
    const engine::Payload answer = Util::DataParse(data);
    const int type = Util::IntOf(answer, "type"), result = Util::IntOf(answer, "result");
    engine::Log::Info("showPhotoCameraAuthorizationCallback type[{}] result[{}]", type, result);
    // The type goes back with the result, so the receiver can tell which permission request was
    // answered.
    ShowPhotoCameraAuthorizationCallback(type, result);
}

void SDKToolManager::createQRcodeAsyncStatic_Override(const std::string& content, int width, int height, int padding,
                                                      engine::Callback<void(const std::string&)> answer)
{
    // Only keeps the callback and starts the work. The caller gets nothing back from this call
    // itself.
    QRcodeCallback = std::move(answer);
    CreateQRcodeAsyncStatic(content, width, height, padding);
}

void SDKToolManager::FileSelector(const std::string& format, engine::Callback<void(const std::string&)> answer)
{
    fileSelectorCallBack = std::move(answer);
    FileSelectorStatic(format);
}

void SDKToolManager::serverFileSelectorCallBack(const std::string& data)
{
    CLog::SDKLog("serverFileSelectorCallBack：" + data);
    fileSelectorCallBack(Util::TextOf(Util::DataParse(data), "path"));
}

// --- notifications ---------------------------------------------------------------------------------------------

void SDKToolManager::CreateNotify(const NotifyData& notification)
{
    // The whole notification travels as one text written from the record, not as separate
    // arguments.
    GameShowDelayNotify(engine::WriteRecord(notification));
}

NotifyParams SDKToolManager::GetNotifyParams()
{
    const engine::Payload intent = Util::DataParse(GetGlobeIntent());
    const auto text = [&](const char* key) { return Util::TextOf(intent, key); };
    // Filled by position, so the three keys must stay in the order in which NotifyParams declares
    // its members.
    return {text("CM_TYPE"), text("CM_ACTION"), text("CM_DATAFIELD")};
}

void SDKToolManager::CheckAllowedUserNotification()
{
    const int allowed = IsAllowedUserNotificationStatic();
    CLog::SDKLog("检查APP是否拥有消息权限结果=" + std::to_string(allowed));
    // Only 0 leads to the request. Any other answer counts as permission, here and in the two
    // methods below.
    if (allowed != 0) return;
    CLog::SDKLog("请求开启通知权限");
    ShowAllowedUserNotificationStatic();
}

void SDKToolManager::CreateUserNotificationInfoStatic_Override(const std::string& title, const std::string& content,
                                                               const std::string& date, int type)
{
    // Without permission the notification is dropped: the player isn't asked, and the caller isn't
    // told. CheckAllowedUserNotification is what asks, so it should have run before.
    if (IsAllowedUserNotificationStatic() != 0) CreateUserNotificationInfoStatic(title, content, date, type);
}

void SDKToolManager::CreateBadgeNumberNotificationInfoStatic_Override(const std::string& date)
{
    if (IsAllowedUserNotificationStatic() != 0) CreateBadgeNumberNotificationInfoStatic(date);
}

}  // namespace sdk
