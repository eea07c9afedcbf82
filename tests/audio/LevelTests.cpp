/*
 * Plays steady loops through a manager and compares the level heard with a product worked out by
 * hand. Voice, group, bus and master volumes multiply, mutes and solos decide which groups take
 * part, and a change must reach a voice that is already playing. The later tests store choices
 * through AudioPrefs, then build a new manager from the preferences file to see what comes back. A
 * manager sleeps until Wake, so whatever start-up should find is set up before that call.
 */
#include "audio/mixing/AudioPrefs.h"
#include "audio/mixing/MuteAndSolo.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "support/AudioFixture.h"

namespace game {
namespace {

using LevelTest = AudioFixture;

TEST_F(LevelTest, TheLevelIsTheProductOfVoiceGroupBusMasterAndRequest) {
    auto group = AddGroup("Hum", {.busIndex = AddBus("Loops", 0.9f), .volume = 0.7f});
    SoundObjects::CreateVoice(*group, "Hum", {.clip = Steady(), .volume = 0.8f, .loop = true});
    manager->settings.masterVolume = 0.6f;
    Wake();
    StartVoice("Hum", 0, 0.5f);
    // All five factors differ from 1, so leaving one out would show: together they give 0.1512.
    // The tolerance covers float rounding, as factors such as 0.8 aren't exact in binary.
    EXPECT_NEAR(Heard(), 0.8 * 0.7 * 0.9 * 0.6 * 0.5, 1e-6);

    // The group is found without regard to case, and the playing voice takes on the new volume
    // without a restart.
    manager->Levels().SetGroupVolume("hum", 0.3f);
    EXPECT_NEAR(Heard(), 0.8 * 0.3 * 0.9 * 0.6 * 0.5, 1e-6);
    manager->Buses().SetBusVolumeByName("Loops", 0.4f);
    EXPECT_NEAR(Heard(), 0.8 * 0.3 * 0.4 * 0.6 * 0.5, 1e-6);
    manager->Levels().SetMasterVolume(1);
    EXPECT_NEAR(Heard(), 0.8 * 0.3 * 0.4 * 0.5, 1e-6);
    EXPECT_EQ(Errors() + Warnings(), 0);
}

// The offset is added to the source's own 0.5 or replaces it, and the group's 0.5 scales the
// result: (0.5 + 0.25) * 0.5 is 0.375, and with Replace 0.25 * 0.5 is 0.125.
TEST_F(LevelTest, ARandomVolumeIsScaledLikeTheVoicesOwn) {
    auto voice = AddLoop("Hum", 1, {.volume = 0.5f});
    voice->GetAudioSource().SetVolume(0.5f);
    voice->useRandomVolume = true;
    Wake();
    // The entry exists only once Wake has registered the group.
    manager->Groups().GetGroupEntry("Hum")->voices[0].randomVolumeOffset = 0.25f;
    StartVoice("Hum");
    EXPECT_EQ(Heard(), 0.375f);

    // Going down to 0 and back shows that the level is worked out from its factors each time.
    // Scaling the last level would leave it at 0.
    manager->Levels().SetMasterVolume(0);
    EXPECT_EQ(Heard(), 0);
    voice->randomVolumeMode = RandomValueMode::Replace;
    manager->Levels().SetMasterVolume(1);
    EXPECT_EQ(Heard(), 0.125f);
}

TEST_F(LevelTest, MuteAndSoloDecideWhatIsHeard) {
    // each group adds one bit to the mix
    constexpr float Knock = 0.5f;
    constexpr float Splash = 0.25f;
    constexpr float Hum = 0.125f;
    constexpr float All = Knock + Splash + Hum;
    auto effects = AddBus("Effects");
    AddLoop("Knock", Knock, {.busIndex = effects});
    AddLoop("Splash", Splash, {.busIndex = effects});
    AddLoop("Hum", Hum);
    Wake();
    for (auto name : {"Knock", "Splash", "Hum"}) StartVoice(name);

    auto& muting = manager->Muting();
    auto& buses = manager->Buses();
    // Each step starts from the state the one before it left, so a row can't be moved or removed
    // alone. Knock, for example, is muted in the first row and stays so through the solos of the
    // other groups, which is why refreshing the deferred rule gives Splash + Hum and not All.
    struct Step {
        const char* what;
        std::function<void()> act;
        float heard;
    };
    // clang-format off
    const Step steps[] = {
        {"a muted group",                 [&] { muting.MuteGroup("Knock"); },                      Splash + Hum},
        {"a solo",                        [&] { muting.SoloGroup("Hum"); },                        Hum},
        {"a second solo",                 [&] { muting.SoloGroup("Splash"); },                     Splash + Hum},
        {"muting ends a solo",            [&] { muting.MuteGroup("Splash"); },                     Hum},
        {"unmuted outside the solo",      [&] { muting.UnmuteGroup("Splash"); },                   Hum},
        {"the rule deferred",             [&] { muting.UnsoloGroup("Hum", SoloRule::Defer); },     Hum},
        {"a mute outlasts the solo",      [&] { muting.RefreshMuteSolo(); },                       Splash + Hum},
        {"soloing ends a mute",           [&] { muting.SoloGroup("Knock"); },                      Knock},
        {"a soloed bus",                  [&] { muting.SoloBus("Effects"); },                      Knock + Splash},
        {"muting ends a bus's solo",      [&] { muting.MuteBus("Effects"); },                      Hum},
        {"soloing ends a bus's mute",     [&] { muting.SoloBus("Effects"); },                      Knock + Splash},
        {"routed to a soloed bus",        [&] { buses.AssignGroupToBus("Hum", "Effects"); },       All},
        {"routed away, still soloed",     [&] { buses.AssignGroupToBus("Hum", std::nullopt); },    All},
        {"the bus's solo ends",           [&] { muting.UnsoloBus("Effects"); },                    Hum},
        {"the master muted",              [&] { manager->Levels().SetMasterMuted(true); },         0},
        {"the solo is gone afterwards",   [&] { manager->Levels().SetMasterMuted(false); },        All},
        {"toggled off",                   [&] { muting.ToggleBusMute("Effects"); },                Hum},
        {"routed to a muted bus",         [&] { buses.AssignGroupToBus("Hum", "Effects"); },       0},
        {"toggled on",                    [&] { muting.ToggleBusMute("Effects"); },                All},
        {"a muted bus",                   [&] { muting.MuteBus("Effects"); },                      0},
        {"deleting it ends its mute",     [&] { buses.DeleteBus("Effects"); },                     All},
    };
    // clang-format on
    for (auto& step : steps) {
        step.act();
        // The first frame after a change is thrown away. The second must be at the new level in
        // every sample.
        Listen(1);
        EXPECT_THAT(Listen(1).left, testing::Each(step.heard)) << step.what;
    }
    EXPECT_EQ(Errors() + Warnings(), 0);
}

// Three states have to change together: the master's mute, the one for playlists and the player's
// own. The player has no songs here, so Heard measures the loop alone and the music is checked by
// its flags.
TEST_F(LevelTest, MutingEverythingReachesTheMusic) {
    auto object = New<engine::GameObject>("Music");
    for (int i = 0; i < 2; ++i) object->AddComponent<engine::AudioSource>()->playOnAwake = false;
    auto player = object->AddComponent<MusicPlaylistPlayer>();
    AddLoop("Hum");
    Wake();
    StartVoice("Hum");

    manager->Muting().MuteEverything();
    EXPECT_EQ(Heard(), 0);
    EXPECT_TRUE(player->isMuted && manager->Levels().ArePlaylistsMuted() && manager->Levels().IsMasterMuted());
    manager->Muting().UnmuteEverything();
    EXPECT_EQ(Heard(), 1);
    EXPECT_FALSE(player->isMuted || manager->Levels().ArePlaylistsMuted() || manager->Levels().IsMasterMuted());
}

struct SavedLevelTest : AudioFixture {
    /// Replaces the manager by a new one that knows only what the preferences file holds.
    void StartAnew() {
        // Clearing the values in memory between saving and loading ensures that only what reached
        // the file comes back. If saving fails, the ASSERT leaves this method but not the test
        // that called it.
        ASSERT_TRUE(world.playerPrefs.Save());
        world.playerPrefs.DeleteAll();
        world.playerPrefs.Load();
        // The old manager must be gone before the new one wakes, or the new one would remove
        // itself as a duplicate.
        engine::Object::DestroyImmediate(&manager->GetGameObject());
        manager = SleepingManager();
        AddLoop("Hum", 1, {.busIndex = AddBus("Loops")});
        Wake();
        StartVoice("Hum");
    }
};

TEST_F(SavedLevelTest, SavedChoicesApplyAtOnceAndComeBack) {
    StartAnew();
    EXPECT_EQ(Heard(), 1);
    EXPECT_EQ(AudioPrefs::GetSavedBusNames(), ";");

    AudioPrefs::SaveMasterVolume(0.5f);
    AudioPrefs::SaveBusVolume("Loops", 0.1f);
    // Saving again replaces the value and doesn't list the bus a second time. The product is then
    // 0.5 * 0.25 * 0.75, or 0.09375.
    AudioPrefs::SaveBusVolume("Loops", 0.25f);
    // No bus has this name yet. The value waits in the preferences until CreateBus picks it up
    // below.
    AudioPrefs::SaveBusVolume("Later", 0.3f);
    AudioPrefs::SaveGroupVolume("hum", 0.75f);
    AudioPrefs::SavePlaylistMasterVolume(0.2f);
    AudioPrefs::SavePlaylistsMuted(true);
    EXPECT_EQ(Heard(), 0.5f * 0.25f * 0.75f);

    StartAnew();
    EXPECT_EQ(Heard(), 0.5f * 0.25f * 0.75f);
    EXPECT_EQ(manager->Levels().GetPlaylistMasterVolume(), 0.2f);
    EXPECT_TRUE(manager->Levels().ArePlaylistsMuted());
    // Saved volumes change the live levels only, so the defaults of group and bus are still 1.
    EXPECT_EQ(manager->Groups().FindSoundGroup("Hum")->defaultVolume, 1);
    EXPECT_EQ(manager->Buses().FindBus("Loops")->initialVolume, 1);
    EXPECT_EQ(AudioPrefs::GetSavedBusNames(), ";Loops;Later;");
    EXPECT_EQ(AudioPrefs::GetSavedGroupNames(), ";Hum;");
    manager->Buses().CreateBus("Later");
    EXPECT_EQ(manager->Buses().FindBus("Later")->volume, 0.3f);

    AudioPrefs::SaveMasterMuted(true);
    StartAnew();
    EXPECT_EQ(Heard(), 0);
    // An empty optional takes a saved choice back. The next start is unmuted at full master
    // volume, while the bus and group volumes are still applied.
    AudioPrefs::SaveMasterMuted(std::nullopt);
    AudioPrefs::SaveMasterVolume(std::nullopt);
    StartAnew();
    EXPECT_EQ(Heard(), 0.25f * 0.75f);
}

TEST_F(SavedLevelTest, ADamagedVolumeIsBroughtIntoRange) {
    // NaN needs a rule of its own, because it compares false with both ends of the range. It
    // counts as full volume here, like the values above 1.
    const std::pair<float, float> cases[] = {{NAN, 1}, {INFINITY, 1}, {7, 1}, {-0.5f, 0}, {-INFINITY, 0}};
    for (auto [stored, volume] : cases) {
        for (auto key : {"Audio.MasterVolume", "Audio.PlaylistVolume", "Audio.BusVolume.Loops", "Audio.GroupVolume.Hum"})
            world.playerPrefs.SetFloat(key, stored);
        StartAnew();
        // Fetched anew in each round, since StartAnew destroys the manager that the last reference
        // belonged to.
        auto& levels = manager->Levels();
        std::vector volumes{levels.GetMasterVolume(), levels.GetPlaylistMasterVolume(), levels.GetGroupVolume("Hum"),
                            manager->Buses().FindBus("Loops")->volume};
        EXPECT_THAT(volumes, testing::Each(volume)) << stored;
    }
    // The last round left minus infinity under this key, which reads as 0. The 1 therefore shows
    // that the text has replaced it and that text falls back to full volume.
    world.playerPrefs.SetString("Audio.MasterVolume", "loud");
    EXPECT_EQ(AudioPrefs::GetSavedMasterVolume(), 1);
    EXPECT_EQ(Errors(), 0);
}

}
}
