/*
 * Keeps the scene's mirrors and hands size changes, dirty marks and immediate renders to those
 * still alive. RequestRefresh only sets a flag, which the next RefreshReflections turns into marks
 * and clears, so several requests cost one pass. RenderAllNow bypasses the flag.
 */
#include "world/manager/WorldReflections.h"
#include "engine/scene/Object.h"
#include <algorithm>

namespace game {

template <class Visit> void WorldReflections::ForEachSurface(Visit visit) {
    // By index: drawing a surface runs the game's code, which may change the list.
    for (std::size_t index = 0; index < surfaces_.size(); ++index)
        if (auto surface = surfaces_[index]; engine::Alive(surface)) visit(*surface);
}

bool WorldReflections::UnregisterReflectionSurface(const Ref<IReflectionSurface>& surface) {
    auto found = std::find(surfaces_.begin(), surfaces_.end(), surface);
    if (found == surfaces_.end()) return false;
    surfaces_.erase(found);
    return true;
}

void WorldReflections::SetReflectionResolution(int resolution) {
    // An equal value neither resizes the textures nor requests a refresh.
    if (resolution_ == resolution) return;
    resolution_ = resolution;
    ApplyReflectionResolution();
    RequestRefresh();
}

void WorldReflections::ApplyReflectionResolution() {
    ForEachSurface([this](IReflectionSurface& surface) { surface.SetResolution(resolution_); });
}

void WorldReflections::RefreshReflections(bool continuous) {
    if (refreshPending_ || continuous) ForEachSurface([](IReflectionSurface& surface) { surface.MarkDirty(); });
    refreshPending_ = false;
}

void WorldReflections::RenderAllNow() {
    ForEachSurface([](IReflectionSurface& surface) {
        // A surface renders only if a render was requested, so without the mark an unchanged
        // mirror would be passed over.
        surface.MarkDirty();
        surface.RenderIfDirty();
    });
}

}
