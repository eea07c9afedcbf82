/*
 * Moves a box of sinking particles along with the camera in each frame. The two upper corners of
 * the view are projected onto the surface; their middle places the box, and their distance sets
 * its width and, with it, the emission rate. Nothing is emitted until both the host and the camera
 * are set.
 */
#include "dives/SurfaceViewEmitter.h"
#include "dives/DiveSiteSceneHost.h"
#include "engine/effects/ParticleSystem.h"
#include "engine/view/Camera.h"
#include "rendering/ShaderNames.h"
#include "world/manager/WorldLayers.h"

namespace game {

using namespace engine;

namespace {

/// A camera that is this deep gets no particles.
constexpr float DepthRange = 100;
/// Particles a second on a unit of the box's area.
constexpr float Density = 0.005f;
constexpr float BoxLength = 150;
constexpr float BoxLead = 50;

}

Ref<SurfaceViewEmitter> SurfaceViewEmitter::Create(Transform& parent) {
    auto object = New<GameObject>("Surface specks", &parent);
    object->SetLayer(WorldLayers::SharedLayer);
    // This turn makes the system's z axis point up, which the speeds below and the coordinates in
    // `Update` rely on.
    object->GetTransform().SetEulerAngles({-90, 0, 0});
    auto particles = object->AddComponent<ParticleSystem>();
    particles->SetSharedMaterial(New<Material>(Shader::Find(Shaders::SurfaceSpeck)));
    particles->shape.type = ParticleShapeType::Box;
    particles->emission.rateOverTime = 0;
    // They start above the surface, and sink through it.
    particles->main.startSpeed = {-22, -4};
    particles->main.startLifetime = {1, 3};
    particles->main.startSize = {0.25f, 0.8f};
    particles->main.fadeOut = 0.6f;
    return object->AddComponent<SurfaceViewEmitter>(particles);
}

SurfaceViewEmitter::SurfaceViewEmitter(Ref<ParticleSystem> particles) : particles_(std::move(particles)) {}

SurfaceViewEmitter::~SurfaceViewEmitter() = default;

void SurfaceViewEmitter::AttachHost(const Ref<DiveSiteSceneHost>& host) { host_ = host; }

void SurfaceViewEmitter::SetCamera(const Ref<Camera>& camera) { viewCamera_ = camera; }

Vector3 SurfaceViewEmitter::RayAtHeight(const Ray& ray, float height) {
    if (Mathf::Approximately(ray.direction.y, 0)) return {};
    // With the origin at y = -10, a height of 0 and a direction of y = 0.5, the factor is 20. A
    // negative factor gives a point behind the origin.
    return ray.GetPoint((height - ray.origin.y) / ray.direction.y);
}

void SurfaceViewEmitter::Update() {
    if (!Alive(host_) || !Alive(viewCamera_)) return;
    auto surfaceHeight = host_->GetSurfaceHeight();
    auto left = RayAtHeight(viewCamera_->ViewportPointToRay({0, 1}), surfaceHeight);
    auto right = RayAtHeight(viewCamera_->ViewportPointToRay({1, 1}), surfaceHeight);
    auto middle = (left + right) / 2;
    // When both corner rays are level, both points are the origin, so the span and the rate become
    // 0.
    auto span = 1.5f * Vector3::Distance(left, right);

    auto& view = viewCamera_->GetTransform();
    auto ahead = middle + view.Forward() * BoxLead;
    // World z becomes -y and world y becomes z in the turned system. The height comes from
    // `middle`, since `ahead` also rises or sinks with the view's pitch.
    particles_->shape.position = {ahead.x, -ahead.z, middle.y + 1};
    particles_->shape.rotation = {0, 0, view.EulerAngles().y};
    particles_->shape.scale = {span, BoxLength, 1};

    auto farness = Mathf::InverseLerp(0, host_->FarDistance(), Vector3::Distance(view.Position(), middle));
    auto depth = Mathf::InverseLerp(0, DepthRange, surfaceHeight - view.Position().y);
    // Each factor falls from 2 to 0 and is 1 halfway. A span of 60 gives 0.005 * 60 * 150 = 45
    // particles a second when both are halfway.
    particles_->emission.rateOverTime = Density * span * BoxLength * (2 - 2 * farness) * (2 - 2 * depth);
}

// The emitter destroys the material, so a system passed to the constructor must not share its
// material with others.
void SurfaceViewEmitter::OnDestroy() { Destroy(particles_->SharedMaterial()); }

}
