#pragma once
#include "models/FixedNames.h"
#include "models/SculptedGenerator.h"

namespace game {

struct AnemoneFacts {
    engine::Vector3 tint;
    std::string_view dressing;
    float tentacleSize;   ///< as a fraction of the scale
    float halfHeight;
    /// The `data.x` above which no tentacles stand. Without one, every face that looks up bears them.
    std::optional<float> bareFrom = {};
};

// clang-format off
inline constexpr AnemoneFacts LowAnemoneFacts    {.tint = {0.5f, 0.1f,  0.6f},  .dressing = DressingNames::Tentacles,     .tentacleSize = 0.4f, .halfHeight = 0.5f, .bareFrom = 0.85f};
inline constexpr AnemoneFacts CarpetAnemoneFacts {.tint = {0.7f, 0.32f, 0.25f}, .dressing = DressingNames::BulbTentacles, .tentacleSize = 0.3f, .halfHeight = 0.5f};
inline constexpr AnemoneFacts TallAnemoneFacts   {.tint = {0.5f, 0.1f,  0.6f},  .dressing = DressingNames::Tentacles,     .tentacleSize = 0.4f, .halfHeight = 1,    .bareFrom = 0.66f};
// clang-format on

/// A bowl with tentacles. `data.x` runs from 0 at its foot over 0.5 at its rim to 1 at its mouth; inside the rim the asset's first layer shows.
class AnemoneGenerator final : public SculptedGenerator {
public:
    AnemoneGenerator(const GeneratorInput& input, const AnemoneFacts* facts);

private:
    void BuildBowl(float halfHeight);
    engine::Vector3 VertexColour(const QuadVertex&) override { return tint_; }
    engine::Vector3 VertexExtra(const QuadVertex&) override { return tint_; }
    float VertexAlpha(const QuadVertex& vertex) override { return engine::Mathf::Clamp01((vertex.data.x - 0.5f) * 10); }

    engine::Vector3 tint_;
};

}
