/*
 * Plays the platform's Java side: it defines the classes and methods that the operations call, and
 * answers them itself. A call comes in through a method from DefineJava, passes Ask and is settled
 * in Reply; To then converts the value to the method's result type. Answers with a callback go
 * back as object messages through Send and Tell instead. Reports and memory have files of their
 * own, which Update saves at intervals and OnDestroyed a last time.
 */
#include "sdk/phone/Phone.h"

#include "core/log/CLog.h"
#include "core/settings/FrameworkSettings.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/FrameworkException.h"
#include "engine/bridge/JavaBridge.h"
#include "engine/bridge/ObjectMessages.h"
#include "engine/scene/World.h"
#include "engine/tasks/Wait.h"
#include "sdk/VorqSDKManager.h"
#include "sdk/operations/Operation.h"
#include "sdk/phone/TestAds.h"
#include "sdk/phone/TestShop.h"

namespace sdk {
namespace {

// In seconds: how often Update looks for something to save, and how often time of use alone is
// reason enough.
constexpr double kSaveEvery = 1, kSaveUseEvery = 60;
constexpr float kLongestFrame = 1;  // a longer one was no use

engine::Ref<Phone> thePhone;

template <class Result>
Result To(const engine::Value& value)
{
    if constexpr (std::is_void_v<Result>)
        return;
    else if constexpr (std::is_same_v<Result, Text>)
        return value.HasValue() ? value.ToText() : Text();
    else if constexpr (std::is_same_v<Result, bool>)
        return value.ToBool();
    else if constexpr (std::is_same_v<Result, float>)
        return value.ToFloat();
    else
        return static_cast<Result>(value.ToLong());
}

}  // namespace

Phone& Phone::Open(Options options)
{
    engine::SceneObject& object = engine::SceneObject::Create("Phone");
    engine::World::Get().KeepAcrossScenes(object);
    Phone& phone = object.AddComponent<Phone>();
    thePhone = &phone;
    // Without a folder each path is empty, and then Memory::Save writes nothing.
    const auto file = [&](const char* name) { return options.folder.empty() ? "" : options.folder + name; };
    if (!options.folder.empty()) engine::Files::CreateFolders(options.folder);
    if (!options.answers.empty() && !phone.answers.Read(options.answers))
        core::CLog::Warning(options.answers + " is missing: nothing can be bought");
    // Read after options.answers, so for the same method the entry in the folder's file wins.
    phone.answers.Read(file("/platform.json"));
    phone.memory.Open(file("/record.json"), core::FrameworkSettings::Get().versionName);
    phone.reports.Open(file("/reports.jsonl"));
    // Moved only now, because the lambda above reads options.folder by reference.
    phone.options = std::move(options);
    phone.toasts = engine::SceneObject::Create("Toasts").AddComponent<Toasts>();
    // Its methods use answers, memory and reports, so these are filled and opened before any call
    // can arrive.
    phone.DefineJava();
    object.AddComponent<TestAds>();
    object.AddComponent<TestShop>();
    return phone;
}

// Null until Open has run.
Phone* Phone::Find() { return thePhone.Get(); }

// --- its Java classes ------------------------------------------------------------------------------------------

void Phone::DefineJava()
{
    auto& java = engine::JavaBridge::Get();
    // Defines a method in the common class and in the maker's own, so that calls arrive here
    // whichever way useCommonGameActHelper is set. An operation without a Java class is left out.
    const auto define = [&]<class Function>(Road road, const char* name, const Function& answer) {
        const Operation operation{name, "", road, {}};
        if (operation.JavaClass() == None) return;
        for (const std::string_view javaClass : {AndroidClass::kCommon, AndroidClass::Name(operation.JavaClass())})
            java.Define(javaClass).Method(operation.JavaMethod(), answer);
    };
// Each entry has its own lambda and so its own static name, worked out at the first call. It
// passes through JavaMethod like the defined one, so platform.json must use that spelling, for
// example showToast.
#define SDK_OPERATION(Manager, road, result, name, ...)                                 \
    define(road, #name, [this](SDK_PARAMETERS(__VA_ARGS__)) -> result {                 \
        static const std::string method = Operation{#name, "", road, {}}.JavaMethod();  \
        return Ask<result>(method, std::vector<engine::Value>{SDK_NAMES(__VA_ARGS__)}); \
    });
#include "sdk/operations/Operations.inc"
    // JavaMethod lowers the first letter here too, so the defined name is the one that Ask looks
    // up.
    define(Game, "IsSupportPayStatic", [this] { return Ask<bool>("isSupportPayStatic", {}); });
    for (const std::string_view javaClass : {AndroidClass::kCommon, AndroidClass::Name(Base)})
        DefineReports(java.Define(javaClass));
}

/// An answer of the wrong kind is told as Java does it, so the log names the method, and the type's default serves.
template <class Result>
Result Phone::Ask(const std::string& method, Arguments arguments)
try {
    return To<Result>(Reply(method, arguments));
} catch (const engine::FrameworkException& error) {
    // JavaError is the type that CallJava catches.
    throw engine::JavaError(method + ": " + error.what());
}

/// All go into one file, some of them only once, for ever.
void Phone::DefineReports(engine::JavaClass& java)
{
    using T = const Text&;
    // clang-format off
    java.Method("onEvent", [this](T event, T label) { reports.Add("onEvent", event, label); })
        .Method("onEvent", [this](T event, T label, int n) { reports.Add("onEvent", event, label, n); })
        .Method("onEventDuration", [this](T event, int ms) { reports.Add("onEventDuration", event, ms); })
        .Method("onEventDuration", [this](T event, T label, int ms) { reports.Add("onEventDuration", event, label, ms); })
        .Method("onNewEvent", [this](T event) { reports.Add("onNewEvent", event); })
        .Method("onNewEvent", [this](T event, T json) { reports.Add("onNewEvent", event, json); })
        .Method("onEventOnlyOnce", [this](T event, T label) {
            // Event and label together are the key, so one event is sent once for each label; the
            // number in the other form does not count.
            if (memory.IsNew(event + ' ' + label)) reports.Add("onEventOnlyOnce", event, label);
        })
        .Method("onEventOnlyOnce", [this](T event, T label, int n) {
            if (memory.IsNew(event + ' ' + label)) reports.Add("onEventOnlyOnce", event, label, n);
        })
        .Method("onNewEventOnlyOnce", [this](T event) {
            // Here the event alone is the key, shared with the form below: once sent without JSON,
            // it is not sent again with it.
            if (memory.IsNew(event)) reports.Add("onNewEventOnlyOnce", event);
        })
        .Method("onNewEventOnlyOnce", [this](T event, T json) {
            if (memory.IsNew(event)) reports.Add("onNewEventOnlyOnce", event, json);
        });
    // clang-format on
}

/// What "platform.json" says counts; else what the phone does or knows by itself; else none.
engine::Value Phone::Reply(const std::string& method, Arguments arguments)
{
    const std::string first = arguments.empty() ? "" : arguments[0].ToText();
    const engine::Value answer = answers.Find(method, arguments);
    // The list is empty for a plain value, which goes on to the next line. If there are messages,
    // the call itself returns none and the answer comes through the callback.
    if (auto messages = Answers::Messages(answer, first); !messages.empty()) return Send(std::move(messages)), nullptr;
    // A table in platform.json without this first argument gives none as well, so the search goes
    // on in added and then in the phone's own methods.
    if (answer.HasValue()) return answer;
    if (const auto found = added.find(method); found != added.end()) return found->second(arguments);
    const auto own = Methods().find(method);
    return own == Methods().end() ? engine::Value() : own->second(*this, arguments);
}

// The list is taken by value, so the coroutine owns it while it waits. Delays add up: with 0.5 and
// then 1, the second message goes out after 1.5 seconds.
engine::Task<> Phone::Send(std::vector<Answers::Message> messages)
{
    for (const Answers::Message& message : messages) {
        if (message.delay > 0) co_await engine::UnscaledSeconds(message.delay);
        Tell(message.callback, message.text);
    }
}

void Phone::Tell(const std::string& callback, const std::string& text)
{
    engine::ObjectMessages::Send(VorqSDKManager::adsObjName, callback, text);
}

// --- its memory ------------------------------------------------------------------------------------------------

void Phone::Update()
{
    // Time counts only with focus, and a frame adds at most one second: after a stall of 5
    // seconds, 1 is added.
    if (hasFocus) memory.AddSecondsOfUse(std::min(engine::Clock::UnscaledDelta(), kLongestFrame));
    // Lets a save through about once a second, or at once after OnFocus has set nextSave to 0.
    if (engine::Clock::Unscaled() < nextSave) return;
    nextSave = engine::Clock::Unscaled() + kSaveEvery;
    if (engine::Clock::Unscaled() >= nextSaveOfUse) {  // nothing tells of a crash beforehand
        nextSaveOfUse = engine::Clock::Unscaled() + kSaveUseEvery;
        // AddSecondsOfUse does not mark the record as changed, so without this the time would wait
        // for some other change.
        memory.Touch();
    }
    Save(hasFocus ? core::When::Later : core::When::Now);
}

/// Others have something to say about it first: what they say is saved in this very frame.
void Phone::OnFocus(bool focused)
{
    hasFocus = focused;
    if (focused) return;
    memory.Touch();
    // The save itself is left to Update: its time check passes now, and with hasFocus false it
    // saves with When::Now.
    nextSave = 0;
}

void Phone::OnDestroyed()
{
    // No further Update will save, so the last seconds of use are marked and written here.
    memory.Touch();
    Save(core::When::Now);
}

void Phone::Save(core::When when)
{
    // Reports are flushed at each call, while memory writes only if a save is due.
    reports.Flush();
    memory.Save(when);
}

}  // namespace sdk
