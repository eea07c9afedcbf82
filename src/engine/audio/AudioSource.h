#pragma once
#include "engine/audio/AudioMixer.h"
#include "engine/audio/mixing/Playback.h"
#include "engine/scene/Component.h"
#include <list>

namespace engine {

/// Plays a clip. Changes take effect with the frame's mix; disabling the source stops it.
/// Setters log NaN and infinite values as errors and ignore them.
class AudioSource : public Component {
public:
    bool playOnAwake = true;   ///< plays its clip, if it has one, each time it is enabled
    bool loop = false;
    bool mute = false;
    bool ignoreListenerPause = false;
    /// When all voices are taken, a source with a smaller number takes the voice of one with a larger number, which stops.
    int priority = 128;
    AudioRolloffMode rolloffMode = AudioRolloffMode::Logarithmic;
    Ref<AudioMixerGroup> outputAudioMixerGroup;
    // Stored for the game's code; without a spatializer plug-in these two have no effect.
    bool spatialize = false;
    bool spatializePostEffects = false;

    const Ref<AudioClip>& Clip() const { return clip_; }
    /// A different clip stops the present one and rewinds.
    void SetClip(Ref<AudioClip> clip);

    /// Starts at the present position, or resumes after `Pause`; restarts a clip that is already sounding.
    /// Without a clip, or with one that can't be loaded, the source stays stopped.
    void Play();
    /// Like `Play`, but begins exactly at this time of the audio clock. A time in the past means now.
    void PlayScheduled(double dspTime);
    /// Stops the playing or paused clip exactly at this time of the audio clock.
    void SetScheduledEndTime(double dspTime);
    /// Plays a clip once, in addition to whatever the source is playing.
    void PlayOneShot(const Ref<AudioClip>& clip);
    void Pause();
    /// Also rewinds.
    void Stop();
    /// True also while the source waits for its scheduled start; false while it is paused.
    bool IsPlaying() const;

    /// The position in the clip, in its samples. 0 after the clip has ended, or the clip's length if it was played backwards.
    int TimeSamples() const { return main_.Position(); }
    /// Clamped to the clip. A stopped source keeps the position for its next play.
    void SetTimeSamples(int position);
    /// The position in the clip, in seconds.
    float Time() const;
    void SetTime(float seconds);

    float Volume() const { return volume_; }
    /// Clamped to 0 to 1. A sounding source ramps to the new volume during the frame.
    void SetVolume(float volume);
    float Pitch() const { return pitch_; }
    /// The speed of playback. 0 holds the position. A negative pitch plays backwards, from the clip's end if the position is 0.
    void SetPitch(float pitch);

    float SpatialBlend() const { return spatialBlend_; }
    /// Clamped to 0 to 1. At 0 the clip's samples pass unchanged; any larger value pans and attenuates them fully.
    void SetSpatialBlend(float blend);
    /// The range of distances in which a 3D source gets quieter.
    float MinDistance() const { return minDistance_; }
    float MaxDistance() const { return maxDistance_; }
    void SetMinDistance(float distance);
    void SetMaxDistance(float distance);

    void OnEnable() override;
    void OnDisable() override { Stop(); }

private:
    bool CheckCanPlay() const;

    Ref<AudioClip> clip_;
    float volume_ = 1;
    float pitch_ = 1;
    float spatialBlend_ = 0;
    float minDistance_ = 1;
    float maxDistance_ = 500;
    Playback main_{*this, Playback::Kind::Main};
    std::list<Playback> oneShots_;   ///< stopped ones are reused
};

}
