#pragma once
#include "engine/graphics/Blitter.h"
#include "engine/graphics/DrawCall.h"
#include "engine/graphics/DrawState.h"
#include "engine/graphics/ImmediateDrawing.h"
#include "engine/graphics/RenderTexturePool.h"
#include "engine/scene/World.h"

namespace engine {

/// A world's drawing: its state, its shader globals, its screen texture and its pool of temporaries.
/// Creating it opens no context. The `GraphicsDevice` is opened by the first operation that really draws.
class GraphicsSystem final : public WorldSystem {
public:
    static constexpr SystemSlot Slot = SystemSlot::Graphics;
    static GraphicsSystem& Current() { return World::Current().GetSystem<GraphicsSystem>(); }

    DrawState state;
    ShaderValues globals;
    RenderTexturePool temporaries;
    ImmediateDrawing immediate{*this};
    Blitter blitter{*this};

    GraphicsSystem();
    ~GraphicsSystem() override;

    /// False under `DrawMode::Off` and while the state is muted.
    bool IsDrawing() const;
    /// Draws the calls in order with the current state, without allocating once every variant and mesh has been used.
    /// Target and camera matrices are bound once. Between neighbours that differ only in mesh, model and bones, only those are set.
    /// A variant that doesn't compile throws, with file and line, after the other calls have been drawn.
    void Draw(std::span<const DrawCall> calls);
    /// Writes only the depth of those calls that hide what lies behind them, so that a following `Draw` shades no pixel that another
    /// call covers. The image stays the same.
    void DrawDepth(std::span<const DrawCall> calls);
    /// Clears the viewport's colour, its depth, or both.
    void Clear(std::optional<Color> color, std::optional<float> depth);
    /// Copies the viewport of the current target into textures of the viewport's size, resolving samples. Either may be null.
    /// The state stays as it is.
    void CopyTarget(RenderTexture* color, RenderTexture* depth);

    /// The texture that the state draws into: its colour texture, else its depth texture, else the screen's.
    RenderTexture& TargetTexture() const;
    /// The texture that represents the screen, with or without a window: 8-bit colour with depth, 1280 by 720 at first.
    /// It is the same object for the life of the world. The window shows it; tests and demos read it.
    const Ref<RenderTexture>& ScreenTexture() const { return screen_; }
    /// A different size discards the image.
    void ResizeScreen(int width, int height);

    /// Frees temporaries that have not been used for some frames, and the device memory of released assets.
    void OnFrameEnd() override;

private:
    /// Returns the state with the screen texture in place of an empty target.
    DrawState DeviceState() const;

    const World& world_;
    Ref<RenderTexture> screen_;
};

}
