#pragma once
#include "engine/math/Mathf.h"
#include "engine/math/Vector.h"
#include <optional>

namespace game {

class ModelObject;
class SceneHost;

/// Lets go of a model at a point in its scene: looks for room there, and lets it sink until something carries it.
class ModelDrop {
public:
    /// The model must be built, and have a host.
    explicit ModelDrop(ModelObject& model);
    void LandAt(const engine::Vector3& point);

private:
    /// Returns the way to a place, moved inside the glass and up to the ground.
    engine::Vector3 WayTo(engine::Vector3 place) const;
    /// Returns the way to the nearest free place on the ground around a point. Empty if there is none within reach.
    std::optional<engine::Vector3> FindFreeWay(const engine::Vector3& point, float reach) const;
    /// Leads the way out of what is in it: sideways, or up where there is no room.
    void MakeWayClear();
    /// Moves the model to the end of its way, and from there down onto what carries it. Off a steep face it slides.
    void Sink();
    void FollowWay();

    /// Whether the model would at most touch items and the relief wall after a move.
    bool IsClearAfter(const engine::Vector3& move) const;
    /// Returns the longest way out of an item or the relief wall that the model would overlap after a move, or the first that is `enough`.
    engine::Vector3 WayOutOfOthers(const engine::Vector3& move, float enough = engine::Mathf::Infinity) const;

    ModelObject& model_;
    const SceneHost& host_;
    const float size_;
    const engine::Vector3 start_;
    engine::Vector3 foot_;     ///< the middle of its underside at the start
    engine::Vector3 margin_;   ///< that it keeps from the glass
    engine::Vector3 way_;      ///< from the start
};

}
