#pragma once
#include "modules/filters/FilterMediumKinds.h"
#include "records/catalogue/CatalogueData.h"
#include "records/catalogue/ModuleLink.h"

namespace game {

/// A filter medium in the catalogue.
struct FilterMediumData : CatalogueData {
    /// Answers the kinds of filtration and the substances that the medium removes.
    bool Test(ItemKind listed) const override;

    FilterMediumKind kind = FilterMediumKind::Empty;
};

using FilterMediumLink = ModuleLink<FilterMediumData>;

}
