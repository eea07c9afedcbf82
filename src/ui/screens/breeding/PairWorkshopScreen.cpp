#include "ui/screens/breeding/PairWorkshopScreen.h"
#include "modules/fish/SpeciesSet.h"
#include "text/messages/Message.h"
#include "text/messages/RecordMessages.h"

namespace game {

using namespace engine;

void PairWorkshopScreen::Build(GameObject& object) {
    auto self = object.AddComponent<PairWorkshopScreen>().Get();
    auto panel = DialogPanel(object, {.width = 1300, .height = 820});
    self->head = ScreenHead::AddTo(panel);
    self->tabs = TabBar::AddTo(self->head->middle, TabLook::Words);
    self->tabs->clicked = [self](int tab) { self->ShowTab(WorkshopTab(tab)); };

    auto addPage = [&] {
        auto page = panel.Row({.spacing = Style::Large, .extent = {.height = 1, .grow = 1}});
        page.Object().GetComponent<Stack>()->stretchesBreadth = true;
        return page;
    };
    self->composer = PairComposerPanel::AddTo(addPage());
    self->composer->showKept = [self](const Ref<BredSpeciesLink>& breed) {
        self->ShowTab(WorkshopTab::KeptBreeds);
        for (std::size_t i = 0; i < 2; ++i) self->keptBreeds->parents[i]->Show(self->composer->parents[i]->Species());
        self->keptBreeds->Select(breed);
    };
    self->keptBreeds = PairListPanel::AddTo(addPage());
    self->keptBreeds->compose = [self](const Ref<BredSpeciesLink>& breed) {
        self->ShowTab(WorkshopTab::Composer);
        for (std::size_t i = 0; i < 2; ++i) self->composer->parents[i]->Show(self->keptBreeds->parents[i]->Species());
        self->composer->Compose(breed);
    };
}

void PairWorkshopScreen::Refresh() {
    auto game = Request().game.Lock();
    if (!game) return Dismiss();
    head->Show(Request());
    head->title->GetGameObject().SetActive(false);   // the first tab has the same caption
    composer->Open(game, Request().composed);
    auto& changes = game->GetSpeciesSet().Items().Changes();
    changes.Remove(Bind<&PairWorkshopScreen::OnKeptChanged>(this));
    changes.Add(Bind<&PairWorkshopScreen::OnKeptChanged>(this));
    ShowTabs();
    ShowTab(WorkshopTab::Composer);
}

void PairWorkshopScreen::OnDestroy() {
    if (auto game = Request().game.Lock()) game->GetSpeciesSet().Items().Changes().Remove(Bind<&PairWorkshopScreen::OnKeptChanged>(this));
}

void PairWorkshopScreen::ShowTabs() {
    auto game = Request().game.Lock();
    if (!game) return;
    auto& kept = game->GetSpeciesSet();
    constexpr Message<std::int32_t, std::int32_t> keptCaption{"Breeding.KeptTab"};
    tabs->SetTabs({{.caption = Request().GetTitle()}, {.caption = keptCaption(kept.Items().Count(), kept.GetCapacity(), Context())}});
    tabs->Select(int(tab_));
}

void PairWorkshopScreen::ShowTab(WorkshopTab tab) {
    auto game = Request().game.Lock();
    if (!game) return;
    tab_ = tab;
    tabs->Select(int(tab));
    composer->GetGameObject().SetActive(tab == WorkshopTab::Composer);
    keptBreeds->GetGameObject().SetActive(tab == WorkshopTab::KeptBreeds);
    if (tab != WorkshopTab::KeptBreeds || isListOpen_) return;
    isListOpen_ = true;
    keptBreeds->Open(game);
    keptBreeds->Select(Request().selected);
}

void PairWorkshopScreen::Update() {
    if (!isStale_ || IsClosing()) return;
    isStale_ = false;
    ShowTabs();
    composer->ShowActions();
    if (isListOpen_) keptBreeds->Reload();
}

}
