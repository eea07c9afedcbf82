#pragma once
#include "engine/assets/Mesh.h"
#include "engine/assets/Texture.h"

namespace game {

/// What is drawn with one material.
struct RoomItem {
    int firstPairIndex = 0;    ///< into the first and second textures
    int secondPairIndex = 0;   ///< into the third and fourth
    engine::Color tint = engine::Color::white;
    Ref<engine::Mesh> mesh;
};

/// The meshes and textures of a room.
class RoomAsset : public engine::Object {
public:
    std::vector<RoomItem> items;
    std::vector<Ref<engine::Texture>> firstTextures;    ///< colours, read by the first UV channel
    std::vector<Ref<engine::Texture>> secondTextures;   ///< gloss
    std::vector<Ref<engine::Texture>> thirdTextures;    ///< half the light by day, read by the second UV channel
    std::vector<Ref<engine::Texture>> fourthTextures;   ///< half the light at night
    /// What lies outside the windows: unlit, in its vertex colours. May be empty.
    Ref<engine::Mesh> secondMesh;
    /// If there is one, the room gets a further renderer, without a mesh.
    Ref<engine::Object> firstReference;
};

}
