#pragma once
#include "records/catalogue/ModuleLink.h"

namespace game {

/// The input for creating a record of module M: a catalogue entry and the record's own values.
template <class M> struct RecordSeed {
    using Link = ModuleLink<typename M::Data>;

    Ref<Link> link;
    typename M::Values values{};
    int choice = 0;          ///< the variant of the entry, counted from 0
    TypedValue identity{};   ///< set for a saved record; a new record gets its own

    /// Returns a seed with the entry's initial values. `arguments`, such as the tank's size, are passed to InitialValues.
    template <class... A> static RecordSeed Of(const Ref<Link>& link, int choice = 0, const A&... arguments) {
        return {link, link->GetOrCreate()->InitialValues(arguments...), choice};
    }
};

}
