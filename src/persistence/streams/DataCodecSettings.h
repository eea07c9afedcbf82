#pragma once
#include "base/Ref.h"
#include <array>
#include <cstdint>

namespace game {

class ServiceContainer;

/// Settings of DataReader and DataWriter. The defaults apply unless an instance is registered as a service.
struct DataCodecSettings : Shared {
    using CipherKey = std::array<std::uint8_t, 32>;

    /// All players have this key, so that they can open each other's shared files.
    static constexpr CipherKey DefaultKey{0x9a, 0x0e, 0x3a, 0x20, 0x5d, 0xf3, 0xf3, 0x42, 0x95, 0x97, 0xf0, 0x39, 0x65, 0x7c, 0x29, 0xec,
                                          0x10, 0xbb, 0x71, 0x1e, 0x8b, 0xb3, 0x16, 0x96, 0xdc, 0x60, 0xcd, 0x2f, 0xed, 0x3e, 0x2b, 0x29};

    CipherKey key = DefaultKey;
    /// The maximum size in bytes of compressed or enciphered data once decoded, so that a small shared file cannot exhaust memory.
    /// Writers enforce it too. Plain data is read in place and has no such limit.
    std::size_t maxDecodedSize = 128 << 20;

    /// Returns the settings registered in `context`, or the defaults.
    static const DataCodecSettings& Of(const ServiceContainer& context);
};

}
