#pragma once
#include "models/SculptedGenerator.h"

namespace game {

/// A ball with four tufts of moss on each square centimetre.
class MossBallGenerator final : public SculptedGenerator {
public:
    explicit MossBallGenerator(const GeneratorInput& input);
};

}
