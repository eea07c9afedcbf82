/*
 * Anchors keep their place relative to the owner but multiplied by its scale, and are turned back
 * into world values on demand. The owner is held weakly, so an anchor doesn't keep its part alive.
 */
#include "world/dressing/DressingAnchor.h"
#include "world/dressing/StrewnPart.h"
#include "world/items/DressablePart.h"

namespace game {

using namespace engine;

DressingAnchor::DressingAnchor(const DressingAnchorData& data, ScenePart& owner) : DressingAnchorData(data), owner_(&owner) {
    if (!dynamic_cast<DressablePart*>(&owner) && !dynamic_cast<StrewnPart*>(&owner))
        throw ArgumentError("This kind of part carries no dressing.");
}

Ref<ScenePart> DressingAnchor::Owner() const { return owner_.Lock(); }

float DressingAnchor::Scale(float factor) {
    position *= factor;
    radius *= factor;
    return radius * radius;
}

Vector3 DressingAnchor::WorldPosition() const {
    auto& owner = Owner()->GetTransform();
    // The division undoes the stored scale: 6 on an owner of scale 3 is the local point 2.
    return owner.TransformPoint(position / owner.LocalScale().x);
}

Vector3 DressingAnchor::WorldNormal() const { return Owner()->GetTransform().TransformDirection(normal); }

}
