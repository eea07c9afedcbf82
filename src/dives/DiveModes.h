#pragma once
#include <cstdint>

namespace game {

/// Which of its template's two looks a dive site shows.
enum class DiveLook : std::uint8_t {
    None,   ///< before the first look
    Normal,
    Scan,   ///< a site that is built under it has things to scan
};

/// What the diver is there for.
enum class DiveActivity : std::uint8_t {
    Explore,
    Scan,    ///< the dive camera scans the targets ahead
    Watch,   ///< creatures don't flee from being observed
};

}
