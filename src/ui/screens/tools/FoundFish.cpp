#include "ui/screens/tools/FoundFish.h"
#include "core/texts/LocalizedText.h"
#include "modules/dives/DiveSite.h"
#include "scenes/catalogue/entries/SceneEntry.h"
#include "state/target/TargetRef.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/fields/EditedValue.h"
#include "ui/screens/tools/Tools.h"
#include "ui/service/UiService.h"

namespace game {

using namespace engine;

// A place

Ref<FoundFishView> FoundFishView::AddTo(const Box& at, int number) {
    constexpr float Height = 56;
    auto column = at.Column({.spacing = 2, .extent = {.width = 1, .grow = 1}});
    auto view = column.Add<FoundFishView>();
    auto frame = column.Part("Place", {.height = Height});
    view->surface_ = frame.Surface(Style::Fill, Style::SmallRadius);
    auto picture = frame.Part("Picture");
    picture.Rect().Stretch();
    view->picture_ = picture.Add<RawImage>();
    view->picture_->radius = Style::SmallRadius;
    view->picture_->raycastTarget = false;
    view->number_ = column.Label(TextLook::Caption, std::to_string(number));
    auto look = view->number_->GetLook();
    look.alignment = TextAnchor::MiddleCenter;
    view->number_->SetLook(look);
    return view;
}

void FoundFishView::Show(const FishSeed& fish) {
    auto pictured = dynamic_cast<const IPictured*>(fish.link->GetOrCreate().Get());
    hoverText = TextFactory::FromPlainString(fish.link->GetDisplayName());
    surface_->SetColor(Style::Chosen);
    number_->SetColor(Style::Ink);
    SetPicture(pictured ? pictured->GetPicture(fish.choice) : nullptr);
}

void FoundFishView::ShowEmpty(bool isOpen) {
    hoverText = LocalizedText::Create(isOpen ? "Dive.FreePlace" : "Dive.ClosedPlace", Context());
    surface_->SetColor(isOpen ? Style::Fill : Style::Field);
    number_->SetColor(isOpen ? Style::SoftInk : Style::Track);
    SetPicture({});
}

void FoundFishView::SetPicture(const Ref<Texture>& picture) { picture_->SetTexture(picture); }

// The panel

Ref<ModePanel> FoundFishPanel::Build(const Box& at) {
    auto panel = at.Object().AddComponent<FoundFishPanel>();
    at.Label(TextLook::Heading)->Show(LocalizedText::Create("Dive.FoundFish", panel->Context()));
    panel->BuildPlaces(at);
    panel->BuildSighting(at.Card());
    panel->site_ = at.Label(TextLook::Caption);
    panel->BuildMap(at);
    return panel;
}

void FoundFishPanel::BuildPlaces(const Box& at) {
    constexpr int Rows = 2, PlacesInRow = 5;
    for (int row = 0; row < Rows; ++row) {
        auto places = at.Row({.spacing = Style::Tight});
        for (int i = 0; i < PlacesInRow; ++i) places_.push_back(FoundFishView::AddTo(places, int(places_.size()) + 1));
    }
}

void FoundFishPanel::BuildSighting(const Box& card) {
    species_ = card.Paragraph(TextLook::Body);
    auto size = card.Row({.spacing = Style::Tight});
    sizeRow_ = &size.Object();
    sizeCaption_ = size.Label(TextLook::Caption, {}, {.grow = 1});
    size_ = size.Label(TextLook::Caption);
    size_->SetColor(Style::Ink);
    progress_ = ValueEditor::AddTo(card);
}

void FoundFishPanel::BuildMap(const Box& at) {
    constexpr float Height = 150;
    constexpr float Inset = Style::IconSize / 2 + Style::Tight;
    auto map = at.Part("Map", {.height = Height});
    map.Surface(Style::Field, Style::CardRadius)->look.border = Style::Edge;
    auto water = map.Part("Water");   // where the sign's middle can be, so that all of it stays on the map
    water.Rect().Stretch(Inset, Inset, Inset, Inset);
    auto diver = water.Symbol(Icon::Swimmer, Style::Accent);
    diver->GetGameObject().name = "Diver";
    diver_ = diver->GetGameObject().GetComponent<RectTransform>();
    diver_->SetSizeDelta({Style::IconSize, Style::IconSize});
    diver_->SetAnchoredPosition({});
}

void FoundFishPanel::Follow() {
    auto& dives = Ui().dives;
    sizeHost_ = HostOf(EditedValue::SightingSize, Context(), dives);
    progress_->SetHost(HostOf(EditedValue::SightingProgress, Context(), dives));
    Observe([dives](const RowObserver& observe) {
        observe(dives->FoundFish().Items().Changes());
        observe(dives->panel.species);
        observe(dives->panel.size);
        observe(dives->panel.place);
    });
    auto& target = Ui().CurrentTarget().Value();
    auto site = target ? target->GetDiveSite() : nullptr;
    site_->GetGameObject().SetActive(bool(site));
    if (site) site_->SetText(site->GetLink()->GetDisplayName());
    Refresh();
}

void FoundFishPanel::Release() {
    progress_->SetHost({});
    sizeHost_ = nullptr;
}

void FoundFishPanel::Refresh() {
    FillPlaces();
    ShowSighting();
    const auto& place = Ui().dives->panel.place.Value();
    diver_->SetAnchors(place, place);
}

void FoundFishPanel::FillPlaces() {
    auto& found = Ui().dives->FoundFish();
    for (int i = 0; i < int(places_.size()); ++i)
        if (i < found.Items().Count()) places_[i]->Show(found.Items()[i]);
        else places_[i]->ShowEmpty(i < found.Capacity());
}

void FoundFishPanel::ShowSighting() {
    auto& species = Ui().dives->panel.species.Value();
    if (species) species_->SetText(species->GetDisplayName());
    else species_->Show(LocalizedText::Create("Dive.NothingInSight", Context()));
    sizeRow_->SetActive(bool(species));
    sizeCaption_->Show(sizeHost_->FormatValueText(sizeHost_->GetValue()));
    size_->Show(sizeHost_->FormatInputText(sizeHost_->GetValue()));
    progress_->GetGameObject().SetActive(bool(species));
}

Ref<ModePanel> Tools::BuildFoundFish(const Box& at) { return FoundFishPanel::Build(at); }

}
