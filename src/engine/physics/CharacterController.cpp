#include "engine/physics/CharacterController.h"
#include "engine/physics/InputChecks.h"
#include "engine/physics/bullet/Simulation.h"

namespace engine {

using namespace bullet;

constexpr int MaxSlides = 3;
/// The gap that the capsule keeps to a surface, so that the next sweep starts clear of it.
constexpr float SkinWidth = 0.01f;

/// Returns the step that leaves the capsule a skin's width from the surface. A move that ended just short of the surface has left
/// it nearer than that; then it backs off, since sweeps that start in contact report stray hits and would hold it up.
static Vector3 StepToSkin(const Vector3& direction, const RaycastHit& hit) {
    auto approach = -Vector3::Dot(direction, hit.normal);
    auto gap = hit.distance * approach;
    return gap > SkinWidth ? direction * ((gap - SkinWidth) / approach) : hit.normal * (SkinWidth - gap);
}

void CharacterController::Move(const Vector3& motion) {
    if (!AcceptFinite(motion, "A character's motion") || !IsActiveAndEnabled()) return;
    auto capsule = Proxy().PlaceNow();
    if (!capsule) return;
    auto& simulation = *Proxy().GetActor()->GetSimulation();
    auto position = GetTransform().Position();
    auto remaining = motion;
    for (int slide = 0; slide < MaxSlides; ++slide) {
        auto sweep = Sweep::Of(*capsule, remaining, remaining.Magnitude());
        if (!sweep) break;
        sweep->stopsInOverlap = false;   // a character that something has pushed into must be able to leave
        auto hit = simulation.SweepCollider(Proxy(), *sweep, QueryTriggerInteraction::Ignore);
        auto step = hit ? StepToSkin(remaining.Normalized(), *hit) : remaining;
        position += step;
        capsule->pose.getOrigin() += ToBullet(step);
        remaining = hit ? Vector3::ProjectOnPlane(remaining - step, hit->normal) : Vector3::zero;
    }
    GetTransform().SetPosition(position);
    Proxy().GetActor()->ReadTransform();
}

}
