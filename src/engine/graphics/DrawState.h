#pragma once
#include "engine/assets/RenderTexture.h"
#include "engine/math/Matrix4x4.h"
#include "engine/math/Shapes.h"
#include <optional>

namespace engine {

/// The textures that are drawn into. With neither, the target is the screen.
struct RenderTarget {
    Ref<RenderTexture> color = {};
    Ref<RenderTexture> depth = {};               ///< empty: the colour texture's own depth buffer, if it has one
    CubemapFace face = CubemapFace::PositiveX;   ///< for a cube

    bool operator==(const RenderTarget&) const = default;
};

/// Lets a camera confine its last image effect to its rectangle, which the effect may change just before it blits.
class IBlitViewport {
public:
    /// Returns the area that a blit fills in the destination (null: the screen), or nothing for all of it.
    virtual std::optional<RectInt> BlitViewport(const RenderTexture* destination) const = 0;

protected:
    ~IBlitViewport() = default;
};

/// Where and from where drawing happens. A plain value: a camera copies it before it renders and assigns the copy back afterwards.
struct DrawState {
    RenderTarget target;
    std::optional<RectInt> viewport;   ///< limits draws and clears; empty: the whole target
    std::optional<RectInt> scissor;    ///< draws and clears change nothing outside it; empty: no further limit
    Matrix4x4 view;                    ///< from the world to the camera
    Matrix4x4 projection;
    const IBlitViewport* blitViewport = nullptr;
    bool invertCulling = false;
    bool muted = false;   ///< draws, clears and blits do nothing: set by an enabled camera in a frame that isn't drawn
};

}
