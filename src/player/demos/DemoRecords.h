#pragma once
#include "base/EnumName.h"
#include "records/catalogue/ModuleLinks.h"
#include "records/containers/RecordRules.h"

// What the demos share for handling records outside a tank.

namespace game {

/// The rules of a set and of a slot that allow every change.
template <class M> struct OpenRule final : IRecordListRule<M>, IRecordSetRule<M> {};
template <class M> struct OpenSlotRule final : IRecordSlotRule<M> {};

/// Throws unless the result is the first of its enumeration, which means "done".
template <class Code> void RequireDone(Code result) {
    if (result != Code{}) throw InvalidOperationError("A step of the demo was refused: " + std::string(EnumName(result)) + ".");
}

/// Returns the link to the entry of module M with this key. Throws if the catalogue has none.
template <class M> auto EntryNamed(ServiceContainer& services, std::string_view key) {
    for (auto& link : services.Resolve<ModuleLinks>().List<M>())
        if (link->GetIdentity().GetKey() == key) return link;
    throw ArgumentError("The catalogue has no entry " + std::string(key) + ".");
}

}
