/*
 * Keeps the choices made on the page apart from the group that plays. Dropdowns and toggles write
 * type, kind and inSpace, and Play reads them at a later click. Pausing is the exception and acts
 * on the group at once.
 */
#pragma once

#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "media/audio/AudioComposite.h"

namespace debug {

/// Three sounds in each group and of each kind, flat or flying round the listener. Below stands what plays.
class SoundsPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<SoundsPage>& type) { type.Name("Gallery.SoundsPage").Base<GalleryPage>(); }
    void Dispose() override;

protected:
    void Awake() override;

private:
    static void AddRows();
    void ChooseGroup(int place);
    void ChooseKind(int place) { kind = place; }
    void SetInSpace(bool on, engine::Toggle&) { inSpace = on; }
    void SetPaused(bool on, engine::Toggle&);
    void Play(std::vector<int> sounds);
    void Stop();
    engine::Task<> Show();
    engine::Task<> Fly();

    ui::Outlet<engine::Dropdown> groups{this, "Group"}, kinds{this, "Kind"};
    ui::Outlet<engine::Toggle> space{this, "Space"}, pause{this, "Pause"};
    ui::Outlet<engine::Label> soundsText{this, "TxtSounds"};
    ui::Outlet<engine::Button> allButton{this, "BtnAll"}, stopButton{this, "BtnStop"};
    // Awake picks these by the position in its table of sounds, so there must be a button for each
    // sound.
    const ui::Outlet<engine::Button> playButtons[3] = {{this, "BtnPlay1"}, {this, "BtnPlay2"}, {this, "BtnPlay3"}};
    engine::Ref<engine::SceneObject> bee;  ///< where sounds in space come from
    // Empty until the first Play and again after Stop; pausing does nothing then.
    engine::Ref<media::AudioCompositeBase> group;
    media::AudioCompositeType type = media::AudioCompositeType::Parallel;
    int kind = 0;
    bool inSpace = false;
};

}  // namespace debug
