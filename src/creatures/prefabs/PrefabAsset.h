#pragma once
#include "engine/assets/Texture.h"
#include "engine/scene/Prefab.h"

namespace game {

/// What is loaded for a `PrefabEntry`, and shared by all creatures of that kind.
class PrefabAsset : public engine::Object {
public:
    Ref<engine::Texture> colours;
    Ref<engine::Texture> normals;
    Ref<engine::Texture> gloss;
    Ref<engine::Prefab> prefab;
};

}
