#include "ui/views/ModePanel.h"
#include "tank/ITank.h"
#include "ui/service/UiService.h"

namespace game {

UiService& ModePanel::Ui() const { return Context().Resolve<UiService>(); }

Ref<IGameState> ModePanel::GetGame() const { return Ui().GetGame(); }

Ref<ITank> ModePanel::GetTank() const {
    auto& target = Ui().CurrentTarget().Value();
    return target ? target->GetTank() : nullptr;
}

void ModePanel::Observe(Sources sources) {
    const Handler<> handler = Bind<&ModePanel::MarkStale>(this);
    if (sources_) sources_(RowObserver(handler, false));
    sources_ = std::move(sources);
    if (sources_) sources_(RowObserver(handler, true));
}

void ModePanel::Update() {
    if (!isStale_) return;
    isStale_ = false;
    Refresh();
}

void ModePanel::Open() {
    Show();
    Follow();
}

// At once: a panel that fades out would show a record that may be gone.
void ModePanel::Close() {
    Observe({});
    isStale_ = false;
    Release();
    Hide(true);
}

void ModePanel::OnDestroy() { Observe({}); }

}
