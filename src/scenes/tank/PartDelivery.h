#pragma once
#include "world/ScenePart.h"

namespace game {

/// Makes sure that a ready handler is called exactly once. A part that is destroyed while it loads never reports, so its
/// record reports in its place; otherwise the host would wait for ever.
class PartDelivery {
public:
    void Begin(ScenePartReadyHandler ready) { ready_ = std::move(ready); }
    bool IsPending() const { return bool(ready_); }

    /// Calls the handler, unless that has been done. `part` is empty if nothing came.
    void Finish(const Ref<ScenePart>& part) {
        if (auto ready = std::exchange(ready_, {})) ready(part);
    }
    /// Forgets the handler, whose host is being taken down.
    void Abandon() { ready_ = {}; }

private:
    ScenePartReadyHandler ready_;
};

}
