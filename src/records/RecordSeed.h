#pragma once
#include "records/ModuleLink.h"

namespace game {

/// What a record of module M is made from: a thing of the catalogue, and values of the record's own.
template <class M> struct RecordSeed {
    using Link = ModuleLink<typename M::Data>;

    Ref<Link> link;
    typename M::Values values{};
    int choice = 0;          ///< which variant of the thing, counted from 0
    TypedValue identity{};   ///< of a record that was saved; a new one gets its own

    /// For a record as new ones are: the data says what values they start with, perhaps in view of something else, such as the tank's size.
    template <class... A> static RecordSeed Of(const Ref<Link>& link, int choice = 0, const A&... arguments) {
        return {link, link->GetOrCreate()->InitialValues(arguments...), choice};
    }
};

}
