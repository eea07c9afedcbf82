#pragma once
#include "core/texts/IText.h"
#include "tank/ITank.h"
#include "water/parameters/QuantityKey.h"

namespace game {

class WaterBody;

/// A source that changes a value of the water, or a value that a source changes: where the player can go from an entry of the water guide.
struct Influence final : virtual Shared {
    QuantityKey key;
    Text name;
    Text amount;                 ///< empty: not known, or none
    double change = 0;           ///< in a day; for the flow, what the source adds to it
    bool isNoticeable = false;   ///< the amount isn't shown as 0

    const QuantityKey& GetIdentity() const { return key; }
};
using InfluenceItems = std::vector<Ref<Influence>>;

/// What changes what in the water of a tank. The amounts are those of the last day.
namespace Influences {

/// Returns the sources that change the parameter.
InfluenceItems SourcesOf(ParameterKind kind, const WaterBody& water, ServiceContainer& context);
/// Returns the sources that depend on the parameter, without amounts.
InfluenceItems ReadersOf(ParameterKind kind, ServiceContainer& context);
/// Returns the parameters that the source changes. Those that players never see are left out.
InfluenceItems EffectsOf(const SourceKey& source, const WaterBody& water, ServiceContainer& context);
/// Returns the parameters on which the source depends, without amounts.
InfluenceItems NeedsOf(const SourceKey& source, ServiceContainer& context);

/// Returns the whole change of the parameter in the last day. Null if none is known, as for flow and light.
Text TotalOf(ParameterKind kind, const WaterBody& water, ServiceContainer& context);
/// Explains the parameter's present value: the last day's change, and what each source gave or took, from the largest loss to the largest gain.
Text Explain(ParameterKind kind, const Ref<ITank>& tank);

}

}
