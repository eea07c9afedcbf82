#pragma once
#include "engine/scene/Component.h"

namespace game {

/// Watches the listener's distance for an ambient sound.
class AmbientTracker : public engine::Component {
public:
    void Tick();
};

}
