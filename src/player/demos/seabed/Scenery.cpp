/*
 * Fills the world with the seabed's surroundings and leaves some results in places that other code
 * reads by name. `Build` runs the steps in turn: water and sun set global shader values and the
 * render settings, then the sand, stones, grass, bubbles and view follow as objects. Whatever
 * stands on the ground gets its height from `OnSand`, so that it follows the dunes. Stones and
 * tufts draw from the shared `Random` state, so the order of the steps decides what a given seed
 * looks like; a draw added early shifts all later ones.
 */
#include "player/demos/seabed/Scenery.h"
#include "engine/assets/RenderTexture.h"
#include "engine/audio/AudioListener.h"
#include "engine/effects/ParticleSystem.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/TerrainCollider.h"
#include "engine/scene/Random.h"
#include "engine/view/Camera.h"
#include "engine/view/Light.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/MeshRenderer.h"
#include "engine/view/RenderSettings.h"
#include "player/demos/seabed/OrbitView.h"
#include "player/demos/seabed/SeabedShapes.h"

namespace game::Scenery {

using namespace engine;
using SeabedShapes::OnSand;

namespace {

/// Bubbles have a layer of their own, so that they cast no shade.
constexpr int BubbleLayer = 1;

/// The passes of the shader that computes the textures.
enum class TexturePass { Patterns, Bubble };

/// A place on the sand, and the radius or height of what stands there.
struct Spot {
    float x;
    float z;
    float size;
};
// clang-format off
constexpr Spot Boulders[] = {
    {-5.2f, 3.0f, 2.5f}, {-2.7f, 1.2f, 1.35f}, {-5.0f, -0.4f, 1.0f}, {-8.6f, 5.5f, 2.2f},   // the group on the left
    {5.6f, 4.0f, 1.4f},  {7.4f, 5.0f, 1.0f},   {4.4f, 2.9f, 0.6f},                          // the one on the right
    {3, 19, 2.0f},       {14, 18, 3.8f},       {-12, 19, 4.2f},      {-5, 26, 3.0f},        // in the distance
    {-19, 4, 3.0f},      {19, 2, 2.6f},        {-24, 16, 3.2f}};                            // seen when the view turns
constexpr Spot Tufts[] = {
    {-7.6f, 2.2f, 6.5f}, {-6.2f, 6.5f, 7.5f}, {-3.2f, 5.2f, 5.2f}, {-6.3f, -1.2f, 2.6f}, {-1.6f, 3.6f, 2.2f},
    {7.6f, 3.0f, 4.6f},  {6.4f, 6.6f, 4.0f},  {9.2f, 6.0f, 6.0f},  {3.9f, 4.6f, 1.6f},
    {6, 17, 4.0f},       {10, 14, 6.0f},      {-7, 16, 6.5f},      {0, 22, 4.5f}};
// clang-format on

Ref<GameObject> AddMesh(const Ref<Mesh>& mesh, const Ref<Material>& material) {
    auto object = New<GameObject>();
    object->AddComponent<MeshFilter>(mesh);
    object->AddComponent<MeshRenderer>()->SetSharedMaterial(material);
    return object;
}

// Needs no source picture: the blit runs one pass of the shader over the whole target, and the
// pass computes each pixel. This happens once, when the scene is built.
Ref<RenderTexture> ComputeTexture(TexturePass pass, int side) {
    auto texture = New<RenderTexture>(
        RenderTextureDescriptor{.width = side, .height = side, .format = RenderTextureFormat::ARGBHalf, .useMipMap = true});
    texture->filterMode = FilterMode::Trilinear;
    texture->wrapMode = TextureWrapMode::Repeat;
    // The enum value serves as the pass number, so the order of `TexturePass` must match the order
    // of the passes in the shader.
    Graphics::Blit(nullptr, texture, New<Material>(Shader::Find("demo/Textures")), int(pass));
    return texture;
}

void AddWater() {
    GraphicsSystem::Current().globals.SetTexture("patterns", ComputeTexture(TexturePass::Patterns, 1024));
    // The fog also hides where the sand ends. Its rim is 60 from the middle, and the eye starts
    // 9.5 from it, so that the nearest edge is 50.5 away, beyond the end of the fog at 48.
    RenderSettings::Current() = {.ambientLight = {0.25f, 0.46f, 0.56f},
                                 .fog = true,
                                 .fogColor = {0.05f, 0.42f, 0.52f},
                                 .fogStartDistance = 6,
                                 .fogEndDistance = 48,
                                 .skybox = New<Material>(Shader::Find("demo/OpenWater"))};
}

/// The sun carries a camera, whose picture of heights tells the shaders what lies in the shade.
void AddSun() {
    auto sun = New<GameObject>("Sun");
    // Place and direction come first, because the matrix for the shaders is computed from them
    // once, at the end of this function. Moving the sun later would leave that matrix behind.
    sun->GetTransform().SetPosition({10, 28, 12});
    sun->GetTransform().LookAt({0, 2, 4});
    sun->AddComponent<Light>()->color = {0.88f, 0.84f, 0.68f};

    auto camera = sun->AddComponent<Camera>();
    camera->orthographic = true;
    camera->orthographicSize = 20;
    // A low depth makes this camera draw before the eye's, so that the heights are ready when the
    // visible picture needs them.
    camera->depth = -1;
    camera->cullingMask = ~LayerMask::Of({BubbleLayer});
    camera->clearFlags = CameraClearFlags::SolidColor;
    // One float a pixel holds the height, and the 24 bits of depth let the surface nearest to the
    // sun win.
    camera->targetTexture = New<RenderTexture>(1536, 1536, 24, RenderTextureFormat::RFloat);
    camera->SetReplacementShader(Shader::Find("demo/Height"), "");
    auto& globals = GraphicsSystem::Current().globals;
    globals.SetTexture("heights", camera->targetTexture);
    // The size, the projection and the target must be set by now, as they shape the projection
    // matrix.
    globals.SetMatrix("worldToHeights", camera->ProjectionMatrix() * camera->WorldToCameraMatrix());
}

void AddSand() {
    auto material = Painted({0.95f, 0.84f, 0.7f});
    material->EnableKeyword("SAND");
    AddMesh(SeabedShapes::Sand(), material);
    auto terrain = New<GameObject>("Terrain");
    // The height field starts at its own corner while the visible mesh is centred, so it moves by
    // (-60, 0, -60) to lie under the mesh.
    terrain->GetTransform().SetPosition(Vector3(-1, 0, -1) * SeabedShapes::SandSide / 2);
    terrain->AddComponent<TerrainCollider>()->SetTerrainData(SeabedShapes::SandTerrain());
}

/// Each boulder has pebbles strewn around its foot.
void AddBoulders() {
    for (auto [x, z, radius] : Boulders) {
        auto tint = Color::Lerp({0.48f, 0.5f, 0.52f}, {0.66f, 0.56f, 0.46f}, Random::Value());
        // The centre is only 0.3 of the radius above the sand, while the stone reaches about 0.55
        // to 0.8 of it downwards, so the foot is buried. A radius of 2.5 puts the centre at 0.75.
        AddStone(OnSand(x, z) + Vector3::up * (0.3f * radius), radius, tint);
        for (int i = 0; i < 12; ++i) {
            // The circle begins at the boulder's centre, so some pebbles end up beneath it. For a
            // radius of 2.5 they spread up to 4.3 away.
            auto offset = Random::InsideUnitCircle() * (radius + 1.8f);
            AddStone(OnSand(x + offset.x, z + offset.y) + Vector3::up * 0.04f, Random::Range(0.07f, 0.22f), PebbleColor(i));
        }
    }
}

void AddBubbles(const Vector3& source, const Ref<Material>& material) {
    auto object = New<GameObject>("Bubbles");
    object->SetLayer(BubbleLayer);
    // Turns the forward axis of the emitter upwards, so that the bubbles rise.
    object->GetTransform().SetPositionAndRotation(source, Quaternion::LookRotation(Vector3::up, Vector3::back));
    auto bubbles = object->AddComponent<ParticleSystem>();
    bubbles->SetSharedMaterial(material);
    bubbles->main = {.startLifetime = 8, .startSpeed = {0.9f, 1.7f}, .startSize = {0.04f, 0.22f}, .fadeOut = 0.2f};
    bubbles->emission.rateOverTime = 12;
    bubbles->shape.radius = 0.08f;
    bubbles->shape.angle = 5;
    // Runs for one whole lifetime in advance, so that the column is full in the first frame: 12 a
    // second for 8 seconds make about 96 bubbles. It has to follow the settings above.
    bubbles->Simulate(8);
}

void AddView() {
    auto pivot = New<GameObject>("View");
    pivot->GetTransform().SetPosition({0, 3.6f, 0});
    pivot->AddComponent<OrbitView>();
    // The eye hangs on the pivot, 9.5 behind it, so turning the pivot swings the eye around the
    // middle of the scene.
    auto eye = New<GameObject>("Eye", &pivot->GetTransform());
    eye->GetTransform().SetLocalPositionAndRotation({0, 0.9f, -9.5f}, Quaternion::Euler(3, 0, 0));
    eye->AddComponent<Camera>()->fieldOfView = 44;
    eye->AddComponent<AudioListener>();
}

}

// Each call makes a new material, so a caller may set more on the result, as the sand and the
// grass do, without changing other objects.
Ref<Material> Painted(const Color& tint, float gloss) {
    auto material = New<Material>(Shader::Find("demo/Seabed"));
    material->SetColor("tint", tint);
    material->SetFloat("gloss", gloss);
    return material;
}

Color PebbleColor(int index) {
    constexpr Color Colors[] = {{0.86f, 0.45f, 0.3f},  {0.5f, 0.56f, 0.64f},  {0.95f, 0.9f, 0.8f}, {0.85f, 0.64f, 0.32f},
                                {0.36f, 0.35f, 0.36f}, {0.68f, 0.46f, 0.46f}, {0.5f, 0.6f, 0.5f}};
    // `std::size` makes the modulo unsigned, so each index lands inside the table. Index 7 gives
    // the first colour again and 11 the fifth.
    return Colors[index % std::size(Colors)];
}

Ref<GameObject> AddStone(const Vector3& position, float radius, const Color& tint) {
    constexpr int HullRings = 8;
    // Height gets the smallest factor, so stones lie flat. The braces fix the order of the three
    // draws from left to right; as arguments in parentheses they could come in another order with
    // another compiler.
    auto size = Vector3{Random::Range(0.95f, 1.3f), Random::Range(0.55f, 0.8f), Random::Range(0.8f, 1.0f)} * radius;
    // Both meshes below get this seed, and with it the same cuts, so the hull is the visible stone
    // at 0.88 of its size.
    auto seed = std::uint64_t(Random::Range(0, 1 << 30));
    // Larger stones get finer meshes, up to a limit: a pebble of 0.15 has 8 + 4 = 12 rings, and
    // from a radius of 1.2 on it stays at 44.
    auto stone = AddMesh(SeabedShapes::Stone(size, seed, HullRings + int(30 * std::min(radius, 1.2f))), Painted(tint, 0.15f));
    stone->GetTransform().SetPositionAndRotation(position, Quaternion::Euler(0, Random::Range(0.0f, 360.0f), 0));
    auto hull = stone->AddComponent<MeshCollider>();
    hull->SetSharedMesh(SeabedShapes::Stone(size * 0.88f, seed, HullRings));   // smaller, so that it beds into the sand
    hull->SetConvex(true);
    return stone;
}

void Build() {
    AddWater();
    AddSun();
    AddSand();
    AddBoulders();
    auto leaves = Painted({0.52f, 0.68f, 0.46f});
    leaves->SetFloat("translucency", 0.8f);
    // The blades are already in world space, so the objects stay at the origin. All tufts share
    // one material.
    for (auto [x, z, height] : Tufts) AddMesh(SeabedShapes::Grass(x, z, height), leaves);
    auto bubble = New<Material>(Shader::Find("water/Particles"));
    bubble->SetMainTexture(ComputeTexture(TexturePass::Bubble, 64));
    AddBubbles(OnSand(3.4f, 2.6f), bubble);
    AddBubbles(OnSand(-1.8f, 9), bubble);
    AddView();
}

}
