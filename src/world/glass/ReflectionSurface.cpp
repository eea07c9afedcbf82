#include "world/glass/ReflectionSurface.h"
#include "engine/view/CameraRender.h"
#include "rendering/ShaderNames.h"
#include "world/glass/PlanarReflectionCamera.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

Ref<ReflectionSurface> ReflectionSurface::AddTo(Renderer& renderer, WorldManager& world, ReflectionSetup setup) {
    return renderer.GetGameObject().AddComponent<ReflectionSurface>(renderer, world, std::move(setup));
}

ReflectionSurface::ReflectionSurface(Renderer& renderer, WorldManager& world, ReflectionSetup setup)
    : world_(&world), renderer_(&renderer), point_(renderer.GetTransform().Position()) {
    SetSetup(std::move(setup));
    auto extents = renderer.WorldBounds().extents;
    Vector4 limits(std::max(extents.x, extents.z), setup_.reach, extents.y, setup_.reach);
    extentMetrics_ = Vector4::Scale(limits, limits);
    CreateTexture(world.Reflections().ReflectionResolution());
}

void ReflectionSurface::SetSetup(ReflectionSetup setup) {
    SetMaterialsTexture({});
    setup_ = std::move(setup);
    if (setup_.materials.empty()) setup_.materials = {renderer_->SharedMaterial()};
    side_ = 1;
    SetMaterialsTexture(texture_);
}

void ReflectionSurface::SetResolution(int resolution) {
    if (texture_ && texture_->Width() == resolution) return;
    ReleaseTexture();
    CreateTexture(resolution);
}

void ReflectionSurface::CreateTexture(int resolution) {
    texture_ = New<RenderTexture>(resolution, resolution, 0);
    texture_->hideFlags = HideFlags::DontSave;
    texture_->wrapMode = TextureWrapMode::Mirror;
    SetMaterialsTexture(texture_);
}

void ReflectionSurface::ReleaseTexture() {
    if (!Alive(texture_)) return;
    SetMaterialsTexture({});
    DestroyImmediate(std::exchange(texture_, {}));
}

void ReflectionSurface::SetMaterialsTexture(const Ref<Texture>& texture) {
    for (auto& material : setup_.materials)
        if (Alive(material)) material->SetTexture(ShaderProperties::MirrorTexture, texture);
}

bool ReflectionSurface::IsVisibleFrom(const Camera& camera) {
    if (!renderer_->IsVisible()) return false;
    auto eye = camera.GetTransform().Position();
    if (setup_.view == MirrorView::FarRay) {
        Ray overTheTop(eye, camera.ViewportToWorldPoint({0.5f, 1, camera.farClipPlane}) - eye);
        return Plane(setup_.normal, point_).Raycast(overTheTop).has_value();
    }

    auto isInFront = Vector3::Dot(eye - point_, setup_.normal) > 0;
    if (setup_.view == MirrorView::Front) return isInFront;
    side_ = isInFront ? 1 : -1;
    return true;
}

void ReflectionSurface::RenderIfDirty() {
    if (!dirty_) return;
    auto& camera = world_.Lock()->GetPlanarReflection();
    if (camera.IsRendering() || !camera.IsSurfaceVisible(*this)) return;
    camera.RenderReflection(*this);
    dirty_ = false;
}

void ReflectionSurface::OnWillRenderObject() {
    // A skipped frame shows no reflection, so the request waits for the next frame that is drawn.
    if (!CameraRender::SkipsFrame()) RenderIfDirty();
}

}
