#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/events/Handlers.h"
#include <functional>

namespace game {

/// An invisible object that covers its parent. It takes the pointer from what lies below, and calls an action when it is clicked.
class ClickCatcher final : public engine::Component, public engine::IPointerClickHandler, public engine::IPointerShield {
public:
    /// The action may be empty.
    static Ref<ClickCatcher> AddTo(engine::Transform& parent, std::function<void()> clicked = {});
    /// Removes the object. Calling it again does nothing.
    void Release();

    void OnPointerClick(const engine::PointerEvent& event) override;

private:
    std::function<void()> clicked_;
};

}
