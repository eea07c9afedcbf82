#include "rendering/stock/Masks.h"
#include "base/Numbers.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"
#include <map>
#include <mutex>

namespace game::Masks {

using namespace engine;
using namespace Patterns;

namespace {

/// From the mask's centre, 1 at the middle of its edges.
Vector2 Centred(Vector2 uv) { return uv * 2 - Vector2(1, 1); }
float Radius(Vector2 uv) { return Centred(uv).Magnitude(); }
/// From -1 to 1 across each of `count` periods.
float AcrossPeriod(float coordinate, int count) { return Mathf::Repeat(coordinate * float(count), 1) * 2 - 1; }

float Spot(Vector2 uv) { return Edge(0.97f, 0.8f, Radius(uv)); }
float Glow(Vector2 uv) { return Edge(0.98f, 0, Radius(uv)); }
float Ring(Vector2 uv) { return Edge(0.2f, 0.08f, std::abs(Radius(uv) - 0.76f)); }

float Blotch(Vector2 uv) {
    auto radius = Radius(uv);
    auto lobes = Clouds(uv, {.columns = 4, .seed = 17}, 3, 0.3f) - 0.5f;
    return Edge(0.82f, 0.68f, radius + 0.65f * lobes) * Edge(0.99f, 0.9f, radius);
}

float Bar(Vector2 uv) {
    auto place = Centred(uv);
    auto sway = 0.13f * std::sin(place.y * 3.4f) + 0.1f * (Noise(uv, {.columns = 2, .rows = 5, .seed = 12}) - 0.5f);
    auto across = (place.x + sway) / 0.84f;
    return Edge(0.98f, 0.72f, std::pow(std::abs(across), 1.5f) + std::pow(std::abs(place.y) / 0.97f, 4.0f));
}

float Iris(Vector2 uv) {
    auto place = Centred(uv);
    auto radius = place.Magnitude();
    Vector2 polar(std::atan2(place.y, place.x) / (2 * Mathf::PI), radius);
    auto fibres = 0.6f + 0.45f * Clouds(polar, {.columns = 28, .rows = 6, .seed = 13}, 2);
    auto brightRim = Edge(0.27f, 0.23f, radius);
    auto darkRim = Edge(0.36f, 0.43f, radius);
    return Edge(0.205f, 0.225f, radius) * Edge(0.97f, 0.92f, radius) * Mathf::Lerp(fibres, 1, brightRim) * (1 - 0.6f * darkRim);
}

float Solid(Vector2) { return 1; }
float Stroke(Vector2 uv) { return Edge(0.96f, 0.3f, std::abs(Centred(uv).y)); }
float Fade(Vector2 uv) { return Edge(0.02f, 0.96f, uv.y); }

float Stripes(Vector2 uv) {
    auto width = 0.25f + 0.4f * Noise(uv, {.columns = 4, .rows = 2, .seed = 21});
    return Bands(Warp(uv, {.columns = 3, .seed = 22}, 0.05f).x, 4, width, 0.1f);
}

float Dots(Vector2 uv) {
    constexpr int Count = 6;
    auto row = std::uint32_t(uv.y * Count);
    auto along = Mathf::Repeat(uv.x + float(row % 2) / (2 * Count), 1);
    auto id = row * Count + std::uint32_t(along * Count);
    Vector2 fromCentre(AcrossPeriod(along, Count), AcrossPeriod(uv.y, Count));
    auto jitter = Centred({Hash(id, 1), Hash(id, 2)}) * 0.24f;
    auto radius = 0.38f + 0.28f * Hash(id, 3);
    return Edge(radius + 0.09f, radius - 0.09f, (fromCentre + jitter).Magnitude());
}

float Speckle(Vector2 uv) {
    auto grains = Blobs(uv, {.columns = 22, .seed = 25}, {.minRadius = 0.15f, .maxRadius = 0.42f, .softness = 0.7f, .density = 0.75f});
    return grains * (0.45f + 0.55f * Edge(0.3f, 0.65f, Noise(uv, {.columns = 5, .seed = 26})));
}

float Marble(Vector2 uv) {
    return Edge(0.46f, 0.55f, Clouds(Warp(uv, {.columns = 3, .seed = 27}, 0.06f), {.columns = 5, .seed = 28}, 3, 0.35f));
}

float Net(Vector2 uv) {
    return Edge(0.13f, 0.04f, Cells(Warp(uv, {.columns = 9, .seed = 29}, 0.02f), {.columns = 6, .seed = 30}, 0.8f).toBorder);
}

/// Discs in staggered columns, each column lying over the one to its right. Returns the height on the topmost disc.
float Scales(Vector2 uv) {
    constexpr float DiscRadius = 0.56f;
    Vector2 place(uv.x * 6, uv.y * 8);
    for (auto column = std::floor(2 * (place.x - DiscRadius));; ++column) {
        auto stagger = Mathf::Repeat(column, 2) / 2;
        auto distance = Vector2(place.x - column / 2, Mathf::Repeat(place.y + stagger, 1) - 0.5f).Magnitude() / DiscRadius;
        if (distance < 1) return (0.05f + 1.1f * distance) * (0.2f + 0.8f * Edge(1, 0.84f, distance));
    }
}

float FinRays(Vector2 uv) {
    constexpr int Count = 8;
    auto ray = std::uint32_t(uv.x * Count);
    auto joints = Bands(uv.y + Hash(ray, 31), 10, 0.85f, 0.15f);
    return Edge(0.55f, 0.05f, std::abs(AcrossPeriod(uv.x, Count))) * (0.88f + 0.12f * joints);
}

enum class Repeats : std::uint8_t { Never, AlongU, BothWays };

struct MaskFacts {
    Mask mask;
    const char* name;
    Repeats repeats;
    float (*paint)(Vector2 uv);
    std::uint64_t fixedId = 0;   ///< 0: the id is the name's hash
};

// clang-format off
constexpr MaskFacts Facts[] = {
    {Mask::Spot,    "Spot",    Repeats::Never,    Spot,   MaterialLibrary::FirstWellKnownId()},
    {Mask::Glow,    "Glow",    Repeats::Never,    Glow},
    {Mask::Ring,    "Ring",    Repeats::Never,    Ring},
    {Mask::Blotch,  "Blotch",  Repeats::Never,    Blotch},
    {Mask::Bar,     "Bar",     Repeats::Never,    Bar},
    {Mask::Iris,    "Iris",    Repeats::Never,    Iris},
    {Mask::Solid,   "Solid",   Repeats::AlongU,   Solid,  MaterialLibrary::SecondWellKnownId()},
    {Mask::Stroke,  "Stroke",  Repeats::AlongU,   Stroke, MaterialLibrary::ThirdWellKnownId()},
    {Mask::Fade,    "Fade",    Repeats::AlongU,   Fade},
    {Mask::Stripes, "Stripes", Repeats::BothWays, Stripes},
    {Mask::Dots,    "Dots",    Repeats::BothWays, Dots},
    {Mask::Speckle, "Speckle", Repeats::BothWays, Speckle},
    {Mask::Marble,  "Marble",  Repeats::BothWays, Marble},
    {Mask::Net,     "Net",     Repeats::BothWays, Net},
    {Mask::Scales,  "Scales",  Repeats::BothWays, Scales},
    {Mask::FinRays, "FinRays", Repeats::BothWays, FinRays},
};
// clang-format on

// The atlas is a square of cells with one mask in each channel, in the order of the table. Around each mask lies a margin that continues
// it, so that filtering reads nothing from the next cell.
constexpr int Channels = 4;
constexpr int CellsPerSide = 2;
constexpr float Margin = 1.0f / 16;   ///< as a fraction of a cell
static_assert(std::size(Facts) == Channels * CellsPerSide * CellsPerSide);

std::uint64_t IdFor(const MaskFacts& facts) { return facts.fixedId != 0 ? facts.fixedId : MaterialLibrary::HashName(facts.name); }

float PaintWithMargin(const MaskFacts& facts, Vector2 uv) {
    auto u = facts.repeats == Repeats::Never ? Clamp01(uv.x) : Mathf::Repeat(uv.x, 1);
    auto v = facts.repeats == Repeats::BothWays ? Mathf::Repeat(uv.y, 1) : Clamp01(uv.y);
    return Clamp01(facts.paint({u, v}));
}

Color PaintAtlas(Vector2 uv) {
    auto place = uv * CellsPerSide;
    auto column = int(place.x);
    auto row = int(place.y);
    auto inMask = Vector2(place.x - float(column) - Margin, place.y - float(row) - Margin) / (1 - 2 * Margin);
    auto masks = &Facts[(row * CellsPerSide + column) * Channels];
    auto channel = [&](int index) { return PaintWithMargin(masks[index], inMask); };
    return {channel(0), channel(1), channel(2), channel(3)};
}

MaterialEntry EntryAt(int index, const Ref<Texture>& atlas) {
    auto column = index / Channels % CellsPerSide;
    auto row = index / Channels / CellsPerSide;
    return {.offset = Vector2(float(column) + Margin, float(row) + Margin) / CellsPerSide,
            .scale = Vector2(1, 1) * ((1 - 2 * Margin) / CellsPerSide),
            .channel = index % Channels,
            .texture = atlas};
}

/// Each size is painted once for the process.
Ref<Texture> AtlasOfSize(int size) {
    static std::mutex lock;
    static std::map<int, Ref<Texture>> atlases;
    std::scoped_lock guard(lock);
    auto& atlas = atlases[size];
    if (!atlas) {
        atlas = TexturePainter::Paint(size, PaintAtlas);
        atlas->filterMode = FilterMode::Trilinear;
    }
    return atlas;
}

/// `roundness` is the exponent of the outline: 2 is a circle, less a lozenge, more a square.
Ref<Texture> PaintScale(float roundness) {
    auto texture = TexturePainter::Paint(64, [=](Vector2 uv) {
        auto place = Centred(uv);
        // The half that lies under other scales is square, so that no skin shows between them.
        auto across = std::abs(place.y);
        auto distance = std::pow(std::pow(std::max(place.x, 0.0f), roundness) + std::pow(across, roundness), 1 / roundness);
        auto rise = Edge(-0.2f, 0.9f, place.x * 0.6f + distance * 0.4f);
        auto height = (0.15f + 0.85f * rise) * (0.4f + 0.6f * Edge(1, 0.8f, distance));
        auto face = (0.55f + 0.45f * Edge(0, 0.55f, place.x)) * (1 - 0.35f * Edge(0.75f, 0.95f, distance));
        return Color(height, face, Edge(0.66f, 0.9f, distance), Edge(1, 0.94f, distance));
    });
    texture->wrapMode = TextureWrapMode::Clamp;
    texture->filterMode = FilterMode::Trilinear;
    return texture;
}

}

std::uint64_t IdOf(Mask mask) {
    auto facts = std::ranges::find(Facts, mask, &MaskFacts::mask);
    if (facts == std::end(Facts)) throw IndexError("There is no mask " + std::to_string(int(mask)) + ".");
    return IdFor(*facts);
}

Ref<MaterialLibrary> CreateLibrary(int atlasSize) {
    auto atlas = AtlasOfSize(atlasSize);
    std::vector<MaterialLibrary::Row> rows;
    for (auto& facts : Facts) rows.push_back({.id = IdFor(facts), .entry = EntryAt(int(rows.size()), atlas)});
    return New<MaterialLibrary>(rows);
}

Ref<Texture> TextureOf(ScaleShape shape) {
    static const std::array textures = {PaintScale(2), PaintScale(1.35f), PaintScale(4)};
    return textures.at(std::size_t(shape));
}

}
