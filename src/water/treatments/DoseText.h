#pragma once
#include "core/ServiceContainer.h"
#include "core/texts/PlainText.h"
#include "water/WaterBody.h"
#include "water/treatments/Dose.h"

namespace game {

/// Whether a dose is described by its total effect or by its effect per day.
enum class DoseBasis : std::uint8_t { Total, PerDay };

/// Returns one line for each parameter that the dose will change noticeably in this water; an empty text if there is none.
Text DescribeDose(const Dose& dose, DoseBasis basis, const WaterBody& water, JoinSeparator separator, ServiceContainer& context);

}
