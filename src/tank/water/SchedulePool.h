#pragma once
#include "tank/water/RunningItem.h"
#include <unordered_map>
#include <vector>

namespace game {

/// The dosing units or the water changers of a tank. Each item of each device has at most one process in the water.
template <class Device> class SchedulePool final : public virtual Shared {
public:
    explicit SchedulePool(WaterBody& water) : water_(water) {}

    void Add(Device& device) {
        device.Items().Changes().Add(Bind<&SchedulePool::SyncItems>(this));
        devices_.push_back(&device);
        SyncItems();
    }

    void Remove(Device& device) {
        device.Items().Changes().Remove(Bind<&SchedulePool::SyncItems>(this));
        std::erase_if(devices_, [&](auto& held) { return held.Get() == &device; });
        SyncItems();
    }

    void Clear() {
        for (auto& device : devices_) device->Items().Changes().Remove(Bind<&SchedulePool::SyncItems>(this));
        devices_.clear();
        SyncItems();
    }

private:
    /// Stops the items that are in none of the devices any more, and starts the new ones. All others keep their processes.
    void SyncItems() {
        auto former = std::exchange(running_, {});
        for (auto& device : devices_) {
            for (auto& item : device->Items()) {
                auto kept = former.extract(item.Get());
                if (kept) running_.insert(std::move(kept));
                else if (!running_.contains(item.Get())) running_.emplace(item.Get(), New<RunningItem>(item, water_));
            }
        }
        for (auto& [item, running] : former) running->Stop();
    }

    WaterBody& water_;
    std::vector<Ref<Device>> devices_;   ///< in the order they were added
    std::unordered_map<const ScheduledItem*, Ref<RunningItem>> running_;
};

}
