#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/player/saves/PlayerSaveData.h"
#include "ui/view/BaseItem.h"

namespace game {

/// The cell of a decoration, or of another reward. A tap opens its details; in the wardrobe's merge mode it picks it.
class DecorationItem : public ui::BaseItem {
public:
    struct Extras {
        bool marks;     ///< of what is new, worn, picked or can't be picked
        bool topLevel;  ///< "Lv:4/12"
    };
    void SetData(const DecorationData& shown, Extras extras = {});
    void SetComposeAble(bool on) const { tip.SetActive(on); }
    /// What packs name: "kind_decoration_quality", "item_count" or "item".
    void SetPropData(const std::string& reward);
    void SetDiamondData(int amount);

    void ShowIconOnly() const;
    void SetMaskState(bool on) const { mask.SetActive(on); }
    void SetClickState(bool on) { clickState = on; }
    void SetInteractState(bool on) { interactState = on; }  ///< the details are only to be looked at
    void SetDisplayAdditionPropertyState(bool on) { displayAdditionPropertyState = on; }
    void SetScale(float scale) const { gameObject->transform.SetLocalScale(glm::vec3(scale)); }
    void SetFontSize(float size) const;

protected:
    void Awake() override;

private:
    void ShowPictures(const std::string& itsFrame, const std::string& picture) const;
    void ShowMarks(bool on) const;
    void OnItemClick();

    ui::Outlet<engine::Image> frame{this, "ImgBg"}, icon{this, "ImgIcon"};
    ui::Outlet<engine::Label> levelText{this, "TxtLevel"};
    ui::Outlet<> content{this, "Parent"}, tip{this, "ImgTip"}, select{this, "ImgSelect"}, mask{this, "ImgMask"},
        worn{this, "EquipedTag"};
    DecorationData decoration;
    bool clickState = true, interactState = false, displayAdditionPropertyState = true;
};

}  // namespace game
