#pragma once
#include "base/EnumName.h"
#include "records/catalogue/ModuleLinks.h"
#include "records/containers/KeyedRecordSet.h"
#include "records/containers/RecordRules.h"
#include "tank/collections/TankCollections.h"
#include "tank/setup/SeedForTank.h"
#include "water/VesselShape.h"

// What the demos share for handling records.

namespace game {

/// The rules of a set and of a slot that allow every change.
template <class M> struct OpenRule final : IRecordListRule<M>, IRecordSetRule<M> {};
template <class M> struct OpenSlotRule final : IRecordSlotRule<M> {};

/// Throws unless the result is the first of its enumeration, which means "done".
template <class Code> void RequireDone(Code result) {
    if (result != Code{}) throw InvalidOperationError("A step of the demo was refused: " + std::string(EnumName(result)) + ".");
}

/// Throws if no link has this key.
template <class Links> auto LinkWithKey(const Links& links, std::string_view key) {
    for (auto& link : links)
        if (link->GetIdentity().GetKey() == key) return link;
    throw ArgumentError("The catalogue has no entry " + std::string(key) + ".");
}

/// Returns the link to the entry of module M with this key. Throws if the catalogue has none.
template <class M> auto EntryNamed(ServiceContainer& services, std::string_view key) {
    return LinkWithKey(services.Resolve<ModuleLinks>().List<M>({.scope = CatalogueScope::Complete}), key);
}

/// Buys a record of the catalogue entry with this key for one of the tank's sets, and returns it. Throws if that is refused.
template <class M> auto Buy(const ITank& tank, KeyedRecordSet<M>& set, std::string_view key) {
    using Record = typename M::Record;
    auto record = CreateRecord<Record>(tank.Owner(), SeedForTank<Record>(tank, EntryNamed<M>(tank.Context(), key)), tank.Shape());
    RequireDone(set.Buy(record));
    return record;
}

/// Gives a fish or a plant the smallest size of its kind, so that it has room to grow.
template <class Record> void MakeSmallest(Record& record, const VesselShape& vessel) {
    RequireDone(record.size.Set(record.GetData().size.RangeFor(vessel.Litres()).minimum, vessel));
}

}
