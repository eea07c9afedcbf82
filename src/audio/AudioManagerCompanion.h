#pragma once
#include "audio/support/SnapshotList.h"
#include "engine/scene/Component.h"

namespace game {

class AmbientTracker;
class AudioManager;
class OcclusionDriver;

/// Keeps the helper objects that the manager creates at run time, and ticks them.
class AudioManagerCompanion {
public:
    explicit AudioManagerCompanion(AudioManager& manager) : manager_(manager) {}

    /// The manager's child that holds the helper objects. Created at first use.
    engine::Transform& GetContainer();
    /// Destroys everything in the container.
    void SetUpContainer();

    /// Created at first use.
    OcclusionDriver& GetOcclusionDriver();
    bool HasOcclusionDriver() const;
    /// Does nothing without a driver.
    void RunOcclusion();

    void AddTracker(AmbientTracker& tracker);
    void RemoveTracker(AmbientTracker& tracker);
    int CountTrackers() const { return int(trackers_.size()); }
    /// Looks for the listener, and always returns false: an `AmbientEmitter` can't start its sound.
    static bool IsAmbientAvailable();

    /// Runs the occlusion pass, then ticks the trackers.
    void Tick();

private:
    AudioManager& manager_;
    WeakRef<OcclusionDriver> occlusionDriver_;
    SnapshotList<WeakRef<AmbientTracker>> trackers_;
};

}
