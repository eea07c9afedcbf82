#pragma once
#include "audio/support/Fade.h"
#include "engine/assets/loading/AssetHandle.h"
#include "engine/audio/AudioClip.h"
#include "engine/scene/Coroutine.h"

namespace game {

class SoundVoice;

/// The step of a coroutine that loads a voice's clip from its resource path, and gives it to every source of that path.
/// It runs on the voice, and ends with one of the two callbacks: in its first step if the clip is loaded already.
class VoiceClipLoadRoutine {
public:
    VoiceClipLoadRoutine(SoundVoice& voice, AudioCallback loaded, AudioCallback failed)
        : voice_(voice), loaded_(std::move(loaded)), failed_(std::move(failed)) {}

    engine::Wait operator()();

private:
    /// Logs an error and returns false if the load has yielded nothing of use.
    bool HandOutClip(const std::string& path) const;

    SoundVoice& voice_;
    AudioCallback loaded_;
    AudioCallback failed_;
    engine::AssetHandle<engine::AudioClip> request_;
};

}
