#pragma once

#include <functional>
#include <map>
#include <span>

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"
#include "sdk/phone/Answers.h"
#include "sdk/phone/Memory.h"
#include "sdk/phone/ReportFile.h"
#include "sdk/phone/Toasts.h"

namespace engine {
class JavaClass;
}

namespace sdk {

/// Plays the phone and its maker's services, under the names of their Java classes. What a desktop can do is done, what
/// it knows is told, and the player is remembered from start to start ("PhoneMethods.cpp"). All else is answered as
/// "platform.json" says.
class Phone : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<Phone>& type) { type.Name("Phone.Phone").Base<engine::Component>(); }

    struct Options {
        std::string folder;   ///< what a phone keeps when the game is deleted; empty: nothing is kept
        std::string answers;  ///< the "platform.json" that came with the program
        bool isTestVersion = true;
        bool isHeadless = true;
    };
    /// Before `VorqSDKManager::InitSDK`.
    static Phone& Open(Options options);
    static Phone* Find();

    /// Changes an answer for this run.
    void Answer(const std::string& method, const std::string& text) { answers.Set(method, text); }
    using Arguments = std::span<const engine::Value>;
    /// One more thing that this phone can do or knows, by the name of its Java method.
    void Add(std::string method, std::function<engine::Value(Arguments)> answer)
    {
        added.insert_or_assign(std::move(method), std::move(answer));
    }
    const Answers& GetAnswers() const { return answers; }
    const std::string& Folder() const { return options.folder; }
    const std::string& DeviceId() const { return memory.Get().deviceId; }
    /// A message to the game, which gets it in its next frame.
    static void Tell(const std::string& callback, const std::string& text);

    void Update() override;
    void OnFocus(bool focused) override;
    void OnDestroyed() override;

private:
    using Method = std::function<engine::Value(Phone& phone, Arguments arguments)>;
    static const std::map<std::string_view, Method>& Methods();

    void DefineJava();
    void DefineReports(engine::JavaClass& java);
    template <class Result>
    Result Ask(const std::string& method, Arguments arguments);
    engine::Value Reply(const std::string& method, Arguments arguments);
    engine::Task<> Send(std::vector<Answers::Message> messages);
    void Save(core::When when);

    void ShowToast(const std::string& text);
    void AskToLeave();
    void PassOn(const std::string& text);
    /// The link of this name, or a short text if there is none.
    void OpenPage(const std::string& link, const char* textKey, const std::string& detail = "");

    Options options;
    Answers answers;
    std::map<std::string, std::function<engine::Value(Arguments)>> added;
    Memory memory;
    ReportFile reports;
    engine::Ref<Toasts> toasts;
    bool hasFocus = true;
    double nextSave = 0, nextSaveOfUse = 0;
};

}  // namespace sdk
