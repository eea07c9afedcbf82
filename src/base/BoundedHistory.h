#pragma once
#include "base/Errors.h"
#include <algorithm>
#include <utility>
#include <vector>

namespace game {

/// The latest values, up to a fixed count: then each takes the place of the oldest. Only the first one allocates.
template <class T> class BoundedHistory {
public:
    explicit BoundedHistory(int capacity) : capacity_(capacity) {
        if (capacity < 0) throw ArgumentRangeError("A history can't hold less than nothing.");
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
    /// Oldest first.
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
