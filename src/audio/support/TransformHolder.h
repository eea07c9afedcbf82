#pragma once
#include "engine/scene/Component.h"

namespace game {

/// A counter on a scene object.
class TransformHolder : public engine::Component {
public:
    int counter = 0;

    void CountUp() { ++counter; }
};

}
