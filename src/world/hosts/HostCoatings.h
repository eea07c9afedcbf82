#pragma once
#include "world/hosts/CoatingLayer.h"
#include <span>

namespace game {

class SceneHost;

/// Turns the source's algae and turbidity into layers for `SceneHost::ApplyCoatings`, and shows such layers.
class HostCoatings {
public:
    explicit HostCoatings(SceneHost& host) : host_(host) {}

    void RefreshCoatings();
    /// Refreshes once in 30 frames while the world asks for live coatings.
    void Update();

    /// Gives the glass, the items and the ground the two layers that weigh most on each. `groundFactor` scales the ground's weights.
    void CoatSurfaces(std::span<const CoatingLayer> layers, float groundFactor = 1);
    /// Sets the fog from the layers' weights in the water, and from the turbidity, which is brown.
    void CloudWater(std::span<const CoatingLayer> layers, float turbidity);

private:
    SceneHost& host_;
};

}
