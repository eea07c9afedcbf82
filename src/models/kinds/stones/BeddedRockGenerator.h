#pragma once
#include "models/SculptedGenerator.h"

namespace game {

/// What slabs and the panel share: their tints, which are darker in the hollows that noise has summed up in `data.x`.
class BeddedRockGenerator : public SculptedGenerator {
protected:
    using SculptedGenerator::SculptedGenerator;

private:
    engine::Vector3 VertexColour(const QuadVertex& vertex) override;
    engine::Vector3 VertexExtra(const QuadVertex& vertex) override;
    /// Never above 0, so only the second layer shows.
    float VertexAlpha(const QuadVertex& vertex) override;
};

}
