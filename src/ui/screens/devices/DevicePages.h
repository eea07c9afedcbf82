#pragma once
#include "ui/screens/devices/DevicePanels.h"

namespace game {

/// A page of the tank's details:
///
///     filters = FiltersPage::AddTo(page);
///     filters->Show(tank);
///
/// It follows the tank's devices and its time, and redraws at most once a frame.
class DevicePage : public ContextBehaviour {
public:
    /// Shows another tank, or none.
    void Show(const Ref<ITank>& tank);

    void LateUpdate() override;
    void OnDestroy() override { Follow(false); }

protected:
    const Ref<ITank>& GetTank() const { return tank_; }
    /// Names the collections that it shows.
    virtual void Observe(const ITank& tank, const RowObserver& observe) const = 0;
    /// Shows the devices that the tank has now. It may have none, or be null.
    virtual void ShowDevices() = 0;
    /// Shows the present condition of what is there.
    virtual void ShowTime() = 0;

private:
    void OnDevicesChanged() { hasOtherDevices_ = true; }
    void OnTimePassed(std::optional<TimeSpanKind>) { isOlder_ = true; }
    void Follow(bool subscribes);

    Ref<ITank> tank_;
    bool hasOtherDevices_ = false, isOlder_ = false;
};

/// The filters with their media, and a place for another one.
class FiltersPage final : public DevicePage {
public:
    static Ref<FiltersPage> AddTo(const Box& at);

protected:
    void Observe(const ITank& tank, const RowObserver& observe) const override;
    void ShowDevices() override;
    void ShowTime() override;

private:
    struct Place {
        Ref<engine::GameObject> card;
        Ref<InvitingPlace> inviting;
        Ref<DevicePanel<WaterFilter, FilterMedium>> filter;
    };
    void AddRow();

    Ref<engine::ScrollRect> list_;
    std::vector<Place> places_;
};

/// The regulators, the dosing unit and the water changer. A tank usually has one of each kind. Supplies aren't shown: they only hold things.
class RegulationPage final : public DevicePage {
public:
    static Ref<RegulationPage> AddTo(const Box& at);

protected:
    void Observe(const ITank& tank, const RowObserver& observe) const override;
    void ShowDevices() override;
    void ShowTime() override;

private:
    std::array<Ref<DevicePanel<Regulator>>, 3> regulators_;
    Ref<DevicePanel<DosingUnit, DosingChannel>> dosing_;
    Ref<DevicePanel<WaterChanger, WaterChangerPlan>> changer_;
    Ref<TextLabel> empty_;
};

}
