#pragma once
#include "tank/lighting/BarLight.h"
#include "tank/lighting/LampList.h"

namespace game {

/// The light of one tank: its lamps, or the bar light while it has none. Both keep their values while the other is in use.
class TankLighting final : public virtual Shared {
public:
    TankLighting(LightingMode mode, Ref<LampList> lamps, Ref<BarLight> bar);
    /// Returns the lighting of a new tank.
    static Ref<TankLighting> FromDefinition(const Ref<IGameState>& owner, const TankLightingDefinition& definition,
                                            const VesselShape& shape);
    /// Returns the lighting of a saved tank. Throws DataFormatException if it has more lamps than the definition allows.
    static Ref<TankLighting> FromSnapshot(const Ref<IGameState>& owner, const TankLightingSnapshot& saved,
                                          const TankLightingDefinition& definition, const VesselShape& shape);
    TankLightingSnapshot ToSnapshot() const;
    /// Returns a lighting with the same values and owner, which shares no part with this one and has no tank.
    Ref<TankLighting> Clone() const;
    /// Returns such a copy for another game.
    Ref<TankLighting> Clone(const Ref<IGameState>& owner) const;

    /// Changes need a tank. Attaching calls nothing of it, so a tank may do so in its constructor.
    void AttachTank(const WeakRef<ILightingHost>& tank);

    LightingKind Kind() const { return kind_.Value(); }
    IObservableProperty<LightingKind>& KindValue() { return kind_; }
    LampList& GetLampList() const { return *lamps_; }
    BarLight& GetBarLight() const { return *bar_; }

    LightingMode Mode() const { return mode_; }
    /// `CheckMode` and `SetMode` throw NullReferenceError if there is no tank.
    ChangeStatus CheckMode(LightingMode mode) const;
    ChangeStatus SetMode(LightingMode mode);

private:
    void RefreshKind();

    LightingMode mode_;
    Ref<LampList> lamps_;
    Ref<BarLight> bar_;
    ObservableValue<LightingKind> kind_;
};

}
