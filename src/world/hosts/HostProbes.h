#pragma once
#include "base/Ref.h"
#include "engine/math/Vector.h"
#include <vector>

namespace engine {
class ReflectionProbe;
}

namespace game {

class SceneHost;

/// The reflection probes in a host's volume.
class HostProbes {
public:
    explicit HostProbes(SceneHost& host) : host_(host) {}

    /// Replaces the probes by a grid, at most 60 apart, over a box of this size around the origin.
    void BuildGrid(const engine::Vector3& size);
    /// Replaces the probes by so many along x and z, which keep the engine's clip planes, over a box of this size around the origin.
    void BuildGrid(const engine::Vector3& size, int columns, int rows);
    /// Column by column from the left, each from front to back.
    const std::vector<Ref<engine::ReflectionProbe>>& ReflectionProbes() const { return probes_; }
    void SetReflectionProbesEnabled(bool enabled);
    /// Gives the probes their boxes, or boxes of no size. Their intensity stays.
    void SetBoxesOpen(bool open);
    /// Renders each probe again, against the present ambient light.
    void RefreshReflectionProbes();
    /// Renders each probe again, against the background that it has.
    void RenderProbes();
    /// Destroys the probes.
    void Release();

private:
    Ref<engine::ReflectionProbe> CreateReflectionProbe(const engine::Vector3& position) const;

    SceneHost& host_;
    std::vector<Ref<engine::ReflectionProbe>> probes_;
    engine::Vector3 probeBoxSize_;
};

}
