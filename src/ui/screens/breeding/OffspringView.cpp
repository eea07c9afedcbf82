#include "ui/screens/breeding/OffspringView.h"
#include "api/IGameControls.h"
#include "api/IGameState.h"
#include "modules/fish/Fish.h"
#include "state/target/TargetRef.h"
#include "tank/ITank.h"
#include "text/measures/MeasureMessages.h"
#include "text/measures/SizeText.h"
#include "text/messages/ListText.h"

namespace game {

using namespace engine;

Ref<OffspringView> OffspringView::AddTo(const Box& at) {
    constexpr float PictureSize = 340;
    auto column = at.Column({.extent = {.height = 1, .grow = 1}});
    auto card = column.Card({.padding = Style::Small, .extent = {.height = 1, .grow = 1}});
    auto head = card.Row();
    auto heading = head.Label(TextLook::Heading, {}, {.grow = 1});
    auto measures = head.Label(TextLook::Caption);
    auto hint = card.Label(TextLook::Body, {}, {.height = 1, .grow = 1});
    auto look = hint->GetLook();
    look.alignment = TextAnchor::MiddleCenter;
    hint->SetLook(look);
    hint->SetColor(Style::SoftInk);
    auto picture = RecordPicture::AddTo(card, PictureSize);

    auto foot = column.Row();
    auto name = NameFieldEditor::AddTo(foot.Column({.extent = {.width = 1, .grow = 1}}), NameFieldKind::Breed);
    name->label->GetGameObject().SetActive(false);   // the hover text says it

    auto view = column.Add<OffspringView>(foot);
    view->heading = heading;
    view->measures = measures;
    view->hint = hint;
    view->picture = picture;
    view->name = name;
    return view;
}

void OffspringView::Show(const Ref<BredSpeciesLink>& breed) {
    breed_ = breed;
    isDrawn_ = false;
    name->SetItem(breed);
    const bool hasBreed = bool(breed);
    for (auto part : std::initializer_list<Component*>{name.Get(), measures.Get(), picture.Get()})
        part->GetGameObject().SetActive(hasBreed);
    hint->GetGameObject().SetActive(!hasBreed);
    if (hasBreed) ShowMeasures(*breed->GetOrCreate());
    else picture->Clear();
}

VesselShape OffspringView::Vessel() const {
    auto game = breed_ ? breed_->Holder() : nullptr;
    auto tank = game ? game->GetTarget().GetTank() : nullptr;
    return tank ? tank->Shape() : Context().Resolve<IGameControls>().GetReferenceShape();
}

void OffspringView::ShowMeasures(const FishData& species) {
    std::vector facts{SizeText(species.InitialValues(Vessel()).size, Context()), WaterTypesText(species.waterTypes, Context())};
    measures->Show(New<ListText>(std::move(facts), Context(), ListText::OfPhrases));
}

void OffspringView::Update() {
    if (isDrawn_) return;
    isDrawn_ = true;
    auto game = breed_ ? breed_->Holder() : nullptr;
    if (!game) return;
    const auto tank = Vessel();
    picture->Show(New<Fish>(game, FishSeed::Of(breed_, 0, tank), tank));
}

}
