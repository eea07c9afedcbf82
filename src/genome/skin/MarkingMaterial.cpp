/*
 * Builds the material that draws one layer of a marking into one channel. BuildLayerMaterial picks
 * the channel's layer and hands a drawn one to CreateMaterial, which looks up the mask entry and
 * the style, chooses a material kind and fills in texture, pattern and tint effects. A layer that
 * is not drawn, or whose entry or style can't be found, yields an empty reference, so callers must
 * expect one.
 */
#include "genome/FishDesign.h"
#include "rendering/ShaderNames.h"
#include "rendering/baking/GeneratedMaterials.h"
#include "rendering/baking/MaterialEntry.h"

namespace game {

using namespace engine;

namespace {

BakeMaterialKind KindOf(const MarkingLayer& layer, MarkingChannel channel, bool patterned) {
    auto relief = channel == MarkingChannel::Offset;
    if (patterned) return relief ? BakeMaterialKind::OffsetPatternedDecal : BakeMaterialKind::PatternedDecal;
    // The flat style paints a level normal over the relief, as if it were a colour.
    return relief && layer.styleId != FlatReliefStyle ? BakeMaterialKind::OffsetDecal : BakeMaterialKind::Decal;
}

LayerPattern PatternOf(const SkinStyle& style, const std::optional<Matrix4x4>& transform) {
    // A bake's transform mirrors y, which its lossy scale reports on x.
    auto scale = transform ? Vector2(-transform->LossyScale().x, transform->LossyScale().y) : Vector2(1, -1);
    return {.libraryId = style.secondTextureId,
            .patternColour = style.secondEffectiveTint,
            .groundColour = style.effectiveTint,
            .direction = style.OrientVector(Vector2::Scale(style.size, scale))};
}

/// Converts a fraction of the mask's width to whole texels.
float ScaledTextureSize(float share, const MaterialEntry& entry) {
    // The entry's scale narrows the texture to the mask's own part: a width of 1024, a scale of
    // 0.25 and a share of 0.02 give 5.12, rounded to 5 texels. A small share can round to 0.
    return float(Mathf::RoundToInt(float(entry.texture->Width()) * entry.scale.x * share));
}

}

Ref<Material> Marking::BuildLayerMaterial(const FishDesign& design, MarkingChannel channel, const std::optional<Matrix4x4>& transform,
                                          LayerBlendMode blendMode) const {
    const auto& layer = GetLayer(channel);
    return layer.IsDrawn() ? CreateMaterial(design, layer, channel, transform, blendMode) : nullptr;
}

Ref<Material> Marking::CreateMaterial(const FishDesign& design, const MarkingLayer& layer, MarkingChannel channel,
                                      const std::optional<Matrix4x4>& transform, LayerBlendMode blendMode) {
    auto entry = layer.GetEntry();
    auto style = design.FindStyleToDraw(layer.styleId);
    // A negative style id means that the layer brings its own tint, so only an id from 0 up needs
    // a style.
    if (!entry || (!style && layer.styleId >= 0)) return {};
    auto patterned = style && style->hasSecondTexture;
    if (patterned && !style->GetEntry()) return {};

    // A style's blend mode overrides the one that the caller passed.
    auto material = GeneratedMaterials::CreateForKind(KindOf(layer, channel, patterned), style ? style->blendMode : blendMode);
    entry->ApplyTexture(*material);
    entry->ApplyChannel(*material);
    if (patterned) GeneratedMaterials::ApplyPattern(PatternOf(*style, transform), *material);
    if (channel != MarkingChannel::Offset) ApplyLayerParameters(*material, layer.tint, *entry);
    return material;
}

// Unpacks the tint's four adjustments: x is the border width and y the blur radius, both as shares
// of the mask's width, z is the raggedness and w the loss of strength, so 0.3 leaves 0.7. Keywords
// are switched on but not off, so it needs a fresh material such as CreateMaterial makes.
void Marking::ApplyLayerParameters(Material& material, const TintSettings& tint, const MaterialEntry& entry) {
    auto bordered = !Mathf::Approximately(tint.adjust.x, 0);
    auto blurred = !Mathf::Approximately(tint.adjust.y, 0);
    auto ragged = !Mathf::Approximately(tint.adjust.z, 0);
    material.SetFloat(ShaderProperties::CommonStrength, 1 - tint.adjust.w);
    if (bordered) {
        material.EnableKeyword(ShaderKeywords::Outline);
        material.SetFloat(ShaderProperties::OutlineWidth, ScaledTextureSize(tint.adjust.x, entry));
        material.SetColor(ShaderProperties::OutlineColour, tint.colour);
    }
    if (blurred) {
        material.EnableKeyword(ShaderKeywords::Blur);
        material.SetFloat(ShaderProperties::BlurRadius, ScaledTextureSize(tint.adjust.y, entry));
    }
    if (ragged) {
        material.EnableKeyword(ShaderKeywords::Ragged);
        material.SetFloat(ShaderProperties::Raggedness, tint.adjust.z);
    }
    // A layer without these effects leaves the mask's bounds unset.
    if (bordered || blurred || ragged) {
        material.SetVector(ShaderProperties::MaskMin, {entry.offset.x, entry.offset.y, 0, 0});
        material.SetVector(ShaderProperties::MaskMax, {entry.GetMax().x, entry.GetMax().y, 0, 0});
    }
}

}
