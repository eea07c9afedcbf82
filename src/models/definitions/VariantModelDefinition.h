#pragma once
#include "models/definitions/ModelDefinition.h"
#include "models/scatter/SurfaceScatterSettings.h"

namespace game {

/// A model whose meshes are prepared. Those named `Pot&1` and `Pot&2` are the variants of the key `Pot`.
class VariantModelDefinition final : public RigidModelDefinition {
public:
    std::string assetAddress;   ///< of its `VariantModelAsset`
    float buildValue = 1;       ///< copied to its scene object
    float density = 1;
    float materialFloat = 0;              ///< handed to its material
    bool useSecondBaseMaterial = false;   ///< takes the library's glazed material
    /// What grows on the triangles that are painted red; may be empty.
    Ref<SurfaceScatterSettings> scatterSettings;

    float MassFromSize(float size) const override { return size * size * size * density; }
};

}
