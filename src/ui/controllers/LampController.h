#pragma once
#include "tank/lighting/Lamp.h"
#include "ui/controllers/RecordController.h"

namespace game {

class LampController final : public RecordController<Lamp> {
public:
    explicit LampController(const ControllerParts& parts);

    /// What lights the player's tank. Keeps its value while the player looks at no tank.
    IObservableProperty<LightingKind>& Kind() { return kind_; }
    /// Adds the lamp that the tank suggests next. The first one replaces the bar light, whose level the lamps take over.
    /// A hidden tank is shown again, as its lamps are hidden with it.
    void Add(const DialogOptions& options, const Ref<ITank>& tank);

    void OnTargetChanged(const Ref<ITank>& tank) override;

private:
    void Select(const Ref<Lamp>& lamp) override;
    void ShowTank();
    void OnTankHiddenChanged(const bool& isHidden);
    void OnKindChanged(const LightingKind& kind) { kind_.Set(kind); }

    ObservableValue<LightingKind> kind_{LightingKind::Bar};
    WeakRef<ITank> tank_;
};

}
