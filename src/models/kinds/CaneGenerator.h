#pragma once
#include "models/ProceduralGenerator.h"

namespace game {

enum class TextureHalf { Left, Right };

/// An upright stalk of jointed segments, each narrower at its middle than at its ends. It wears one half of the asset's first layer,
/// whose height shows `TextureRows` segments.
class CaneGenerator final : public ProceduralGenerator {
public:
    static constexpr int TextureRows = 6;
    /// How far the texture's joints lie below its rows' borders.
    static constexpr float JointOffset = 0.005f;

    CaneGenerator(const GeneratorInput& input, TextureHalf half);

    Ref<engine::Mesh> GetMesh() override;
    /// Returns a six-sided prism for each segment, centred as the last `GetMesh` was.
    std::vector<Ref<engine::Mesh>> GetColliderMeshes() override;

private:
    struct TubeSegment {
        float length = 0;
        float radius = 0;
        engine::Vector3 direction{};
        float start = 0;   ///< the stalk has the part of the segment between these two fractions
        float end = 0;
    };
    struct Tube;

    TubeSegment NewSegment();
    void GrowSegments();
    /// Returns the centre of the last ring.
    engine::Vector3 AddRings(Tube& tube);

    TextureHalf half_;
    float baseRadius_;
    std::vector<TubeSegment> segments_;   ///< from the bottom up; the last has no length and only gives the top ring
    engine::Vector3 centringOffset_;
};

}
