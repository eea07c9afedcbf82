#pragma once
#include "api/kinds/AlgaeProcessState.h"
#include "api/kinds/ColonyStatus.h"
#include "text/measures/QuantityKind.h"
#include "text/messages/Message.h"

namespace game {

// Texts about the water, its inhabitants and what changes it.

/// What the fish, plants or corals of a tank take out of each litre in a day, and what they give to it.
Text TakenUpText(QuantityKind kind, double perDay, ServiceContainer& context);
Text GivenOffText(QuantityKind kind, double perDay, ServiceContainer& context);

/// The state of a colony of bacteria.
Text ColonyText(ColonyStatus status, ServiceContainer& context);
/// Three lines about one kind of algae, in the unit of its coverage: growth, decline, and grazing by fish.
Text AlgaeText(const AlgaeProcessState& algae, QuantityKind coverage, ServiceContainer& context);

/// Describes a fish's appetite for algae, each from 0 to 1. An appetite below 0.1 is not mentioned.
Text AppetiteText(double softAlgae, double coralline, ServiceContainer& context);
/// What grounds, backgrounds and decorations do to the water. Room for bacteria: none (0), some (1) or much (2).
Text WaterEffectsText(bool givesTannin, int nitrifyingRoom, int denitrifyingRoom, ServiceContainer& context);
/// The stress level, from 0 to 1, and the parameters that cause it.
Text StressText(double stress, std::span<const ParameterKind> kinds, ServiceContainer& context);

/// Where the change of a parameter came from: its value, the whole change, what each source gave, and a note.
Text HistoryText(const Text& value, const Text& change, std::span<const Text> sources, const Text& note, ServiceContainer& context);

// Time

/// Whole days, or whole hours if it is less than a day.
Text SpanText(double hours, ServiceContainer& context);
/// When something happens: "in 7 days", or "Now" for 0.
Text TimeLeftText(double hours, ServiceContainer& context);
/// Says that an inhabitant's stress will be gone in so many hours.
Text RecoveryText(double hours, ServiceContainer& context);

}
