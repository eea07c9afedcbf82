/*
 * Builds and fills the card of the selected tank. The table Facts drives the buttons: it gives
 * each action its caption, its icon, the rule that may refuse it and whether it needs Steam. Show
 * stores the tank weakly and sets the buttons by FindRefusal, and a click asks the same function
 * again before it reaches the clicked callback. AddTo has to fill the array of buttons before Show
 * goes through it.
 */
#include "ui/screens/tanks/TankCardView.h"
#include "api/ISteamService.h"
#include "tank/TankSet.h"
#include "text/keys/TankKeys.h"
#include "ui/actions/Refusal.h"

namespace game {

using namespace engine;

namespace {

struct ActionFacts {
    std::string_view captionKey;
    Icon icon;
    TankAvailability (ITankRules::*check)() const;   ///< null: always available
    std::string_view offKey;                         ///< tells why the rule refuses it
    bool needsSteam = false;
};
/// In the order of `TankAction`.
constexpr ActionFacts Facts[] = {
    {"Tank.Choose", Icon::None, nullptr, {}},
    {"Tank.Copy", Icon::Copy, &ITankRules::CheckNotSealed, TankKeys::CopyOff},
    {"Tank.Remove", Icon::Delete, &ITankRules::CheckInTankSet, "Tank.RemoveOff"},
    {"File.SaveTo", Icon::File, &ITankRules::CheckNotSealed, TankKeys::CopyOff},
    {"Tank.Share", Icon::Share, &ITankRules::CheckBeforeWater, "Tank.ShareOff", true},
    {"Tank.UpdateShared", Icon::Upload, &ITankRules::CheckServiceMarked, "Tank.UpdateOff", true},
    {"Tank.Withdraw", Icon::None, &ITankRules::CheckLateStates, "Tank.WithdrawOff", true},
};
// This catches a missing row, but not two rows in the wrong order: the rows are found by the
// number of the action alone.
static_assert(std::size(Facts) == TankActionCount);

// An empty result means that the action is allowed; otherwise it holds the key of the reason. The
// rule from the table comes first, so a tank that may not be copied gives that reason even when
// there is no room either. Only copying needs room in the tank set.
Refusal FindRefusal(TankAction action, const ITank& tank) {
    auto& facts = Facts[std::size_t(action)];
    if (facts.check && (tank.GetRules().*facts.check)() != TankAvailability::Available) return facts.offKey;
    if (action == TankAction::Copy && !tank.Owner()->GetTankSet().HasSpace()) return TankKeys::NoRoom;
    return {};
}

}

/// What stands beside the button of an action.
struct TankCardView::ActionView final : HoverView {
    // A plain pointer is enough, because the button is built inside the card.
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
    auto sketchFrame = frame.Column({.padding = Style::Large, .extent = {.grow = 1}});
    card->sketchFrame = &sketchFrame.Object();
    card->sketch = sketchFrame.Part("Sketch", {.grow = 1}).Add<BoxSketch>();
    // The sketch is only looked at, so it must not catch the pointer.
    card->sketch->raycastTarget = false;

    auto below = column.Row({.spacing = Style::Medium});
    below.Object().GetComponent<Stack>()->stretchesBreadth = true;
    auto texts = below.Column({.extent = {.width = 1, .grow = 1}});
    card->name = NameFieldEditor::AddTo(texts, NameFieldKind::FixedTank);
    card->status = texts.Paragraph(TextLook::Caption);
    card->summary = texts.Paragraph(TextLook::Caption);

    auto buttons = below.Column({.extent = {.width = ButtonsWidth}});
    for (std::size_t action = 0; action < TankActionCount; ++action) card->AddButton(buttons, TankAction(action));
    return card;
}

void TankCardView::AddButton(const Box& at, TankAction action) {
    auto look = action == TankAction::Choose ? ButtonLook::Main : ButtonLook::Plain;
    // The caption stays empty here, since Show writes it each time.
    auto button = at.Action({}, look, {.height = 42}, Facts[std::size_t(action)].icon);
    auto view = button->GetGameObject().AddComponent<ActionView>();
    view->card = this;
    view->action = action;
    button->onClick.Add(Bind<&ActionView::OnClick>(view.Get()));
    buttons[std::size_t(action)] = button;
}

void TankCardView::Show(const Ref<ITank>& tank) {
    // The card does not keep the tank alive, so OnClicked has to lock this reference first.
    tank_ = tank;
    auto& context = Context();
    auto isOwn = tank && IsOwn(tank->GetOrigin());
    name->SetKind(isOwn ? NameFieldKind::Tank : NameFieldKind::FixedTank);
    name->SetItem(tank);
    name->GetGameObject().SetActive(bool(tank));
    status->Show(tank ? TankTexts::Status(*tank) : LocalizedText::Create("Tank.NoneSelected", context));
    summary->Show(tank ? TankTexts::Summary(*tank) : PlainText::Empty());
    summary->GetGameObject().SetActive(bool(tank));
    ShowPicture(tank);
    const bool hasSteam = IsSteamAvailable(context);
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        buttons[i]->GetGameObject().SetActive(hasSteam || !Facts[i].needsSteam);
        buttons[i]->label->Show(LocalizedText::Create(Facts[i].captionKey, context));
        // Without a tank the reason is an empty key. It still counts as a refusal, so the button
        // is disabled, but no hint is looked up for it.
        const auto refusal = tank ? FindRefusal(TankAction(i), *tank) : Refusal("");
        buttons[i]->SetInteractable(!refusal);
        buttons[i]->GetGameObject().GetComponent<ActionView>()->hoverText =
            refusal && !refusal->empty() ? LocalizedText::Create(*refusal, context) : Text();
    }
}

void TankCardView::ShowPicture(const Ref<ITank>& tank) {
    constexpr float SignSize = 96;   // what a list shows of a tank without a picture is this small, and would be blown up here
    if (tank) picture->Show(tank->GetIdentity(), [&] { return TankRows.picture(*tank, {Context(), nullptr}); });
    else picture->ShowSprite({});
    // Read this only after the picture has been set above, or it would still be the sprite of the
    // previous tank.
    auto& sprite = picture->image->GetSprite();
    const auto box = tank ? tank->GetShape().AsBox() : std::nullopt;
    // Only a box can be sketched. Its sketch appears when there is no sprite or one up to 96 wide;
    // at 97 the picture stays. Other shapes, and the empty card, keep the picture, so exactly one
    // of the two parts is active.
    const bool isSketched = box && (!sprite || sprite->rect.width <= SignSize);
    picture->GetGameObject().SetActive(!isSketched);
    sketchFrame->SetActive(isSketched);
    if (isSketched) sketch->Show(*box);
}

bool TankCardView::Allows(TankAction action, ITank* tank) { return tank && !FindRefusal(action, *tank); }

void TankCardView::OnClicked(TankAction action) {
    auto tank = tank_.Lock();
    // The buttons were set when the tank was last shown, and its state may have changed since. A
    // tank that is gone locks to null, which Allows refuses.
    if (clicked && Allows(action, tank.Get())) clicked(action, tank);
}

}
