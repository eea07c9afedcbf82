#pragma once
#include "models/SculptedGenerator.h"

namespace game {

/// A worn stone, either flat or stout.
class RiverStoneGenerator final : public SculptedGenerator {
public:
    explicit RiverStoneGenerator(const GeneratorInput& input);

private:
    void SculptFlat();
    void SculptStout();
};

}
