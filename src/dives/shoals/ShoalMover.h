#pragma once
#include "dives/shoals/ShoalMesh.h"
#include "engine/assets/Material.h"
#include "engine/scene/Component.h"
#include <array>

namespace game {

/// Draws one school, and moves it on curved paths from beyond one side of a region to beyond the opposite side, again and again.
class ShoalMover : public engine::Component {
public:
    /// Takes the mesh over, copies the material, and starts the first path. Paths start and end `margin` outside the region.
    void Init(const ShoalMesh& shoal, const engine::Material& baseMaterial, const ShoalSettings& settings, const engine::Bounds& region,
              float margin);
    bool IsPaused() const { return paused_; }
    void SetPaused(bool paused) { paused_ = paused; }

    /// Draws a new path, and jumps to its start.
    void PlanPath();
    /// Moves along the path. Past its end, the rest of the distance is dropped and a new path begins.
    void Advance(float distance);

    void Update() override;
    void OnDestroy() override;

private:
    static constexpr std::size_t SegmentCount = 49;

    /// The start, the control point and the end of a quadratic curve.
    std::array<engine::Vector3, 3> DrawCurve() const;
    engine::Vector3 Segment(std::size_t index) const { return points_[index + 1] - points_[index]; }

    Ref<engine::Mesh> mesh_;   ///< empty before `Init`
    Ref<engine::Material> material_;
    float speed_ = 0;
    engine::Bounds region_;
    float margin_ = 0;
    std::array<engine::Vector3, SegmentCount + 1> points_;
    std::size_t segment_ = 0;
    bool paused_ = false;
};

}
