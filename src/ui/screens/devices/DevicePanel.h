#pragma once
#include "ui/screens/devices/SlotRow.h"

namespace game {

/// Shows a device of a tank, and what is in it:
///
///     filter = DevicePanel<WaterFilter, FilterMedium>::AddTo(column, DevicePanels::Filter);
///     filter->Show(tank, tank->GetWaterFilters().Items()[0]);
template <class Device, class Item = Shared> class DevicePanel final : public ContextBehaviour {
public:
    using Facts = DeviceFacts<Device, Item>;

    /// Takes the whole box, and hides it while there is no device. The facts must outlive the panel.
    static Ref<DevicePanel> AddTo(const Box& at, const Facts& facts) {
        auto panel = at.template Add<DevicePanel>(facts);
        panel->part_ = PartView<PickPlace<Device>>::AddTo(at, facts.device, {});
        return panel;
    }
    explicit DevicePanel(const Facts& facts) : facts_(facts) {}

    /// Null shows nothing.
    void Show(const Ref<ITank>& tank, const Ref<Device>& device) {
        GetGameObject().SetActive(bool(device));
        if (device != device_) {
            Follow(false);
            tank_ = tank;
            device_ = device;
            Follow(true);
        }
        if (device) part_->Show({tank, device});
        else part_->Clear();
        ShowSlots();
    }
    /// For the passing of time, which makes everything older.
    void MarkStale() {
        part_->MarkStale();
        for (auto& slot : slots_) slot->MarkStale();
    }

    void LateUpdate() override {
        if (hasOtherItems_) ShowSlots();
    }
    void OnDestroy() override { Follow(false); }

private:
    using Place = typename Facts::Slots::Place;

    void OnItemsChanged() { hasOtherItems_ = true; }

    void Follow(bool subscribes) {
        if (!device_ || !facts_.slots) return;
        const Handler<> handler = Bind<&DevicePanel::OnItemsChanged>(this);
        RowObserver(handler, subscribes)(facts_.slots->items(*device_).Changes());
    }

    void ShowSlots() {
        hasOtherItems_ = false;
        if (!facts_.slots) return;
        auto items = device_ ? facts_.slots->items(*device_).ToArray() : std::vector<Ref<Item>>();
        // a saved device may hold more than it has slots for
        if (device_) items.resize(std::max(items.size(), std::size_t(facts_.slots->count(*device_))));
        while (slots_.size() < items.size()) slots_.push_back(SlotRow<Device, Item>::AddTo(Box(GetGameObject()), *facts_.slots));
        for (std::size_t i = 0; i < slots_.size(); ++i) {
            const bool isThere = i < items.size();
            slots_[i]->GetGameObject().SetActive(isThere);
            slots_[i]->Show(isThere ? Place{tank_, device_, items[i]} : Place{});
        }
    }

    const Facts& facts_;
    Ref<ITank> tank_;
    Ref<Device> device_;
    Ref<PartView<PickPlace<Device>>> part_;
    std::vector<Ref<SlotRow<Device, Item>>> slots_;
    bool hasOtherItems_ = false;
};

}
