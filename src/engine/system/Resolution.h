#pragma once
#include <cstdint>

namespace engine {

/// A screen size in pixels, and its refresh rate as the fraction `refreshes / seconds`.
struct Resolution {
    int width = 0, height = 0;
    std::uint32_t refreshes = 60, seconds = 1;
    bool operator==(const Resolution&) const = default;

    /// In hertz; 0 when unknown.
    double RefreshRate() const { return seconds ? double(refreshes) / seconds : 0; }
};

}
