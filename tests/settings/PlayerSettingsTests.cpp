/*
 * Tests how the player's settings are loaded, saved, kept when unreadable and taken over from an
 * old game, and how an export answers its caller. Record spells out a settings file byte by byte,
 * Store puts it on disk and Load reads it and returns the messages the player would see. A second
 * SettingsRun on the same folder stands for the next start of the game. Saving does nothing until
 * settings have been loaded, so tests that save load first.
 */
#include "core/texts/PlainText.h"
#include "settings/player/FileExportHandler.h"
#include "support/SceneTest.h"
#include "support/SettingsRun.h"
#include "support/StoredBytes.h"
#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;
namespace fs = std::filesystem;

namespace {

// The values in Record and in storedUnits describe the same choices and have to be changed
// together.
struct Settings : SceneTest {
    /// Stores the bytes as the contents of the settings file.
    void Store(const Bytes& contents) {
        // Uses the mode of the settings' own store, so that the file is written the way Load reads
        // it.
        DataWriter writer(run, run.settings->Store().Mode());
        for (auto byte : contents) writer.WriteByte(byte);
        // A failed assertion leaves only this helper; the test that called it goes on.
        ASSERT_TRUE(FileOps::WriteFile(file, writer.Finish(), 0));
    }
    // Builds a record with one slot, 3, named "Hi". Slots and names are two separate lists, each
    // with its own four-byte count, and belong together by position. The length of the folder path
    // is filled into one byte, so the path must stay below 256 bytes.
    Bytes Record(std::uint8_t version) {
        auto path = StoragePath().ToBytes(run);
        Bytes bytes{version, 0, /* content */ 1, 0, 0, 0, 7, /* options */ 0, 0, 0, 0, /* folder */ std::uint8_t(path.size()), 0, 0, 0};
        bytes.insert(bytes.end(), path.begin(), path.end());
        bytes.insert(bytes.end(), {/* length, volume, temperature, salinity */ 1,
                                   2,
                                   0,
                                   3,
                                   /* language */ 4,
                                   /* hardness */ 1,
                                   2,
                                   /* concentration, light */ 1,
                                   5,
                                   /* slots */ 1,
                                   0,
                                   0,
                                   0,
                                   3,
                                   /* names */ 1,
                                   0,
                                   0,
                                   0,
                                   2,
                                   'H',
                                   'i'});
        return bytes;
    }
    std::vector<std::string> Load(const std::optional<SettingsTakeOver>& takeOver = SettingsTakeOver{.gameVersion = 16}) {
        // Earlier messages are dropped, so the result holds just those of this load.
        run.ui->messages.clear();
        run.settings->Load(takeOver);
        // Runs the scheduled work before the messages are read, so that notices put off until
        // later are included.
        run.scheduler->RunAll();
        return run.ui->messages;
    }
    // Takes the run as a parameter because it is also used on a second run, not just on the
    // fixture's own.
    static std::string NameOf(SettingsRun& run, int slot) {
        return run.settings->GetNamedItem(SaveSlot(slot)).Name().GetText()->GetString();
    }

    SettingsRun run{folder.path};
    const fs::path file = folder.path / "data/Settings/Player.settings";
    const UnitChoices storedUnits{.volume = VolumeUnit::ImperialGallons,
                                  .length = LengthUnit::Inches,
                                  .temperature = TemperatureUnit::Celsius,
                                  .carbonateHardness = HardnessUnit::Degrees,
                                  .generalHardness = HardnessUnit::MilligramsPerLitre,
                                  .salinity = SalinityUnit::PerMille,
                                  .concentration = ConcentrationUnit::MilligramsPerLitre,
                                  .light = LightUnit::WattsPerImperialGallon};
};

TEST_F(Settings, EveryStoredVersionIsAppliedAndAnOlderOneIsMentioned) {
    // Reading version 10 and writing it again must change the version and nothing else, which lets
    // Record serve for all versions from 10 to 16.
    EXPECT_EQ(WriteToBytes(run, ReadFromBytes<PlayerSettingsRecord>(run, Record(10), 0)), Record(16));
    for (std::uint8_t version = 10; version <= 16; ++version) {
        Store(Record(version));
        // Clears the units of the round before, which would otherwise hide a load that applies
        // nothing.
        run.settings->SetUnits({});
        EXPECT_EQ(Load().size(), version < 16 ? 1u : 0u);
        EXPECT_EQ(run.settings->Units(), storedUnits);
        EXPECT_EQ(run.settings->GetLanguage(), 4);
        EXPECT_EQ(NameOf(run, 3), "Hi");
        EXPECT_EQ(run.content->state, Bytes{7});
        // The content receives the version of the file along with its state, not the current
        // version.
        EXPECT_EQ(run.content->version, version);
    }
}

TEST_F(Settings, AFileFromBeforeTheFirstVersionChangesNothing) {
    // Version 7 lies below 10, the oldest version these tests apply. It is passed over silently,
    // unlike a damaged file.
    Store({7, 0});
    auto defaults = run.settings->Units();
    EXPECT_THAT(Load(), ElementsAre());
    EXPECT_EQ(run.settings->Units(), defaults);
}

TEST_F(Settings, TheNextRunHasWhatWasSavedButNoFolderThatIsGone) {
    // Even a forced save writes nothing yet, so settings that were not loaded cannot replace a
    // file.
    run.settings->Save(SaveUrgency::Forced);
    EXPECT_FALSE(fs::exists(file)) << "saved before loading";
    EXPECT_THAT(Load(std::nullopt), ElementsAre()) << "a new player has lost nothing";
    fs::create_directories(folder.path / "exports");
    run.settings->SetFolderByName((folder.path / "exports").string());
    run.settings->SetUnits(storedUnits);
    run.settings->SetLanguage(2);
    // The name has 40 characters, of which 30 are expected back.
    run.settings->GetNamedItem(SaveSlot::Last).Name().SetText(TextFactory::FromPlainString(std::string(40, 'x')));
    run.Switch(OptionKind::StartWatching, true);
    run.settings->Save(SaveUrgency::Routine);
    run.settings->SetLanguage(3);
    run.settings->Save(SaveUrgency::Routine);   // too soon

    // Language 3 was set after the save that went through, so the next run must still find 2.
    SettingsRun next(folder.path);
    next.settings->Load({});
    EXPECT_EQ(next.settings->Units(), storedUnits);
    EXPECT_EQ(next.settings->GetLanguage(), 2);
    EXPECT_EQ(NameOf(next, 9), std::string(30, 'x'));
    EXPECT_TRUE(next.options->IsOn(OptionKind::StartWatching));
    EXPECT_EQ(next.settings->Folder().Value().ToDirectory(next), folder.path / "exports");
    fs::remove(folder.path / "exports");
    // The file is the same as before; only the folder it names has disappeared, and the setting
    // comes back empty.
    next.settings->Load({});
    EXPECT_TRUE(next.settings->Folder().Value().IsEmpty());
}

TEST_F(Settings, ADamagedOrNewerFileGivesTheDefaultsAndANoticeAndIsKept) {
    auto cut = Record(16);
    cut.pop_back();
    auto nameless = Record(16);
    // The record ends in a four-byte count, the length 2, 'H' and 'i'. The seventh byte from the
    // end is thus the low byte of the name count, and setting it to 0 leaves one slot with no
    // name.
    nameless[nameless.size() - 7] = 0;
    const std::pair<Bytes, const char*> cases[] = {{Record(17), "newer version"}, {cut, "couldn’t be"}, {nameless, "couldn’t be"}};
    auto defaults = run.settings->Units();
    int copies = 0;
    for (auto& [contents, notice] : cases) {
        Store(contents);
        // Read back as raw file bytes, because the kept copy is compared with the file and not
        // with the contents given to Store.
        auto stored = FileOps::ReadFile(file, 0).Value();
        EXPECT_THAT(Load(), ElementsAre(HasSubstr(notice)));
        EXPECT_EQ(run.settings->Units(), defaults);
        run.settings->Save(SaveUrgency::Forced);
        // The second save must not make another copy. If it did, the numbers would run ahead and
        // the next case would find the wrong contents under its own number.
        run.settings->Save(SaveUrgency::Forced);
        EXPECT_EQ(FileOps::ReadFile(file.parent_path() / ("Player.kept" + std::to_string(++copies) + ".settings"), 0).Value(), stored);
        // The saves have put a sound file in place, so the notice does not come back.
        EXPECT_THAT(Load(), ElementsAre());
    }
}

TEST_F(Settings, AFailedSaveIsReportedAndTriedAgainAtOnce) {
    Load();
    // A directory with something in it takes the file's name, so the save cannot put its file
    // there.
    fs::create_directories(file / "in the way");
    run.settings->Save(SaveUrgency::Routine);
    EXPECT_EQ(run.errors->reports, 1);
    fs::remove_all(file);
    // Routine saves that follow a success too closely are skipped, but a failed one does not hold
    // back the next.
    run.settings->Save(SaveUrgency::Routine);
    EXPECT_TRUE(fs::exists(file));
}

TEST_F(Settings, WithoutAFileTheyAreTakenOverFromAnOldGame) {
    // Settings from game version 10 are not taken over, while those from version 9 are, as the
    // second half shows. In the list of choices the second is the temperature, the fourth the
    // language, the sixth the salinity and the ninth the light.
    SettingsTakeOver old{OldSettings{.contentState = {9}, .choices = {1, 0, 2, 4, 1, 3, 2, 1, 5}}, 10};
    run.content->state = {1};
    EXPECT_THAT(Load(old), ElementsAre());
    EXPECT_NE(run.settings->Units(), storedUnits);
    EXPECT_EQ(run.content->state, Bytes()) << "the graphics are chosen as at a first start";

    old.gameVersion = 9;
    // The notice is in Italian because language 4 has been taken over by the time it is shown.
    EXPECT_THAT(Load(old), ElementsAre(HasSubstr("versione precedente")));
    EXPECT_EQ(run.settings->Units(), storedUnits);
    EXPECT_EQ(run.settings->GetLanguage(), 4);
    EXPECT_EQ(run.content->state, Bytes{9});
    EXPECT_EQ(run.content->version, 9);

    // A shorter list changes only the choices it reaches: the temperature becomes 2, Kelvin, and
    // the light stays as it was.
    old.settings->choices = {0, 2, 0};
    Load(old);
    EXPECT_EQ(run.settings->Units().temperature, TemperatureUnit::Kelvin);
    EXPECT_EQ(run.settings->Units().light, storedUnits.light);
}

TEST_F(Settings, AnExportAnswersItsCallerOnceWhateverHappens) {
    std::vector<Result<ExportAnswer>> answers;
    auto handler = New<FileExportHandler>(
        run, [&](auto& answer) { answers.push_back(answer); }, Bytes{1, 2});
    auto chosen = (folder.path / "tank.png").string();
    // Four calls follow, and the answers are checked by position: closing gives the first, the
    // chosen file the second, the folder the third and the empty name the fourth.
    handler->OnClosed();
    handler->OnFileChosen(chosen);
    handler->OnFolderChosen("Pictures");
    handler->OnFileChosen("");

    ASSERT_EQ(answers.size(), 4u);
    EXPECT_EQ(answers[0].Value(), ExportAnswer{ExportStatus::Cancelled});
    EXPECT_EQ(answers[1].Value(), (ExportAnswer{ExportStatus::Done, chosen}));
    EXPECT_EQ(FileOps::ReadFile(chosen, 0).Value(), (Bytes{1, 2}));
    // Choosing a folder also stores it in the settings, as a path without a root.
    EXPECT_EQ(run.settings->Folder().Value(), StoragePath(StorageRoot::None, {"Pictures"}));
    EXPECT_EQ(answers[3].GetOutcome().Status(), 21);
    // Of the four calls only the empty file name is reported as an error; closing the dialog
    // counts as an ordinary answer.
    EXPECT_EQ(run.errors->reports, 1);
}

}
