#include "game/windows/store/PropItem.h"

#include "game/base/ConfigMgr.h"
#include "game/base/tables/Numbers.h"
#include "ui/extension/UIExtension.h"

namespace game {

void PropItem::Awake()
{
    ui::UIExtension::AddClick(gameObject, ui::UIExtension::Action(this, [this] { onClick(*this); }));
}

void PropItem::Dispose()
{
    onClick = {};
    BaseItem::Dispose();
}

void PropItem::SetData(const std::string& reward) const
{
    const ConfigMgr& tables = ConfigMgr::Instance();
    const std::vector<int> parts = Numbers(reward);
    const bool isDecoration = parts.size() == 3;
    if (isDecoration)
        if (const auto* quality = tables.dicDecorationQuality.Find(parts[2]))
            ui::UIExtension::SetTexturesSprite(frame, quality->IconResPath);
    const auto show = [this](const auto* row) {
        if (row) ui::UIExtension::SetTexturesSprite(icon, row->IconResPath);
    };
    isDecoration ? show(tables.dicDecoration.Find(parts[1])) : show(tables.dicPropsType.Find(parts[0]));
    if (parts.size() == 2) desText->SetText(engine::Format("x{0}", parts[1]));
}

}  // namespace game
