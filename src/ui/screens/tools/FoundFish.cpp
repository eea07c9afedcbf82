#include "ui/screens/tools/FoundFish.h"
#include "core/texts/LocalizedText.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "modules/dives/DiveSite.h"
#include "records/catalogue/NameText.h"
#include "scenes/catalogue/entries/SceneEntry.h"
#include "state/target/TargetRef.h"
#include "text/messages/RecordMessages.h"
#include "ui/controllers/DiveSiteController.h"
#include "ui/fields/EditedValue.h"
#include "ui/screens/tools/DiveMap.h"
#include "ui/screens/tools/Tools.h"
#include "ui/service/UiService.h"

namespace game {

using namespace engine;

// A place

Ref<FoundFishView> FoundFishView::AddTo(const Box& at, int index) {
    constexpr float Height = 36;
    auto frame = at.Part("Place", {.width = 1, .height = Height, .grow = 1});
    auto view = frame.Add<FoundFishView>(index);
    view->surface_ = frame.Surface(Style::Fill, Style::SmallRadius);
    view->button_ = frame.Add<Button>();
    view->button_->SetTargetGraphic(view->surface_);
    view->button_->onClick.Add(Bind<&FoundFishView::Keep>(view.Get()));
    auto picture = frame.Part("Picture");
    picture.Add<AspectRatioFitter>();
    view->picture_ = picture.Add<RawImage>();
    view->picture_->radius = Style::SmallRadius;
    view->picture_->raycastTarget = false;
    view->number_ = frame.Label(TextLook::Caption, std::to_string(index + 1));
    view->number_->GetRectTransform().Stretch();
    auto look = view->number_->GetLook();
    look.alignment = TextAnchor::MiddleCenter;
    view->number_->SetLook(look);
    return view;
}

void FoundFishView::Keep() {
    EventSystem::Current().IgnoreDoubleClick();   // or it keeps the next fish, which has taken the place
    Context().Resolve<UiService>().dives->KeepFoundFish(Dialogs::All, index_);
}

void FoundFishView::Show(const FishSeed& fish) {
    auto pictured = dynamic_cast<const IPictured*>(fish.link->GetOrCreate().Get());
    hoverText = FoundFishText(fish.link->GetDisplayName(), Context());
    button_->SetInteractable(true);
    surface_->SetColor(Style::Chosen);
    number_->GetGameObject().SetActive(false);
    SetPicture(pictured ? pictured->GetPicture(fish.choice) : nullptr);
}

void FoundFishView::ShowEmpty(bool isOpen) {
    hoverText = LocalizedText::Create(isOpen ? "Dive.FreePlace" : "Dive.ClosedPlace", Context());
    button_->SetInteractable(false);
    surface_->SetColor(isOpen ? Style::Fill : Style::Field);
    number_->GetGameObject().SetActive(true);
    number_->SetColor(isOpen ? Style::SoftInk : Style::Track);
    SetPicture({});
}

void FoundFishView::SetPicture(const Ref<Texture>& picture) { picture_->SetTexture(picture); }

// The panel

Ref<ModePanel> FoundFishPanel::Build(const Box& at) {
    auto panel = at.Object().AddComponent<FoundFishPanel>();
    at.Label(TextLook::Heading)->Show(LocalizedText::Create("Dive.FoundFish", panel->Context()));
    panel->BuildPlaces(at);
    panel->BuildSighting(at.Card({.spacing = Style::Tight, .padding = Style::Small}));
    auto place = at.Row({.spacing = Style::Medium});
    DiveMapView::AddTo(place);
    panel->site_ = place.Paragraph(TextLook::Body, {}, {.width = 1, .grow = 1});
    return panel;
}

void FoundFishPanel::BuildPlaces(const Box& at) {
    constexpr int Rows = 2, PlacesInRow = 5;
    auto grid = at.Column({.spacing = Style::Tight});
    for (int row = 0; row < Rows; ++row) {
        auto places = grid.Row({.spacing = Style::Tight});
        for (int i = 0; i < PlacesInRow; ++i) places_.push_back(FoundFishView::AddTo(places, int(places_.size())));
    }
}

void FoundFishPanel::BuildSighting(const Box& card) {
    species_ = card.Paragraph(TextLook::Body);
    advice_ = card.Paragraph(TextLook::Caption);
    for (auto* reading : {&size_, &progress_}) {
        auto row = card.Row({.spacing = Style::Tight});
        reading->row = &row.Object();
        reading->caption = row.Label(TextLook::Caption, {}, {.grow = 1});
        reading->number = row.Label(TextLook::Caption);
        reading->number->SetColor(Style::Ink);
    }
}

void FoundFishPanel::Follow() {
    auto& dives = Ui().dives;
    size_.host = HostOf(EditedValue::SightingSize, Context(), dives);
    progress_.host = HostOf(EditedValue::SightingProgress, Context(), dives);
    Observe([dives](const RowObserver& observe) {
        observe(dives->FoundFish().Items().Changes());
        observe(dives->panel.species);
        observe(dives->panel.size);
        observe(dives->panel.progress);
        observe(dives->panel.isInReach);
    });
    auto& target = Ui().CurrentTarget().Value();
    auto site = target ? target->GetDiveSite() : nullptr;
    site_->GetGameObject().SetActive(bool(site));
    if (site) site_->Show(New<NameText<DiveSiteLink>>(site->GetLink()));
    Refresh();
}

void FoundFishPanel::Release() {
    size_.host = nullptr;
    progress_.host = nullptr;
}

void FoundFishPanel::Refresh() {
    FillPlaces();
    ShowSighting();
}

void FoundFishPanel::FillPlaces() {
    auto& found = Ui().dives->FoundFish();
    for (int i = 0; i < int(places_.size()); ++i)
        if (i < found.Items().Count()) places_[i]->Show(found.Items()[i]);
        else places_[i]->ShowEmpty(i < found.Capacity());
}

void FoundFishPanel::ShowSighting() {
    auto& species = Ui().dives->panel.species.Value();
    if (species) species_->Show(New<NameText<SpeciesLink>>(species));
    else species_->Show(LocalizedText::Create("Dive.NothingInSight", Context()));
    const bool isInReach = Ui().dives->panel.isInReach.Value();
    const auto searchHint = Ui().dives->FoundFish().Items().IsEmpty() ? "Dive.SearchHint" : "Dive.KeepHint";
    advice_->Show(LocalizedText::Create(!species ? searchHint : isInReach ? "Dive.ObserveHint" : "Dive.TooFar", Context()));
    size_.Show(bool(species));
    progress_.Show(species && isInReach);
}

void FoundFishPanel::Reading::Show(bool isShown) const {
    row->SetActive(isShown);
    if (!isShown) return;
    caption->Show(host->FormatValueText(host->GetValue()));
    number->Show(host->FormatInputText(host->GetValue()));
}

Ref<ModePanel> Tools::BuildFoundFish(const Box& at) { return FoundFishPanel::Build(at); }

}
