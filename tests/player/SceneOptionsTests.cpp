/*
 * Checks that options set through SceneOptions arrive in the world's graphics and audio values,
 * and survive an export to bytes and an import. Graphics() and Audio() read the world directly, so
 * an entry that merely remembered its own value would fail. The byte layout is pinned as well:
 * counted groups of toggles, levels and choices, with little-endian numbers. Other cases cover
 * what an import leaves alone: entries missing from the bytes, values that are no choice, and the
 * defaults of a first run.
 */
#include "persistence/streams/SaveVersion.h"
#include "scenes/options/SceneOptions.h"
#include "support/SceneGameFixture.h"
#include "world/manager/WorldAudio.h"

namespace game {
namespace {

struct SceneOptionsTest : SceneGameFixture {
    SceneOptions& Options() const { return services.Resolve<SceneOptions>(); }
    const WorldOptionValues& Graphics() const { return manager->Options().Values(); }
    const WorldAudioValues& Audio() const { return manager->Audio().Values(); }

    /// Sets the option to `other` after its state was exported, and expects the import to bring `value` back.
    template <class Entry, class Value> void ExpectRoundTrip(Entry& entry, const Value& value, const Value& other, auto isInWorld) {
        // The value and the other one must differ in the world, or the check after the second Set
        // fails. The export has to come between the two Sets, so that only the import can bring
        // the first value back.
        EXPECT_EQ(entry.Set(value), SettingStatus::Accepted);
        EXPECT_TRUE(isInWorld());
        const auto stored = Options().ExportState();
        entry.Set(other);
        EXPECT_FALSE(isInWorld());
        Options().ImportState(stored, SaveVersion);
        EXPECT_TRUE(isInWorld());
        EXPECT_EQ(entry.Current(), value);
    }
};

TEST_F(SceneOptionsTest, EachOptionReachesTheWorldIsStoredAndComesBack) {
    using enum ToggleSetting;
    using Values = WorldOptionValues;
    // Tessellation stays off without graphics.
    const std::pair<ToggleSetting, bool Values::*> toggles[] = {
        {SurfaceDetail, &Values::surfaceDetail},
        {SmoothEdges, &Values::smoothEdges},
        {Bloom, &Values::bloom},
        {PlantCollisions, &Values::plantSelfCollision},
        {LensDirt, &Values::lensDirt},
        {LiveReflections, &Values::continuousReflections},
        {Haze, &Values::haze},
        {DepthOfField, &Values::depthOfFieldAllowed},
        {MoreFish, &Values::highFishLimit},
    };
    for (auto& toggle : toggles) {
        SCOPED_TRACE(int(toggle.first));
        ExpectRoundTrip(*Options().FindToggleOption(toggle.first), true, false, [&] { return Graphics().*toggle.second; });
    }
    // The identity carries the same number as the stored bytes, where haze is toggle 2.
    EXPECT_EQ(Options().FindToggleOption(Haze)->GetIdentity(), TypedValue(IdentityKind::WorldOption, "2"));
    EXPECT_FALSE(Options().FindToggleOption(LightEffects));

    using enum WorldLevelOption;
    // The pointers are read again after each Set and import, so this relies on Values() handing
    // out the same object each time.
    const std::pair<WorldLevelOption, const float*> levels[] = {
        {MasterVolume, &Audio().masterLevel},   {MusicVolume, &Audio().musicLevel},     {EffectsVolume, &Audio().soundLevel},
        {CameraSpeed, &Graphics().cameraSpeed}, {AmbientVolume, &Audio().ambientLevel},
    };
    for (auto& level : levels) {
        SCOPED_TRACE(int(level.first));
        // Both 0.25 and 0.75 are exact as floats, so the comparison needs no tolerance, even after
        // the trip through bytes.
        ExpectRoundTrip(*Options().FindLevelOption(level.first), 0.25f, 0.75f, [&] { return *level.second == 0.25f; });
    }
    EXPECT_EQ(Options().FindLevelOption(MasterVolume)->Set(NAN), SettingStatus::Refused);

    auto expectChoice = [&](WorldChoiceOption option, WorldChoice choice, auto isInWorld) {
        auto entry = Options().FindChoiceOption(option);
        // The first choice in the list serves as the other value, so the choice under test must
        // not be the first.
        ExpectRoundTrip(*entry, entry->FindChoice(choice), entry->GetChoices().front(), isInWorld);
    };
    expectChoice(WorldChoiceOption::MusicMode, WorldChoice::MusicNever, [&] { return Audio().musicMode == MusicMode::Never; });
    expectChoice(WorldChoiceOption::VerticalSync, WorldChoice::SyncEveryFourth, [&] { return Graphics().vSyncMode == 4; });
    expectChoice(WorldChoiceOption::Shading, WorldChoice::ShadingFine, [&] { return Graphics().shadingMode == ShadingMode::Fine; });
}

TEST_F(SceneOptionsTest, OnlyAFirstStartSuitsTheComputer) {
    // Comes before the import, because the empty state stands for a start with nothing stored. The
    // second import has bytes with bloom off, and these win over what suits the computer.
    Options().SuitFirstStart();
    Options().ImportState({}, SaveVersion);
    EXPECT_TRUE(Graphics().bloom);
    Options().FindToggleOption(ToggleSetting::Bloom)->Set(false);
    const auto stored = Options().ExportState();
    Options().ImportState(stored, SaveVersion);
    EXPECT_FALSE(Graphics().bloom) << "the player has the last word";
    Options().SuitComputer();
    EXPECT_TRUE(Graphics().bloom);
}

TEST_F(SceneOptionsTest, TheStoredBytes) {
    // Set on the world, not through the entries, so the export must read the world. Bloom is
    // stored as 3, 0, 0, 0, 1: the number 3 in four bytes, then one byte for on. A level takes
    // four bytes for its float, where 0, 0, 0x80, 0x3f is 1 and 0, 0, 0, 0x3f is 0.5. The
    // comparison also fixes the order of the entries, which isn't numerical.
    manager->Options().SetBloom(true);
    manager->Options().SetHighFishLimit(true);
    manager->Options().SetContinuousReflections(false);
    // clang-format off
    const Bytes stored{
        10, 0, 0, 0,
        0, 0, 0, 0, 0,   3, 0, 0, 0, 1,    9, 0, 0, 0, 0,    5, 0, 0, 0, 0,   4, 0, 0, 0, 0,
        11, 0, 0, 0, 0,  13, 0, 0, 0, 0,   2, 0, 0, 0, 0,    7, 0, 0, 0, 0,   14, 0, 0, 0, 1,
        5, 0, 0, 0,
        0, 0, 0, 0, 0, 0, 0x80, 0x3f,   1, 0, 0, 0, 0, 0, 0x80, 0x3f,   2, 0, 0, 0, 0, 0, 0x80, 0x3f,
        3, 0, 0, 0, 0, 0, 0, 0x3f,      4, 0, 0, 0, 0, 0, 0x80, 0x3f,
        3, 0, 0, 0,
        0, 0, 0, 0, 2, 0, 0, 0,   1, 0, 0, 0, 4, 0, 0, 0,   2, 0, 0, 0, 8, 0, 0, 0};
    // clang-format on
    EXPECT_EQ(Options().ExportState(), stored);
}

TEST_F(SceneOptionsTest, OldAndStrayValues) {
    // The switch of shading, and one that is never stored.
    Options().ImportState({2, 0, 0, 0, 10, 0, 0, 0, 1, 6, 0, 0, 0, 1}, 1);
    // The bytes hold two toggles, 10 and 6, both on, and end without levels or choices. Number 10
    // turns into a shading mode, while number 6 switches nothing on.
    EXPECT_EQ(Graphics().shadingMode, ShadingMode::Simple);
    EXPECT_FALSE(Graphics().creatureSelfCollision);
    EXPECT_TRUE(Options().TakeContentRefresh());

    // A mode of vertical sync that is no choice shows as off, and is stored as a choice that changes nothing.
    manager->Options().SetVSyncMode(7);
    // Exported at mode 7 and imported at mode 2, the state must leave 2 in place, though the entry
    // showed off.
    auto sync = Options().FindChoiceOption(WorldChoiceOption::VerticalSync);
    EXPECT_EQ(sync->Current(), sync->FindChoice(WorldChoice::SyncOff));
    const auto stored = Options().ExportState();
    manager->Options().SetVSyncMode(2);
    Options().ImportState(stored, 14);
    EXPECT_EQ(Graphics().vSyncMode, 2);
    EXPECT_FALSE(Options().TakeContentRefresh());

    // A copy, since a reference would compare the values with themselves after the import.
    const auto before = Graphics();
    Options().ImportState({}, SaveVersion);
    EXPECT_EQ(Graphics(), before);
    EXPECT_TRUE(Options().TakeContentRefresh());
}

TEST_F(SceneOptionsTest, LoadedOptionsOutlastTheDefaultsOfAFirstRun) {
    // Both marks are cleared before the import, so that the new game still has its defaults to
    // apply and could overwrite what was loaded.
    manager->Options().SetOptionsInitialised(false);
    manager->Audio().SetAudioDefaultsApplied(false);
    // One toggle, number 3 off, and one level, number 1 at 0.5. Haze and the master level aren't
    // in the bytes, so they show what the game has without a stored value.
    Options().ImportState({1, 0, 0, 0, 3, 0, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0x3f}, SaveVersion);
    Games().NewGame(OpeningScreen::Skip);
    EXPECT_FALSE(Graphics().bloom);
    EXPECT_TRUE(Graphics().haze);
    EXPECT_EQ(Audio().musicLevel, 0.5f);
    EXPECT_EQ(Audio().masterLevel, 1);
}

}
}
