/*
 * Lets the player recolour a candidate fish and tells the request which slots were edited by hand.
 * Build makes the widgets once; Refresh remembers the colours that the candidate came with, which
 * serve as colouring 0 and as the measure for edits. Changes in the rows go through TryPending to
 * Try, where the candidate receives them, and ShowCandidate then copies the candidate back into
 * the rows and the picture. A new tint goes through at once, while a moved weight waits in
 * touchedAt_ until Update finds it at rest or OnConfirmed needs it.
 */
#include "ui/screens/setup/FishColourScreen.h"
#include "engine/scene/Random.h"
#include "engine/scene/World.h"
#include "records/RecordTexts.h"
#include "text/messages/RecordMessages.h"
#include "ui/dialogs/Dialogs.h"

namespace game {

using namespace engine;

// The prefab

void FishColourScreen::Build(GameObject& object) {
    auto screen = object.AddComponent<FishColourScreen>();
    auto panel = DialogPanel(object, {.width = 1160});
    auto head = panel.Row();
    screen->title_ = head.Paragraph(TextLook::Heading, {}, {.width = 1, .grow = 1});
    screen->closeButton_ = head.IconAction(Icon::Close);
    screen->closeButton_->onClick.Add(Bind<&FishColourScreen::OnClose>(screen.Get()));

    auto columns = panel.Row({.spacing = Style::Large});
    screen->BuildPicture(columns.Column({.extent = {.width = 560}}));
    screen->BuildRows(columns.Column({.spacing = Style::Medium, .extent = {.width = 1, .grow = 1}}));

    auto foot = panel.Row({.spacing = Style::Medium});
    foot.Space();
    screen->price_ = foot.Label(TextLook::Body);
    screen->revertButton_ = foot.Action({});
    screen->revertButton_->onClick.Add(Bind<&FishColourScreen::OnRevert>(screen.Get()));
    screen->confirmButton_ = foot.Action({}, ButtonLook::Main);
    screen->confirmButton_->onClick.Add(Bind<&FishColourScreen::OnConfirmed>(screen.Get()));
}

void FishColourScreen::BuildPicture(const Box& column) {
    picture_ = RecordPicture::AddTo(column.Card({.padding = Style::Small}));
    picture_->previousButton->onClick.Add(Bind<&FishColourScreen::OnPrevious>(this));
    picture_->nextButton->onClick.Add(Bind<&FishColourScreen::OnNext>(this));
}

void FishColourScreen::BuildRows(const Box& column) {
    auto head = column.Row({.spacing = Style::Medium});
    // The first two headings share the width of the rows' swatches, so that they stand in line
    // with them.
    headings_ = {head.Label(TextLook::Caption, {}, {.width = ColourSlotRow::SwatchWidth}),
                 head.Label(TextLook::Caption, {}, {.width = ColourSlotRow::SwatchWidth}), head.Label(TextLook::Caption, {}, {.grow = 1})};
    // Makes the greatest number of rows in advance; ShowCandidate hides those beyond the
    // candidate's slots. The callbacks copy i, since the loop variable is gone by the time they
    // run.
    for (std::size_t i = 0; i < rows_.size(); ++i) {
        rows_[i] = ColourSlotRow::AddTo(column);
        rows_[i]->tintChanged = [this, i] {
            touched_[i].tint = true;
            // Has to come before TryPending, which would otherwise find no time in touchedAt_,
            // take it that nothing has changed, and leave the candidate as it is.
            OnTouched();
            TryPending();
        };
        rows_[i]->weightChanged = [this, i] {
            touched_[i].weight = true;
            OnTouched();
        };
    }
}

// What it shows

void FishColourScreen::Refresh() {
    auto textOf = [this](std::string_view key) { return LocalizedText::Create(key, Context()); };
    title_->Show(Request().GetTitle());
    closeButton_->GetGameObject().SetActive(Request().options.isClosable);
    headings_[0]->Show(textOf("Colour.OriginalHeading"));
    headings_[1]->Show(textOf("Colour.NewHeading"));
    headings_[2]->Show(textOf("Colour.AmountHeading"));
    revertButton_->label->Show(textOf("Colour.Revert"));
    confirmButton_->label->Show(textOf("Choice.Apply"));
    const Amount cost = Request().candidate->SlotsCost();
    price_->GetGameObject().SetActive(!cost.IsZero());
    price_->Show(AmountText(cost, Context()));

    original_ = Request().candidate->Slots();
    for (auto& button : {picture_->previousButton, picture_->nextButton}) button->GetGameObject().SetActive(!original_.empty());
    confirmButton_->SetInteractable(!original_.empty());
    // A new start for each Refresh, to which ShowColouring adds the number of the colouring.
    firstSeed_ = Random::Range(std::numeric_limits<std::int32_t>::min(), std::numeric_limits<std::int32_t>::max());
    ShowCandidate();
}

void FishColourScreen::ShowCandidate() {
    auto entries = Request().candidate->Slots();
    for (std::size_t i = 0; i < rows_.size(); ++i) {
        rows_[i]->GetGameObject().SetActive(i < entries.size());
        // SetEntry reports no change, so this doesn't run back into tintChanged and Try.
        if (i < entries.size()) rows_[i]->SetEntry(entries[i]);
    }
    picture_->Show(Request().candidate);
}

bool FishColourScreen::Try(const Entries& entries) {
    // Forgets the pending change even if the service then refuses it; otherwise Update would try
    // it again and warn in each frame.
    touchedAt_.reset();
    auto status = Request().candidate->GetService().SetSlots(entries);
    if (status != ChangeStatus::Done) New<Dialogs>(Context())->ShowWarning(TextOf(status, {}, Context()));
    ShowCandidate();
    return status == ChangeStatus::Done;
}

bool FishColourScreen::TryPending() {
    if (!touchedAt_) return true;
    // Starts from the candidate's own slots, so that any beyond the last row keep their colours.
    auto entries = Request().candidate->Slots();
    for (std::size_t i = 0; i < std::min(entries.size(), rows_.size()); ++i) entries[i] = rows_[i]->GetEntry();
    return Try(entries);
}

// What the player does

void FishColourScreen::ShowColouring(std::int32_t number) {
    colouring_ = number;
    // What comes from a whole colouring is no edit by hand, so OnConfirmed won't list it.
    touched_ = {};
    // Unsigned addition wraps around where signed overflow would be undefined: with firstSeed_
    // 2147483647, number 1 gives -2147483648. Stepping on and back again leads to the same seed.
    const auto seed = std::int32_t(std::uint32_t(firstSeed_) + std::uint32_t(number));   // the last one is followed by the first
    Try(number == 0 ? original_ : Request().candidate->GetService().RandomSlots(seed));
}

void FishColourScreen::OnTouched() { touchedAt_ = World::Current().clock.unscaledTime; }

void FishColourScreen::Update() {
    constexpr double Rest = 0.25;   // the fish is drawn again once the slider rests
    // Each move restarts the wait: after moves at 10.0 and 10.2 seconds, the candidate gets the
    // colours in the first frame later than 10.45.
    if (touchedAt_ && World::Current().clock.unscaledTime - *touchedAt_ > Rest) TryPending();
}

void FishColourScreen::OnConfirmed() {
    // Also applies a weight that hasn't rested yet. If that is refused, the screen stays open.
    if (IsClosing() || !TryPending()) return;
    // Holds the request beyond Close, as its callback is still to be called.
    Ref request = &Request();
    auto entries = request->candidate->Slots();
    FishColourRequest::EditedSlots edited;
    for (std::size_t i = 0; i < std::min(entries.size(), touched_.size()); ++i) {
        // Lists a slot only if the player has touched it since the last whole colouring and it
        // differs from the original. A weight moved from 0.5 to 0.8 and back to exactly 0.5 is
        // left out.
        if (touched_[i].tint && entries[i].tint != original_[i].tint) edited.tinted.push_back(entries[i].slot);
        if (touched_[i].weight && entries[i].weight != original_[i].weight) edited.weighted.push_back(entries[i].slot);
    }
    Close();
    if (request->confirm) request->confirm(edited);
}

}
