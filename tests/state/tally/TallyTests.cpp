/*
 * Raises the events of a tally and compares its whole stored form with the bytes expected. Take
 * gives those bytes and empties the tally, so each check covers what was raised since the one
 * before, and a count in a wrong or extra field fails as surely as a missing one. ExpectEach runs
 * tables of events that share an argument; events with other arguments or rules are raised by
 * hand. The last test carries counts across a save and a restore.
 */
#include "state/tally/Tally.h"
#include "state/tally/TallyBytes.h"
#include "support/TankFixture.h"
#include <gtest/gtest.h>

using namespace game;
using namespace TallyBytes;

namespace {

/// An event, and the number of the stored field that it changes.
template <class... A> struct Row {
    // The events' parameter types must equal A exactly, since a member pointer does not convert
    // between them; Row<> takes the events without a parameter.
    void (ITally::*event)(A...);
    int field;
};

struct TallyTest : testing::Test, TankFixture {
    /// Returns the stored form of what was counted since the last call.
    std::string Take() {
        auto bytes = Of(services, tally.ToSnapshot());
        // Empties the tally only after the bytes are made; without this, counts would run on into
        // the next check.
        tally.Restore({});
        return bytes;
    }
    /// Expects that each event, raised twice, changes only its field, and that it ignores a null argument.
    template <class A> void ExpectEach(A argument, const std::string& identity, std::initializer_list<Row<A>> rows) {
        for (auto [event, field] : rows) {
            // The null call comes first and must add nothing to the expected 2. It is left out for
            // references, which cannot take nullptr.
            if constexpr (std::is_pointer_v<A>) (tally.*event)(nullptr);
            (tally.*event)(argument);
            (tally.*event)(argument);
            // Current spells the count by the field's form: a number stores 2, a flag 1, a set the
            // identity once, a keyed counter the identity with 2.
            EXPECT_EQ(Take(), Current({{field, {2, identity}}})) << "field " << field;
        }
    }
    template <class M> std::string Source() const { return FirstLink<M>()->GetIdentity().GetText(); }
    // Builds the coating from the same link that Source names, so its counts must appear under
    // that identity.
    template <class M> Ref<typename M::Record> NewCoating() const {
        return New<typename M::Record>(game, RecordSeed<M>::Of(FirstLink<M>()));
    }
    Ref<SpeciesLink> BredSpecies(const std::string& key, WaterTypes types) const {
        auto data = New<FishData>();
        data->identity = {IdentityKind::BredSpecies, key};
        data->waterTypes = types;
        return New<SpeciesLink>(game->Context(), data);
    }

    Ref<ITank> tank = EmptyTank();
    // Not handed to the game, so making tanks and records leaves it empty and only the events a
    // test raises count.
    Tally tally;
};

TEST_F(TallyTest, EachPlainEventChangesItsField) {
    // Fields 71 to 73, 76 and 99 are flags, which store 1 after both calls; the others are numbers
    // and store 2.
    for (auto [event, field] : std::initializer_list<Row<>>{{&ITally::OnGameShared, 9},
                                                            {&ITally::OnGamePaused, 10},
                                                            {&ITally::OnDecorationKindsFiltered, 37},
                                                            {&ITally::OnDecorationKindsSorted, 38},
                                                            {&ITally::OnShortcutFUsed, 50},
                                                            {&ITally::OnShortcutKUsed, 51},
                                                            {&ITally::OnSpeciesFiltered, 52},
                                                            {&ITally::OnSpeciesSorted, 53},
                                                            {&ITally::OnCameraPanned, 71},
                                                            {&ITally::OnCameraTurned, 72},
                                                            {&ITally::OnCameraZoomed, 73},
                                                            {&ITally::OnButtonsHidden, 76},
                                                            {&ITally::OnCreatureFollowed, 77},
                                                            {&ITally::OnTankListReordered, 80},
                                                            {&ITally::OnTankFiltersChanged, 84},
                                                            {&ITally::OnTankListSorted, 85},
                                                            {&ITally::OnPairComposed, 89},
                                                            {&ITally::OnPairListSorted, 90},
                                                            {&ITally::OnWalkStepped, 99}}) {
        (tally.*event)();
        (tally.*event)();
        EXPECT_EQ(Take(), Current({{field, {2}}})) << "field " << field;
    }
}

TEST_F(TallyTest, SwitchesCountOnAndOffApart) {
    struct Case {
        void (ITally::*event)(bool);
        // Field numbers for true and false. Neither order is fixed: on is 69 and off 68 for hidden
        // tanks, but 74 and 75 for the front view.
        int on, off;
    };
    for (auto [event, on, off] : std::initializer_list<Case>{{&ITally::OnTankHiddenChanged, 69, 68},
                                                             {&ITally::OnFrontViewChanged, 74, 75},
                                                             {&ITally::OnRoomDisplayChanged, 79, 78},
                                                             {&ITally::OnNightModeChanged, 96, 95},
                                                             {&ITally::OnWalkModeChanged, 97, 98}}) {
        // Two on and one off give unequal counts, so swapped fields would fail.
        for (bool isOn : {true, false, true}) (tally.*event)(isOn);
        EXPECT_EQ(Take(), Current({{on, {2}}, {off, {1}}})) << "field " << on;
    }
}

TEST_F(TallyTest, RecordsCountUnderTheirCatalogueEntry) {
    // Expects the identity of the catalogue entry the record comes from, not one of the record
    // itself.
    ExpectEach<const WallBackground*>(NewRecord<WallBackgroundModule>(*tank).Get(), Source<WallBackgroundModule>(),
                                      {{&ITally::OnPlainWallBackgroundAdded, 11},
                                       {&ITally::OnPictureWallBackgroundAdded, 12},
                                       {&ITally::OnColouredWallBackgroundAdded, 13},
                                       {&ITally::OnModelledWallBackgroundAdded, 14}});
    ExpectEach<const WallCoating*>(NewCoating<WallCoatingModule>().Get(), Source<WallCoatingModule>(),
                                   {{&ITally::OnWallCoatingChosen, 15}, {&ITally::OnWallCoatingSeen, 16}});
    ExpectEach<const Decoration*>(NewRecord<DecorationModule>(*tank).Get(), Source<DecorationModule>(),
                                  {{&ITally::OnDecorationChosen, 27},
                                   {&ITally::OnDecorationCopied, 28},
                                   {&ITally::OnDecorationSeen, 31},
                                   {&ITally::OnDecorationSizeEdited, 32},
                                   {&ITally::OnDecorationResized, 33},
                                   {&ITally::OnDecorationStepped, 34},
                                   {&ITally::OnDecorationVaried, 35},
                                   {&ITally::OnDecorationGroupMade, 36},
                                   {&ITally::OnNextDecorationSelected, 39},
                                   {&ITally::OnPreviousDecorationSelected, 39},
                                   {&ITally::OnDecorationActionRun, 40}});
    // Takes a catalogue link instead of a record, yet shares field 34 with OnDecorationStepped.
    ExpectEach<const ModuleLink<DecorationData>*>(FirstLink<DecorationModule>().Get(), Source<DecorationModule>(),
                                                  {{&ITally::OnDecorationShown, 34}});
    ExpectEach<const DecorationCoating*>(NewCoating<DecorationCoatingModule>().Get(), Source<DecorationCoatingModule>(),
                                         {{&ITally::OnDecorationCoatingChosen, 29}, {&ITally::OnDecorationCoatingShareEdited, 30}});
    ExpectEach<const Dressing*>(NewRecord<DressingModule>(*tank).Get(), Source<DressingModule>(),
                                {{&ITally::OnDressingBrushRadiusEdited, 41},
                                 {&ITally::OnDressingBrushStrengthEdited, 42},
                                 {&ITally::OnDressingBrushFalloffEdited, 43},
                                 {&ITally::OnDressingPlanted, 44},
                                 {&ITally::OnDressingCleared, 45}});
    ExpectEach<const Room*>(NewRecord<RoomModule>(*tank).Get(), Source<RoomModule>(),
                            {{&ITally::OnRoomChosen, 65},
                             {&ITally::OnRoomColourEdited, 67},
                             {&ITally::OnNextRoomSelected, 70},
                             {&ITally::OnPreviousRoomSelected, 70}});
    ExpectEach<const ModuleLink<RoomData>*>(FirstLink<RoomModule>().Get(), Source<RoomModule>(), {{&ITally::OnSetupRoomChosen, 66}});
}

TEST_F(TallyTest, CountsWorkOnTheGround) {
    auto ground = NewRecord<GroundModule>(*tank);
    // The ground events count under the current coating, not under the ground, so a coating must
    // be set first.
    ground->GetGroundCoatingSlot().SetCurrent(NewCoating<GroundCoatingModule>());
    ExpectEach<const Ground*>(ground.Get(), Source<GroundCoatingModule>(),
                              {{&ITally::OnGroundReshaped, 17},
                               {&ITally::OnGroundBrushRadiusEdited, 18},
                               {&ITally::OnGroundBrushStrengthEdited, 19},
                               {&ITally::OnGroundRaised, 20},
                               {&ITally::OnGroundLowered, 21},
                               {&ITally::OnGroundSmoothed, 22},
                               {&ITally::OnGroundExaggerated, 23},
                               {&ITally::OnGroundCoatingPainted, 25},
                               {&ITally::OnGroundCoatingWiped, 26}});

    // Without a coating, painting one counts nothing, and neither does a null ground. Painting
    // material needs no coating: it counts once under the link passed in, in field 24.
    ground->GetGroundCoatingSlot().SetCurrent({});
    tally.OnGroundCoatingPainted(ground.Get());
    tally.OnGroundMaterialPainted(nullptr, *FirstLink<GroundModule>());
    tally.OnGroundMaterialPainted(ground.Get(), *FirstLink<GroundModule>());
    EXPECT_EQ(Take(), Current({{24, {1, Source<GroundModule>()}}}));
}

TEST_F(TallyTest, CountsEditsOfTheLighting) {
    auto& lighting = tank->GetLighting();
    // The identity is empty, as the lighting fields 56 to 64 hold numbers and flags alone.
    ExpectEach<const BarLight*>(&lighting.GetBarLight(), "", {{&ITally::OnBarLightColourEdited, 56}, {&ITally::OnBarLightLevelEdited, 57}});
    ExpectEach<const Lamp*>(lighting.GetLampList().CreateLamp().Get(), "",
                            {{&ITally::OnLampPlaced, 59},
                             {&ITally::OnLampColourEdited, 60},
                             {&ITally::OnLampRadiusEdited, 61},
                             {&ITally::OnLampConeAngleEdited, 62},
                             {&ITally::OnLampIntensityEdited, 63},
                             {&ITally::OnLampDragged, 64}});
    ExpectEach<const Shared*>(&lighting.GetLampList(), "", {{&ITally::OnLampLevelEdited, 58}});
}

TEST_F(TallyTest, FishCountBySpeciesAndAllBredSpeciesAsOne) {
    auto fish = NewRecord<FishModule>(*tank);
    ExpectEach<const Fish*>(fish.Get(), "",
                            {{&ITally::OnNextFishSelected, 54}, {&ITally::OnPreviousFishSelected, 54}, {&ITally::OnFishActionRun, 55}});
    // These events take a reference, so the null call is not compiled, and they count by species
    // where the three above do not.
    ExpectEach<const Fish&>(
        *fish, Source<FishModule>(),
        {{&ITally::OnFishChosen, 46}, {&ITally::OnFishCopied, 47}, {&ITally::OnFishLengthEdited, 48}, {&ITally::OnFishResized, 49}});

    for (auto key : {"a", "b"}) {
        auto bred = NewRecord<FishModule>(*tank, BredSpecies(key, WaterTypes::Fresh));
        tally.OnFishChosen(*bred);
        tally.OnFishCopied(*bred);
        tally.OnFishLengthEdited(*bred);
        tally.OnFishResized(*bred);
    }
    // Species a and b are counted once each and fold into one identity with 2; field 49 is a set
    // and stores just the identity. Fields 86 and 87 count bred fish only, as the ordinary fish
    // above left them empty.
    const Counted folded{2, "BredSpecies:Any"};
    EXPECT_EQ(Take(), Current({{46, folded}, {47, folded}, {48, folded}, {49, folded}, {86, {2}}, {87, {2}}}));

    for (auto types : {WaterTypes::Salt, WaterTypes::Fresh, WaterTypes::Both}) tally.OnFishBred(*BredSpecies("c", types));
    EXPECT_EQ(Take(), Current({{88, {3}}, {93, {1}}}));
}

TEST_F(TallyTest, CountsTanks) {
    const auto identity = tank->GetIdentity().GetText();
    ExpectEach<const IIdentified*>(tank.Get(), identity, {{&ITally::OnWorkshopItemPublished, 6}, {&ITally::OnWorkshopItemUpdated, 7}});

    // The same tank added twice counts twice, for 92 = 2, and the salt one gives 91 = 1. Adding a
    // fish or removing a tank counts nothing.
    for (auto& bought : {tank, tank, EmptyTank(WaterType::Salt)}) tally.OnRecordAdded(*bought, Amount::Zero);
    tally.OnRecordAdded(*NewRecord<FishModule>(*tank), Amount::Zero);
    tally.OnRecordRemoved(*tank, Amount::Zero);
    EXPECT_EQ(Take(), Current({{91, {1}}, {92, {2}}}));

    // Keeps the largest of the lengths, 5, neither the last, 0, nor the sum, 10.
    for (std::size_t listed : {2, 5, 3, 0}) tally.OnTankListCounted(listed);
    EXPECT_EQ(Take(), Current({{8, {5}}}));

    tally.OnTankTargeted(nullptr);
    tally.OnTankPresented(nullptr);
    // Each origin brings two targetings and one presenting. The expected 2, 3 and 1 fit two
    // targetings under a single origin, all three presentings, and one presenting under a single
    // origin.
    for (auto origin : {TankOrigin::Created, TankOrigin::BuiltIn, TankOrigin::Shared}) {
        tank->SetOrigin(origin);
        tally.OnTankTargeted(tank.Get());
        tally.OnTankTargeted(tank.Get());
        tally.OnTankPresented(tank.Get());
    }
    EXPECT_EQ(Take(), Current({{81, {2, identity}}, {82, {3}}, {83, {1, identity}}}));
}

TEST_F(TallyTest, ColourEditsAddUpTheirCost) {
    const Bytes none, one{4}, all{0, 1, 2, 3, 4, 5};
    const AmountSlots cost({AmountKind(2), 5});
    // Expects the kinds 0 and 2, as kind 0 stays listed with 0; three edits at 5 each give 15.
    auto edits = [](int count) { return Number(count) + Int(2) + "\0\2"s + Int(2) + Number(0) + Number(5 * count) + NoValueCounts; };

    // With both lists empty nothing is counted, not even the cost; the next three calls count one
    // edit each.
    tally.OnColourSlotsEdited(none, none, cost);
    tally.OnColourSlotsEdited(none, one, cost);
    tally.OnColourSlotsEdited(all, none, cost);
    tally.OnColourSlotsEdited(one, one, cost);
    EXPECT_EQ(Take(), Current({}, edits(3)));
    // A full first list alone did not set field 94 above; two full lists do. The cost is again 5,
    // as Take had emptied the tally.
    tally.OnColourSlotsEdited(all, all, cost);
    EXPECT_EQ(Take(), Current({{94, {1}}}, edits(1)));
}

TEST_F(TallyTest, CountingGoesOnFromARestoredTally) {
    auto room = NewRecord<RoomModule>(*tank);
    auto play = [&] {
        tally.OnRoomChosen(room.Get());
        tally.OnSettingApplied(EditedSettingKind(200));
        tally.OnOptionToggled(ToggledOptionKind(1));
    };
    play();
    tally.OnWalkStepped();
    auto saved = WriteToBytes(services, tally.ToSnapshot());
    // Raised after the save, so Restore must replace the tally and not add to it, or field 9 would
    // be filled.
    tally.OnGameShared();
    tally.Restore(ReadFromBytes<TallySnapshot>(services, saved, 16));
    play();
    // Setting 200 is 0xC8. Each count is 2: one from before the save and one from after the
    // restore.
    auto valueCounts = Int(1) + '\xC8' + Int(1) + Number(2) + Int(1) + '\1' + Int(1) + Number(2);
    EXPECT_EQ(Take(), Current({{65, {2, Source<RoomModule>()}}, {99, {1}}}, NoEdits + valueCounts));
}

}
