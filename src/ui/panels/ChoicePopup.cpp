#include "ui/panels/ChoicePopup.h"
#include "core/ServiceContainer.h"
#include "engine/ui/events/EventSystem.h"
#include "ui/kit/ChoiceList.h"
#include "ui/panels/PanelTracker.h"
#include "ui/panels/PopupLayer.h"
#include "ui/panels/UiManager.h"

namespace game {

using namespace engine;

namespace {

/// Stands on an open list, and reports that it has closed.
struct OpenListMark : Component {
    WeakRef<PanelTracker> tracker;
    WeakRef<Dropdown> dropdown;

    void OnDestroy() override {
        if (auto panels = tracker.Lock()) panels->ReportPopupClosed();
        // a closed list keeps no keys
        auto& events = EventSystem::Current();
        if (auto owner = dropdown.Lock(); Alive(owner) && events.Selected() == &owner->GetGameObject()) events.Select(nullptr);
    }
};

Ref<GameObject> OpenList(const ChoicePopup& popup, Dropdown& dropdown, Transform& canvas) {
    auto context = popup.FindContext();
    auto screens = context ? context->Find<UiManager>() : nullptr;
    auto layer = screens ? screens->Popups() : nullptr;
    auto list = CreateChoiceList(dropdown, layer ? layer->GetTransform() : canvas);
    auto tracker = context ? context->Find<PanelTracker>() : nullptr;
    if (!tracker) return list;
    auto mark = list->AddComponent<OpenListMark>();
    mark->tracker = tracker;
    mark->dropdown = &dropdown;
    tracker->ReportPopupOpened(&dropdown);
    return list;
}

}

void ChoicePopup::AddTo(Dropdown& dropdown) {
    auto popup = dropdown.GetGameObject().AddComponent<ChoicePopup>();
    dropdown.createList = [popup = popup.Get()](Dropdown& owner, Transform& canvas) { return OpenList(*popup, owner, canvas); };
}

}
