#pragma once
#include "engine/ui/widgets/Selectable.h"
#include <functional>
#include <vector>

namespace game {

/// How a view shows that it is off: what it deactivates, greys out and recolours. All parts may be missing.
///
///     look.Apply(action.IsRefused());
struct StateLook {
    Ref<engine::GameObject> whenOn;   ///< active only while the view is on
    Ref<engine::GameObject> whenOff;
    std::vector<Ref<engine::Selectable>> widgets;   ///< interactable only while the view is on
    Ref<engine::Graphic> graphic;
    engine::Color onColor = engine::Color::white;
    engine::Color offColor = engine::Color::white;
    std::function<void(bool isOn)> changed;   ///< for parts with a switch of their own

    void Apply(bool isOff) const {
        if (engine::Alive(whenOn)) whenOn->SetActive(!isOff);
        if (engine::Alive(whenOff)) whenOff->SetActive(isOff);
        for (auto& widget : widgets)
            if (engine::Alive(widget)) widget->SetInteractable(!isOff);
        if (engine::Alive(graphic)) graphic->SetColor(isOff ? offColor : onColor);
        if (changed) changed(!isOff);
    }
};

}
