#pragma once
#include "modules/filters/FilterMediumKinds.h"
#include "records/catalogue/CatalogueData.h"
#include "records/catalogue/ModuleLink.h"

namespace game {

/// A filter medium in the catalogue.
struct FilterMediumData : CatalogueData {
    /// Tests for a kind of filtration, or for a substance that the medium removes.
    bool Test(ItemKind listed) const override;

    FilterMediumKind kind = FilterMediumKind::Empty;
};

using FilterMediumLink = ModuleLink<FilterMediumData>;

}
