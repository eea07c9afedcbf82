#pragma once
#include "engine/assets/Texture.h"
#include "engine/scene/Prefab.h"

namespace game {

/// What is loaded for a `PrefabEntry`, and shared by all creatures of that kind.
class PrefabAsset : public engine::Object {
public:
    Ref<engine::Texture> mainTexture;     ///< colours
    Ref<engine::Texture> secondTexture;   ///< normals
    Ref<engine::Texture> thirdTexture;    ///< gloss
    Ref<engine::Prefab> prefab;
};

}
