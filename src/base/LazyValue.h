#pragma once
#include "base/Errors.h"
#include <functional>
#include <optional>
#include <utility>

namespace game {

/// A value created on first use. The factory is released once it has returned a value.
template <class T> class LazyValue {
public:
    using Factory = std::function<T()>;
    explicit LazyValue(Factory factory = {}) : factory_(std::move(factory)) {}

    const T& Value() {
        if (value_) return *value_;
        if (!factory_) throw NullReferenceError("A lazy value has no factory.");
        value_.emplace(factory_());
        factory_ = nullptr;
        return *value_;
    }
    /// Discards the value. The next `Value` calls the new factory.
    void Reset(Factory factory) {
        value_.reset();
        factory_ = std::move(factory);
    }

private:
    Factory factory_;
    std::optional<T> value_;
};

}
