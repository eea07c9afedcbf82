#pragma once
#include "models/SculptedGenerator.h"

namespace game {

/// An uneven boulder.
class RoughStoneGenerator final : public SculptedGenerator {
public:
    explicit RoughStoneGenerator(const GeneratorInput& input);
};

}
