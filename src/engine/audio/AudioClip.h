#pragma once
#include "engine/audio/AudioSettings.h"
#include "engine/scene/Object.h"
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace engine {

enum class AudioDataLoadState : std::uint8_t { Unloaded, Loaded, Failed };
enum class AudioClipLoadType : std::uint8_t { DecompressOnLoad, CompressedInMemory, Streaming };

struct AudioClipFormat {
    int samples = 0;    ///< for each channel
    int channels = 1;   ///< 1 or 2
    /// In hertz. Only clips at the rate of the mix follow each other without a click.
    int frequency = AudioSettings::SampleRate;
};

/// The samples of a loaded clip, with interleaved channels.
struct AudioClipData {
    AudioClipFormat format;
    std::vector<float> values;
};

/// A sound whose samples are computed when it is first loaded or played. Destroying it stops the sources that play it.
class AudioClip : public Object {
public:
    /// Fills a zeroed buffer with values from -1 to 1, channels interleaved. Runs again when the clip is reloaded.
    using Recipe = std::function<void(std::span<float> values)>;
    static constexpr int MaxSamples = 1 << 26;
    static constexpr int MaxFrequency = 192000;

    std::string name;
    // These two only tell the game's code how to treat the clip. A loaded clip is always whole in memory.
    bool preloadAudioData = true;
    AudioClipLoadType loadType = AudioClipLoadType::DecompressOnLoad;

    /// Throws `ArgumentRangeError` for an invalid format, such as one without samples.
    AudioClip(std::string name, const AudioClipFormat& format, Recipe recipe);

    int Samples() const { return format_.samples; }
    int Frequency() const { return format_.frequency; }
    /// In seconds. Exact at 48000 Hz if the number of samples is a multiple of 750.
    float Length() const { return float(double(format_.samples) / format_.frequency); }

    AudioDataLoadState LoadState() const { return state_; }
    /// Runs the recipe if the clip is unloaded, and returns whether it is loaded.
    /// A recipe that throws or yields NaN or infinity is logged, and the clip stays failed until it is unloaded.
    bool LoadAudioData();
    /// Frees the samples as soon as no source plays them. Returns false for a destroyed clip.
    bool UnloadAudioData();
    /// Empty unless the clip is loaded.
    const std::shared_ptr<const AudioClipData>& Data() const { return data_; }

protected:
    void TearDown() override;

private:
    AudioClipData RunRecipe() const;

    const AudioClipFormat format_;
    Recipe recipe_;
    AudioDataLoadState state_ = AudioDataLoadState::Unloaded;
    std::shared_ptr<const AudioClipData> data_;
};

}
