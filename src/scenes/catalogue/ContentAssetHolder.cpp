#include "scenes/catalogue/ContentAssetHolder.h"
#include "engine/scene/World.h"

namespace game {

Ref<ContentAssetHolder> ContentAssetHolder::Instance() {
    static WeakRef<ContentAssetHolder> cached;
    if (!engine::Alive(cached)) cached = engine::FindObjectOfType<ContentAssetHolder>();
    return cached.Lock();
}

}
