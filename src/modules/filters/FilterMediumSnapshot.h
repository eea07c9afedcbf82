#pragma once
#include "core/values/TypedValue.h"
#include "modules/filters/Ageing.h"
#include "persistence/streams/StoredObject.h"

namespace game {

/// The file versions in which filters and media have no times.
inline constexpr VersionRange FiltersWithoutTimes{10, 10};

/// The saved form of a filter medium.
struct FilterMediumSnapshot : StoredObject<FilterMediumSnapshot> {
    TypedValue source = TypedValue::DefaultOf(IdentityKind::FilterMedium);   ///< its catalogue entry
    double amount = 0;
    BigInteger renewedAt = UnsetTime, refreshedAt = UnsetTime;
    bool operator==(const FilterMediumSnapshot&) const = default;

    static void Fields(auto& stream, auto& medium) {
        stream.Fields(medium.source, Finite(medium.amount), MissingIn{FiltersWithoutTimes, medium.renewedAt},
                      MissingIn{FiltersWithoutTimes, medium.refreshedAt});
    }
};

}
