#pragma once
#include "api/kinds/TreatmentKind.h"

namespace game {

/// An amount for each litre, given over some hours.
struct Dose {
    TreatmentKind kind{};
    double amount = 0;
    double hours = 0;
};

}
