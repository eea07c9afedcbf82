/*
 * Tests how cameras convert coordinates, cull, call back and draw, mostly by rendering small
 * scenes and reading the pixels. Unless a test changes it, the fixture's camera looks from z = -10
 * with an orthographic view from -1 to 1, which a default mesh at the origin fills; a mesh at x =
 * 1 thus covers the right half. Tests hook actions into named calls of a render or append image
 * effects, and then draw a frame or call Render directly. Pixels are counted from the lower left.
 */
#include "ViewTest.h"
#include "engine/graphics/GL.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/GraphicsDevice.h"

namespace engine {
namespace {

using testing::ElementsAre;
constexpr float NaN = std::numeric_limits<float>::quiet_NaN();

struct Cameras : ViewTest {
    /// Runs the action in one of the calls on the component's scene object.
    static void On(const Ref<Component>& component, const std::string& call, const std::function<void()>& action) {
        // Captures by value, because the hook runs after this function has returned.
        component->GetGameObject().AddComponent<RenderHooks>([=](auto& current) {
            if (current == call) action();
        });
    }
    /// Adds an image effect whose result is a GLSL expression.
    Ref<Effect> AddEffect(const std::string& expression) {
        // Source() alone passes the picture on unchanged, so a test can switch to drawing through
        // an effect without altering colours.
        auto material = MaterialOf(
            "@include Image.glsl\n@include SceneDepth.glsl\n@pass 0 Effect\n@fragment\nvoid main() { result = " + expression + "; }");
        return camera->GetGameObject().AddComponent<Effect>([=](auto& source, auto& target) { Graphics::Blit(source, target, material); });
    }
};

TEST_F(Cameras, ConvertBetweenWorldViewportAndScreen) {
    graphics.ResizeScreen(400, 100);
    camera->rect = {0.5f, 0, 0.5f, 1};
    camera->fieldOfView = 90;
    camera->orthographicSize = 5;
    camera->nearClipPlane = 1;
    // Turned 90 degrees about y, the camera looks along +x and has -z to its right. Its scale,
    // zero in the next line, must not enter the view.
    camera->GetTransform().SetPositionAndRotation({1, 2, 3}, Quaternion::Euler(0, 90, 0));
    camera->GetTransform().SetLocalScale(Vector3::zero);
    EXPECT_EQ(camera->PixelRect(), (RectInt{200, 0, 200, 100}));

    Vector3 corner{6, 7, -7};   // 5 ahead, 5 up and 10 to the right
    // At a distance of 5, a field of view of 90 gives a half height of 5, the same as the
    // orthographic size, and the aspect of 2 a half width of 10. So one point is the upper right
    // corner in both projections.
    for (auto orthographic : {false, true}) {
        camera->orthographic = orthographic;
        EXPECT_THAT(camera->WorldToViewportPoint(corner), IsAt(Vector3(1, 1, 5)));
        EXPECT_THAT(camera->WorldToScreenPoint(corner), IsAt(Vector3(400, 100, 5)));
        EXPECT_THAT(camera->ViewportToWorldPoint({1, 1, 5}), IsAt(corner));
        EXPECT_THAT(camera->CalculateFrustumCorners({0, 0.5f, 1, 0.5f}, 5),
                    ElementsAre(IsAt(Vector3(-10, 0, 5)), IsAt(Vector3(-10, 5, 5)), IsAt(Vector3(10, 5, 5)), IsAt(Vector3(10, 0, 5))));
        auto ray = camera->ScreenPointToRay({400, 100});
        // Rays start on the near plane, 1 ahead: the parallel one already has the corner's offset,
        // the perspective one is only 1 up and 2 to the right.
        EXPECT_THAT(ray.origin, IsAt(orthographic ? Vector3(2, 7, -7) : Vector3(2, 3, 1)));
        EXPECT_THAT(ray.GetPoint(Vector3::Distance(ray.origin, corner)), IsAt(corner));
    }
    EXPECT_LT(camera->WorldToScreenPoint({0, 2, 3}).z, 0);
    // tan(30°) * sqrt(3) = 1, which is the tangent of half of 90 degrees.
    EXPECT_NEAR(Camera::VerticalToHorizontalFieldOfView(60, std::sqrt(3.0f)), 90, 1e-3);
}

TEST_F(Cameras, CopySettingsPoseAndOwnMatrices) {
    camera->depth = 3;
    camera->SetAspect(4);
    camera->GetTransform().SetEulerAngles({10, 20, 30});
    auto copy = AddAt<Camera>({});
    copy->CopyFrom(*camera);
    EXPECT_EQ(copy->depth, 3);
    EXPECT_THAT(copy->WorldToViewportPoint({1, 2, 3}), IsAt(camera->WorldToViewportPoint({1, 2, 3})));
    // Drops the copied aspect of 4, after which the square target decides.
    copy->ResetAspect();
    EXPECT_EQ(copy->Aspect(), 1);
}

TEST_F(Cameras, MakeTheSameCallsInEveryDrawMode) {
    struct Listener : Component {
        std::vector<std::string> calls;
        void OnAnyPreCull(Camera&) { calls.push_back("any pre-cull"); }
        void OnAnyPreRender(Camera&) { calls.push_back("any pre-render"); }
        void OnAnyPostRender(Camera&) { calls.push_back("any post-render"); }
        void OnRenderObject() override { calls.push_back("render-object"); }
    };
    auto listener = AddAt<Listener>({});
    Camera::PreCull().Add(game::Bind<&Listener::OnAnyPreCull>(listener.Get()));
    Camera::PreRender().Add(game::Bind<&Listener::OnAnyPreRender>(listener.Get()));
    Camera::PostRender().Add(game::Bind<&Listener::OnAnyPostRender>(listener.Get()));
    // A call during which the camera is not the current one gets a different entry, so the
    // comparison fails.
    auto record = [&](const std::string& call) { listener->calls.push_back(Camera::Current() == camera.Get() ? call : "no camera"); };
    camera->GetGameObject().AddComponent<Effect>([=](auto&, auto&) { record("image"); });
    camera->GetGameObject().AddComponent<RenderHooks>(record);
    AddMesh(Flat(Red))->GetGameObject().AddComponent<RenderHooks>(record);
    // Lies outside the view and so must add no second will-render to the list below.
    AddMesh(Flat(Red), {5, 0, 0})->GetGameObject().AddComponent<RenderHooks>(record);

    for (auto mode : {DrawMode::Off, DrawMode::OnRequest, DrawMode::EveryFrame}) {
        world.drawMode = mode;
        world.RunFrame(0.02f);
        EXPECT_THAT(std::exchange(listener->calls, {}),
                    ElementsAre("pre-cull", "any pre-cull", "will-render", "pre-render", "any pre-render", "render-object", "post-render",
                                "any post-render", "image"));
    }
    EXPECT_EQ(Camera::Current(), nullptr);
}

TEST_F(Cameras, CullWithoutAContext) {
    GraphicsDevice::Close();
    world.drawMode = DrawMode::Off;
    camera->cullingMask = LayerMask::Of({0});
    camera->depthTextureMode = DepthTextureMode::Depth;
    AddEffect("Source()");
    auto inside = AddMesh(Lit(), {1.9f, 0, 0});
    auto widened = AddMesh(Lit(), {5, 0, 0});
    // The mesh itself begins at x = 4, outside the view, but these bounds reach 5 to each side,
    // from 0 to 10, and so overlap it.
    widened->SetLocalBounds({{}, {5, 1, 1}});
    auto masked = AddMesh(Lit());
    masked->GetGameObject().SetLayer(3);
    // Each is missed for a reason of its own: its layer, an edge at x = 1.1 beside the view, 1
    // behind the camera, and 101 ahead with the far plane at 100.
    auto unseen = {masked, AddMesh(Lit(), {2.1f, 0, 0}), AddMesh(Lit(), {0, 0, -11}), AddMesh(Lit(), {0, 0, 91})};
    EXPECT_FALSE(inside->IsVisible());

    world.RunFrame(0.02f);
    EXPECT_TRUE(inside->IsVisible() && widened->IsVisible());
    for (auto& renderer : unseen) EXPECT_FALSE(renderer->IsVisible());

    camera->SetEnabled(false);
    world.RunFrame(0.02f);
    // Visibility outlasts the camera by one frame and is gone after the next.
    EXPECT_TRUE(inside->IsVisible());
    world.RunFrame(0.02f);
    EXPECT_FALSE(inside->IsVisible());
    camera->Render();
    EXPECT_TRUE(inside->IsVisible());
    EXPECT_FALSE(GraphicsDevice::IsOpen());
}

TEST_F(Cameras, DrawOnlyRequestedFramesButEveryExplicitRender) {
    auto texture = New<RenderTexture>(Side, Side, 16);
    auto inner = AddCamera(texture);
    inner->SetEnabled(false);
    AddMesh(Flat(Red));
    On(camera, "post-render", [&] { inner->Render(); });
    AddEffect("Source() + vec4(0, 1, 0, 0)");

    // No picture is requested here, so the screen stays clear; the post-render call still comes,
    // and the explicit render in it draws.
    world.RunFrame(0.02f);
    EXPECT_EQ(Picture(texture).Share(Red), 1);
    EXPECT_EQ(Picture::OfScreen().Share(Color::clear), 1);
    EXPECT_EQ(DrawFrame().Share(Yellow), 1);
}

TEST_F(Cameras, DrawByDepthIntoTheirRectangles) {
    camera->depth = 1;
    camera->rect = {0.5f, 0, 0.5f, 1};
    camera->backgroundColor = Green;
    auto lower = AddCamera();
    lower->backgroundColor = Blue;
    // The empty mask leaves out the mesh, so this camera only lays blue over the whole screen,
    // before the one with the higher depth.
    lower->cullingMask = {};
    AddMesh(Flat(Red), {0, 1, 0});

    for (auto withEffect : {false, true}) {
        if (withEffect) AddEffect("Source()");
        // Clearing depth alone keeps the blue beneath, and that must also hold when the picture
        // goes through an image effect.
        for (auto [flags, background] : {std::pair(CameraClearFlags::SolidColor, Green), {CameraClearFlags::Depth, Blue}}) {
            camera->clearFlags = flags;
            auto picture = DrawFrame();
            EXPECT_THAT(picture.At(8, 24), LooksLike(Blue));
            EXPECT_THAT(picture.At(24, 24), LooksLike(Red));
            EXPECT_THAT(picture.At(24, 8), LooksLike(background));
        }
    }
}

TEST_F(Cameras, ShowAMirrorFromWithinARender) {
    camera->orthographic = false;
    auto texture = New<RenderTexture>(Side, Side, 16);
    auto glass = Painted("texture(mainTexture, ScreenUV())", "@property sampler2D mainTexture");
    glass->SetMainTexture(texture);
    auto mirror = AddMesh(glass, {}, Quad(-9, -9, 9, 9));
    // The mirrored camera leaves out this layer; otherwise the glass would be drawn into the very
    // texture it samples.
    mirror->GetGameObject().SetLayer(1);
    // Both face away from the camera: the red one stands behind it, the green one behind the glass.
    AddMesh(Flat(Red), {0, 0, -12}, Quad(-20, -20, 0, 20))->GetTransform().SetEulerAngles({0, 180, 0});
    AddMesh(Flat(Green), {0, 0, 2}, Quad(-20, -20, 20, 20))->GetTransform().SetEulerAngles({0, 180, 0});

    auto mirrored = AddCamera(texture);
    mirrored->SetEnabled(false);
    mirrored->cullingMask = LayerMask::Of({0});
    mirrored->backgroundColor = Blue;
    // Flipping z reflects the world in the glass at z = 0: the red mesh at -12 appears at 12, the
    // green one at 2 appears at -2.
    mirrored->SetWorldToCameraMatrix(camera->WorldToCameraMatrix() * Matrix4x4::TRS({}, {}, {1, 1, -1}));
    // The plane is in camera space, where ahead is -z, and keeps what is more than 10 away. The
    // reflected red mesh is 22 away; the green one, 8 away, would cover it but is cut off.
    mirrored->SetProjectionMatrix(camera->CalculateObliqueMatrix({0, 0, -1, -10}));
    On(mirror, "will-render", [&] {
        // A reflection reverses the winding of triangles, so without this the wrong faces would be
        // culled. It must be switched back before the outer render goes on.
        GL::SetInvertCulling(true);
        mirrored->Render();
        GL::SetInvertCulling(false);
    });

    auto picture = DrawFrame();
    EXPECT_THAT(picture.At(24, 16), LooksLike(Red));
    EXPECT_THAT(picture.At(8, 16), LooksLike(Blue));
}

TEST_F(Cameras, DrawImmediatelyAfterTheSceneAndRestoreTheTarget) {
    auto active = New<RenderTexture>(4, 4, 0);
    auto material = Flat(Red);
    camera->targetTexture = New<RenderTexture>(Side, Side, 0);
    On(camera, "post-render", [&] {
        material->SetPass(0);
        // The quad covers 0 to 1 of a view from -1 to 1 in both directions, a quarter of the
        // picture.
        Graphics::DrawMeshNow(Quad(0, 0, 1, 1));
    });
    RenderTexture::SetActive(active);
    camera->Render();
    EXPECT_EQ(RenderTexture::Active(), active);
    EXPECT_EQ(Picture(camera->targetTexture).Share(Red), 0.25f);
}

TEST_F(Cameras, LendTheirViewToImmediateDrawingInEveryCall) {
    auto material = Flat(Red);
    auto renderer = AddMesh(Flat(Green), {5, 0, 0});
    std::vector<Ref<RenderTexture>> canvases;
    auto paint = [&](const std::string&) {
        RenderTexture::SetActive(canvases.emplace_back(New<RenderTexture>(4, 4, 0)));
        GL::PushMatrix();
        // The inverse view cancels the view in force, so the quad fills the canvas exactly. Under
        // any other view it would be shifted and leave part of the canvas without red.
        GL::LoadProjectionMatrix(Matrix4x4::Ortho(0, 1, 0, 1, -1, 1) * Camera::Current()->CameraToWorldMatrix());
        material->SetPass(0);
        Graphics::DrawMeshNow(Quad(0, 0, 1, 1));
        GL::PopMatrix();
    };
    camera->GetGameObject().AddComponent<RenderHooks>(paint);
    renderer->GetGameObject().AddComponent<RenderHooks>(paint);
    // The mesh at x = 5 is in view only after this move, so culling must use the new position. The
    // four canvases come from pre-cull, will-render, pre-render and post-render.
    On(camera, "pre-cull", [&] { camera->GetTransform().SetPosition({5, 0, -10}); });
    camera->Render();
    ASSERT_EQ(canvases.size(), 4u);
    for (auto& canvas : canvases) EXPECT_EQ(Picture(canvas).Share(Red), 1);
}

TEST_F(Cameras, ReplaceShadersByTag) {
    auto replacement = Shader::Parse("Replacement", R"(
        @include Mesh.glsl
        uniform vec4 tint;
        @vertex
        void main() { PlaceVertex(); }
        @pass 0 Any
        @fragment
        void main() { result = vec4(1); }
        @pass 4 Solid
        @fragment
        void main() { result = tint.bgra; })");
    AddMesh(Flat(Red, "@tag Shape Solid"), {-1, 1, 0});
    AddMesh(Flat(Red, "@tag Shape Leaf"), {1, 1, 0});
    AddMesh(Flat(Red), {-1, -1, 0});
    settings.skybox = Flat(Green);

    // Only the mesh tagged Solid finds a pass of that name, where bgra turns its red tint into
    // blue. The other meshes and the skybox are left out, so the rest is black.
    camera->RenderWithShader(replacement, "Shape");
    EXPECT_THAT(Picture::OfScreen().At(8, 24), LooksLike(Blue));
    EXPECT_EQ(Picture::OfScreen().Share(Color::black), 0.75f);
    EXPECT_EQ(DrawFrame().Share(Red), 0.75f);
    // Unlike the single call above, this replacement stays until an empty shader takes its place.
    camera->SetReplacementShader(replacement, "");
    EXPECT_EQ(DrawFrame().Share(Color::white), 0.75f);
    camera->SetReplacementShader({}, "");
    EXPECT_EQ(DrawFrame().Share(Red), 0.75f);
}

TEST_F(Cameras, DrawDepthIntoATextureOfItsOwn) {
    camera->nearClipPlane = 0;
    // Orthographic depth is linear: the mesh, 10 ahead, lands at 10 / 40 = 0.25, and the empty
    // left half at 1.
    camera->farClipPlane = 40;
    AddMesh(Flat(Red), {1, 0, 0});
    for (auto color : {New<RenderTexture>(Side, Side, 0), Ref<RenderTexture>()}) {
        auto depth = New<RenderTexture>(Side, Side, 16, RenderTextureFormat::Depth);
        if (color) camera->SetTargetBuffers(color, depth);
        else camera->targetTexture = depth;
        camera->Render();
        EXPECT_NEAR(Picture(depth).At(24, 16).r, 0.25f, 0.01f);
        EXPECT_NEAR(Picture(depth).At(8, 16).r, 1, 0.01f);
        if (color) EXPECT_EQ(Picture(color).Share(Red), 0.5f);
    }
}

TEST_F(Cameras, SmoothEdgesOnTheScreenAsTheQualitySays) {
    AddMesh(Flat(Red), {}, Quad(0, -3, 3, 3))->GetTransform().SetEulerAngles({0, 0, 20});
    auto hasBlendedPixels = [&] {
        auto picture = DrawFrame();
        // Without smoothing each pixel is either red or black and the shares add up to 1; blended
        // edge pixels count in neither.
        return picture.Share(Red) + picture.Share(Color::black) < 1;
    };
    EXPECT_FALSE(hasBlendedPixels());
    world.quality.antiAliasing = 8;
    EXPECT_TRUE(hasBlendedPixels());
    camera->allowMSAA = false;
    EXPECT_FALSE(hasBlendedPixels());
}

TEST_F(Cameras, DrawOnlyTheSeenPart) {
    DrawFrame();
    AddMesh(Flat(Red), {}, Quad(-9, -9, 9, 9));
    // Of 32 by 32 pixels this leaves 16 by 8, from (8, 16) to (23, 23): 128 / 1024 = 0.125.
    camera->seenPart = {0.25f, 0.5f, 0.5f, 0.25f};
    auto picture = DrawFrame();
    EXPECT_EQ(picture.Share(Red), 0.125f);
    EXPECT_THAT(picture.At(8, 16), LooksLike(Red));
    EXPECT_THAT(picture.At(23, 23), LooksLike(Red));
    EXPECT_THAT(camera->WorldToViewportRect({{0, 0, camera->GetTransform().Position().z - 5}, Vector3::one}, 0).width, 1);
}

/// The depth of all solid things comes first, so holes and whatever comes nearer later must still be right.
TEST_F(Cameras, ShowTheSameWithImageEffectsAsWithout) {
    auto holes = MaterialOf(R"(@include Mesh.glsl
@pass 0 Holes
@vertex
void main() { PlaceVertex(); }
@fragment
void main() {
    if (uv.x < 0.5) discard;
    result = vec4(0, 1, 0, 1);
})");
    AddMesh(Flat(Red), {0, 0, 2}, Quad(-9, -9, 9, 9));
    // The holes must stay open in the depth too, or the red mesh behind them would be missing on
    // the left.
    AddMesh(holes, {0, 0, 1}, Quad(-9, -9, 9, 9));
    AddMesh(Flat(Blue), {}, Quad(-9, -9, 9, 0));
    for (bool hasEffect : {false, true}) {
        if (hasEffect) AddEffect("Source()");
        auto picture = DrawFrame();
        EXPECT_THAT(picture.At(8, 24), LooksLike(Red));
        EXPECT_THAT(picture.At(24, 24), LooksLike(Green));
        EXPECT_EQ(picture.Share(Blue), 0.5f);
    }
}

TEST_F(Cameras, RunImageEffectsInOrderOnHalfFloats) {
    // In half floats the 4 survives: 4 * 0.125 = 0.5, which grba moves to green. Without HDR it is
    // cut to 1 first, which leaves 0.125.
    AddMesh(Flat({4, 0, 0}));
    AddEffect("Source() * vec4(0.125, 1, 1, 1)");
    AddEffect("vec4(1)")->SetEnabled(false);
    AddEffect("Source().grba + vec4(0.25, 0, 0, 0)");
    EXPECT_THAT(DrawFrame().Center(), LooksLike(Color(0.25f, 0.5f, 0)));
    camera->allowHDR = false;
    EXPECT_THAT(DrawFrame().Center(), LooksLike(Color(0.25f, 0.125f, 0)));
}

TEST_F(Cameras, GiveImageEffectsTheirOwnDepthAfterANestedRender) {
    camera->orthographic = false;
    camera->depthTextureMode = DepthTextureMode::Depth;
    AddMesh(Flat(Red), {0, 0, 15}, Quad(0, -20, 20, 20));
    auto inner = AddCamera(New<RenderTexture>(4, 4, 16));
    inner->SetEnabled(false);
    On(camera, "post-render", [&] { inner->Render(); });
    // The mesh is 10 + 15 = 25 ahead, which gives 0.25. The empty left half reads as the far
    // plane, 100, which gives full red.
    AddEffect("vec4(SceneEyeDepth(uv) / 100, 0, 0, 1)");
    for (auto samples : {0, 4}) {
        world.quality.antiAliasing = samples;
        auto picture = DrawFrame();
        EXPECT_THAT(picture.At(24, 16), LooksLike(Color(0.25f, 0, 0)));
        EXPECT_THAT(picture.At(8, 16), LooksLike(Red));
    }
}

TEST_F(Cameras, ScaleUpIntoTheRectangleThatTheLastEffectSets) {
    AddMesh(Flat(Red), {1, 0, 0});
    camera->rect = {0, 0, 0.25f, 0.25f};
    camera->GetGameObject().AddComponent<Effect>([&](auto& source, auto& destination) {
        EXPECT_EQ(source->Width(), Side / 4);
        // The source keeps its width of Side / 4, but the destination follows the new rectangle,
        // so the blit enlarges the picture over the whole screen.
        camera->rect = {0, 0, 1, 1};
        source->filterMode = FilterMode::Point;
        Graphics::Blit(source, destination);
    });
    EXPECT_EQ(DrawFrame().Share(Red), 0.5f);
}

TEST_F(Cameras, ScaleUpFromATargetThatIsTakenAwayAfterTheScene) {
    AddMesh(Flat(Red), {1, 0, 0});
    auto small = New<RenderTexture>(2, 2, 16);
    On(camera, "pre-cull", [&] { camera->targetTexture = small; });
    On(camera, "post-render", [&] {
        // With the target gone, the effect writes to the screen, enlarging the 2 by 2 picture;
        // point filtering keeps its edge sharp, so exactly half is red.
        camera->targetTexture = nullptr;
        small->filterMode = FilterMode::Point;
    });
    AddEffect("Source()");
    EXPECT_EQ(DrawFrame().Share(Red), 0.5f);
}

TEST_F(Cameras, LeaveOutAnEffectThatThrows) {
    expectedError = "broken lens";
    auto addBroken = [&] { camera->GetGameObject().AddComponent<Effect>([](auto&, auto&) { throw game::Error("broken lens"); }); };
    AddMesh(Flat(Red));
    addBroken();
    AddEffect("Source().grba");
    // A broken effect also stands last, where the picture has to reach the screen: the result of
    // the one before must arrive there instead.
    addBroken();
    EXPECT_EQ(DrawFrame().Share(Green), 1);
    EXPECT_EQ(world.log.Count(LogKind::Error), 2);
}

TEST_F(Cameras, RefuseToRenderWithinTheirOwnRender) {
    expectedError = "its own render";
    AddMesh(Flat(Red));
    // The inner call is refused with one logged error, and the outer render still completes its
    // picture.
    On(camera, "pre-render", [&] { camera->Render(); });
    EXPECT_EQ(DrawFrame().Share(Red), 1);
    EXPECT_EQ(world.log.Count(LogKind::Error), 1);
}

TEST_F(Cameras, SurviveBeingDestroyedInTheirCalls) {
    AddMesh(Flat(Red));
    for (auto call : {"pre-cull", "pre-render", "post-render", "image"}) {
        auto doomed = AddCamera(New<RenderTexture>(4, 4, 16));
        // Puts this camera before the fixture's, which must still draw after the destruction.
        doomed->depth = -1;
        auto destroy = [object = &doomed->GetGameObject()] { Object::DestroyImmediate(object); };
        On(doomed, call, destroy);
        // The hook hears no image call, so in that round the first effect destroys the camera
        // while a second is still waiting.
        for (int i = 0; i < 2; ++i) doomed->GetGameObject().AddComponent<Effect>([=](auto&, auto&) { destroy(); });
        EXPECT_EQ(DrawFrame().Share(Red), 1) << call;
        EXPECT_THROW(doomed->Render(), game::NullReferenceError);
    }
}

TEST_F(Cameras, WithUnusableSettingsSpoilNoOtherCamera) {
    AddMesh(Flat(Red));
    // clang-format off
    const std::function<void(Camera&)> faults[] = {
        [](Camera& bad) { bad.rect.width = 0; },
        [](Camera& bad) { bad.rect.height = NaN; },
        [](Camera& bad) { bad.rect.x = 7; },
        [](Camera& bad) { bad.orthographicSize = 0; },
        [](Camera& bad) { bad.farClipPlane = bad.nearClipPlane; },
        [](Camera& bad) { bad.SetAspect(NaN); },
        [](Camera& bad) { bad.depth = NaN; },
    };
    // clang-format on
    for (auto& fault : faults) {
        auto bad = AddCamera();
        bad->clearFlags = CameraClearFlags::Nothing;
        bad->GetGameObject().AddComponent<Effect>([](auto& source, auto& destination) { Graphics::Blit(source, destination); });
        // The fault comes last, on a camera that is otherwise set up, so a frame that is not all
        // red points to this one setting.
        fault(*bad);
        EXPECT_EQ(DrawFrame().Share(Red), 1) << &fault - faults;
        Object::Destroy(&bad->GetGameObject());
    }
}

}
}
