#pragma once
#include "engine/assets/Mesh.h"
#include "engine/assets/Texture.h"

namespace game {

/// The meshes that creatures of one design, variant and size share.
using MeshSet = std::vector<Ref<engine::Mesh>>;

/// The baked textures that creatures of one design and variant share. `baking/README.md` says what their channels hold.
struct DesignTextureSet {
    Ref<engine::Texture> colours;   ///< alpha is the opacity
    Ref<engine::Texture> normals;
    Ref<engine::Texture> sheen;

    bool operator==(const DesignTextureSet&) const = default;
};

}
