#pragma once
#include "models/SculptedGenerator.h"

namespace game {

/// A stone into which its texture's hollows are pressed.
class PittedStoneGenerator final : public SculptedGenerator {
public:
    explicit PittedStoneGenerator(const GeneratorInput& input);
};

}
