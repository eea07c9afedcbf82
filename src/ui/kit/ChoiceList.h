#pragma once
#include "engine/ui/widgets/Dropdown.h"

namespace game {

/// Makes the open list of a dropdown: below it, or above it where the screen ends.
Ref<engine::GameObject> CreateChoiceList(engine::Dropdown& dropdown, engine::Transform& canvas);

}
