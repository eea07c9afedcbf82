#include "ui/screens/tanks/TankCardView.h"
#include "tank/TankSet.h"

namespace game {

using namespace engine;

namespace {

template <TankAvailability (ITankRules::*Check)() const> bool Passes(ITank& tank) {
    return (tank.GetRules().*Check)() == TankAvailability::Available;
}

bool CanBeRemoved(ITank& tank) {
    auto game = tank.Owner();
    return game && IsOwn(tank.GetOrigin()) && game->GetTankSet().CanSell(&tank) == TankModule::RemoveResults.ok;
}

struct ActionFacts {
    std::string_view captionKey;
    Icon icon;
    bool (*isAllowed)(ITank& tank);
    std::string_view offKey;   ///< tells why the button is off
};
/// In the order of `TankAction`.
constexpr ActionFacts Facts[] = {
    {"Tank.Choose", Icon::None, [](ITank&) { return true; }, {}},
    {"Tank.Copy", Icon::Copy, &Passes<&ITankRules::CheckNotSealed>, "Tank.CopyOff"},
    {"Tank.Remove", Icon::Delete, &CanBeRemoved, "Tank.RemoveOff"},
    {"Tank.Share", Icon::Share, &Passes<&ITankRules::CheckBeforeWater>, "Tank.ShareOff"},
    {"Tank.UpdateShared", Icon::Upload, &Passes<&ITankRules::CheckServiceMarked>, "Tank.UpdateOff"},
    {"Tank.Withdraw", Icon::None, &Passes<&ITankRules::CheckLateStates>, "Tank.WithdrawOff"},
};
static_assert(std::size(Facts) == TankActionCount);

}

/// What stands beside the button of an action.
struct TankCardView::ActionView final : HoverView {
    TankCardView* card = nullptr;
    TankAction action{};
    void OnClick() { card->OnClicked(action); }
};

Ref<TankCardView> TankCardView::AddTo(const Box& at) {
    constexpr float ButtonsWidth = 290;
    auto column = at.Column({.spacing = Style::Medium, .extent = {.width = 1, .grow = 1}});
    auto card = column.Add<TankCardView>();
    auto frame = column.Column({.extent = {.height = 1, .grow = 1}});
    frame.Surface(Style::Field, Style::CardRadius);
    card->picture = GraphicStyleBinding::AddTo(frame, {.grow = 1});

    auto below = column.Row({.spacing = Style::Medium});
    below.Object().GetComponent<Stack>()->stretchesBreadth = true;
    auto texts = below.Column({.extent = {.width = 1, .grow = 1}});
    card->name = NameFieldEditor::AddTo(texts, NameFieldKind::FixedTank);
    card->status = texts.Label(TextLook::Caption);
    card->summary = texts.Paragraph(TextLook::Caption);

    auto buttons = below.Column({.extent = {.width = ButtonsWidth}});
    card->AddButton(buttons, TankAction::Choose);
    for (auto [left, right] : {std::pair(TankAction::Copy, TankAction::Remove), std::pair(TankAction::Share, TankAction::Update)}) {
        card->AddButton(buttons, left);
        card->AddButton(buttons, right);
    }
    card->AddButton(buttons, TankAction::Withdraw);
    return card;
}

void TankCardView::AddButton(const Box& at, TankAction action) {
    auto look = action == TankAction::Choose ? ButtonLook::Main : ButtonLook::Plain;
    auto button = at.Action({}, look, {.height = 42}, Facts[std::size_t(action)].icon);
    auto view = button->GetGameObject().AddComponent<ActionView>();
    view->card = this;
    view->action = action;
    button->onClick.Add(Bind<&ActionView::OnClick>(view.Get()));
    buttons[std::size_t(action)] = button;
}

void TankCardView::Show(const Ref<ITank>& tank) {
    tank_ = tank;
    auto& context = Context();
    auto isOwn = tank && IsOwn(tank->GetOrigin());
    name->SetKind(isOwn ? NameFieldKind::Tank : NameFieldKind::FixedTank);
    name->SetItem(tank);
    name->GetGameObject().SetActive(bool(tank));
    status->Show(tank ? TankTexts::Status(*tank) : LocalizedText::Create("Tank.NoneSelected", context));
    summary->Show(tank ? TankTexts::Summary(*tank) : PlainText::Empty());
    summary->GetGameObject().SetActive(bool(tank));
    if (tank) picture->Show(tank->GetIdentity(), [&] { return TankRows.picture(*tank, {context, nullptr}); });
    else picture->ShowSprite({});
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        buttons[i]->label->Show(LocalizedText::Create(Facts[i].captionKey, context));
        auto isAllowed = Allows(TankAction(i), tank.Get());
        buttons[i]->SetInteractable(isAllowed);
        auto isExplained = tank && !isAllowed && !Facts[i].offKey.empty();
        buttons[i]->GetGameObject().GetComponent<ActionView>()->hoverText =
            isExplained ? LocalizedText::Create(Facts[i].offKey, context) : Text();
    }
}

bool TankCardView::Allows(TankAction action, ITank* tank) { return tank && Facts[std::size_t(action)].isAllowed(*tank); }

void TankCardView::OnClicked(TankAction action) {
    auto tank = tank_.Lock();
    if (clicked && Allows(action, tank.Get())) clicked(action, tank);
}

}
