#pragma once
#include "models/SculptedGenerator.h"

namespace game {

/// What ridged rock and driftwood share: a block with furrows along x, which grow with its size.
class GrainedBlockGenerator : public SculptedGenerator {
protected:
    struct Grain {
        float referenceSize;   ///< at which the noise's weights and frequencies hold as they are written
        /// The range of a random factor for the noise along x.
        float minStretch;
        float maxStretch;
        float smoothing;
        float furrowSmoothing;   ///< after the deepest furrows are cut
        bool accumulates;        ///< the finer furrows are summed up in `data.x`
        bool isDetailed;         ///< gets a fifth subdivision
    };

    using SculptedGenerator::SculptedGenerator;

    void SculptBlock(const Grain& grain);
};

}
