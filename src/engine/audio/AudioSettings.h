#pragma once
#include <cstdint>
#include <string>

/// The format of the mix and the current world's audio clock.
namespace engine::AudioSettings {

inline constexpr int SampleRate = 48000;
/// A buffer of the mix holds this many floats for each sample: left, then right.
inline constexpr int Channels = 2;

/// The seconds of sound mixed so far. Follows the unscaled time, but advances only at the end of a frame.
double DspTime();
/// Returns the index of the sample nearest to a time on the audio clock.
std::int64_t SampleAt(double dspTime);

/// Always empty: the engine has no spatializer plug-ins.
std::string GetSpatializerPluginName();

}
