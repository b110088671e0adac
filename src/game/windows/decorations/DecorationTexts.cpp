#include "game/windows/decorations/DecorationTexts.h"

#include "core/data/Lang.h"
#include "engine/base/Format.h"
#include "game/base/ConfigMgr.h"

namespace game {

std::string DecorationTexts::Name(int id)
{
    const DecorationConfig* row = ConfigMgr::Instance().dicDecoration.Find(id);
    return row ? core::Lang{row->DecrorationName}.Value() : "";
}

std::string DecorationTexts::Quality(DecorationQuality quality)
{
    const auto* row = ConfigMgr::Instance().dicDecorationQuality.Find(static_cast<int>(quality));
    if (!row) return "";
    return engine::Format("<color={0}>{1}</color>", GameDefine::DecorationQualityColor(quality),
                          core::Lang{row->QualityName}.Value());
}

std::string DecorationTexts::Earnings(float percent)
{
    return engine::Format("{0}+{1}%", GameDefine::GoldIconWithArrow, percent);
}

}  // namespace game
