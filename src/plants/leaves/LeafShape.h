#pragma once
#include "engine/math/Shapes.h"
#include "engine/scene/Object.h"
#include <vector>

namespace game {

enum class LeafShapeKind : std::int32_t {
    Stalked,   ///< a blade with a midrib, on a stalk
    Ribbon,    ///< a long, twisted strip without a stalk
};

/// The settings from which `LeafMeshService` generates one family of leaves.
///
/// An edge has two points at least. Their x increases from the tip to the root, for a ribbon from 0 to 1; their y is the offset across the
/// leaf, negative on the first edge and positive on the second. An outline has a point for each point of its edge: x from 0 to 1 along the
/// texture rectangle, y from -0.5 to 0.5 across it.
class LeafShape : public engine::Object {
public:
    using Curve = std::vector<engine::Vector2>;

    LeafShapeKind kind = LeafShapeKind::Stalked;
    Curve firstUvOutline{{0, 0}, {1, 0}};
    Curve secondUvOutline{{0, 0}, {1, 0}};
    Curve firstEdge{{0, 0}, {1, 0}};
    Curve secondEdge{{0, 0}, {1, 0}};

    engine::Rect frontUvRect;
    engine::Vector2 atlasStep;    ///< from one cell of the atlas to the next
    engine::Vector2 atlasCells;   ///< columns and rows, of which each leaf draws one
    engine::Rect backUvRect;
    bool flipU = false;
    bool flipV = false;
    bool rotateUv = false;   ///< the leaf runs down its rectangles instead of across them

    /// Width, stalk and ripple are scaled by up to 1 + this, either way. Half of it is the chance of a mirrored leaf.
    float variation = 0;
    float noiseAmplitude = 0;   ///< of the ripple, in leaf lengths
    float noiseFrequency = 0;
    float vertexAlpha = 0;   ///< for the plant builder's vertex colours

    // Stalked leaves.
    float stalkLength = 0;      ///< in the units of the edges
    int rowCount = 0;           ///< vertices between an edge point and the inner end of its row
    int subdivisions = 0;       ///< points inserted between two points of an edge
    bool pairedEdges = false;   ///< rows run straight to the midrib, provided that both edges have as many points

    // Ribbons.
    float ringsPerLength = 0;
    float twistMin = 0;   ///< degrees per unit of length
    float twistMax = 0;
    float maxEdgeSpread = 0;   ///< the greatest width of the root, in world units

    bool HasPairedEdges() const { return firstEdge.size() == secondEdge.size(); }
    /// Returns the signed width at the root, in the units of the edges. Throws `IndexError` when an edge is empty.
    float EndWidth() const;
};

}
