/*
 * Plays three sounds through an audio group, in the kind and place chosen on the page. AddRows
 * first copies the game's sounds into rows of the page's own, one for each combination, and RowOf
 * gives the same id when they are added and when they are played. The first Play makes the group,
 * which lives until Stop. Beside this, Show keeps writing what plays, and Fly keeps moving the
 * bee, on which the group is made.
 */
#include "debug/gallery/SoundsPage.h"

#include "engine/tasks/Wait.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Label.h"
#include "media/audio/AudioManager.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace debug {
namespace {

using engine::Callback;
using media::AudioManager;

// The page has rows of its own, for each sound, kind and place.
constexpr int kFirstRow = 900000;
constexpr int kKinds = 4;
constexpr std::pair<int, int> kSounds[] = {{1003, 0}, {1007, 0}, {1001, 8}};  // rows of the game; where they end

// Kinds stay below 4 and sounds below 3, so no two ids meet: sound 1 of kind 2 in space gives
// 900000 + 100 + 20 + 1 = 900121.
constexpr int RowOf(int sound, int kind, bool inSpace) { return kFirstRow + 100 * inSpace + 10 * kind + sound; }

}  // namespace

void SoundsPage::Awake()
{
    AddRows();
    bee = engine::SceneObject::Create("Bee");
    using ui::UIExtension;
    UIExtension::AddChange(groups, Callback<void(int)>::To<&SoundsPage::ChooseGroup>(this));
    UIExtension::AddChange(kinds, Callback<void(int)>::To<&SoundsPage::ChooseKind>(this));
    UIExtension::AddChange(space, Callback<void(bool, engine::Toggle&)>::To<&SoundsPage::SetInSpace>(this));
    UIExtension::AddChange(pause, Callback<void(bool, engine::Toggle&)>::To<&SoundsPage::SetPaused>(this));
    for (int sound = 0; sound < int(std::size(kSounds)); ++sound)
        ui::UIExtension::AddClick(playButtons[sound], {this, [this, sound] { Play({sound}); }});
    ui::UIExtension::AddClick(allButton, {this, [this] { Play({0, 1, 2}); }});
    ui::UIExtension::AddClick(stopButton, Callback<void()>::To<&SoundsPage::Stop>(this));
    Show();
    Fly();
}

void SoundsPage::AddRows()
{
    AudioManager& manager = AudioManager::Instance();
    for (int sound = 0; sound < int(std::size(kSounds)); ++sound) {
        const auto [id, end] = kSounds[sound];
        const media::AudioData* original = manager.GetAudioData(id);
        if (!original) continue;
        for (const bool inSpace : {false, true})
            for (int kind = 0; kind < kKinds; ++kind) {
                media::AudioData row = *original;
                row.id = RowOf(sound, kind, inSpace);
                row.Ptype = media::AudioActionType(kind + 1);
                row.Atype = inSpace ? media::AudioMode::A3D : media::AudioMode::A2D;
                row.EndTime = end;
                manager.AddAudioData(std::move(row));
            }
    }
}

void SoundsPage::Dispose()
{
    // The group goes first, since it was made on the bee.
    Stop();
    engine::Destroy(bee.Get());
    GalleryPage::Dispose();
}

void SoundsPage::ChooseGroup(int place)
{
    // Play makes a group just when there is none, so the old one has to go before the new type can
    // take effect.
    Stop();
    type = media::AudioCompositeType(place + 1);
}

void SoundsPage::SetPaused(bool on, engine::Toggle&)
{
    if (group) group->Pause(on);
}

void SoundsPage::Play(std::vector<int> sounds)
{
    if (!group) group = AudioManager::Instance().CreateNode(type, bee.Get());
    for (int& sound : sounds) sound = RowOf(sound, kind, inSpace);
    group->Play(sounds);
}

void SoundsPage::Stop()
{
    // The member is emptied before the node is destroyed, so a second Stop does nothing.
    if (const auto left = std::exchange(group, nullptr)) AudioManager::Instance().DestroyNode(left->GetNodeId());
}

engine::Task<> SoundsPage::Show()
{
    for (;; co_await engine::NextFrame())
        if (soundsText) soundsText->SetText(AudioManager::Instance().ToText());
}

/// Round the listener, four seconds a turn.
engine::Task<> SoundsPage::Fly()
{
    // The wait stands in the loop's head, so the continue below passes through it as well. At the
    // end of the body it would be skipped, and the loop would spin without yielding while there is
    // no camera.
    for (;; co_await engine::NextFrame()) {
        const engine::Camera* ear = ui::UIModule::I().UICamera.Get();
        if (!ear || !bee) continue;
        // At 5 seconds the remainder is 1, a quarter turn, so the bee is at (1, 0, 0) in the
        // camera's space.
        const float angle = float(std::fmod(engine::Clock::Unscaled(), 4) / 4 * 2 * glm::pi<double>());
        bee->transform.SetPosition(ear->GetTransform().ToWorld({std::sin(angle), 0, std::cos(angle)}));
    }
}

}  // namespace debug
