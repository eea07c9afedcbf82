#pragma once
#include "models/kinds/corals/CoralGenerator.h"

namespace game {

/// A flat, lobed coral in one of six colours.
class PlateCoralGenerator final : public CoralGenerator {
public:
    explicit PlateCoralGenerator(const GeneratorInput& input);
};

}
