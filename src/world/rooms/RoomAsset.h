#pragma once
#include "engine/assets/Mesh.h"
#include "engine/assets/Texture.h"

namespace game {

/// What is drawn with one material.
struct RoomItem {
    int surfaceIndex = 0;   ///< into the colours and the gloss
    int lightIndex = 0;     ///< into the light by day and at night
    engine::Color tint = engine::Color::white;
    Ref<engine::Mesh> mesh;
};

/// The meshes and textures of a room.
class RoomAsset : public engine::Object {
public:
    std::vector<RoomItem> items;
    std::vector<Ref<engine::Texture>> colours;   ///< read by the first UV channel
    std::vector<Ref<engine::Texture>> gloss;
    std::vector<Ref<engine::Texture>> dayLight;     ///< half the light by day, read by the second UV channel
    std::vector<Ref<engine::Texture>> nightLight;   ///< half the light at night
    /// What lies outside the windows: unlit, in its vertex colours. May be empty.
    Ref<engine::Mesh> secondMesh;
    /// If there is one, the room gets a further renderer, without a mesh.
    Ref<engine::Object> firstReference;
};

}
