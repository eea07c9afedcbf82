#pragma once
#include "api/kinds/TreatmentKind.h"

namespace game {

/// An amount per litre, spread over a number of hours.
struct Dose {
    TreatmentKind kind{};
    double amount = 0;
    double hours = 0;
};

}
