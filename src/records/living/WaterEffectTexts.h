#pragma once
#include "records/living/WaterEffectGrades.h"
#include "text/messages/WaterMessages.h"

namespace game {

/// Returns an empty text if there is no effect.
inline Text WaterEffectsText(const WaterEffectGrades& grades, ServiceContainer& context) {
    return WaterEffectsText(grades.givesTannin, int(grades.nitrifyingRoom), int(grades.denitrifyingRoom), context);
}

}
