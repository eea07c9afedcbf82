#pragma once
#include <functional>
#include <optional>
#include <utility>

namespace game {

/// Caches the result of a function until `Invalidate` is called.
template <class T> class ComputedValue {
public:
    explicit ComputedValue(std::function<T()> compute) : compute_(std::move(compute)) {}

    const T& Get() {
        if (!value_) value_.emplace(compute_());
        return *value_;
    }
    void Invalidate() { value_.reset(); }

private:
    std::function<T()> compute_;
    std::optional<T> value_;
};

}
