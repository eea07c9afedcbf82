#pragma once
#include "core/ContextBehaviour.h"
#include "tank/ITank.h"

namespace game {

/// Base of the pages about the water of a tank. While a page is visible, it is refreshed at most once a frame after the water has changed.
class WaterPage : public ContextBehaviour {
public:
    /// Shows this tank from now on. Without one, the page stays as it is and follows nothing.
    void Follow(const Ref<ITank>& tank);
    Ref<ITank> GetTank() const { return tank_.Lock(); }

    void OnEnable() override;
    void OnDisable() override;
    void LateUpdate() override;

protected:
    /// Shows the present water. Not called without a tank.
    virtual void Refresh(const Ref<ITank>& tank) = 0;

private:
    void OnWaterChanged(std::optional<TimeSpanKind>) { isStale_ = true; }

    WeakRef<ITank> tank_;
    bool isStale_ = false;
};

}
