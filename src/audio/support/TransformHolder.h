#pragma once
#include "engine/scene/Component.h"

namespace game {

/// Marks a transform and counts something about it for whoever placed it.
class TransformHolder : public engine::Component {
public:
    int counter = 0;

    void CountUp() { ++counter; }
};

}
