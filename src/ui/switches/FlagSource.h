#pragma once
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "ui/switches/IFlagSource.h"
#include "ui/switches/RowOwners.h"
#include <string_view>

namespace game {

/// What a switch is about. Every row is a constant:
///
///     inline constexpr FlagRow<WaterFilter, ITank> FilterSwitch{
///         .hintKey = FilterKeys::SwitchHint,
///         .isOn = [](WaterFilter& filter, ITank&) { return filter.enabled.Get(); },
///         .observe = [](WaterFilter& filter, ITank&, const RowObserver& observe) { observe(filter.enabled.Observable()); },
///         .set = [](WaterFilter& filter, ITank& tank, bool on) { return filter.enabled.Set(on, tank.GetEquipmentShape()) == ChangeStatus::Done; },
///     };
template <class... Owners> struct FlagRow {
    std::string_view nameKey;   ///< beside the toggle; empty: nothing
    std::string_view hintKey;
    bool (*isOn)(Owners&...) = nullptr;
    void (*observe)(Owners&..., const RowObserver& observe) = nullptr;
    /// Checks and makes the change. Returns whether it was made.
    bool (*set)(Owners&..., bool on) = nullptr;
    /// In place of `set`, for changes that are answered later.
    void (*request)(Owners&..., bool on, std::function<void(bool)> done) = nullptr;
};

/// A switch of these objects. Once one of them is gone it is off, and refuses every change.
///
///     toggle->SetSource(New<FlagSource<WaterFilter, ITank>>(context, FilterSwitch, filter, tank));
template <class... Owners> class FlagSource final : public IFlagSource {
public:
    /// The row must outlive the source.
    FlagSource(ServiceContainer& context, const FlagRow<Owners...>& row, const std::type_identity_t<WeakRef<Owners>>&... owners)
        : context_(context), row_(row), owners_(owners...) {}

    bool IsOn() const override { return owners_.Ask(false, row_.isOn); }
    void RequestChange(bool on, std::function<void(bool)> done) override {
        if (row_.request && owners_.AreAlive()) owners_.Tell(row_.request, on, std::move(done));
        else done(owners_.Ask(false, row_.set, on));
    }
    void Subscribe(const Handler<>& handler) override { owners_.Tell(row_.observe, RowObserver(handler, true)); }
    void Unsubscribe(const Handler<>& handler) override { owners_.Tell(row_.observe, RowObserver(handler, false)); }
    Text GetName() const override { return TextOf(row_.nameKey); }
    Text GetDescription() const override { return TextOf(row_.hintKey); }

private:
    Text TextOf(std::string_view key) const { return key.empty() ? PlainText::Empty() : LocalizedText::Create(key, context_); }

    ServiceContainer& context_;
    const FlagRow<Owners...>& row_;
    RowOwners<Owners...> owners_;
};

}
