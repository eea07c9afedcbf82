/*
 * Shows one dive site with its picture, name and water, and the buttons for what can be done with
 * it. `AddTo` builds the views without captions, `Show` fills them for a site or for none, and a
 * click is passed on through `clicked`. `Allows` is the common rule by which `Show` enables
 * buttons and `OnClicked` accepts a click.
 */
#include "ui/screens/pickers/DiveSiteCardView.h"
#include "api/IGameState.h"
#include "modules/dives/DiveSiteSet.h"
#include "text/keys/DiveKeys.h"
#include "ui/screens/pickers/SiteRows.h"

namespace game {

using namespace engine;

/// In the order of `DiveSiteAction`.
static constexpr std::string_view Captions[] = {"Dive.Start", "Dive.Copy", "Dive.Remove", "File.SaveTo"};
// Catches a missing caption when an action is added, but not a wrong order.
static_assert(std::size(Captions) == DiveSiteActionCount);

Ref<DiveSiteCardView> DiveSiteCardView::AddTo(const Box& at) {
    auto column = at.Column({.spacing = Style::Medium, .extent = {.width = 1, .grow = 1}});
    auto card = column.Add<DiveSiteCardView>();
    auto frame = column.Column({.padding = Style::Medium, .extent = {.height = 1, .grow = 1}});
    frame.Surface(Style::Field, Style::CardRadius);
    card->picture = GraphicStyleBinding::AddTo(frame, {.grow = 1});
    card->name = NameFieldEditor::AddTo(column, NameFieldKind::DiveSite);
    card->water = column.Paragraph(TextLook::Caption);

    // Stores each button under the number of its action, so the layout is free to differ from the
    // order of the enum.
    auto add = [&](const Box& row, DiveSiteAction action, ButtonLook look, Icon icon, auto handler) {
        auto button = row.Action({}, look, {.width = 1, .grow = 1}, icon);
        button->onClick.Add(handler);
        card->buttons[std::size_t(action)] = button;
    };
    auto row = column.Row();
    add(row, DiveSiteAction::Copy, ButtonLook::Plain, Icon::Copy, Bind<&DiveSiteCardView::OnCopy>(card.Get()));
    // Has to follow the line that adds the copy button, as it takes the button from the array.
    card->copyHint = card->buttons[std::size_t(DiveSiteAction::Copy)]->GetGameObject().AddComponent<HoverView>();
    add(row, DiveSiteAction::Remove, ButtonLook::Plain, Icon::Delete, Bind<&DiveSiteCardView::OnRemove>(card.Get()));
    add(column.Row(), DiveSiteAction::SaveToFile, ButtonLook::Plain, Icon::File, Bind<&DiveSiteCardView::OnSave>(card.Get()));
    add(column.Row(), DiveSiteAction::Choose, ButtonLook::Main, Icon::None, Bind<&DiveSiteCardView::OnChoose>(card.Get()));
    return card;
}

void DiveSiteCardView::Show(const Ref<DiveSite>& site) {
    site_ = site;
    // A site that isn't available gets the fixed kind of name field.
    auto isHeld = site && site->GetPolicy().CheckEnabled() == DiveSiteAvailability::Available;
    name->SetKind(isHeld ? NameFieldKind::DiveSite : NameFieldKind::FixedDiveSite);
    name->SetItem(site);
    name->GetGameObject().SetActive(bool(site));
    water->Show(site ? DiveSiteCodes::CodeText(site->GetData().code, Context()) : LocalizedText::Create("Dive.NoneSelected", Context()));
    if (site) picture->Show(site->GetLink()->GetIdentity(), [&] { return PictureOf(*site->GetLink()); });
    else picture->ShowSprite({});
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        buttons[i]->label->Show(LocalizedText::Create(Captions[i], Context()));
        buttons[i]->SetInteractable(Allows(DiveSiteAction(i), site.Get()));
    }
    // The hint explains only a full set. In other cases it is emptied, so that no text of the
    // former site remains.
    const auto game = site ? site->Owner() : nullptr;
    const bool isFull = game && !game->GetDiveSiteSet().HasSpace();
    copyHint->hoverText = isFull ? LocalizedText::Create(DiveKeys::NoRoom, Context()) : Text();
}

// The order sets the rules: choosing needs just a site with an owner, copying needs space and an
// available site, and the rest need an available site.
bool DiveSiteCardView::Allows(DiveSiteAction action, const DiveSite* site) {
    if (!site || !site->Owner()) return false;
    if (action == DiveSiteAction::Choose) return true;
    auto& sites = site->Owner()->GetDiveSiteSet();
    if (action == DiveSiteAction::Copy && !sites.HasSpace()) return false;
    return site->GetPolicy().CheckEnabled() == DiveSiteAvailability::Available;
}

void DiveSiteCardView::OnClicked(DiveSiteAction action) {
    auto site = site_.Lock();
    // Asks again, because the site may have gone or the space filled up since the last `Show`. A
    // card without a handler ignores the click.
    if (clicked && Allows(action, site.Get())) clicked(action, site);
}

}
