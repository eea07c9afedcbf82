#include "scenes/measures/FixtureRules.h"
#include "tank/lighting/LampList.h"
#include "water/VesselShape.h"

namespace game {

using engine::Vector2;

namespace {

constexpr float MinRadius = 3;

bool IsBox(const VesselShape& shape) { return shape.Kind() == VesselKind::Box; }

float Distance(const Vector2& a, const Vector2& b) { return float(std::hypot(double(a.x - b.x), double(a.y - b.y))); }

/// Returns null without lamps.
const Lamp* LastOf(const LampList& lamps) {
    auto& items = lamps.Lamps().Items();
    return items.Count() > 0 ? items[items.Count() - 1].Get() : nullptr;
}

}

bool FixtureRules::CanPlace(const LampList& lamps, const VesselShape& shape, float radius, const Vector2& position) {
    auto& others = lamps.Lamps().Items();
    if (!IsBox(shape) || others.Count() >= MaxLamps) return false;
    const bool isInside = std::abs(position.x) + radius <= shape.Width() / 2 && std::abs(position.y) + radius <= shape.Depth() / 2;
    if (!isInside) return false;
    for (auto& other : others)
        if (other->radius.Get() + radius > Distance(position, other->Position())) return false;
    return true;
}

float FixtureRules::LargestRadius(const LampList& lamps, const VesselShape& shape, int index) {
    if (!IsBox(shape)) return 0;
    auto& lamp = lamps.Lamps().Items()[index];
    auto& position = lamp->Position();
    float radius = std::min(shape.Width() / 2 - std::abs(position.x), shape.Depth() / 2 - std::abs(position.y));
    for (auto& other : lamps.Lamps().Items())
        if (other != lamp) radius = std::min(radius, Distance(position, other->Position()) - other->radius.Get());
    return radius;
}

FloatRange FixtureRules::RadiusRange(const LampList&, const VesselShape& shape) const {
    return IsBox(shape) ? FloatRange(MinRadius, shape.Depth() * 0.25f) : FloatRange(0, 0);
}

float FixtureRules::NewRadius(const LampList& lamps, const VesselShape& shape) const {
    if (auto last = LastOf(lamps)) return last->radius.Get();
    return IsBox(shape) ? MinRadius : 0;
}

float FixtureRules::NewConeAngle(const LampList& lamps, const VesselShape&) const {
    auto last = LastOf(lamps);
    return last ? last->coneAngle.Get() : 20;
}

engine::Color32 FixtureRules::NewColour(const LampList& lamps, const VesselShape&) const {
    auto last = LastOf(lamps);
    return last ? last->colour.Get() : engine::Color32{255, 255, 255, 255};
}

float FixtureRules::NewIntensity(const LampList& lamps, const VesselShape&) const {
    auto last = LastOf(lamps);
    return last ? last->intensity.Get() : 0.5f;
}

Vector2 FixtureRules::NewPosition(const LampList& lamps, const VesselShape& shape) const {
    const float radius = NewRadius(lamps, shape);
    const float x = shape.Width() / 2 - radius, z = shape.Depth() / 2 - radius;
    for (auto& spot : {Vector2(0, 0), Vector2(-x, -z), Vector2(-x, z), Vector2(x, -z), Vector2(x, z)})
        if (CanPlace(lamps, shape, radius, spot)) return spot;
    return {};
}

}
