/*
 * Takes one camera through one render: pre-cull calls, culling, pre-render calls, drawing,
 * post-render calls and, where an intermediate texture was used, the image effects. Each render is
 * an object that links to the one it interrupts, so nested renders form a chain whose innermost
 * end the view system holds. The constructor saves the draw state and the destructor puts it back,
 * so the steps between may change it. `BeginDrawing` fixes the scene state that publishing, the
 * sky and the scene copies read, and so has to come before them.
 */
#include "engine/view/CameraRender.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/graphics/SystemInfo.h"
#include "engine/view/ViewSystem.h"
#include "engine/view/ViewUniforms.h"

namespace engine {

constexpr int DepthBits = 24;
constexpr float FarthestDepth = 1;

static bool ClearsColor(const Camera& camera) {
    return camera.clearFlags == CameraClearFlags::Skybox || camera.clearFlags == CameraClearFlags::SolidColor;
}

static RenderTextureFormat FormatOf(const RenderTarget& target) {
    return target.color ? target.color->Format() : RenderTextureFormat::ARGB32;
}

// Either the world or its view system may not exist yet, and both cases count as being outside a
// render.
CameraRender* CameraRender::Innermost() {
    auto view = World::Find() ? World::Find()->FindSystem<ViewSystem>() : nullptr;
    return view ? view->innermostRender_ : nullptr;
}

bool CameraRender::SkipsFrame() {
    auto render = Innermost();
    return World::Current().drawMode != DrawMode::Off && render && render->IsMuted();
}

void CameraRender::Run(Camera& camera, const RenderOptions& options) {
    World::Current().RequireMainThread();
    if (camera.IsDestroyed()) throw game::NullReferenceError("The camera is destroyed.");
    // The whole chain is searched, not just its innermost end: if A renders B and B's calls render
    // A again, A is found two links out.
    for (auto render = Innermost(); render; render = render->outer_)
        if (&render->camera_ == &camera) throw game::InvalidOperationError("A camera can't render from within its own render.");
    // The temporary lives until the end of this statement, so its destructor restores the state
    // after the last step, and also when a step throws.
    CameraRender(camera, options).RunSteps();
}

// The members are initialised in the order of their declaration, which matters here: `nesting_`
// reads `outer_`, and `buffers_` reads `nesting_`. The outermost render has nesting 0 and one
// started from within it has 1, so the inner one asks for buffers of its own level while the outer
// draw list is still in use.
CameraRender::CameraRender(Camera& camera, const RenderOptions& options)
    : camera_(camera),
      options_(options),
      view_(ViewSystem::Current()),
      graphics_(GraphicsSystem::Current()),
      outer_(view_.innermostRender_),
      nesting_(outer_ ? outer_->nesting_ + 1 : 0),
      buffers_(view_.BuffersAt(nesting_)),
      savedState_(graphics_.state) {
    view_.innermostRender_ = this;
    graphics_.state.view = camera.WorldToCameraMatrix();   // immediate drawing expects the view of `Camera::Current` in every call
    // A nested render doesn't inherit the muting or blit viewport of the outer one. `BeginDrawing`
    // sets `muted` again from this render's own options.
    graphics_.state.muted = false;
    graphics_.state.blitViewport = nullptr;
}

CameraRender::~CameraRender() {
    buffers_.lighting.Release();
    // The scene textures are members and end after this body, so the globals must let go of them
    // first.
    graphics_.globals.SetTexture(ViewUniforms::SceneDepth, nullptr);
    graphics_.globals.SetTexture(ViewUniforms::SceneColor, nullptr);
    graphics_.state = savedState_;
    view_.innermostRender_ = outer_;
    // This render has overwritten the globals with its own eye, projection and lighting. An outer
    // render without a scene state hasn't reached `BeginDrawing`, which will publish them anyway.
    if (outer_ && outer_->sceneState_) outer_->PublishGlobals();
}

void CameraRender::RunSteps() {
    // Any call may destroy the camera. The camera-wide handlers still get all three of theirs, since they undo each other's changes.
    Notify(Component::PreCullCall, &Component::OnPreCull, view_.preCull);
    if (!camera_.IsDestroyed()) {
        graphics_.state.view = camera_.WorldToCameraMatrix();   // the pre-cull calls may have moved the camera
        buffers_.drawList.Cull(camera_, view_.renderers);
        buffers_.drawList.NotifyVisible();
    }
    Notify(Component::PreRenderCall, &Component::OnPreRender, view_.preRender);
    if (!camera_.IsDestroyed()) {
        Debug::Contain(typeid(camera_), [this] {
            BeginDrawing();
            if (graphics_.IsDrawing()) DrawScene();
            // This stands outside the condition, so a muted render makes these calls too.
            World::Current().CallRenderObjects();
        });
    }
    Notify(Component::PostRenderCall, &Component::OnPostRender, view_.postRender);
    if (!camera_.IsDestroyed() && intermediate_) Finish();
}

void CameraRender::Notify(Component::Call call, void (Component::*operation)(), const game::Event<Camera&>& event) {
    // Only the components are skipped for a destroyed camera. The handlers below still run, and
    // may be handed a camera that is destroyed.
    if (!camera_.IsDestroyed()) camera_.GetGameObject().Notify(call, [operation](Component& component) { (component.*operation)(); });
    event.ForEach([this](auto& handler) { Debug::Contain(typeid(camera_), [&] { handler(camera_); }); });
}

void CameraRender::BeginDrawing() {
    auto area = camera_.PixelRect();
    auto& state = graphics_.state;
    state.target = camera_.Target();
    state.viewport = area;
    state.scissor = camera_.SeenPixelRect();
    state.view = camera_.WorldToCameraMatrix();
    state.projection = camera_.ProjectionMatrix();
    // A camera whose area has no pixels still makes its calls.
    state.muted = options_.muted || area.IsEmpty();
    if (options_.cubeFace) {
        // The rows of a cube's faces run from the top.
        state.target.face = *options_.cubeFace;
        state.projection.SetRow(1, -state.projection.GetRow(1));
        // Negating the projection's y row mirrors the image, which reverses the winding of every
        // triangle, so front and back must be swapped as well.
        state.invertCulling = true;
    }
    // Kept before an intermediate takes the target's place, because `Finish` needs its filter
    // mode.
    firstTarget_ = state.target.color;
    if (auto descriptor = IntermediateFor(state.target, area)) UseIntermediate(*descriptor);
    // Copied after any switch to the intermediate, so that it names the texture the scene is
    // really drawn into.
    sceneState_ = state;
    PublishGlobals();
}

std::optional<RenderTextureDescriptor> CameraRender::IntermediateFor(const RenderTarget& target, const RectInt& area) const {
    auto hasEffects = camera_.GetGameObject().Receives(Component::RenderImageCall);
    auto samples = target.color ? target.color->Descriptor().samples : World::Current().quality.antiAliasing;
    samples = camera_.allowMSAA ? std::max(samples, 1) : 1;
    // The render scale applies only to the screen, and only if the camera clears the colour. At
    // 0.5, an area of 1921 by 1080 gets an intermediate of 961 by 540, since 960.5 is rounded up.
    auto scale = !target.color && ClearsColor(camera_) ? World::Current().quality.renderScale : 1;
    // A texture has samples of its own; the screen has none.
    if (!hasEffects && scale == 1 && (target.color || samples == 1)) return {};
    return RenderTextureDescriptor{.width = Mathf::CeilToInt(float(area.width) * scale),
                                   .height = Mathf::CeilToInt(float(area.height) * scale),
                                   .depthBits = DepthBits,
                                   .format = hasEffects && camera_.allowHDR ? RenderTextureFormat::ARGBHalf : RenderTextureFormat::ARGB32,
                                   .samples = samples};
}

void CameraRender::UseIntermediate(const RenderTextureDescriptor& descriptor) {
    intermediate_ = TemporaryTexture(descriptor);
    auto& texture = intermediate_.Get();
    // The changes are made to a copy, because `CopyTarget` below still has to read from the
    // camera's own target.
    auto state = graphics_.state;
    // Such a camera draws over what is there already, so the former pixels are carried into the
    // intermediate. The scale is 1 in this case, so the sizes agree.
    if (!ClearsColor(camera_)) {
        TemporaryTexture background({.width = descriptor.width, .height = descriptor.height, .format = FormatOf(state.target)});
        graphics_.CopyTarget(background.Get().Get(), nullptr);
        Graphics::Blit(background.Get(), texture);
    }
    state.target = {.color = texture};
    // The texture holds just the camera's area, so the viewport moves to the origin. The scissor
    // is dropped because it was measured in the target's pixels.
    state.viewport = RectInt{0, 0, texture->Width(), texture->Height()};
    state.scissor = {};
    graphics_.state = state;
}

// Reads `sceneState_` and not the live state, since the destructor of a nested render calls this
// on the outer one.
void CameraRender::PublishGlobals() const {
    auto& globals = graphics_.globals;
    auto& settings = view_.settings;
    auto area = *sceneState_->viewport;
    globals.SetVector(ViewUniforms::Eye, Vector4(sceneState_->view.Inverse().Position(), 1));
    globals.SetVector(ViewUniforms::ViewportRect, {float(area.x), float(area.y), float(area.width), float(area.height)});
    globals.SetMatrix(ViewUniforms::InverseProjection, sceneState_->projection.Inverse());
    globals.SetFloat(ViewUniforms::SceneTime, Time::Now());
    globals.SetColor(ViewUniforms::AmbientLight, settings.ambientLight);
    // The alpha tells the shaders whether there is fog: 1 with it, 0 without.
    globals.SetColor(ViewUniforms::FogColor, {settings.fogColor.r, settings.fogColor.g, settings.fogColor.b, settings.fog ? 1.0f : 0.0f});
    globals.SetVector(ViewUniforms::FogRange, {settings.fogStartDistance, settings.fogEndDistance});
    globals.SetTexture(ViewUniforms::SceneDepth, sceneDepth_.Get());
    globals.SetTexture(ViewUniforms::SceneColor, sceneColor_.Get());
    buffers_.lighting.Collect(view_);
    buffers_.lighting.SetDefaults(globals);
}

void CameraRender::DrawScene() {
    auto& list = buffers_.drawList;
    list.Build(camera_, options_.replacement, buffers_.lighting, view_.projectors);

    // An intermediate has its depth cleared even with `CameraClearFlags::Nothing`, as only colour
    // was carried over into it.
    if (ClearsColor(camera_)) graphics_.Clear(camera_.backgroundColor, FarthestDepth);
    else if (camera_.clearFlags == CameraClearFlags::Depth || intermediate_) graphics_.Clear({}, FarthestDepth);
    if (DrawsDepthFirst()) Debug::Contain(typeid(camera_), [&] { graphics_.DrawDepth(list.OpaqueCalls()); });
    Draw(list.OpaqueCalls());
    if (camera_.clearFlags == CameraClearFlags::Skybox && !Alive(options_.replacement.shader)) DrawSky();
    // Copied between the two draws, so that transparent things can read the solid scene and the
    // sky behind them, without themselves.
    CopyScene();
    Draw(list.TransparentCalls());
}

bool CameraRender::DrawsDepthFirst() const {
    // Only the large views have image effects. In others few things hide each other.
    if (!intermediate_ || Alive(options_.replacement.shader)) return false;
    // With several samples, the software renderer shades what is hidden all the same.
    return intermediate_.Get()->Descriptor().samples <= 1 || !SystemInfo::IsSoftwareRenderer();
}

void CameraRender::Draw(std::span<const DrawCall> calls) {
    if (!calls.empty()) Debug::Contain(typeid(camera_), [&] { graphics_.Draw(calls); });
}

void CameraRender::DrawSky() {
    if (!Alive(view_.settings.skybox)) return;
    buffers_.skyCalls.clear();
    AddEnabledPasses(buffers_.skyCalls, {.mesh = view_.skyMesh_.Get()}, *view_.settings.skybox);

    // The sky's cube surrounds the eye, is seen in perspective, and lands on the far plane.
    auto& state = graphics_.state;
    // Without the translation, the cube stays centred on the eye wherever the camera is.
    for (int row = 0; row < 3; ++row) state.view.m[row][3] = 0;
    // The near and far planes of 1 and 2 don't matter, as the next line replaces the row that they
    // affect.
    if (camera_.orthographic) state.projection = Matrix4x4::Perspective(camera_.fieldOfView, camera_.Aspect(), 1, 2);
    // With z equal to w, the division gives a depth of 1 for every point.
    state.projection.SetRow(2, state.projection.GetRow(3));
    Draw(buffers_.skyCalls);
    state = *sceneState_;
}

void CameraRender::CopyScene() {
    auto& list = buffers_.drawList;
    auto area = *sceneState_->viewport;
    auto format = FormatOf(sceneState_->target);
    if (camera_.depthTextureMode == DepthTextureMode::Depth || list.Uses(ViewUniforms::SceneDepth)) {
        sceneDepth_ =
            TemporaryTexture({.width = area.width, .height = area.height, .depthBits = DepthBits, .format = RenderTextureFormat::Depth});
        // Blending neighbouring depths would yield a depth at which there is no surface.
        sceneDepth_.Get()->filterMode = FilterMode::Point;
    }
    if (format != RenderTextureFormat::Depth && list.Uses(ViewUniforms::SceneColor))
        sceneColor_ = TemporaryTexture({.width = area.width, .height = area.height, .format = format});
    if (!sceneDepth_ && !sceneColor_) return;

    graphics_.CopyTarget(sceneColor_.Get().Get(), sceneDepth_.Get().Get());
    graphics_.globals.SetTexture(ViewUniforms::SceneDepth, sceneDepth_.Get());
    graphics_.globals.SetTexture(ViewUniforms::SceneColor, sceneColor_.Get());
}

void CameraRender::Finish() {
    // The intermediate stands in for the target, whose filter mode decides how a scaled image is enlarged.
    if (Alive(firstTarget_)) intermediate_.Get()->filterMode = firstTarget_->filterMode;
    // Runs for every intermediate, also one made only for multisampling or the render scale.
    buffers_.imageEffects.Apply(camera_, intermediate_.Get());
}

}
