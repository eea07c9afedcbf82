#pragma once
#include "engine/assets/RenderTexture.h"
#include <vector>

namespace engine {

/// The temporary render textures of a world. It owns only the free ones, so a borrower may also destroy or drop its texture.
class RenderTexturePool {
public:
    static constexpr int MaxIdleFrames = 15;

    Ref<RenderTexture> Lend(const RenderTextureDescriptor& descriptor);
    /// Ignores a texture that is not lent out.
    void TakeBack(const Ref<RenderTexture>& texture);
    /// Frees the textures that were not borrowed for `MaxIdleFrames`.
    void EndFrame();

private:
    struct Entry {
        Ref<RenderTexture> texture;
        int idleFrames = 0;
    };
    Ref<RenderTexture> TakeFree(const RenderTextureDescriptor& descriptor);

    std::vector<Entry> free_;
};

}
