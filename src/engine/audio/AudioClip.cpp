/*
 * Computes a clip's samples by running its recipe on demand, and turns an exception on the way
 * into a logged failure. The samples are shared, so whoever holds them can go on using them after
 * the clip has unloaded. Unloading also leads back from the failed state, so that the recipe can
 * run again.
 */
#include "engine/audio/AudioClip.h"
#include "base/Result.h"
#include "engine/system/Debug.h"
#include <algorithm>
#include <cmath>

namespace engine {

AudioClip::AudioClip(std::string name, const AudioClipFormat& format, Recipe recipe)
    : name(std::move(name)), format_(format), recipe_(std::move(recipe)) {
    // `this->name` is needed, because the parameter has been moved from.
    auto require = [this](int value, int max, const char* what) {
        if (value < 1 || value > max) throw game::ArgumentRangeError("The audio clip " + this->name + " has an invalid " + what + ".");
    };
    // These limits keep samples * channels at 134217728 or less, which fits an int in `RunRecipe`.
    require(format.samples, MaxSamples, "length");
    require(format.channels, 2, "number of channels");
    require(format.frequency, MaxFrequency, "frequency");
}

AudioClipData AudioClip::RunRecipe() const {
    AudioClipData data{format_, std::vector<float>(format_.samples * format_.channels)};
    recipe_(data.values);
    // a single such value would spoil the mix of all sources
    if (!std::ranges::all_of(data.values, [](float value) { return std::isfinite(value); }))
        throw game::DataFormatException("A sample is NaN or infinite.");
    return data;
}

bool AudioClip::LoadAudioData() {
    // Teardown has emptied the recipe, so there is nothing left to run.
    if (IsDestroyed()) return false;
    // A failed clip returns false here without running its recipe again.
    if (state_ != AudioDataLoadState::Unloaded) return state_ == AudioDataLoadState::Loaded;
    try {
        data_ = std::make_shared<const AudioClipData>(RunRecipe());
        state_ = AudioDataLoadState::Loaded;
        return true;
    } catch (...) {
        state_ = AudioDataLoadState::Failed;
        Debug::LogError("The audio clip " + name + " can't be loaded: " + game::MessageOf(std::current_exception()));
        return false;
    }
}

bool AudioClip::UnloadAudioData() {
    data_.reset();
    state_ = AudioDataLoadState::Unloaded;
    return !IsDestroyed();
}

void AudioClip::TearDown() {
    UnloadAudioData();
    recipe_ = nullptr;
}

}
