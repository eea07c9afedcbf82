#pragma once
#include "core/values/IIdentified.h"
#include <optional>

namespace game {

/// Looks up the catalogue entries of one type: the models of a module, or items such as filter media. Each type registers one.
template <class Data> class ICatalogue : public virtual Shared {
public:
    /// Returns the entry's current identity, which may differ from a saved one, or nothing if the entry is unknown.
    virtual std::optional<TypedValue> Find(const TypedValue& identity) const = 0;
    /// Returns null if the entry is unknown.
    virtual Ref<Data> GetData(const TypedValue& identity) const = 0;
};

}
