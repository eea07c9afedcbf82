#pragma once
#include "engine/math/Shapes.h"
#include "world/lights/FixtureObject.h"

namespace game {

/// The fixture that shows one `LightDefinition` of a tank, as its host uses it.
class LampObject : public FixtureObject {
public:
    /// The definition's position or radius has changed.
    virtual void MarkDirty() = 0;
    virtual bool RayHit(const engine::Ray& ray) const = 0;
    /// Without a colour it glows as its definition says.
    virtual void SetLightColour(std::optional<engine::Color> colour) = 0;
};

}
