/*
 * Builds the materials that draw the layers of baked textures. A material kind leads through a
 * table to a shader and to whether a blend mode applies; the material is then filled from a
 * library entry, a pattern or both of the caller's choices. An id that the library doesn't know
 * gives a null material, whereas an unknown kind throws.
 */
#include "rendering/baking/GeneratedMaterials.h"
#include "rendering/ShaderNames.h"
#include "rendering/baking/MaterialLibrary.h"

namespace game::GeneratedMaterials {

using namespace engine;

namespace {

/// By `ShaderKind`.
constexpr std::array ShaderNames = {Shaders::AtlasSlot,      Shaders::VertexColour,         Shaders::Combine,       Shaders::Decal,
                                    Shaders::Tiled,          Shaders::OffsetDecal,          Shaders::OffsetTiled,   Shaders::Spare,
                                    Shaders::PatternedDecal, Shaders::OffsetPatternedDecal, Shaders::PatternedFill, Shaders::Scales};

// Rows are found by `kind`, so their order is free. A kind without a row makes `CreateForKind`
// throw.
struct MaterialFacts {
    BakeMaterialKind kind;
    ShaderKind shader;
    bool takesBlendMode;
};

struct BlendFacts {
    LayerBlendMode mode;
    BlendFactor source;
    BlendFactor destination;
    float sign;
};

// clang-format off
constexpr MaterialFacts Materials[] = {
    {BakeMaterialKind::VertexColour,         ShaderKind::VertexColour,         false},
    {BakeMaterialKind::Combine,              ShaderKind::Combine,              false},
    {BakeMaterialKind::AtlasSlot,            ShaderKind::AtlasSlot,            false},
    {BakeMaterialKind::Decal,                ShaderKind::Decal,                true},
    {BakeMaterialKind::PatternedDecal,       ShaderKind::PatternedDecal,       true},
    {BakeMaterialKind::OffsetPatternedDecal, ShaderKind::OffsetPatternedDecal, true},
    {BakeMaterialKind::PatternedFill,        ShaderKind::PatternedFill,        true},
    {BakeMaterialKind::OffsetDecal,          ShaderKind::OffsetDecal,          true},
    {BakeMaterialKind::Tiled,                ShaderKind::Tiled,                true},
    {BakeMaterialKind::OffsetTiled,          ShaderKind::OffsetTiled,          true},
    {BakeMaterialKind::Scales,               ShaderKind::Scales,               false},
};

/// The shaders multiply their colour by its alpha themselves.
constexpr BlendFacts Blends[] = {
    {LayerBlendMode::Normal,   BlendFactor::One,              BlendFactor::OneMinusSrcAlpha,  1},
    {LayerBlendMode::Add,      BlendFactor::One,              BlendFactor::One,               1},
    {LayerBlendMode::Screen,   BlendFactor::OneMinusDstColor, BlendFactor::One,               1},
    {LayerBlendMode::Multiply, BlendFactor::DstColor,         BlendFactor::OneMinusSrcAlpha,  1},
    {LayerBlendMode::Subtract, BlendFactor::One,              BlendFactor::OneMinusSrcAlpha, -1},
};
// clang-format on

Ref<Material> CreateWithMask(BakeMaterialKind kind, std::uint64_t libraryId, LayerBlendMode blendMode) {
    auto library = MaterialLibrary::Instance();
    auto entry = library->FindEntry(libraryId);
    // Checked before the material is created, so an unknown id costs no allocation.
    if (!entry) return {};
    auto material = CreateForKind(kind, blendMode);
    entry->ApplyAll(*material);
    return material;
}

}

Ref<Shader> GetShader(ShaderKind kind) {
    // The first call looks up all shaders at once and later calls share the result. `ShaderNames`
    // is indexed by the enum's value, so its order must follow `ShaderKind`.
    static const auto shaders = [] {
        std::array<Ref<Shader>, ShaderNames.size()> found;
        std::ranges::transform(ShaderNames, found.begin(), Shader::Find);
        return found;
    }();
    // The cast turns a negative kind into a huge index, so this one comparison catches both ends
    // of the range.
    if (std::size_t(kind) >= shaders.size()) throw IndexError("There is no baking shader " + std::to_string(int(kind)) + ".");
    return shaders[std::size_t(kind)];
}

Ref<Material> CreateForKind(BakeMaterialKind kind, LayerBlendMode blendMode) {
    auto facts = std::ranges::find(Materials, kind, &MaterialFacts::kind);
    if (facts == std::end(Materials)) throw NullReferenceError("There is no baking material " + std::to_string(int(kind)) + ".");
    auto material = New<Material>(GetShader(facts->shader));
    // Kinds that don't take a blend mode ignore the argument, and their blend properties stay as
    // the shader declares them.
    if (facts->takesBlendMode) ApplyBlendMode(blendMode, *material);
    material->SetFloat(ShaderProperties::CommonStrength, 1);
    return material;
}

void ApplyBlendMode(LayerBlendMode blendMode, Material& material) {
    auto found = std::ranges::find(Blends, blendMode, &BlendFacts::mode);
    // An unknown mode falls back to the first row, so `Normal` has to stay there.
    auto& blend = found == std::end(Blends) ? Blends[0] : *found;
    material.SetInt(ShaderProperties::SourceBlend, int(blend.source));
    material.SetInt(ShaderProperties::DestinationBlend, int(blend.destination));
    // `Subtract` has the same factors as `Normal`; only this sign tells the two apart.
    material.SetFloat(ShaderProperties::BlendSign, blend.sign);
}

// Compares shader identity with the shared references from `GetShader`, so it needs no record of
// the kind a material was created with.
bool UsesOffsetChannels(const Material& material) {
    constexpr std::array Kinds = {ShaderKind::OffsetDecal, ShaderKind::OffsetTiled, ShaderKind::OffsetPatternedDecal};
    return std::ranges::any_of(Kinds, [&](ShaderKind kind) { return material.GetShader() == GetShader(kind); });
}

// Takes the texture, channel mask, offset and scale from the library entry, but the colours and
// direction from the pattern itself. The entry is looked up before anything is written, so a
// result of false leaves the material untouched.
bool ApplyPattern(const LayerPattern& pattern, Material& material) {
    auto library = MaterialLibrary::Instance();
    auto entry = library->FindEntry(pattern.libraryId);
    if (!entry) return false;
    material.SetTexture(ShaderProperties::PatternTexture, entry->texture);
    material.SetColor(ShaderProperties::PatternChannel, entry->GetChannelMask());
    material.SetColor(ShaderProperties::PatternColour, pattern.patternColour);
    material.SetColor(ShaderProperties::GroundColour, pattern.groundColour);
    material.SetVector(ShaderProperties::PatternDirection, pattern.direction);
    material.SetVector(ShaderProperties::PatternOffset, {entry->offset.x, entry->offset.y, 0, 0});
    material.SetVector(ShaderProperties::PatternScale, {entry->scale.x, entry->scale.y, 0, 0});
    return true;
}

Ref<Material> CreatePatternMaterial(const LayerPattern& pattern, LayerBlendMode blendMode) {
    auto material = CreateForKind(BakeMaterialKind::PatternedFill, blendMode);
    // The material already exists when the lookup fails; returning null drops it, so callers never
    // get one that lacks its pattern.
    return ApplyPattern(pattern, *material) ? material : nullptr;
}

// The `Offset` pass needs a shader that `UsesOffsetChannels` recognises; all other passes share
// the plain decal.
Ref<Material> CreateOutlineDecorMaterial(std::uint64_t libraryId, LayerBlendMode blendMode, BakePass pass) {
    return CreateWithMask(pass == BakePass::Offset ? BakeMaterialKind::OffsetDecal : BakeMaterialKind::Decal, libraryId, blendMode);
}

// Chooses by pass in the same way as the outline decor, but between the two tiled kinds.
Ref<Material> CreateOverlayMaterial(std::uint64_t libraryId, LayerBlendMode blendMode, BakePass pass) {
    return CreateWithMask(pass == BakePass::Offset ? BakeMaterialKind::OffsetTiled : BakeMaterialKind::Tiled, libraryId, blendMode);
}

}
