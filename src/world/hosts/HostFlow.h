#pragma once
#include "engine/math/Shapes.h"
#include "world/hosts/FlowSource.h"
#include <span>
#include <vector>

namespace game {

class SceneHost;

/// The movement of a host's water: a grid of currents, and a wobble on top.
class HostFlow {
public:
    explicit HostFlow(SceneHost& host) : host_(host) {}

    /// Lays a grid of 4 to 20 cells a side over the volume, and gives each cell the sum of the sources.
    void FillGrid(const engine::Bounds& volume, std::span<const FlowSource> sources);
    /// `point` is measured from the lowest corner of the grid; outside, the nearest cell counts. Zero until the grid is filled.
    engine::Vector3 GetFlowAt(const engine::Vector3& point) const;
    /// Returns the flow at a place in the world without its wobble: it stays the same until the grid is filled again.
    engine::Vector3 GetCurrentAt(const engine::Vector3& place) const;
    /// The largest speed of the wobble along each axis.
    float WobbleSpeed() const;
    /// The water's unrest, which sizes the wobble.
    float FlowStrength() const { return flowStrength_.value_or(0); }
    /// Reads the strength from the source in the first frame, and then once in 60 frames. Passes each change on to the dressing.
    void Update();
    /// Sets a fixed strength, for a dive site: it has no source and no currents, but its water wobbles more.
    void FixFlowStrength(float strength);

private:
    /// The cells along one axis.
    struct Axis {
        int cells = 0;
        float cellSize = 0;

        static Axis Over(float length);
        float CentreOf(int cell) const { return cellSize / 2 + float(cell) * cellSize; }
        int CellAt(float coordinate) const;
    };

    void SetFlowStrength(float strength);
    /// Returns the grid's entry for a point that is measured from its lowest corner.
    const engine::Vector3& CurrentIn(const engine::Vector3& point) const;

    SceneHost& host_;
    engine::Vector3 corner_;   ///< the grid's lowest
    Axis x_, y_, z_;
    std::vector<engine::Vector3> grid_;   ///< z runs fastest, then y
    std::optional<float> flowStrength_;   ///< empty until it was read
    bool isStrengthFixed_ = false;
};

}
