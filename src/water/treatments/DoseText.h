#pragma once
#include "core/ServiceContainer.h"
#include "core/texts/PlainText.h"
#include "water/WaterBody.h"
#include "water/treatments/Dose.h"

namespace game {

/// What the dose will change in this water, in all or in a day; a line for each value. Empty for what can't be dosed.
Text DescribeDose(const Dose& dose, bool isPerDay, const WaterBody& water, JoinSeparator separator, ServiceContainer& context);

}
