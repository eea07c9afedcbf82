#include "world/lights/LightDefinition.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

namespace {

constexpr float DefaultRadius = 10;
constexpr float DefaultAngle = 10;

float SnapToCentre(float coordinate) { return std::abs(coordinate) < 1 ? 0 : coordinate; }

}

LightDefinition::LightDefinition(SceneHost& host) : LightDefinition(host, {}, DefaultRadius, DefaultAngle, 1, Color::white) {}

LightDefinition::LightDefinition(SceneHost& host, const Vector2& place, float radius, float angle, float intensity, const Color& colour)
    : intensity(intensity), colour(colour), host_(&host), length_(host.GetTopHeight() - host.GetFloorHeight()) {
    MoveTo(place);   // while the radius is still 0
    this->radius = radius;
    SetAngle(angle);
}

void LightDefinition::MoveTo(const Vector2& place) {
    Vector3 point(SnapToCentre(place.x), 0, SnapToCentre(place.y));
    host_.Lock()->ClampInside(point, {radius, 0, radius});
    position_ = {point.x, point.z};
}

void LightDefinition::SetAngle(float angle) { angle_ = Mathf::Clamp(angle, 0, MaxAngle); }

float LightDefinition::GetSpread() const { return length_ * std::tan(angle_ * Mathf::Deg2Rad); }

}
