/*
 * Runs trigger actions in a scene of steady loops and judges them by the mix that comes out. The
 * voices and songs hold distinct powers of two as their levels, so the sum tells which of them
 * sound and how loud: 159 is everything that plays at the start, and 156 is the same without 1 and
 * 2. The tables pair a list of actions with the sum expected after it, and Run sends the list
 * through the trigger's gate. Separate tests cover pitch, blended mixer snapshots and logged
 * errors.
 */
#include "PlayingTest.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/music/PlaylistControl.h"
#include "audio/music/PlaylistLibrary.h"
#include "audio/triggers/AudioEventTrigger.h"

namespace game {
namespace {

using enum ActionCategory;
using Group = GroupCommand;
using Bus = BusCommand;
using Music = PlaylistCommand;
using Global = GlobalCommand;
using Settings = SettingsCommand;

/// Everything loops. "Fin" and "Gill" are on a bus. The voices 1, 4 and 8 play at the trigger's object, 2 and 16 elsewhere; "Splash" is silent.
/// The music plays the song "Reef".
struct TriggerActionTest : PlayingTest {
    static constexpr int Fin = 1 + 2;
    static constexpr int Gill = 4;
    static constexpr int Hum = 8 + 16;
    static constexpr int Body = Fin + Gill;
    static constexpr int Own = 1 + 4 + 8;
    static constexpr int Sounds = Body + Hum;
    // The group's second voice has the level 64, so the next free power of two for a song is 128.
    static constexpr int Splash = 32;
    static constexpr int Reef = 128;
    static constexpr int Tide = 256;
    static constexpr int Moon = 512;
    static constexpr int All = Sounds + Reef;

    TriggerActionTest() {
        // Songs change without a crossfade, so after a change the sum holds just the new song.
        manager->settings.defaultCrossFadeTime = 0;
        manager->settings.keepResourceClipsOnPause = true;
        auto bus = AddBus("Body");
        auto quiet = AddBus("Quiet", 0.5f);
        AddLoops("Fin", {1, 2}, {.busIndex = bus});
        AddLoops("Gill", {Gill}, {.busIndex = bus});
        AddLoops("Hum", {8, 16});
        AddLoops("Splash", {Splash, 2 * Splash});
        // Steady clips sound alike at any pitch; this tone makes pitch changes measurable. It is
        // silent until a test plays it.
        SoundObjects::CreateVoice(*AddGroup("Tone", {.busIndex = quiet}), "Tone", {.clip = Tone(400), .loop = true});
        AddPlaylist("Day", {{"Reef", Reef}, {"Tide", Tide}});
        AddPlaylist("Night", {{"Moon", Moon}});
        manager->Events().CreateCustomEvent("Feed");
        Wake();

        auto player = New<engine::GameObject>("Music");
        for (int i = 0; i < 2; ++i) player->AddComponent<engine::AudioSource>()->playOnAwake = false;
        player->AddComponent<MusicPlaylistPlayer>(MusicPlayerSettings{.playlistName = "Day"});
        auto& own = trigger->GetTransform();
        sounds.PlaySoundFollowing("Fin", own, {.variationName = "1"});
        sounds.PlaySoundFollowing("Fin", ObjectAt(1), {.variationName = "2"});
        sounds.PlaySoundAtTransform("Gill", own);
        sounds.PlaySoundAtTransform("Hum", own, {.variationName = "8"});
        Play("Hum", {.variationName = "16"});
        // Checks the starting mix before any action runs, so a wrong sum later is the action's
        // doing. A fatal ASSERT can't be used in a constructor.
        EXPECT_EQ(Listen(4).left.back(), All);
    }
    void AddPlaylist(std::string name, std::initializer_list<std::pair<const char*, int>> songs) {
        manager->Playlists().CreatePlaylist(New<Playlist>(name));
        // A song lasts six frames, well within the 16 that Run waits, so one that stops looping
        // gives way to the next before the level is read.
        for (auto& [song, value] : songs)
            manager->Playlists().AddSongToPlaylist(name, Steady(float(value), 6 * FrameSamples), true, 1, 1, song);
    }
    /// Runs the actions one after another, and returns what is heard soon after the last.
    float Run(const std::vector<TriggerAction>& actions) {
        float heard = 0;
        for (auto& action : actions) {
            TriggerEventRecord record{.actions = {action}};
            EXPECT_TRUE(trigger->PassGate(record, TriggerEventKind::Enable));
            // The last sample of 16 frames is read, by which time a fade of 0.2 seconds must be
            // over. Listening after each action lets it take full effect before the next one
            // starts.
            heard = Listen(16).left.back();
        }
        return heard;
    }

    // Members are initialised before the constructor's body runs, and that body places voices at
    // this trigger's transform.
    Ref<AudioEventTrigger> trigger = Add<AudioEventTrigger>();
};

struct ActionCase {
    std::vector<TriggerAction> actions;
    float heard;
};
// GoogleTest builds a new fixture for each row, so a case starts from the full mix and needn't
// undo anything.
struct TriggerActionTable : TriggerActionTest, testing::WithParamInterface<ActionCase> {};

TEST_P(TriggerActionTable, IsHeardInTheMix) {
    EXPECT_FLOAT_EQ(Run(GetParam().actions), GetParam().heard);
    EXPECT_EQ(Errors() + Warnings(), 0);
}

// Fills in the category, command and group over a given action. Passing an action replaces the
// whole default, so a case that fades must name fadeSeconds again, as the FadeVolume cases do.
TriggerAction On(GroupCommand command, std::string group, TriggerAction action = {.fadeSeconds = 0.2f}) {
    action.category = GroupOp;
    action.groupCommand = command;
    action.groupName = std::move(group);
    return action;
}
TriggerAction OnBody(BusCommand command, TriggerAction action = {.fadeSeconds = 0.2f}) {
    action.category = BusOp;
    action.busCommand = command;
    action.busName = "Body";
    return action;
}
// No player is named by default; with one player in the scene, the command still reaches it.
TriggerAction OnMusic(PlaylistCommand command, TriggerAction action = {.fadeSeconds = 0.2f}) {
    action.category = PlaylistOp;
    action.playlistCommand = command;
    return action;
}
TriggerAction OnAll(GlobalCommand command, float volume = 1) { return {.category = GlobalOp, .globalCommand = command, .volume = volume}; }
// The volume is set here, so the saved value is 0.5 whatever the given action holds.
TriggerAction Save(SettingsCommand command, TriggerAction action = {}) {
    action.category = SettingsOp;
    action.savedSettingsCommand = command;
    action.volume = 0.5f;
    return action;
}

using T = TriggerActionTest;
// clang-format off
const ActionCase SoundCases[] = {
    {{{.groupName = "Splash"}},                             T::All + T::Splash},
    {{{.groupName = "Splash", .variationName = "64"}},      T::All + 2 * T::Splash},
    {{{.groupName = "Splash", .volume = 0.5f}},             T::All + T::Splash / 2.0f},
    {{{.groupName = "Splash", .delaySeconds = 1}},          T::All},
    {{{}},                                                  T::All},
};
// Fading Fin to 0.5 gives 159 - 3 / 2 = 157.5; stopWhenFaded then takes all of it away, and
// restoreWhenFaded brings it back. The OfTransform commands for one group touch voice 1 alone,
// giving 158, and allGroups doesn't widen that. A stopped Splash goes on in its cycle with 64,
// unless RefillVariationCycle makes it begin again at 32. Taking Fin off its bus leaves only 4 for
// the bus to stop, so 155. PlayOnce does nothing while its group sounds, hence 32 and not 96. Solo
// silences the other groups but not the music: 3 + 128 = 131.
const ActionCase GroupCases[] = {
    {{On(Group::FadeVolume, "Fin", {.targetVolume = 0.5f, .fadeSeconds = 0.2f})},                            T::All - T::Fin / 2.0f},
    {{On(Group::FadeVolume, "Fin", {.targetVolume = 0.5f, .fadeSeconds = 0.2f, .stopWhenFaded = true})},     T::All - T::Fin},
    {{On(Group::FadeVolume, "Fin", {.targetVolume = 0.5f, .fadeSeconds = 0.2f, .restoreWhenFaded = true})},  T::All},
    {{On(Group::FadeOut, "Fin")},                                          T::All - T::Fin},
    {{On(Group::Mute, "Fin")},                                             T::All - T::Fin},
    {{On(Group::Mute, "Fin"), On(Group::Unmute, "Fin")},                   T::All},
    {{On(Group::Pause, "Fin")},                                            T::All - T::Fin},
    {{On(Group::Pause, "Fin"), On(Group::Unpause, "Fin")},                 T::All},
    {{On(Group::Solo, "Fin")},                                             T::Fin + T::Reef},
    {{On(Group::Solo, "Fin"), On(Group::Unsolo, "Fin")},                   T::All},
    {{On(Group::Stop, "Fin")},                                             T::All - T::Fin},
    {{On(Group::Stop, "", {.allGroups = true})},                           T::Reef},
    {{On(Group::StopAllOfTransform, "")},                                  T::All - T::Own},
    {{On(Group::PauseAllOfTransform, "")},                                 T::All - T::Own},
    {{On(Group::PauseAllOfTransform, ""), On(Group::UnpauseAllOfTransform, "")},       T::All},
    {{On(Group::FadeOutAllOfTransform, "")},                               T::All - T::Own},
    {{On(Group::StopOfTransform, "Fin")},                                  T::All - 1},
    {{On(Group::StopOfTransform, "Fin", {.allGroups = true})},             T::All - 1},
    {{On(Group::PauseOfTransform, "Fin")},                                 T::All - 1},
    {{On(Group::PauseOfTransform, "Fin"), On(Group::UnpauseOfTransform, "Fin")},       T::All},
    {{On(Group::FadeOutOfTransform, "Fin")},                               T::All - 1},
    {{{.groupName = "Splash"}, On(Group::Stop, "Splash"), {.groupName = "Splash"}},    T::All + 2 * T::Splash},
    {{{.groupName = "Splash"}, On(Group::Stop, "Splash"), On(Group::RefillVariationCycle, "Splash"), {.groupName = "Splash"}},  T::All + T::Splash},
    {{On(Group::AssignToBus, "Fin", {.busName = "Quiet"})},                T::All - T::Fin / 2.0f},
    {{On(Group::AssignToBus, "Fin", {.busName = std::string(AudioNames::None)}), OnBody(Bus::Stop)},                            T::All - T::Gill},
    {{On(Group::TogglePlaying, "Fin")},                                    T::All - T::Fin},
    {{On(Group::TogglePlaying, "Splash")},                                 T::All + T::Splash},
    {{On(Group::PlayOnce, "Gill")},                                        T::All},
    {{On(Group::PlayOnce, "Splash"), On(Group::PlayOnce, "Splash")},       T::All + T::Splash},
    {{On(Group::StopOlderThan, "Fin", {.ageSeconds = 9})},                 T::All},
    {{On(Group::StopOlderThan, "Fin", {.ageSeconds = 0})},                 T::All - T::Fin},
    {{On(Group::FadeOutOlderThan, "Fin", {.fadeSeconds = 0.2f, .ageSeconds = 0})},     T::All - T::Fin},
};
// The bus carries 1, 2 and 4, so at half level the mix falls by 3.5 to 155.5. At the trigger's
// object it has 1 and 4, which leaves 154. With allBuses the sum is the same as for Body alone,
// since nothing plays on Quiet and Hum is on no bus. Solo keeps 7 + 128 = 135, as the music stands
// outside the buses.
const ActionCase BusCases[] = {
    {{OnBody(Bus::FadeVolume, {.targetVolume = 0.5f, .fadeSeconds = 0.2f})},  T::All - T::Body / 2.0f},
    {{OnBody(Bus::Mute)},                                              T::All - T::Body},
    {{OnBody(Bus::Mute), OnBody(Bus::Unmute)},                         T::All},
    {{OnBody(Bus::ToggleMute)},                                        T::All - T::Body},
    {{OnBody(Bus::Pause)},                                             T::All - T::Body},
    {{OnBody(Bus::Pause), OnBody(Bus::Unpause)},                       T::All},
    {{OnBody(Bus::Solo)},                                              T::Body + T::Reef},
    {{OnBody(Bus::Solo), OnBody(Bus::Unsolo)},                         T::All},
    {{OnBody(Bus::Stop)},                                              T::All - T::Body},
    {{OnBody(Bus::Stop, {.allBuses = true})},                          T::All - T::Body},
    {{OnBody(Bus::StopOfTransform)},                                   T::All - 1 - T::Gill},
    {{OnBody(Bus::PauseOfTransform)},                                  T::All - 1 - T::Gill},
    {{OnBody(Bus::PauseOfTransform), OnBody(Bus::UnpauseOfTransform)}, T::All},
    {{OnBody(Bus::StopOlderThan, {.ageSeconds = 0})},                  T::All - T::Body},
    {{OnBody(Bus::FadeOutOlderThan, {.fadeSeconds = 0.2f, .ageSeconds = 0})}, T::All - T::Body},
};
// The sounds make up 31, so Moon gives 543, and Reef at half level 95. Night has a single song,
// which makes the random choice predictable. Queued or next, Tide replaces Reef although Reef
// loops. The player name None does nothing and logs nothing, while allPlaylists overrides even an
// unknown player name. StopAfterCurrentSong needs the second action, because a looping song
// doesn't end by itself.
const ActionCase MusicCases[] = {
    {{OnMusic(Music::Change, {.playlistName = "Night"})},              T::Sounds + T::Moon},
    {{OnMusic(Music::ChangeAndPlay, {.playlistName = "Night"})},       T::Sounds + T::Moon},
    {{OnMusic(Music::FadeToVolume, {.targetVolume = 0.5f, .fadeSeconds = 0.2f})},  T::Sounds + T::Reef / 2.0f},
    {{OnMusic(Music::PlaySong, {.playerName = "Music", .songName = "Tide"})},      T::Sounds + T::Tide},
    {{OnMusic(Music::QueueSong, {.songName = "Tide"})},                T::Sounds + T::Tide},
    {{OnMusic(Music::PlayNextSong)},                                   T::Sounds + T::Tide},
    {{OnMusic(Music::PlayNextSong), OnMusic(Music::Restart)},          T::Sounds + T::Reef},
    {{OnMusic(Music::Change, {.playlistName = "Night"}), OnMusic(Music::Stop), OnMusic(Music::PlayRandomSong)},  T::Sounds + T::Moon},
    {{OnMusic(Music::Pause)},                                          T::Sounds},
    {{OnMusic(Music::Pause), OnMusic(Music::Unpause)},                 T::All},
    {{OnMusic(Music::Stop)},                                           T::Sounds},
    {{OnMusic(Music::Stop, {.playerName = "Nobody", .allPlaylists = true})},       T::Sounds},
    {{OnMusic(Music::Stop, {.playerName = std::string(AudioNames::None)})},        T::All},
    {{OnMusic(Music::Mute)},                                           T::Sounds},
    {{OnMusic(Music::Mute), OnMusic(Music::Unmute)},                   T::All},
    {{OnMusic(Music::ToggleMute)},                                     T::Sounds},
    {{OnMusic(Music::EndCurrentSongLoop)},                             T::Sounds + T::Tide},
    {{OnMusic(Music::StopAfterCurrentSong), OnMusic(Music::EndCurrentSongLoop)},   T::Sounds},
};
// The master volume and its mute act on the groups alone: half gives 159 - 31 / 2 = 143.5, and
// muting leaves the music's 128. The playlist master volume halves Reef instead, giving 95. Saved
// settings take effect at once, so they are heard in the same mix. Toggling twice has to end where
// it began.
const ActionCase GlobalCases[] = {
    {{OnAll(Global::PauseAllGroups)},                                  T::Reef},
    {{OnAll(Global::PauseAllGroups), OnAll(Global::UnpauseAllGroups)}, T::All},
    {{OnAll(Global::StopAllGroups)},                                   T::Reef},
    {{OnAll(Global::StopEverything)},                                  0},
    {{OnAll(Global::PauseEverything)},                                 0},
    {{OnAll(Global::PauseEverything), OnAll(Global::UnpauseEverything)},           T::All},
    {{OnAll(Global::MuteEverything)},                                  0},
    {{OnAll(Global::MuteEverything), OnAll(Global::UnmuteEverything)}, T::All},
    {{OnAll(Global::SetMasterVolume, 0.5f)},                           T::All - T::Sounds / 2.0f},
    {{OnAll(Global::SetPlaylistMasterVolume, 0.5f)},                   T::All - T::Reef / 2.0f},
    {{OnAll(Global::PauseListener)},                                   0},
    {{OnAll(Global::PauseListener), OnAll(Global::UnpauseListener)},   T::All},
    {{Save(Settings::SaveBusVolume, {.busName = "Body"})},             T::All - T::Body / 2.0f},
    {{Save(Settings::SaveBusVolume, {.allBuses = true})},              T::All - T::Body / 2.0f},
    {{Save(Settings::SaveGroupVolume, {.groupName = "Fin"})},          T::All - T::Fin / 2.0f},
    {{Save(Settings::SaveGroupVolume, {.allGroups = true})},           T::All - T::Sounds / 2.0f},
    {{Save(Settings::SaveMasterVolume)},                               T::All - T::Sounds / 2.0f},
    {{Save(Settings::SavePlaylistMasterVolume)},                       T::All - T::Reef / 2.0f},
    {{Save(Settings::ToggleMasterMuted)},                              T::Reef},
    {{Save(Settings::ToggleMasterMuted), Save(Settings::ToggleMasterMuted)},       T::All},
    {{Save(Settings::TogglePlaylistsMuted)},                           T::Sounds},
};
// clang-format on
INSTANTIATE_TEST_SUITE_P(Sound, TriggerActionTable, testing::ValuesIn(SoundCases));
// The prefix and the row's index name a test, such as Group/TriggerActionTable.IsHeardInTheMix/0
// for the first row, so inserting a row renumbers those after it.
INSTANTIATE_TEST_SUITE_P(Group, TriggerActionTable, testing::ValuesIn(GroupCases));
INSTANTIATE_TEST_SUITE_P(Bus, TriggerActionTable, testing::ValuesIn(BusCases));
INSTANTIATE_TEST_SUITE_P(Music, TriggerActionTable, testing::ValuesIn(MusicCases));
INSTANTIATE_TEST_SUITE_P(Global, TriggerActionTable, testing::ValuesIn(GlobalCases));

// Changes are added to the pitch instead of multiplying it: 0.5 on the bus gives 400 * (1 + 0.5) =
// 600 Hz, and -0.5 on the group gives 200. SetPitch is absolute, so 2 gives 800.
TEST_F(TriggerActionTest, PitchesAreSetAndGlide) {
    struct Case {
        std::vector<TriggerAction> actions;
        double hertz;
    };
    const TriggerAction play{.groupName = "Tone"};
    // clang-format off
    const Case cases[] = {
        {{play},                                                                                                     400},
        {{{.groupName = "Tone", .pitch = 0.5f}},                                                                     200},
        {{{.groupName = "Tone", .pitchChange = 1, .pitchChangeSeconds = 0.2f}},                                      800},
        {{play, On(Group::GlidePitch, "Tone", {.pitchChange = -0.5f, .pitchChangeSeconds = 0.2f})},                  200},
        {{play, {.category = BusOp, .busCommand = Bus::GlidePitch, .busName = "Quiet", .pitchChange = 0.5f, .pitchChangeSeconds = 0.2f}},  600},
        {{play, {.category = BusOp, .busCommand = Bus::SetPitch, .busName = "Quiet", .pitch = 2}},                   800},
    };
    // clang-format on
    for (auto& [actions, hertz] : cases) {
        // Silences the steady loops and the last case's tone, which would spoil the measured
        // frequency.
        control.StopEverything();
        Run(actions);
        EXPECT_NEAR(Listen(64).left.Frequency(), hertz, 3);
    }
}

// On gives the Stop action a fade time of 0.2 seconds, yet it reports no fade: the command
// decides, not the value.
TEST(TriggerActionFacts, OnlyFadesUseTheFadeTime) {
    EXPECT_TRUE(On(Group::FadeOutOfTransform, "Fin").UsesFade());
    EXPECT_TRUE(OnBody(Bus::FadeVolume).UsesFade());
    EXPECT_TRUE(OnMusic(Music::FadeToVolume).UsesFade());
    EXPECT_FALSE(On(Group::Stop, "Fin").UsesFade());
    EXPECT_FALSE(TriggerAction{}.UsesFade());
}

TEST_F(TriggerActionTest, SnapshotsOfOneMixerAreBlended) {
    auto mixer = New<engine::AudioMixer>();
    auto output = New<engine::AudioMixerGroup>("Body", mixer);
    // Routes the bus through the mixer group, so a snapshot's level for that group scales the 1 +
    // 2 + 4 of Body.
    manager->Buses().SetBusOutput("Body", output);
    auto calm = New<engine::AudioMixerSnapshot>("Calm", mixer, std::vector<engine::AudioMixerSnapshot::Entry>{{output, 0.5f}});
    auto still = New<engine::AudioMixerSnapshot>("Still", mixer, std::vector<engine::AudioMixerSnapshot::Entry>{{output, 0}});
    auto foreign = New<engine::AudioMixerSnapshot>("Foreign", New<engine::AudioMixer>(), std::vector<engine::AudioMixerSnapshot::Entry>());
    auto blend = [&](std::vector<WeightedSnapshot> snapshots) {
        return Run({{.category = SnapshotOp, .weightedSnapshots = std::move(snapshots), .snapshotSeconds = 0.2f}});
    };
    EXPECT_EQ(blend({{calm}}), All - Body / 2.0f);
    // Equal weights average the levels: (0.5 + 0) / 2 = 0.25, so three quarters of Body are lost.
    EXPECT_EQ(blend({{calm}, {still}}), All - Body * 0.75f);
    // On unscaled time, a transition goes on even while the game's time is stopped.
    EXPECT_EQ(mixer->updateMode, engine::AudioMixerUpdateMode::UnscaledTime);
    // An entry without a snapshot is skipped silently; a list of nothing else leaves the mix as it
    // was.
    EXPECT_EQ(blend({{}}), All - Body * 0.75f);
    EXPECT_EQ(Errors(), 0);
    // Still alone takes effect, with its level of 0. Foreign belongs to another mixer and is
    // reported, and Calm after it isn't blended in, as that would give 0.25 again.
    EXPECT_EQ(blend({{}, {still}, {foreign}, {calm}}), All - Body);
    EXPECT_EQ(Errors("\"Foreign\""), 1);
}

TEST_F(TriggerActionTest, AnUnknownNameIsLoggedAndTheNextActionRuns) {
    const TriggerAction faulty[] = {
        On(Group::StopOlderThan, "Nobody"),
        On(Group::AssignToBus, "Fin", {.busName = "Nobody"}),
        {.category = BusOp, .busCommand = Bus::Stop, .busName = "Nobody"},
        {.category = EventOp, .customEventName = "Nobody"},
        OnMusic(Music::Stop, {.playerName = "Nobody"}),
        OnMusic(Music::ChangeAndPlay, {.playlistName = "Nobody"}),
        {.groupName = "Nobody"},
    };
    for (auto& action : faulty) {
        SCOPED_TRACE(&action - faulty);
        auto before = Errors() + Warnings();
        TriggerEventRecord record{.actions = {action, {.groupName = "Splash"}}};
        trigger->PassGate(record, TriggerEventKind::Enable);
        // Earlier rounds logged only messages with this name, so the count must be exactly one
        // higher. A stray message without the name would raise the count taken in the next round
        // and fail there.
        EXPECT_EQ(Errors("\"Nobody\"") + Warnings("\"Nobody\""), before + 1);
        EXPECT_EQ(Run({On(Group::Stop, "Splash")}), All);
    }
    // An empty name isn't treated like an unknown one: each of the three commands logs a message
    // of its own kind.
    for (auto command : {Music::Change, Music::PlaySong, Music::QueueSong}) Run({OnMusic(command, {.songName = ""})});
    EXPECT_EQ(Messages("names no"), 3);
}

}
}
