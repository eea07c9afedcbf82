#pragma once
#include <filesystem>
#include <span>

namespace engine {

/// Writes a recording of the mix as a 16-bit WAV file. Values beyond -1 to 1 are clipped.
/// Throws `std::system_error` when the file can't be written, and `ArgumentError` for an incomplete sample or more than the format holds.
void WriteWavFile(const std::filesystem::path& path, std::span<const float> mix);

}
