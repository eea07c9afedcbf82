#pragma once
#include "models/kinds/stones/BeddedRockGenerator.h"

namespace game {

/// A rock face of 200 by 100 by 20 centimetres, whatever size is asked for. Its back is flat, and it is too heavy to be pushed.
class LargePanelGenerator final : public BeddedRockGenerator {
public:
    explicit LargePanelGenerator(const GeneratorInput& input);

private:
    /// Fits only the depth, which then runs from 0 to 20.
    void FitToScale() override;
};

}
