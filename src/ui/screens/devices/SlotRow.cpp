/*
 * Switches a slot between two faces that are both built at the start: a button that invites the
 * player to fill it, and a column for its content. `ShowContent` turns one on and the other off,
 * so they aren't visible together.
 */
#include "ui/screens/devices/SlotRow.h"
#include "ui/panels/PanelTracker.h"

namespace game {

using namespace engine;

Ref<InvitingPlace> InvitingPlace::AddTo(const Box& at, std::string_view invitationKey) {
    constexpr float Height = 64;
    auto place = at.Add<InvitingPlace>();
    auto button = at.Action({}, ButtonLook::Quiet, {.height = Height}, Icon::Plus);
    button->label->GetGameObject().SetActive(false);
    button->onClick.Add(Bind<&InvitingPlace::OnClicked>(place.Get()));
    auto text = Box(button->GetGameObject()).Paragraph(TextLook::Body, {}, {.width = 1, .grow = 1});
    text->Show(LocalizedText::Create(invitationKey, place->Context()));
    text->SetColor(Style::SoftInk);
    place->invitation_ = &button->GetGameObject();
    place->content_ = &at.Column({.spacing = Style::Tight}).Object();
    // A new place starts out free, until its owner shows something in it.
    place->ShowContent(false);
    return place;
}

void InvitingPlace::ShowContent(bool isFilled) const {
    content_->SetActive(isFilled);
    invitation_->SetActive(!isFilled);
}

// `PartName` gives no hint in the blocking state, which leaves room for the drop hint here.
Text InvitingPlace::GetHoverText() const { return Context().Resolve<UiManager>().IsBlocking() ? dropHint : hoverText; }

void InvitingPlace::OnClicked() {
    Context().Resolve<PanelTracker>().Interact();
    if (accepted) accepted();
}

}
