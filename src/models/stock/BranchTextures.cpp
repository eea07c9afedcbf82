#include "models/stock/BranchTextures.h"
#include "models/kinds/CaneGenerator.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game::BranchTextures {

using namespace engine;
using namespace Patterns;
using TexturePainter::Gradient;
using TexturePainter::Shaded;

namespace {

/// A place on a cane.
struct CanePlace {
    Vector2 uv;      ///< repeats within its half of the texture
    float along;     ///< from 0 at the joint below to 1 at the next
    float toJoint;   ///< to the nearest joint, negative below it
    std::uint32_t segment;

    explicit CanePlace(Vector2 textureUv) : uv(Mathf::Repeat(textureUv.x * 2, 1), textureUv.y) {
        auto waver = (Noise(uv, {.columns = 3, .rows = 6, .seed = 1}) - 0.5f) * 0.004f;
        auto rows = Mathf::Repeat(uv.y + CaneGenerator::JointOffset + waver, 1) * CaneGenerator::TextureRows;
        segment = std::uint32_t(rows);
        along = rows - float(segment);
        toJoint = along < 0.5f ? along : along - 1;
    }
    /// Returns 1 at that distance from the joint, fading over `width`.
    float Band(float distance, float width) const { return Edge(width, 0, std::abs(toJoint - distance)); }
    float Fibres() const { return Clouds(uv, {.columns = 24, .rows = 3, .seed = 2 + segment}, 3, 0.7f); }
};

float BambooHeight(Vector2 uv) {
    CanePlace place(uv);
    return 0.4f + 0.1f * place.Fibres() + 0.4f * place.Band(0.045f, 0.05f) + 0.25f * place.Band(-0.025f, 0.03f) -
           0.3f * place.Band(0, 0.02f);
}

Color BambooColour(Vector2 uv, float) {
    constexpr Palette Green{{{0.22f, 0.38f, 0.12f}, {0.42f, 0.58f, 0.2f}, {0.68f, 0.72f, 0.32f}}};
    constexpr Palette Dried{{{0.5f, 0.32f, 0.13f}, {0.77f, 0.6f, 0.3f}, {0.9f, 0.79f, 0.51f}}};
    constexpr Color Wax{0.8f, 0.84f, 0.7f};
    constexpr Color Scar{0.2f, 0.13f, 0.06f};
    CanePlace place(uv);
    bool isDried = uv.x >= 0.5f;

    auto tone = 0.1f + 0.2f * Hash(place.segment) + 0.25f * std::sin(place.along * Mathf::PI) + (place.Fibres() - 0.5f) * 0.8f +
                (Clouds(place.uv, {.columns = 2, .rows = 8, .seed = 9}) - 0.3f) * 0.6f;
    auto colour = Gradient(isDried ? Dried : Green, tone);
    auto freckles = Blobs(place.uv, {.columns = 14, .rows = 50, .seed = 10}, {.minRadius = 0.1f, .softness = 0.9f, .density = 0.35f}) *
                    Edge(0.45f, 0.7f, Noise(place.uv, {.columns = 3, .rows = 10, .seed = 11}));
    colour = Color::Lerp(colour, Scar, freckles * (isDried ? 0.7f : 0.3f));
    colour = Color::Lerp(colour, Wax, place.Band(-0.07f, 0.08f) * (isDried ? 0.2f : 0.5f));
    return Color::Lerp(colour, Scar, std::max(place.Band(0, 0.025f) * 0.9f, place.Band(0.06f, 0.07f) * 0.25f));
}

float WoodHeight(Vector2 uv) {
    auto knot = Blobs(uv, {.columns = 2, .seed = 20}, {.minRadius = 0.16f, .maxRadius = 0.26f, .softness = 1, .density = 0.3f});
    auto flow = Warp(uv, {.columns = 3, .rows = 2, .seed = 21}, 0.07f) + Vector2(knot * 0.06f, 0);
    auto ridges = Clouds(flow, {.columns = 9, .rows = 1, .seed = 22}, 2);
    auto grain = Clouds(flow, {.columns = 40, .rows = 3, .seed = 23}, 3, 0.6f);
    auto split = Edge(0.1f, 0, Cells(flow, {.columns = 8, .rows = 1, .seed = 24}).toBorder) *
                 Edge(0.4f, 0.65f, Noise(uv, {.columns = 5, .rows = 3, .seed = 25}));
    return Mathf::Clamp01(0.58f + (ridges - 0.5f) * 0.7f + (grain - 0.5f) * 0.7f - split * 0.4f - knot * knot * 0.3f);
}

float RindHeight(Vector2 uv) {
    auto toPore = Cells(uv, {.columns = 6, .seed = 30}, 0.8f).toCenter;
    auto cup = Edge(0.6f, 0.15f, toPore) - Edge(0.16f, 0.03f, toPore) * 0.8f;
    return 0.2f + 0.5f * cup + 0.3f * Clouds(uv, {.columns = 20, .seed = 31}, 2);
}

}

TextureLayer Bamboo(int size) { return PaintLayer(HeightMap(size, BambooHeight), 0.006f, BambooColour); }

TextureLayer MossyWood(int size, const Palette& bark, const Palette& moss) {
    return PaintLayer(HeightMap(size, WoodHeight), 0.035f, [&](Vector2 uv, float height) {
        auto wood = Shaded(Gradient(bark, height), 0.75f + 0.5f * Clouds(uv, {.columns = 3, .rows = 2, .seed = 26}));
        auto fuzz = Noise(uv, {.columns = 48, .rows = 40, .seed = 27});
        auto cover = Edge(0.5f, 0.62f, Clouds(uv, {.columns = 2, .rows = 2, .seed = 28}, 5, 0.7f) + 0.25f * (0.5f - height));
        return Color::Lerp(wood, Gradient(moss, fuzz * 0.9f), 0.9f * cover);
    });
}

TextureLayer CoralRind(int size, const Palette& palette) {
    return PaintLayer(HeightMap(size, RindHeight), 0.05f, [&](Vector2, float height) { return Gradient(palette, height); });
}

TextureLayer Tuft(const Palette& palette) {
    constexpr int Size = 32;
    auto midrib = [](Vector2 uv) { return 1 - std::abs(uv.x - 0.5f) * 2; };
    // A leaf's alpha is its opacity, not its height.
    return {.colours = TexturePainter::Paint(Size, [&](Vector2 uv) { return Gradient(palette, uv.y); }),
            .normals = TexturePainter::PaintNormals(HeightMap(Size, midrib), 0.1f)};
}

}
