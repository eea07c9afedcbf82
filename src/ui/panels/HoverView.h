#pragma once
#include "core/ContextBehaviour.h"
#include "core/texts/IText.h"
#include "engine/ui/events/Handlers.h"

namespace game {

/// Tells the `PanelTracker` that the pointer is over its object, and has a text that appears after a moment.
class HoverView : public ContextBehaviour, public engine::IPointerEnterHandler, public engine::IPointerExitHandler {
public:
    Text hoverText;   ///< empty: none

    /// For views whose text depends on their state.
    virtual Text GetHoverText() const { return hoverText; }

    void OnPointerEnter(const engine::PointerEvent& event) override;
    void OnPointerExit(const engine::PointerEvent& event) override;
    void OnDisable() override;
};

}
