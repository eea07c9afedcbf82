#pragma once
#include "models/SculptedGenerator.h"

namespace game {

/// A smooth, flat pebble with a tint of its own.
class PebbleGenerator final : public SculptedGenerator {
public:
    explicit PebbleGenerator(const GeneratorInput& input);

private:
    engine::Vector3 VertexColour(const QuadVertex&) override { return tint_; }
    engine::Vector3 VertexExtra(const QuadVertex&) override { return tint_; }

    engine::Vector3 tint_;
};

}
