#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace game {

/// Answers taps on scene objects of one tag, or on anything below them, and on its own signs over the shop, for as long
/// as it lives.
class ISceneClickControl {
public:
    ISceneClickControl() { controls.push_back(this); }
    ISceneClickControl(const ISceneClickControl&) = delete;
    virtual ~ISceneClickControl() { std::erase(controls, this); }
    virtual std::string_view GameSceneClickTag() const = 0;
    virtual void OnClickCallback(engine::SceneObject& clicked) = 0;
    /// True if it has a sign at this point of the screen, and has answered.
    virtual bool OnSignClick(glm::vec2) { return false; }

    /// None if nobody answers for this tag.
    static ISceneClickControl* Find(std::string_view tag)
    {
        // Those of a game that has ended may still be there: the newest counts.
        const auto answers = [tag](const ISceneClickControl* control) { return control->GameSceneClickTag() == tag; };
        const auto found = std::find_if(controls.rbegin(), controls.rend(), answers);
        return found == controls.rend() ? nullptr : *found;
    }
    /// False if nobody has a sign there.
    static bool ClickSign(glm::vec2 place)
    {
        return std::any_of(controls.rbegin(), controls.rend(),
                           [place](ISceneClickControl* control) { return control->OnSignClick(place); });
    }

private:
    static inline std::vector<ISceneClickControl*> controls;
};

}  // namespace game
