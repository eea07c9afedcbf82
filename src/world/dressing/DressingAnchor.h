#pragma once
#include "engine/scene/Transform.h"
#include "world/dressing/DressingAnchorData.h"

namespace game {

class ScenePart;

/// A place on a part where dressing grows. Copying its base gives the stored form.
class DressingAnchor : public DressingAnchorData {
public:
    /// Of an anchor that a brush has placed.
    static constexpr float PaintedRadius = 2;

    /// Throws `ArgumentError` for an owner that can't carry dressing.
    DressingAnchor(const DressingAnchorData& data, ScenePart& owner);

    /// Empty once the owner is gone. `As` tells which kind of part it is.
    Ref<ScenePart> Owner() const;
    /// A triangle needs a corner this near to get pieces.
    float OuterRadius() const { return radius * 1.5f; }
    /// Whether it was painted from the side that a ray of this direction, in the owner's space, comes from.
    bool FacesAlong(const engine::Vector3& direction) const { return engine::Vector3::Dot(direction, normal) >= 0; }
    /// Scales position and radius, and returns the square of the new radius.
    float Scale(float factor);

    // These two throw `NullReferenceError` once the owner is gone.
    engine::Vector3 WorldPosition() const;
    engine::Vector3 WorldNormal() const;
    /// Returns the `position` of an anchor at a point in the world.
    static engine::Vector3 PositionOn(const engine::Transform& owner, const engine::Vector3& point) {
        return owner.InverseTransformPoint(point) * owner.LocalScale().x;
    }

private:
    WeakRef<ScenePart> owner_;
};

}
