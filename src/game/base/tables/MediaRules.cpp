/*
 * Checks the tables for sounds, effects and video buttons against what the game's code and its
 * other tables expect of them. CheckMediaTables runs three checks that only read the tables and
 * report through Must, so none depends on another having passed. Rows that the code names by
 * number have to exist, and numbers in one table that point to another have to lead to a fitting
 * row. Files that can't be found are reported as missing assets instead of broken rules.
 */
#include <set>

#include "engine/assets/Template.h"
#include "engine/audio/AudioClip.h"
#include "game/base/GameEffect.h"
#include "game/base/GameSound.h"
#include "game/base/tables/LevelTables.h"
#include "game/base/tables/Must.h"
#include "game/base/tables/TableRules.h"
#include "media/audio/AudioData.h"
#include "media/effects/EffectData.h"
#include "sdk/ads/VideoBtnManager.h"

// Sounds, effects and videos, and who keeps which of them.

namespace game {
namespace {

using core::ContentTables;
using media::AudioData;
using media::EffectData;

// The row types are called AudioData and EffectData, so the table's name is passed along wherever
// their rows are read or judged.
constexpr std::string_view kSounds = "AudioConfig", kEffects = "EffectConfig";

// The first row with this number, or null; the pointer leads into the table's own rows.
const EffectData* FindEffect(const ContentTables& tables, int id)
{
    for (const EffectData& effect : tables.Rows<EffectData>(kEffects))
        if (effect.id == id) return &effect;
    return nullptr;
}

void CheckSounds(const ContentTables& tables)
{
    const auto& sounds = tables.Rows<AudioData>(kSounds);
    // End itself is no sound. Counting finds a number that is there twice as well as one that is
    // absent, and rows beyond this range may exist freely.
    for (int id = int(GameSound::Music); id < int(GameSound::End); ++id)
        Must(tables, kSounds)(std::ranges::count(sounds, id, &AudioData::id) == 1, fmt::format("have a row {}", id));
    for (const AudioData& sound : sounds) {
        const Must must(tables, sound, kSounds);
        must(sound.VoiceType, sound.VoiceType != media::VoiceType::Any, "be Music or Sound");
        must(sound.Vol).BeBetween(0, 1);
        must(sound.StartTime).BeAtLeast(0);
        // 0 passes whatever StartTime is. With a StartTime of 2, an EndTime of 2 fails and 2.5
        // passes.
        must(sound.EndTime, sound.EndTime == 0 || sound.EndTime > sound.StartTime, "be 0 or after StartTime");
        must(sound.Ptype, !sound.IsShortEffect() || sound.Ptype == media::AudioActionType::Once,
             "be Once for what lies in audio/once");
        must(sound.ResPath).LeadTo<engine::AudioClip>(sound.ResPath);
    }
}

void CheckEffects(const ContentTables& tables)
{
    for (const EffectData& effect : tables.Rows<EffectData>(kEffects)) {
        const Must must(tables, effect, kEffects);
        must(effect.duration).BeAtLeast(0);
        must(effect.res).LeadTo<engine::Template>(effect.Path());
    }
    // False for an effect that has no row, whichever kind is asked for. A duration of 0 means that
    // it doesn't end by itself, so 1.5 fits only endsByItself = true and 0 only false.
    const auto isShown = [&](int id, bool endsByItself) {
        const EffectData* effect = FindEffect(tables, id);
        return effect && (effect->duration > 0) == endsByItself;
    };
    // Some go with what they lie on, the others have to end.
    for (const GameEffect effect : {GameEffect::Sleep, GameEffect::Gleam})
        Must(tables, kEffects)(isShown(int(effect), false), fmt::format("have a row {} without end", int(effect)));
    for (const GameEffect effect : {GameEffect::Stars, GameEffect::Glint})
        Must(tables, kEffects)(isShown(int(effect), true), fmt::format("have a row {} that ends", int(effect)));
    for (const KitchenwareConfig& machine : tables.Rows<KitchenwareConfig>()) {
        const Must must(tables, machine);
        // Goes by pointers because Must recognises a field by its address in the row; copied
        // numbers would have no field name.
        for (const int* id : {&machine.ShopRoleEffectID, &machine.CustomerEffectID})
            must(*id, *id == 0 || isShown(*id, false), "be 0 or an effect without end");
    }
}

// --- VideoBtnConfig --------------------------------------------------------------------------------------------

void CheckVideoButtons(const ContentTables& tables)
{
    constexpr std::string_view kButtons = "VideoBtnConfig";
    constexpr int kFirst = 1001, kLast = 1005;  // of the game's own; the gallery has more
    // Shared by all rows, so of two buttons with the same label the later one is complained about.
    std::set<std::string> labels;
    const auto& buttons = tables.Rows<sdk::VideoBtnData>(kButtons);
    for (int id = kFirst; id <= kLast; ++id)
        Must(tables, kButtons)(std::ranges::count(buttons, id, &sdk::VideoBtnData::id) == 1,
                               fmt::format("have a row {}", id));
    for (const sdk::VideoBtnData& button : buttons) {
        const Must must(tables, button, kButtons);
        const bool isInGame = button.id >= kFirst && button.id <= kLast;
        must(button.showType, !isInGame || button.showType == sdk::BtnShowType::MultipleShow, "be MultipleShow");
        // An empty label fails before it gets into the set.
        must(button.ReportLable, !button.ReportLable.empty() && labels.insert(button.ReportLable).second,
             "be a name of its own");
        const auto& sounds = tables.Rows<AudioData>(kSounds);
        must(button.AudioId, button.AudioId == -1 || std::ranges::count(sounds, button.AudioId, &AudioData::id) > 0,
             "be -1 or a sound");
    }
}

}  // namespace

void CheckMediaTables(const ContentTables& tables)
{
    CheckSounds(tables);
    CheckEffects(tables);
    CheckVideoButtons(tables);
}

}  // namespace game
