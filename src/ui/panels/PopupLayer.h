#pragma once
#include "core/ContextBehaviour.h"

namespace game {

/// Lies above all screens: what is dragged, hover texts, and lists that open over their panel are children of its object.
///
///     if (auto layer = context.Resolve<UiManager>().Popups()) BuildHoverText(*layer->Add("HoverText"), text, point);
class PopupLayer final : public ContextBehaviour {
public:
    /// Adds the layer to the object below which screens are opened.
    static Ref<PopupLayer> AddTo(engine::GameObject& root);

    /// Makes an object above all others. It is gone once it is destroyed.
    Ref<engine::GameObject> Add(std::string name) const;
    int Count() const { return GetTransform().ChildCount(); }

    /// Stays above what has been opened since.
    void LateUpdate() override;
};

}
