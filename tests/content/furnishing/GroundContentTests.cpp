#include "../ContentFixture.h"
#include "modules/ground/Ground.h"
#include "support/StoredBytes.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct GroundContentTest : testing::Test, ContentFixture {
    std::vector<Ref<GroundMaterialLink>> materials = Links().List<GroundModule>();
    std::vector<Ref<GroundCoating::Link>> coatings = Links().List<GroundCoatingModule>();
    Ref<Ground> ground = New<Ground>(game, GroundSeed{{materials.at(1), materials.at(4)}, GroundCoating::Seed::Of(coatings.at(2))});
};

TEST_F(GroundContentTest, TheMaterialsDecideTheWaterEffectAndWhatCanBePainted) {
    ASSERT_EQ(materials.size(), 6);
    auto& service = ground->GetService();
    EXPECT_EQ(service.GetWaterEffect(),
              (WaterEffect{.nitrifyingRoom = 2, .denitrifyingRoom = 5, .tannin = 5, .algaeRoom = {.hardscape = 2}}));
    EXPECT_EQ(service.PaintMaterial(*materials[5]->GetOrCreate()), GroundStatus::Blocked);

    ground->Replace(1, materials[4], materials[5]);
    service.InvalidateWaterEffect();
    EXPECT_EQ(service.GetWaterEffect().tannin, 6);
    EXPECT_EQ(service.PaintMaterial(*materials[5]->GetOrCreate()), GroundStatus::Done);

    auto single = New<Ground>(game, GroundSeed{{materials[2]}});
    EXPECT_EQ(single->GetService().GetWaterEffect().denitrifyingRoom, 3);
}

TEST_F(GroundContentTest, ASavedGroundComesBackInAnotherGame) {
    auto& slot = ground->GetGroundCoatingSlot();
    slot.Sell(slot.CurrentRecord());
    EXPECT_EQ(slot.CurrentRecord()->GetLink()->GetDisplayName(), "Mulm");

    auto saved = ground->ToSnapshot();
    EXPECT_EQ(saved.coating->serviceState, (Bytes{0, 1}));
    ContentFixture other;
    auto read = ReadFromBytes<GroundSnapshot>(other.services, WriteToBytes(services, saved), SaveVersion);
    EXPECT_EQ(Ground::Restore(other.game, read)->ToSnapshot(), saved);
}

}
