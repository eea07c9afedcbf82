/*
 * Lends render textures and reuses returned ones with an equal descriptor. `TakeBack` appends to
 * the free list, `Lend` searches it from the back, and `EndFrame` ages what is left there.
 */
#include "engine/graphics/RenderTexturePool.h"
#include <algorithm>

namespace engine {

Ref<RenderTexture> RenderTexturePool::TakeFree(const RenderTextureDescriptor& descriptor) {
    // Takes the most recently returned one, so that a surplus stays idle and expires.
    auto found = std::find_if(free_.rbegin(), free_.rend(),
                              [&](const Entry& entry) { return entry.texture->Descriptor() == descriptor && Alive(entry.texture); });
    if (found == free_.rend()) return {};
    auto texture = std::move(found->texture);
    // A reverse iterator's `base()` is one element further on, hence the step first: for the last
    // of three entries this yields index 2.
    free_.erase(std::next(found).base());
    return texture;
}

Ref<RenderTexture> RenderTexturePool::Lend(const RenderTextureDescriptor& descriptor) {
    auto texture = TakeFree(descriptor.Normalized());
    if (!texture) texture = New<RenderTexture>(descriptor);
    texture->isLent_ = true;
    texture->filterMode = FilterMode::Bilinear;
    texture->wrapMode = TextureWrapMode::Clamp;
    texture->anisoLevel = 1;
    return texture;
}

void RenderTexturePool::TakeBack(const Ref<RenderTexture>& texture) {
    // The flag makes a second return harmless; otherwise two borrowers could get the same texture.
    if (!Alive(texture) || !texture->isLent_) return;
    texture->isLent_ = false;
    free_.push_back({.texture = texture});
}

void RenderTexturePool::EndFrame() {
    for (auto& entry : free_)
        if (++entry.idleFrames > MaxIdleFrames) entry.texture->Release();   // a material may still refer to it
    // With a limit of 15, an entry goes at the sixteenth call since its return.
    std::erase_if(free_, [](const Entry& entry) { return entry.idleFrames > MaxIdleFrames; });
}

}
