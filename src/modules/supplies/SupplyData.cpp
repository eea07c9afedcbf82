/*
 * Holds the facts of the plain supply, whose range is the single point 0.1, so its initial value
 * is 0.1 too.
 */
#include "modules/supplies/SupplyData.h"
#include "text/keys/DeviceKeys.h"

namespace game {

namespace {
// Needs static storage, because the span in SupplyFacts only points to it.
constexpr SupplyItemKind PlainItems[]{SupplyItemKind::PlainSupplyItem};
constexpr SupplyFacts PlainFacts{
    .valueRange = {0.1f, 0.1f},
    .nameKey = DeviceKeys::Supply,
    .itemKinds = PlainItems,
};
}

SupplyFacts SupplyFacts::Of(SupplyKind kind) { return kind == SupplyKind::PlainSupply ? PlainFacts : SupplyFacts{}; }

}
