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
    /// Column by column from the left, each from front to back.
    const std::vector<Ref<engine::ReflectionProbe>>& ReflectionProbes() const { return probes_; }
    void SetReflectionProbesEnabled(bool enabled);
    /// Renders each probe again, against the present ambient light.
    void RefreshReflectionProbes();
    /// Destroys the probes.
    void Release();

private:
    Ref<engine::ReflectionProbe> CreateReflectionProbe(const engine::Vector3& position, float viewDistance) const;

    SceneHost& host_;
    std::vector<Ref<engine::ReflectionProbe>> probes_;
    engine::Vector3 probeBoxSize_;
};

}
