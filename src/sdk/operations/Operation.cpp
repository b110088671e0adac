/*
 * Turns an Operation into texts: the Java method's name, the two kinds of log line and the Java
 * class behind a road. The bits of the road steer this: AsNamed keeps the first letter, Quiet
 * drops the line about a Java call, and Secret keeps arguments and results out of both lines.
 */
#include "sdk/operations/Operation.h"

#include "engine/base/Split.h"

namespace sdk {

std::string Operation::JavaMethod() const
{
    std::string method(name);
    if (!(road & AsNamed)) method[0] = static_cast<char>(std::tolower(method[0]));
    return method;
}

std::string Operation::WithNames(const Texts& arguments) const
{
    if (road & Secret) return std::string(parameters);
    std::string text;
    const auto names = engine::Split(parameters, ',');
    // Names and values are paired by position: "title, id" with a and 5 gives "title[a]id[5]".
    // There must be at least as many names as arguments.
    for (std::size_t i = 0; i < arguments.size(); ++i)
        text += fmt::format("{}[{}]", engine::Trim(names[i]), arguments[i]);
    return text;
}

void Operation::LogCall(const Texts& arguments, const std::string* result) const
{
    if (road & Quiet) return;
    std::string line = "调用安卓" + JavaMethod() + (result ? ":: " : ": ") + WithNames(arguments);
    if (result && !(road & Secret)) line += " 返回值为：[" + *result + "]";
    core::CLog::Log(tag, line);
}

// Quiet has no effect here; Dispatch decides by Told whether to call it.
void Operation::LogAlways(const Texts& arguments, const std::string* result) const
{
    std::string line = "调用代理层" + JavaMethod() + ":" + WithNames(arguments);
    if (result && !(road & Secret)) line += " 结果为:[" + *result + "]";
    core::CLog::Log(tag, line);
}

std::string_view AndroidClass::Name(Road javaClass)
{
    // Game has no case of its own and takes the default.
    switch (javaClass) {
        case Base:
            return "com.quenfir.common.BaseActivityHelper";
        case User:
            return "com.quenfir.common.UserAppHelper";
        case Share:
            return "com.quenfir.game.helper.ShareHelper";
        case AdsTemplate:
            return "com.quenfir.ad.AdsManagerTemplate";
        case Ads:
            return "com.quenfir.ad.AdsManager";
        case FeedView:
            return "com.quenfir.game.feed.FeedAdsViewHelper";
        case FeedGame:
            return "com.quenfir.game.feed.FeedAdsGameHelper";
        case Pay:
            return "com.quenfir.ad.PayManagerTemplate";
        default:
            return "com.quenfir.game.GameActHelper";
    }
}

}  // namespace sdk
