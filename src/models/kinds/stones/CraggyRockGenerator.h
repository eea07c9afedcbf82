#pragma once
#include "models/SculptedGenerator.h"

namespace game {

/// A rock broken into crags by cracks.
class CraggyRockGenerator final : public SculptedGenerator {
public:
    explicit CraggyRockGenerator(const GeneratorInput& input);
};

}
