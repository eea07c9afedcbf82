#include "rendering/stock/ColourGrade.h"
#include "engine/math/Mathf.h"
#include "rendering/painting/Patterns.h"

namespace game {

using namespace engine;

Color ColourGrade::Apply(const Vector3& colour) const {
    auto light = Vector3::Dot(colour, {0.299f, 0.587f, 0.114f});
    // The curve spares the darkest colours, which are all that a tank at night has.
    auto curve = punch * Patterns::Edge(0, 0.25f, light);
    auto treated = [&](float value) {
        auto saturated = Mathf::Clamp01(Mathf::LerpUnclamped(light, value, saturation));
        return Mathf::Lerp(saturated, saturated * saturated * (3 - 2 * saturated), curve);
    };
    // Peaks at 1, a third of the way from black and from white.
    auto toning = (shadows * (1 - light) + highlights * light) * (6.75f * light * (1 - light));
    return {treated(colour.x) + toning.x, treated(colour.y) + toning.y, treated(colour.z) + toning.z};
}

}
