#pragma once
#include "engine/math/Shapes.h"

namespace game {

/// Where a camera stands that looks straight through a tank's front pane, and never sees past the water's edges.
/// A `spread` is half the width and half the height that the camera sees at a distance of 1.
class FrontView {
public:
    const engine::Vector3& GetPosition() const { return position_; }
    /// The position from which the most of the pane is seen.
    engine::Vector3 ZoomedOutPosition() const { return {0, 0, zoomedOutZ_}; }
    /// From 0, zoomed out, to 1.
    float Zoom() const { return zoom_; }

    /// Zooms out until the water between the ground and the surface just fills the view.
    void Fit(const engine::Bounds& volume, float surfaceHeight, const engine::Vector2& spread);
    /// Moves along z. The limits are stale until `ComputeLimits`.
    void SetZoom(float zoom);
    void ComputeLimits(const engine::Vector2& spread);
    /// Moves along x and y, within the limits. Where the view is larger than the pane, the lower limit holds.
    void MoveTo(const engine::Vector2& place);

private:
    engine::Bounds box_;
    engine::Vector3 position_;
    float zoom_ = 0;
    float zoomedOutZ_ = 0;
    float zoomedInZ_ = 0;
    engine::Vector2 min_;
    engine::Vector2 max_;
};

}
