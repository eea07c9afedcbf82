#pragma once
#include "content/BuiltInDefinition.h"
#include "modules/fish/FishData.h"

namespace game {

/// The name of a built-in bred species: its parents and its position among their crossings, as in "Species:1/Species:10/42".
struct SeriesName {
    ParentPair parents;
    std::int32_t position = 0;

    /// Returns nothing unless the text has three parts and the last is a whole number.
    static std::optional<SeriesName> Parse(std::string_view text);
    TypedValue ToIdentity() const;
};

/// A built-in bred species. Everything about it follows from its name.
class SeriesEntry final : public BuiltInDefinition<FishData> {
public:
    /// `name` is what SeriesName::Parse returned for the key.
    SeriesEntry(const TypedValue& key, SeriesName name);

    bool Test(ItemKind kind) const override;
    std::optional<TypedValue> PreviousInSeries() const override;
    std::optional<TypedValue> NextInSeries() const override;

private:
    TypedValue Neighbour(int step) const { return SeriesName{name_.parents, name_.position + step}.ToIdentity(); }

    SeriesName name_;
};

}
