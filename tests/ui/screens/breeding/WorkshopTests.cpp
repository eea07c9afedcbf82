#include "content/living/SeriesEntry.h"
#include "modules/fish/SpeciesSet.h"
#include "state/IdentifiedRecord.h"
#include "state/storage/GameStateSnapshot.h"
#include "support/GameScreensTest.h"
#include "support/StoredBytes.h"
#include "ui/controllers/FishController.h"
#include "ui/screens/breeding/PairWorkshopScreen.h"

using namespace engine;
using testing::ElementsAre;

namespace game {
namespace {

struct WorkshopTest : GameScreensTest {
    SpeciesSet& Kept() const { return game->GetSpeciesSet(); }
    Ref<SpeciesLink> Species(const char* key) const { return GetFishLink(*game, {FishModule::Source, key}); }
    Ref<BredSpeciesLink> Breed(int position) const {
        const ParentPair parents{{FishModule::Source, "1"}, {FishModule::Source, "10"}};
        return game->FindBredSpeciesLink(SeriesName{parents, position}.ToIdentity());
    }
    Ref<BredSpeciesLink> Keep(int position, const char* name) {
        auto breed = Breed(position);
        breed->Name().SetText(New<PlainText>(name));
        Kept().AddUnchecked(breed);
        return breed;
    }

    PairWorkshopScreen& Open(const Ref<BredSpeciesLink>& composed = {}) {
        auto request = New<PairWorkshopRequest>(*game);
        request->composed = composed;
        auto screen = ui->screens->OpenAs<PairWorkshopScreen>(request);
        Settle();
        return *screen;
    }
    template <class Panel> PickerRowView& RowOf(const Panel& panel, const Ref<SpeciesLink>& species) {
        auto& rows = panel.list->Rows();
        rows.ScrollTo(rows.IndexOf(species));
        Run(2);
        return dynamic_cast<PickerRowView&>(*rows.FindCell(rows.IndexOf(species)));
    }
    void Drop(const PairWorkshopScreen& screen, const char* key, int parent) {
        const auto row = CenterOf(RowOf(*screen.composer, Species(key)).GetGameObject());   // anywhere on the row
        MoveTo(row);
        InterfaceTest::Press();
        MoveTo(row + Vector2(0, 20));   // the way from the lower rows to the parents is steep
        MoveTo(screen.composer->parents[parent]->GetGameObject());
        Release();
    }
    void Drag(const PairWorkshopScreen& screen, const char* key, int parent) {
        Drop(screen, key, parent);
        Settle();
    }
    void Rename(const OffspringView& child, std::string_view name) {
        Click(child.name->field->GetGameObject());
        Type(KeyCode::A, {KeyCode::LeftControl});
        Type(name);
    }
    std::vector<std::string> NamesOf(const PairListPanel& panel) const {
        std::vector<std::string> names;
        for (auto& breed : panel.list->Rows().Items()) names.push_back(breed->GetDisplayName());
        return names;
    }
};

TEST_F(WorkshopTest, ABreedIsMadeNamedKeptBoughtAndLoaded) {
    ui->OpenHome();
    Press("Breeding");
    auto& screen = *ui->screens->Find<PairWorkshopScreen>();
    Drag(screen, "1", 0);
    EXPECT_FALSE(screen.composer->child->Breed());
    Drag(screen, "10", 1);
    Ref breed = screen.composer->child->Breed();
    ASSERT_TRUE(breed);
    EXPECT_EQ(breed->FirstParent(), Species("1"));
    EXPECT_EQ(breed->SecondParent(), Species("10"));
    Rename(*screen.composer->child, "Zebra");
    Click(screen.composer->keepButton->GetGameObject());
    EXPECT_TRUE(IsShown("you’ll find it in the list"));
    EXPECT_THAT(Kept().Items().ToArray(), ElementsAre(breed));
    EXPECT_EQ(breed->GetDisplayName(), "Zebra");
    Press("Show among your breeds");
    EXPECT_EQ(screen.keptBreeds->child->Breed(), breed);
    ui->screens->CloseAll();

    ui->fish->OpenSetup(All, tank, breed);
    Press("Add to the tank");
    EXPECT_EQ(tank->GetFish().Items().ToArray().back()->GetLink(), breed);

    Keep(7, "Arrow");
    const auto identity = breed->GetIdentity();
    auto saved = ReadFromBytes<GameStateSnapshot>(services, WriteToBytes(services, game->CreateSnapshot()), 0);
    states->game = game = GameState::FromSnapshot(services, saved, SaveSlot::Main);
    game->GetIdentifiedRecord().ApplyNames();
    ui->SetGameState(game);
    auto& loaded = *Open().keptBreeds;
    Press("Your breeds: 2/100");
    EXPECT_THAT(NamesOf(loaded), ElementsAre("Zebra", "Arrow"));
    EXPECT_EQ(loaded.list->Rows().Items()[0]->GetIdentity(), identity) << "its look follows from that";
    Press("Name");
    EXPECT_THAT(NamesOf(loaded), ElementsAre("Arrow", "Zebra"));
}

TEST_F(WorkshopTest, ParentsThatDontMatchAreRefusedAndAnEmptyPlaceHasNoChild) {
    auto& composer = *Open().composer;
    auto accepts = [&](int parent, const char* key) { return composer.parents[parent]->accepts(Species(key)); };
    EXPECT_EQ(composer.list->Rows().IndexOf(Species("2")), -1) << "nothing can be crossed with it";
    EXPECT_TRUE(accepts(0, "1"));
    Drag(*ui->screens->Find<PairWorkshopScreen>(), "1", 0);
    EXPECT_FALSE(accepts(1, "1")) << "the same species";
    EXPECT_FALSE(accepts(1, "2"));
    EXPECT_TRUE(accepts(1, "10"));
    EXPECT_TRUE(accepts(0, "10")) << "in place of the first";
    Drop(*ui->screens->Find<PairWorkshopScreen>(), "1", 1);
    EXPECT_TRUE(IsShown("The two parents have to be of different species."));
    EXPECT_FALSE(composer.parents[1]->Species());
    Settle();

    composer.Compose(Breed(2));
    auto& rows = *composer.list->Rows().rows;
    rows.SetOffset(rows.MaxOffset());
    const float offset = rows.Offset();
    EXPECT_GT(offset, 0);
    Click(composer.parents[0]->clearButton->GetGameObject());
    RunFor(0.5f);
    EXPECT_EQ(rows.Offset(), offset) << "the list stays where it was";
    EXPECT_FALSE(composer.parents[0]->Species());
    EXPECT_FALSE(composer.child->Breed());
    EXPECT_FALSE(composer.keepButton->IsInteractable());
}

TEST_F(WorkshopTest, TheShownChildIsNotForgottenAndStepsStopAtTheLast) {
    auto& composer = *Open(Breed(10)).composer;
    for (int i = 0; i < 10; ++i) composer.child->picture->nextButton->onClick.Raise();
    EXPECT_EQ(composer.child->Breed(), Breed(14));
    EXPECT_FALSE(composer.child->picture->nextButton->IsInteractable());
    Settle();
    game->PurgeExpired(0);
    EXPECT_EQ(composer.child->Breed(), Breed(14));
    EXPECT_EQ(composer.child->name->field->GetText(), "New breed");
}

TEST_F(WorkshopTest, AFullCollectionSaysSoAndALongNameIsCut) {
    auto& composer = *Open(Breed(1)).composer;
    Rename(*composer.child, std::string(50, 'x'));
    Type(KeyCode::Return);
    EXPECT_EQ(composer.child->Breed()->GetDisplayName(), std::string(40, 'x'));
    for (int i = 100; Kept().HasSpace(); ++i) Kept().AddUnchecked(Breed(i));
    Press("Keep this breed");
    EXPECT_TRUE(IsShown("There is no room for another breed."));
    EXPECT_FALSE(Kept().ContainsIdentity(Breed(1)));
}

TEST_F(WorkshopTest, KeptBreedsAreOrderedRemovedAndBredAgain) {
    auto first = Keep(1, "Arch"), second = Keep(2, "Bend"), third = Keep(3, "Cave");
    auto& screen = Open();
    Press("Your breeds: 3/100");
    auto& panel = *screen.keptBreeds;
    MoveTo(RowOf(panel, third).handle->GetGameObject());
    InterfaceTest::Press();
    MoveTo(CenterOf(RowOf(panel, first).GetGameObject()) + Vector2(0, 10));   // above the middle of its row
    Release();
    Settle();
    EXPECT_THAT(NamesOf(panel), ElementsAre("Cave", "Arch", "Bend"));

    MoveTo(RowOf(panel, third).handle->GetGameObject());
    InterfaceTest::Press();
    MoveTo(panel.parents[0]->GetGameObject());
    Release();
    EXPECT_TRUE(IsShown("Only natural species can be parents"));

    Press("Bend");
    EXPECT_EQ(panel.parents[1]->Species(), Species("10"));
    Press("Remove");
    Press("No");
    EXPECT_EQ(Kept().Items().Count(), 3);
    Press("Remove");
    Press("Yes");
    EXPECT_EQ(panel.child->Breed(), first) << "its neighbour is selected";
    EXPECT_TRUE(IsShown("Your breeds: 2/100"));
    Press("Breed again");
    EXPECT_EQ(screen.composer->child->Breed(), first);
    EXPECT_EQ(screen.composer->parents[0]->Species(), Species("1"));
    EXPECT_TRUE(IsShown("Show among your breeds"));
}

}
}
