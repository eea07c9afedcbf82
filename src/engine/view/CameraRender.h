#pragma once
#include "engine/view/DrawList.h"
#include "engine/view/ImageEffects.h"
#include "engine/view/TemporaryTexture.h"

namespace engine {

class GraphicsSystem;

struct RenderOptions {
    ReplacementShader replacement = {};
    bool muted = false;   ///< makes all calls, but draws nothing
    std::optional<CubemapFace> cubeFace = {};
};

/// The memory that renders reuse, so that a steady frame allocates nothing.
struct RenderBuffers {
    DrawList drawList;
    Lighting lighting;
    ImageEffects imageEffects;
    std::vector<DrawCall> skyCalls;
};

/// One render of one camera, in the steps that the folder's README lists. It leaves the draw state as it found it.
class CameraRender {
public:
    /// Throws `NullReferenceError` for a destroyed camera, and `InvalidOperationError` for one that is rendering already.
    static void Run(Camera& camera, const RenderOptions& options);
    /// Returns null outside a render.
    static CameraRender* Innermost();
    /// Whether this frame is skipped while others are drawn, so that nobody will see what a camera's hooks draw now.
    static bool SkipsFrame();

    Camera& GetCamera() const { return camera_; }
    /// Whether it makes its calls without drawing.
    bool IsMuted() const { return options_.muted; }

private:
    CameraRender(Camera& camera, const RenderOptions& options);
    CameraRender(const CameraRender&) = delete;
    ~CameraRender();

    void RunSteps();
    void Notify(Component::Call call, void (Component::*operation)(), const game::Event<Camera&>& event);
    void BeginDrawing();
    std::optional<RenderTextureDescriptor> IntermediateFor(const RenderTarget& target, const RectInt& area) const;
    void UseIntermediate(const RenderTextureDescriptor& descriptor);
    void PublishGlobals() const;
    void DrawScene();
    /// Whether it pays off to draw the depth of solid things before their colours.
    bool DrawsDepthFirst() const;
    void Draw(std::span<const DrawCall> calls);
    void DrawSky();
    void CopyScene();
    void Finish();

    Camera& camera_;
    const RenderOptions& options_;
    ViewSystem& view_;
    GraphicsSystem& graphics_;
    CameraRender* const outer_;
    const std::size_t nesting_;
    RenderBuffers& buffers_;
    const DrawState savedState_;

    std::optional<DrawState> sceneState_;   ///< how the scene is drawn; set after the pre-render calls
    Ref<RenderTexture> firstTarget_;        ///< the camera's target at that time
    TemporaryTexture intermediate_;         ///< drawn into instead of the target, for image effects, multisampling or the render scale
    TemporaryTexture sceneDepth_;
    TemporaryTexture sceneColor_;
};

}
