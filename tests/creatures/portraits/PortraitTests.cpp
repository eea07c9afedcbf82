/*
 * Renders fish and flat panels into small pictures and checks both what appears in them and what
 * the renders leave behind. The fixture sets fog, ambient light, two shader keywords and the
 * active texture to known values, and ExpectStateRestored compares them after a render, including
 * one that threw. Pictures are judged by the rectangle of pixels that were drawn on and by counts
 * of coloured pixels, so no reference images are needed. Some tests call Thumbnails directly,
 * while others hold a CaptureRig, which draws into the fixture's target when it is created and
 * again when it is turned.
 */
#include "creatures/fins/FinCloth.h"
#include "creatures/portraits/CaptureRig.h"
#include "creatures/portraits/PortraitMarks.h"
#include "creatures/portraits/Thumbnails.h"
#include "engine/view/RenderSettings.h"
#include "support/CreatureFixture.h"

namespace game {

using namespace engine;

namespace {

struct PortraitTest : CreatureFixture {
    static constexpr Color Ambient{0.1f, 0.2f, 0.3f};

    /// Sets a state that every render changes.
    PortraitTest() {
        world.drawMode = DrawMode::OnRequest;
        RenderSettings::Current().fog = true;
        RenderSettings::Current().ambientLight = Ambient;
        Shader::Globals().SetKeyword(manager->lightEffectsKeyword, true);
        Shader::Globals().SetKeyword(manager->outsideCaptureKeyword, true);
        // Taken after both keywords are switched on, so a render that leaves either of them off
        // makes the two sets differ.
        keywords = Shader::Globals().Keywords();
        RenderTexture::SetActive(active);
    }

    void ExpectStateRestored() {
        EXPECT_TRUE(RenderSettings::Current().fog);
        EXPECT_EQ(RenderSettings::Current().ambientLight, Ambient);
        EXPECT_EQ(Shader::Globals().Keywords(), keywords);
        EXPECT_EQ(RenderTexture::Active(), active);
        // The camera belongs to the manager and outlives a render, so it must be left inactive and
        // must not hold on to the picture it drew.
        EXPECT_FALSE(manager->thumbnailCamera->GetGameObject().IsActiveSelf());
        EXPECT_FALSE(manager->thumbnailCamera->targetTexture);
    }
    /// The rectangle of the pixels that are drawn on.
    static Bounds Covered(int side, const std::function<Color(int, int)>& pixel) {
        std::optional<Bounds> covered;
        for (int i = 0; i < side * side; ++i) {
            if (pixel(i % side, i / side).a < 0.05f) continue;
            // A pixel is a box of one unit around its centre, so the result runs along pixel
            // edges: columns 16 to 31 give 16 to 32, not 16 to 31.
            Bounds one{{float(i % side) + 0.5f, float(i / side) + 0.5f, 0}, {0.5f, 0.5f, 0}};
            if (covered) covered->Encapsulate(one);
            else covered = one;
        }
        // A picture with nothing on it gives default bounds, which tests compare against to prove
        // that nothing was drawn.
        return covered.value_or(Bounds());
    }
    Bounds Covered() const {
        Picture picture(target);
        return Covered(Side, [&](int x, int y) { return picture.At(x, y); });
    }
    // The object stays at the origin and only the mesh is moved off it, which matters to tests
    // that measure distances from the pivot.
    static Ref<GameObject> Panel(float left, float bottom, float right, float top) {
        auto object = New<GameObject>();
        object->AddComponent<MeshFilter>(Quad(left, bottom, right, top));
        object->AddComponent<MeshRenderer>()->SetSharedMaterial(New<Material>(Shader::Find("common/Lit")));
        return object;
    }

    KeywordSet keywords;
    Ref<RenderTexture> active = New<RenderTexture>(4, 4, 0);
    Ref<RenderTexture> target = New<RenderTexture>(Side, Side, 16);
};

TEST_F(PortraitTest, AFishFillsItsThumbnailInItsColoursAndIsGoneAfterwards) {
    for (const auto& facts : {species::RubyTetra, BottomDweller}) {
        SCOPED_TRACE(facts.name);
        auto picture = Thumbnails::RenderDesignThumbnail(DrawDesign(facts));
        ASSERT_EQ(picture->Width(), Side);
        auto covered = Covered(Side, [&](int x, int y) { return picture->GetPixel(x, y); });
        // The longer side may miss the picture's edges by three pixels in total. The shorter side
        // is free, since it depends on the shape of the fish.
        EXPECT_GE(std::max(covered.Size().x, covered.Size().y), Side - 3);
        EXPECT_LE(Vector3::Distance(covered.center, {Side / 2, Side / 2, 0}), 2);
        EXPECT_EQ(picture->GetPixel(0, Side - 1).a, 0);
        EXPECT_GT(std::ranges::count_if(picture->GetPixels(), [](const Color& pixel) { return pixel.r > 1.5f * pixel.b; }), 40);
        ExpectStateRestored();
    }
    // Destruction may take effect only at the end of a frame, so frames have to pass before
    // looking for leftovers.
    RunFrames(2);
    EXPECT_FALSE(FindObjectOfType<Creature>());
    EXPECT_FALSE(FindObjectOfType<FinCloth>());

    auto blue = Thumbnails::RenderDesignThumbnail(DrawDesign(species::RubyTetra), {.palette = ColorRemapPalette{.red = Blue}});
    EXPECT_GT(std::ranges::count_if(blue->GetPixels(), [](const Color& pixel) { return pixel.b > 2 * pixel.r; }), 20);
}

TEST_F(PortraitTest, ARenderThatFailsRestoresFogLightKeywordsAndTarget) {
    EXPECT_THROW(Thumbnails::RenderView(1, {}, nullptr), NullReferenceError);
    ExpectStateRestored();

    auto host = Panel(-1, -1, 1, 1);
    auto rig = CaptureRig::Create(*host, {}, nullptr, target);
    // The first picture has already been drawn when the target goes, so the failure happens in the
    // second render, on a rig that is otherwise complete.
    Object::DestroyImmediate(target);
    EXPECT_THROW(rig->Rotate({0, 30, 0}), NullReferenceError);
    ExpectStateRestored();
    EXPECT_FALSE(host->IsActiveSelf());

    auto fish = Build(species::RubyTetra);
    manager->thumbnailLight = nullptr;
    EXPECT_THROW(Thumbnails::RenderModelThumbnail(fish, Quaternion::identity), NullReferenceError);
    ExpectStateRestored();
    // The thumbnail takes over the model it is given: the fish must be gone even though the render
    // threw.
    RunFrames();
    EXPECT_FALSE(Alive(fish));
}

TEST_F(PortraitTest, AViewShowsASquareOfTheThumbnailLayerOnly) {
    // Stays on its default layer and would fill the whole view if that layer were drawn.
    Panel(-9, -9, 9, 9);
    Panel(1, 0, 3, 1)->SetLayer(manager->Profile().thumbnails.layer);
    // The view is 4 units wide and centred on (1, 0), so at 8 pixels a unit the panel from x 1 to
    // 3 and y 0 to 1 covers pixels 16 to 32 and 16 to 24.
    Thumbnails::RenderView(4, {1, 0}, target);
    EXPECT_EQ(Covered(), Bounds::FromMinMax({16, 16, 0}, {32, 24, 0}));
    ExpectStateRestored();
}

TEST_F(PortraitTest, ARigTurnsAFishWithItsFinsAndHidesItBetweenRenders) {
    auto fish = Build(species::RubyTetra);
    auto rig = CaptureRig::Create(fish->GetGameObject(), {}, fish, target);
    auto fins = rig->GetTargetSource();
    EXPECT_TRUE(fish->IsFrozen());
    EXPECT_TRUE(fish->Look().Skin().GetMaterial().IsKeywordEnabled(ShaderKeywords::FixedPose));
    // The rig leaves a margin: the length of the fish takes up the picture's side divided by 1.1.
    // After the turn by 90 degrees the same length is found in y.
    EXPECT_NEAR(Covered().Size().x, Side / 1.1f, 2);
    EXPECT_NEAR(Covered().center.x, Side / 2, 1);
    rig->Rotate({0, 0, 90});
    EXPECT_NEAR(Covered().Size().y, Side / 1.1f, 2);
    ExpectStateRestored();

    // The view is wide enough to take in the fish, so an empty picture means that the rig has
    // hidden it.
    Thumbnails::RenderView(20, {}, target);
    EXPECT_EQ(Covered(), Bounds());
    Object::Destroy(rig);
    RunFrames(3);
    EXPECT_FALSE(Alive(fish));
    EXPECT_FALSE(Alive(fins));
    EXPECT_TRUE(Alive(target));
}

TEST_F(PortraitTest, ARigFramesMeshesAroundTheOriginAndBonesAroundTheirMiddle) {
    auto rig = CaptureRig::Create(*Panel(1, -4, 3, 1), {}, nullptr, nullptr);
    // The corner farthest from the pivot is (3, -4), and the root of 9 + 16 is 5.
    EXPECT_NEAR(rig->FramingSize(), 5, 0.01f);
    EXPECT_EQ(rig->Width(), 1024);

    auto host = Panel(-1, -1, 1, 1);
    auto bone = New<GameObject>();
    bone->GetTransform().SetPosition({6, 8, 0});
    host->AddComponent<BoneChain>()->bones = {&bone->GetTransform()};
    // By the rule for meshes the panel alone would give about 1.41. The bone at (6, 8) makes the
    // frame larger, and the host itself is moved to the left to bring the middle of the bones into
    // view.
    EXPECT_NEAR(CaptureRig::Create(*host, {}, nullptr, target)->FramingSize(), 7, 0.01f);
    EXPECT_NEAR(host->GetTransform().Position().x, -4.2f, 0.01f);
}

TEST_F(PortraitTest, ALiveMeshIsDrawnInEveryFrame) {
    auto host = Panel(-1, -1, 1, 1);
    host->AddComponent<LiveMesh>();
    auto rig = CaptureRig::Create(*host, {}, nullptr, target);
    auto before = Covered().Size().x;
    rig->Rotate({0, 60, 0});
    // With a LiveMesh a turn does not redraw at once, so the old picture is still there. Two
    // frames later the panel shows cos 60 = 0.5 of its width.
    EXPECT_EQ(Covered().Size().x, before);
    RunFrames(2);
    EXPECT_NEAR(Covered().Size().x, before / 2, 2);
}

}

}
