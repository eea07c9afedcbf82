#pragma once
#include "modules/dosing/DosingChannel.h"

namespace game {

/// The number is fixed, the name is stored.
enum class DosingUnitKind : std::int32_t { TripleDosingUnit = 2 };

/// The saved values of a dosing unit.
struct DosingUnitValues {
    std::vector<DosingChannelSnapshot> channels;   ///< a unit gets free channels for those that are missing
    std::int64_t created = 0;                      ///< real time, in its stored form; with 0 a new record takes the current time
    bool enabled = true;
    bool operator==(const DosingUnitValues&) const = default;
};

/// The catalogue entry of a dosing unit.
struct DosingUnitData : CatalogueData {
    bool Test(ItemKind tested) const override { return tested == ItemKind::DosingUnit; }
    DosingUnitValues InitialValues() const { return {}; }
    int ChannelCount() const { return kind == DosingUnitKind::TripleDosingUnit ? 3 : 1; }

    /// Returns the kinds of treatment that a kind of unit takes, in the order in which they are offered.
    static std::vector<TreatmentKind> TreatmentKindsOf(DosingUnitKind kind);
    /// Returns null if the unit doesn't take this kind.
    Ref<TreatmentData> FindTreatment(TreatmentKind treatment) const;

    DosingUnitKind kind = DosingUnitKind::TripleDosingUnit;
    std::vector<Ref<TreatmentData>> treatments;   ///< what its channels can dose; must include Empty
};

}
