/*
 * Puts a copy of the built-in menu template into the scene and makes its button start the game.
 * Open makes the copy and then uncovers the screen; OnCreated sets the label and the click, which
 * leaves through Phone::Tell as a message with the game's name.
 */
#include "sdk/phone/GameMenu.h"

#include "core/log/CLog.h"
#include "core/settings/AppSetting.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/ui/Label.h"
#include "sdk/phone/Phone.h"
#include "ui/lang/GameFrameWorkLang.h"
#include "ui/windows/TransitionAnima.h"

namespace sdk {
namespace {

constexpr const char* kTemplate = "GameMenu";

}  // namespace

void GameMenu::Describe(engine::TypeBuilder<GameMenu>& type)
{
    type.Name("Phone.GameMenu").Base<engine::Component>().Field<&GameMenu::play>("play");
}

void GameMenu::Open()
{
    const auto original = engine::Assets::Get().BuiltIn<engine::Template>(kTemplate);
    if (!original) return core::CLog::Error(std::string("the built-in template is missing: ") + kTemplate);
    engine::SceneObject::Copy(original->Root());
    ui::TransitionAnima::I().Show({});  // the game has left the screen covered
}

void GameMenu::OnCreated()
{
    if (!play) return;
    if (auto* label = play->GetObject().GetComponentBelow<engine::Label>(engine::SceneObject::Search::All))
        label->SetText(ui::GameFrameWorkLang::Get("Phone.Play"));
    // The name is read at the click, not when the menu is made. The lambda captures nothing, so it
    // does not depend on this component.
    play->onClick.Add(
        [] { Phone::Tell("showTelvoGame", R"({"gameName":")" + core::AppSetting::MineGameName() + "\"}"); });
}

}  // namespace sdk
