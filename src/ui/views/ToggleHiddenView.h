#pragma once
#include "core/ContextBehaviour.h"

namespace game {

/// Hides a part of the interface below its own object while `ViewSwitches::hidesOverlays` is on.
class ToggleHiddenView final : public ContextBehaviour {
public:
    explicit ToggleHiddenView(const Ref<engine::GameObject>& part) : part_(part) {}

    void OnEnable() override;
    void OnDisable() override;

private:
    void OnToggled(const bool& isHidden);

    Ref<engine::GameObject> part_;
};

}
