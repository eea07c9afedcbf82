#pragma once
#include "base/Errors.h"
#include "engine/system/Debug.h"
#include <concepts>
#include <functional>
#include <vector>

namespace game {

/// What a heap of bare keys carries.
struct NoObject {};

/// A binary heap of float keys, each with an object. `Before` says which of two keys belongs nearer the head. Equal keys never
/// pass each other, so the order of ties is the same with every standard library.
template <class Before, class T> class FloatKeyHeap {
public:
    int Count() const { return int(slots_.size()); }
    void Clear() { slots_.clear(); }

    // These throw `ArgumentError` when the heap is empty.
    float HeadKey() const { return Head().key; }
    const T& HeadObject() const { return Head().object; }
    T PopObject() { return Pop().object; }
    float PopKey() requires std::same_as<T, NoObject> { return Pop().key; }

    /// Pops everything, head first, and appends it to the lists.
    void Drain(std::vector<T>& objects, std::vector<float>* keys = nullptr) {
        while (!slots_.empty()) {
            auto slot = Pop();
            objects.push_back(slot.object);
            if (keys) keys->push_back(slot.key);
        }
    }
    /// Appends the keys as they are stored, which is not sorted.
    void CopyKeysTo(std::vector<float>& keys) const {
        for (auto& slot : slots_) keys.push_back(slot.key);
    }
    /// For debugging: logs each key below its parent's, and returns whether all are in order.
    bool CheckOrder() const {
        bool ordered = true;
        for (std::size_t i = 0; i < slots_.size(); ++i) {
            auto key = std::to_string(slots_[i].key);
            engine::Debug::Log(i == 0 ? key : std::to_string(slots_[Parent(i)].key) + " > " + key);
            if (i > 0 && Precedes(i, Parent(i))) ordered = false;
        }
        engine::Debug::Log(std::string("The heap is in order: ") + (ordered ? "yes" : "no"));
        return ordered;
    }

protected:
    explicit FloatKeyHeap(int capacity) { slots_.reserve(std::size_t(std::max(capacity, 0))); }

    void Append(const T& object, float key) {
        slots_.push_back({key, object});
        for (auto i = slots_.size() - 1; i > 0 && Precedes(i, Parent(i)); i = Parent(i)) std::swap(slots_[i], slots_[Parent(i)]);
    }
    void ReplaceHead(const T& object, float key) {
        slots_.front() = {key, object};
        SiftHeadDown();
    }

private:
    struct Slot {
        float key;
        [[no_unique_address]] T object;
    };

    static std::size_t Parent(std::size_t i) { return (i - 1) / 2; }
    bool Precedes(std::size_t a, std::size_t b) const { return Before()(slots_[a].key, slots_[b].key); }

    const Slot& Head() const {
        if (slots_.empty()) throw ArgumentError("The heap is empty.");
        return slots_.front();
    }
    Slot Pop() {
        auto head = Head();
        slots_.front() = slots_.back();
        slots_.pop_back();
        SiftHeadDown();
        return head;
    }
    void SiftHeadDown() {
        for (std::size_t i = 0, child = 1; child < slots_.size(); i = child, child = 2 * i + 1) {
            if (child + 1 < slots_.size() && Precedes(child + 1, child)) ++child;
            if (!Precedes(child, i)) return;
            std::swap(slots_[i], slots_[child]);
        }
    }

    std::vector<Slot> slots_;
};

/// A heap that keeps all it is given.
template <class Before, class T> class GrowingHeap : public FloatKeyHeap<Before, T> {
public:
    explicit GrowingHeap(int initialCapacity = 0) : FloatKeyHeap<Before, T>(initialCapacity) {}

    void PushObject(const T& object, float key) { this->Append(object, key); }
    void PushKey(float key) requires std::same_as<T, NoObject> { PushObject({}, key); }
};

template <class T> using ObjectMinHeap = GrowingHeap<std::less<>, T>;
using FloatMinHeap = ObjectMinHeap<NoObject>;
using FloatMaxHeap = GrowingHeap<std::greater<>, NoObject>;

/// Keeps the smallest keys that it is given, as many as its capacity. The largest of them is the head.
template <class T = NoObject> class BoundedMaxHeap : public FloatKeyHeap<std::greater<>, T> {
public:
    explicit BoundedMaxHeap(int capacity) : FloatKeyHeap<std::greater<>, T>(0) { Reset(capacity); }

    /// Empties the heap and keeps its storage. Throws `ArgumentRangeError` for a capacity below 1.
    void Reset(int capacity) {
        if (capacity < 1) throw ArgumentRangeError("A bounded heap holds at least one key.");
        capacity_ = capacity;
        this->Clear();
    }
    bool IsFull() const { return this->Count() == capacity_; }

    /// In a full heap, a key that is not above the head's replaces the head; any other is dropped.
    void PushObject(const T& object, float key) {
        if (!IsFull()) return this->Append(object, key);
        if (key <= this->HeadKey()) this->ReplaceHead(object, key);
    }
    void PushKey(float key) requires std::same_as<T, NoObject> { PushObject({}, key); }

private:
    int capacity_ = 1;
};

}
