#pragma once
#include "engine/scene/Transform.h"
#include <string>

namespace game {

/// Keeps its object at a fixed place, and turned towards another one that it finds by name.
class NamedTargetLookAt : public engine::Component {
public:
    engine::Vector3 place{0, 10, 0};   ///< in world space

    /// Looks for the first name once, when it wakes. While it has no target, it looks for the second name in each frame.
    NamedTargetLookAt(std::string firstName, std::string laterName) : firstName_(std::move(firstName)), laterName_(std::move(laterName)) {}

    /// Where the target was when the object last turned to it.
    const engine::Vector3& GetLastLookPoint() const { return lastLookPoint_; }

    void Awake() override;
    void LateUpdate() override;

private:
    const std::string firstName_;
    const std::string laterName_;
    WeakRef<engine::Transform> target_;
    engine::Vector3 lastLookPoint_;
};

}
