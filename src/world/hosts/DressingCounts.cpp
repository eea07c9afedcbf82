#include "world/hosts/DressingCounts.h"
#include "world/dressing/DressingObject.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/items/CompositeItem.h"

namespace game::DressingCounts {

using namespace engine;

namespace {

std::vector<const PartDressing*> DressingsOf(const SceneHost& host) {
    std::vector<const PartDressing*> dressings;
    for (auto& object : host.Contents().SceneObjects()) {
        if (auto dressable = As<DressablePart>(object)) dressings.push_back(&dressable->Dressing());
        if (auto composite = As<CompositeItem>(object))
            for (auto& member : composite->Members()) dressings.push_back(&member->Dressing());
    }
    for (auto& part : {As<StrewnPart>(host.GetGround()), As<StrewnPart>(host.GetBackgroundWall())})
        if (Alive(part)) dressings.push_back(&part->Dressing());
    return dressings;
}

}

bool HasPlacedContent(const SceneHost& host) {
    return std::ranges::any_of(DressingsOf(host), [](auto dressing) { return dressing->Anchors().Count() > 0; });
}

Map<Ref<SurfaceScatterSettings>, int> GetContentCounts(const SceneHost& host) {
    Map<Ref<SurfaceScatterSettings>, int> counts;
    for (auto dressing : DressingsOf(host))
        for (auto [settings, object] : dressing->PaintedObjects())
            if (Alive(object) && object->PieceCount() > 0) counts.GetOrAdd(settings) += object->PieceCount();
    return counts;
}

}
