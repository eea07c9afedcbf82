/*
 * Adds up one vector for each mate, and makes the sum a mean position or a unit direction.
 */
#include "creatures/brain/SchoolHeadings.h"
#include "creatures/fish/Creature.h"

namespace game {

using namespace engine;

template <class Term> static Vector3 SumOver(std::span<const WeakRef<Creature>> mates, Term term) {
    Vector3 sum;
    for (auto& mate : mates) sum += term(*mate.Peek());
    return sum;
}

std::optional<SchoolCentre> Cohesion(const Creature& creature, std::span<const WeakRef<Creature>> mates) {
    if (mates.empty()) return {};
    // For a fish at x = 0, mates at 2 and 4 give a centre at 3, so the direction is +x and the
    // distance 3.
    auto centre = SumOver(mates, [](const Creature& mate) { return mate.Body().GetMidPosition(); }) / float(mates.size());
    auto way = centre - creature.Body().GetMidPosition();
    auto distance = way.Magnitude();
    // At the centre itself the division would be by 0, so the tiny way is returned as it is.
    return SchoolCentre{distance > 0.000001f ? way / distance : way, distance};
}

std::optional<Vector3> Separation(const Creature& creature, std::span<const WeakRef<Creature>> mates) {
    if (mates.empty()) return {};
    auto own = creature.Body().GetMidPosition();
    // A mate 1 to the left and another 10 to the right cancel out.
    return SumOver(mates, [&](const Creature& mate) { return (own - mate.Body().GetMidPosition()).Normalized(); }).Normalized();
}

std::optional<Vector3> Alignment(std::span<const WeakRef<Creature>> mates) {
    if (mates.empty()) return {};
    return SumOver(mates, [](const Creature& mate) { return mate.GetForward(); }).Normalized();
}

}
