#include "world/cameras/Framing.h"
#include "engine/view/Camera.h"
#include "world/hosts/SceneHost.h"

namespace game::Framing {

using namespace engine;

Vector2 SpreadOf(const Camera& camera, float fieldOfView) {
    return Vector2(camera.Aspect(), 1) * std::tan(fieldOfView / 2 * Mathf::Deg2Rad);
}

float DistanceToFit(const Vector2& halfSize, const Vector2& spread) { return std::max(halfSize.x / spread.x, halfSize.y / spread.y); }

float DistanceToFitSide(const SceneHost& host, WallSide side, const Vector2& spread) {
    auto face = host.GetFaceExtremes(side);
    auto runsAlongX = side == WallSide::Front || side == WallSide::Back;
    Vector2 halfSize(runsAlongX ? face.extents.x : face.extents.z, face.extents.y);
    return DistanceToFit(halfSize, spread) + std::abs(runsAlongX ? face.center.z : face.center.x);
}

float YawFacing(WallSide side) {
    switch (side) {
        case WallSide::Front: return 180;
        case WallSide::Back: return 0;
        case WallSide::Left: return 270;
        case WallSide::Right: break;
    }
    return 90;
}

}
