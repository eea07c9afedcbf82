/*
 * Shows a flag source as a switch. A flip by the player is only a request: it gets a number in
 * open_, and once no request is open the switch is set from what the source then says.
 */
#include "ui/switches/FlagToggleView.h"
#include "core/IErrorReporter.h"
#include "core/texts/PlainText.h"
#include "ui/panels/PanelTracker.h"
#include "ui/panels/UiManager.h"

namespace game {

Ref<FlagToggleView> FlagToggleView::AddTo(const Box& box) {
    auto row = box.Row();
    auto view = row.Add<FlagToggleView>();
    view->label = row.Label(TextLook::Body, {}, {.grow = 1});
    view->toggle = row.Switch();
    view->toggle->onValueChanged.Add(Bind<&FlagToggleView::OnToggled>(view.Get()));
    view->look.widgets = {view->toggle};
    return view;
}

void FlagToggleView::SetSource(const Ref<IFlagSource>& source) {
    const auto handler = Bind<&FlagToggleView::OnSourceChanged>(this);
    if (source_) source_->Unsubscribe(handler);
    source_ = source;
    // Numbers aren't reused, so if request 3 to the old source is answered late, it finds nothing
    // to erase.
    open_.clear();
    if (source_) source_->Subscribe(handler);
    if (engine::Alive(label)) label->Show(source_ ? source_->GetName() : PlainText::Empty());
    ShowState();
}

void FlagToggleView::SetAvailable(bool isAvailable) { look.Apply(!isAvailable); }

Text FlagToggleView::GetHoverText() const { return source_ ? source_->GetDescription() : PlainText::Empty(); }

void FlagToggleView::OnDestroy() {
    if (source_) source_->Unsubscribe(Bind<&FlagToggleView::OnSourceChanged>(this));
}

void FlagToggleView::OnToggled(bool on) {
    Context().Resolve<PanelTracker>().Interact();
    if (auto listener = Context().Resolve<UiManager>().GetListener()) listener->ItemClicked();
    // The switch has already flipped, so without a source it is put back to off.
    if (!source_) return ShowState();
    const int request = ++request_;
    // Entered before the call, because a source may answer within RequestChange, as FlagSource
    // does for set.
    open_.push_back(request);
    auto answer = [view = WeakRef<FlagToggleView>(this), request](bool) {
        if (auto self = view.Lock(); engine::Alive(self)) self->OnAnswer(request);
    };
    try {
        source_->RequestChange(on, answer);
    } catch (...) {
        Context().Resolve<IErrorReporter>().Report(typeid(*this), std::current_exception());
        // Closes the request, which would otherwise block ShowState; if it was already answered,
        // this changes nothing.
        answer(false);
    }
}

void FlagToggleView::OnAnswer(int request) {
    // a request to a former source is forgotten
    if (std::erase(open_, request) > 0) ShowState();
}

void FlagToggleView::ShowState() {
    // With requests 4 and 5 open, the answer to 4 leaves the switch alone until 5 is answered.
    if (open_.empty()) toggle->SetOn(source_ && source_->IsOn(), false);
}

}
