/*
 * Holds the table of sounds, the clips of short effects and the groups that play. Initialising
 * fills the table and preloads the short effects; afterwards groups are made by CreateNode and
 * stepped by Update. DestroyNode and ClearNode only let groups go, and Update erases them once
 * their last sound is over. A volume change is stored globally and sent as a message, which comes
 * back through OnGlobalVolumeChange to the sounds of every group.
 */
#include "media/audio/AudioManager.h"

#include "core/Ports.h"
#include "core/data/ConfigRead.h"
#include "core/messages/GlobalEventType.h"
#include "core/settings/AppSetting.h"
#include "core/settings/GlobalData.h"
#include "core/utils/Helper.h"
#include "core/utils/Utils.h"
#include "engine/base/Text.h"
#include "media/audio/AudioClipHelper.h"
#include "media/audio/SceneAudioManager.h"
#include "media/audio/UIAudioManager.h"
#include "ui/windows/UIModule.h"

namespace media {
namespace {

using core::AppSetting;
using core::CLog;
using core::GlobalData;
using core::GlobalEventType;

constexpr const char* kTable = "AudioConfig";
constexpr const char* kRoot = "AudioRoot";
constexpr int kFirstNode = 1, kNodeBound = 10000;

engine::Ref<AudioManager> instance;

core::PlatformPort& Platform() { return core::Port<core::PlatformPort>::Get(); }

}  // namespace

AudioManager* AudioManager::Find() { return instance.Get(); }

AudioManager& AudioManager::Instance()
{
    if (!instance) instance = core::Helper::PersistentHelper<AudioManager>(kRoot);
    return *instance;
}

void AudioManager::OnCreated() { listeners.Add<&AudioManager::OnGlobalVolumeChange>(this, GlobalVolumeChange); }

// --- the table -------------------------------------------------------------------------------------------------

void AudioManager::InitAudioManager()
{
    // Later calls do nothing until ClearNode resets the flag.
    if (m_IsInit) return;
    // The flag stays unset here, so a later call can try again once the resource is there.
    if (!AppSetting::UseNewRes && !core::ConfigRead::configRes) return CLog::Error("Audio:配置文件AB资源为null");
    CLog::AudioLog("Audio:设置音频数据");
    auto rows = core::ConfigRead::ReadConfigList<AudioData>(kTable);
    if (!rows) CLog::Error(std::string("there is no table ") + kTable);
    // A table that can't be read counts as empty, so the listener is still made and the manager
    // counts as initialised.
    InitAudioManager(std::move(rows).value_or(std::vector<AudioData>()));
}

void AudioManager::InitAudioManager(std::vector<AudioData> rows)
{
    m_AudioDataDic.clear();
    for (AudioData& row : rows) {
        // Read before the row is moved away, for the message about a duplicate. The first row with
        // an id stays.
        const int id = row.id;
        if (!AddAudioData(std::move(row))) CLog::Error(engine::Format("表[音效表]中有相同键({0})", id));
    }
    m_IsInit = true;
    PreloadOnceAudio();
    MoveAudioListen(AudioMode::A2D);
}

void AudioManager::PreloadOnceAudio()
{
    CLog::Log("开始预加载音频");
    std::string paths;
    for (const auto& [id, row] : m_AudioDataDic) {
        if (!row.IsShortEffect()) continue;
        // The returned handle can be ignored, since LoadClip keeps short effects itself.
        LoadClip(row);
        // Without a slash, rfind gives npos and adding 1 wraps to 0, so the whole path is taken as
        // the file name.
        const auto name = row.ResPath.rfind('/') + 1;
        // Only the folders are lower-cased: "Audio/Once/Coin.wav" becomes "audio/once/Coin.wav".
        const std::string file = engine::ToLower(row.ResPath.substr(0, name)) + row.ResPath.substr(name);
        const std::string path = resources::UILoads::Get().GetPlainFile(file);
        // Without a plain file the id gets no entry, and GetAndroidAudioID returns an empty string
        // for it.
        if (path.empty()) continue;
        m_AndroidAudioPathDic[id] = path;
        CLog::AudioLog("SDK加载音频路径：" + path);
        // Every path is followed by a comma, the last one too: "a,b,".
        paths += path + ",";
    }
    Platform().PreloadEffect(paths);
}

const AudioData* AudioManager::GetAudioData(int id)
{
    const AudioData* row = m_AudioDataDic.Find(id);
    // The order of the tests matters: an id is noted as missed only when the table has rows.
    // Asking for a missing id 7 twice logs once, and asking while the table is empty leaves the
    // later message intact.
    if (!row && !m_AudioDataDic.empty() && missed.insert(id).second) CLog::Error(kTable, "has no row", id);
    return row;
}

bool AudioManager::AddAudioData(AudioData row)
{
    // Copied first, because the order in which arguments are evaluated isn't fixed and the row is
    // moved in the same call.
    const int id = row.id;
    return m_AudioDataDic.Add(id, std::move(row));
}

resources::UILoads::Handle AudioManager::LoadClip(const AudioData& row)
{
    if (!row.IsShortEffect()) return AudioClipHelper::LoadAudioClip(row.ResPath);
    // Kept by path, so rows that share a clip share one handle. The reference points into the map,
    // and assigning to it below stores the handle.
    resources::UILoads::Handle& kept = shortEffects[row.ResPath];
    if (!kept) kept = AudioClipHelper::LoadAudioClip(row.ResPath);
    return kept;
}

std::string AudioManager::GetAndroidAudioID(int id) const
{
    const auto found = m_AndroidAudioPathDic.find(id);
    return found == m_AndroidAudioPathDic.end() ? "" : found->second;
}

// --- groups ----------------------------------------------------------------------------------------------------

AudioCompositeBase* AudioManager::CreateNode(AudioCompositeType type, engine::SceneObject* parent)
{
    // Groups that were let go but still fade are in the list too, so their ids aren't given out
    // again.
    std::vector<int> used;
    for (const auto& node : nodes) used.push_back(node->GetNodeId());
    const int id = core::Utils::RandomId(kFirstNode, kNodeBound, used);
    if (!parent) parent = &GetObject();
    switch (type) {
        case AudioCompositeType::Parallel:
            return nodes.emplace_back(std::make_unique<AudioParallel>(parent, id)).get();
        case AudioCompositeType::Sequence:
            return nodes.emplace_back(std::make_unique<AudioSequence>(parent, id)).get();
        case AudioCompositeType::Single:
            return nodes.emplace_back(std::make_unique<AudioSingle>(parent, id)).get();
    }
    // Reached only by a value outside the enum.
    return nullptr;
}

void AudioManager::DestroyNode(int id)
{
    const auto found = std::ranges::find(nodes, id, [](const auto& node) { return node->GetNodeId(); });
    // The group stays in the list for now; Update removes it. An unknown id does nothing.
    if (found != nodes.end()) (*found)->LetGo();
}

void AudioManager::ClearNode()
{
    for (std::size_t i = 0; i < nodes.size(); ++i) nodes[i]->LetGo();
    // With the table gone and the flag reset, InitAudioManager reads it afresh. The kept clips of
    // short effects stay.
    m_AudioDataDic.clear();
    m_IsInit = false;
}

void AudioManager::Update()
{
    // By index, since a sound's callback may make a new group during the loop and the vector may
    // then move.
    for (std::size_t i = 0; i < nodes.size(); ++i) nodes[i]->Update();
    std::erase_if(nodes, [](const auto& node) { return node->IsOver(); });
}

std::string AudioManager::ToText() const
{
    std::string text;
    for (const auto& node : nodes)
        for (const auto& sound : node->Sounds()) {
            // A sound may have no source, for example while it waits; its second and volume are
            // then shown as 0.
            const engine::AudioSource* source = sound->GetAudioSource();
            text += fmt::format("{}{} {}: second {:.2f}, volume {:.2f}", text.empty() ? "" : "\n", sound->Row().id,
                                engine::EnumName(sound->Row().Ptype), source ? source->Time() : 0,
                                source ? source->Volume() : 0);
        }
    return text;
}

void AudioManager::Destroy()
{
    Platform().EndEffects();
    // The listener is an object of its own, possibly below the interface camera, so it wouldn't go
    // with this one.
    if (m_AudioListener) m_AudioListener->GetObject().Destroy();
    UIAudioManager::Destroy();
    // Must come before the own object is destroyed: it may call Instance, which makes a new
    // manager if there is none.
    SceneAudioManager::Destroy();
    // Ends the sounds at once, where letting go would allow them to fade.
    for (const auto& node : nodes) node->Destroy();
    GetObject().Destroy();
}

// --- volumes ---------------------------------------------------------------------------------------------------

void AudioManager::MoveAudioListen(AudioMode mode)
{
    if (!m_AudioListener)
        m_AudioListener = engine::SceneObject::Create("AudioListener").AddComponent<engine::AudioListener>();
    const auto* windows = core::GameFrameEntry::HaveModule<ui::UIModule>();
    // In A3D mode, or without an interface camera, the listener stays where it is.
    if (mode == AudioMode::A2D && windows && windows->UICamera)
        m_AudioListener->GetObject().SetParent(&windows->UICamera->GetObject());
}

void AudioManager::SetMusicGameVolume(VoiceType type, float volume)
{
    // Stored before the message goes out, so a receiver that reads the stored volume finds the new
    // one. Any changes neither volume but is still sent.
    if (type == VoiceType::Sound) GlobalData::SoundGameVolume = volume;
    if (type == VoiceType::Music) GlobalData::MusicGameVolume = volume;
    GlobalVolumeChange.Send(type, volume);
}

void AudioManager::SetGameVolume(float volume)
{
    // Sent as two kinds, because Any would store nothing.
    SetMusicGameVolume(VoiceType::Music, volume);
    SetMusicGameVolume(VoiceType::Sound, volume);
}

void AudioManager::OnGlobalVolumeChange(VoiceType type, float volume)
{
    for (const auto& node : nodes)
        for (const auto& sound : node->Sounds()) sound->RefreshAudioVolume(type, volume);
}

}  // namespace media
