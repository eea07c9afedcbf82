#pragma once
#include "content/DefinitionTable.h"
#include "modules/fish/FishData.h"

namespace game {

/// The built-in species: those of the catalogue, and bred ones, which are created from their names on first request and then cached.
class SpeciesTable final : public DefinitionTable<FishData> {
public:
    SpeciesTable() : DefinitionTable(Lookup::ByIdentity) {}

    /// A bred species is unknown if its name is malformed or one of its parents is not in the catalogue.
    Ref<FishData> GetData(const TypedValue& identity) const override;
    /// Drops a bred species from the cache. Returns false if it was not there.
    bool ForgetSeriesEntry(const TypedValue& identity) { return bred_.Remove(identity); }

private:
    Ref<FishData> GetSeriesEntry(const TypedValue& identity) const;

    mutable Map<TypedValue, Ref<FishData>> bred_;
};

}
