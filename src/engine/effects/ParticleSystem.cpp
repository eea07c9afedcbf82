/*
 * Emits and moves particles, and gives the renderer their bounds and a mesh. In a frame, Advance
 * moves the living particles, emits what is due, renews the bounds and finally reports hits. Move
 * serves old and newborn particles alike and records into hits_, which lasts until the next
 * Advance or Simulate. Each path that changes the particles while the component runs ends with
 * UpdateBounds.
 */
#include "engine/effects/ParticleSystem.h"
#include "engine/scene/Random.h"
#include "engine/view/Camera.h"

namespace engine {

static bool IsValid(const Particle& particle) {
    // One sum tests all these members, since a NaN or an infinity in any of them, even two
    // opposite infinities, leaves it not finite.
    auto sum = particle.position.Sum() + particle.velocity.Sum() + particle.color.Sum() + particle.size + particle.remainingLifetime;
    return std::isfinite(sum) && particle.remainingLifetime > 0;
}

/// Returns where a particle starts in the shape's own space, and its direction.
static Ray DrawStart(const ParticleSettings::Shape& shape, std::uint64_t& randomState) {
    auto random = [&] { return Random::Value(randomState); };
    if (shape.type == ParticleShapeType::Box) return {Vector3{random(), random(), random()} - Vector3::one / 2, Vector3::forward};

    auto turn = random() * 2 * Mathf::PI;
    auto offAxis = std::sqrt(random());   // uniform by area
    Vector3 outwards(std::cos(turn), std::sin(turn), 0);
    // The tilt grows with the distance from the axis: at an angle of 25, a start at half the
    // radius leans by 12.5 degrees, one on the rim by 25.
    auto tilt = offAxis * shape.angle * Mathf::Deg2Rad;
    return {outwards * (offAxis * shape.radius), outwards * std::sin(tilt) + Vector3::forward * std::cos(tilt)};
}

void ParticleSystem::Awake() {
    // A command that came before Awake has already set the state and wins over playOnAwake.
    if (!state_) state_ = main.playOnAwake ? State::Playing : State::Stopped;
}

void ParticleSystem::OnEnable() {
    Renderer::OnEnable();
    EffectSystem::Current().Add(*this);
}

void ParticleSystem::OnDisable() {
    EffectSystem::Current().Remove(*this);
    Renderer::OnDisable();
    particles_.clear();
}

void ParticleSystem::SetStateWithChildren(State state) {
    for (auto& system : GetGameObject().GetComponentsInChildren<ParticleSystem>(true)) system->state_ = state;
}

Ref<ParticleSystem> ParticleSystem::Duplicate() const {
    auto object = New<GameObject>(GetGameObject().name);
    object->SetActive(false);
    object->SetLayer(GetGameObject().Layer());
    object->GetTransform().SetPositionAndRotation(GetTransform().Position(), GetTransform().Rotation());
    // The copy has no parent to scale it, so the world scale becomes its local one.
    object->GetTransform().SetLocalScale(GetTransform().LossyScale());
    auto copy = object->AddComponent<ParticleSystem>();
    // Copies the settings alone; the copy keeps its own particles, random sequence and state.
    static_cast<ParticleSettings&>(*copy) = *this;
    copy->sharedMaterials = sharedMaterials;
    object->SetActive(GetGameObject().IsActiveSelf());
    return copy;
}

void ParticleSystem::Emit(const EmitParams& parameters, int count) {
    auto shapeToWorld = ShapeToWorld();
    // Particles that fail IsValid take no room, so HasRoom alone wouldn't bound the loop for a
    // huge count.
    for (int i = 0; i < std::min(count, main.maxParticles) && HasRoom(); ++i) {
        auto particle = NewParticle(shapeToWorld);
        particle.position = parameters.position.value_or(particle.position);
        particle.size = parameters.startSize.value_or(particle.size);
        if (IsValid(particle)) particles_.push_back(particle);
    }
    UpdateBounds();
}

void ParticleSystem::Simulate(float seconds) {
    particles_.clear();
    // what was emitted before the longest lifetime is gone anyway
    EmitOverTime(std::min(seconds, std::max(main.startLifetime.min, main.startLifetime.max)), CollisionPlane());
    // Move may have recorded hits in the simulated time, which GetCollisionEvents would otherwise
    // report.
    hits_.clear();
    UpdateBounds();
}

void ParticleSystem::Advance(const Clock& clock) {
    // Comes before the test for a pause, so that a paused system doesn't keep reporting its last
    // hits.
    hits_.clear();
    if (state_ == State::Paused || IsDestroyed()) return;

    auto plane = CollisionPlane();
    // Survivors are moved forward within the same list and keep their order, oldest first.
    auto kept = particles_.begin();
    for (auto& particle : particles_)
        if (Move(particle, clock.deltaTime, plane)) *kept++ = particle;
    particles_.erase(kept, particles_.end());
    // Emission follows the move, so that newborn particles aren't moved twice and can take the
    // room of those that have just ended.
    if (IsPlaying()) EmitOverTime(clock.deltaTime, plane);
    UpdateBounds();

    // A hit requires that CollisionPlane found a living transform in this frame, which is why the
    // plane can be dereferenced below.
    if (hits_.empty() || !collision.sendCollisionMessages) return;
    auto& other = collision.plane->GetGameObject();
    GetGameObject().Notify(ParticleCollisionCall, [&](Component& component) { component.OnParticleCollision(other); });
}

void ParticleSystem::GetCollisionEvents(const GameObject& other, std::vector<ParticleCollisionEvent>& events) const {
    events.clear();
    if (Alive(&other) && collision.plane.Lock().Get() == &other.GetTransform()) events.assign(hits_.begin(), hits_.end());
}

std::optional<Plane> ParticleSystem::CollisionPlane() const {
    auto transform = collision.plane.Lock();
    if (!Alive(transform)) return {};
    return Plane(transform->Up(), transform->Position());
}

bool ParticleSystem::Move(Particle& particle, float seconds, const std::optional<Plane>& plane) {
    auto from = particle.position;
    // The step is cut off at the end of the lifetime, so that a long frame can't carry a particle
    // into a plane it wouldn't have lived to reach.
    particle.position += particle.velocity * std::min(seconds, particle.remainingLifetime);
    particle.remainingLifetime -= seconds;
    if (plane) {
        auto before = plane->GetDistanceToPoint(from);
        auto after = plane->GetDistanceToPoint(particle.position);
        // A change of sign, or an end on the plane, is a crossing. From 3 above to 1 below, the
        // hit lies at 3 / (3 + 1) = 0.75 of the way. A start exactly on the plane doesn't count,
        // so particles can be emitted from it.
        if (before != 0 && before * after <= 0) {
            hits_.push_back({Vector3::Lerp(from, particle.position, before / (before - after))});
            return false;
        }
    }
    return particle.remainingLifetime > 0;
}

void ParticleSystem::EmitOverTime(float seconds, const std::optional<Plane>& plane) {
    double rate = emission.rateOverTime;
    // Written as a negation so that NaN is turned away too.
    if (!(rate > 0 && seconds > 0 && std::isfinite(rate * seconds))) return;
    // With 0.3 left over, a rate of 10 and 0.25 seconds, 2.8 are due: two particles now, and 0.8
    // is carried on.
    auto due = dueParticles_ + rate * seconds;
    auto whole = std::floor(due);
    dueParticles_ = due - whole;

    // more than the system can hold are thinned out evenly, which also bounds the work
    auto count = int(std::min(whole, double(main.maxParticles)));
    auto shapeToWorld = ShapeToWorld();
    // Counts down to add the oldest first. If count is 0 the body doesn't run, so the division by
    // it is harmless.
    for (int younger = count - 1; younger >= 0 && HasRoom(); --younger) {
        // In the example above the ages are 0.18 and 0.08 seconds. If 2000 are due and 1000 fit,
        // the factor whole / count is 2, which spreads them over the entire time.
        auto age = (dueParticles_ + younger * whole / count) / rate;
        auto particle = NewParticle(shapeToWorld);
        // Move also drops a particle that has outlived its lifetime or hit the plane since its
        // birth.
        if (IsValid(particle) && Move(particle, float(age), plane)) particles_.push_back(particle);
    }
}

Matrix4x4 ParticleSystem::ShapeToWorld() const {
    return GetTransform().LocalToWorldMatrix() * Matrix4x4::TRS(shape.position, Quaternion::Euler(shape.rotation), shape.scale);
}

Particle ParticleSystem::NewParticle(const Matrix4x4& shapeToWorld) {
    // One random number serves a whole range, so a color is a blend of both ends and its channels
    // don't vary separately.
    auto draw = [this](const auto& range) { return range.At(Random::Value(randomState_)); };
    auto start = DrawStart(shape, randomState_);
    // Drawn once, because the fade depends on it: a lifetime of 4 with a fadeOut of 0.25 fades
    // during the last second.
    auto lifetime = draw(main.startLifetime);
    return {
        .position = shapeToWorld.MultiplyPoint3x4(start.origin),
        .velocity = shapeToWorld.MultiplyVector(start.direction).Normalized() * draw(main.startSpeed),
        .color = draw(main.startColor),
        .size = draw(main.startSize),
        .remainingLifetime = lifetime,
        .fadeTime = lifetime * main.fadeOut,
    };
}

void ParticleSystem::UpdateBounds() {
    // Without particles the bounds shrink to the transform's position.
    auto min = particles_.empty() ? GetTransform().Position() : particles_.front().position;
    auto max = min;
    float largest = 0;
    for (auto& particle : particles_) {
        min = Vector3::Min(min, particle.position);
        max = Vector3::Max(max, particle.position);
        largest = std::max(largest, particle.size);
    }
    bounds_ = Bounds::FromMinMax(min, max);
    // The squares turn towards whichever camera renders, so the margin can't depend on their
    // orientation.
    bounds_.Expand(largest * std::sqrt(2.0f));   // a square's diagonal
}

RenderGeometry ParticleSystem::GeometryFor(const Camera& camera) {
    if (particles_.empty()) return {};
    auto view = camera.WorldToCameraMatrix();
    // The first two rows of the view matrix are the camera's right and up axes in world space. The
    // mesh is refilled for each camera, so the geometry holds only until the next call.
    return {.mesh = &mesh_.Build(particles_, Vector3(view.GetRow(0)).Normalized(), Vector3(view.GetRow(1)).Normalized())};
}

}
