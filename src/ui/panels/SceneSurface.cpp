#include "ui/panels/SceneSurface.h"
#include "engine/ui/events/EventSystem.h"

namespace game {

bool IsPointerOverPanels() {
    auto hovered = engine::EventSystem::Current().Hovered();
    return hovered && !hovered->GetComponent<ISceneSurface>();
}

}
