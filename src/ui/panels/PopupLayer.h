#pragma once
#include "ui/panels/PanelView.h"
#include <vector>

namespace game {

/// Lies above all screens, and is visible while it holds something: what is dragged, and lists that open over their panel.
class PopupLayer final : public ContextBehaviour {
public:
    /// Returns how many objects the layer holds by now. An object that it holds already counts once.
    int Show(const Ref<engine::GameObject>& object);
    void Remove(const Ref<engine::GameObject>& object);
    int Count() const { return int(held_.size()); }

    /// Takes the keyboard and the pointer from whatever has them, unless something is being dragged.
    void ResetFocus() const;

private:
    std::vector<Ref<engine::GameObject>> held_;
};

}
