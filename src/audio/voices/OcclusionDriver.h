#pragma once
#include "engine/scene/Component.h"

namespace game {

/// Stays at the listener's position, and checks a few of the voices that wait for it in each frame.
class OcclusionDriver : public engine::Component {
public:
    void SetTarget(engine::Component& listener) { target_ = &listener; }
    /// Drains the queue, then moves to the target if that is active.
    void RunOcclusionPass();
    /// Checks queued voices until `occlusionChecksPerFrame` of them were within range.
    static void DrainOcclusionQueue();

private:
    WeakRef<engine::Component> target_;
};

}
