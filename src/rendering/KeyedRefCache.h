#pragma once
#include "base/Map.h"
#include <algorithm>
#include <functional>
#include <limits>
#include <optional>
#include <string>
#include <vector>

namespace game {

/// Values by name, each with a count of its users. Above its capacity, or above its limit in bytes, the cache evicts unused values, the
/// least recently used first; values in use always stay.
template <class Value> class KeyedRefCache {
public:
    using EvictAction = std::function<void(const std::string& key, const Value& value)>;

    /// What all values may take together, and what one takes.
    struct ByteLimit {
        std::size_t bytes = std::numeric_limits<std::size_t>::max();
        std::function<std::size_t(const Value& value)> sizeOf = [](const Value& /*value*/) { return std::size_t(0); };
    };

    explicit KeyedRefCache(int capacity, EvictAction onEvict = {}, ByteLimit limit = {})
        : capacity_(capacity), onEvict_(std::move(onEvict)), limit_(std::move(limit)) {}

    /// Counts one user. A key that is present keeps its value.
    void Add(const std::string& key, Value value) {
        if (!TryGet(key)) {
            const auto bytes = limit_.sizeOf(value);
            entries_.Add(key, {.value = std::move(value), .refCount = 1, .bytes = bytes});
            bytes_ += bytes;
            recency_.insert(recency_.begin(), key);
        }
        Trim();
    }
    /// Counts one user if the key is present.
    std::optional<Value> TryGet(const std::string& key) {
        auto entry = entries_.TryGetValue(key);
        if (!entry) return {};
        Touch(key);
        ++entry->refCount;
        return entry->value;
    }
    /// The count stops at 0, so that a release too many can't cancel the next user's claim.
    void Release(const std::string& key) {
        if (auto entry = entries_.TryGetValue(key); entry && entry->refCount > 0) --entry->refCount;
        Trim();
    }
    bool ContainsKey(const std::string& key) const { return entries_.ContainsKey(key); }
    /// Whether the key is present with that value. Counts no user.
    bool Holds(const std::string& key, const Value& value) const { return ContainsKey(key) && entries_.Get(key).value == value; }
    int Count() const { return entries_.Count(); }

    /// Makes the key the most recently used one.
    void Touch(const std::string& key) {
        auto found = std::ranges::find(recency_, key);
        if (found != recency_.end()) std::rotate(recency_.begin(), found, found + 1);
    }
    void Trim() { EvictDownTo(capacity_, limit_.bytes); }
    /// Evicts every unused value.
    void Purge() { EvictDownTo(0, 0); }

    /// Lists the keys with their counts, for the log.
    std::string Describe(const std::string& header) const {
        auto text = header + ": " + std::to_string(Count()) + " of " + std::to_string(capacity_);
        for (auto [key, entry] : entries_) text += "\n" + key + ": " + std::to_string(entry.refCount);
        return text;
    }

private:
    struct Entry {
        Value value;
        int refCount = 0;
        std::size_t bytes = 0;   ///< its size when it was added
    };

    void EvictDownTo(int count, std::size_t bytes) {
        for (auto index = std::ssize(recency_) - 1; index >= 0 && (Count() > count || bytes_ > bytes); --index) {
            auto key = recency_.begin() + index;
            auto& entry = entries_.Get(*key);
            if (entry.refCount > 0) continue;
            if (onEvict_) onEvict_(*key, entry.value);
            bytes_ -= entry.bytes;
            entries_.Remove(*key);
            recency_.erase(key);
        }
    }

    int capacity_;
    EvictAction onEvict_;
    ByteLimit limit_;
    std::size_t bytes_ = 0;
    Map<std::string, Entry> entries_;
    std::vector<std::string> recency_;   ///< the most recently used key first
};

}
