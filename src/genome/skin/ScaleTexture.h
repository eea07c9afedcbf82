#pragma once
#include "engine/assets/Mesh.h"
#include "engine/view/TemporaryTexture.h"
#include "geometry/SubtractiveRandom.h"
#include <cstdint>

namespace game {

class OffscreenRenderRig;

/// The settings from which a pattern of overlapping scales is drawn.
struct ScaleTexture {
    std::int32_t columns = 30;
    std::int32_t rows = 16;
    float shadeAmount = 0.1f;            ///< strength of each scale's random grey
    float holeChance = 0.01f;            ///< that a scale is left out
    float jitter = 0.05f;                ///< random enlargement, relative to a cell
    Ref<engine::Texture> shapeTexture;   ///< one scale; shared between copies
    float columnStartScale = 1;          ///< relative widths of the first and the last column
    float columnEndScale = 1;
    float rowStartScale = 1;   ///< relative heights of the bottom and the top row
    float rowEndScale = 1;
    float curveExponent = 1;   ///< of the way from the start scales to the end scales

    bool operator==(const ScaleTexture&) const = default;
    /// Clamps t. The shape is b's beyond halfway.
    static ScaleTexture Lerp(const ScaleTexture& a, const ScaleTexture& b, float t);

    /// Returns a quad for each scale, over the unit square. Draws four numbers a scale. Fewer than two columns or rows count as two.
    Ref<engine::Mesh> BuildMesh(SubtractiveRandom& random) const;
    /// Draws the scales on black, into a square of that many pixels. Without a shape it returns nothing and draws no numbers.
    engine::TemporaryTexture Render(OffscreenRenderRig& rig, int size, SubtractiveRandom& random) const;
};

}
