#pragma once
#include "engine/math/Color.h"
#include "plants/stock/LeafShapes.h"
#include <array>

namespace game {

/// The outline of a blade of length 1.
struct LeafProfile {
    float halfWidth;
    float rootHalfWidth;
    float widestAt;   ///< from the tip
    /// 0.5 gives a round end, 1 a pointed one, and more draws the point out.
    float tipTaper;
    float baseTaper;

    /// `along` runs from 0 at the tip to 1 at the base.
    float HalfWidthAt(float along) const;
};

enum class Venation : std::uint8_t {
    Parallel,   ///< from the base to the tip, along the edges
    Pinnate,    ///< from the midrib outwards, as on a feather
    Palmate,    ///< fanning out from the base
};

struct LeafLook {
    Venation venation;
    float veinCount;   ///< on each half
    /// From the tip to the base.
    std::array<engine::Color, 3> colors;
    engine::Color veinColor;
    engine::Color backColor;   ///< its alpha is how much of it the back takes
    engine::Color markColor;   ///< its alpha is how strongly the blade is mottled with it
    float pucker;              ///< how far the blade bulges between its veins, from 0 to 1
};

/// A built-in leaf: its mesh, and its images in the atlas.
struct LeafFacts {
    LeafShapeKind kind;
    LeafProfile profile;
    /// With as many points on each edge a stalked leaf is paired, otherwise radial.
    int firstEdgePoints;
    int secondEdgePoints;
    float variation;
    float noiseAmplitude;
    float noiseFrequency;
    float stalkLength = 0;
    int rowCount = 0;
    float ringsPerLength = 0;
    float twistMin = 0;
    float twistMax = 0;
    float maxEdgeSpread = 0;

    /// The images lie one above the other, each with the front at the left and the back at the right.
    int pictures;
    float pictureHeight;
    LeafLook look;

    static const LeafFacts& Of(StockLeaf leaf);
    /// The height in the atlas at which the leaf's first image begins.
    static float AtlasBottomOf(StockLeaf leaf);

    /// The columns of the atlas. The tip lies at the left.
    static constexpr float FrontLeft = 0.01f, FrontWidth = 0.58f;
    static constexpr float BackLeft = 0.61f, BackWidth = 0.34f;
    /// The fraction of its image's height that a blade covers. The rest keeps its neighbours out of the smaller mipmaps.
    static constexpr float PictureFill = 0.8f;
};

}
