#pragma once
#include "base/Errors.h"
#include <functional>
#include <optional>
#include <utility>

namespace game {

/// A value made when it is first asked for. Its factory is let go once it has answered.
template <class T> class LazyValue {
public:
    using Factory = std::function<T()>;
    explicit LazyValue(Factory factory = {}) : factory_(std::move(factory)) {}

    const T& Value() {
        if (value_) return *value_;
        if (!factory_) throw NullReferenceError("A value was asked for before anybody said how to make it.");
        value_.emplace(factory_());
        factory_ = nullptr;
        return *value_;
    }
    /// The next request makes the value anew.
    void Reset(Factory factory) {
        value_.reset();
        factory_ = std::move(factory);
    }

private:
    Factory factory_;
    std::optional<T> value_;
};

}
