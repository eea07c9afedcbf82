#include "scenes/pictures/HelpClips.h"
#include "state/IdentifiedRecord.h"
#include "state/progress/GameProgress.h"
#include "support/GameScreensTest.h"
#include "ui/actions/ItemActions.h"
#include "ui/dialogs/VideoClips.h"
#include "ui/screens/help/GuidePage.h"
#include "ui/screens/help/HelpScreen.h"
#include "ui/screens/help/MilestonePage.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace game {
namespace {

struct HelpTest : GameScreensTest {
    HelpScreen& Open() {
        ui->screens->CloseAll();
        Settle();
        ui->screens->Open(New<HelpRequest>(*game));
        Settle();
        return *ui->screens->Find<HelpScreen>();
    }
    Journal& GetJournal() const { return game->GetIdentifiedRecord().GetProgress().GetJournal(); }
    template <class Part> Ref<Part> Find() const { return canvasObject->GetComponentInChildren<Part>(); }
};

TEST_F(HelpTest, EachKindOfGameHasItsTabsAndTheLastOneIsRemembered) {
    Open();
    Press("Milestones");
    EXPECT_EQ(Open().tabs->Selected(), HelpScreen::Milestones);
    EXPECT_TRUE(IsShown("Your milestones"));
    for (auto kind : {GameKind::Relaxed, GameKind::Staged}) {
        Begin(kind);
        EXPECT_FALSE(Open().tabs->GetGameObject().IsActiveSelf());
        EXPECT_TRUE(IsShown("Tips"));
        EXPECT_FALSE(IsShown("Videos")) << "there are none";
        EXPECT_THAT(FindFaults(), IsEmpty());
    }
}

TEST_F(HelpTest, ATipStaysForTenSeconds) {
    Open();
    auto first = Find<TipLabel>()->label->GetText();
    EXPECT_FALSE(first.empty());
    RunFor(9);
    EXPECT_EQ(Find<TipLabel>()->label->GetText(), first);
    RunFor(2);
    EXPECT_NE(Find<TipLabel>()->label->GetText(), first);
}

TEST_F(HelpTest, EachVideoHasAPictureAndPlays) {
    services.Register<IVideoClipService>(New<VideoClipService>(services, HelpClips::Create));
    Open();
    auto tiles = Find<GuidePage>()->videos;
    ASSERT_EQ(tiles.size(), 5u);
    EXPECT_THAT(FindFaults(), IsEmpty());
    for (auto& tile : tiles) EXPECT_TRUE(tile->preview->GetTexture());
    Click(tiles[1]->GetGameObject());
    Settle();
    EXPECT_EQ(TopScreen(), ScreenId::VideoClip);
}

TEST_F(HelpTest, ReachedMilestonesAreCheckedAndFullGroupsHaveATrophy) {
    for (auto milestone : MilestoneTable::GroupCodes(MilestoneGroupKind::GroundGroup)) GetJournal().AddDiscovered(milestone);
    GetJournal().AddDiscovered(Milestone::Feed);
    Open().ShowTab(HelpScreen::Milestones);
    Settle();
    EXPECT_THAT(FindFaults(), IsEmpty());

    using enum MilestoneGroupKind;
    std::vector<MilestoneGroupKind> order;
    int reached = 0;
    for (auto& group : Find<MilestonePage>()->groups) {
        order.push_back(group.kind);
        EXPECT_EQ(group.trophy->IsActiveSelf(), group.kind == GroundGroup);
        for (auto& row : group.rows) reached += row.check->GetGameObject().IsActiveSelf();
    }
    EXPECT_THAT(order, ElementsAre(WallsGroup, GroundGroup, DecorationsGroup, DressingGroup, FishGroup, LightingGroup, GettingAroundGroup,
                                   RoomsGroup, BreedingGroup, ColoursGroup, SharingGroup));
    EXPECT_EQ(reached, int(MilestoneTable::GroupCodes(GroundGroup).size()) + 1);
}

}
}
