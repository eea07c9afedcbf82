#include "content/living/SeriesEntry.h"
#include "content/stages/BuiltInStageContent.h"
#include "engine/view/Screen.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/BredSpeciesLink.h"
#include "modules/fish/FishSet.h"
#include "modules/fish/SpeciesSet.h"
#include "state/stages/StatePart.h"
#include "state/stages/TankStage.h"
#include "support/FakeAppServices.h"
#include "support/PrefabTest.h"
#include "support/TankFixture.h"
#include "tank/TankListSettings.h"
#include "tank/TankSet.h"
#include "tank/water/TankWaterModel.h"
#include "text/measures/SizeText.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/FishController.h"
#include "ui/screens/PanelTable.h"
#include "ui/screens/ScreenTable.h"
#include "ui/screens/inhabitants/InhabitantPage.h"
#include "ui/screens/inhabitants/InhabitantPages.h"
#include "ui/screens/inhabitants/SideList.h"
#include "ui/screens/inhabitants/StoredRecord.h"
#include <unordered_set>

using namespace engine;
using testing::ElementsAreArray;
using testing::IsEmpty;
using testing::UnorderedElementsAreArray;

namespace game {
namespace {

/// A game with a stocked tank, its panels, and the pages about its inhabitants.
struct InhabitantTest : TankFixture, PrefabTest {
    explicit InhabitantTest(GameKind kind = GameKind::Simulation) {
        services.Register<IAppServices>(New<FakeAppServices>(""));
        ui = UiService::Register(services, GetScreenTable());
        ui->Start(canvasObject);
        panels = TankPanels::AddTo(*canvasObject, services, GetPanelTable());
        services.Register<IStageContent>(New<BuiltInStageContent>());
        if (kind == GameKind::Staged) game = New<GameState>(services, kind, 0);
        ui->SetGameState(game);
        tank = kind == GameKind::Staged ? EnterStage() : AddTank();
        TurnTo(tank);
    }
    Ref<ITank> EnterStage() {
        auto& part = game->GetKindPart();
        EXPECT_TRUE(part.SelectStage(StageKind::Tank, false));
        return As<TankStage>(part.CurrentStage().Value())->GetTank();
    }
    /// With several fish and decorations, each a little more stressed than the last.
    Ref<ITank> AddTank() {
        auto added = TankModel::Create(game, EmptyConfig());
        game->GetTankSet().AddUnchecked(added);
        Stock<FishModule>(*added, added->GetFish(), 20);
        Stock<DecorationModule>(*added, added->GetDecorations(), 90);
        return added;
    }
    template <class Module> void Stock(const ITank& stocked, auto& set, int count) {
        float stress = 0;
        const auto entries = services.Resolve<IModuleContent<Module>>().List({.scope = CatalogueScope::Complete});
        for (int i = 0; i < count; ++i) {
            auto record = NewRecord<Module>(stocked, Links().Get(entries[std::size_t(i) % entries.size()]));
            record->Requirements().SetLevel(stress += 0.01f);
            set.AddUnchecked(record);
        }
    }
    void TurnTo(const Ref<ITank>& shown) {
        game->SetTarget(TargetRef::ForTank(shown), TargetNotice::Silent);
        ui->OnTargetChanged(TargetRef::ForTank(shown));
    }

    template <class Entry> Ref<SideList<Entry>> OpenList(UiMode mode) {
        ui->modes->Set(mode, false);
        Run(20);
        auto found = panels->GetGameObject().GetComponentInChildren<SideList<Entry>>();
        EXPECT_TRUE(found) << "mode " << int(mode);
        return found;
    }
    void Announce(auto& controller) {
        controller.AnnounceOffers();
        scheduler->RunAll();
    }
    Ref<PageTabs> OpenPages() {
        auto& object = AddScreen();
        object.AddComponent<RectTransform>()->Stretch();
        object.AddComponent<ContextBehaviour>()->SetContext(services);
        auto pages = PageTabs::AddTo(DialogPanel(object, {.width = 1200, .height = 700}), InhabitantPages::Tabs());
        pages->Bind(tank);
        Run(3);
        return pages;
    }
    template <class Record> static std::vector<TypedValue> Shown(const RecordList<Record>& list) {
        std::vector<TypedValue> shown;
        for (auto& record : list.Rows().Items()) shown.push_back(record->GetIdentity());
        return shown;
    }

    struct Use {
        SortedListId id;
        FilteredList filter;
        std::function<void()> refresh, reopen;
    };
    /// Sorts, filters, refreshes and reopens a list, scrolled as far as it goes.
    template <class Record> void UseList(const RecordList<Record>& list, const Use& use) {
        SCOPED_TRACE(int(use.id));
        auto& scrolled = *list.Rows().rows;
        const auto all = Shown(list);
        ASSERT_GT(all.size(), 1);
        for (auto column : SortColumns::Of(use.id)) {
            list.sorted->headers->clicked(column);
            const auto first = Shown(list);
            list.sorted->headers->clicked(column);
            EXPECT_THAT(first, UnorderedElementsAreArray(all)) << "column " << int(column);
            EXPECT_THAT(Shown(list), UnorderedElementsAreArray(all));
            if (column != SortColumn::Size) EXPECT_NE(Shown(list), first) << "column " << int(column);   // many are of one size
        }
        const auto order = Shown(list);
        auto kinds = tank->GetListSettings().GetKindSets(use.filter);
        ASSERT_FALSE(kinds.empty());
        std::vector<std::vector<ItemKind>> chosen;
        for (auto& group : kinds) {
            chosen.push_back(group->Kinds().ToArray());
            group->ClearAll();
        }
        EXPECT_THAT(Shown(list), IsEmpty()) << "no kind is chosen";
        for (std::size_t i = 0; i < kinds.size(); ++i)
            for (auto kind : chosen[i]) kinds[i]->Add(kind);
        EXPECT_EQ(Shown(list), order);

        scrolled.SetOffset(1.5f * scrolled.RowHeight());
        const auto offset = scrolled.Offset();
        for (auto& step : {use.refresh, use.reopen}) {
            step();
            Run(20);
            EXPECT_EQ(Shown(list), order);
            EXPECT_NEAR(scrolled.Offset(), offset, 1);
        }
    }

    Ref<UiService> ui;
    Ref<TankPanels> panels;
    Ref<ITank> tank;
};

TEST_F(InhabitantTest, ABreedIsOfferedAsSoonAsItIsKept) {
    auto species = OpenList<SpeciesLink>(UiMode::Fish);
    const ParentPair parents{{FishModule::Source, "1"}, {FishModule::Source, "10"}};
    auto breed = game->FindBredSpeciesLink(SeriesName{parents, 0}.ToIdentity());
    ASSERT_EQ(game->GetSpeciesSet().Add(breed), SpeciesCodes::AddCode::Ok);
    scheduler->RunAll();
    Run(2);
    EXPECT_TRUE(species->list->Contains(breed));

    const int before = tank->GetFish().Items().Count();
    ui->fish->Buy({}, tank, breed);
    ASSERT_EQ(tank->GetFish().Items().Count(), before + 1);
    EXPECT_EQ(tank->GetFish().Items()[before]->GetLink().Get(), breed.Get());
}

TEST_F(InhabitantTest, EveryListShowsEachRecordOnceAndKeepsItsPlace) {
    auto reopen = [&](UiMode mode) {
        return [this, mode] {
            ui->modes->Set(UiMode::Main, false);
            Run(20);
            ui->modes->Set(mode, false);
        };
    };
    auto species = OpenList<SpeciesLink>(UiMode::Fish);
    UseList(*species->list, {0, FilteredList::SpeciesCatalogue, [&] { Announce(*ui->fish); }, reopen(UiMode::Fish)});
    auto models = OpenList<DecorationLink>(UiMode::Decorations);
    UseList(*models->list, {1, FilteredList::DecorationCatalogue, [&] { Announce(*ui->decorations); }, reopen(UiMode::Decorations)});
    ui->modes->Set(UiMode::Main, false);

    auto pages = OpenPages();
    auto usePage = [&]<class Record>(int index, SortedListId id, FilteredList filter, const Ref<Record>&) {
        pages->Select(index);
        Run(3);
        UseList(*As<InhabitantPage<Record>>(pages->Page(index))->list, {id, filter, [&] { tank->GetEquipment().PublishChange({}); },
                                                                        [&, index] {
                                                                            pages->Select(index == 0 ? 1 : 0);
                                                                            Run(3);
                                                                            pages->Select(index);
                                                                        }});
    };
    usePage(0, 6, FilteredList::TankFish, Ref<Fish>());
    usePage(1, 7, FilteredList::TankPlants, Ref<Decoration>());
    EXPECT_EQ(Errors(), 0);
}

TEST_F(InhabitantTest, APlantIsDraggedFromTheListIntoTheTank) {
    auto models = OpenList<DecorationLink>(UiMode::Decorations);
    auto& decorations = tank->GetDecorations().Items();
    const int before = decorations.Count();
    auto dragTo = [&](const Vector2& point) {
        MoveTo(models->list->Rows().FindCell(1)->GetGameObject());
        Press();
        MoveTo(point);
        MoveTo(point + Vector2(1, 0));
    };
    const auto scene = Vector2(Screen::Width() / 2, Screen::Height() / 2);

    dragTo(CenterOf(models->list->Rows().FindCell(2)->GetGameObject()));
    Release();
    dragTo(CenterOf(models->list->Rows().FindCell(1)->GetGameObject()) + Vector2(20, 0));
    Release();
    EXPECT_EQ(decorations.Count(), before) << "on the list itself nothing happens";
    EXPECT_EQ(ui->screens->OpenScreenCount(), 0);

    const auto first = CenterOf(models->list->Rows().FindCell(1)->GetGameObject());
    MoveTo(first);
    Press();
    for (auto& point : {first - Vector2(0, 30), Vector2(first.x, 5), scene}) MoveTo(point);
    Release();
    EXPECT_EQ(decorations.Count(), before + 1) << "down out of the list it comes along, too";
    tank->GetDecorations().RemoveUnchecked(decorations[before]);
    ui->decorations->ClearSelection();
    Run(3);

    dragTo(scene);
    models->list->SetItems({});
    Release();
    EXPECT_EQ(decorations.Count(), before) << "what was removed meanwhile isn't bought";
    Announce(*ui->decorations);
    Run(3);

    const auto dragged = models->list->Rows().Items()[1];
    dragTo(scene);
    Release();
    ASSERT_EQ(decorations.Count(), before + 1);
    EXPECT_EQ(decorations[before]->GetLink(), dragged);
    EXPECT_EQ(ui->screens->OpenScreenCount(), 0);
    EXPECT_EQ(ui->decorations->Selected().Value(), decorations[before]) << "to be put in its place";

    ui->decorations->ClearSelection();
    Run(3);
    Click(models->list->Rows().FindCell(1)->GetGameObject());
    EXPECT_EQ(ui->screens->OpenScreenCount(), 1) << "a click opens its setup";
    EXPECT_EQ(decorations.Count(), before + 1);
}

TEST_F(InhabitantTest, TheListTellsTheSizeOfTheNextOne) {
    auto models = OpenList<DecorationLink>(UiMode::Decorations);
    tank->GetListSettings().SetSortCode(1, SortCode::SizeDescending);
    const auto model = models->list->Rows().Items().back();
    ui->decorations->Buy({}, tank, model);
    const auto first = ui->decorations->LastAdded().Value();
    first->SetSize(first->SizeRange(tank->Shape()).maximum);
    ui->decorations->Remember(first);
    ui->decorations->ClearSelection();
    Run(20);

    auto& rows = models->list->Rows();
    const int row = rows.IndexOf(model);
    EXPECT_LT(row, rows.ItemCount() - 1) << "it has moved up";
    rows.ScrollTo(row);
    Run(3);
    const auto told = As<PickerRowView>(Ref(rows.FindCell(row)))->details->GetText();
    ui->decorations->Buy({}, tank, model);
    EXPECT_EQ(told, SizeText(ui->decorations->LastAdded().Value()->Size(), services)->GetString());
}

TEST_F(InhabitantTest, ARowShowsWhatTroublesItsFishFirst) {
    using enum QuantityKind;
    constexpr NeedGauges::Kinds Usual{Temperature, Ph, Ammonia, Nitrite, Nitrate};
    const ParameterKind causes[]{ParameterKind::Nitrate, ParameterKind::Oxygen};
    EXPECT_EQ(NeedGauges::Choose({}, Usual), Usual);
    EXPECT_EQ(NeedGauges::Choose(causes, Usual), (NeedGauges::Kinds{Nitrate, Oxygen, Temperature, Ph, Ammonia}));

    auto pages = OpenPages();
    auto& rows = As<InhabitantPage<Fish>>(pages->Page(0))->list->Rows();
    auto needs = rows.FindCell(0)->GetGameObject().GetComponent<NeedGauges>();
    auto& equipment = tank->GetEquipment();
    rows.Items()[0]->Requirements().SetParameterKinds(causes);
    equipment.GetWaterBody().Parameter(ParameterKind::Nitrate).SetValue(37);
    equipment.PublishChange(TimeSpanKind::HourStep);
    Run(3);
    EXPECT_EQ(needs->gauges[0]->GetKind(), Nitrate);
    EXPECT_GT(needs->gauges[0]->tint->GetColor().a, 0) << "too much of it";

    Click(needs->gauges[0]->GetGameObject());
    Run(3);
    EXPECT_EQ(ui->screens->OpenScreenCount(), 1) << "the gauges are part of the row";
}

TEST_F(InhabitantTest, ThePagesFollowAnotherTank) {
    auto pages = OpenPages();
    auto fishPage = As<InhabitantPage<Fish>>(pages->Page(0));
    pages->Select(1);
    auto plantPage = As<InhabitantPage<Decoration>>(pages->Page(1));
    ASSERT_FALSE(Shown(*plantPage->list).empty());
    pages->Select(0);

    auto sold = fishPage->list->Rows().Items()[0];
    const auto count = tank->GetFish().Items().Count();
    Run(3);
    Click(As<PickerRowView>(Ref(fishPage->list->Rows().FindCell(0)))->buttons[0]->GetGameObject());
    Run(6);
    Press();   // a double click
    Release();
    Run(3);
    EXPECT_EQ(tank->GetFish().Items().Count(), count - 1) << "the next fish has taken the row";
    EXPECT_FALSE(fishPage->list->Contains(sold));

    auto other = TankModel::Create(game, EmptyConfig());
    Stock<FishModule>(*other, other->GetFish(), 2);
    pages->Bind(other);
    EXPECT_EQ(Shown(*fishPage->list).size(), 2);
    EXPECT_THAT(Shown(*plantPage->list), IsEmpty()) << "a hidden page keeps nothing of the former tank";
    pages->Bind({});
    EXPECT_THAT(Shown(*fishPage->list), IsEmpty());
}

TEST_F(InhabitantTest, TheListsFitASmallWindowAndALongLanguage) {
    for (auto mode : {UiMode::Fish, UiMode::Decorations}) {
        ui->modes->Set(mode, false);
        Run(20);
        auto filters = panels->GetGameObject().GetComponentInChildren<FilterGroups>();
        auto wordCount = [&] { return filters->GetGameObject().GetComponentsInChildren<TextButton>().size(); };
        EXPECT_EQ(wordCount(), 0);
        auto& head = filters->GetTransform().Parent()->GetChild(0);
        auto& fold = head.GetChild(head.ChildCount() - 1).GetGameObject();
        auto groups =
            tank->GetListSettings().GetKindSets(mode == UiMode::Fish ? FilteredList::SpeciesCatalogue : FilteredList::DecorationCatalogue);
        for (auto& group : groups) group->SelectAll();
        auto& sign = *fold.GetComponentInChildren<TextGraphic>();
        const auto plain = sign.GetColor();
        groups[0]->Remove(groups[0]->Allowed()[0]);
        EXPECT_NE(sign.GetColor(), plain) << "the hidden filter leaves something out";
        Click(fold);
        EXPECT_GT(wordCount(), 0);
        EXPECT_THAT(FindFaults(), IsEmpty());
    }
    panels->GetGameObject().SetActive(false);   // the pages cover them
    auto pages = OpenPages();
    for (int page = 0; page < 3; ++page) {
        pages->Select(page);
        EXPECT_THAT(FindFaults(), IsEmpty());
    }
}

struct StageStoreTest : InhabitantTest {
    StageStoreTest() : InhabitantTest(GameKind::Staged) {}
};

TEST_F(StageStoreTest, WhatIsPutIntoTheTankLeavesTheStore) {
    auto store = OpenList<StoredRecord<Fish>>(UiMode::StageTankFish);
    const auto before = Shown(*store->list);
    ASSERT_GT(before.size(), 1);
    EXPECT_EQ(std::unordered_set<TypedValue>(before.begin(), before.end()).size(), before.size()) << "two of one species are told apart";
    for (auto& group : tank->GetListSettings().GetKindSets(FilteredList::SpeciesCatalogue)) group->ClearAll();
    EXPECT_EQ(Shown(*store->list), before) << "the store has a filter of its own";
    Click(store->list->Rows().FindCell(0)->GetGameObject());
    Run(3);
    EXPECT_EQ(tank->GetFish().Items().Count(), 1);
    EXPECT_THAT(Shown(*store->list), ElementsAreArray(std::span(before).subspan(1)));

    auto decorations = OpenList<StoredRecord<Decoration>>(UiMode::StageOtherDecorations);
    ASSERT_FALSE(Shown(*decorations->list).empty());
    auto seed = decorations->list->Rows().Items()[0]->seed;
    std::vector<Ref<StoredRecord<Decoration>>> sameModel;
    for (float size : {8, 5}) {
        seed.values.size = size;
        sameModel.push_back(New<StoredRecord<Decoration>>(seed));
    }
    decorations->list->SetItems(sameModel);
    tank->GetListSettings().SetSortCode(12, SortCode::SizeAscending);
    EXPECT_EQ(decorations->list->Rows().Items()[0], sameModel[1]) << "the smaller one first";
    EXPECT_EQ(Errors(), 0);
}

}
}
