#pragma once
#include "base/Errors.h"
#include <algorithm>
#include <utility>
#include <vector>

namespace game {

/// A ring buffer of the latest values: when it is full, a new value replaces the oldest. Only the first `Add` allocates.
template <class T> class BoundedHistory {
public:
    explicit BoundedHistory(int capacity) : capacity_(capacity) {
        if (capacity < 0) throw ArgumentRangeError("The capacity of a history can't be negative.");
    }

    int Count() const { return int(values_.size()); }
    void Add(T value) {
        if (values_.empty()) values_.reserve(std::size_t(capacity_));
        if (Count() < capacity_) values_.push_back(std::move(value));
        else if (capacity_ > 0) {
            values_[oldest_] = std::move(value);
            oldest_ = (oldest_ + 1) % capacity_;
        }
    }
    void Clear() {
        values_.clear();
        oldest_ = 0;
    }
    /// Returns the values, oldest first.
    std::vector<T> ToArray() const {
        auto ordered = values_;
        std::rotate(ordered.begin(), ordered.begin() + oldest_, ordered.end());
        return ordered;
    }

private:
    int capacity_;
    int oldest_ = 0;
    std::vector<T> values_;
};

}
