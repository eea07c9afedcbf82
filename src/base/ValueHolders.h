#pragma once
#include "base/EnumName.h"
#include "base/Ref.h"
#include <cstdint>
#include <string>

namespace game {

/// A number that several owners share.
class IntHolder : public virtual Shared {
public:
    explicit IntHolder(std::int32_t value = 0) : value(value) {}
    std::int32_t value;
};

/// An object and a number, both of them cleared at first.
class ClearedHolder : public virtual Shared {
public:
    Ref<Shared> object;
    std::int32_t value = 0;
};

/// A value of an enumeration that is one byte wide.
template <detail::ScopedEnum E>
    requires(sizeof(E) == 1)
struct ByteEnumHolder {
    E value{};

    bool operator==(const ByteEnumHolder&) const = default;
    /// Returns the enumerator's name, or the number of a value without one.
    std::string ToString() const {
        auto name = EnumName(value);
        return name.empty() ? std::to_string(int(value)) : std::string(name);
    }
};

}
