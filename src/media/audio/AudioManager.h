#pragma once

#include <map>
#include <set>

#include "core/messages/MessageListeners.h"
#include "engine/base/OrderedMap.h"
#include "media/audio/AudioComposite.h"
#include "resources/UILoads.h"

namespace media {

/// Knows the sounds of "AudioConfig" and runs the groups that play them. All of it lives on and below the object
/// "AudioRoot", which survives scene changes. The game plays through `UIAudioManager`.
class AudioManager : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<AudioManager>& type)
    {
        type.Name("GameFrame.AudioManager").Base<engine::Component>();
    }
    static AudioManager& Instance();
    static AudioManager* Find();  ///< none if there is none yet

    /// Reads the table, once, and gets the short effects ready.
    void InitAudioManager();
    void InitAudioManager(std::vector<AudioData> rows);
    /// None, and a line in the log the first time, if there is no such row.
    const AudioData* GetAudioData(int id);
    /// False if there is a row of this id.
    bool AddAudioData(AudioData row);
    /// A line for each sound: id, kind, second and volume.
    std::string ToText() const;
    /// The one who asks releases it, unless it is a short effect.
    resources::UILoads::Handle LoadClip(const AudioData& row);
    /// Where the platform finds a short effect that it plays itself; empty if it doesn't.
    std::string GetAndroidAudioID(int id) const;

    /// Below the own object if there is no parent.
    AudioCompositeBase* CreateNode(AudioCompositeType type, engine::SceneObject* parent = nullptr);
    /// Stops a group and lets it go: it ends with its last sound.
    void DestroyNode(int id);
    void ClearNode();  ///< all groups, and the table
    const std::vector<std::unique_ptr<AudioCompositeBase>>& Nodes() const { return nodes; }

    /// Makes the listener. Flat sounds are heard at the camera of the interface.
    void MoveAudioListen(AudioMode mode);
    /// Keeps the player's choice, and tells the sounds that play.
    static void SetMusicGameVolume(VoiceType type, float volume);
    static void SetGameVolume(float volume);
    void Destroy();

    void OnCreated() override;
    void Update() override;

private:
    void OnGlobalVolumeChange(VoiceType type, float volume);
    void PreloadOnceAudio();

    core::MessageListeners listeners;
    engine::Ref<engine::AudioListener> m_AudioListener;
    std::vector<std::unique_ptr<AudioCompositeBase>> nodes;
    engine::OrderedMap<int, AudioData> m_AudioDataDic;
    std::map<int, std::string> m_AndroidAudioPathDic;
    std::map<std::string, resources::UILoads::Handle> shortEffects;
    std::set<int> missed;
    bool m_IsInit = false;
};

}  // namespace media
