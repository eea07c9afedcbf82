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
        auto ready = std::move(ready_);
        ready_ = {};
        if (ready) ready(part);
    }
    /// Forgets the handler, whose host is being taken down.
    void Abandon() { ready_ = {}; }

private:
    ScenePartReadyHandler ready_;
};

}
