#include "modules/ground/Ground.h"
#include "modules/ground/GroundView.h"
#include "support/FakeTank.h"
#include "support/GameFixture.h"
#include "support/StoredBytes.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace {

struct GroundService : FakeRecordService<IGroundService> {
    bool Blocks(GroundTool tool) const override { return tool == blocked; }
    GroundStatus Use(GroundTool) override { return GroundStatus::Done; }
    bool BlocksPaintMaterial(const GroundMaterialData& material) const override { return material.nameKey == "soil"; }
    GroundStatus PaintMaterial(const GroundMaterialData&) override { return GroundStatus::Done; }
    std::vector<Ref<GroundCoatingData>> Coatings() const override { return {}; }
    Ref<GroundCoatingData> DefaultGroundCoatingData() const override { return defaultCoating; }
    WaterEffect ComputeWaterEffect() const override { return {}; }
    void OnMaterialReplaced(std::size_t index, const GroundMaterialData& old, const GroundMaterialData& material) override {
        changes.push_back(std::to_string(index) + " " + old.nameKey + ">" + material.nameKey);
    }
    void OnCoatingChanged(IRecordService* old, IRecordService* coating) override {
        auto before = KeyOf(old);
        changes.push_back(before + ">" + KeyOf(coating));
    }
    static std::string KeyOf(IRecordService* coating) { return coating ? coating->GetIdentity().GetKey() : "none"; }

    std::optional<GroundTool> blocked;
    Ref<GroundCoatingData> defaultCoating;
    std::vector<std::string> changes;
};

struct GroundTest : testing::Test, GameFixture, IRecordSlotRule<GroundModule> {
    Item CreateInitial() override { return New<Ground>(game, GroundSeed{{LinkTo(soil)}}); }
    GroundCoating::Seed SeedOf(const Ref<GroundCoatingData>& data) { return GroundCoating::Seed::Of(LinkTo(data)); }
    Item NewGround(GroundCoating::Seed coating = {}) { return New<Ground>(game, GroundSeed{{LinkTo(sand), LinkTo(gravel)}, coating}); }
    static GroundService& ServiceOf(const Item& ground) { return static_cast<GroundService&>(ground->GetService()); }

    Ref<FakeContent<GroundModule, GroundService>> materials = AddContent<GroundModule, GroundService>();
    Ref<FakeContent<GroundCoatingModule>> coatings = AddContent<GroundCoatingModule>();
    Ref<GroundMaterialData> sand = materials->Put("sand", {AmountKind::Unit, 3}), gravel = materials->Put("gravel", {AmountKind::Unit, 4}),
                            soil = materials->Put("soil", {AmountKind::Ten, 20});
    Ref<GroundCoatingData> mulm = coatings->Put("mulm", {AmountKind::Ten, 10}), silt = coatings->Put("silt", {AmountKind::Ten, 30});
    GroundSlot slot{services, *this};
};

TEST_F(GroundTest, CostsItsMaterialsAndExchangesOneForMoney) {
    auto ground = NewGround(SeedOf(mulm));
    EXPECT_EQ(ground->Price(), (Amount{AmountKind::Unit, 7}));
    EXPECT_EQ(ground->Replace(1, LinkTo(gravel), LinkTo(soil)), RecordChangeCode::Done);
    EXPECT_THAT(ServiceOf(ground).changes, ElementsAre("1 gravel>soil"));
    EXPECT_EQ(Money(), 80);
    EXPECT_EQ(ground->Price(), (Amount{AmountKind::Unit, 203}));
    EXPECT_TRUE(ground->RefundValue().IsZero());
}

TEST_F(GroundTest, TheServiceIsNotifiedOfCoatingsAndProvidesTheDefault) {
    auto ground = NewGround();
    auto& service = ServiceOf(ground);
    auto& coating = ground->GetGroundCoatingSlot();
    EXPECT_EQ(coating.Buy(New<GroundCoating>(game, SeedOf(mulm))), GroundCoatingModule::AddResult::Done);
    EXPECT_EQ(coating.ReplaceWith(SeedOf(silt)).first, RecordChangeCode::Done);

    service.defaultCoating = mulm;
    coating.Sell(coating.CurrentRecord());
    EXPECT_EQ(coating.CurrentRecord()->GetLink(), LinkTo(mulm));
    service.defaultCoating = nullptr;
    coating.Sell(coating.CurrentRecord());
    EXPECT_FALSE(coating.HasCurrent());

    EXPECT_THAT(service.changes, ElementsAre("none>2", "2>3", "3>4", "4>none"));
    EXPECT_EQ(Money(), 60);
}

TEST_F(GroundTest, ACopyHasTheSameEntriesAndACoatingOfItsOwn) {
    auto ground = NewGround(SeedOf(mulm));
    auto copy = New<Ground>(game, ground->ToSeed());
    auto coating = copy->GetGroundCoatingSlot().CurrentRecord();
    EXPECT_NE(coating->GetIdentity(), ground->GetGroundCoatingSlot().CurrentRecord()->GetIdentity());

    IdentifiedSet found;
    copy->CollectIdentified(found);
    EXPECT_EQ(found.Items(), (std::vector<Ref<IIdentified>>{copy, LinkTo(sand), LinkTo(gravel), coating, LinkTo(mulm)}));
}

TEST_F(GroundTest, StoredBytes) {
    auto plain = NewGround(), coated = NewGround(SeedOf(mulm));
    plain->Name().SetText(TextFactory::FromPlainString("Bed"));
    ServiceOf(plain).state = {7};
    ServiceOf(coated).state = {8};
    coated->GetGroundCoatingSlot().CurrentRecord()->GetService().RestoreState({9}, 0);
    // clang-format off
    const std::pair<Item, Bytes> cases[]{
        {plain,  BytesOf("\0" "\x03" "Bed" "\x08" "Ground:1" "\x02\0\0\0" "\x13" "GroundMaterial:sand" "\x15" "GroundMaterial:gravel"
                         "\0" "\x01\0\0\0\x07")},
        {coated, BytesOf("\0" "\0" "\x08" "Ground:2" "\x02\0\0\0" "\x13" "GroundMaterial:sand" "\x15" "GroundMaterial:gravel"
                         "\x01" "\0" "\x0F" "GroundCoating:3" "\x19" "GroundCoatingTexture:mulm" "\x01\0\0\0\x09" "\x01\0\0\0\x08")},
        {{},     BytesOf("\x01")},
    };
    // clang-format on
    for (auto& [ground, bytes] : cases) {
        slot.SetCurrent(ground);
        auto saved = slot.ToSnapshot();
        EXPECT_EQ(WriteToBytes(services, GroundSlotSnapshot(saved)), bytes);

        slot.LoadSnapshot(game, ReadFromBytes<GroundSlotSnapshot>(services, bytes, 9).record);
        if (!ground) {
            EXPECT_THAT(slot.CurrentRecord()->GetIdentities(), ElementsAre(soil->identity));
            continue;
        }
        EXPECT_EQ(slot.ToSnapshot(), saved);
        EXPECT_EQ(ServiceOf(slot.CurrentRecord()).stateVersion, 9);
    }
    EXPECT_EQ(reporter->reports, 0);
}

TEST_F(GroundTest, RefusesANewerVersionAndWhatExceedsALimit) {
    // clang-format off
    auto valid          = BytesOf("\0" "\0" "\x02\0\0\0" "\0\0"   "\0" "\x04\0\0\0" "1234");
    auto threeMaterials = BytesOf("\0" "\0" "\x03\0\0\0" "\0\0\0" "\0" "\x04\0\0\0" "1234");
    auto longState      = BytesOf("\0" "\0" "\x02\0\0\0" "\0\0"   "\0" "\x05\0\0\0" "12345");
    // clang-format on
    auto saved = ReadFromBytes<GroundSnapshot>(services, valid, SaveVersion);
    EXPECT_THROW(ReadFromBytes<GroundSnapshot>(services, valid, SaveVersion + 1), UnsupportedVersionException);
    EXPECT_THROW(ReadFromBytes<GroundSnapshot>(services, threeMaterials, SaveVersion), DataFormatException);
    EXPECT_THROW(ReadFromBytes<GroundSnapshot>(services, longState, SaveVersion), DataFormatException);

    EXPECT_NO_THROW(WriteToBytes(services, saved));
    auto tooMany = saved, tooLong = saved;
    tooMany.materials.push_back(sand->identity);
    tooLong.serviceState.push_back(0);
    EXPECT_THROW(WriteToBytes(services, tooMany), Error);
    EXPECT_THROW(WriteToBytes(services, tooLong), Error);
}

TEST_F(GroundTest, WhatCannotBeLoadedIsReported) {
    auto saved = std::optional(NewGround(SeedOf(mulm))->ToSnapshot());
    saved->coating->source = {IdentityKind::GroundCoatingTexture, "gone"};
    slot.LoadSnapshot(game, saved);
    EXPECT_EQ(slot.CurrentRecord()->GetIdentity(), saved->identity);
    EXPECT_FALSE(slot.CurrentRecord()->GetGroundCoatingSlot().HasCurrent());
    EXPECT_EQ(reporter->reports.exchange(0), 1);

    for (auto& identities : {std::vector<TypedValue>(), {sand->identity, {IdentityKind::GroundMaterial, "gone"}}}) {
        saved->materials = identities;
        slot.LoadSnapshot(game, saved);
        EXPECT_THAT(slot.CurrentRecord()->GetIdentities(), ElementsAre(soil->identity));
        EXPECT_EQ(reporter->reports.exchange(0), 1);
    }
}

TEST_F(GroundTest, TheViewTellsWhichActionsArePossible) {
    using enum GroundCheck;
    auto tank = New<FakeTank>();
    auto ground = NewGround();
    GroundView view(ground.Get());
    EXPECT_EQ(GroundView(nullptr).CheckDefaultGroundCoating(*tank), NoGround);
    EXPECT_EQ(view.CheckMemberIndex(1), Possible);
    EXPECT_EQ(view.CheckMemberIndex(2), NotApplicable);
    EXPECT_EQ(view.CheckPaintMaterial(*sand), Possible);
    EXPECT_EQ(view.CheckPaintMaterial(*soil), NotApplicable);

    struct Case {
        GroundTool tool;
        bool isWaterRunning, hasDefault, isBlocked;
        GroundCheck check;
    };
    for (auto& [tool, isWaterRunning, hasDefault, isBlocked, check] : {
             Case{GroundTool::AddCoating, false, true, false, Possible},
             Case{GroundTool::AddCoating, true, true, true, WaterRunning},
             Case{GroundTool::AddCoating, false, false, false, NotApplicable},
             Case{GroundTool::AddCoating, false, true, true, NotApplicable},
             Case{GroundTool::RemoveCoating, true, false, false, Possible},
             Case{GroundTool::Raise, false, true, true, NotApplicable},
         }) {
        tank->isWaterRunning = isWaterRunning;
        ServiceOf(ground).defaultCoating = hasDefault ? mulm : nullptr;
        ServiceOf(ground).blocked = isBlocked ? std::optional(tool) : std::nullopt;
        EXPECT_EQ(view.CheckTool(tool, *tank), check);
    }
}

}
