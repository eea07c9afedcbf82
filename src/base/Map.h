#pragma once
#include "base/PlaceIterator.h"
#include <algorithm>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace game {

/// How a map hashes and compares its keys, and what look-ups take.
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

/// Values by key, walked in the order in which the keys were added: `for (auto [key, value] : map)`.
/// Pointers and references to values last until something is added.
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
    /// Null when the key is absent.
    V* TryGetValue(Key key) { return ValueAt(*this, Find(key, HashOf(key))); }
    const V* TryGetValue(Key key) const { return ValueAt(*this, Find(key, HashOf(key))); }
    /// An absent key raises KeyNotFoundError.
    V& Get(Key key) { return Require(TryGetValue(key)); }
    const V& Get(Key key) const { return Require(TryGetValue(key)); }

    /// Adds, or replaces the value where the key stands.
    void Set(K key, V value) {
        auto hash = HashOf(key);
        if (auto present = ValueAt(*this, Find(key, hash))) std::swap(*present, value);
        else Append(std::move(key), std::move(value), hash);
    }
    /// A key that is already there raises DuplicateKeyError.
    V& Add(K key, V value) {
        auto hash = HashOf(key);
        if (Find(key, hash) >= 0) throw DuplicateKeyError("A map has this key already.");
        return Append(std::move(key), std::move(value), hash);
    }
    /// The key's value, a new default one when there was none.
    V& GetOrAdd(K key) {
        auto hash = HashOf(key);
        auto present = ValueAt(*this, Find(key, hash));
        return present ? *present : Append(std::move(key), V(), hash);
    }
    bool Remove(Key key) {
        auto hash = HashOf(key);
        auto at = Find(key, hash);
        if (at < 0) return false;
        auto link = &FirstIn(hash);
        while (*link != at) link = &places_[*link].next;
        *link = places_[at].next;
        [[maybe_unused]] auto removed = std::move(places_[at].item);   // dies last: its end may come back to this map
        places_[at].item.reset();
        while (!places_.empty() && !places_.back().item) places_.pop_back();
        --count_;
        ++version_;
        return true;
    }
    void Clear() {
        auto removed = std::exchange(places_, {});
        std::fill(firsts_.begin(), firsts_.end(), None);
        count_ = 0;
        ++version_;
        removed.clear();
        if (places_.empty()) places_.swap(removed);   // keeps the room for the next fill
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
    /// Replaces everything by the pairs up to the shorter list; of equal keys the last one's value stays.
    void SetFromArrays(const std::vector<K>& keys, const std::vector<V>& values) {
        Map filled;
        for (std::size_t i = 0; i < std::min(keys.size(), values.size()); ++i) filled.Set(keys[i], values[i]);
        filled.version_ = version_ + 1;
        std::swap(*this, filled);
    }

    auto begin() { return PlaceIterator<Map>(*this, NextPlace(0)); }
    auto end() { return PlaceIterator<Map>(*this, places_.size()); }
    auto begin() const { return PlaceIterator<const Map>(*this, NextPlace(0)); }
    auto end() const { return PlaceIterator<const Map>(*this, places_.size()); }

private:
    template <class> friend class PlaceIterator;
    static constexpr int None = -1;
    struct Item {
        K key;
        V value;
    };
    struct Place {
        std::optional<Item> item;   ///< empty after a removal, until the places are closed up
        std::uint32_t hash;
        int next;   ///< the next place with the same first one
    };

    static std::uint32_t HashOf(Key key) {
        if constexpr (std::is_pointer_v<K> || requires(const K& k) { k.operator->(); })
            if (!key) throw ArgumentError("An absent key was given to a map.");
        return std::uint32_t(Keys::Hash(key) * 0x9E3779B97F4A7C15u >> 32);
    }
    int& FirstIn(std::uint32_t hash) { return firsts_[hash & (firsts_.size() - 1)]; }
    int Find(Key key, std::uint32_t hash) const {
        if (count_ == 0) return None;
        auto at = firsts_[hash & (firsts_.size() - 1)];
        while (at != None && !(places_[at].hash == hash && Keys::Equal(places_[at].item->key, key))) at = places_[at].next;
        return at;
    }
    template <class Self> static auto ValueAt(Self& self, int at) { return at < 0 ? nullptr : &self.places_[at].item->value; }
    template <class Value> static Value& Require(Value* value) {
        if (!value) throw KeyNotFoundError("A map has no such key.");
        return *value;
    }
    V& Append(K key, V value, std::uint32_t hash) {
        if (places_.size() == firsts_.size()) MakeRoom();
        auto& first = FirstIn(hash);
        auto& place = places_.emplace_back(Place{Item{std::move(key), std::move(value)}, hash, first});
        first = int(places_.size()) - 1;
        ++count_;
        ++version_;
        return place.item->value;
    }
    /// Closes the gaps that removals left; grows only when there were few.
    void MakeRoom() {
        if (std::size_t(count_) * 4 >= firsts_.size() * 3) {
            auto size = std::max<std::size_t>(firsts_.size() * 2, 4);
            places_.reserve(size);
            firsts_.resize(size);
        }
        std::erase_if(places_, [](const Place& place) { return !place.item; });
        std::fill(firsts_.begin(), firsts_.end(), None);
        for (std::size_t i = 0; i < places_.size(); ++i) places_[i].next = std::exchange(FirstIn(places_[i].hash), int(i));
    }

    std::uint32_t Version() const { return version_; }
    std::size_t NextPlace(std::size_t place) const {
        while (place < places_.size() && !places_[place].item) ++place;
        return place;
    }
    Pair<V> AtPlace(std::size_t place) { return {places_[place].item->key, places_[place].item->value}; }
    Pair<const V> AtPlace(std::size_t place) const { return {places_[place].item->key, places_[place].item->value}; }

    std::vector<Place> places_;   ///< in the order of addition
    std::vector<int> firsts_;     ///< by hash, as many as there is room for places: a power of two
    int count_ = 0;
    std::uint32_t version_ = 0;
};

}
