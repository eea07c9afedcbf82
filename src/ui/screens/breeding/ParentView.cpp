#include "ui/screens/breeding/ParentView.h"
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "records/catalogue/NameText.h"
#include "ui/picking/EntryPicture.h"

namespace game {

using namespace engine;

static Box Card(const Box& at) { return at.Card({.padding = Style::Small, .extent = {.width = 1, .height = 200, .grow = 1}}); }

Ref<ShownParentView> ShownParentView::AddTo(const Box& at) {
    auto card = Card(at);
    auto view = card.Add<ShownParentView>();
    view->Build(card);
    return view;
}

Box ShownParentView::Build(const Box& card) {
    auto head = card.Row({.extent = {.height = Style::IconSize}});
    caption = head.Label(TextLook::Caption, {}, {.grow = 1});
    picture = GraphicStyleBinding::AddTo(card, {.height = 1, .grow = 1});
    name = card.Paragraph(TextLook::Body);
    auto look = name->GetLook();
    look.alignment = TextAnchor::MiddleCenter;
    name->SetLook(look);
    return head;
}

void ShownParentView::Show(const Ref<SpeciesLink>& species) {
    species_ = species;
    if (species) picture->Show(species->GetIdentity(), [&] { return EntryPicture(*species->GetOrCreate()); });
    else picture->ShowSprite({});
    auto [captionKey, hintKey] = TextKeys();
    caption->Show(LocalizedText::Create(captionKey, Context()));
    name->Show(species ? New<NameText<SpeciesLink>>(species) : LocalizedText::Create(hintKey, Context()));
    name->SetColor(species ? Style::Ink : Style::SoftInk);
}

Ref<ParentSlotView> ParentSlotView::AddTo(const Box& at) {
    auto card = Card(at);
    auto view = card.Add<ParentSlotView>();
    view->clearButton = view->Build(card).IconAction(Icon::Close);
    view->clearButton->onClick.Add(Bind<&ParentSlotView::OnClear>(view.Get()));
    auto target = DropTarget::AddTo(card, false);
    target->accepts = [self = view.Get()](const Ref<Shared>& dragged) {
        auto species = As<SpeciesLink>(dragged);
        return species && self->accepts(species);
    };
    target->refused = [self = view.Get()](const Ref<Shared>& dragged) {
        if (auto species = As<SpeciesLink>(dragged)) self->refused(species);
    };
    target->dropped = [self = view.Get()](const Ref<Shared>& dragged, Placement) { self->Put(As<SpeciesLink>(dragged)); };
    return view;
}

void ParentSlotView::Put(const Ref<SpeciesLink>& species) {
    Show(species);
    changed();
}

}
