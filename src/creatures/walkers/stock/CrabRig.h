#pragma once
#include "creatures/walkers/limbs/WalkerBones.h"
#include "creatures/walkers/stock/CrabFacts.h"
#include "engine/scene/Transform.h"

namespace game {

/// A crab's bones in their bind pose, and its poses. The origin is the shell's centre, level with its rim; the legs are stretched out.
/// A leg's bones run along y, with z downwards; all others run along z.
class CrabRig {
public:
    /// In the model's space.
    struct Bone {
        std::size_t parent = WalkerBones::Root;
        engine::Vector3 position;
        engine::Quaternion rotation;
        float length = 0;
    };

    /// The fraction of a hand that lies before the pincer's hinge.
    static constexpr float PalmShare = 0.55f;

    explicit CrabRig(const CrabFacts& facts);

    /// In the order of `WalkerBones`.
    const std::array<Bone, WalkerBones::Count>& Bones() const { return bones_; }
    const WalkerSettings& Settings() const { return settings_; }
    /// Creates a scene object for each bone below the root, which must be at the origin, unrotated and unscaled.
    std::vector<Ref<engine::Transform>> Instantiate(engine::Transform& root) const;

private:
    void AddLeg(const CrabFacts& facts, WalkerSide side, std::size_t pair);
    void AddEye(const CrabFacts& facts, WalkerSide side, WalkerSettings::Side& settings);
    void AddArm(const CrabFacts& facts, WalkerSide side, WalkerSettings::Side& settings);

    std::array<Bone, WalkerBones::Count> bones_;
    WalkerSettings settings_;
};

}
