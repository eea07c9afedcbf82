#pragma once
#include "base/Ref.h"

namespace engine {
class Camera;
}

namespace game {

class DiveSiteSceneHost;
class IObservableCreature;

/// Follows the creature in the middle of the diver's view, and reports to the site's driver how long it has been observed.
class CreatureObservation {
public:
    CreatureObservation();
    ~CreatureObservation();

    /// One frame of looking along the camera's axis. Does nothing in a site without a driver.
    void ObserveAhead(const engine::Camera& camera, const DiveSiteSceneHost& host);
    /// Releases the creature, and removes its highlight.
    void Reset();

    /// Empty when none is in view, or it has been removed.
    Ref<IObservableCreature> Observed() const;
    /// From 0 to 1.
    float GetProgress() const;
    /// Whether the creature is near enough to be observed.
    bool IsInReach() const { return isInReach_; }

private:
    struct Sighting;

    static float DistanceTo(const IObservableCreature& creature, const Sighting& sighting);
    void Begin(const Ref<IObservableCreature>& creature, const Sighting& sighting);
    void Continue(IObservableCreature& creature, const Sighting& sighting);

    WeakRef<IObservableCreature> observed_;
    float observedSeconds_ = 0;
    float requiredSeconds_ = 2;
    bool isInReach_ = false;
};

}
