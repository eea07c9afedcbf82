/*
 * Builds a complete WAV file in memory, a 44-byte header followed by 16-bit values, and then
 * writes it in one go. Both limits are checked before the file is touched, so a rejected recording
 * leaves it as it was.
 */
#include "engine/audio/WavFile.h"
#include "base/Bytes.h"
#include "base/Errors.h"
#include "base/FileReplacement.h"
#include "base/Numbers.h"
#include "engine/audio/AudioSettings.h"
#include <algorithm>
#include <string_view>

namespace engine {

using AudioSettings::Channels;
using AudioSettings::SampleRate;

static constexpr int BytesPerValue = 2;
static constexpr std::uint32_t HeaderSize = 44;

static void AppendTag(game::Bytes& bytes, std::string_view tag) { bytes.insert(bytes.end(), tag.begin(), tag.end()); }
// Low byte first, whatever the machine's byte order: 0x1234 becomes 34 12.
static void Append16(game::Bytes& bytes, std::uint16_t value) {
    bytes.push_back(value & 0xFF);
    bytes.push_back(value >> 8);
}
static void Append32(game::Bytes& bytes, std::uint32_t value) {
    Append16(bytes, value & 0xFFFF);
    Append16(bytes, value >> 16);
}

static void AppendHeader(game::Bytes& bytes, std::uint32_t dataSize) {
    constexpr int FormatChunkSize = 16;
    constexpr int IntegerFormat = 1;
    AppendTag(bytes, "RIFF");
    Append32(bytes, HeaderSize - 8 + dataSize);   // what follows this field
    AppendTag(bytes, "WAVE");
    AppendTag(bytes, "fmt ");
    Append32(bytes, FormatChunkSize);
    Append16(bytes, IntegerFormat);
    Append16(bytes, Channels);
    Append32(bytes, SampleRate);
    // Bytes per second, 48000 * 2 * 2 = 192000; the next field holds the 4 bytes of one sample,
    // left and right.
    Append32(bytes, SampleRate * Channels * BytesPerValue);
    Append16(bytes, Channels * BytesPerValue);
    Append16(bytes, BytesPerValue * 8);
    AppendTag(bytes, "data");
    Append32(bytes, dataSize);
}

void WriteWavFile(const std::filesystem::path& path, std::span<const float> mix) {
    auto dataSize = mix.size() * BytesPerValue;
    if (mix.size() % Channels != 0) throw game::ArgumentError("The recording ends in the middle of a sample.");
    // Keeps both 32-bit size fields of the header from overflowing.
    if (dataSize > UINT32_MAX - HeaderSize) throw game::ArgumentError("The recording is too long for a WAV file.");

    game::Bytes bytes;
    bytes.reserve(HeaderSize + dataSize);
    AppendHeader(bytes, std::uint32_t(dataSize));
    // Scaling by 32767 keeps the range symmetric: -1 becomes -32767, and 0.5 gives 16383.5,
    // rounded to the even 16384.
    for (auto value : mix) Append16(bytes, game::ToInteger<std::int16_t>(game::RoundHalfEven(std::clamp(value, -1.0f, 1.0f) * INT16_MAX)));

    game::FileReplacement file(path);
    file.Write(bytes);
    file.Commit();
}

}
