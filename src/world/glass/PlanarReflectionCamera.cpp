#include "world/glass/PlanarReflectionCamera.h"
#include "engine/graphics/GL.h"
#include "engine/scene/World.h"
#include "engine/view/TemporaryTexture.h"
#include "rendering/ShaderNames.h"
#include "world/ShaderGlobals.h"
#include "world/cameras/CameraRig.h"
#include "world/glass/ReflectionSurface.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"

namespace game {

using namespace engine;

/// Keeps what touches a mirror from flickering in it.
static constexpr float ClipPlaneOffset = 0.05f;
/// In pixels. Walls blur the picture, and ripples distort it.
static constexpr float SeenTolerance = 2;

/// How far beside a mirror's outline its picture is read, as a share of the picture: walls blur it, and ripples shift it.
static constexpr float WallMargin = 0.02f;
static constexpr float SurfaceMargin = 0.15f;

static RenderTextureDescriptor DepthBufferFor(const RenderTexture& mirror) {
    return {.width = mirror.Width(), .height = mirror.Height(), .format = RenderTextureFormat::Depth};
}

/// Sets the state in which a reflection is rendered, and restores the former one, also when the render throws.
class PlanarReflectionCamera::RenderScope {
public:
    RenderScope(PlanarReflectionCamera& owner, ReflectionSurface& surface)
        : owner_(owner),
          depth_(DepthBufferFor(*surface.GetTexture())),
          pixelLightCount_(std::exchange(World::Current().quality.pixelLightCount, 0)),
          invertCulling_(GL::InvertCulling()) {
        owner_.currentSurface_ = &surface;
        owner_.reflectionCamera_->SetTargetBuffers(surface.GetTexture(), depth_.Get());
        GL::SetInvertCulling(true);
    }
    RenderScope(const RenderScope&) = delete;
    ~RenderScope() {
        GL::SetInvertCulling(invertCulling_);
        World::Current().quality.pixelLightCount = pixelLightCount_;
        owner_.reflectionCamera_->targetTexture = {};
        owner_.currentSurface_ = nullptr;
    }

private:
    PlanarReflectionCamera& owner_;
    const TemporaryTexture depth_;   ///< borrowed, so that all mirrors share one
    const int pixelLightCount_;
    const bool invertCulling_;
};

Matrix4x4 PlanarReflectionCamera::CalculateReflectionMatrix(const Vector4& plane) {
    Matrix4x4 matrix;
    matrix.SetRow(0, matrix.GetRow(0) - 2 * plane.x * plane);
    matrix.SetRow(1, matrix.GetRow(1) - 2 * plane.y * plane);
    matrix.SetRow(2, matrix.GetRow(2) - 2 * plane.z * plane);
    return matrix;
}

Vector4 PlanarReflectionCamera::CameraSpacePlane(const Camera& camera, const Vector3& point, const Vector3& normal, float sideSign) {
    auto toCamera = camera.WorldToCameraMatrix();
    auto seenPoint = toCamera.MultiplyPoint(point + normal * ClipPlaneOffset);
    auto seenNormal = toCamera.MultiplyVector(normal).Normalized() * sideSign;
    return Vector4(seenNormal, -Vector3::Dot(seenPoint, seenNormal));
}

void PlanarReflectionCamera::Awake() {
    reflectionCamera_ = New<GameObject>("Mirror camera", &GetTransform())->AddComponent<Camera>();
    reflectionCamera_->SetEnabled(false);
    reflectionCamera_->meshTolerance = SeenTolerance;
    SetViewCamera(world_.GetCameraRig().GetCamera());
    Camera::PreCull().Add(Bind<&PlanarReflectionCamera::OnCameraPreCull>(this));
    Camera::PreRender().Add(Bind<&PlanarReflectionCamera::OnCameraPreRender>(this));
    Camera::PostRender().Add(Bind<&PlanarReflectionCamera::OnCameraPostRender>(this));
}

void PlanarReflectionCamera::OnDestroy() {
    Camera::PreCull().Remove(Bind<&PlanarReflectionCamera::OnCameraPreCull>(this));
    Camera::PreRender().Remove(Bind<&PlanarReflectionCamera::OnCameraPreRender>(this));
    Camera::PostRender().Remove(Bind<&PlanarReflectionCamera::OnCameraPostRender>(this));
}

bool PlanarReflectionCamera::IsSurfaceVisible(ReflectionSurface& surface) const { return surface.IsVisibleFrom(*viewCamera_); }

void PlanarReflectionCamera::RenderReflection(ReflectionSurface& surface) {
    if (IsRendering()) return;
    RenderScope scope(*this, surface);
    reflectionCamera_->clearFlags = viewCamera_->clearFlags;
    reflectionCamera_->backgroundColor = viewCamera_->backgroundColor;
    reflectionCamera_->farClipPlane = viewCamera_->farClipPlane;
    reflectionCamera_->cullingMask = CullingMaskFor(surface);
    reflectionCamera_->seenPart = SeenPartOf(surface);
    MirrorViewCamera(surface.GetPoint(), surface.GetSignedNormal());
    reflectionCamera_->Render();
}

void PlanarReflectionCamera::MirrorViewCamera(const Vector3& point, const Vector3& normal) {
    auto mirror = CalculateReflectionMatrix(Vector4(normal, -Vector3::Dot(normal, point) - ClipPlaneOffset));
    reflectionCamera_->SetWorldToCameraMatrix(viewCamera_->WorldToCameraMatrix() * mirror);
    reflectionCamera_->SetProjectionMatrix(viewCamera_->CalculateObliqueMatrix(CameraSpacePlane(*reflectionCamera_, point, normal, 1)));

    auto& view = viewCamera_->GetTransform();
    auto angles = view.EulerAngles();
    reflectionCamera_->GetTransform().SetPositionAndRotation(mirror.MultiplyPoint(view.Position()),
                                                             Quaternion::Euler(0, angles.y, angles.z));
}

Rect PlanarReflectionCamera::SeenPartOf(const ReflectionSurface& surface) const {
    switch (surface.GetSetup().view) {
        case MirrorView::Front: return viewCamera_->WorldToViewportRect(surface.GetRenderer()->WorldBounds(), WallMargin);
        case MirrorView::BothSides: {
            // The walls mirror the surface, and then it goes on behind them.
            auto bounds = surface.GetRenderer()->WorldBounds();
            bounds.extents = Vector3::Scale(bounds.extents, {3, 1, 3});
            return viewCamera_->WorldToViewportRect(bounds, SurfaceMargin);
        }
        default: return {0, 0, 1, 1};
    }
}

LayerMask PlanarReflectionCamera::CullingMaskFor(const ReflectionSurface& surface) const {
    // A reflection that is kept for many frames would show creatures where they once were.
    auto mask = surface.GetSetup().cullingMask;
    if (includeCreatures_ && world_.Options().Values().continuousReflections) return mask;
    return mask & ~LayerMask::Of({world_.Layers().creatureRenderLayer});
}

void PlanarReflectionCamera::OnCameraPreCull(Camera& camera) {
    if (IsOwnRender(camera) && Alive(world_.CurrentHost())) world_.CurrentHost()->BeforeReflection(*currentSurface_);
}

void PlanarReflectionCamera::OnCameraPreRender(Camera& camera) {
    if (!IsOwnRender(camera)) return;
    auto isTwoSided = currentSurface_->GetSetup().view == MirrorView::BothSides;
    Shader::DisableKeyword(ShaderKeywords::SurfaceDetail);
    Shader::EnableKeyword(isTwoSided ? ShaderKeywords::TwoSidedReflection : ShaderKeywords::OneSidedReflection);
    Shader::SetGlobalVector(ShaderGlobals::ReflectionPlane, Vector4(currentSurface_->GetSignedNormal()));
}

void PlanarReflectionCamera::OnCameraPostRender(Camera& camera) {
    if (!IsOwnRender(camera)) return;
    Shader::DisableKeyword(ShaderKeywords::OneSidedReflection);
    Shader::DisableKeyword(ShaderKeywords::TwoSidedReflection);
    if (Alive(world_.CurrentHost())) world_.CurrentHost()->AfterReflection();
    if (world_.Options().Values().surfaceDetail) Shader::EnableKeyword(ShaderKeywords::SurfaceDetail);
}

}
