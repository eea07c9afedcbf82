#include "creatures/walkers/stock/CrabShell.h"

namespace game::CrabShell {

using namespace engine;

// clang-format off
/// The centres of the plates on one half: over the stomach, the heart and the gut, then over the liver and the gills.
static constexpr Vector2 Plates[] = {
    {0, 0.09f}, {0.11f, 0.22f}, {0.06f, 0.36f}, {0, -0.09f}, {0, -0.3f},
    {0.29f, 0.25f}, {0.25f, 0.06f}, {0.42f, 0.1f}, {0.2f, -0.14f}, {0.38f, -0.08f}, {0.25f, -0.3f},
};
// clang-format on

float SmoothSample(std::span<const float> values, float t) {
    auto last = int(values.size()) - 1;
    auto position = Mathf::Clamp01(t) * float(last);
    auto index = std::min(int(position), last - 1);
    auto at = [&](int i) { return values[std::size_t(last - std::abs(last - std::abs(i)))]; };
    auto f = position - float(index);
    auto rise = at(index + 1) - at(index);
    auto startSlope = (at(index + 1) - at(index - 1)) / 2;
    auto endSlope = (at(index + 2) - at(index)) / 2;
    return at(index) + f * (startSlope + f * (3 * rise - 2 * startSlope - endSlope + f * (startSlope + endSlope - 2 * rise)));
}

Vector2 RimAt(const CrabFacts::Shell& shell, float angle) {
    constexpr float FirstTooth = 0.25f;   // shares of the way from the front to the back
    constexpr float ToothWidth = 0.0667f;
    auto way = std::abs(angle) / Mathf::PI;
    auto radius = SmoothSample(shell.outline, way);
    auto tooth = (way - FirstTooth) / ToothWidth;
    // Each tooth points forwards.
    if (tooth > 0 && tooth < float(shell.teeth)) radius += shell.toothSize * std::sin(Mathf::PI * std::sqrt(Mathf::Repeat(tooth, 1)));
    return Vector2(std::sin(angle), std::cos(angle)) * radius;
}

float PlateBulge(Vector2 place) {
    // Bent, so that the grooves curve.
    auto x = std::abs(place.x);
    Vector2 bent(x + 0.06f * x * std::sin(22 * place.y), place.y + 0.018f * std::cos(24 * x));
    auto nearest = Mathf::Infinity;
    auto second = Mathf::Infinity;
    for (const auto& plate : Plates) {
        auto distance = Vector2::Distance(bent, plate);
        second = std::min(second, std::max(nearest, distance));
        nearest = std::min(nearest, distance);
    }
    return (1 - std::exp(-(second - nearest) / 0.035f)) * (1 - 2.5f * nearest * nearest);
}

}
