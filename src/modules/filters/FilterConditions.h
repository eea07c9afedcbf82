#pragma once
#include <concepts>
#include <cstdint>
#include <vector>

namespace game {

/// The grades of a filter, from best to worst.
enum class ServiceGrade : std::int32_t { Spotless, Clean, ALittleDirty, Dirty, VeryDirty, Clogged };

/// The grades of a medium, from best to worst: six for media that are cleaned, then six for those that are replaced.
enum class EntryGrade : std::int32_t {
    Spotless,
    Clean,
    ALittleDirty,
    Dirty,
    VeryDirty,
    Clogged,
    Fresh,
    Good,
    HalfUsedUp,
    GettingWeak,
    NearlyUsedUp,
    UsedUp
};

/// What restores a medium.
enum class MediumCare : std::uint8_t { None, Cleaning, Replacing };

template <class Grade>
concept FilterGrade = std::same_as<Grade, ServiceGrade> || std::same_as<Grade, EntryGrade>;

inline constexpr int GradeSteps = 6;

/// With this fraction left, a filter or a medium needs care.
inline constexpr double BadFraction = 0.25;

/// Returns the step, from 0 (best) to 5, for the fraction of the service period that is left.
constexpr int GradeStepFor(double fraction) {
    constexpr double thresholds[GradeSteps - 1]{0.85, 0.7, 0.5, BadFraction, 0.1};
    int step = 0;
    while (step < GradeSteps - 1 && !(fraction > thresholds[step])) ++step;
    return step;
}
constexpr int StepOf(FilterGrade auto grade) { return int(grade) % GradeSteps; }
constexpr bool IsGood(FilterGrade auto grade) { return StepOf(grade) <= 2; }
/// Returns false for the two best steps, at which a service is not offered.
constexpr bool IsWorthServicing(FilterGrade auto grade) { return StepOf(grade) >= 2; }
constexpr bool IsBad(FilterGrade auto grade) { return StepOf(grade) >= 4; }

/// How clean a filter is.
struct ServiceCondition {
    /// Gauges show the fractions from here to 1 as good.
    static constexpr float GoodFloor = 0.7f;

    constexpr explicit ServiceCondition(double fraction) : grade(ServiceGrade(GradeStepFor(fraction))), fraction(fraction) {}
    bool operator==(const ServiceCondition&) const = default;

    ServiceGrade grade;
    double fraction;   ///< the fraction of the service period that is left
};

/// How clean or fresh a medium is.
struct EntryCondition {
    /// A medium that needs no care has the grade Clogged.
    constexpr EntryCondition(MediumCare care, double fraction) : fraction(fraction) {
        if (care == MediumCare::Cleaning) grade = EntryGrade(GradeStepFor(fraction));
        if (care == MediumCare::Replacing) grade = EntryGrade(GradeSteps + GradeStepFor(fraction));
    }
    bool operator==(const EntryCondition&) const = default;

    EntryGrade grade = EntryGrade::Clogged;
    double fraction;   ///< the fraction of the lifespan that is left
};

/// The condition of a filter and of its media.
struct WaterFilterStatus {
    ServiceCondition service;
    std::vector<EntryCondition> entries{};   ///< one for each slot that is not empty
    int goodCount = 0, badCount = 0;         ///< among `entries`
    bool needsAttention = false;             ///< the grade of the filter or of a medium is bad
};

}
