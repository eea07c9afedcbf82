#pragma once
#include "api/TreatmentKind.h"
#include "core/PlainText.h"
#include "core/ServiceContainer.h"
#include "water/WaterBody.h"

namespace game {

/// An amount for each litre, given over some hours.
struct Dose {
    TreatmentKind kind{};
    double amount = 0;
    double hours = 0;
};

/// What the dose will change in this water, in all or in a day; a line for each value. Empty for what can't be dosed.
Text DescribeDose(const Dose& dose, bool isPerDay, const WaterBody& water, JoinSeparator separator, ServiceContainer& context);

}
