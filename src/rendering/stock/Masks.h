#pragma once
#include "rendering/baking/MaterialLibrary.h"

namespace game {

/// The grey masks of the material library: white where a layer paints, or stands high. u runs to the right and v up.
enum class Mask : std::uint8_t {
    // Shapes, which fade to black before their edges.
    Spot,     ///< a disc with a narrow soft rim; the mask of a new marking
    Glow,     ///< brightest in the centre, fading all the way out
    Ring,     ///< a circle
    Blotch,   ///< an irregular patch
    Bar,      ///< a wavy stripe along v that tapers at both ends
    Iris,     ///< a fibrous disc around a black pupil of a fifth of its width; it darkens from two fifths on

    // Ribbons, which repeat along u.
    Solid,    ///< white all over
    Stroke,   ///< a line along u with soft sides
    Fade,     ///< black at v = 0, white at v = 1: a dark back, or the soft rim of a filled outline

    // Tiles, which repeat both ways.
    Stripes,   ///< 4 wavy stripes along v
    Dots,      ///< 6 by 6 round spots of different sizes
    Speckle,   ///< fine grains
    Marble,    ///< large winding patches
    Net,       ///< the lines between 6 by 6 cells
    Scales,    ///< 12 staggered columns of 8 scales that rise towards their free edges, at the right
    FinRays    ///< 8 thin jointed rays along v
};

/// What a design's scales are drawn with. The free edge is at the right; the channels are those of a texture of scales.
enum class ScaleShape : std::uint8_t { Round, Pointed, Plate };

namespace Masks {

// The ids of the channels of a design's two textures of scales, which the library holds during a bake.
inline constexpr std::uint64_t FirstScaleHeights = 0;
inline constexpr std::uint64_t FirstScaleFaces = 1;
inline constexpr std::uint64_t FirstScaleRims = 2;
inline constexpr std::uint64_t SecondScaleHeights = 3;
inline constexpr std::uint64_t SecondScaleFaces = 4;
inline constexpr std::uint64_t SecondScaleRims = 5;

/// Returns the mask's id in the library. Needs no world.
std::uint64_t IdOf(Mask mask);
/// Returns a library of all masks, in an atlas of that side in pixels.
Ref<MaterialLibrary> CreateLibrary(int atlasSize);
/// Returns a shared texture, which must not be changed or destroyed. Needs no world.
Ref<engine::Texture> TextureOf(ScaleShape shape);

}

}
