#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Rigidbody;
}

namespace game {

/// Notices free swimmers that enter the trigger on its object, and has them sink away.
class TouchTrigger : public engine::Component {
public:
    /// Touches by this body are ignored.
    explicit TouchTrigger(Ref<engine::Rigidbody> ownBody);
    ~TouchTrigger() override;

    void OnTriggerEnter(engine::Collider& other) override { Touch(other); }
    void OnTriggerStay(engine::Collider& other) override { Touch(other); }

private:
    void Touch(const engine::Collider& other) const;

    const Ref<engine::Rigidbody> ownBody_;
};

}
