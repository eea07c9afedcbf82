/*
 * Checks a camera's post effect at two levels: some tests only read back the settings its setters
 * store, others draw a small scene of stripes and a lamp and judge the pixels. The drawing tests
 * compare each picture with one taken before the effect was added, by way of small measures for
 * brightness, contrast and changed pixels. A table pairs a function that switches a feature on
 * with one that recognises its result, and a parameterised test runs each row and then looks for
 * the intermediate textures in the pool. A test that changes the camera's projection must take the
 * reference picture again first.
 */
#include "engine/assets/Texture3D.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/view/Light.h"
#include "engine/view/TemporaryTexture.h"
#include "engine/view/ViewTest.h"
#include "rendering/effects/HazeEffect.h"
#include "rendering/effects/PostEffect.h"
#include "rendering/effects/PostEffectIds.h"
#include "rendering/effects/PostEffectProfile.h"
#include "rendering/painting/TexturePainter.h"
#include "rendering/stock/EffectStock.h"
#include "support/SceneTest.h"

namespace game {
namespace {

using namespace engine;

// The settings are a reference into the effect, so a test sees what each setter stored without
// asking again. The effect has to be declared first, because the reference is bound to it.
struct PostEffectSettingsTest : SceneTest {
    Ref<PostEffect> effect = Add<PostEffect>();
    const PostEffectSettings& settings = effect->Settings();
};

TEST_F(PostEffectSettingsTest, ASetterStoresByItsRuleAndIgnoresAnUnchangedValue) {
    // Each value lies outside what is accepted and is corrected in its own way: 0 rises to 1, 1
    // rises to 2, 500 falls to 100, and -2 loses its sign.
    effect->SetFocusDownsample(0);
    effect->SetFocusIterations(1);
    effect->SetExposureMax(500);
    effect->SetBloomIntensity(-2);
    EXPECT_EQ(std::tuple(settings.FocusDownsample, settings.FocusIterations, settings.ExposureMax, settings.BloomIntensity),
              std::tuple(1, 2, 100, 2));

    // The rebuild clears the dirty flag, so the flag tells whether one of the three setters below
    // took its value for a change. An alpha that is off by a millionth still counts as equal.
    effect->Rebuild();
    effect->SetBloomIntensity(2);
    effect->SetBloomTint({1, 1, 1, 0.000001f});
    effect->SetFocusMode(PreparationHook::PreCull);
    EXPECT_FALSE(effect->IsDirty());
    // The stored maximum is 100. The setter compares 500 with it, finds a difference and marks the
    // effect dirty, although clamping yields 100 once more.
    effect->SetExposureMax(500);
    EXPECT_TRUE(effect->IsDirty()) << "the value is compared before it is clamped";
}

TEST_F(PostEffectSettingsTest, APresetHoldsUntilOneOfItsValuesIsEdited) {
    // Vibrance is 0 after this, so the 1.5 read further down can only come from the preset.
    effect->SetToneMode(ToneCurve::Filmic);
    EXPECT_EQ(settings.Vibrance, 0);
    effect->SetPreset(LookPreset::Strong);
    effect->Rebuild();
    EXPECT_EQ(std::pair(settings.SharpenAmount, settings.Vibrance), std::pair(4.75f, 1.5f));

    // Editing one value of the preset turns it into Custom. Otherwise the rebuild would write 4.75
    // over the 1 again.
    effect->SetSharpenAmount(1);
    effect->Rebuild();
    EXPECT_EQ(std::pair(settings.Preset, settings.SharpenAmount), std::pair(LookPreset::Custom, 1.0f));
}

TEST_F(PostEffectSettingsTest, TintModesAndTheLookupExcludeEachOther) {
    // Each switch turns off the one before it: the red tint ends the lookup, and the colour tint
    // ends the red tint. The colour tint also brings a vignette of its own, black with an alpha of
    // 32/255.
    effect->SetLookupEnabled(true);
    effect->SetRedTintEnabled(true);
    effect->SetColourTintEnabled(true);
    EXPECT_TRUE(settings.ColourTintEnabled && settings.VignetteEnabled && !settings.RedTintEnabled && !settings.LookupEnabled);
    EXPECT_EQ(settings.VignetteColour, Color(0, 0, 0, 32 / 255.0f));
    // The vignette that came with the colour tint leaves with it.
    effect->SetColourTintEnabled(false);
    EXPECT_FALSE(settings.VignetteEnabled);
    effect->SetRedTintEnabled(true);
    effect->SetLookupEnabled(true);
    EXPECT_FALSE(settings.RedTintEnabled);
}

TEST_F(PostEffectSettingsTest, AProfileCarriesTheLookButNotThePath) {
    // The path and the line view are set here only to show that they stay behind: the second
    // effect still reports Full and false.
    effect->SetMode(RenderPath::Reduced);
    effect->SetLineViewEnabled(true);
    effect->SetBloomThreshold(0.1f);
    auto profile = New<PostEffectProfile>();
    profile->CaptureFrom(*effect);
    // This goes straight into the profile, past the setter that switches the vignette on as well.
    // That side effect must therefore happen when the profile is applied.
    profile->settings.ColourTintEnabled = true;

    auto other = Add<PostEffect>();
    other->SetProfile(profile);
    auto& copied = other->Settings();
    EXPECT_EQ(std::pair(copied.BloomThreshold, copied.ShaftsDownsample), std::pair(0.1f, 2));
    EXPECT_EQ(std::tuple(copied.Mode, copied.LineViewEnabled, copied.Preset), std::tuple(RenderPath::Full, false, LookPreset::Custom));
    EXPECT_TRUE(copied.VignetteEnabled) << "the tint mode comes later";

    // An edit made while the effect is disabled does not last as long as a profile is set.
    // Enabling applies the profile again, and 0.9 gives way to 0.1.
    other->SetEnabled(false);
    other->SetBloomThreshold(0.9f);
    other->SetEnabled(true);
    EXPECT_EQ(copied.BloomThreshold, 0.1f);
}

TEST_F(PostEffectSettingsTest, APulseClosesAndOpensTheVignette) {
    effect->StartClosurePulse(0.5f, 1);
    // Two frames make 0.25 s, half of the 0.5 s that the closing takes. The closure is already at
    // 0.75 rather than 0.5, so the movement is eased: 1 - 0.5 * 0.5.
    world.RunFrames(2, 0.125f);
    EXPECT_FLOAT_EQ(settings.VignetteClosure, 0.75f);
    // After five frames, 0.625 s, the vignette is fully closed. Two more frames bring it back to
    // 0.75 on the way out, and after eleven, 1.375 s, it is exactly 0.
    world.RunFrames(3, 0.125f);
    EXPECT_FLOAT_EQ(settings.VignetteClosure, 1);
    world.RunFrames(2, 0.125f);
    EXPECT_FLOAT_EQ(settings.VignetteClosure, 0.75f);
    world.RunFrames(4, 0.125f);
    EXPECT_EQ(settings.VignetteClosure, 0);
}

TEST_F(PostEffectSettingsTest, AWorldThatDoesNotDrawMakesNoMaterial) {
    auto camera = Add<Camera>();
    // The fixture has already added an effect of its own, so two exist now. The one on the camera,
    // added last, is the instance even though it has never drawn and holds no material.
    auto onCamera = camera->GetGameObject().AddComponent<PostEffect>();
    world.RunFrames(2, 0.02f);
    EXPECT_FALSE(onCamera->GetMaterial());
    EXPECT_EQ(PostEffect::Instance(), onCamera);
}

/// Fine stripes, 10 from the camera in the lower half and 40 in the upper, and a lamp in the middle. The effect starts with all off.
struct PostEffectTest : ViewTest {
    static constexpr int Size = 48;
    // The lamp has a layer to itself so that a layer mask can select it without the stripes.
    static constexpr int LampLayer = 3;
    // The halves meet at row 24. Both sample rows keep well away from that edge, where a blur
    // would mix near and far.
    static constexpr int NearRow = 10;
    static constexpr int FarRow = 38;
    // A stripe is 1/12 of a unit wide, which is two pixels when 48 pixels show two units. Green
    // alternates between 0.2 and 0.25, so the contrast that a blur or a sharpening changes is 0.05
    // per edge.
    static constexpr auto Stripes = "vec4(vec3(0.3, 0.2, 0.15) + 0.05 * mod(floor(worldPosition.x * 12.0), 2.0), 1)";

    PostEffectTest() {
        graphics.ResizeScreen(Size, Size);
        // The camera stands at z = -10, so this sheet is 40 away. The last mesh, at z = 0, hides
        // its lower half from a distance of 10.
        AddMesh(Painted(Stripes), {0, 0, 30});
        // A colour of 4 is far brighter than the stripes, so a bloom threshold can separate the
        // two. The lamp covers six pixels each way, columns and rows 21 to 26.
        AddMesh(Flat({4, 4, 4}), {0, 0, -1}, Quad(-0.125f, -0.125f, 0.125f, 0.125f))->GetGameObject().SetLayer(LampLayer);
        AddMesh(Painted(Stripes), {}, Quad(-1, -1, 1, 0));
        EffectStock::RegisterTextures();
        // The reference has to be drawn before the component exists, because the effect starts
        // with values that change the picture.
        plain = DrawFrame();

        effect = camera->GetGameObject().AddComponent<PostEffect>();
        // From here each setting gets the value that leaves a pixel as it is: 0 for the amounts
        // that are added, 1 for contrast and brightness, which multiply.
        effect->SetSharpenAmount(0);
        effect->SetEdgeSmoothingStrength(0);
        effect->SetDitherStrength(0);
        effect->SetVibrance(0);
        effect->SetColourContrast(1);
        effect->SetBrightness(1);
        effect->SetBloomScreenRelative(true);
        effect->SetStreakScreenRelative(true);
    }

    // Only green is compared. Above 0 means brighter than without the effect, below 0 darker.
    float Gain(const Picture& picture, int x, int y) const { return picture.At(x, y).g - plain->At(x, y).g; }
    /// The contrast of the stripes in a row, as a fraction of what it is without the effect.
    float Contrast(const Picture& picture, int row) const {
        // Adds up the steps between neighbours from column 4 to column 16, which lies left of the
        // lamp and clear of the picture's border.
        auto sum = [row](const Picture& of) {
            auto total = 0.0f;
            for (int x = 4; x < 16; ++x) total += std::abs(of.At(x, row).g - of.At(x + 1, row).g);
            return total;
        };
        // Dividing by the plain picture makes 1 mean unchanged. The row must show stripes there,
        // or the divisor would be 0.
        return sum(picture) / sum(*plain);
    }
    // A pixel may differ by one step of an 8-bit channel without counting, since 1.1 / 255 lies
    // just above one step. Rounding on the way through the effect is thus not taken for a change.
    int CountChanged(const Picture& picture) const {
        int count = 0;
        for (int y = 0; y < Size; ++y)
            for (int x = 0; x < Size; ++x) count += !IsNear(picture.At(x, y), plain->At(x, y), 1.1f / 255);
        return count;
    }
    void FocusOnTheNearHalf() {
        effect->SetFocusEnabled(true);
        // The lower half is exactly at the focus distance of 10 and should stay sharp, while the
        // upper half at 40 is out of focus.
        effect->SetFocusDistance(10);
        effect->SetFocusDownsample(1);
        effect->SetFocusSize(60);
    }
    /// Whether the pool lends the texture again.
    static bool IsInPool(const Ref<RenderTexture>& texture) {
        // The loans are kept in the vector so that the pool cannot hand out the same texture
        // twice. Each turn therefore reaches a further texture of the same description, and after
        // 16 the search gives up.
        std::vector<TemporaryTexture> borrowed;
        while (borrowed.size() < 16)
            if (borrowed.emplace_back(texture->Descriptor()).Get() == texture) return true;
        return false;
    }

    // Optional because it can only be filled once the scene stands, and a test may replace it
    // after changing the camera.
    std::optional<Picture> plain;
    Ref<PostEffect> effect;
};

TEST_F(PostEffectTest, WithEverythingOffNoPixelChanges) {
    for (auto path : {RenderPath::Full, RenderPath::Reduced, RenderPath::Minimal}) {
        effect->SetMode(path);
        EXPECT_EQ(CountChanged(DrawFrame()), 0);
    }
    // The loop has left the effect on the minimal path, so these two switches are set there and
    // must have no influence.
    effect->SetBloomEnabled(true);
    effect->SetVignetteEnabled(true);
    EXPECT_EQ(CountChanged(DrawFrame()), 0) << "the minimal path has neither";
}

// The members are plain function pointers, so the lambdas in the table cannot capture anything and
// receive the fixture and the effect as arguments instead.
struct Section {
    const char* name;
    void (*switchOn)(PostEffectTest& test, PostEffect& effect);
    bool (*shows)(const PostEffectTest& test, const Picture& picture);
};

Ref<Texture> Filled(const Color& colour) {
    return TexturePainter::Paint(2, [&](Vector2) { return colour; });
}

/// Both exchange red and blue.
Ref<Texture> SwappingStrip() {
    // Two slices of 2 by 2 lie side by side. The parity of the column goes to blue, the slice to
    // red and the row to green, so the second column of the lower row is pure blue.
    return TexturePainter::Paint(4, 2, [](Vector2 uv) { return Color(uv.x > 0.5f, uv.y > 0.5f, float(int(uv.x * 4) % 2)); });
}
Ref<Texture> SwappingVolume() {
    std::vector<Color> cells;
    // The lowest bit of the index goes to blue and the highest to red: cell 1 becomes (0, 0, 1)
    // and cell 4 becomes (1, 0, 0).
    for (int cell = 0; cell < 8; ++cell) cells.emplace_back(float(cell >> 2), float(cell >> 1 & 1), float(cell & 1));
    auto volume = New<Texture3D>(2, 2, 2);
    volume->SetPixels(cells);
    return volume;
}

constexpr auto NearRow = PostEffectTest::NearRow;
constexpr auto FarRow = PostEffectTest::FarRow;

// Column 29 lies just outside the lamp, whose last column is 26. The comparison with the corner
// rules out a picture that merely became brighter everywhere.
bool LampGlows(const PostEffectTest& t, const Picture& p) { return t.Gain(p, 29, 24) > 0.05f && t.Gain(p, 29, 24) > 2 * t.Gain(p, 1, 1); }
bool OnlyFarIsBlurred(const PostEffectTest& t, const Picture& p) { return t.Contrast(p, NearRow) > 0.95f && t.Contrast(p, FarRow) < 0.4f; }
// The corner shows a dark stripe of (0.3, 0.2, 0.15), which reads backwards once red and blue are
// exchanged.
bool RedIsBlue(const PostEffectTest&, const Picture& p) { return IsNear(p.At(0, 0), {0.15f, 0.2f, 0.3f}); }
// Row 24 is the first above the edge where the distance jumps from 10 to 40, so the line is drawn
// there. Within the near half the distance is constant and nothing may darken.
bool StepIsOutlined(const PostEffectTest& t, const Picture& p) { return t.Gain(p, 8, 24) < -0.05f && t.Gain(p, 8, NearRow) > -0.01f; }
// With blocks of 8, columns 16 to 23 and rows 24 to 31 form one block, so its opposite corners
// match. Column 15 belongs to the next block and must differ.
bool IsPixelated(const PostEffectTest&, const Picture& p) { return p.At(16, 24) == p.At(23, 31) && p.At(23, 24) != p.At(15, 24); }

// clang-format off
const Section Sections[] = {
    {"Sharpening", [](auto&, auto& e) { e.SetSharpenAmount(6); }, [](auto& t, auto& p) { return t.Contrast(p, NearRow) > 1.05f; }},
    {"Vibrance",   [](auto&, auto& e) { e.SetVibrance(3); },      [](auto&, auto& p) { return p.At(0, 0).r - p.At(0, 0).b > 0.19f; }},
    {"Bloom",      [](auto&, auto& e) { e.SetBloomEnabled(true); }, LampGlows},
    {"CombinedBloom", [](auto&, auto& e) { e.SetBloomEnabled(true); e.SetBloomLevelCombine(true); e.SetBloomSteadyPrefilter(true); },
     LampGlows},
    {"ReducedBloom", [](auto&, auto& e) { e.SetMode(RenderPath::Reduced); e.SetBloomEnabled(true); }, LampGlows},
    {"GlowLayers",
     [](auto& t, auto& e) { e.SetBloomEnabled(true); e.SetBloomThreshold(0); e.SetBloomGlowLayers(LayerMask::Of({t.LampLayer})); },
     LampGlows},
    {"Streak",     [](auto&, auto& e) { e.SetStreakEnabled(true); },
     [](auto& t, auto& p) { return t.Gain(p, 36, 24) > 0.05f && t.Gain(p, 24, 36) < 0.01f; }},
    {"Dirt",
     [](auto&, auto& e) { e.SetDirtEnabled(true); e.SetDirtThreshold(0); e.SetDirtIntensity(5); e.SetDirtTexture(Filled({0, 1, 0})); },
     [](auto& t, auto& p) { return t.Gain(p, 36, 24) > 0.05f && p.At(36, 24).r < 0.36f; }},
    {"Focus",      [](auto& t, auto&) { t.FocusOnTheNearHalf(); }, OnlyFarIsBlurred},
    {"SplitFocus",
     [](auto& t, auto& e) { t.FocusOnTheNearHalf(); e.SetFocusSplitPath(true); e.SetFocusExtraBlur(true); }, OnlyFarIsBlurred},
    {"ReducedFocus", [](auto& t, auto& e) { e.SetMode(RenderPath::Reduced); t.FocusOnTheNearHalf(); e.SetFringeEnabled(true); },
     OnlyFarIsBlurred},
    {"SharpMask",  [](auto& t, auto& e) { t.FocusOnTheNearHalf(); e.SetFocusSharpMaskLayers(LayerMask::Of({0})); },
     [](auto& t, auto& p) { return t.Contrast(p, FarRow) > 0.95f; }},
    {"DepthMask",  [](auto& t, auto& e) {
         t.FocusOnTheNearHalf();
         e.SetFocusMasksEnabled(true);
         // This sheet is 10 away and covers row 38, but it writes no depth, so the row would be
         // blurred by the distance of 40 behind it. With the masks on, its tag makes it count and
         // the stripes stay sharp.
         t.AddMesh(t.Painted(t.Stripes, "@queue 3000\n@depth nowrite\n@tag Focus SeeThrough"), {}, t.Quad(-1, 0.3f, 1, 1));
     }, [](auto& t, auto& p) { return t.Contrast(p, FarRow) > 0.95f; }},
    {"Vignette",   [](auto&, auto& e) { e.SetVignetteEnabled(true); },
     [](auto& t, auto& p) { return t.Gain(p, 0, 0) < -0.05f && t.Gain(p, 28, 24) > -0.01f; }},
    {"MaskedVignette", [](auto&, auto& e) { e.SetVignetteEnabled(true); e.SetVignetteMask(Filled(Color::white)); },
     [](auto& t, auto& p) { return t.Gain(p, 28, 24) < -0.1f; }},
    {"Border",     [](auto&, auto& e) { e.SetMode(RenderPath::Minimal); e.SetBorderEnabled(true); e.SetBorderRectMode(true); },
     [](auto& t, auto& p) { return IsNear(p.At(24, 2), Color::black) && t.Gain(p, 1, 24) > -0.01f; }},
    {"LookupTexture", [](auto&, auto& e) { e.SetLookupEnabled(true); e.SetLookupTexture(SwappingStrip()); }, RedIsBlue},
    {"LookupVolume",  [](auto&, auto& e) { e.SetLookupEnabled(true); e.SetLookupVolume(SwappingVolume()); }, RedIsBlue},
    {"ColourTint", [](auto&, auto& e) { e.SetColourTintEnabled(true); },
     [](auto&, auto& p) { return p.At(30, 24).g > 1.5f * p.At(30, 24).r; }},
    {"Outline",    [](auto&, auto& e) { e.SetOutlineEnabled(true); }, StepIsOutlined},
    {"SoftOutline", [](auto&, auto& e) { e.SetOutlineEnabled(true); e.SetOutlineSeparatePass(true); }, StepIsOutlined},
    {"Exposure",   [](auto&, auto& e) { e.SetExposureEnabled(true); }, [](auto& t, auto& p) { return t.Gain(p, 0, 0) > 0.04f; }},
    {"LuminanceShift",
     [](auto&, auto& e) { e.SetMode(RenderPath::Reduced); e.SetLuminanceShiftEnabled(true); e.SetLuminanceShiftThreshold(1); },
     [](auto&, auto& p) { return p.At(0, 0).b > p.At(0, 0).r; }},
    {"BlurredCopy", [](auto&, auto& e) { e.SetBlurredCopyEnabled(true); e.SetBlurredCopyStrength(12); },
     [](auto& t, auto& p) { return t.Contrast(p, NearRow) < 0.3f; }},
    {"LineView",   [](auto&, auto& e) { e.SetBrightness(2); e.SetLineViewEnabled(true); e.SetLineViewVertical(true); },
     [](auto& t, auto& p) { return t.Gain(p, 33, 0) < 0.01f && t.Gain(p, 39, 0) > 0.15f; }},
    {"Pixelation", [](auto&, auto& e) { e.SetPixelSize(8); }, IsPixelated},
    {"PixelationByTarget", [](auto&, auto& e) { e.SetPixelSize(2); e.SetPixelateByTarget(true); },
     [](auto& t, auto& p) { return t.CountChanged(p) > 0 && p.At(20, 24) == p.At(21, 25); }},
};
// clang-format on

struct PostEffectSection : PostEffectTest, testing::WithParamInterface<Section> {};

TEST_P(PostEffectSection, ChangesWhatItShouldAndGivesItsTexturesBack) {
    GetParam().switchOn(*this, *effect);
    EXPECT_TRUE(GetParam().shows(*this, DrawFrame()));
    // A path that redirects the camera for a while must leave it without a target, as it was
    // before.
    EXPECT_FALSE(camera->targetTexture);

    using namespace PostEffectIds;
    // An intermediate texture may be published globally or only on the material, so both places
    // are searched. A missing texture is fine, since a row uses only some of them; one that is
    // found must be available in the pool again.
    for (auto id : {GlowTexture, DirtLight, FocusBuffer, MeasuredLuminance, TreatedFrame, BloomLevels[1]}) {
        for (auto& texture : {graphics.globals.GetTexture(id), effect->GetMaterial()->GetTexture(id)})
            EXPECT_TRUE(!texture || IsInPool(As<RenderTexture>(texture))) << id.Name();
    }
}

INSTANTIATE_TEST_SUITE_P(Each, PostEffectSection, testing::ValuesIn(Sections), [](auto& info) { return info.param.name; });

TEST_F(PostEffectTest, ShaftsFadeWhenTheirLightIsHidden) {
    // The perspective changes where the stripes fall, so the reference is drawn again. Against the
    // old one, Gain would report shifted stripes as light.
    camera->orthographic = false;
    plain = DrawFrame();
    // Turned halfway round the vertical axis, the light shines towards the camera.
    AddAt<Light>({})->GetTransform().SetEulerAngles({0, 180, 0});
    effect->SetShaftsEnabled(true);
    EXPECT_GT(Gain(DrawFrame(), 30, 24), 0.05f);

    // The sphere sits where the light is and hides it. The shafts fade over several frames instead
    // of vanishing, hence the eight drawn before the measurement.
    AddAt<SphereCollider>({});
    for (int frame = 0; frame < 8; ++frame) DrawFrame();
    EXPECT_LT(Gain(DrawFrame(), 30, 24), 0.01f);
}

TEST_F(PostEffectTest, TheFocusFollowsItsTargetOrARay) {
    // The distance is read from the material, which holds what the last drawn frame used, so a
    // frame has to be drawn before each reading.
    auto distanceAfterAFrame = [&] {
        DrawFrame();
        return effect->GetMaterial()->GetVector(PostEffectIds::FocusPlane).x;
    };
    auto target = AddAt<SphereCollider>({0, 0, 10});
    effect->SetFocusEnabled(true);
    effect->SetFocusTarget(&target->GetTransform());
    EXPECT_FLOAT_EQ(distanceAfterAFrame(), 20);
    // The target is now behind the camera, which stands at z = -10, and its position gives no
    // distance to focus on. A fixed part of the view range takes its place.
    target->GetTransform().SetPosition({0, 0, -50});
    EXPECT_FLOAT_EQ(distanceAfterAFrame(), 68) << "0.6 of the way to the far clip distance";

    // The ray meets the sphere's surface at 9.5, half a unit before its centre at 10, and the
    // offset of 2 makes it 11.5. The first sphere is behind the camera and out of the way.
    AddAt<SphereCollider>({});
    effect->SetFocusAutoFocus(true);
    effect->SetFocusAutoFocusOffset(2);
    DrawFrame();
    EXPECT_NEAR(effect->AutoFocusDistance(), 11.5f, 0.05f);
}

TEST_F(PostEffectTest, SharpeningFadesWhileTheCameraMoves) {
    auto amount = [&] { return effect->GetMaterial()->GetVector(PostEffectIds::Sharpening).x; };
    effect->SetSharpenAmount(4);
    DrawFrame();
    // One unit per frame of 0.02 s is fast enough to reach the full fade, which halves the amount
    // from 4 to 2. Ten frames at rest restore it exactly.
    for (int frame = 0; frame < 30; ++frame) {
        camera->GetTransform().SetPosition({float(frame), 0, 0});
        world.RunFrame(0.02f);
    }
    EXPECT_NEAR(amount(), 2, 0.01f);
    world.RunFrames(10, 0.02f);
    EXPECT_EQ(amount(), 4);
}

TEST_F(PostEffectTest, ASupersampledCaptureReachesTheCamerasOwnTarget) {
    int drawnWidth = 0;
    // The width is noted just before the camera renders, the moment at which the enlarged target
    // has to be in place.
    camera->GetGameObject().AddComponent<RenderHooks>([&](auto& call) {
        if (call == "pre-render") drawnWidth = camera->PixelWidth();
    });
    auto target = New<RenderTexture>(Size, Size, 24);
    camera->targetTexture = target;
    effect->SetSupersampleLevel(3);
    camera->Render();
    // Level 3 doubles each side, from 48 to 96. Afterwards the camera has its own target back, and
    // the reduced picture in it shows the same corner colour.
    EXPECT_EQ(drawnWidth, 2 * Size);
    EXPECT_EQ(camera->targetTexture, target);
    EXPECT_THAT(Picture(target).At(0, 0), LooksLike(plain->At(0, 0)));
}

TEST_F(PostEffectTest, AMissingShaderPassesThePictureThrough) {
    // Only the tools and the include files are copied, so the shaders of the effects themselves
    // cannot be found in this folder.
    std::filesystem::create_directories(folder.path / "shaders");
    std::filesystem::copy(Shader::Folder() / "tools", folder.path / "shaders/tools");
    std::filesystem::copy(Shader::Folder() / "include", folder.path / "shaders/include", std::filesystem::copy_options::recursive);
    world.application.dataPath = folder.path;
    effect->SetMode(RenderPath::Reduced);
    // Doubled brightness and haze from a distance of 1 would both be plain to see, so zero changed
    // pixels mean that both effects passed the picture on.
    effect->SetBrightness(2);
    camera->GetGameObject().AddComponent<HazeEffect>()->settings.distance = 1;
    EXPECT_EQ(CountChanged(DrawFrame()), 0);

    effect->SetMode(RenderPath::Full);
    EXPECT_GT(CountChanged(DrawFrame()), 0) << "that path's material is older";
}

TEST_F(PostEffectTest, APictureOfOnePixelWorksWithEverythingOn) {
    // At one pixel, each halving of a size would reach 0 if it were not kept at 1 or more.
    graphics.ResizeScreen(1, 1);
    effect->SetProfile(EffectStock::CreateProfile(EffectLook::Dive));
    // The switches share one signature, so pointers to them can be called in a loop. The zero line
    // width set further down is a further extreme.
    for (auto on : {&PostEffect::SetBloomEnabled, &PostEffect::SetStreakEnabled, &PostEffect::SetDirtEnabled, &PostEffect::SetFocusEnabled,
                    &PostEffect::SetFocusMasksEnabled, &PostEffect::SetExposureEnabled, &PostEffect::SetOutlineEnabled,
                    &PostEffect::SetOutlineSeparatePass, &PostEffect::SetLineViewEnabled, &PostEffect::SetBlurredCopyEnabled})
        (*effect.*on)(true);
    effect->SetStreakScreenRelative(true);
    effect->SetPixelSize(4);
    effect->SetLineViewWidth(0);
    EXPECT_GT(DrawFrame().Center().g, 0.3f);
}

TEST_F(PostEffectTest, HazeBlursOnlyWhatIsFar) {
    // With the post effect disabled, only the haze can change the picture. Its default settings
    // must leave the picture alone, and with the ones below only the half at 40 blurs.
    effect->SetEnabled(false);
    auto haze = camera->GetGameObject().AddComponent<HazeEffect>();
    EXPECT_EQ(CountChanged(DrawFrame()), 0);
    haze->settings = {.distance = 40, .range = 20, .spread = 30};
    EXPECT_TRUE(OnlyFarIsBlurred(*this, DrawFrame()));
}

}
}
