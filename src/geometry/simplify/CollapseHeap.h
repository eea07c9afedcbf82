#pragma once
#include <cstdint>
#include <limits>
#include <utility>
#include <vector>

namespace game {

/// Vertices by the cost of their collapse, the cheapest on top. The storage never shrinks: a popped vertex leaves an empty slot, which
/// sinks to the bottom.
class CollapseHeap {
public:
    static constexpr std::int32_t NoVertex = -1;
    /// A cost above this, or one that is NaN, counts as this.
    static constexpr float HighestCost = 1e12f;

    /// For vertices below the count. Each may be pushed once.
    explicit CollapseHeap(std::size_t vertexCount) : slotOf_(vertexCount, NoSlot) { slots_.reserve(vertexCount); }

    void Push(std::int32_t vertex, float cost) {
        slots_.push_back({Limited(cost), vertex});
        slotOf_[std::size_t(vertex)] = slots_.size() - 1;
        SiftUp(slots_.size() - 1);
    }
    /// Returns the cheapest vertex, or `NoVertex` when there is none.
    std::int32_t Pop() {
        if (slots_.empty() || slots_[0].vertex == NoVertex) return NoVertex;
        auto vertex = std::exchange(slots_[0], {}).vertex;
        slotOf_[std::size_t(vertex)] = NoSlot;
        SiftDown(0);
        return vertex;
    }
    /// Does nothing for a vertex that was popped.
    void Update(std::int32_t vertex, float cost) {
        auto slot = slotOf_[std::size_t(vertex)];
        if (slot == NoSlot) return;
        slots_[slot].cost = Limited(cost);
        SiftUp(slot);
        SiftDown(slotOf_[std::size_t(vertex)]);
    }

private:
    struct Slot {
        float cost = std::numeric_limits<float>::infinity();
        std::int32_t vertex = NoVertex;
    };
    static constexpr std::size_t NoSlot = std::numeric_limits<std::size_t>::max();

    static float Limited(float cost) { return cost < HighestCost ? cost : HighestCost; }
    float CostAt(std::size_t slot) const { return slot < slots_.size() ? slots_[slot].cost : Slot().cost; }

    void SiftUp(std::size_t slot) {
        for (auto parent = (slot - 1) / 2; slot > 0 && slots_[slot].cost < slots_[parent].cost; parent = (slot - 1) / 2) {
            Exchange(slot, parent);
            slot = parent;
        }
    }
    void SiftDown(std::size_t slot) {
        for (;;) {
            auto left = 2 * slot + 1;
            auto cheaper = CostAt(left + 1) < CostAt(left) ? left + 1 : left;
            if (CostAt(slot) <= CostAt(cheaper)) return;
            Exchange(slot, cheaper);
            slot = cheaper;
        }
    }
    void Exchange(std::size_t a, std::size_t b) {
        std::swap(slots_[a], slots_[b]);
        for (auto slot : {a, b})
            if (auto vertex = slots_[slot].vertex; vertex != NoVertex) slotOf_[std::size_t(vertex)] = slot;
    }

    std::vector<Slot> slots_;
    std::vector<std::size_t> slotOf_;   ///< by vertex
};

}
