#pragma once

namespace game {

class SceneHost;

/// The reflection probes in a host's volume.
class HostProbes {
public:
    explicit HostProbes(SceneHost& host) : host_(host) {}

    void RefreshReflectionProbes();

private:
    [[maybe_unused]] SceneHost& host_;
};

}
