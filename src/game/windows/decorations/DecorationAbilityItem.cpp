/*
 * Draws one ability of a decoration: a border by quality, a description, and a mask while it is
 * locked. SetData looks up the property's row, and TextOf fills its text with a percentage or, for
 * one property type, with a decoration's name. List copies an original once for each ability.
 */
#include "game/windows/decorations/DecorationAbilityItem.h"

#include "core/data/Lang.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"
#include "game/base/GameDefine.h"
#include "game/windows/widgets/AddCopy.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

std::string TextOf(const DecorationAbilityData& ability, const DecorationPropertyConfig& row)
{
    const std::string text = core::Lang{row.PropertyDescription}.Value();
    // A PropertyValue of 5 and a number of 2 put 10 percent into the description.
    if (ability.propertyID != static_cast<int>(DecorationSpecialPropertyType::AddDecorationEarns))
        return engine::Format(text, engine::Format("{0}%", row.PropertyValue * static_cast<float>(ability.number)));
    const DecorationConfig* piece = ConfigMgr::Instance().dicDecoration.Find(ability.decorationID);
    return piece ? engine::Format(text, core::Lang{piece->DecrorationName}.Value()) : "";
}

}  // namespace

void DecorationAbilityItem::SetData(const DecorationAbilityData& ability) const
{
    ui::UIExtension::SetSprite(frame, engine::Format("ornament_details_kuang_{0}", ability.qualityID),
                               "DecorationAbilityBorder");
    if (const auto* row = ConfigMgr::Instance().dicDecorationProperty.Find(ability.propertyID))
        desText->SetText((ability.isUnlock ? "" : GameDefine::LockIcon) + TextOf(ability, *row));
    mask.SetActive(!ability.isUnlock);
    // Undoes an empty state left by an earlier use of the same item.
    SetEmptyState(false);
}

std::vector<std::unique_ptr<DecorationAbilityItem>> DecorationAbilityItem::List(
    engine::SceneObject& original, const std::vector<DecorationAbilityData>& abilities)
{
    std::vector<std::unique_ptr<DecorationAbilityItem>> items;
    for (const DecorationAbilityData& ability : abilities) AddCopy(items, original).SetData(ability);
    // The original serves only as a pattern; with no abilities it hides all the same and the list
    // is empty.
    original.SetActive(false);
    return items;
}

}  // namespace game
