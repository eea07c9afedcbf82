#include "ui/screens/pickers/NewDiveSiteScreen.h"
#include "core/texts/LocalizedText.h"
#include "records/catalogue/NameText.h"
#include "ui/screens/pickers/SiteRows.h"

namespace game {

using namespace engine;

void NewDiveSiteScreen::Build(GameObject& object) {
    auto self = object.AddComponent<NewDiveSiteScreen>().Get();
    auto panel = DialogPanel(object, {.width = 760, .height = 620});
    self->head = ScreenHead::AddTo(panel);
    self->waters = ListAdapter<Ref<DiveSiteLink>>::AddTo(
        panel, {.rowHeight = 164, .cellsPerRow = 4},
        [](const Box& box) {
            return ListCell::AddTo(box, {.picture = {112, 112}, .isTile = true});
        },
        [](ListCell& cell, const Ref<DiveSiteLink>& water) {
            cell.title->Show(New<NameText<DiveSiteLink>>(water));
            cell.picture->Show(water->GetIdentity(), [&] { return PictureOf(*water); });
        });
    self->waters->chosen = [self](const Ref<DiveSiteLink>& water) { self->Choose(water); };
    self->name = NameFieldEditor::AddTo(panel, NameFieldKind::NewDiveSite);
    self->confirmButton = panel.Row({.packing = 1}).Action({}, ButtonLook::Main);
    self->confirmButton->onClick.Add(Bind<&NewDiveSiteScreen::OnConfirm>(self));
}

void NewDiveSiteScreen::Refresh() {
    head->Show(Request());
    confirmButton->label->Show(LocalizedText::Create("Dive.Add", Context()));
    auto links = Request().list();
    waters->SetItems(links);
    Choose(links.empty() ? nullptr : links.front());
}

void NewDiveSiteScreen::Choose(const Ref<DiveSiteLink>& water) {
    if (!water) site_ = nullptr;
    else site_ = site_ ? site_->WithLink(water) : DiveSiteRef::At(water);
    waters->Choose(water ? std::optional(water) : std::nullopt);
    name->SetItem(site_);
    confirmButton->SetInteractable(bool(site_));
}

void NewDiveSiteScreen::OnConfirm() {
    if (IsClosing() || !site_) return;
    Ref request = &Request();
    auto site = site_;
    Close();
    request->Answer(site);
}

}
