#include "content/living/SpeciesTable.h"
#include "content/living/SeriesEntry.h"

namespace game {

Ref<FishData> SpeciesTable::GetData(const TypedValue& identity) const {
    return identity.GetKind() == IdentityKind::BredSpecies ? GetSeriesEntry(identity) : DefinitionTable::GetData(identity);
}

Ref<FishData> SpeciesTable::GetSeriesEntry(const TypedValue& identity) const {
    if (auto cached = bred_.TryGetValue(identity)) return *cached;
    auto name = SeriesName::Parse(identity.GetKey());
    if (!name || !DefinitionTable::GetData(name->parents.first) || !DefinitionTable::GetData(name->parents.second)) return {};
    auto entry = New<SeriesEntry>(identity, *name);
    bred_.Add(identity, entry);
    return entry;
}

}
