#pragma once
#include "engine/math/Vector.h"
#include "engine/scene/Object.h"
#include <vector>

namespace game {

/// The room that scattered things have taken, so that new ones keep clear of them.
class SphereSet {
public:
    void Add(const engine::Vector3& centre, float radius, const Ref<engine::Object>& owner) { spheres_.push_back({centre, radius, owner}); }
    void RemoveOwner(const engine::Object& owner) {
        std::erase_if(spheres_, [&](const Sphere& sphere) { return sphere.owner.Peek() == &owner; });
    }
    void Clear() { spheres_.clear(); }

    /// Whether the point is nearer than `margin` to any sphere, or inside one.
    bool OverlapsPoint(const engine::Vector3& point, float margin) const {
        return std::ranges::any_of(
            spheres_, [&](const Sphere& sphere) { return engine::Vector3::Distance(point, sphere.centre) < sphere.radius + margin; });
    }

private:
    struct Sphere {
        engine::Vector3 centre;
        float radius = 0;
        WeakRef<engine::Object> owner;
    };

    std::vector<Sphere> spheres_;
};

}
