#pragma once
#include <algorithm>
#include <cstddef>
#include <vector>

/// Edits of small arrays that forgive a missing entry: an index outside the array changes nothing.
namespace game::ArrayEdit {

/// Returns `a` followed by the first `count` elements of `b`. An empty `a` gives all of `b`, whatever the count.
template <class T> std::vector<T> Concat(std::vector<T> a, const std::vector<T>& b, std::size_t count) {
    if (a.empty()) return b;
    a.insert(a.end(), b.begin(), b.begin() + std::ptrdiff_t(std::min(count, b.size())));
    return a;
}
template <class T> std::vector<T> AppendAll(std::vector<T> a, const std::vector<T>& b) { return Concat(std::move(a), b, b.size()); }

/// An index outside the array means the nearer end.
template <class T> std::vector<T> Insert(std::vector<T> a, std::ptrdiff_t index, T item) {
    a.insert(a.begin() + std::clamp<std::ptrdiff_t>(index, 0, std::ssize(a)), std::move(item));
    return a;
}
/// An empty array gets a default value.
template <class T> std::vector<T> AppendCopyOfLast(std::vector<T> a) {
    a.push_back(a.empty() ? T() : T(a.back()));
    return a;
}

template <class T> std::vector<T> RemoveAt(std::vector<T> a, std::ptrdiff_t index) {
    if (index >= 0 && index < std::ssize(a)) a.erase(a.begin() + index);
    return a;
}
/// Removes the first element that equals the item.
template <class T> std::vector<T> Remove(std::vector<T> a, const T& item) {
    auto index = std::ranges::find(a, item) - a.begin();
    return RemoveAt(std::move(a), index);
}

/// Swaps the element with the next one.
template <class T> void MoveTowardEnd(std::vector<T>& a, std::ptrdiff_t index) {
    if (index >= 0 && index < std::ssize(a) - 1) std::swap(a[std::size_t(index)], a[std::size_t(index) + 1]);
}
/// Swaps the element with the previous one.
template <class T> void MoveTowardStart(std::vector<T>& a, std::ptrdiff_t index) { MoveTowardEnd(a, index - 1); }

}
