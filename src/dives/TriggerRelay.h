#pragma once
#include "engine/physics/Rigidbody.h"

namespace game {

/// Links the trigger on the same object to the body that it represents. It has no effect on that body.
class TriggerRelay : public engine::Component {
public:
    explicit TriggerRelay(const Ref<engine::Rigidbody>& body) : body_(body) {}

    Ref<engine::Rigidbody> Body() const { return body_.Lock(); }

private:
    WeakRef<engine::Rigidbody> body_;
};

}
