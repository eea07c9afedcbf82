#include "world/ground/stock/GrainPainter.h"
#include "rendering/painting/Patterns.h"
#include "rendering/painting/TexturePainter.h"

namespace game {

using namespace engine;

namespace {

constexpr int FacetCount = 6;
constexpr int Anisotropy = 8;

/// One grain. Lengths are in texels, heights are shares of the relief.
struct Grain {
    Vector2 center;
    float radius = 0;     ///< along its longer axis
    Vector2 lengthAxis;   ///< these two measure an offset from the centre in radii
    Vector2 widthAxis;
    std::array<Vector2, FacetCount> facets;
    float angularity = 0;
    float base = 0;
    float thickness = 0;
    Color colour;

    /// Returns how far an offset from the centre lies towards the outline, which is at 1.
    float Reach(const Vector2& offset) const {
        auto x = offset.x * lengthAxis.x + offset.y * lengthAxis.y;
        auto y = offset.x * widthAxis.x + offset.y * widthAxis.y;
        auto round = std::sqrt(x * x + y * y);
        if (angularity == 0 || round >= 1) return round;
        auto broken = round;
        for (auto& facet : facets) broken = std::max(broken, x * facet.x + y * facet.y);
        return round + (broken - round) * angularity;
    }
};

Vector2 Direction(float turns) { return {std::cos(turns * 2 * Mathf::PI), std::sin(turns * 2 * Mathf::PI)}; }

/// The highest grain at each texel of a square that repeats.
class Heap {
public:
    Heap(const GroundMaterial& material, int resolution, const Color& underneath)
        : resolution_(resolution),
          texelsPerUnit_(float(resolution) / material.tileSize),
          relief_(material.reliefHeight),
          texels_(std::size_t(resolution) * resolution, Color(underneath.r, underneath.g, underneath.b, 0)) {}

    void Pour(const GrainLayer& layer, std::uint32_t seed) {
        auto area = layer.coverage * float(texels_.size());
        for (std::uint32_t number = 0; area > 0; ++number) {
            auto grain = DrawGrain(layer, seed, number);
            Drop(grain);
            area -= Mathf::PI * grain.radius / grain.widthAxis.Magnitude();
        }
    }

    /// The colour, with the height in alpha.
    const Color& At(Vector2 uv) const { return texels_[IndexOf(int(uv.x * float(resolution_)), int(uv.y * float(resolution_)))]; }

private:
    std::size_t IndexOf(int x, int y) const {
        return std::size_t((y + resolution_) % resolution_ * resolution_ + (x + resolution_) % resolution_);
    }

    Grain DrawGrain(const GrainLayer& layer, std::uint32_t seed, std::uint32_t number) const {
        auto draw = [=, property = 0u]() mutable { return Patterns::Hash(seed, number, property++); };
        Grain grain;
        grain.center = Vector2{draw(), draw()} * float(resolution_);
        auto size = draw();
        auto radius = Mathf::Lerp(layer.minRadius, layer.maxRadius, size * size);
        grain.radius = std::max(radius * texelsPerUnit_, 1.0f);
        auto along = Direction(draw());
        grain.lengthAxis = along / grain.radius;
        grain.widthAxis = Vector2(-along.y, along.x) * (Mathf::Lerp(1, layer.stretch, draw()) / grain.radius);
        grain.angularity = layer.angularity;
        for (int facet = 0; facet < FacetCount && layer.angularity > 0; ++facet) {
            auto direction = Direction((float(facet) + draw()) / FacetCount);
            grain.facets[facet] = direction * Mathf::Lerp(1.05f, 1.55f, draw());
        }
        grain.base = Mathf::Lerp(layer.lowest, layer.highest, draw());
        grain.thickness = std::min(0.8f * radius / relief_, 1 - grain.base);
        auto& colour = layer.colours[std::size_t(draw() * float(layer.colours.size()))];
        grain.colour = TexturePainter::Shaded(colour, Mathf::Lerp(0.9f, 1.1f, draw()));
        return grain;
    }

    void Drop(const Grain& grain) {
        for (int y = Mathf::CeilToInt(grain.center.y - grain.radius); float(y) <= grain.center.y + grain.radius; ++y) {
            for (int x = Mathf::CeilToInt(grain.center.x - grain.radius); float(x) <= grain.center.x + grain.radius; ++x) {
                auto& texel = texels_[IndexOf(x, y)];
                if (texel.a >= grain.base + grain.thickness) continue;
                auto reach = grain.Reach({float(x) - grain.center.x, float(y) - grain.center.y});
                if (reach >= 1) continue;
                auto dome = std::sqrt(1 - reach * reach);
                auto height = grain.base + grain.thickness * dome;
                if (height <= texel.a) continue;
                texel = TexturePainter::Shaded(grain.colour, 0.74f + 0.3f * dome);
                texel.a = height;
            }
        }
    }

    int resolution_;
    float texelsPerUnit_;
    float relief_;
    std::vector<Color> texels_;
};

/// Returns dimples, crossed by faint ripples; from 0 to 1.
float Swell(Vector2 uv, std::uint32_t seed) {
    auto bent = Patterns::Warp(uv, {.columns = 2, .seed = seed}, 0.11f);
    auto ripples = 0.5f + 0.5f * std::sin((6 * bent.y + bent.x) * 2 * Mathf::PI);
    return Mathf::Lerp(Patterns::Clouds(uv, {.columns = 7, .seed = seed + 1}, 3), ripples, 0.3f);
}

/// Interpolates a coarse map, for what is too smooth to be worth computing at each texel.
float SmoothlyAt(const HeightMap& map, Vector2 uv) {
    auto size = float(map.Size());
    Vector2 corner(std::floor(uv.x * size), std::floor(uv.y * size));
    auto inside = uv * size - corner;
    auto at = [&](float right, float up) { return map.At((corner + Vector2(right + 0.5f, up + 0.5f)) / size); };
    return Mathf::Lerp(Mathf::Lerp(at(0, 0), at(1, 0), inside.x), Mathf::Lerp(at(0, 1), at(1, 1), inside.x), inside.y);
}

}

Ref<GroundTextureSet> PaintGrains(const GrainBed& bed, const GroundMaterial& material, int resolution, std::uint32_t seed) {
    Heap heap(material, resolution, bed.layers.front().colours.front());
    auto layerSeed = seed << 8;
    for (auto& layer : bed.layers) heap.Pour(layer, layerSeed++);

    auto depth = material.reliefHeight + bed.swell;
    HeightMap swell(resolution / 4, [&](Vector2 uv) { return bed.swell > 0 ? Swell(uv, seed) : 0; });
    HeightMap heights(resolution, [&](Vector2 uv) {
        return bed.swell > 0 ? Mathf::Lerp(heap.At(uv).a, SmoothlyAt(swell, uv), bed.swell / depth) : heap.At(uv).a;
    });

    auto textures = New<GroundTextureSet>();
    textures->colours = TexturePainter::Paint(resolution, [&](Vector2 uv) {
        auto& texel = heap.At(uv);
        auto speckle = Mathf::Lerp(0.95f, 1.05f, Patterns::Hash(std::uint32_t(uv.x * 65536), std::uint32_t(uv.y * 65536)));
        auto colour = TexturePainter::Shaded(texel, speckle * Mathf::Lerp(bed.gapBrightness, 1, Patterns::Edge(0.1f, 0.75f, texel.a)));
        colour.a = heights.At(uv);
        return colour;
    });
    textures->normals = TexturePainter::PaintNormals(heights, depth / material.tileSize);
    textures->colours->anisoLevel = Anisotropy;
    textures->normals->anisoLevel = Anisotropy;
    return textures;
}

}
