/*
 * Drives one OpenAL source and keeps the device's count of voices in step with it. Construction,
 * destruction, Apply and Query make the device current themselves, while the two private setters
 * rely on their caller having done so. Apply sends just the differences from applied_, which
 * therefore has to mirror what the source holds.
 */
#include "engine/audio/mixing/Voice.h"
#include "engine/audio/mixing/MixingDevice.h"
#include "engine/audio/mixing/OpenAl.h"

namespace engine {

Voice::Voice(MixingDevice& device, std::shared_ptr<const AudioClipData> data, PlayDirection direction, int position)
    : device_(device), data_(std::move(data)), direction_(direction) {
    auto buffer = device_.BufferOf(data_, direction_);
    device_.MakeCurrent();
    alGenSources(1, &id_);
    ++device_.voiceCount_;
    alSourcei(id_, AL_BUFFER, ALint(buffer));
    // The defaults in applied_ have no placement, so Apply sees no change for a flat voice and
    // wouldn't send this.
    SetPlacement(std::nullopt);
    alSourcePlay(id_);
    // after the start: OpenAL fades in a source that starts at an offset
    alSourcei(id_, AL_SAMPLE_OFFSET, Mirrored(position));
}

Voice::~Voice() {
    device_.MakeCurrent();
    alDeleteSources(1, &id_);
    --device_.voiceCount_;
}

void Voice::Apply(const VoiceSettings& settings) {
    device_.MakeCurrent();
    if (settings.gain != applied_.gain) alSourcef(id_, AL_GAIN, settings.gain);
    if (settings.pitch != applied_.pitch) alSourcef(id_, AL_PITCH, settings.pitch);
    if (settings.loop != applied_.loop) alSourcei(id_, AL_LOOPING, settings.loop);
    if (settings.highFrequencyGain != applied_.highFrequencyGain) SetHighFrequencyGain(settings.highFrequencyGain);
    if (settings.placement != applied_.placement) SetPlacement(settings.placement);
    applied_ = settings;
}

void Voice::SetHighFrequencyGain(float gain) {
    // OpenAL copies the filter's parameters into the source when it is attached. One filter can
    // therefore serve several voices, but each change has to be attached again.
    alFilterf(device_.lowPass_, AL_LOWPASS_GAINHF, gain);
    alSourcei(id_, AL_DIRECT_FILTER, ALint(device_.lowPass_));
}

void Voice::SetPlacement(const std::optional<VoicePlacement>& placement) {
    // A flat voice sends its channels straight to the matching outputs; a placed one is
    // spatialized even if its buffer is stereo.
    alSourcei(id_, AL_DIRECT_CHANNELS_SOFT, !placement);
    alSourcei(id_, AL_SOURCE_SPATIALIZE_SOFT, placement.has_value());
    if (!placement) return;
    auto& position = placement->position;
    auto model = placement->rolloff == AudioRolloffMode::Logarithmic ? AL_INVERSE_DISTANCE_CLAMPED : AL_LINEAR_DISTANCE_CLAMPED;
    alSource3f(id_, AL_POSITION, position.x, position.y, -position.z);   // OpenAL is right-handed
    alSourcei(id_, AL_DISTANCE_MODEL, model);
    alSourcef(id_, AL_REFERENCE_DISTANCE, placement->minDistance);
    alSourcef(id_, AL_MAX_DISTANCE, placement->maxDistance);
}

// In a clip of 1000 samples played backwards, offset 300 in the buffer is position 700 in the
// clip.
int Voice::Position() const { return Mirrored(Query(AL_SAMPLE_OFFSET)); }
bool Voice::HasEnded() const { return Query(AL_SOURCE_STATE) != AL_PLAYING; }

int Voice::Query(int parameter) const {
    device_.MakeCurrent();
    ALint value = 0;
    alGetSourcei(id_, parameter, &value);
    return value;
}

}
