#pragma once
#include "base/CheckedIterator.h"
#include <algorithm>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace game {

/// How a map hashes and compares its keys. `Argument` is the parameter type of look-ups.
template <class K> struct MapKeys {
    using Argument = const K&;
    static std::size_t Hash(const K& key) { return std::hash<K>()(key); }
    static bool Equal(const K& a, const K& b) { return a == b; }
};
template <> struct MapKeys<std::string> {
    using Argument = std::string_view;
    static std::size_t Hash(std::string_view key) { return std::hash<std::string_view>()(key); }
    static bool Equal(std::string_view a, std::string_view b) { return a == b; }
};

/// A hash map that iterates in insertion order: `for (auto [key, value] : map)`.
/// Pointers and references to values stay valid until the next insertion.
template <class K, class V, class Keys = MapKeys<K>> class Map {
    using Key = typename Keys::Argument;

public:
    template <class Value> struct Pair {
        const K& key;
        Value& value;
    };

    int Count() const { return count_; }
    bool IsEmpty() const { return count_ == 0; }
    bool ContainsKey(Key key) const { return Find(key, HashOf(key)) >= 0; }
    /// Returns null when the key is absent.
    V* TryGetValue(Key key) { return ValueAt(*this, Find(key, HashOf(key))); }
    const V* TryGetValue(Key key) const { return ValueAt(*this, Find(key, HashOf(key))); }
    /// Throws KeyNotFoundError when the key is absent.
    V& Get(Key key) { return Require(TryGetValue(key)); }
    const V& Get(Key key) const { return Require(TryGetValue(key)); }

    /// Adds the key, or replaces its value. An existing key keeps its position.
    void Set(K key, V value) {
        auto hash = HashOf(key);
        if (auto existing = ValueAt(*this, Find(key, hash))) std::swap(*existing, value);
        else Append(std::move(key), std::move(value), hash);
    }
    /// Throws DuplicateKeyError when the key exists.
    V& Add(K key, V value) {
        auto hash = HashOf(key);
        if (Find(key, hash) >= 0) throw DuplicateKeyError("A map has this key already.");
        return Append(std::move(key), std::move(value), hash);
    }
    /// Returns the key's value, adding a default one when the key is absent.
    V& GetOrAdd(K key) {
        auto hash = HashOf(key);
        auto existing = ValueAt(*this, Find(key, hash));
        return existing ? *existing : Append(std::move(key), V(), hash);
    }
    bool Remove(Key key) {
        auto hash = HashOf(key);
        auto index = Find(key, hash);
        if (index < 0) return false;
        auto link = &BucketOf(hash);
        while (*link != index) link = &entries_[*link].next;
        *link = entries_[index].next;
        [[maybe_unused]] auto removed = std::move(entries_[index].item);   // destroyed last: its destructor may use this map
        entries_[index].item.reset();
        while (!entries_.empty() && !entries_.back().item) entries_.pop_back();
        --count_;
        ++version_;
        return true;
    }
    void Clear() {
        auto removed = std::exchange(entries_, {});
        std::fill(buckets_.begin(), buckets_.end(), NoEntry);
        count_ = 0;
        ++version_;
        removed.clear();
        if (entries_.empty()) entries_.swap(removed);   // keeps the capacity
    }

    std::vector<K> KeysToArray() const {
        std::vector<K> keys;
        keys.reserve(count_);
        for (auto [key, value] : *this) keys.push_back(key);
        return keys;
    }
    std::vector<V> ValuesToArray() const {
        std::vector<V> values;
        values.reserve(count_);
        for (auto [key, value] : *this) values.push_back(value);
        return values;
    }
    /// Replaces the contents by the pairs of both lists, up to the shorter one. For a repeated key the last value wins.
    void SetFromArrays(const std::vector<K>& keys, const std::vector<V>& values) {
        Map filled;
        for (std::size_t i = 0; i < std::min(keys.size(), values.size()); ++i) filled.Set(keys[i], values[i]);
        filled.version_ = version_ + 1;
        std::swap(*this, filled);
    }

    auto begin() { return CheckedIterator<Map>(*this, NextIndex(0)); }
    auto end() { return CheckedIterator<Map>(*this, entries_.size()); }
    auto begin() const { return CheckedIterator<const Map>(*this, NextIndex(0)); }
    auto end() const { return CheckedIterator<const Map>(*this, entries_.size()); }

private:
    template <class> friend class CheckedIterator;
    static constexpr int NoEntry = -1;
    struct Item {
        K key;
        V value;
    };
    struct Entry {
        std::optional<Item> item;   ///< empty after a removal, until the next `Rehash`
        std::uint32_t hash;
        int next;   ///< index of the next entry in the same bucket
    };

    static std::uint32_t HashOf(Key key) {
        if constexpr (std::is_pointer_v<K> || requires(const K& k) { k.operator->(); })
            if (!key) throw ArgumentError("A map's key can't be null.");
        return std::uint32_t(Keys::Hash(key) * 0x9E3779B97F4A7C15u >> 32);
    }
    int& BucketOf(std::uint32_t hash) { return buckets_[hash & (buckets_.size() - 1)]; }
    int Find(Key key, std::uint32_t hash) const {
        if (count_ == 0) return NoEntry;
        auto index = buckets_[hash & (buckets_.size() - 1)];
        while (index != NoEntry && !(entries_[index].hash == hash && Keys::Equal(entries_[index].item->key, key)))
            index = entries_[index].next;
        return index;
    }
    template <class Self> static auto ValueAt(Self& self, int index) { return index < 0 ? nullptr : &self.entries_[index].item->value; }
    template <class Value> static Value& Require(Value* value) {
        if (!value) throw KeyNotFoundError("A map has no such key.");
        return *value;
    }
    V& Append(K key, V value, std::uint32_t hash) {
        if (entries_.size() == buckets_.size()) Rehash();
        auto& bucket = BucketOf(hash);
        auto& entry = entries_.emplace_back(Entry{Item{std::move(key), std::move(value)}, hash, bucket});
        bucket = int(entries_.size()) - 1;
        ++count_;
        ++version_;
        return entry.item->value;
    }
    /// Compacts the entries and rebuilds the buckets. Doubles the capacity when at least three quarters of it are in use.
    void Rehash() {
        if (std::size_t(count_) * 4 >= buckets_.size() * 3) {
            auto size = std::max<std::size_t>(buckets_.size() * 2, 4);
            entries_.reserve(size);
            buckets_.resize(size);
        }
        std::erase_if(entries_, [](const Entry& entry) { return !entry.item; });
        std::fill(buckets_.begin(), buckets_.end(), NoEntry);
        for (std::size_t i = 0; i < entries_.size(); ++i) entries_[i].next = std::exchange(BucketOf(entries_[i].hash), int(i));
    }

    std::uint32_t Version() const { return version_; }
    std::size_t NextIndex(std::size_t index) const {
        while (index < entries_.size() && !entries_[index].item) ++index;
        return index;
    }
    Pair<V> ItemAt(std::size_t index) { return {entries_[index].item->key, entries_[index].item->value}; }
    Pair<const V> ItemAt(std::size_t index) const { return {entries_[index].item->key, entries_[index].item->value}; }

    std::vector<Entry> entries_;   ///< in insertion order
    std::vector<int> buckets_;     ///< index of each bucket's first entry; the size is a power of two, and the capacity for entries
    int count_ = 0;
    std::uint32_t version_ = 0;
};

}
