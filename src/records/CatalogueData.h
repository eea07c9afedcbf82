#pragma once
#include "core/IIdentified.h"
#include "records/Amount.h"

namespace game {

/// What the catalogue says about a thing that records are made from. Each module adds what its records need to know.
struct CatalogueData : IIdentified {
    const TypedValue& GetIdentity() const override { return identity; }

    TypedValue identity;
    std::string nameKey;   ///< its name in the text catalogue
    Amount price;
    int rank = 0;          ///< where it stands in lists
};

}
