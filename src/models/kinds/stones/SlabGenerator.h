#pragma once
#include "models/kinds/stones/BeddedRockGenerator.h"

namespace game {

/// A flat rock with a ragged rim. Larger ones get more detail.
class SlabGenerator final : public BeddedRockGenerator {
public:
    explicit SlabGenerator(const GeneratorInput& input);

private:
    void Roughen(const engine::Vector3& weights);
};

}
