#pragma once
#include "core/ContextBehaviour.h"
#include "engine/ui/widgets/Dropdown.h"

namespace game {

/// Opens the list of the dropdown on the same object in the `PopupLayer`. The `PanelTracker` knows it while it is open.
class ChoicePopup final : public ContextBehaviour {
public:
    static void AddTo(engine::Dropdown& dropdown);
};

}
