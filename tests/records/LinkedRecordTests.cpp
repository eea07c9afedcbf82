#include "LanternFixture.h"
#include "records/containers/SlotCodes.h"
#include "support/StoredBytes.h"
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

TEST_F(LinkedRecordTest, IsStoredAsItsModuleLists) {
    lantern->SetFlag(ItemState::Locked);
    lantern->GetService().RestoreState({7, 8}, 0);
    auto bytes = Store(lantern->ToSnapshot());
    EXPECT_EQ(bytes, BytesOf("\x0C"
                             "Decoration:1"
                             "\1L"
                             "\x15"
                             "DecorationModel:paper"
                             "\0\0\xA0\x40"
                             "\1"
                             "\2\0\0\0"
                             "\7\x08"));

    auto read = Read(bytes);
    EXPECT_EQ(std::exchange(read.version, 0), SaveVersion);
    EXPECT_EQ(read, lantern->ToSnapshot());
    for (std::size_t length = 0; length < bytes.size(); ++length)
        EXPECT_THROW(Read({bytes.begin(), bytes.begin() + length}), DataFormatException);
}

TEST_F(LinkedRecordTest, OlderFilesAreReadAndNewerOnesRefused) {
    auto bytes = BytesOf("\x0C"
                         "Decoration:1"
                         "\1L"
                         "\x15"
                         "DecorationModel:paper"
                         "oil!"
                         "\0\0\xA0\x40"
                         "\0\0\0\0");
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

TEST_F(LinkedRecordTest, ComesBackAsItWas) {
    auto saved = lantern->ToSnapshot();
    saved.serviceState = {9};
    saved.version = 12;
    auto back = Lantern::Restore(game, saved);
    EXPECT_EQ(back->GetIdentity(), lantern->GetIdentity());
    EXPECT_EQ(back->GetLink(), lantern->GetLink());
    EXPECT_EQ(static_cast<PlainService<IRecordService>&>(back->GetService()).stateVersion, 12);
    saved.version = 0;
    EXPECT_EQ(back->ToSnapshot(), saved);
    EXPECT_EQ(catalogue->made, 1) << "its service is restored, not made anew";

    auto another = New<Lantern>(game, back->ToSeed());
    EXPECT_EQ(another->GetValues(), back->GetValues());
    EXPECT_NE(another->GetIdentity(), back->GetIdentity());
}

TEST_F(LinkedRecordTest, ASetIsLoadedWholeOrNotAtAll) {
    set.ReplaceAll({lantern, MakeLantern("M")});
    auto saved = set.ToSnapshots();
    auto gone = saved[0];
    gone.source = {IdentityKind::DecorationModel, "glass"};
    saved.insert(saved.begin(), gone);
    set.LoadSnapshots(game, saved);
    EXPECT_THAT(Order(), testing::ElementsAre("L", "M"));
    EXPECT_EQ(reporter->reports, 1) << "about the lantern of unknown make";

    services.Register<ModuleLinks>(Ref<ModuleLinks>());
    EXPECT_THROW(set.LoadSnapshots(game, saved), Error);
    EXPECT_EQ(set.Items().Count(), 2);
}

TEST_F(LinkedRecordTest, IsFoundOnceWithWhatItRefersTo) {
    IdentifiedSet found;
    auto other = MakeLantern();
    set.ReplaceAll({lantern, other, lantern});
    set.ForEach(&Lantern::CollectIdentified, found);
    EXPECT_THAT(found.Things(), testing::ElementsAre(lantern, lantern->GetLink(), other));
}

TEST_F(LinkedRecordTest, SharesLinksAndAsksForDataLate) {
    auto& links = services.Resolve<ModuleLinks>();
    catalogue->Put("glass", {});
    auto identity = TypedValue(IdentityKind::DecorationModel, "glass");
    auto link = links.Find<LanternModule>(identity);
    catalogue->things.Set(identity, paper);
    EXPECT_EQ(link->GetOrCreate(), paper);
    EXPECT_EQ(links.Find<LanternModule>(identity), link);
    EXPECT_EQ(links.Get<LanternModule>(paper), lantern->GetLink());
    EXPECT_FALSE(links.Find<LanternModule>({IdentityKind::DecorationModel, "ice"}));
}

TEST_F(LinkedRecordTest, AnswersInTextsOfItsModule) {
    using enum LanternModule::AddResult;
    EXPECT_TRUE(As<LocalizedText>(TextOf(NoRoom, LanternModule::AddTexts, services)));
    EXPECT_EQ(TextOf(Forbidden, LanternModule::AddTexts, services)->GetString(), "Forbidden");
    EXPECT_EQ(TextOf(SlotCodes::AddResult::Occupied, SlotCodes::AddTexts, services)->GetString(), "Occupied");
}

}
