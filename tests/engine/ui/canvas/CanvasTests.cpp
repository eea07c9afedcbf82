/*
 * Builds small interfaces, draws them and checks the colours of single pixels in the picture that
 * comes back. A test adds images, masks, groups or custom graphics below the canvas, calls
 * DrawFrame and looks at places given in units; after a change it draws again, since a picture
 * shows one frame only. Where pixels can't tell, the canvas's counts of draw calls and rebuilds
 * do. The scene's colour comes from a camera, so a place that shows it has nothing of the
 * interface on it.
 */
#include "engine/view/Camera.h"
#include "support/InterfaceTest.h"

using namespace engine;

namespace {

/// 1600 by 900 units on 320 by 180 pixels, above a camera that shows a plain colour.
struct CanvasTest : InterfaceTest {
    static constexpr Color Scene{0.2f, 0.4f, 0.6f};

    CanvasTest() : InterfaceTest(320, 180) {
        camera->clearFlags = CameraClearFlags::SolidColor;
        camera->backgroundColor = Scene;
    }
    /// The pixel at a place in units from the middle of the screen.
    static Color ColorAt(const Picture& picture, const Vector2& place) {
        // A pixel covers 5 units, hence the 0.2: {-250, 0} reads pixel (110, 90).
        return picture.At(int(160 + place.x * 0.2f), int(90 + place.y * 0.2f));
    }

    // Made before the constructor's body runs, which already sets its fields, but after the base
    // has set up the screen.
    Ref<Camera> camera = New<GameObject>("Camera")->AddComponent<Camera>();
};

TEST_F(CanvasTest, DrawsInTreeOrderAndByCanvas) {
    // Red spans -300 to 100 and green -100 to 300, so both claim the middle and the later sibling
    // wins. Blue is added last, yet its canvas has order -1, so it shows only where neither of
    // them lies.
    auto& red = AddImage("Red", {400, 400}, {-100, 0}, Red);
    AddImage("Green", {400, 400}, {100, 0}, Green);
    auto low = New<GameObject>("Low");
    low->AddComponent<RectTransform>();
    low->AddComponent<Canvas>()->order = -1;
    AddImage("Blue", {1000, 100}, {}, Blue, low.Get());

    auto picture = DrawFrame();
    EXPECT_THAT(picture.Center(), LooksLike(Green));
    EXPECT_THAT(ColorAt(picture, {-250, 0}), LooksLike(Red));
    EXPECT_THAT(ColorAt(picture, {-400, 0}), LooksLike(Blue));
    EXPECT_THAT(ColorAt(picture, {0, 300}), LooksLike(Scene));

    red.GetTransform().SetAsLastSibling();
    EXPECT_THAT(DrawFrame().Center(), LooksLike(Red));
    red.SetActive(false);
    EXPECT_THAT(DrawFrame().Center(), LooksLike(Green));
}

TEST_F(CanvasTest, MasksCutOffAndGroupsFadeWhatIsBelowThem) {
    auto& outer = Add("Outer", {800, 400});
    auto outerGroup = outer.AddComponent<CanvasGroup>();
    outer.AddComponent<RectMask>();
    // Inner spans 0 to 800 and outer -400 to 400, so both masks together leave x from 0 to 400 and
    // y from -200 to 200. The image is larger than that on all sides.
    auto& inner = Add("Inner", {800, 400}, {400, 0}, &outer);
    auto innerGroup = inner.AddComponent<CanvasGroup>();
    auto mask = inner.AddComponent<RectMask>();
    AddImage("Image", {1600, 900}, {}, Color::white, &inner);

    auto picture = DrawFrame();
    EXPECT_THAT(ColorAt(picture, {200, 150}), LooksLike(Color::white));
    for (auto outside : {Vector2(-200, 0), Vector2(600, 0), Vector2(200, 250)}) EXPECT_THAT(ColorAt(picture, outside), LooksLike(Scene));

    // Nested groups multiply: 0.5 * 0.5 leaves a quarter of the white. A disabled group counts as
    // 1.
    outerGroup->alpha = innerGroup->alpha = 0.5f;
    EXPECT_THAT(ColorAt(DrawFrame(), {200, 150}), LooksLike(Color::Lerp(Scene, Color::white, 0.25f)));
    innerGroup->SetEnabled(false);
    EXPECT_THAT(ColorAt(DrawFrame(), {200, 150}), LooksLike(Color::Lerp(Scene, Color::white, 0.5f)));
    outerGroup->alpha = 1;
    // The fade runs inwards from the mask's edge. At {200, 0} each edge is at least 200 units
    // away, which gives full white; {200, 100} is 100 from the top edge, which gives half.
    mask->fade = 200;
    picture = DrawFrame();
    EXPECT_THAT(ColorAt(picture, {200, 0}), LooksLike(Color::white));
    EXPECT_TRUE(IsNear(ColorAt(picture, {200, 100}), Color::Lerp(Scene, Color::white, 0.5f), 0.05f));
    outerGroup->alpha = 0;
    EXPECT_FLOAT_EQ(DrawFrame().Share(Scene), 1);
}

TEST_F(CanvasTest, GlassShowsTheSceneBehindTheCanvas) {
    auto& paper = AddImage("Paper", {1600, 900});
    auto& glass = AddImage("Glass", {800, 450}, {}, {0, 0, 0, 0.5f});
    DrawFrame();
    glass.GetComponent<Image>()->look.isGlass = true;
    glass.GetComponent<Image>()->SetDirty();
    // Half black over the scene, without the white paper that lies between them: the glass
    // replaces what the canvas has drawn so far.
    auto tinted = Color::Lerp(Scene, Color::black, 0.5f);
    EXPECT_THAT(DrawFrame().Center(), LooksLike(tinted));
    glass.AddComponent<CanvasGroup>()->alpha = 0.5f;
    EXPECT_THAT(DrawFrame().Center(), LooksLike(Color::Lerp(Color::white, tinted, 0.5f)));

    paper.SetActive(false);
    auto black = New<GameObject>("Black camera")->AddComponent<Camera>();
    black->clearFlags = CameraClearFlags::SolidColor;
    black->depth = -1;
    // The scene now fills just the left half, so the backdrop has an edge in the middle, below the
    // glass.
    camera->rect = {0, 0, 0.5f, 1};
    auto picture = DrawFrame();
    auto left = ColorAt(picture, {-30, 0}), right = ColorAt(picture, {30, 0});
    // Without blur the left place would have a blue of 0.45, halfway between 0.6 and 0.3. The dark
    // half must pull it below 0.43, and the scene must brighten the right one.
    EXPECT_LT(left.b, Color::Lerp(Scene, tinted, 0.5f).b - 0.02f) << "not blurred";
    EXPECT_GT(right.b, 0.02f) << "not blurred";
}

TEST_F(CanvasTest, ShadowsLeaveOutTheBoxThatThrowsThem) {
    auto& look = AddImage("Box", {400, 400}, {}, Color::clear).GetComponent<Image>()->look;
    // The box itself is clear, so any darkening comes from the shadow. Its offset moves the
    // shadow's lower edge from -200 to -250.
    look = {.radius = 100, .shadow = Color::black, .shadowSize = 100, .shadowOffset = {0, -50}};
    auto picture = DrawFrame();
    for (auto inside : {Vector2(0, 0), Vector2(0, -180), Vector2(180, 0), Vector2(150, -150)})
        EXPECT_THAT(ColorAt(picture, inside), LooksLike(Scene));
    auto near = ColorAt(picture, {0, -220}), far = ColorAt(picture, {0, -300});
    EXPECT_LT(near.b, far.b);
    EXPECT_LT(far.b, Scene.b);
    EXPECT_THAT(ColorAt(picture, {0, -400}), LooksLike(Scene));
}

TEST_F(CanvasTest, BoxesHaveRoundCornersAndBorders) {
    auto image = AddImage("Box", {800, 400}, {}, Red).GetComponent<Image>();
    // The left corners are arcs around {-200, 0}. {-380, 180} is about 255 units from there and so
    // outside the radius of 200, while {-380, 0} is 180 away, 20 inside the edge and thus on the
    // border.
    image->look = {.radius = 200, .borderWidth = 40, .border = Green, .shade = 1};
    auto picture = DrawFrame();
    EXPECT_THAT(ColorAt(picture, {-380, 180}), LooksLike(Scene));
    EXPECT_THAT(ColorAt(picture, {-380, 0}), LooksLike(Green));
    EXPECT_THAT(ColorAt(picture, {0, -180}), LooksLike(Green));
    EXPECT_TRUE(IsNear(ColorAt(picture, {0, 0}), Color::Lerp(Red, Color::black, 0.5f), 0.05f));
}

TEST_F(CanvasTest, ImagesShowTheirPartOfATextureAndRawImagesAllOfIt) {
    auto texture = New<Texture2D>(2, 1);
    texture->filterMode = FilterMode::Point;
    texture->SetPixels({Red, Green});
    auto& plain = AddImage("Plain", {100, 100}, {0, 300}, Blue);
    auto image = AddImage("Image", {400, 200}, {-400, 0}).GetComponent<Image>();
    // The sprite takes the right pixel alone, so even the left end of the image is green. The raw
    // image shows red there and green on the right.
    image->SetSprite(New<Sprite>(texture, Rect{1, 0, 1, 1}));
    auto raw = Add("Raw", {400, 200}, {400, 0}).AddComponent<RawImage>();
    raw->SetTexture(texture);
    auto other = Add("Other", {100, 100}, {0, -300}).AddComponent<RawImage>();
    other->SetTexture(Texture2D::WhiteTexture());

    auto picture = DrawFrame();
    EXPECT_THAT(ColorAt(picture, {-550, 0}), LooksLike(Green));
    EXPECT_THAT(ColorAt(picture, {250, 0}), LooksLike(Red));
    EXPECT_THAT(ColorAt(picture, {550, 0}), LooksLike(Green));
    EXPECT_THAT(ColorAt(picture, {0, 300}), LooksLike(Blue));
    // Plain has no texture and fits into the call of Image and Raw, which share theirs; Other's
    // white texture needs the second.
    EXPECT_EQ(canvas->DrawCallCount(), 2) << "only another texture starts a new draw call";

    Object::Destroy(texture);
    plain.SetActive(false);
    picture = DrawFrame();
    EXPECT_THAT(ColorAt(picture, {250, 0}), LooksLike(Scene));
    raw->SetTexture(nullptr);
    EXPECT_THAT(ColorAt(DrawFrame(), {0, -300}), LooksLike(Color::white));
}

TEST_F(CanvasTest, AMaterialDrawsItsGraphicAlone) {
    // Colour and alpha are both multiplied by the coverage, because this blend mode adds the
    // source colour as it is. Red turns into cyan.
    auto material = MaterialOf("@include Interface.glsl\n@blend One OneMinusSrcAlpha\n@cull off\n@depth always nowrite\n@pass 0 Inverted\n"
                               "@vertex\nvoid main() { PlaceVertex(); }\n"
                               "@fragment\nvoid main() { result = vec4(1.0 - tint.rgb, 1) * Coverage(BoxDistance()) * look.z; }");
    AddImage("Below", {200, 200}, {-400, 0}, Red);
    auto image = AddImage("Image", {200, 200}, {}, Red).GetComponent<Image>();
    AddImage("Above", {200, 200}, {400, 0}, Red);
    DrawFrame();
    image->SetMaterial(material);
    auto picture = DrawFrame();
    EXPECT_THAT(picture.Center(), LooksLike(Color(0, 1, 1)));
    EXPECT_THAT(ColorAt(picture, {-400, 0}), LooksLike(Red));
    EXPECT_THAT(ColorAt(picture, {400, 0}), LooksLike(Red));
    // The material splits what would be one call, as the images below and above it can't be joined
    // across it without breaking the tree order.
    EXPECT_EQ(canvas->DrawCallCount(), 3);
}

/// Draws whatever a test wants.
struct CustomGraphic : Graphic {
    // Must be set before the first draw, since calling an empty function throws.
    std::function<void(UiMesh&)> populate;
    void OnPopulateMesh(UiMesh& mesh) override { populate(mesh); }
};

TEST_F(CanvasTest, AGraphicMayDrawTrianglesAndAFaultyOneSpoilsNoOther) {
    auto triangle = Add("Triangle", {400, 400}).AddComponent<CustomGraphic>();
    triangle->populate = [](UiMesh& mesh) {
        // The long side runs from the upper left to the lower right corner, so {-100, -100} is
        // inside and {100, 100} outside.
        for (auto corner : {Vector2(-200, -200), Vector2(-200, 200), Vector2(200, -200)}) mesh.AddVertex(corner, Color32(Red));
        mesh.AddTriangle(0, 1, 2);
    };
    auto faulty = Add("Faulty", {100, 100}).AddComponent<CustomGraphic>();
    // Names three vertices without having added one, which raises the expected error.
    faulty->populate = [](UiMesh& mesh) { mesh.AddTriangle(0, 1, 2); };
    Add("Boundless", {100, 100}).AddComponent<CustomGraphic>()->populate = [](UiMesh& mesh) {
        mesh.AddBox({0, 0, std::numeric_limits<float>::quiet_NaN(), 10}, {.top = Green, .bottom = Green});
        mesh.AddBox({0, 0, 10, 0}, {.top = Green, .bottom = Green});
    };
    AddImage("Last", {100, 100}, {400, 0}, Blue);
    expectedError = "A triangle's vertex doesn't exist.";

    auto picture = DrawFrame();
    EXPECT_THAT(ColorAt(picture, {-100, -100}), LooksLike(Red));
    EXPECT_THAT(ColorAt(picture, {100, 100}), LooksLike(Scene));
    EXPECT_THAT(ColorAt(picture, {400, 0}), LooksLike(Blue));
}

TEST_F(CanvasTest, NeverDrawsOverItsOwnPictureOfThePreviousFrame) {
    // Half white over an uncleared picture would get brighter with each frame: a red of 0.2
    // becomes 0.6, then 0.8. Without a camera, nothing of the scene covers the old picture either.
    AddImage("Dim", {1600, 900}, {}, {1, 1, 1, 0.5f});
    for (auto hasCamera : {true, false}) {
        camera->SetEnabled(hasCamera);
        auto first = DrawFrame().Center();
        EXPECT_THAT(DrawFrame().Center(), LooksLike(first));
    }
}

TEST_F(CanvasTest, LeavesTheDrawStateAsItWas) {
    AddImage("Glass", {100, 100}).GetComponent<Image>()->look.isGlass = true;
    auto target = New<RenderTexture>(4, 4, 0);
    RenderTexture::SetActive(target);
    graphics.state.viewport = RectInt{1, 1, 2, 2};
    DrawFrame();
    EXPECT_EQ(RenderTexture::Active(), target);
    EXPECT_EQ(graphics.state.viewport, (RectInt{1, 1, 2, 2}));
}

TEST_F(CanvasTest, RebuildsOnlyWhenSomethingOnItHasChanged) {
    auto& panel = AddImage("Panel", {400, 400});
    auto image = AddImage("Image", {100, 100}, {}, Red, &panel).GetComponent<Image>();
    auto group = panel.AddComponent<CanvasGroup>();
    auto fish = New<GameObject>("Fish");
    auto fin = New<GameObject>("Fin", &fish->GetTransform());
    Run(2);
    // Returns the rebuilds since the previous call. The first count is taken here, after two
    // frames in which the new objects have settled.
    auto rebuilds = [this, last = canvas->RebuildCount()]() mutable {
        Run(3);
        return canvas->RebuildCount() - std::exchange(last, canvas->RebuildCount());
    };
    fish->GetTransform().SetPosition({1, 2, 3});
    fin->SetActive(false);
    // Takes the fin out of the fish, which is destroyed next. None of these objects is on the
    // canvas.
    fin->GetTransform().SetParent(nullptr);
    Object::Destroy(fish);
    EXPECT_EQ(rebuilds(), 0);

    struct Change {
        const char* name;
        std::function<void()> make;
    };
    // Each change works on what the earlier ones left, so the panel goes last, along with its
    // image and group. Exactly one rebuild in three frames means that the change was noticed and
    // that the canvas then came to rest.
    for (auto& change :
         {Change{"colour", [&] { image->SetColor(Green); }},
          Change{"move",
                 [&] {
                     panel.GetTransform().SetPosition({9, 9});
                 }},
          Change{"alpha", [&] { group->alpha = 0.5f; }},
          Change{"size",
                 [&] {
                     image->GetRectTransform().SetSize({9, 9});
                 }},
          Change{"new component", [&] { panel.AddComponent<RectMask>(); }}, Change{"disabled", [&] { image->SetEnabled(false); }},
          Change{"sorting", [&] { canvas->SetOverrideSorting(true); }}, Change{"screen", [&] { graphics.ResizeScreen(400, 300); }},
          Change{"destroyed", [&] { Object::Destroy(&panel); }}}) {
        SCOPED_TRACE(change.name);
        change.make();
        EXPECT_EQ(rebuilds(), 1);
    }
}

TEST_F(CanvasTest, ATintFadesInRealTime) {
    auto image = AddImage("Image", {400, 400}, {}, {1, 0.5f, 1}).GetComponent<Image>();
    Time::SetTimeScale(0);
    DrawFrame();
    // The fade multiplies the image's colour and leaves the colour itself alone. After one of two
    // frames the factor is (0.5, 1.5, 1), which makes (0.5, 0.75, 1); at the end it is (0, 2, 1),
    // which makes (0, 1, 1).
    image->CrossFadeColor({0, 2, 1}, 0.04f);
    EXPECT_THAT(DrawFrame().Center(), LooksLike(Color(0.5f, 0.75f, 1)));
    DrawFrame();
    EXPECT_THAT(DrawFrame().Center(), LooksLike(Color(0, 1, 1)));
    EXPECT_EQ(image->GetColor(), Color(1, 0.5f, 1));
    image->CrossFadeColor(Color::white, 0);
    EXPECT_THAT(DrawFrame().Center(), LooksLike(Color(1, 0.5f, 1)));
}

}
