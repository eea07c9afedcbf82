#include "world/PartMaterial.h"
#include "engine/assets/Material.h"
#include "rendering/ShaderNames.h"
#include "world/AppearanceEntry.h"

namespace game::PartMaterial {

using namespace engine;

void SetHighlight(Material& material, bool shown, const Color& colour) {
    material.SetShaderPassEnabled(ShaderPasses::Highlight, shown);
    material.SetColor(ShaderProperties::HighlightColour, colour);
    material.SetFloat(ShaderProperties::MarkRadius, 0);
    material.SetFloat(ShaderProperties::MarkIntensity, 0);
}

void ShowMark(Material& material, const Vector3& point, float radius, float intensity) {
    SetHighlight(material, true, MarkColour);
    material.SetVector(ShaderProperties::MarkPosition, {point.x, point.y, point.z, 0});
    material.SetFloat(ShaderProperties::MarkRadius, radius);
    material.SetFloat(ShaderProperties::MarkIntensity, intensity);
}

void HideHighlight(Material& material) { material.SetShaderPassEnabled(ShaderPasses::Highlight, false); }

void SetCoatings(Material& material, const AppearanceEntry* first, float firstAmount, const AppearanceEntry* second, float secondAmount) {
    material.SetKeyword(ShaderKeywords::Overlay, first && firstAmount > 0);
    if (!first) return;

    auto& other = second ? *second : *first;
    material.SetTexture(ShaderProperties::OverlayTexture, first->texture);
    material.SetTexture(ShaderProperties::OverlaySecondTexture, other.texture);
    if (!(firstAmount > 0)) return;
    material.SetFloat(ShaderProperties::OverlayStrength, first->overlayStrength);
    material.SetFloat(ShaderProperties::OverlayAmount, firstAmount);
    material.SetFloat(ShaderProperties::OverlaySign, first->overlayFlag ? 1 : -1);
    material.SetFloat(ShaderProperties::OverlayThreshold, second ? secondAmount : 0);
    material.SetFloat(ShaderProperties::OverlaySecondSign, other.overlayFlag ? 1 : -1);
}

}
