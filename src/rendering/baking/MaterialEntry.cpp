/*
 * Maps coordinates of a mask into its rectangle of the texture, and hands the rectangle, the
 * channel and the texture to a material.
 */
#include "rendering/baking/MaterialEntry.h"
#include "rendering/ShaderNames.h"

namespace game {

using namespace engine;

Vector3 MaterialEntry::ApplyScaleOffset(const Vector3& uvw) const {
    auto mapped = MapUV({uvw.x, uvw.y});
    // With offset (0.5, 0), scale (0.5, 0.5) and uvw (0.5, 1, 2), x and y map to (0.75, 0.5) and
    // the result is (1.5, 1, 2). Dividing by z gives (0.75, 0.5) again.
    return {mapped.x * uvw.z, mapped.y * uvw.z, uvw.z};
}

Color MaterialEntry::GetChannelMask() const {
    static constexpr Color Masks[] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}};
    if (channel < 0 || channel >= std::ssize(Masks)) throw IndexError("A texture has no channel " + std::to_string(channel) + ".");
    return Masks[channel];
}

void MaterialEntry::ApplyRect(Material& material) const {
    material.SetVector(ShaderProperties::MaskOffset, {offset.x, offset.y, 0, 0});
    material.SetVector(ShaderProperties::MaskScale, {scale.x, scale.y, 0, 0});
}

void MaterialEntry::ApplyChannel(Material& material) const { material.SetColor(ShaderProperties::MaskChannel, GetChannelMask()); }

void MaterialEntry::ApplyAll(Material& material) const {
    ApplyRect(material);
    ApplyChannel(material);
    ApplyTexture(material);
}

}
