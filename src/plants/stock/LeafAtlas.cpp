#include "plants/stock/LeafAtlas.h"
#include "plants/stock/LeafFacts.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game {

using namespace engine;
using namespace Patterns;
using TexturePainter::Shaded;

namespace {

constexpr float ReliefDepth = 0.004f;

struct Texel {
    Color color;
    float height = 0;
};

/// A place on one image of a leaf.
struct LeafPlace {
    const LeafFacts& facts;
    std::uint32_t seed;
    bool onBack;
    float along;    ///< from 0 at the tip to 1 at the base
    float across;   ///< from the midrib, in lengths of the blade

    /// From 0 on the midrib to 1 on the edge.
    float Outwards() const { return std::min(std::abs(across) / std::max(facts.profile.HalfWidthAt(along), 0.002f), 1.0f); }
    /// A coordinate for patterns, in which they are not stretched.
    Vector2 Uv() const { return {along, across + 0.5f}; }
};

/// The side veins are the lines on which `phase` is a whole number.
struct VeinField {
    float phase;
    float spacing;   ///< between two veins, in lengths of the blade
};

VeinField SideVeinsAt(const LeafPlace& place) {
    auto count = place.facts.look.veinCount;
    auto aside = std::abs(place.across);
    auto waver = Noise(place.Uv(), {.columns = 11, .seed = place.seed}) - 0.5f;
    switch (place.facts.look.venation) {
        case Venation::Parallel:
            return {place.Outwards() * (count + 0.3f) + 0.08f * waver, place.facts.profile.HalfWidthAt(place.along) / count};
        case Venation::Pinnate: {
            auto sweep = aside * (0.8f + 0.7f * place.Outwards());
            return {(place.along + sweep) * count + (place.across < 0 ? 0.4f : 0) + 0.14f * waver, 0.6f / count};
        }
        case Venation::Palmate: break;
    }
    auto ahead = 0.9f - place.along;
    auto reach = std::hypot(aside, ahead);
    auto angle = std::atan2(aside, ahead) * (1 + 0.45f * reach);
    return {angle / Mathf::PI * (count + 2) + 0.3f * waver * reach, reach * Mathf::PI / (count + 2)};
}

/// The fine net between the side veins: rungs between parallel veins, and cells between the others.
float NetAt(const LeafPlace& place, const VeinField& veins) {
    if (place.facts.look.venation != Venation::Parallel)
        return Edge(0.11f, 0, Cells(place.Uv(), {.columns = 30, .seed = place.seed + 1}).toBorder);
    auto lane = std::uint32_t(veins.phase + 1) + (place.across < 0 ? 8 : 0);
    auto rung = (place.along + std::abs(place.across) * 0.45f) * 46 + Hash(lane, place.seed) +
                1.2f * Noise(place.Uv(), {.columns = 24, .rows = 4, .seed = lane});
    return Bands(rung, 1, 0.16f, 0.16f);
}

/// Blotches that are drawn out along the veins.
float MarksAt(const LeafPlace& place, const VeinField& veins) {
    auto lane = (place.across < 0 ? -veins.phase : veins.phase) / 32;
    auto streaks = Clouds({std::hypot(1 - place.along, place.across), lane}, {.columns = 9, .rows = 64, .seed = place.seed + 2}, 2);
    auto flecks = Clouds(place.Uv(), {.columns = 22, .seed = place.seed + 3}, 2);
    return Edge(0.53f, 0.62f, 0.6f * streaks + 0.4f * flecks);
}

Texel LeafTexel(const LeafPlace& place) {
    auto& look = place.facts.look;
    auto outwards = place.Outwards();
    auto veins = SideVeinsAt(place);
    auto fromVein = std::abs(veins.phase - std::round(veins.phase));
    auto veinWidth = std::min(0.0052f - 0.0025f * outwards, veins.spacing * 0.25f);
    auto sideVein = Edge(veinWidth + 0.0002f, 0, fromVein * veins.spacing) * (1 - 0.45f * outwards);
    auto ribWidth = std::min(place.facts.profile.rootHalfWidth * 1.6f, place.facts.profile.halfWidth * 0.2f) * (0.3f + place.along);
    auto vein = std::max(0.8f * sideVein, Edge(ribWidth * 1.3f, ribWidth * 0.6f, std::abs(place.across)));
    auto net = NetAt(place, veins);
    auto bulge = std::sin(fromVein * Mathf::PI);

    auto clouds = Clouds(place.Uv(), {.columns = 5, .seed = place.seed + 4}, 3) - 0.5f;
    auto color = TexturePainter::Gradient(look.colors, Mathf::Clamp01(place.along - 0.3f * outwards * outwards + 0.1f + 0.7f * clouds));
    color = Color::Lerp(color, look.markColor, MarksAt(place, veins) * look.markColor.a);
    if (place.onBack) color = Color::Lerp(color, look.backColor, look.backColor.a);
    color = Shaded(color, 1.04f - 0.14f * bulge + 0.22f * clouds);
    color = Color::Lerp(color, look.veinColor, std::max({vein, 0.17f * net, 0.4f * Edge(0.9f, 1, outwards)}));
    color.a = 1 - 0.55f * vein - 0.15f * net;

    // Veins are sunk into the front, and stand out on the back.
    auto relief = look.pucker * (std::min(veins.spacing * 12, 1.0f) * 0.5f * (bulge - 0.5f) + 0.5f * clouds) - 0.15f * vein - 0.05f * net;
    return {color, Mathf::Clamp01(0.5f + (place.onBack ? -relief : relief))};
}

Texel StemTexel(Vector2 uv) {
    auto fibres = Clouds(uv, {.columns = 300, .rows = 6, .seed = 90}, 2);
    auto color = Shaded({0.9f, 0.9f, 0.8f}, 0.75f + 0.45f * fibres);
    color.a = 0.25f;
    return {color, 0.3f + 0.4f * fibres};
}

/// The gaps between the images continue the nearest one.
Texel AtlasTexel(Vector2 uv) {
    if (uv.x > (LeafFacts::BackLeft + LeafFacts::BackWidth + LeafAtlas::StemRect.x) / 2) return StemTexel(uv);
    auto index = StockLeafCount - 1;
    while (LeafFacts::AtlasBottomOf(StockLeaf(index)) > uv.y) --index;
    auto& facts = LeafFacts::Of(StockLeaf(index));
    auto rows = (uv.y - LeafFacts::AtlasBottomOf(StockLeaf(index))) / facts.pictureHeight;
    auto picture = std::floor(rows);

    auto onBack = uv.x > (LeafFacts::FrontLeft + LeafFacts::FrontWidth + LeafFacts::BackLeft) / 2;
    auto along = onBack ? (uv.x - LeafFacts::BackLeft) / LeafFacts::BackWidth : (uv.x - LeafFacts::FrontLeft) / LeafFacts::FrontWidth;
    return LeafTexel({.facts = facts,
                      .seed = std::uint32_t(100 * index) + 10 * std::uint32_t(picture),
                      .onBack = onBack,
                      .along = Mathf::Clamp01(along),
                      .across = (rows - picture - 0.5f) * 2 / LeafFacts::PictureFill * facts.profile.halfWidth});
}

}

LeafAtlas LeafAtlas::Paint(int size) {
    const auto texels = TexturePainter::SampleTexels(size, size, AtlasTexel);
    auto at = [&](Vector2 uv) -> const Texel& { return texels[std::size_t(int(uv.y * float(size)) * size + int(uv.x * float(size)))]; };
    return {.colors = TexturePainter::Paint(size, [&](Vector2 uv) { return at(uv).color; }),
            .normals = TexturePainter::PaintNormals(HeightMap(size, [&](Vector2 uv) { return at(uv).height; }), ReliefDepth)};
}

}
