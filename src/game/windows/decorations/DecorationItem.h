#pragma once

#include "game/player/saves/PlayerSaveData.h"
#include "ui/view/BaseItem.h"

namespace game {

/// The cell of a decoration, or of another reward. A tap opens its details; in the wardrobe's merge mode it picks it.
class DecorationItem : public ui::BaseItem {
public:
    /// `showState`: with the marks of what is new, worn, picked or can't be picked.
    void SetData(const DecorationData& shown, bool showState, bool showMaxLevel);
    void SetComposeAble(bool on) const { Show("ImgTip", on); }
    /// What packs name: "kind_decoration_quality", "item_count" or "item".
    void SetPropData(const std::string& reward);
    void SetDiamondData(int amount);

    void ShowIconOnly() const;
    void SetMaskState(bool on) const { Show("ImgMask", on); }
    void SetClickState(bool on) { clickState = on; }
    void SetInteractState(bool on) { interactState = on; }  ///< the details are only to be looked at
    void SetDisplayAdditionPropertyState(bool on) { displayAdditionPropertyState = on; }
    void SetScale(float scale) const { gameObject->transform.SetLocalScale(glm::vec3(scale)); }
    void SetFontSize(float size) const;

protected:
    void Awake() override;

private:
    void Show(const char* part, bool on) const { Get(part)->SetActive(on); }
    void ShowPictures(const std::string& frame, const std::string& icon) const;
    void ShowMarks(bool showState) const;
    void OnItemClick();

    DecorationData decoration;
    bool clickState = true, interactState = false, displayAdditionPropertyState = true;
};

}  // namespace game
