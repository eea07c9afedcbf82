#pragma once
#include "geometry/RayBox.h"
#include "world/lights/LampObject.h"

namespace game {

/// A lamp without a mesh, which rays hit within `box`.
struct BoxLamp : LampObject {
    void MarkDirty() override { dirty = true; }
    bool RayHit(const engine::Ray& ray) const override { return EntryDistance(ray, box).has_value(); }
    void SetLightColour(std::optional<engine::Color> colour) override { colourOverride = colour; }

    engine::Bounds box;
    bool dirty = false;
    std::optional<engine::Color> colourOverride;
};

}
