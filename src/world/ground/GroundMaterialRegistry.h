#pragma once
#include "world/KeyedRegistry.h"
#include "world/ground/GroundMaterial.h"

namespace game {

/// The ground materials, by the keys that saved tanks hold.
class GroundMaterialRegistry : public KeyedRegistry<GroundMaterialRegistry, GroundMaterial> {
public:
    using KeyedRegistry::KeyedRegistry;
};

}
