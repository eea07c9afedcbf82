/*
 * Renders small scenes of quads and compares pixels with colours worked out by hand, for lights,
 * fog, sky, reflection probes and projectors. The fixture starts without ambient light, so
 * whatever brightens a lit surface was put there by the test. A test usually draws a frame,
 * changes one property of a light, probe, projector or camera and draws again, so each expectation
 * depends on the state that the lines above it have left behind.
 */
#include "ViewTest.h"
#include "engine/view/Light.h"
#include "engine/view/Projector.h"
#include "engine/view/ReflectionProbe.h"

namespace engine {
namespace {

struct SceneLight : ViewTest {
    SceneLight() { settings.ambientLight = Color::black; }

    static Ref<Light> AddLight(const Color& color, float intensity) {
        auto light = AddAt<Light>({});
        light->color = color;
        light->intensity = intensity;
        return light;
    }
    /// Returns a rendered probe that shows one colour in every direction.
    static Ref<ReflectionProbe> AddProbe(const Vector3& position, const Color& color) {
        auto probe = AddAt<ReflectionProbe>(position);
        // With an empty culling mask the probe draws no objects, so its background colour fills
        // the whole cube and four pixels a side are enough.
        probe->resolution = 4;
        probe->cullingMask = {};
        probe->backgroundColor = color;
        probe->RenderProbe();
        return probe;
    }
    // With both values at 1 the surface shows its reflection alone: a red probe of intensity 0.5
    // gives (0.5, 0, 0) even under yellow ambient light.
    static Ref<Material> Chrome() {
        auto material = Lit();
        material->SetFloat("gloss", 1);
        material->SetFloat("reflectivity", 1);
        return material;
    }
};

TEST_F(SceneLight, IsTheStrongestDirectionalLightOfTheLayer) {
    // The two quads meet at x = 0, so the left half of the screen shows layer 0 and the right half
    // layer 2.
    AddMesh(Lit(), {-1, 0, 0});
    AddMesh(Lit(), {1, 0, 0})->GetGameObject().SetLayer(2);
    settings.ambientLight = {0, 0, 0.25f};
    EXPECT_THAT(DrawFrame().Center(), LooksLike(settings.ambientLight));

    AddLight(Red, 0.5f);
    // The spot light and the disabled one would win with their intensity of 9 if they took part in
    // the choice.
    AddLight(Color::white, 9)->type = LightType::Spot;
    AddLight(Color::white, 9)->SetEnabled(false);
    auto slanted = AddLight(Green, 1.5f);
    slanted->cullingMask = LayerMask::Of({2});
    // Tilted by 60 degrees, the light arrives with cos 60 = 0.5, which makes green 1.5 * 0.5 =
    // 0.75. Red is absent on the right because the lights are not added up.
    slanted->GetTransform().SetEulerAngles({60, 0, 0});
    auto picture = DrawFrame();
    EXPECT_THAT(picture.At(8, 16), LooksLike(Color(0.5f, 0, 0.25f)));
    EXPECT_THAT(picture.At(24, 16), LooksLike(Color(0, 0.75f, 0.25f)));
}

TEST_F(SceneLight, MeetsTheTrueNormalOfAStretchedAndMirroredMesh) {
    auto slope = Quad();
    slope->SetVertices(std::vector<Vector3>{{-1, -1, -1}, {-1, 1, 1}, {1, 1, 1}, {1, -1, -1}});
    slope->RecalculateNormals();
    // The scale turns the plane z = y into 3y = 4z, whose normal (0, 3, -4) / 5 meets the light
    // with 0.8. A normal scaled like a position would be (0, 4, -3) / 5 and give 0.6.
    AddMesh(Lit(), {}, slope)->GetTransform().SetLocalScale({-1, 4, 3});
    AddLight(Red, 1);
    EXPECT_THAT(DrawFrame().Center(), LooksLike(Color(0.8f, 0, 0)));
}

TEST_F(SceneLight, FogGrowsWithDistanceAndIsReadAfterThePreRenderCalls) {
    settings = {.ambientLight = Red, .fog = true, .fogColor = Blue, .fogStartDistance = 20, .fogEndDistance = 60};
    auto wall = AddMesh(Lit());
    // The camera stands at z = -10, hence the subtraction below. At distance 30 the fog is (30 -
    // 20) / (60 - 20) = 0.25; before the start and beyond the end it stays at 0 and 1.
    for (auto [distance, fog] : {std::pair(10.0f, 0.0f), {30.0f, 0.25f}, {80.0f, 1.0f}}) {
        wall->GetTransform().SetPosition({0, 0, distance - 10});
        EXPECT_THAT(DrawFrame().Center(), LooksLike(Color::Lerp(Red, Blue, fog)));
    }
    // The wall is still at distance 80, where fog would paint it blue. Every other call switches
    // the fog on, so red appears only if the settings are read between pre-render and the next
    // call.
    camera->GetGameObject().AddComponent<RenderHooks>([&](auto& call) { settings.fog = call != "pre-render"; });
    EXPECT_THAT(DrawFrame().Center(), LooksLike(Red));
}

TEST_F(SceneLight, TheSkySurroundsTheEyeBehindEverything) {
    settings.skybox = Painted("vec4(normalize(worldPosition) * 0.5 + 0.5, 1)");
    camera->orthographic = false;
    camera->fieldOfView = 20;
    camera->nearClipPlane = 5;
    // A direction d has the colour (d + 1) / 2, so right is (1, 0.5, 0.5). Forward comes last and
    // leaves the camera facing the quad that is added below.
    for (auto direction : {Vector3::right, Vector3::left, Vector3::up, Vector3::down, Vector3::back, Vector3::forward}) {
        camera->GetTransform().SetRotation(Quaternion::FromToRotation(Vector3::forward, direction));
        auto color = (direction + Vector3::one) / 2;
        EXPECT_THAT(DrawFrame().Center(), LooksLike(Color(color.x, color.y, color.z)));
    }
    // The quad is 99.9 units away, just inside the far plane at 100, and fills the right half of
    // the view at 20 degrees. The sky must not hide it there, nor leave black gaps at 150 degrees.
    AddMesh(Flat(Red), {0, 0, 89.9f}, Quad(0, -50, 50, 50));
    camera->fieldOfView = 150;
    EXPECT_EQ(DrawFrame().Share(Color::black), 0);
    camera->fieldOfView = 20;
    EXPECT_EQ(DrawFrame().Share(Red), 0.5f);
    camera->clearFlags = CameraClearFlags::SolidColor;
    EXPECT_EQ(DrawFrame().Share(Color::black), 0.5f);
}

TEST_F(SceneLight, AProbeShowsEachDirectionWhereItLies) {
    // Six walls face the probe; each point of them has its direction from the probe as its colour.
    auto wall = Painted("vec4(normalize(worldPosition - vec3(0, 0, 2)) * 0.5 + 0.5, 1)");
    auto axes = {Vector3::right, Vector3::left, Vector3::up, Vector3::down, Vector3::back, Vector3::forward};
    auto probe = AddAt<ReflectionProbe>({0, 0, 2});
    for (auto axis : axes) {
        // Six quads, each two units wide and one unit from the probe, close a cube around it.
        auto renderer = AddMesh(wall, probe->GetTransform().Position() + axis);
        renderer->GetTransform().SetRotation(Quaternion::FromToRotation(Vector3::forward, axis));
        renderer->GetGameObject().SetLayer(1);
    }
    probe->cullingMask = LayerMask::Of({1});
    probe->resolution = 32;
    auto rootCount = world.RootObjects().size();
    EXPECT_TRUE(probe->IsFinishedRendering(probe->RenderProbe()));
    EXPECT_EQ(world.RootObjects().size(), rootCount);

    auto sample = Painted("vec4(Reflection(direction.xyz, 1), 1)", "@include Lit.glsl\n@property vec4 direction");
    AddMesh(sample);
    for (auto axis : axes) {
        // The unequal offsets lead away from the centre of the face, so a mirrored or turned face
        // would give another colour.
        auto direction = (axis * 2 + Vector3(0.3f, 0.5f, 0.7f)).Normalized();
        sample->SetVector("direction", Vector4(direction));
        auto color = (direction + Vector3::one) / 2;
        EXPECT_THAT(DrawFrame().Center(), LooksLike(Color(color.x, color.y, color.z)));
    }
}

TEST_F(SceneLight, ARendererReflectsTheBestProbeThatReachesIt) {
    settings.ambientLight = Yellow;
    auto renderer = AddMesh(Chrome());
    auto reflects = [&](const Color& color) { return IsNear(DrawFrame().Center(), color); };
    auto outOfReach = AddProbe({20, 0, 0}, Blue);
    AddAt<ReflectionProbe>({});   // never rendered
    // One probe is too far away and the other has no picture yet, so the ambient colour takes
    // their place.
    EXPECT_TRUE(reflects(Yellow));

    auto farther = AddProbe({3, 0, 0}, Green);
    auto nearer = AddProbe({-2, 0, 0}, Red);
    nearer->intensity = 0.5f;
    EXPECT_TRUE(reflects({0.5f, 0, 0}));
    // Importance outranks distance: green at 3 units now beats red at 2.
    farther->importance = 10;
    EXPECT_TRUE(reflects(Green));
    farther->size = {};
    EXPECT_TRUE(reflects({0.5f, 0, 0}));
    // With an anchor, the probe is chosen for the anchor's position at x = 20 and no longer for
    // the renderer's.
    renderer->probeAnchor = &outOfReach->GetTransform();
    EXPECT_TRUE(reflects(Blue));
    renderer->reflectionProbeUsage = ReflectionProbeUsage::Off;
    EXPECT_TRUE(reflects(Yellow));
}

TEST_F(SceneLight, AProbeFreesItsOwnCubeButNotOneThatItWasGiven) {
    auto probe = AddProbe({}, Red);
    auto own = probe->GetTexture();
    auto given = New<RenderTexture>(RenderTextureDescriptor{.width = 4, .height = 4, .dimension = TextureDimension::Cube});
    probe->backgroundColor = Green;
    // From here on the probe shows the given cube, so the chrome quad turns green and not red.
    probe->RenderProbe(given);
    AddMesh(Chrome());
    EXPECT_THAT(DrawFrame().Center(), LooksLike(Green));
    EXPECT_THROW(probe->RenderProbe(New<RenderTexture>(4, 4, 0)), game::ArgumentError);

    Object::DestroyImmediate(&probe->GetGameObject());
    EXPECT_FALSE(own->GetDeviceCopy());
    EXPECT_TRUE(given->GetDeviceCopy());
}

TEST_F(SceneLight, AProjectorDarkensOpaqueSurfacesInItsBoxOnce) {
    auto projector = AddAt<Projector>({0, 0.5f, -3});
    // The box spans x from -1 to 1 and y from 0 to 1, and ends at z = -3 + 5 = 2. It therefore
    // holds the upper half of the floor until that moves to z = 3.
    projector->orthographicSize = 0.5f;
    projector->aspectRatio = 2;
    projector->farClipPlane = 5;
    // The blend multiplies the picture, alpha included, by 1 - 0.5 inside the box and by 1
    // outside.
    projector->material = Painted("vec4(0, 0, 0, IsInProjector(ProjectorPoint(worldPosition)) ? 0.5 : 0)",
                                  "@include Projector.glsl\n@blend Zero OneMinusSrcAlpha\n@depth nowrite");
    auto floor = AddMesh(Flat(Red));
    // The second material draws the same surface again. A projector that was applied once for each
    // material would darken red to 0.25.
    floor->sharedMaterials.push_back(Flat(Red));
    auto shaded = [&] { return DrawFrame().Share({0.5f, 0, 0, 0.5f}); };
    EXPECT_EQ(shaded(), 0.5f);
    EXPECT_THAT(Picture::OfScreen().At(16, 8), LooksLike(Red));

    projector->ignoreLayers = LayerMask::Of({0});
    EXPECT_EQ(shaded(), 0);
    projector->ignoreLayers = {};
    floor->GetTransform().SetPosition({0, 0, 3});
    EXPECT_EQ(shaded(), 0);
    floor->GetTransform().SetPosition({});
    projector->GetGameObject().SetLayer(1);
    camera->cullingMask = LayerMask::Of({0});
    EXPECT_EQ(shaded(), 0);
}

}
}
