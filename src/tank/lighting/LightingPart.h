#pragma once
#include "api/IGameState.h"
#include "tank/lighting/ILightingHost.h"
#include "tank/lighting/ITankSceneModel.h"
#include "tank/lighting/TankLightingSnapshot.h"

namespace game {

/// The base of the bar light and of the list of lamps. A part checks and applies changes through its tank; without one they fail.
class LightingPart : public virtual Shared {
public:
    ServiceContainer& Context() const { return context_; }
    /// The game that pays for changes.
    Ref<IGameState> Owner() const { return owner_.Lock(); }
    /// Returns null until the lighting is attached, and after the tank is destroyed.
    Ref<ILightingHost> Tank() const { return tank_.Lock(); }
    void SetTank(const WeakRef<ILightingHost>& tank) { tank_ = tank; }

    virtual LightingKind Kind() const = 0;
    virtual LightingPartValues ToPartValues() const = 0;

    /// Calls an operation of the tank's scene, then notifies the tank that its light has changed.
    template <class... A> void ChangeScene(void (ITankSceneModel::*change)(A...), std::type_identity_t<A>... arguments) const {
        auto tank = Tank();
        (tank->SceneModel().*change)(arguments...);
        tank->OnLightChanged();
    }

protected:
    explicit LightingPart(const Ref<IGameState>& owner) : context_(owner->Context()), owner_(owner) {}

private:
    ServiceContainer& context_;
    WeakRef<IGameState> owner_;
    WeakRef<ILightingHost> tank_;
};

}
