#pragma once
#include "records/living/WaterEffectGrades.h"

namespace game {

/// Returns how a description states these rates of a material.
constexpr WaterEffectGrades GradesOf(float nitrifyingRate, float denitrifyingRate, float tanninRate) {
    using enum BacteriaRoomGrade;
    auto grade = [](float rate) { return rate >= 0.75f ? Much : rate >= 0.1f ? Some : None; };
    return {.nitrifyingRoom = grade(nitrifyingRate), .denitrifyingRoom = grade(denitrifyingRate), .givesTannin = tanninRate > 0};
}

}
