/*
 * Lists the enabled listeners in the current audio system, in the order of their enabling, and
 * shares one pause flag among them all.
 */
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSystem.h"

namespace engine {

bool AudioListener::IsPaused() { return AudioSystem::Current().listenerPaused_; }
void AudioListener::SetPaused(bool paused) { AudioSystem::Current().listenerPaused_ = paused; }

void AudioListener::OnEnable() { AudioSystem::Current().listeners_.push_back(this); }
void AudioListener::OnDisable() { std::erase(AudioSystem::Current().listeners_, this); }

}
