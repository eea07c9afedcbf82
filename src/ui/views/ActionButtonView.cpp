#include "ui/views/ActionButtonView.h"
#include "ui/service/UiService.h"

namespace game {

using namespace engine;

Ref<ActionButtonView> ActionButtonView::AddTo(const Box& at, ActionButtonLook look) {
    constexpr float TileHeight = 76;
    auto isTile = look == ActionButtonLook::Tile;
    auto hasSurface = isTile || look == ActionButtonLook::Wide;
    auto button = at.Action({}, hasSurface ? ButtonLook::Plain : ButtonLook::Quiet,
                            isTile ? Extent{.width = 1, .height = TileHeight, .grow = 1} : Extent{}, Icon::Help);
    auto& object = button->GetGameObject();
    auto caption = button->label;
    auto stack = object.GetComponent<Stack>();
    stack->left = stack->right = Style::Small;
    if (isTile) {
        stack->axis = StackAxis::Column;
        stack->spacing = 4;
        stack->stretchesBreadth = false;
    }
    if (isTile || look == ActionButtonLook::Soft) {
        auto text = caption->GetLook();
        text.fontSize = Style::CaptionSize;
        caption->SetLook(text);
    }
    if (look == ActionButtonLook::Row) stack->packing = 0;
    if (look == ActionButtonLook::Icon) caption->GetGameObject().SetActive(false);
    auto view = object.AddComponent<ActionButtonView>(button, object.GetComponentInChildren<TextGraphic>(), caption);
    button->onClick.Add(Bind<&ActionButtonView::OnClick>(view.Get()));
    return view;
}

void ActionButtonView::SetEntry(ActionButton entry) {
    entry_ = std::move(entry);
    icon_->SetText(TextOf(entry_.icon));
    icon_->GetGameObject().SetActive(entry_.icon != Icon::None);
    caption_->Show(entry_.caption);
    if (IsActiveAndEnabled()) Refresh();
}

Text ActionButtonView::GetHoverText() const {
    auto title = entry_.title ? entry_.title(Context().Resolve<UiService>().CurrentTarget().Value()) : nullptr;
    return title ? title : caption_->GetGameObject().IsActiveSelf() ? nullptr : entry_.caption;
}

void ActionButtonView::OnEnable() {
    auto& ui = Context().Resolve<UiService>();
    ui.CurrentTarget().Subscribe(Bind<&ActionButtonView::Refresh>(this));
    ui.modes->Observable().Subscribe(Bind<&ActionButtonView::Refresh>(this));
    Refresh();
}

void ActionButtonView::OnDisable() {
    HoverView::OnDisable();
    auto& ui = Context().Resolve<UiService>();
    ui.CurrentTarget().Unsubscribe(Bind<&ActionButtonView::Refresh>(this));
    ui.modes->Observable().Unsubscribe(Bind<&ActionButtonView::Refresh>(this));
}

void ActionButtonView::Refresh() {
    auto isAvailable = entry_.isAvailable && entry_.isAvailable(Context().Resolve<UiService>().CurrentTarget().Value());
    button_->SetInteractable(isAvailable);
    ShowLit(entry_.isActive && entry_.isActive());
}

void ActionButtonView::ShowLit(bool isLit) {
    if (isLit == isLit_) return;
    isLit_ = isLit;
    for (auto& part : {icon_, Ref<TextGraphic>(caption_)}) part->SetColor(isLit ? Style::Accent : Style::Ink);
    button_->TargetGraphic()->SetColor(isLit ? Style::Lit : Style::Fill);
    auto colors = button_->Colors();
    std::swap(colors.normal, otherTint_);
    colors.selected = colors.normal;
    button_->SetColors(colors);
}

void ActionButtonView::OnClick() {
    Context().Resolve<PanelTracker>().Interact();
    auto invoke = entry_.invoke;   // a copy: the action may give the button another one
    if (invoke) invoke();
}

}
