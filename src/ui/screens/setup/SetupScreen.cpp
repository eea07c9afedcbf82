/*
 * Runs the dialog in which a fish or decoration is set up: variant, size and number on one page,
 * gauges for its needs on the other. Build creates the widgets once, and Refresh fills them from
 * the request and the matching SetupFacts. Stepping changes the candidate itself, so the picture
 * and buttons are read back from there, whereas the chosen number stays in the dropdown until
 * OnConfirmed passes it on. A change in the tank's equipment merely marks the water as stale, and
 * Update redraws it. The tank is held weakly and has to be locked before use.
 */
#include "ui/screens/setup/SetupScreen.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "text/messages/RecordMessages.h"
#include "ui/controllers/ChoiceSteps.h"
#include "ui/panels/ChoicePopup.h"
#include "ui/screens/setup/SetupFacts.h"

namespace game {

using namespace engine;

namespace {

// The longest list of gauges, that for fish, has 14 kinds. ShowWater passes over kinds beyond this
// number, so a longer list needs a higher one.
constexpr int MaxGauges = 14;

/// Lets all columns of a row be as high as the highest.
Box Columns(const Box& at) {
    auto row = at.Row({.spacing = Style::Large});
    row.Object().GetComponent<Stack>()->stretchesBreadth = true;
    return row;
}

}

// The prefab

template <class Record> void SetupScreen<Record>::Build(GameObject& object) {
    auto screen = object.AddComponent<SetupScreen>();
    auto panel = DialogPanel(object, {.width = 1160});
    auto head = panel.Row();
    screen->title_ = head.Paragraph(TextLook::Heading, {}, {.width = 1, .grow = 1});
    screen->closeButton_ = head.IconAction(Icon::Close);
    screen->closeButton_->onClick.Add(Bind<&SetupScreen::OnClose>(screen.Get()));

    auto columns = Columns(panel);
    screen->BuildPicture(columns.Column({.spacing = Style::Medium, .extent = {.width = 560}}));
    screen->BuildChoices(columns.Column({.spacing = Style::Medium, .extent = {.width = 1, .grow = 1}}));

    auto foot = panel.Row({.spacing = Style::Medium, .packing = 1});
    screen->price_ = foot.Label(TextLook::Body);
    screen->confirmButton_ = foot.Action({}, ButtonLook::Main);
    screen->confirmButton_->onClick.Add(Bind<&SetupScreen::OnConfirmed>(screen.Get()));
}

template <class Record> void SetupScreen<Record>::BuildPicture(const Box& column) {
    picture_ = RecordPicture::AddTo(column.Card({.padding = Style::Small}));
    picture_->previousButton->onClick.Add(Bind<&SetupScreen::OnPrevious>(this));
    picture_->nextButton->onClick.Add(Bind<&SetupScreen::OnNext>(this));

    auto card = column.Card();
    // ShowTabs switches this card off if there are no needs to judge, and ShowWater takes that as
    // its sign to do nothing.
    verdictCard_ = &card.Object();
    auto row = card.Row({.spacing = Style::Medium});
    verdictSign_ = ThresholdIconView::AddTo(row, StressLevels);
    verdict_ = row.Paragraph(TextLook::Body, {}, {.width = 1, .grow = 1});
}

template <class Record> void SetupScreen<Record>::BuildChoices(const Box& column) {
    tabs_ = TabBar::AddTo(column, TabLook::Words);
    tabs_->clicked = [this](int page) { ShowPage(page); };

    auto details = column.Column({.spacing = Style::Medium});
    pages_[0] = &details.Object();
    summary_ = details.Paragraph(TextLook::Body);
    auto card = details.Card();
    size_ = ValueEditor::AddTo(card, {.hasField = true, .hasLimits = true});
    auto row = card.Row();
    countRow_ = &row.Object();
    countCaption_ = row.Label(TextLook::Caption, {}, {.grow = 1});
    countCaption_->SetColor(Style::Ink);
    count_ = row.Choice({.width = 100});
    ChoicePopup::AddTo(*count_);
    count_->onValueChanged.Add(Bind<&SetupScreen::OnCountChosen>(this));

    auto needs = column.Column();
    pages_[1] = &needs.Object();
    BuildGauges(needs);
}

template <class Record> void SetupScreen<Record>::BuildGauges(const Box& page) {
    auto columns = Columns(page);
    const Box sides[]{columns.Column({.extent = {.width = 1, .grow = 1}}), columns.Column({.extent = {.width = 1, .grow = 1}})};
    // Even indices go to the left column and odd ones to the right, so the 13 gauges of a plant
    // make 7 on the left and 6 on the right.
    for (int i = 0; i < MaxGauges; ++i) gauges_.push_back(ValueKindGauge::AddTo(sides[i % 2]));
}

// What it shows

template <class Record> void SetupScreen<Record>::Refresh() {
    auto& request = this->Request();
    auto tank = request.tank.Lock();
    // Without its tank there is nothing left to set the record up for.
    if (!tank) return this->Dismiss();
    auto& facts = SetupFactsOf<Record>();
    auto& context = this->Context();
    title_->Show(facts.title(Candidate(), IsNew(), context));
    closeButton_->GetGameObject().SetActive(request.options.isClosable);
    confirmButton_->label->Show(LocalizedText::Create(IsNew() ? "Choice.AddToTank" : "Choice.Apply", context));
    summary_->Show(ChoiceText({.subtitle = facts.subtitle(Candidate(), context),
                               .variants = {Candidate().GetChoice().count},
                               .countInTank = facts.countInTank(*tank, Candidate()),
                               .size = facts.length(Candidate(), *tank),
                               .note = tank->IsWaterRunning() ? facts.effects(Candidate(), context) : nullptr},
                              context));
    size_->SetHost(HostOf(IsNew() ? facts.newSize : facts.otherSize, context, request.candidate, tank));
    ShowCounts();
    ShowVariant();
    // Must come before ShowWater, which looks at whether the verdict card has been switched on
    // here.
    ShowTabs(*tank);
    ShowWater();
    // The price of a change depends on the size, so it is shown anew when the size changes, as it
    // is when another number is chosen.
    Candidate().size.Observable().Subscribe(Bind<&SetupScreen::ShowPrice>(this), true);
    // OnDestroy removes this again with an equal binding.
    tank->GetEquipment().AddChanged(Bind<&SetupScreen::OnWaterChanged>(this));
}

// The equipment can outlive the screen and would go on calling it. If the tank is gone, there is
// nothing to unsubscribe from.
template <class Record> void SetupScreen<Record>::OnDestroy() {
    if (auto tank = this->Request().tank.Lock()) tank->GetEquipment().RemoveChanged(Bind<&SetupScreen::OnWaterChanged>(this));
}

/// Only simulated water can suit a record or not, and a stone takes any.
template <class Record> void SetupScreen<Record>::ShowTabs(const ITank& tank) {
    auto& facts = SetupFactsOf<Record>();
    const bool hasNeeds = tank.IsWaterRunning() && !Candidate().GetData().needs.empty();
    auto textOf = [this](std::string_view key) { return LocalizedText::Create(key, this->Context()); };
    tabs_->SetTabs({{textOf(facts.detailsTab), textOf(facts.detailsHint)}, {textOf(facts.needsTab), textOf(facts.needsHint)}});
    tabs_->GetGameObject().SetActive(hasNeeds);
    verdictCard_->SetActive(hasNeeds);
    // Becomes 0 or 1. The wish to start with the needs is ignored if the tabs are hidden;
    // otherwise the player would be on that page without a way to the details.
    const int page = hasNeeds && this->Request().startsWithNeeds;
    tabs_->Select(page);
    ShowPage(page);
}

template <class Record> void SetupScreen<Record>::ShowPage(int page) {
    for (int i = 0; i < int(pages_.size()); ++i) pages_[std::size_t(i)]->SetActive(i == page);
}

template <class Record> void SetupScreen<Record>::ShowCounts() {
    std::vector<std::string> counts;
    // Option 0 reads "1", which is why Count adds 1. A maxCount of 3 offers 1, 2 and 3; with a
    // maxCount of 1 the row is hidden, as there is nothing to choose.
    for (int i = 1; i <= this->Request().maxCount; ++i) counts.push_back(std::to_string(i));
    countCaption_->Show(LocalizedText::Create("Choice.HowMany", this->Context()));
    count_->ClearOptions();
    count_->AddOptions(counts);
    countRow_->SetActive(counts.size() > 1);
}

template <class Record> void SetupScreen<Record>::ShowVariant() {
    picture_->Show(this->Request().candidate);
    const bool isLocked = IsLocked(Candidate());
    for (auto& [button, direction] :
         {std::pair(picture_->previousButton, ListDirection::Backward), std::pair(picture_->nextButton, ListDirection::Forward)}) {
        // With a single variant the buttons vanish; a lock, or no variant to be found in that
        // direction, merely disables them.
        button->GetGameObject().SetActive(Candidate().GetChoice().count > 1);
        button->SetInteractable(!isLocked && ChoiceSteps::Find(Candidate(), direction, StepMode::Stop));
    }
}

template <class Record> void SetupScreen<Record>::ShowWater() {
    // Cleared before the early return, or Update would come back here in each frame.
    isWaterStale_ = false;
    auto tank = this->Request().tank.Lock();
    if (!tank || !verdictCard_->IsActiveSelf()) return;
    auto& facts = SetupFactsOf<Record>();
    auto& needs = Candidate().Requirements();
    const WaterBody& water = tank->GetEquipment().GetWaterBody();
    // A record still to be bought hasn't lived in this water, so its needs are compared with it;
    // for others the tracker's stress counts.
    const auto verdict = IsNew() ? JudgeNeeds(needs, water, this->Context()) : JudgeStress(needs, water, this->Context());
    verdict_->Show(verdict.text);
    // Gives the text the colour that the sign has chosen for this level.
    verdict_->SetColor(verdictSign_->SetValue(verdict.level).color);

    auto kinds = facts.gauges(Candidate());
    auto readings = facts.readings(this->Request().candidate, tank);
    for (std::size_t i = 0; i < gauges_.size(); ++i) {
        // The gauges are reused: the 8 kinds of a coral leave the last 6 of 14 hidden.
        gauges_[i]->GetGameObject().SetActive(i < kinds.size());
        if (i >= kinds.size()) continue;
        gauges_[i]->SetValue(kinds[i]);
        gauges_[i]->Bind(readings);
    }
}

/// Shows what `OnConfirmed` will cost, unless that is nothing.
template <class Record> void SetupScreen<Record>::ShowPrice() {
    // A new record costs its price, an existing one what its new size costs, or nothing if it has
    // none. This is multiplied by the number: 50 each and a count of 3 make 150.
    const Amount each = IsNew() ? Candidate().Price() : this->Request().HasNewSize() ? Candidate().size.Cost() : Amount::Zero;
    price_->GetGameObject().SetActive(!each.IsZero());
    price_->Show(AmountText(Amount(each.Kind(), each.Value() * BigInteger(Count())), this->Context()));
}

template <class Record> void SetupScreen<Record>::Update() {
    // Several changes between two frames thus lead to one redraw.
    if (isWaterStale_) ShowWater();
}

// What the player does

template <class Record> void SetupScreen<Record>::Step(ListDirection direction) {
    // A step that fails changes neither the display nor the tally.
    if (ChoiceSteps::Step(&Candidate(), direction) != ActionStatus::Done) return;
    ShowVariant();
    // Runs after the step, so the tally is given the new variant. The table for fish has no such
    // function, hence the check.
    if (auto count = SetupFactsOf<Record>().stepped) count(Candidate().Owner()->GetTally(), Candidate());
}

template <class Record> void SetupScreen<Record>::OnConfirmed() {
    if (this->IsClosing()) return;
    // Has to come before confirm, so that the request sees the size as the editor last had it.
    size_->Commit();
    auto& request = this->Request();
    // The request can refuse by returning false, which leaves the screen open. Without a confirm
    // function, the screen just closes.
    if (!request.confirm || request.confirm(request, Count())) this->Close();
}

// The members are defined here and not in the header, so other files can link against these two
// instantiations only. A further type of record needs a line here, and a table in SetupFacts.
template class SetupScreen<Fish>;
template class SetupScreen<Decoration>;

}
