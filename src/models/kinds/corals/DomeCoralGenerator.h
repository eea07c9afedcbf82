#pragma once
#include "models/kinds/corals/CoralGenerator.h"

namespace game {

/// A massive coral, into which the furrows of its texture are pressed.
class DomeCoralGenerator final : public CoralGenerator {
public:
    explicit DomeCoralGenerator(const GeneratorInput& input);
};

}
