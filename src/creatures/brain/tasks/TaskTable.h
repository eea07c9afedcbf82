/*
 * Lists the starting kind, time limits and demands of the tasks, which their constructors hand to
 * CreatureTask. Fields that a row leaves out keep the defaults of TaskFacts. Several rows may
 * share a kind, and code that asks for or removes a kind then treats them as one.
 */
#pragma once
#include "creatures/brain/CreatureTask.h"

/// What each task starts with. Its class changes the demands from there.
namespace game::TaskTable {

// clang-format off
inline constexpr TaskFacts Idle          {.kind = TaskKind::Idle};
// Has no duration, as AvoidTask ends when it senses no obstacle.
inline constexpr TaskFacts Avoid         {.kind = TaskKind::Avoid};
// SchoolTask scales the longest duration by the design's school trait.
inline constexpr TaskFacts School        {.kind = TaskKind::School,  .duration = 2, .maxDuration = 12};
// This task is what frees a stuck fish, so the stuck check is off while it runs. Direct motion
// lets the fish go backwards without turning round first.
inline constexpr TaskFacts BackOff       {.kind = TaskKind::BackOff, .duration = 0.5f,
                                          .demands = {.mouthPulse = 0, .directMotion = true, .allowsStuckCheck = false}};
inline constexpr TaskFacts Startle       {.kind = TaskKind::Startle, .duration = 1,
                                          .demands = {.speed = 0.5f, .agility = 0.5f, .allowsStuckCheck = false}};

// A fish this slow hardly moves, which a stuck check could mistake for being stuck. RestTask reads
// the agility, so this row and VisitRest must both set one.
inline constexpr TaskFacts Rest          {.kind = TaskKind::Rest,    .duration = 3, .maxDuration = 10,
                                          .demands = {.speed = 0.01f, .agility = 0.5f, .allowsStuckCheck = false}};
inline constexpr TaskFacts Visit         {.kind = TaskKind::Visit,   .duration = 10};
// Shares its kind with Visit, so resting at the spot still counts as visiting.
inline constexpr TaskFacts VisitRest     {.kind = TaskKind::Visit,   .duration = 5, .maxDuration = 30,
                                          .demands = {.speed = 0.01f, .agility = 0.5f, .allowsStuckCheck = false, .followsTrail = false}};

inline constexpr TaskFacts GrazeClaim    {.kind = TaskKind::Graze};
inline constexpr TaskFacts GrazeApproach {.kind = TaskKind::Graze};
inline constexpr TaskFacts GrazeRetreat  {.kind = TaskKind::Graze,   .duration = 1, .demands = {.mouthPulse = 0, .directMotion = true}};
// The only grazing row that ends with a decision, so the steps before it pass on to each other
// without one.
inline constexpr TaskFacts GrazeRelease  {.kind = TaskKind::Graze,   .demands = {.allowsStuckCheck = false}, .endsWithDecision = true};

// FleeTask looks for this kind to tell whether it is still being chased.
inline constexpr TaskFacts Chase         {.kind = TaskKind::Chase,   .duration = 10,
                                          .demands = {.speed = 1, .agility = 1, .allowsStuckCheck = false}, .endsWithDecision = true};
inline constexpr TaskFacts Flee          {.kind = TaskKind::Flee,    .duration = 5,
                                          .demands = {.speed = 1, .agility = 1, .allowsStuckCheck = false}, .endsWithDecision = true};
inline constexpr TaskFacts Cling         {.kind = TaskKind::Cling,   .duration = 10,
                                          .demands = {.mouthPulse = 0, .allowsStuckCheck = false}, .endsWithDecision = true};
// Speed and agility are 0 only until the first tick that finds a flake, which sets both.
inline constexpr TaskFacts Feed          {.kind = TaskKind::Feed,    .duration = 10,
                                          .demands = {.speed = 0, .agility = 0}, .endsWithDecision = true};
// clang-format on

}
