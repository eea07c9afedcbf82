/*
 * Builds the pieces that are drawn around a dive site. `BuildSurface` lays the water surface, sets
 * its waves and then has `AddMirror` give it a backdrop and a reflection, while `BuildShell` adds
 * the four side walls. Each piece goes through `AddPiece`, which hangs an object under the host
 * and notes it with its mesh and material in `owned_`. `UpdateShell` switches the walls on and off
 * by the viewer's place, and `Release` destroys what `owned_` holds.
 */
#include "dives/DiveEnclosure.h"
#include "dives/DiveSiteSceneHost.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/MeshRenderer.h"
#include "rendering/ShaderNames.h"
#include "world/glass/ReflectionSurface.h"
#include "world/glass/ShellPiece.h"
#include "world/hosts/furnishing/SceneSettings.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

constexpr float ShellReach = 50;

struct WaveFacts {
    float frequency;
    float distortion;
};
constexpr WaveFacts UsualWaves{.frequency = 0.0015f, .distortion = 12};
constexpr WaveFacts AlternateWaves{.frequency = 0.004f, .distortion = 20};

// Over the two rings of `CornersOf`. All face inwards.
constexpr std::int32_t SideTriangles[] = {0, 1, 5, 0, 5, 4, 1, 2, 6, 1, 6, 5, 2, 3, 7, 2, 7, 6, 3, 0, 4, 3, 4, 7};
constexpr std::int32_t FloorTriangles[] = {0, 2, 1, 0, 3, 2};
/// Over one ring, facing down.
constexpr std::int32_t SurfaceTriangles[] = {0, 1, 2, 0, 2, 3};
// Follows the order of `CornersOf`: v is 0 along the bottom ring and 1 along the top. u alternates
// from corner to corner, so that four sides can share eight vertices and each still spans the full
// width of the texture, with neighbours mirrored.
constexpr Vector2 ShellUVs[] = {{0, 0}, {1, 0}, {0, 0}, {1, 0}, {0, 1}, {1, 1}, {0, 1}, {1, 1}};

std::vector<Vector3> RingOf(const Bounds& box, float y) {
    auto min = box.Min();
    auto max = box.Max();
    return {{min.x, y, min.z}, {max.x, y, min.z}, {max.x, y, max.z}, {min.x, y, max.z}};
}

/// The bottom ring, then the top ring.
std::vector<Vector3> CornersOf(const Bounds& box) {
    auto corners = RingOf(box, box.Min().y);
    std::ranges::copy(RingOf(box, box.Max().y), std::back_inserter(corners));
    return corners;
}

Ref<Mesh> MeshOf(std::span<const Vector3> vertices, std::span<const std::int32_t> triangles) {
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetTriangles(triangles);
    return mesh;
}

/// A box without a lid.
Ref<Mesh> BasinOf(const Bounds& box) {
    std::vector<std::int32_t> triangles(std::begin(SideTriangles), std::end(SideTriangles));
    std::ranges::copy(FloorTriangles, std::back_inserter(triangles));
    return MeshOf(CornersOf(box), triangles);
}

}

DiveEnclosure::DiveEnclosure(DiveSiteSceneHost& host) : host_(host) {}

DiveEnclosure::~DiveEnclosure() = default;

void DiveEnclosure::BuildSurface(float height) {
    auto mesh = MeshOf(RingOf(host_.GetGroundBounds(), 0), SurfaceTriangles);
    surface_ = AddPiece("Water surface", host_.GetWorld().Layers().waterLayer, mesh, Shaders::DiveSurface);
    surface_->GetTransform().SetPosition({0, height, 0});

    auto material = surface_->SharedMaterial();
    auto& waves = host_.IsAlternateSetup() ? AlternateWaves : UsualWaves;
    material->SetTexture(ShaderProperties::WaveTexture, host_.GetTemplate().surfaceTexture);
    material->SetFloat(ShaderProperties::WaveFrequency, waves.frequency);
    material->SetFloat(ShaderProperties::WaveDistortion, waves.distortion);
    // Has to come after `surface_` is set, as the reflection is attached to it.
    AddMirror();
}

void DiveEnclosure::AddMirror() {
    auto& world = host_.GetWorld();
    auto& layers = world.Layers();
    // The mirror's camera clears no colour, like the diver's, and doesn't have the diver's backdrop before it.
    AddPiece("Mirrored backdrop", layers.mirrorCopyLayer, BasinOf(host_.GetGroundBounds()), Shaders::OpenWater);
    // The backdrop's layer is added to the usual reflected ones so that the mirror draws it. The
    // normal points down because the surface is seen from below.
    ReflectionSetup setup{
        .cullingMask = layers.ReflectionMask() | LayerMask::Of({layers.mirrorCopyLayer}),
        .normal = Vector3::down,
        .reach = 2 * host_.GetSurfaceHeight(),
        .view = MirrorView::FarRay,
    };
    world.Reflections().RegisterReflectionSurface(ReflectionSurface::AddTo(*surface_, world, std::move(setup)));
}

void DiveEnclosure::BuildShell() {
    auto mesh = MeshOf(CornersOf(host_.GetVolumeBounds()), SideTriangles);
    mesh->SetUVs(0, ShellUVs);
    shell_ = AddPiece("Shell", host_.GetWorld().Layers().roomLayer, mesh, Shaders::DiveShell);
    shell_->GetGameObject().isStatic = true;
}

Ref<MeshRenderer> DiveEnclosure::AddPiece(const char* name, int layer, const Ref<Mesh>& mesh, const char* shader) {
    auto object = New<GameObject>(name, &host_.GetTransform());
    auto material = New<Material>(Shader::Find(shader));
    owned_.insert(owned_.end(), {object, mesh, material});
    object->SetLayer(layer);
    object->AddComponent<MeshFilter>(mesh);
    return AddPlainRenderer(*object, {material});
}

void DiveEnclosure::UpdateShell(const Vector3& viewer) {
    if (!Alive(shell_)) return;
    auto volume = host_.GetVolumeBounds();
    // Takes the nearer wall on each axis; the depth is ignored below. With walls at -500 and 500,
    // a viewer at x = 460 has 960 and 40 to go, so 40 counts and the shell shows. Beyond a wall
    // the distance is negative, which shows it too.
    auto toWalls = Vector3::Min(viewer - volume.Min(), volume.Max() - viewer);
    shell_->GetGameObject().SetActive(std::min(toWalls.x, toWalls.z) <= ShellReach);
}

void DiveEnclosure::Release() {
    surface_ = {};
    shell_ = {};
    // The list is emptied before the destroying begins, so a second call finds nothing.
    for (auto& object : std::exchange(owned_, {})) Object::Destroy(object);
}

}
