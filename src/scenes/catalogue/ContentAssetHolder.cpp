/*
 * Asks `SceneInstance` at each call and keeps no reference here.
 */
#include "scenes/catalogue/ContentAssetHolder.h"
#include "core/SceneInstance.h"
#include "engine/scene/World.h"

namespace game {

Ref<ContentAssetHolder> ContentAssetHolder::Instance() { return SceneInstance<ContentAssetHolder>::Find(); }

}
