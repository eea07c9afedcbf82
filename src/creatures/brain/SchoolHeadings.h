#pragma once
#include "base/Ref.h"
#include "engine/math/Vector.h"
#include <optional>
#include <span>

// The three terms of schooling. Each returns nothing without mates, and the zero vector where the mates cancel each other out.
// All mates must be alive.

namespace game {

class Creature;

/// The way from a fish to the middle of its school.
struct SchoolCentre {
    engine::Vector3 direction;
    float distance = 0;
};

std::optional<SchoolCentre> Cohesion(const Creature& creature, std::span<const WeakRef<Creature>> mates);
/// Away from the mates, each of which counts the same however near it is.
std::optional<engine::Vector3> Separation(const Creature& creature, std::span<const WeakRef<Creature>> mates);
/// Where the mates look.
std::optional<engine::Vector3> Alignment(std::span<const WeakRef<Creature>> mates);

}
