#pragma once
#include "engine/physics/Rigidbody.h"

namespace game {

/// Lets one body feel gravity while it is in the trigger beside this component, so that a diver sinks back from the surface.
class TriggerRelay : public engine::Component {
public:
    explicit TriggerRelay(const Ref<engine::Rigidbody>& body) : body_(body) {}

    void OnTriggerEnter(engine::Collider& other) override { Relay(other, true); }
    void OnTriggerExit(engine::Collider& other) override { Relay(other, false); }
    /// The body outlives the trigger, and must not take its weight to the next site.
    void OnDisable() override;

private:
    void Relay(const engine::Collider& other, bool isInside);

    WeakRef<engine::Rigidbody> body_;
};

}
