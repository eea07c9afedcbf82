#pragma once
#include "models/definitions/GeneratorKind.h"
#include "models/definitions/ModelDefinition.h"
#include <vector>

namespace game {

/// A model that a `ProceduralGenerator` grows from a variant number.
class GeneratedModelDefinition final : public RigidModelDefinition {
public:
    GeneratorKind kind = GeneratorKind::Pebble;
    std::vector<std::string> assets;   ///< addresses of `GeneratedModelAsset`s, at least one; the variant number picks among them

    bool IsTree() const { return FactsOf(kind).isTree; }
    float MassFromSize(float size) const override { return size * size * size * FactsOf(kind).fill; }
};

}
