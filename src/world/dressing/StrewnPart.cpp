#include "world/dressing/StrewnPart.h"
#include "engine/assets/Mesh.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

void StrewnPart::AddScatter(const Ray& ray, const DressingStroke& stroke, const Ref<SurfaceScatterSettings>& settings) {
    // An infinite spread would be halved for ever.
    if (dressing_.IsEnabled() && std::isfinite(stroke.spread)) ScatterAlongRay(ray, stroke, dressing_.AnchorsOf(settings));
}

void StrewnPart::RemoveScatterNear(const Vector3& point, float radius, const Ref<SurfaceScatterSettings>& settings) {
    auto position = DressingAnchor::PositionOn(GetTransform(), point);
    dressing_.EraseAnchors(settings, [&](const DressingAnchor& anchor) {
        return Vector3::Distance(anchor.position, position) < radius + DressingAnchor::PaintedRadius;
    });
}

void StrewnPart::BuildScatterMeshes() {
    if (!built_ || !generatedMesh_ || dressing_.IsBuilt()) return;
    dressing_.Build(*generatedMesh_);
    // A dressing that only the host's limit has kept out stays for later.
    if (!dressing_.IsBuilt() || !GetHost()->Contents().CanAddDressing()) return;
    // Anchors that only a stone covers stay too, until it is taken away.
    for (auto& settings : dressing_.Anchors().KeysToArray())
        if (dressing_.Anchors().Get(settings).empty()) dressing_.RemoveAnchors(settings);
}

void StrewnPart::RebuildScatterMeshes() {
    ClearScatterMeshes();
    BuildScatterMeshes();
}

}
