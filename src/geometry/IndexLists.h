#pragma once
#include <algorithm>
#include <cstdint>
#include <span>
#include <utility>
#include <vector>

namespace game {

/// Many short lists of numbers in one array. Each keeps the order in which its entries were added. A span of a list is valid until
/// something is added.
class IndexLists {
public:
    explicit IndexLists(std::size_t count) : lists_(count) {
        entries_.reserve(2 * count * FirstRoom);   // or the first list that grows would move all others
        entries_.resize(count * FirstRoom);
        std::uint32_t start = 0;
        for (auto& place : lists_) place.start = std::exchange(start, start + FirstRoom);
    }

    std::span<const std::int32_t> operator[](std::int32_t list) const {
        auto& place = lists_[std::size_t(list)];
        return std::span(entries_).subspan(place.start, place.size);
    }
    bool Contains(std::int32_t list, std::int32_t value) const {
        auto entries = (*this)[list];
        return std::find(entries.begin(), entries.end(), value) != entries.end();
    }

    void Add(std::int32_t list, std::int32_t value) {
        auto& place = lists_[std::size_t(list)];
        if (place.size == place.room) MoveToEnd(place);
        entries_[place.start + place.size++] = value;
    }
    void AddOnce(std::int32_t list, std::int32_t value) {
        if (!Contains(list, value)) Add(list, value);
    }
    /// Removes the first entry with the value, if there is one.
    void Remove(std::int32_t list, std::int32_t value) {
        auto& place = lists_[std::size_t(list)];
        auto begin = entries_.begin() + place.start;
        auto end = begin + place.size;
        auto found = std::find(begin, end, value);
        if (found == end) return;
        std::copy(found + 1, end, found);
        --place.size;
    }
    void Clear(std::int32_t list) { lists_[std::size_t(list)].size = 0; }

private:
    /// A vertex inside a mesh has six neighbours on average.
    static constexpr std::uint32_t FirstRoom = 8;

    struct Place {
        std::uint32_t start = 0;
        std::uint32_t size = 0;
        std::uint32_t room = FirstRoom;
    };

    void MoveToEnd(Place& place) {
        auto start = std::uint32_t(entries_.size());
        place.room *= 2;
        entries_.resize(start + place.room);
        std::copy_n(entries_.begin() + place.start, place.size, entries_.begin() + start);
        place.start = start;
    }

    std::vector<Place> lists_;
    std::vector<std::int32_t> entries_;
};

}
