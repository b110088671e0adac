/*
 * Plays a game sound by passing its number, as a list of one, to the shared UI audio manager.
 */
#include "game/base/GameSound.h"

#include "media/audio/UIAudioManager.h"

namespace game {

void PlaySound(GameSound sound)
{
    media::UIAudioManager::Instance().Play(media::AudioCompositeType::Parallel, {static_cast<int>(sound)});
}

}  // namespace game
