#pragma once
#include "water/DayAccount.h"
#include "water/inputs/AlgaeRoom.h"
#include "water/parameters/WaterParameter.h"

namespace game {

/// How much of their room the algae fill: each kind, all kinds of a site, soft algae, coralline, and all together.
/// The changes go to the day account.
void UpdateAlgaeCoverages(std::span<WaterParameter, ParameterKindCount> parameters, const TotalAlgaeRoom& room, DayAccount& account);

}
