#include "scenes/pictures/ThumbnailBatch.h"
#include "engine/system/Debug.h"
#include "rendering/RenderManager.h"

namespace game {

using namespace engine;

void ThumbnailBatch::Start() {
    if (isStarted_) return;
    isStarted_ = true;
    RenderManager::Instance()->StartCoroutine([self = Ref(this)] { return self->Step(); });
}

Wait ThumbnailBatch::Step() {
    for (int drawn = 0; !IsComplete(); ++handled_) {
        if (drawn == DrawnInFrame) return Wait::NextFrame();
        Debug::Contain(typeid(*this), [&] { drawn += ensure_(handled_) ? 1 : 0; });
    }
    return Wait::Done();
}

}
