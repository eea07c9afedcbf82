#pragma once
#include "creatures/swimmers/FishBody.h"
#include "creatures/swimmers/SwimBodyParts.h"
#include "creatures/swimmers/stock/SwimmerFacts.h"

/// The bones of a stock swimmer: the spine, two for each fin, then the jaw. None is turned in the bind pose.
namespace game::SwimmerRig {

inline constexpr int SegmentCount = 5;
inline constexpr int FinCount = 4;
inline constexpr int JawBone = SegmentCount + 2 * FinCount;
inline constexpr int BoneCount = JawBone + 1;

constexpr int FinBone(int fin) { return SegmentCount + 2 * fin; }
/// Even fins are on the left.
constexpr float SideOf(int fin) { return fin % 2 == 0 ? -1 : 1; }
constexpr engine::Vector3 OnSide(const engine::Vector3& right, float side) { return {right.x * side, right.y, right.z}; }
inline const SwimmerLimb& LimbOf(const SwimmerShape& shape, int fin) { return fin < 2 ? shape.front : shape.back; }

engine::Vector3 BonePosition(const SwimmerShape& shape, int bone);
/// Returns the two segments that carry the body at that distance from the snout.
engine::BoneWeight SpineWeights(float place);

/// How strongly the water brakes a swimmer's bodies.
struct WaterDrag {
    float linear = 1.5f;
    float angular = 8;
};

/// Gives a new object at the origin its bones, bodies and joints. The last bone is the jaw.
SwimBodyParts BuildBody(engine::GameObject& root, const SwimmerShape& shape, const WaterDrag& drag = {});
/// Adds the renderer that follows these bones.
Ref<BodySkinMaterial> AddSkin(engine::GameObject& root, const SwimBodyParts& parts);
/// The whole prefab of a swimmer of the `SpeciesRegistry`.
void Build(engine::GameObject& root, const Ref<SwimmerEntry>& entry, const SwimmerShape& shape);

}
