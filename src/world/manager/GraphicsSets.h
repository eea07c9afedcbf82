#pragma once
#include <cstdint>
#include <string_view>

namespace game {

class WorldOptions;

/// Sets of the graphics options that the player can change, for computers of different speed: from the plainest image to the finest.
enum class GraphicsSet : std::uint8_t { Plain, Light, Fine, Full };

namespace GraphicsSets {

inline constexpr GraphicsSet All[] = {GraphicsSet::Plain, GraphicsSet::Light, GraphicsSet::Fine, GraphicsSet::Full};

void Apply(GraphicsSet set, WorldOptions& options);
/// Measures for a fraction of a second how fast the device draws. Returns the finest set with which images come smoothly that fill the
/// display, or the plainest: the window may be enlarged at any time. A world that doesn't draw gets the finest.
GraphicsSet Suggest();
/// The finest set for a device that needs so many seconds for the measured image, for images of so many pixels.
GraphicsSet SuggestFor(double seconds, double pixels);

}

}
