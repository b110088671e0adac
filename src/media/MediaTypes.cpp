/*
 * Ties the media layer to the core and offers it through text actions. RegisterMediaTypes installs
 * the sound port and adds the effect module, AddMediaTables names the two tables with their row
 * types, and AddMediaActions adds the commands. Their arguments arrive as strings; NumberAt turns
 * them into the numbers that the sound and effect managers take.
 */
#include "media/MediaTypes.h"

#include "core/Ports.h"
#include "core/data/ContentTables.h"
#include "engine/base/Log.h"
#include "media/audio/AudioManager.h"
#include "media/audio/UIAudioManager.h"
#include "media/effects/EffectModule.h"

namespace media {
namespace {

using Arguments = std::vector<std::string>;

class CoreSounds final : public core::SoundPort {
    void InitAudioManager() override { AudioManager::Instance().InitAudioManager(); }
    void Destroy() override
    {
        // Find may give nothing, in which case there is no manager to shut down.
        if (AudioManager* manager = AudioManager::Find()) manager->Destroy();
    }
};

// A place past the end and a text that is no number both give `absent`: for the arguments "7 x",
// place 0 gives 7, while places 1 and 2 give the fallback.
int NumberAt(const Arguments& arguments, std::size_t place, int absent = 0)
{
    const auto given = place < arguments.size() ? engine::ParseInteger(arguments[place]) : std::nullopt;
    return static_cast<int>(given.value_or(absent));
}

void ListSounds(const Arguments&)
{
    const std::string sounds = AudioManager::Find() ? AudioManager::Find()->ToText() : "";
    engine::Log::Info(sounds.empty() ? "there is no sound" : sounds);
}

void PlaySounds(const Arguments& arguments)
{
    const std::string group = arguments.empty() ? "" : arguments[0];
    // Tested before the group is parsed, since "stop" is a command of its own and takes no ids.
    if (group == "stop") return UIAudioManager::Instance().StopAll();
    const auto type = engine::ParseEnum<AudioCompositeType>(group);
    if (!type) return engine::Log::Error("there is no group {}", group);
    std::vector<int> ids;
    for (std::size_t i = 1; i < arguments.size(); ++i) ids.push_back(NumberAt(arguments, i));
    UIAudioManager::Instance().Play(*type, ids);
}

void ShowEffect(const Arguments& arguments)
{
    const int id = NumberAt(arguments, 0);
    const EffectData* row = EffectModule::I().GetEffectDataById(id);
    if (!row) return;
    // Only effects of the scene type are put in the middle of the scene; the others are shown at
    // zero.
    const glm::vec3 place = row->type == EffectType::Scene ? EffectModule::MiddleOfScene() : glm::vec3(0);
    EffectModule::I().Show(id, {.position = place, .order = NumberAt(arguments, 1, EffectPlace::kAutomatic)});
}

}  // namespace

void RegisterMediaTypes()
{
    // Static, because the port is given its address and uses it after this function has returned.
    static CoreSounds sounds;
    core::Port<core::SoundPort>::Install(&sounds);
    core::GameFrameEntry::ModuleTypes().Add<EffectModule>();
}

void AddMediaTables()
{
    core::TableTypes::Get().Add({core::TableOf<AudioData>(core::TableForm::Datas, "AudioConfig"),
                                 core::TableOf<EffectData>(core::TableForm::Datas, "EffectConfig")});
}

void AddMediaActions(engine::Actions& actions)
{
    actions.Add({"sounds", "lists what plays, with its kind, second and volume", &ListSounds});
    actions.Add({"sound", "Parallel|Sequence|Single IDS, or stop: plays these sounds", &PlaySounds});
    actions.Add({"effect", "ID [ORDER]: shows this effect in the middle of the shop", &ShowEffect});
}

}  // namespace media
