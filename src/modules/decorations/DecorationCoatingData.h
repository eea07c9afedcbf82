#pragma once
#include "base/Ranges.h"
#include "records/catalogue/CatalogueData.h"

namespace game {

/// The saved values of a decoration's coating.
struct DecorationCoatingValues {
    float share = 0;   ///< how much of the decoration it covers
    bool operator==(const DecorationCoatingValues&) const = default;
};

/// A texture that can cover a decoration.
struct DecorationCoatingData : CatalogueData {
    DecorationCoatingValues InitialValues() const { return {defaultShare}; }
    /// Maps a fraction of another texture to the same relative position in this one's range.
    float Remap(const DecorationCoatingData& source, float share) const { return shareRange.Remap(source.shareRange, share); }

    FloatRange shareRange;
    float defaultShare = 0;
};

}
