#pragma once
#include "engine/assets/Material.h"
#include "rendering/baking/BakePass.h"
#include "rendering/baking/LayerBlendMode.h"
#include <array>

namespace game {

/// The shaders that bake a fish. `README.md` says what each draws, and what its meshes must carry.
enum class ShaderKind : std::int32_t {
    AtlasSlot,
    VertexColour,
    Combine,
    Decal,
    Tiled,
    OffsetDecal,
    OffsetTiled,
    Spare,
    PatternedDecal,
    OffsetPatternedDecal,
    PatternedFill,
    Scales
};

/// The materials that are made from them.
enum class BakeMaterialKind : std::int32_t {
    VertexColour,
    Combine,
    AtlasSlot,
    Decal,
    PatternedDecal,
    OffsetPatternedDecal,
    PatternedFill,
    OffsetDecal,
    Tiled,
    OffsetTiled,
    Scales
};

/// A repeating mask of the library in two colours: what a patterned skin style fills a shape with.
struct LayerPattern {
    std::uint64_t libraryId = 0;
    engine::Color patternColour;   ///< where the mask is white
    engine::Color groundColour;    ///< where it is black
    engine::Vector4 direction;     ///< the style's `OrientVector` of a tile's size, as a fraction of the part's texture
};

/// Makes the materials of a bake, and holds the tables of its fixed meshes. Every material is new and belongs to the caller.
/// Those that need a mask of the library return an empty reference when it is unknown.
namespace GeneratedMaterials {

/// Two triangles over the corners lower left, lower right, upper right, upper left.
inline constexpr std::array<std::int32_t, 6> QuadTriangles = {0, 2, 1, 0, 3, 2};
inline constexpr engine::Vector2 Origin = {0, 0};
inline constexpr engine::Vector2 UnitSize = {1, 1};
/// The steps over which the offset pass measures a mask's slope, for the third and fourth texture coordinates.
inline constexpr engine::Vector2 OffsetLeft = {-0.0025f, 0};
inline constexpr engine::Vector2 OffsetUp = {0, 0.0025f};

// The mesh that places a part's texture in the atlas, and stretches its edges over the margin around it.
// clang-format off
inline constexpr std::array<engine::Vector2, 12> SlotQuadUvs = {{
    {0, 1}, {0, 0}, {1, 0}, {1, 1},   // the inner rectangle
    {0, 1}, {1, 1},                   // the outer ends of the top band
    {0, 0}, {1, 0},                   // bottom
    {0, 1}, {0, 0},                   // left
    {1, 1}, {1, 0},                   // right
}};
inline constexpr std::array<std::int32_t, 42> SlotQuadTriangles = {
    0, 3, 2,    0, 2, 1,                              // the inner rectangle
    4, 5, 3,    4, 3, 0,    1, 2, 7,    1, 7, 6,      // top and bottom
    8, 0, 1,    8, 1, 9,    3, 10, 11,  3, 11, 2,     // left and right
    8, 4, 0,    9, 1, 6,    5, 10, 3,   11, 7, 2,     // corners
};
// clang-format on
inline constexpr auto SlotQuadColours = [] {
    std::array<engine::Color, SlotQuadUvs.size()> colours;
    colours.fill(engine::Color::white);
    return colours;
}();

/// Throws `IndexError` for a number that is no kind.
Ref<engine::Shader> GetShader(ShaderKind kind);
/// Kinds that aren't layers ignore the blend mode. Throws `NullReferenceError` for a number that is no kind.
Ref<engine::Material> CreateForKind(BakeMaterialKind kind, LayerBlendMode blendMode = LayerBlendMode::Normal);
/// Unknown modes count as `Normal`.
void ApplyBlendMode(LayerBlendMode blendMode, engine::Material& material);
/// Whether the material's shader reads a mesh's third and fourth texture coordinates.
bool UsesOffsetChannels(const engine::Material& material);

/// Gives a patterned material its pattern. Returns false, and changes nothing, when the mask is unknown.
bool ApplyPattern(const LayerPattern& pattern, engine::Material& material);
/// For a base layer that fills a part with a pattern.
Ref<engine::Material> CreatePatternMaterial(const LayerPattern& pattern, LayerBlendMode blendMode);
/// For a mesh that shows the mask once.
Ref<engine::Material> CreateOutlineDecorMaterial(std::uint64_t libraryId, LayerBlendMode blendMode, BakePass pass);
/// For a mesh that repeats the mask.
Ref<engine::Material> CreateOverlayMaterial(std::uint64_t libraryId, LayerBlendMode blendMode, BakePass pass);

}

}
