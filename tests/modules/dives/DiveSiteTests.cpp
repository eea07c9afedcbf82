#include "modules/dives/DiveSiteFiles.h"
#include "modules/dives/DiveSiteRef.h"
#include "modules/dives/DiveSiteSet.h"
#include "persistence/files/ChosenFile.h"
#include "support/FakeAppServices.h"
#include "support/FakeGameStates.h"
#include "support/GameFixture.h"
#include "support/StoredBytes.h"
#include "support/TempFolder.h"
#include "text/language/LanguageSettings.h"
#include "text/language/TextService.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

using Service = FakeRecordService<IDiveSiteService>;

struct DiveSiteTest : testing::Test, GameFixture, IRecordListRule<DiveSiteModule>, IRecordSetRule<DiveSiteModule> {
    DiveSiteTest() {
        auto games = New<FakeGameStates>();
        games->game = game;
        services.Register<IGameStateService>(games);
        services.Register<IAppServices>(New<FakeAppServices>(folder.path));
    }
    int MaxCount(const Ref<DiveSite>&) override { return maxSites; }
    Ref<DiveSite> NewSite(const char* name) {
        return New<DiveSiteRef>(DiveSite::Seed::Of(river), TextFactory::FromPlainString(name))->CreateRecord(game);
    }
    static std::string NameOf(const Ref<DiveSite>& site) { return site->Name().GetText()->GetString(); }

    TempFolder folder;
    std::filesystem::path file = folder.path / "My site";
    Ref<FakeContent<DiveSiteModule>> catalogue = AddContent<DiveSiteModule>();
    Ref<DiveSiteLink> river = LinkTo(catalogue->Put("river", {AmountKind::Ten, 30}));
    int maxSites = 1;
    DiveSiteSet sites{services, *this, *this};
};

TEST_F(DiveSiteTest, AReferenceGivesTheSiteItsNameAndVariant) {
    services.Register<ILanguageSettings>(New<LanguageSettings>(services));
    services.Register<ITextService>(New<TextService>(services, "assets/texts"));
    services.Resolve<ILanguageSettings>().SetLanguage(DefaultLanguage);
    game->names = {"Dive site 3"};
    auto ref = DiveSiteRef::At(river, 2);
    EXPECT_EQ(NameOf(ref->CreateRecord(game)), "Dive site 4");
    EXPECT_EQ(ref->Name().TrySetText(TextFactory::FromPlainString(std::string(31, 'x'))), NameStatus::Shortened);
    auto site = ref->CreateRecord(game);
    EXPECT_EQ(NameOf(site), std::string(30, 'x'));
    EXPECT_EQ(site->GetChoice().index, 2);

    const TypedValue identity(IdentityKind::DiveSite, "old");
    auto lake = LinkTo(catalogue->Put("lake"));
    auto stored = New<DiveSiteRef>(DiveSite::Seed{.link = river, .identity = identity}, TextFactory::FromPlainString("Bend"));
    auto moved = stored->WithLink(lake)->CreateRecord(game);
    EXPECT_EQ(moved->GetLink(), lake);
    EXPECT_EQ(moved->GetIdentity(), identity);
    EXPECT_EQ(NameOf(moved), "Bend");
}

TEST_F(DiveSiteTest, ADuplicateIsThePlayersOwnAndHasNoState) {
    auto site = NewSite("Bend");
    site->SetOrigin(DiveSiteOrigin::FirstStage);
    site->GetService().SetChoice(1);
    site->GetService().RestoreState({7}, 0);

    auto copy = site->Duplicate(game);
    EXPECT_EQ(NameOf(copy), "Bend");
    EXPECT_EQ(copy->GetChoice().index, 1);
    EXPECT_EQ(copy->GetOrigin(), DiveSiteOrigin::Created);
    EXPECT_EQ(copy->GetService().ExportState(), Bytes());
    EXPECT_NE(copy->GetIdentity(), site->GetIdentity());
}

TEST_F(DiveSiteTest, SitesAreFreeAndHaveTheirOwnCodes) {
    auto site = NewSite("Bend");
    EXPECT_EQ(int(sites.Buy(site)), 0);
    EXPECT_EQ(int(sites.Sell(NewSite("Other"))), 1);
    EXPECT_EQ(int(sites.Sell(site)), 0);
    EXPECT_EQ(int(sites.Sell(site)), 5);
    EXPECT_EQ(Money(), 100);

    const int addResults[]{0, 2, 3, 4, 5, 6, 4}, removeResults[]{0, 1, 2, 3, 4, 5, 2};
    for (int code = 0; code < 7; ++code) {
        EXPECT_EQ(int(DiveSiteModule::ToResult(DiveSiteModule::AddCode(code))), addResults[code]);
        EXPECT_EQ(int(DiveSiteModule::ToResult(DiveSiteModule::RemoveCode(code))), removeResults[code]);
    }
}

TEST_F(DiveSiteTest, StoredBytes) {
    auto site = NewSite("Bend");
    site->SetOrigin(DiveSiteOrigin::FirstStage);
    site->GetService().RestoreState({7}, 0);
    const DiveSitePackage package{DiveSiteSnapshot::FromRecord(site)};
    // clang-format off
    auto bytes = BytesOf("\x10\0" "\0" "\x04" "Bend" "\x0A" "DiveSite:1" "\x13" "DiveSiteModel:river" "\x01\0\0\0\x07" "\x03");
    auto empty = BytesOf("\0" "\0" "\x09" "DiveSite:" "\x0E" "DiveSiteModel:" "\0\0\0\0" "\0");
    // clang-format on
    EXPECT_EQ(WriteToBytes(services, package), bytes);
    EXPECT_EQ(WriteToBytes(services, DiveSiteSnapshot()), empty);
    EXPECT_EQ(WriteToBytes(services, DiveSiteSnapshot::FromRecord({})), Bytes{1});
    EXPECT_FALSE(ReadFromBytes<DiveSiteSnapshot>(services, {1}, SaveVersion).Restore(game));

    bytes[0] = 9;
    auto restored = ReadFromBytes<DiveSitePackage>(services, bytes, 0).snapshot.Restore(game);
    EXPECT_EQ(DiveSiteSnapshot::FromRecord(restored), package.snapshot);
    EXPECT_EQ(static_cast<Service&>(restored->GetService()).stateVersion, 9);

    bytes[0] = 17;
    EXPECT_THROW(ReadFromBytes<DiveSitePackage>(services, bytes, 0), UnsupportedVersionException);
    site->GetService().RestoreState(Bytes(5), 0);
    EXPECT_THROW(WriteToBytes(services, DiveSiteSnapshot::FromRecord(site)), DataFormatException);
}

TEST_F(DiveSiteTest, LoadingASetSkipsEmptyAndUnknownSites) {
    auto known = DiveSiteSnapshot::FromRecord(NewSite("Bend")), unknown = known;
    unknown.site->source = {IdentityKind::DiveSiteModel, "gone"};
    sites.AddUnchecked(NewSite("Old"));
    sites.LoadSnapshots(game, {unknown, DiveSiteSnapshot::FromRecord({}), known});
    EXPECT_EQ(sites.ToSnapshots(), std::vector{known});
    EXPECT_EQ(reporter->reports, 1);
}

TEST_F(DiveSiteTest, SortsByNameOrElseByIdentity) {
    services.Register<ILanguageSettings>(New<LanguageSettings>(services));
    std::vector list{NewSite("b"), NewSite("C"), NewSite("a")};
    for (auto& site : list) site->GetIdentity();
    auto sorted = [&](SortCode code) {
        SortDiveSites(list, code, services);
        return NameOf(list[0]) + NameOf(list[1]) + NameOf(list[2]);
    };
    EXPECT_EQ(sorted(SortCode::GivenNameAscending), "abC");
    EXPECT_EQ(sorted(SortCode::GivenNameDescending), "Cba");
    EXPECT_EQ(sorted(SortCode::NameDescending), "bCa");
}

TEST_F(DiveSiteTest, TheOptionsAreAskedBeforeTheRule) {
    struct WithholdAll final : IDiveSiteRule {
        bool Withholds(const DiveSite&) const override { return true; }
    };
    using enum DiveSiteAvailability;
    auto site = NewSite("Bend");
    EXPECT_EQ(site->GetPolicy().CheckEnabled(), Available);
    services.Register<IDiveSiteRule>(New<WithholdAll>());
    EXPECT_EQ(site->GetPolicy().CheckEnabled(), NotForThisSite);
    game->diveSites = OptionStatus::Forbidden;
    EXPECT_EQ(site->GetPolicy().CheckEnabled(), Blocked);
    EXPECT_EQ(site->GetPolicy().CheckHeld(), Available);
    EXPECT_EQ(DiveSitePolicy(nullptr).CheckEnabled(), NoSite);
    EXPECT_EQ(DiveSitePolicy(nullptr).CheckHeld(), NoSite);
}

TEST_F(DiveSiteTest, EachLoadOfAFileAddsANewSite) {
    maxSites = 2;
    ASSERT_EQ(SaveDiveSiteFile(NewSite("Bend"), file).code, SaveStatus::Saved);
    auto first = LoadDiveSiteFile(game, sites, file), second = LoadDiveSiteFile(game, sites, file);
    ASSERT_EQ(sites.Items().Count(), 2) << first.outcome.Message();
    EXPECT_NE((*first.value)->GetIdentity(), (*second.value)->GetIdentity());
    EXPECT_EQ(sites.Items()[0]->GetOrigin(), DiveSiteOrigin::FromFile);
    EXPECT_EQ(NameOf(sites.Items()[0]), "Bend");
}

TEST_F(DiveSiteTest, AFailedLoadAddsNothingAndSaysWhy) {
    auto statusOfLoading = [&](const DiveSiteSnapshot& snapshot, int bytesCut = 0) {
        EXPECT_TRUE(ChosenFile(services, file, {}).Save([&] { return DiveSitePackage{snapshot}; }).outcome);
        std::filesystem::resize_file(file, std::filesystem::file_size(file) - bytesCut);
        return LoadDiveSiteFile(game, sites, file).outcome.Status();
    };
    const auto good = DiveSiteSnapshot::FromRecord(NewSite("Bend"));
    EXPECT_EQ(statusOfLoading(good, 16), 37);
    EXPECT_EQ(statusOfLoading(DiveSiteSnapshot::FromRecord({})), 38);
    EXPECT_EQ(statusOfLoading(DiveSiteSnapshot()), 38) << "its catalogue entry is unknown";
    maxSites = 0;
    EXPECT_EQ(LoadDiveSiteFile(game, sites, file).code, LoadStatus::NotAllowed) << "the game keeps no sites";
    maxSites = 1;
    game->diveSites = OptionStatus::Forbidden;
    EXPECT_EQ(statusOfLoading(good), 38);
    EXPECT_EQ(LoadDiveSiteFile(game, sites, file).code, LoadStatus::NotAllowed);
    EXPECT_EQ(sites.Items().Count(), 0);
}

}
