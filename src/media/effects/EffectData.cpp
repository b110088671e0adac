/*
 * Describes the rows of the effect table and builds the path of an effect's template from its type
 * and name.
 */
#include "media/effects/EffectData.h"

namespace media {

std::span<const engine::EnumEntry> EnumNames(EffectType)
{
    static constexpr engine::EnumEntry names[] = {{"Normal", 0}, {"Fly", 1}, {"Line", 2}, {"Scene", 3}};
    return names;
}

std::string EffectData::Path() const
{
    // Normal effects aren't filed under the name of their type: with res "Glow" the path is
    // "Effect/UI/Glow".
    const std::string folder = type == EffectType::Normal ? "UI" : engine::EnumName(type);
    return "Effect/" + folder + "/" + res;
}

void EffectData::Describe(engine::TypeBuilder<EffectData>& type)
{
    using E = EffectData;
    type.Name("GameFrame.EffectData").Base<core::BaseConfig>().Field<&E::id>("id").Field<&E::type>("type");
    type.Field<&E::res>("res").Field<&E::duration>("duration");
}

}  // namespace media
