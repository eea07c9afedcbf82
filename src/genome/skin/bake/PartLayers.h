#pragma once
#include "genome/FishDesign.h"
#include "rendering/baking/BakePass.h"

namespace game {

/// How the design's underlays and overlays cover a part.
enum class TextureFit {
    None,
    Tiled,   ///< repeated as often as their size says
    Scaled   ///< as large as they are on the body
};

/// What a part gets besides its own markings.
struct PartBatchFlags {
    bool gradientStrips = false;   ///< the colours of the teeth, and the dark of the throat
    bool gillStrokes = false;
    TextureFit textures = TextureFit::None;
    bool outlineDecorations = false;   ///< the spot around the eye, the band at the pectoral fins, and the lips
};

/// What is painted into one part's texture.
struct PartLayers {
    MarkingPattern markings;    ///< of one fish: see `MarkingPattern::BuildInstance`
    engine::Matrix4x4 matrix;   ///< from the markings' coordinates into the unit square
    PartBatchFlags flags{};
    std::optional<FishPart> fin{};   ///< the part itself, with its layout, if it is a soft fin
};

/// A pass paints the channel of the same number.
constexpr MarkingChannel ChannelOf(BakePass pass) { return MarkingChannel(pass); }

/// Returns the matrix that takes `origin` to (0, 0) and `origin + span` to (1, 1).
inline engine::Matrix4x4 LayerMatrix(const engine::Vector2& origin, const engine::Vector2& span) {
    return engine::Matrix4x4::TRS({-origin.x / span.x, -origin.y / span.y, 0}, engine::Quaternion::identity, {1 / span.x, 1 / span.y, 1});
}

/// Returns the matrix for a rectangle whose y points down.
inline engine::Matrix4x4 BoundsLayerMatrix(const engine::Vector2& min, const engine::Vector2& max) {
    return LayerMatrix({min.x, max.y}, {max.x - min.x, min.y - max.y});
}

inline engine::Matrix4x4 BodyLayerMatrix(const FishDesign& design) {
    return BoundsLayerMatrix({0, 0}, {design.shapeMeasures.length, design.shapeMeasures.height});
}

}
