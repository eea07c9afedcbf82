#include "LanternFixture.h"
#include "records/containers/SlotCodes.h"
#include "support/StoredBytes.h"
#include "support/TextContext.h"
#include <gmock/gmock.h>

using namespace game;

namespace {

using Snapshot = Lantern::Snapshot;

struct LinkedRecordTest : testing::Test, LanternSet {
    Ref<Lantern> lantern = MakeLantern("L");

    Bytes Store(const Snapshot& lantern) {
        DataWriter writer(services);
        writer.WriteObject(lantern);
        return writer.Finish();
    }
    Snapshot Read(const Bytes& bytes, std::uint16_t version = SaveVersion) {
        return DataReader(services, bytes).ReadObject<Snapshot>(version);
    }
};

TEST_F(LinkedRecordTest, IsStoredInTheFieldOrderOfItsModule) {
    lantern->SetFlag(ItemState::Locked);
    lantern->GetService().RestoreState({7, 8}, 0);
    auto bytes = Store(lantern->ToSnapshot());
    // clang-format off
    EXPECT_EQ(bytes, BytesOf("\x0C" "Decoration:1" "\1L" "\x15" "DecorationModel:paper" "\0\0\xA0\x40" "\1" "\2\0\0\0" "\7\x08"));
    // clang-format on

    auto read = Read(bytes);
    EXPECT_EQ(std::exchange(read.version, 0), SaveVersion);
    EXPECT_EQ(read, lantern->ToSnapshot());
    for (std::size_t length = 0; length < bytes.size(); ++length)
        EXPECT_THROW(Read({bytes.begin(), bytes.begin() + length}), DataFormatException);
}

TEST_F(LinkedRecordTest, OlderFilesAreReadAndNewerOnesRefused) {
    // clang-format off
    auto bytes = BytesOf("\x0C" "Decoration:1" "\1L" "\x15" "DecorationModel:paper" "oil!" "\0\0\xA0\x40" "\0\0\0\0");
    // clang-format on
    auto read = Read(bytes, 3);
    EXPECT_EQ(read.brightness, 5);
    EXPECT_EQ(read.state, ItemState::Normal);
    EXPECT_EQ(read.version, 3);
    EXPECT_THROW(Read(bytes, SaveVersion + 1), UnsupportedVersionException);
}

TEST_F(LinkedRecordTest, WritesNothingThatCouldNotBeRead) {
    auto snapshot = lantern->ToSnapshot();
    snapshot.serviceState = Bytes(5);
    EXPECT_THROW(Store(snapshot), DataFormatException);
    snapshot.serviceState.clear();
    snapshot.brightness = INFINITY;
    EXPECT_THROW(Store(snapshot), DataFormatException);
}

TEST_F(LinkedRecordTest, IsRestoredFromItsSnapshot) {
    auto saved = lantern->ToSnapshot();
    saved.serviceState = {9};
    saved.version = 12;
    auto restored = Lantern::Restore(game, saved);
    EXPECT_EQ(restored->GetIdentity(), lantern->GetIdentity());
    EXPECT_EQ(restored->GetLink(), lantern->GetLink());
    EXPECT_EQ(static_cast<FakeRecordService<IRecordService>&>(restored->GetService()).stateVersion, 12);
    saved.version = 0;
    EXPECT_EQ(restored->ToSnapshot(), saved);
    EXPECT_EQ(catalogue->createdServices, 1) << "the service is restored, not created";

    auto another = New<Lantern>(game, restored->ToSeed());
    EXPECT_EQ(another->GetValues(), restored->GetValues());
    EXPECT_NE(another->GetIdentity(), restored->GetIdentity());
}

TEST_F(LinkedRecordTest, ASetIsLoadedWholeOrNotAtAll) {
    set.ReplaceAll({lantern, MakeLantern("M")});
    auto saved = set.ToSnapshots();
    auto unknown = saved[0];
    unknown.source = {IdentityKind::DecorationModel, "glass"};
    saved.insert(saved.begin(), unknown);
    set.LoadSnapshots(game, saved);
    EXPECT_THAT(Order(), testing::ElementsAre("L", "M"));
    EXPECT_EQ(reporter->reports, 1) << "for the unknown catalogue entry";

    services.Register<ModuleLinks>(Ref<ModuleLinks>());
    EXPECT_THROW(set.LoadSnapshots(game, saved), Error);
    EXPECT_EQ(set.Items().Count(), 2);
}

TEST_F(LinkedRecordTest, IsCollectedOnceWithItsLink) {
    IdentifiedSet found;
    auto other = MakeLantern();
    set.ReplaceAll({lantern, other, lantern});
    set.ForEach(&Lantern::CollectIdentified, found);
    EXPECT_THAT(found.Items(), testing::ElementsAre(lantern, lantern->GetLink(), other));
}

TEST_F(LinkedRecordTest, SharesLinksAndLoadsDataLazily) {
    auto& links = services.Resolve<ModuleLinks>();
    auto glass = catalogue->Put("glass", {});
    auto identity = TypedValue(IdentityKind::DecorationModel, "glass");
    auto link = links.Find<LanternData>(identity);
    std::erase(catalogue->entries, glass);
    auto newerGlass = catalogue->Put("glass", {});
    EXPECT_EQ(link->GetOrCreate(), newerGlass);
    EXPECT_EQ(links.Find<LanternData>(identity), link);
    EXPECT_EQ(links.Get(paper), lantern->GetLink());
    EXPECT_FALSE(links.Find<LanternData>({IdentityKind::DecorationModel, "ice"}));
}

TEST_F(LinkedRecordTest, ResultsUseTheTextsOfTheirModule) {
    using enum LanternModule::AddResult;
    EXPECT_TRUE(As<LocalizedText>(TextOf(NoRoom, LanternModule::AddTexts, services)));
    TextContext texts;
    EXPECT_EQ(TextOf(Forbidden, LanternModule::AddTexts, texts)->GetString(), "That can’t be done right now.");
}

}
