/*
 * Converts the bar light to values and checks new ones. The limits are read from the tank's
 * lighting definition at each check, not stored in the light.
 */
#include "tank/lighting/BarLight.h"
#include "tank/lighting/TankLightingDefinition.h"

namespace game {

BarLight::BarLight(const Ref<IGameState>& owner, const BarLightValues& values)
    : LightingPart(owner), level(*this, values.level), colour(*this, values.colour) {}

BarLightValues BarLight::ToValues() const { return {.level = level.Get(), .colour = colour.Get()}; }

// Fills only the `bar` part, which `kind` identifies.
LightingPartValues BarLight::ToPartValues() const { return {.kind = Kind(), .bar = ToValues()}; }

StatusValue<float> BarLight::ValidateLevel(float value) const { return CheckRange(Tank()->GetLightingDefinition().bar.levelRange, value); }

StatusValue<engine::Color32> BarLight::ValidateColour(engine::Color32 value) const {
    // A colour is accepted or refused as it is, not adjusted.
    return Tank()->GetLightingDefinition().bar.colourFilter.Accepts(value) ? ValueStatus::Accepted : ValueStatus::OutOfRange;
}

}
