#include "plants/stock/LeafFacts.h"
#include "base/EnumName.h"

namespace game {

static_assert(StockLeafCount == EnumCount<StockLeaf>, "StockLeafCount in LeafShapes.h doesn't name the last enumerator.");

using namespace engine;

namespace {

using enum LeafShapeKind;
using enum Venation;

// clang-format off
/// By `StockLeaf`. The images fill the height of the atlas.
constexpr LeafFacts Leaves[StockLeafCount] = {
    // Tape
    {.kind = Ribbon, .profile = {.halfWidth = 0.024f, .rootHalfWidth = 0.018f, .widestAt = 0.09f, .tipTaper = 0.6f, .baseTaper = 0.5f},
     .firstEdgePoints = 14, .secondEdgePoints = 14, .variation = 0.25f, .noiseAmplitude = 0.03f, .noiseFrequency = 4,
     .ringsPerLength = 0.9f, .twistMin = 3, .twistMax = 16, .maxEdgeSpread = 0.72f,
     .pictures = 3, .pictureHeight = 0.035f,
     .look = {.venation = Parallel, .veinCount = 3, .colors = {{{0.5f, 0.7f, 0.16f}, {0.27f, 0.6f, 0.13f}, {0.42f, 0.64f, 0.24f}}},
              .veinColor = {0.55f, 0.78f, 0.3f}, .backColor = {0.4f, 0.66f, 0.22f, 0.25f}, .markColor = {0.3f, 0.42f, 0.08f, 0.2f}, .pucker = 0.3f}},
    // Needle
    {.kind = Ribbon, .profile = {.halfWidth = 0.024f, .rootHalfWidth = 0.016f, .widestAt = 0.55f, .tipTaper = 0.7f, .baseTaper = 1},
     .firstEdgePoints = 7, .secondEdgePoints = 7, .variation = 0.2f, .noiseAmplitude = 0.04f, .noiseFrequency = 1.5f,
     .ringsPerLength = 0.25f, .twistMin = 0, .twistMax = 4, .maxEdgeSpread = 1.2f,
     .pictures = 1, .pictureHeight = 0.035f,
     .look = {.venation = Parallel, .veinCount = 1, .colors = {{{1, 0.98f, 0.8f}, {0.86f, 0.9f, 0.8f}, {0.68f, 0.76f, 0.62f}}},
              .veinColor = {1, 1, 0.92f}, .backColor = {0.95f, 0.95f, 0.9f, 0.3f}, .markColor = {0.7f, 0.75f, 0.6f, 0.1f}, .pucker = 0.2f}},
    // Sword
    {.kind = Stalked, .profile = {.halfWidth = 0.15f, .rootHalfWidth = 0.007f, .widestAt = 0.5f, .tipTaper = 1.05f, .baseTaper = 1.15f},
     .firstEdgePoints = 17, .secondEdgePoints = 17, .variation = 0.2f, .noiseAmplitude = 0.07f, .noiseFrequency = 5,
     .stalkLength = 0.5f, .rowCount = 2,
     .pictures = 2, .pictureHeight = 0.125f,
     .look = {.venation = Parallel, .veinCount = 3, .colors = {{{0.36f, 0.64f, 0.13f}, {0.17f, 0.5f, 0.11f}, {0.24f, 0.54f, 0.13f}}},
              .veinColor = {0.56f, 0.78f, 0.3f}, .backColor = {0.42f, 0.66f, 0.28f, 0.45f}, .markColor = {0.1f, 0.36f, 0.1f, 0.2f}, .pucker = 0.6f}},
    // Ruffled
    {.kind = Stalked, .profile = {.halfWidth = 0.125f, .rootHalfWidth = 0.008f, .widestAt = 0.66f, .tipTaper = 0.95f, .baseTaper = 0.7f},
     .firstEdgePoints = 29, .secondEdgePoints = 29, .variation = 0.25f, .noiseAmplitude = 0.075f, .noiseFrequency = 15,
     .stalkLength = 0.6f, .rowCount = 1,
     .pictures = 2, .pictureHeight = 0.1f,
     .look = {.venation = Pinnate, .veinCount = 9, .colors = {{{0.58f, 0.24f, 0.13f}, {0.46f, 0.33f, 0.12f}, {0.33f, 0.38f, 0.12f}}},
              .veinColor = {0.66f, 0.36f, 0.24f}, .backColor = {0.58f, 0.17f, 0.22f, 0.75f}, .markColor = {0.24f, 0.1f, 0.07f, 0.45f}, .pucker = 1}},
    // Lotus
    {.kind = Stalked, .profile = {.halfWidth = 0.43f, .rootHalfWidth = 0.007f, .widestAt = 0.7f, .tipTaper = 0.72f, .baseTaper = 0.42f},
     .firstEdgePoints = 19, .secondEdgePoints = 21, .variation = 0.18f, .noiseAmplitude = 0.075f, .noiseFrequency = 7,
     .stalkLength = 1.3f, .rowCount = 3,
     .pictures = 1, .pictureHeight = 0.27f,
     .look = {.venation = Palmate, .veinCount = 7, .colors = {{{0.74f, 0.17f, 0.14f}, {0.68f, 0.2f, 0.14f}, {0.7f, 0.34f, 0.15f}}},
              .veinColor = {0.88f, 0.46f, 0.3f}, .backColor = {0.62f, 0.16f, 0.3f, 0.7f}, .markColor = {0.33f, 0.04f, 0.09f, 0.8f}, .pucker = 0.5f}},
    // Oval
    {.kind = Stalked, .profile = {.halfWidth = 0.27f, .rootHalfWidth = 0.016f, .widestAt = 0.52f, .tipTaper = 0.7f, .baseTaper = 0.75f},
     .firstEdgePoints = 7, .secondEdgePoints = 8, .variation = 0.15f, .noiseAmplitude = 0.12f, .noiseFrequency = 2,
     .stalkLength = 0.18f, .rowCount = 0,
     .pictures = 1, .pictureHeight = 0.14f,
     .look = {.venation = Pinnate, .veinCount = 6, .colors = {{{0.9f, 0.88f, 0.76f}, {0.78f, 0.82f, 0.72f}, {0.72f, 0.8f, 0.64f}}},
              .veinColor = {1, 1, 0.9f}, .backColor = {1, 0.92f, 0.9f, 0.5f}, .markColor = {0.62f, 0.68f, 0.58f, 0.15f}, .pucker = 0.5f}},
};
// clang-format on

}

float LeafProfile::HalfWidthAt(float along) const {
    auto arch = [](float fromWidest, float taper) { return std::pow(std::max(1 - fromWidest * fromWidest, 0.0f), taper); };
    if (along < widestAt) return halfWidth * arch(1 - along / widestAt, tipTaper);
    return Mathf::Lerp(rootHalfWidth, halfWidth, arch((along - widestAt) / (1 - widestAt), baseTaper));
}

const LeafFacts& LeafFacts::Of(StockLeaf leaf) { return Leaves[std::size_t(leaf)]; }

float LeafFacts::AtlasBottomOf(StockLeaf leaf) {
    float bottom = 0;
    for (auto below = Leaves; below != &Of(leaf); ++below) bottom += float(below->pictures) * below->pictureHeight;
    return bottom;
}

}
