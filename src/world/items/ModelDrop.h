#pragma once
#include "engine/math/Mathf.h"
#include "engine/math/Vector.h"
#include <optional>

namespace game {

class ModelObject;
class SceneHost;

/// Drops a model at a point of its scene: finds free room there, and moves it down until something carries it.
class ModelDrop {
public:
    /// The model must be built, and have a host.
    explicit ModelDrop(ModelObject& model);
    void LandAt(const engine::Vector3& point);

private:
    /// Returns the offset that puts the foot on a place, after moving the place inside the glass and up to the ground.
    engine::Vector3 OffsetTo(engine::Vector3 place) const;
    /// Returns the offset to the nearest free place on the ground around a point. Empty if there is none within reach.
    std::optional<engine::Vector3> FindFreeOffset(const engine::Vector3& point, float reach) const;
    /// Changes the offset until the model overlaps no others: sideways, or up where there is no room.
    void AvoidOthers();
    /// Applies the offset, and moves the model down onto what carries it. It slides off steep faces.
    void Fall();
    /// Closes the gap that is left below a turned model, whose bounds are larger than its shape.
    void SettleOnFloor();
    void ApplyOffset();

    /// Whether the model would at most touch items and the relief wall after a move.
    bool IsClearAfter(const engine::Vector3& move) const;
    /// Returns the longest push that frees the model, after a move, from an item or the relief wall, or the first as long as `enough`.
    engine::Vector3 PushOutOfOthers(const engine::Vector3& move, float enough = engine::Mathf::Infinity) const;

    ModelObject& model_;
    const SceneHost& host_;
    const float size_;
    const engine::Vector3 start_;
    engine::Vector3 foot_;     ///< the middle of the underside of its bounds, at the start
    engine::Vector3 margin_;   ///< the least distance of the foot from the glass
    engine::Vector3 offset_;   ///< from the start
};

}
