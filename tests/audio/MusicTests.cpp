/*
 * Runs playlists through a music player and compares what is heard, often sample by sample, with
 * tracks worked out beforehand. A test fills a playlist, adds a player that finds it by name, and
 * lets time pass with Listen, whose frames are 750 samples at 48000 a second, so 64 frames make a
 * second. Songs are steady or counting, so a value tells which song is heard or at which position.
 * Runs and Values reduce a track to its changes, while Changes records the player's events.
 * Several tests repeat their steps with and without gapless scheduling.
 */
#include "audio/mixing/MusicDuckGroups.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/music/PlaylistControl.h"
#include "audio/music/PlaylistLibrary.h"
#include "audio/music/SongGapController.h"
#include "audio/playing/SoundPlayer.h"
#include "audio/stock/StockMusic.h"
#include "engine/assets/loading/Resources.h"
#include "support/AudioFixture.h"

namespace game {
namespace {

using testing::Each;
using testing::ElementsAre;
using testing::FloatNear;
using testing::UnorderedElementsAre;

/// The playlist "List" has no cross-fade and no songs yet.
struct MusicTest : AudioFixture {
    static constexpr int Second = engine::AudioSettings::SampleRate;
    /// Ends in the middle of a frame.
    static constexpr int SongSamples = 30011;

    // Collects the events of the players. The handlers are bound in AddPlayer, so a test that
    // wants fresh counts has to replace the object before it adds the next player.
    struct Changes : Shared {
        void OnChanged(const std::string&, const Ref<PlaylistSong>& song) { started.push_back(song->songName); }
        void OnStopped(const std::string&) { ++stopped; }
        void OnLooped(const std::string&) { ++looped; }
        void OnFinished() { ++finished; }

        std::vector<std::string> started;
        int stopped = 0;
        int looped = 0;
        int finished = 0;
    };

    // The members below are initialised before this body runs, so the group Knock already exists
    // when Wake registers the groups.
    MusicTest() {
        manager->settings.defaultCrossFadeTime = 0;
        manager->Playlists().CreatePlaylist(playlist);
        Wake();
    }

    // The song is added by the playlist's name but read back from the member. This works because
    // the manager keeps this very Playlist object and appends to its songs.
    Ref<PlaylistSong> AddSong(std::string name, Ref<engine::AudioClip> clip, float volume = 1) {
        manager->Playlists().AddSongToPlaylist("List", std::move(clip), false, 1, volume, std::move(name));
        return playlist->songs.back();
    }
    /// The songs "1", "2" and so on, each steady at its number.
    void AddNumberedSongs(int count, int samples = SongSamples) {
        for (int i = 1; i <= count; ++i) AddSong(std::to_string(i), Steady(float(i), samples));
    }
    // The clip stays null, as the song is to be loaded by its path. The path is also the song's
    // name, so a test can look for it in the log.
    void AddResourceSong(const std::string& path) {
        auto song = AddSong(path, nullptr);
        song->clipSource = SongClipSource::Resource;
        song->resourcePath = path;
    }
    // Samples that aren't numbers make a clip the player must refuse.
    static Ref<engine::AudioClip> Broken() { return Steady(std::nanf("")); }

    /// The player starts with the next frame.
    Ref<MusicPlaylistPlayer> AddPlayer(MusicPlayerSettings settings = {}, std::string name = "Music") {
        auto object = New<engine::GameObject>(std::move(name));
        // One source can play while the other holds the next song for a cross-fade or a gapless
        // start. Both are in place before the player is added.
        for (int i = 0; i < 2; ++i) object->AddComponent<engine::AudioSource>()->playOnAwake = false;
        settings.playlistName = "List";
        auto player = object->AddComponent<MusicPlaylistPlayer>(std::move(settings));
        player->songChanged.Add(Bind<&Changes::OnChanged>(changes.Get()));
        player->songStopped.Add(Bind<&Changes::OnStopped>(changes.Get()));
        player->songLooped.Add(Bind<&Changes::OnLooped>(changes.Get()));
        player->playlistFinished.Add(Bind<&Changes::OnFinished>(changes.Get()));
        return player;
    }
    void AllowGapless() { manager->settings.allowGaplessScheduling = true; }

    /// The stretches of equal samples: their value and their length.
    static std::vector<std::pair<float, int>> Runs(const Track& track) {
        std::vector<std::pair<float, int>> runs;
        for (auto value : track) {
            // Values are compared exactly: 1, 1, 2 gives the runs (1, 2) and (2, 1).
            if (runs.empty() || runs.back().first != value) runs.emplace_back(value, 0);
            ++runs.back().second;
        }
        return runs;
    }
    static std::vector<float> Values(const Track& track) {
        std::vector<float> values;
        for (auto& run : Runs(track)) values.push_back(run.first);
        return values;
    }
    static Track Joined(std::initializer_list<Track> parts) {
        Track track;
        for (auto& part : parts) track.insert(track.end(), part.begin(), part.end());
        return track;
    }
    /// Prints the first difference instead of both tracks.
    static void ExpectBeginsWith(const Track& expected, const Track& heard) {
        // The heard track may be shorter than the expected one, but not longer. The search stops
        // at the end of the shorter track, so the size is checked before the message may read
        // inExpected, which could otherwise be the end.
        auto [inExpected, inHeard] = std::ranges::mismatch(expected, heard);
        ASSERT_LE(heard.size(), expected.size());
        EXPECT_TRUE(inHeard == heard.end()) << "sample " << inHeard - heard.begin() << " is " << *inHeard << ", not " << *inExpected;
    }

    Ref<Playlist> playlist = New<Playlist>("List");
    Ref<Changes> changes = New<Changes>();
    PlaylistControl& music = manager->Music();
    /// A second of silence, so that only its effect on the music is heard.
    Ref<SoundVoice> knock = SoundObjects::CreateVoice(*AddGroup("Knock"), "Knock", {.clip = Steady(0, 2 * Second), .pitch = 2});
};

TEST_F(MusicTest, GaplessSongsJoinWithoutAMissingOrDoubledSample) {
    AllowGapless();
    AddSong("Plain", Counting(SongSamples));
    auto offset = AddSong("Offset", Counting(Second));
    offset->startOffsetMode = SongStartOffsetMode::Minimum;
    offset->startOffsetMin = 0.25f;
    AddSong("Quiet", Steady(8, SongSamples), 0.5f);
    auto player = AddPlayer();

    // A song of 30011 samples is 40 frames and 11 samples long, so the seams fall inside frames.
    // The offset of a quarter second skips 12000 samples and leaves 36000, and 8 at volume 0.5 is
    // heard as 4. The parts make 126033 samples, enough for the 120000 of 160 frames.
    auto plain = Counted(0, SongSamples, SongSamples);
    ExpectBeginsWith(Joined({plain, Counted(12000, Second, 36000), Track(SongSamples, 4), plain}), Listen(160).left);
    EXPECT_THAT(changes->started, ElementsAre("Plain", "Offset", "Quiet", "Plain"));
    EXPECT_TRUE(player->IsPlayingClip("Plain"));
    EXPECT_EQ(Errors() + Warnings(), 0);
}

TEST_F(MusicTest, APauseLosesNoSampleAndDelaysTheWaitingSong) {
    AllowGapless();
    AddSong("Only", Counting(SongSamples));
    auto player = AddPlayer();
    auto heard = Listen(10).left;
    // At each pause about 30 frames of the song are left. A waiting song that kept its old start
    // time would therefore begin within the 70 frames that must be silent. The parts heard between
    // the pauses add up to 52500 samples and cross one seam.
    for (int frames : {40, 20}) {
        music.PausePlaylist();
        EXPECT_TRUE(Listen(70).left.IsSilent());
        EXPECT_EQ(player->State(), PlayerState::Paused);
        music.UnpausePlaylist();
        heard = Joined({heard, Listen(frames).left});
    }
    auto song = Counted(0, SongSamples, SongSamples);
    ExpectBeginsWith(Joined({song, song}), heard);
    // Resume returns true only if it ended a pause, and the player is already playing here.
    EXPECT_FALSE(player->Resume());

    player->PlayNextSong();
    // No frame has passed since the song was started, so it has to begin at its first sample after
    // the pause.
    player->Pause();
    EXPECT_TRUE(Listen(40).left.IsSilent()) << "a pause at the first sample is no end of the song";
    EXPECT_TRUE(player->Resume());
    ExpectBeginsWith(song, Listen(2).left);
}

TEST_F(MusicTest, GaplessPlayFollowsRequests) {
    AllowGapless();
    AddNumberedSongs(4);
    playlist->songs[1]->loop = true;
    auto player = AddPlayer();
    Listen(2);
    music.PlayNextSong();
    // 100 frames are 75000 samples, in which a song of 30011 starts over twice.
    EXPECT_THAT(Listen(100).left, Each(2));
    EXPECT_EQ(changes->looped, 2);

    music.QueuePlaylistSong("4");
    music.QueuePlaylistSong("1");
    auto runs = Runs(Listen(104).left);
    // A queued song waits for the running pass to end, of which 90033 - 75000 = 15033 samples are
    // left, and then breaks the loop. The queued songs follow in the order of the requests, and
    // the playlist goes on from the last of them, so 2 comes after 1.
    EXPECT_THAT(runs, ElementsAre(std::pair(2, 3 * SongSamples - 100 * FrameSamples), std::pair(4, SongSamples), std::pair(1, SongSamples),
                                  testing::Key(2)));
    // The loop ends, but its current pass is played out before song 3 begins. The stop requested
    // below waits for the end of its song in the same way.
    music.EndCurrentSongLoop();
    EXPECT_THAT(Values(Listen(50).left), ElementsAre(2, 3));
    music.StopAfterCurrentSong();
    EXPECT_THAT(Values(Listen(80).left), ElementsAre(3, 0));
    EXPECT_EQ(player->State(), PlayerState::Stopped);
}

TEST_F(MusicTest, ADriftedScheduleIsCorrectedAfterFiveFrames) {
    AllowGapless();
    manager->settings.verifyScheduledSongs = true;
    AddNumberedSongs(2);
    auto player = AddPlayer();
    Listen(1);
    auto planned = player->IncomingScheduledTime();
    // The jump brings the end of the song closer, to 10011 samples from here, while the next song
    // is still scheduled for the old end.
    player->ActiveSource()->SetTimeSamples(20000);
    Listen(5);
    EXPECT_EQ(player->IncomingScheduledTime(), planned);
    // After the five frames 6261 samples are left, and song 2 must follow them directly. At the
    // old time it would start only after 25511 samples, beyond the 15000 heard here, and silence
    // would come in between.
    EXPECT_THAT(Runs(Listen(20).left), ElementsAre(std::pair(1, SongSamples - 20000 - 5 * FrameSamples), testing::Key(2)));
}

TEST_F(MusicTest, ShufflingPlaysEachSongOnceAndThenEnds) {
    AddNumberedSongs(4);
    for (auto gapless : {false, true}) {
        manager->settings.allowGaplessScheduling = gapless;
        // Replaced before the player is added, so that each round counts from zero.
        changes = New<Changes>();
        // The player of the first round still exists, and a second one of the same name would be
        // removed, so each round has its own name.
        auto player = AddPlayer({.shuffle = true, .repeatPlaylist = false}, gapless ? "Gapless" : "Plain");
        auto heard = Values(Listen(200).left);
        EXPECT_THAT(heard, UnorderedElementsAre(1, 2, 3, 4, 0));
        ASSERT_EQ(changes->started.size(), 4u);
        // Comparing the first four values with the reported songs checks the order of the events
        // and also that the silence comes last.
        for (int i = 0; i < 4; ++i) EXPECT_EQ(changes->started[i], std::to_string(int(heard[i])));
        EXPECT_EQ(changes->stopped, 4);

        // Stopping a song that was asked for by name doesn't finish the playlist a second time.
        player->PlaySongByName("1");
        player->Stop();
        EXPECT_EQ(changes->finished, 1);
    }
}

TEST_F(MusicTest, ACrossFadeIsLinearAndStopsTheOldSong) {
    manager->settings.defaultCrossFadeTime = 0.5f;
    AddSong("Old", Steady(1, 2 * Second));
    AddSong("New", Steady(6, 2 * Second), 0.5f);
    for (auto gapless : {false, true}) {
        manager->settings.allowGaplessScheduling = gapless;
        auto player = AddPlayer({}, gapless ? "Gapless" : "Plain");
        // The fade of half a second begins 32 frames before the end of the 128 frames, at frame
        // 96, so the old song is still alone here.
        EXPECT_THAT(Listen(94).left, Each(1));
        // After 111 frames the fade is at 15/32. It leads from 1 to 6 * 0.5 = 3, which gives about
        // 1.94, and the tolerance is just over the 0.0625 by which the level rises in a frame.
        EXPECT_NEAR(Listen(17).left.back(), 2, 0.07);
        EXPECT_EQ(player->State(), PlayerState::CrossFading);
        EXPECT_EQ(player->FadingOutClip(), playlist->songs[0]->clip);
        Listen(18);
        EXPECT_THAT(Listen(10).left, Each(3));
        EXPECT_EQ(player->State(), PlayerState::Playing);

        player->PlayNextSong();
        Listen(4);
        // The stop falls into a cross-fade, so both songs have to fall silent, not only the new
        // one.
        player->Stop();
        EXPECT_TRUE(Listen(64).left.IsSilent());
    }
}

TEST_F(MusicTest, FadesEndWithTheirActionAndFadingOutRestoresTheVolume) {
    AddSong("Only", Steady(1, 2 * Second), 0.5f);
    manager->Levels().SetPlaylistMasterVolume(0.5f);
    auto player = AddPlayer();
    // The song's 0.5 times the 0.5 for all playlists gives 0.25. The player's own volume, still 1,
    // is what the fades below change.
    EXPECT_EQ(Heard(), 0.25f);
    auto ended = 0;
    player->FadeToVolume(0.5f, 0.5f, [&] { ++ended; });
    EXPECT_EQ(player->GetFadeDirection(), FadeDirection::Down);
    // Halfway through the 32 frames the player's volume is 0.75, and 0.75 * 0.25 is 0.1875.
    EXPECT_NEAR(Listen(16).left.back(), 0.1875, 0.001);
    EXPECT_EQ(Listen(20).left.back(), 0.125f);
    EXPECT_EQ(ended, 1);

    playlist->fadeOutAtEnd = true;
    for (auto seconds : {0.5f, 0.0f}) {
        manager->settings.defaultCrossFadeTime = seconds;
        Listen(140);
        EXPECT_EQ(player->State(), PlayerState::Stopped) << seconds;
        player->PlayNextSong();
        // The fade at the end has brought the level down to silence, but the next start must be
        // back at the player's volume of 0.5 from the earlier fade, neither at 0 nor at 1. A fade
        // time of 0 must give the same result.
        EXPECT_EQ(Heard(), 0.125f) << seconds;
    }
    manager->settings.stopPlaylistWhenFadedToZero = true;
    music.FadePlaylistToVolume(0, 0.25f);
    Listen(17);
    EXPECT_EQ(player->State(), PlayerState::Stopped);
}

TEST_F(MusicTest, PausingDuringTheFinalFadeEndsTheSongAtOnce) {
    AddSong("Only", Steady(1, 2 * Second), 1);
    playlist->fadeOutAtEnd = true;
    manager->settings.defaultCrossFadeTime = 0.5f;
    auto player = AddPlayer();
    // Waits for the fade to begin instead of counting on a certain frame. The limit of 300 keeps
    // the loop from running forever if it doesn't.
    for (int i = 0; i < 300 && player->GetFadeDirection() == FadeDirection::None; ++i) Listen(1);
    ASSERT_EQ(player->GetFadeDirection(), FadeDirection::Down);
    player->Pause();
    // There is no Paused state here: the pause counts as the end of the song, reported at once and
    // only once. The volume also returns to 1, although the fade was cut short.
    EXPECT_EQ(std::pair(player->State(), changes->stopped), std::pair(PlayerState::Stopped, 1));
    Listen(60);
    EXPECT_EQ(changes->stopped, 1) << "nothing is left that ends later";
    EXPECT_EQ(player->volume, 1);
}

TEST_F(MusicTest, APositionModeDecidesWhereASongBegins) {
    AddSong("A", Counting(Second));
    AddSong("B", Counting(Second));
    auto player = AddPlayer({.autoPlayOnStart = false});
    Listen(1);
    // The positions at which B and then A again must begin, in samples. A counting clip starts
    // with 1, so position 3000 is heard as 3001.
    struct Case {
        SongPositionMode mode;
        int secondSong, firstSongAgain;
    };
    // A plays for 4 frames, or 3000 samples, and B for 2, or 1500. ResumeSongs gives each song its
    // own position, so B starts at 0 and A goes on at 3000. KeepPosition hands the position over,
    // so B starts at 3000 and A at 4500.
    for (auto row : {Case{SongPositionMode::ResumeSongs, 0, 3000}, Case{SongPositionMode::KeepPosition, 3000, 4500},
                     Case{SongPositionMode::FromStartOffset, 0, 0}}) {
        playlist->positionMode = row.mode;
        player->RestartCurrentPlaylist();
        EXPECT_EQ(Listen(4).left.front(), 1);
        EXPECT_TRUE(music.PlayPlaylistSong("B"));
        EXPECT_EQ(Listen(2).left.front(), row.secondSong + 1);
        music.PlayPlaylistSong("A");
        EXPECT_EQ(Listen(200).left.front(), row.firstSongAgain + 1);
        // Three songs start on request, and about three more as songs run out within the 200
        // frames. If the end position were passed on, each song would begin at its end and the
        // count would shoot up.
        EXPECT_LT(changes->started.size(), 8u) << "a song that has run out passes on no position";
        changes->started.clear();
    }
}

TEST_F(MusicTest, APlayerJoinsItsSyncGroupInStep) {
    playlist->positionMode = SongPositionMode::KeepPosition;
    AddSong("Layer", Counting(Second));
    AddPlayer({.syncGroup = 1});
    Listen(8);
    AddPlayer({.syncGroup = 1}, "Second");
    auto expected = Counted(6000, 36000, 30000);
    // The second player comes in 14400 samples after it was added, at the position the first has
    // reached by then. Equal positions add up to exactly twice the value, while a shift of one
    // sample would give an odd sum.
    for (int i = 14400; i < 30000; ++i) expected[i] *= 2;
    ExpectBeginsWith(expected, Listen(40).left);
}

TEST_F(MusicTest, ADuckedSongReturnsToItsLevel) {
    AddSong("Long", Steady(1, 8 * Second), 0.8f);
    auto player = AddPlayer();
    auto playKnock = [&] {
        EXPECT_TRUE(manager->Sounds().PlaySoundByName("Knock"));
        Listen(1);
    };
    manager->Ducking().AddMusicDuckGroup({.groupName = "Knock", .riseStartFraction = 0.5f, .riseTime = 0.25f, .attenuationDb = -6});
    // -6 dB is a factor of 10^(-6/20), or 0.50119.
    const auto low = 0.8f * 0.50119f;
    EXPECT_EQ(Heard(), 0.8f);

    playKnock();
    Listen(1);
    // Knock lasts 64 frames. The music stays low for half of them and then rises for 16 frames, so
    // 8 frames into the rise it is midway between the two levels.
    EXPECT_THAT(Listen(31).left, Each(FloatNear(low, 1e-4f)));
    EXPECT_NEAR(Listen(8).left.back(), (low + 0.8f) / 2, 0.002);
    Listen(8);
    EXPECT_THAT(Listen(20).left, Each(0.8f));

    playKnock();
    EXPECT_NEAR(Heard(), low, 1e-4);
    // The rise has to start when the sound ends early, without waiting for half of its length.
    knock->Stop();
    Listen(16);
    EXPECT_THAT(Listen(4).left, Each(0.8f)) << "the sound was stopped early";

    playKnock();
    Heard();
    // In ten seconds the level moves by less than 0.001 a frame, so a jump back to 0.8 at the
    // start of the fade would stand out.
    player->FadeToVolume(1, 10);
    EXPECT_NEAR(Heard(), low, 0.005) << "a fade sets out from the ducked level";
}

TEST_F(MusicTest, ASongThatCantBeLoadedIsPassedOver) {
    engine::Resources::Register("Good", [] { return Steady(2, SongSamples); });
    AddResourceSong("Missing");
    AddSong("1", Steady(1, SongSamples));
    AddSong("Broken", Broken());
    AddSong("Empty", nullptr);
    AddResourceSong("Good");
    for (auto gapless : {false, true}) {
        manager->settings.allowGaplessScheduling = gapless;
        auto player = AddPlayer({}, gapless ? "Gapless" : "Plain");
        // Only "1" and "Good" can be played. The leading 0 is the silence before the first of
        // them, since the playlist opens with a song that can't be loaded, while the later
        // failures leave no gap.
        EXPECT_THAT(Values(Listen(150).left), ElementsAre(0, 1, 2, 1, 2)) << gapless;
        // A request that fails must leave the current song playing, which is checked by the 2 that
        // is still heard.
        EXPECT_FALSE(player->PlaySongByName("Broken"));
        EXPECT_EQ(Heard(), 2);

        player->shuffle = true;
        EXPECT_NE(Listen(300).left.back(), 0);
        player->Stop();
    }
}

TEST_F(MusicTest, APlaylistOfUnloadableSongsIsTriedOnceRound) {
    AddResourceSong("First");
    AddSong("Broken", Broken());
    AddResourceSong("Last");
    auto player = AddPlayer();
    // The counts add up over the rounds, so each round may warn once for each song and then has to
    // stop instead of trying forever. The second round does the same in shuffled order.
    for (auto rounds : {1, 2}) {
        EXPECT_TRUE(Listen(100).left.IsSilent());
        EXPECT_EQ(Warnings("\"First\""), rounds);
        EXPECT_EQ(Warnings("\"Last\""), rounds);
        EXPECT_EQ(Warnings("no song left"), rounds);
        EXPECT_EQ(player->State(), PlayerState::Stopped);
        player->shuffle = true;
        player->RestartCurrentPlaylist();
    }
}

TEST_F(MusicTest, UnknownNamesAreLoggedAndChangeNothing) {
    AddSong("Song", Counting(Second));
    auto player = AddPlayer();
    Listen(2);
    music.ChangePlaylistAndPlay("Polka");
    music.ChangePlaylist("Polka", false);
    manager->Playlists().DeletePlaylist("Polka");
    EXPECT_EQ(Errors("playlist named \"Polka\""), 3);
    music.StopPlaylist("Nobody");
    EXPECT_FALSE(music.PlayPlaylistSong("Song", "Nobody"));
    EXPECT_EQ(Errors("\"Nobody\""), 2);
    EXPECT_FALSE(music.PlayPlaylistSong("Tango"));
    music.QueuePlaylistSong("Tango");
    EXPECT_EQ(Warnings("\"Tango\""), 2);
    music.FadePlaylistToVolume(1.5f, 0);
    EXPECT_EQ(Errors("1.5"), 1);

    // The count goes on from sample 1500, where the first two frames ended, so none of the failed
    // calls restarted or interrupted the song.
    ExpectBeginsWith(Counted(1500, 9000, 7500), Listen(10).left);
    EXPECT_EQ(player->playlistName, "List");
    EXPECT_EQ(player->GetPlaylist(), playlist);
    EXPECT_EQ(player->volume, 1);
    // Runs past the end of the song, so that a wrongly queued name would show. The only song
    // simply starts again.
    Listen(64);
    EXPECT_THAT(changes->started, ElementsAre("Song", "Song"));
}

TEST_F(MusicTest, SeveralPlayersAreToldApartByName) {
    AddNumberedSongs(1, Second);
    auto first = AddPlayer();
    auto second = AddPlayer({.volume = 0.5f}, "Ambience");
    EXPECT_FALSE(engine::Alive(AddPlayer())) << "its name is taken";
    EXPECT_EQ(Heard(), 1.5f);
    EXPECT_EQ(PlaylistControl::GetDefaultPlaylistPlayer(), first);
    // Two sources for each of the two players and one for the voice of Knock. The refused player
    // adds none.
    EXPECT_EQ(manager->Groups().GetAudioSources().size(), 5u);

    // Without a name the call needs a single player. With two it logs an error and mutes neither.
    music.MutePlaylist();
    EXPECT_EQ(Errors("more than one"), 1);
    music.MutePlaylist("Ambience");
    EXPECT_EQ(Heard(), 1);
    // The setting for all playlists changes only with AllPlayers, not when one player is muted by
    // name.
    EXPECT_FALSE(manager->settings.playlistsMuted);
    music.MutePlaylist(PlaylistControl::AllPlayers);
    EXPECT_EQ(Heard(), 0);
    EXPECT_TRUE(manager->settings.playlistsMuted);
    music.UnmutePlaylist(PlaylistControl::AllPlayers);

    manager->Playlists().DeletePlaylist("List");
    EXPECT_EQ(Heard(), 0.5f) << "only the first player is stopped";
    second->GetGameObject().SetActive(false);
    EXPECT_EQ(manager->Groups().GetAudioSources().size(), 3u);
    // The first player's song ended with the deleted playlist, and the second's when its object
    // was switched off.
    EXPECT_EQ(changes->stopped, 2);
}

TEST_F(MusicTest, APlayerFiresItsCustomEvents) {
    AddNumberedSongs(2);
    playlist->songs[0]->fireEndEvent = true;
    playlist->songs[0]->endEventName = "First ended";
    AddPlayer({.repeatPlaylist = false,
               .playerStartedHook = {true, "Player"},
               .songStartedHook = {true, "Started"},
               .songStoppedHook = {false, "Stopped"},
               .playlistStartedHook = {true, "Opening"},
               .playlistEndedHook = {true, "Ending"}});
    // Both songs take 60022 samples together, so the 75000 of 100 frames reach the end of the
    // playlist.
    Listen(100);
    // none of the events is defined, so each firing is logged
    for (auto [name, count] : {std::pair{"Player", 1}, {"Started", 2}, {"Stopped", 0}, {"Opening", 1}, {"Ending", 1}, {"First ended", 1}})
        EXPECT_EQ(Errors('"' + std::string(name) + '"'), count) << name;
}

TEST_F(MusicTest, AGapControllerPutsSilenceBetweenSongs) {
    AddNumberedSongs(2);
    manager->settings.useRealtimeWaits = true;
    // Game time stands still at a scale of 0, so the gap can pass only if it is measured in real
    // time. With autoAdvance off as well, it is left to the controller to start the next song.
    engine::Time::SetTimeScale(0);
    AddPlayer({.autoAdvance = false});
    Add<SongGapController>();
    auto runs = Runs(Listen(200).left);
    ASSERT_GE(runs.size(), 3u);
    // The longest gap allowed is 98250 samples. With the 30011 of the first song this stays below
    // the 150000 heard, so the second song has to appear.
    EXPECT_THAT(runs[1], testing::Pair(0, testing::AllOf(testing::Ge(Second), testing::Le(2 * Second + 3 * FrameSamples))));
    EXPECT_EQ(runs[2].first, 2);
}

TEST_F(MusicTest, SongsCarryThePlaylistsParameters) {
    playlist->parameters = {{"Mood", SongParameterKind::Float, true}, {"Night", SongParameterKind::Boolean, true}, {"Unused"}};
    auto song = AddSong("Song", Steady());
    // Only the two parameters with their last field set to true get an override, so "Unused" has
    // none.
    ASSERT_EQ(song->CountParameterOverrides(), 2);
    song->floatOverrides.at(0).value = 0.5f;
    song->startOffsetMode = SongStartOffsetMode::Random;
    // Equal limits make the random offset predictable.
    song->startOffsetMin = song->startOffsetMax = 3;
    EXPECT_EQ(song->GetStartOffset(), 3);

    Playlist other;
    other.parameters = {{"Night"}};
    // The other playlist knows Night but not Mood. The clone keeps the float value 0.5 but loses
    // the name it was bound to, and it doesn't take over the start offset.
    auto clone = song->CloneFor(other);
    EXPECT_THAT(clone->floatOverrides, ElementsAre(SongParameterOverride<float>{"", 0.5f}));
    EXPECT_THAT(clone->boolOverrides, ElementsAre(SongParameterOverride<bool>{"Night"}));
    EXPECT_EQ(clone->GetStartOffset(), 0);

    auto second = AddSong("Second", Steady());
    // Without a song name the pitch goes to the whole playlist, with one only to that song.
    manager->Playlists().SetPlaylistSongPitch("List", 2);
    manager->Playlists().SetPlaylistSongPitch("List", 3, "Second");
    EXPECT_EQ(song->pitch, 2);
    EXPECT_EQ(second->pitch, 3);
    manager->Playlists().CreatePlaylist(New<Playlist>("List"));
    EXPECT_EQ(Errors("exists already"), 1);
}

struct StockMusicTest : AudioFixture {};

TEST_F(StockMusicTest, APlayerBelowTheManagerFadesTheFirstPieceIn) {
    auto playlist = StockMusic::MakePlaylist();
    manager->Playlists().CreatePlaylist(playlist);
    // The player's object is a child of the manager but no group. The empty log at the end shows
    // that it isn't reported like other stray children.
    auto object = New<engine::GameObject>("Music", &manager->GetTransform());
    for (int i = 0; i < 2; ++i) object->AddComponent<engine::AudioSource>()->playOnAwake = false;
    auto player = object->AddComponent<MusicPlaylistPlayer>(MusicPlayerSettings{.playlistName = playlist->name});
    Wake();
    auto opening = Listen(8).left.Level();
    Listen(128);
    EXPECT_GT(Listen(32).left.Level(), 8 * opening);
    EXPECT_EQ(player->CurrentSong(), playlist->songs[0]);
    // The second piece isn't loaded yet while the first is playing.
    EXPECT_EQ(playlist->songs[1]->clip->LoadState(), engine::AudioDataLoadState::Unloaded);
    EXPECT_EQ(Errors() + Warnings(), 0);
}

TEST_F(StockMusicTest, ThePiecesHaveNoClickNotEvenWhereTheyLoop) {
    auto playlist = StockMusic::MakePlaylist();
    ASSERT_EQ(playlist->songs.size(), 3u);
    for (auto& song : playlist->songs) {
        EXPECT_NEAR(song->clip->Length(), 20, 2) << song->songName;
        EXPECT_EQ(song->clip->Samples() % FrameSamples, 0) << song->songName;
        ASSERT_TRUE(song->clip->LoadAudioData());
        auto& values = song->clip->Data()->values;
        // The index wraps round, so the last values are compared with the first ones, just as they
        // meet when the piece loops.
        auto at = [&](std::size_t i) { return values[i % values.size()]; };
        auto sharpestBend = 0.0f;
        // The result is 0 on a straight line, and a sudden step shows up with its full height: 0,
        // 0 and 0.1 give 0.1, five times the limit.
        for (std::size_t i = 0; i < values.size(); ++i) sharpestBend = std::max(sharpestBend, std::abs(at(i) - 2 * at(i + 2) + at(i + 4)));
        EXPECT_LT(sharpestBend, 0.02f) << song->songName;
        // A silent piece would pass the limit above, so some movement is required too.
        EXPECT_GT(sharpestBend, 0) << song->songName;
    }
}

}
}
