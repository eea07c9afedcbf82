/*
 * Keeps the anchors of one part's dressing and turns them into mesh objects in the part's host.
 * Anchors come in through Restore and leave through Store; Build makes objects from them, and
 * ClearObjects takes the objects away but keeps the anchors. The flag built_ ties the two halves
 * together: while it is set, Build returns at once, so changed anchors need ClearObjects first.
 * The sampled surface outlives ClearObjects and is dropped when the part has moved or its mesh has
 * changed.
 */
#include "world/dressing/PartDressing.h"
#include "core/EngineObjects.h"
#include "engine/physics/Physics.h"
#include "world/dressing/DressingObject.h"
#include "world/dressing/ScatterMeshService.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

PartDressing::PartDressing(ScenePart& part) : part_(part) {}

PartDressing::~PartDressing() = default;

void PartDressing::Restore(const DressingSource& stored) {
    ClearObjects();
    anchors_.Clear();
    // Set before the lookup, so a part with nothing stored can still be painted.
    enabled_ = true;
    // An empty source skips the lookup, which would log an error in a scene without the service.
    auto service = stored.IsEmpty() ? nullptr : ScatterMeshService::Instance();
    if (!service) return;
    for (auto [key, records] : stored) {
        auto settings = service->TryGetStored(key);
        if (!settings) continue;
        auto& anchors = AnchorsOf(settings);
        for (auto& record : records) anchors.emplace_back(record, part_);
    }
}

DressingSource PartDressing::Store() const {
    DressingSource stored;
    for (auto [settings, anchors] : anchors_) stored.Set(settings->name, {anchors.begin(), anchors.end()});
    return stored;
}

void PartDressing::EraseAnchors(const Settings& settings, const std::function<bool(const DressingAnchor&)>& isErased) {
    auto anchors = anchors_.TryGetValue(settings);
    // The entry goes only if this call took its last anchor. A list that was empty before stays.
    if (anchors && std::erase_if(*anchors, isErased) > 0 && anchors->empty()) anchors_.Remove(settings);
}

void PartDressing::RemoveKinds(DressingGroups groups) {
    auto service = enabled_ ? ScatterMeshService::Instance() : nullptr;
    if (!service) return;
    auto remove = [&](const Settings& settings) {
        anchors_.Remove(settings);
        if (auto object = painted_.TryGetValue(settings)) Discard(*object);
        painted_.Remove(settings);
        // The exchange empties own_ first, so no reference to the destroyed object is left behind.
        if (own_ && own_->Settings() == settings) Discard(std::exchange(own_, {}));
    };
    if (groups.plants) std::ranges::for_each(service->FirstGroup(), remove);
    if (groups.corals) std::ranges::for_each(service->SecondGroup(), remove);
}

void PartDressing::Build(const Mesh& mesh, const ScatterSet* ownPieces) {
    if (!enabled_ || built_ || (anchors_.IsEmpty() && !ownPieces)) return;
    auto host = part_.GetHost();
    auto service = ScatterMeshService::Instance();
    if (!Alive(host) || !service) return;
    auto& contents = host->Contents();
    contents.DressingSpheres().RemoveOwner(part_);
    // Lets the physics queries of the build see colliders where their transforms now stand.
    Physics::SyncTransforms();

    // The surface was made for the old pose. This must run before builtPose_ is overwritten, or
    // the move would go unnoticed.
    if (HasMoved()) InvalidateSurface();
    builtPose_ = part_.GetTransform().LocalToWorldMatrix();
    if (surface_) surface_->ResetDensities();
    // The service's order decides, not the map's: a dressing built earlier claims its room first.
    for (auto& settings : service->SortedShapes()) {
        auto anchors = anchors_.TryGetValue(settings);
        if (!anchors) continue;
        if (!surface_) surface_ = std::make_unique<DressingSurface>(mesh, part_.Visual()->GetTransform());
        auto object = DressingObject::BuildFromAnchors(*host, settings, *surface_, *anchors, part_);
        if (!object) continue;
        painted_.Set(settings, object);
        contents.AddDressing(object);
    }
    if (ownPieces) own_ = DressingObject::BuildFromScatterSet(*host, *ownPieces, part_);
    if (own_) contents.AddDressing(own_);
    // Set even if no object came out, so a fruitless build is not repeated until ClearObjects.
    built_ = true;
}

void PartDressing::ClearObjects() {
    if (!built_) return;
    built_ = false;
    for (auto [settings, object] : painted_) Discard(object);
    painted_.Clear();
    Discard(std::exchange(own_, {}));
    auto host = part_.GetHost();
    // Without a living host there is no claimed room to free, but the objects are gone by now.
    if (!Alive(host)) return;
    host->Contents().DressingSpheres().RemoveOwner(part_);
    host->GetWorld().RequestRefresh();
}

bool PartDressing::HasMoved() const { return builtPose_ != part_.GetTransform().LocalToWorldMatrix(); }

void PartDressing::InvalidateSurface() { surface_.reset(); }

void PartDressing::Discard(const Ref<DressingObject>& object) {
    if (!Alive(object)) return;
    if (auto host = object->GetHost()) host->Contents().RemoveDressing(object);
    EngineObjects::DeactivateAndDestroy(&object->GetGameObject());
}

}
