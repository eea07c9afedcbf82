#pragma once
#include "base/Ref.h"

namespace engine {
class Texture2D;
struct Rect;
}

namespace game {

/// Cuts pictures out of textures.
class ICaptureService : public virtual Shared {
public:
    /// Returns a new, opaque texture of the region, which is given in texture coordinates. The caller destroys it.
    virtual Ref<engine::Texture2D> Capture(const Ref<engine::Texture2D>& source, const engine::Rect& region) = 0;
};

}
