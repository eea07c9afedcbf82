#include "ui/views/ModePanel.h"
#include "tank/ITank.h"
#include "ui/service/UiService.h"

namespace game {

UiService& ModePanel::Ui() const { return Context().Resolve<UiService>(); }

Ref<IGameState> ModePanel::GetGame() const { return Ui().GetGame(); }

Ref<ITank> ModePanel::GetTank() const { return Ui().GetTank(); }

void ModePanel::Replace(Sources& current, Sources sources, const Handler<>& handler) {
    if (current) current(RowObserver(handler, false));
    current = std::move(sources);
    if (current) current(RowObserver(handler, true));
}
void ModePanel::Observe(Sources sources) { Replace(sources_, std::move(sources), Bind<&ModePanel::MarkStale>(this)); }
void ModePanel::ObserveExchanges(Sources sources) { Replace(exchanges_, std::move(sources), Bind<&ModePanel::OnExchanged>(this)); }

void ModePanel::OnExchanged() {
    if (IsShown()) Follow();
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
    ObserveExchanges({});
    isStale_ = false;
    Release();
    Hide(true);
}

void ModePanel::OnDestroy() {
    Observe({});
    ObserveExchanges({});
}

}
