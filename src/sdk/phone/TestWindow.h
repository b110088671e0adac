#pragma once

#include <optional>

#include "engine/base/TimeHold.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace sdk {

/// What a phone would show over the game: a plain window that says that it is a test. Game time stands still below it.
class TestWindow : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<TestWindow>& type);

    using Action = engine::Callback<void()>;
    struct Choice {
        std::string label;
        Action action;
    };
    /// Over everything else. None if there is nothing yet to show it on.
    static TestWindow* Open(const std::string& title, const std::string& text, const std::vector<Choice>& choices);
    static bool IsAnyOpen();

    void SetText(const std::string& text);
    void Offer(const std::vector<Choice>& choices);
    void Close() { GetObject().Destroy(); }

    void OnEnabled() override { hold.emplace(); }
    void OnDisabled() override { hold.reset(); }

private:
    static engine::SceneObject* Ground();

    engine::Ref<engine::Label> mark, title, text;
    engine::Ref<engine::Button> first, second;
    std::optional<engine::TimeHold> hold;  ///< none in the template, which stays loaded
};

}  // namespace sdk
