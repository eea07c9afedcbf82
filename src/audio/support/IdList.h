#pragma once
#include <algorithm>
#include <cstdint>
#include <vector>

namespace game {

/// Identifies a voice or a component that uses a group, bus, playlist or event.
using InstanceId = std::int32_t;

/// Returns an id that was never returned before. Main thread only.
inline InstanceId NewInstanceId() {
    static InstanceId last = 0;
    return ++last;
}

/// A small set of ids.
class IdList {
public:
    /// Does nothing if the id is listed.
    void Add(InstanceId id) {
        if (!Contains(id)) ids_.push_back(id);
    }
    /// Returns whether the id was listed.
    bool Remove(InstanceId id) { return std::erase(ids_, id) > 0; }
    void Reserve(int count) { ids_.reserve(count); }

    bool Contains(InstanceId id) const { return std::ranges::find(ids_, id) != ids_.end(); }
    int Count() const { return int(ids_.size()); }
    bool IsEmpty() const { return ids_.empty(); }
    bool operator==(const IdList&) const = default;

private:
    std::vector<InstanceId> ids_;
};

}
