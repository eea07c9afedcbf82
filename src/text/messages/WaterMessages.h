#pragma once
#include "api/kinds/AlgaeProcessState.h"
#include "api/kinds/ColonyStatus.h"
#include "text/measures/QuantityKind.h"
#include "text/messages/Message.h"

namespace game {

// What is said of the water, of what lives in it and of what changes it.

/// What the fish, plants or corals of a tank take out of each litre in a day, and what they give to it.
Text TakenUpText(QuantityKind kind, double perDay, ServiceContainer& context);
Text GivenOffText(QuantityKind kind, double perDay, ServiceContainer& context);

/// How bacteria fare.
Text ColonyText(ColonyStatus status, ServiceContainer& context);
/// How one kind of algae fares, in the unit of its coverage: how it grows, what it dies of, what the fish graze.
Text AlgaeText(const AlgaeProcessState& algae, QuantityKind coverage, ServiceContainer& context);

/// What fish do about algae, by their appetite from 0 to 1; empty when they hardly eat any.
Text AppetiteText(double softAlgae, double coralline, ServiceContainer& context);
/// What grounds, backgrounds and decorations do to the water. Room for bacteria: none (0), some (1) or much (2).
Text WaterEffectsText(bool givesTannin, int nitrifyingRoom, int denitrifyingRoom, ServiceContainer& context);
/// How stressed a thing is, from 0 to 1, and the parameters to which it owes that.
Text StressText(double stress, std::span<const ParameterKind> kinds, ServiceContainer& context);

/// Where the change of a parameter came from: its value, the whole change, what each source gave, and a note.
Text HistoryText(const Text& value, const Text& change, std::span<const Text> sources, const Text& note, ServiceContainer& context);
/// How long a change of water still takes; 0 when it is due.
Text HoursLeftText(double hours, int precision, ServiceContainer& context);

}
