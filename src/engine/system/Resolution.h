#pragma once
#include <cstdint>

namespace engine {

/// A size of the screen in pixels, and how often it is drawn: so many times in so many seconds.
struct Resolution {
    int width = 0, height = 0;
    std::uint32_t refreshes = 60, seconds = 1;
    bool operator==(const Resolution&) const = default;

    /// Times a second; 0 where the screen doesn't tell.
    double RefreshRate() const { return seconds ? double(refreshes) / seconds : 0; }
};

}
