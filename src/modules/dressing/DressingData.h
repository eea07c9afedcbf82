#pragma once
#include "records/catalogue/CatalogueData.h"
#include "records/living/WaterEffectGrades.h"

namespace game {

/// A dressing has no values of its own: where its pieces lie is its service's state.
struct DressingValues {
    bool operator==(const DressingValues&) const = default;
};

/// A kind of small things that are strewn over the ground, such as leaves or shells.
struct DressingData : CatalogueData {
    WaterEffectGrades effectGrades;
    DressingValues InitialValues() const { return {}; }
};

}
