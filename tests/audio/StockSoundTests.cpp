/*
 * Plays the built-in sounds and music through the real manager and checks bus, length, ducking and
 * the clips' raw samples. The fixture adds the stock to the scene before each test, so groups and
 * playlists are looked up rather than built. Tests of behaviour run frames with Listen, while the
 * clip test loads the data and reads it without playing.
 */
#include "audio/AudioManager.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/mixing/SoundBus.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/music/PlaylistControl.h"
#include "audio/music/PlaylistLibrary.h"
#include "audio/playing/SoundPlayer.h"
#include "audio/stock/AudioStock.h"
#include "audio/stock/StockMusic.h"
#include "audio/stock/StockSounds.h"
#include "base/EnumName.h"
#include "engine/audio/AudioTest.h"

namespace game {
namespace {

struct StockSoundTest : engine::AudioTest {
    StockSoundTest() { AudioStock::AddToScene(); }

    // Returns one clip for each voice, in the group's order. Nothing is loaded here, so the load
    // state can be checked afterwards.
    static std::vector<Ref<engine::AudioClip>> ClipsOf(SoundId sound) {
        std::vector<Ref<engine::AudioClip>> clips;
        for (auto& voice : AudioManager::GetInstance()->Groups().FindSoundGroup(GroupNameOf(sound))->voices)
            clips.push_back(voice->GetAudioSource().Clip());
        return clips;
    }
};

TEST_F(StockSoundTest, TheStockIsSilentUntilAskedAndEachSoundPlaysOnItsBus) {
    // This is a second call after the fixture's own, and the checks below must hold all the same.
    AudioStock::AddToScene();
    EXPECT_TRUE(Listen(16).left.IsSilent());
    EXPECT_EQ(ClipsOf(SoundId::TankLoop).at(0)->LoadState(), engine::AudioDataLoadState::Unloaded);

    // An id with a group name needs exactly one entry in the stock, and an id without a name must
    // have none.
    for (int id = 0; id < EnumCount<SoundId>; ++id) {
        const auto name = GroupNameOf(SoundId(id));
        EXPECT_EQ(std::ranges::count(StockSounds::All(), SoundId(id), &StockSounds::Sound::id), name.empty() ? 0 : 1) << name;
    }
    for (auto& sound : StockSounds::All()) {
        SCOPED_TRACE(GroupNameOf(sound.id));
        auto loops = sound.id == SoundId::TankLoop || sound.id == SoundId::DiveLoop;
        auto result = AudioManager::GetInstance()->Sounds().PlaySoundByName(GroupNameOf(sound.id));
        // Stops the test before the voice of a refused play is used.
        ASSERT_TRUE(result);
        EXPECT_GT(Listen(14).left.Level(), 0.005);
        EXPECT_EQ(result.voice->GetAudioSource().loop, loops);
        EXPECT_EQ(result.voice->GetGroup()->GetBus()->name, loops ? "Ambience" : "Effects");
        result.voice->Stop();
        Listen(1);
    }
    EXPECT_TRUE(world.log.Entries().empty());
}

TEST_F(StockSoundTest, ASilenceFollowsEachPieceOfMusic) {
    auto player = PlaylistControl::GetDefaultPlaylistPlayer();
    Listen(1);
    player->ChangePlaylistAndPlay(StockMusic::PlaylistName);
    const auto first = player->CurrentSong();
    // Counts the frames for which the condition holds. The cap keeps a stuck player from hanging
    // the test: if the song didn't end, the silence would count as 0, and if no song followed, as
    // 3000 frames, and both fall outside the limits.
    auto framesWhile = [&](auto goesOn) {
        int frames = 0;
        for (; frames < 3000 && goesOn(); ++frames) Listen(1);
        return frames;
    };
    // This count is dropped; the call only runs the first song to its end, where the current song
    // becomes null.
    framesWhile([&] { return bool(player->CurrentSong()); });
    const auto silence = Seconds(framesWhile([&] { return !player->CurrentSong(); }) * FrameSamples);
    EXPECT_GE(silence, 0.95);
    EXPECT_LE(silence, 2.05);
    EXPECT_NE(player->CurrentSong(), first);
    EXPECT_GT(Listen(200).left.Level(), 0);
}

// The plain playlist gives a steady source volume to compare with. A knock at volume 0 leaves the
// music alone, while one at full volume lowers it to about a fifth until the knock is over.
TEST_F(StockSoundTest, AKnockThatIsHeardDucksTheMusicForItsLength) {
    auto manager = AudioManager::GetInstance();
    auto player = PlaylistControl::GetDefaultPlaylistPlayer();
    manager->Playlists().CreatePlaylist(New<Playlist>("Plain"));
    manager->Playlists().AddSongToPlaylist("Plain", Tone(100), true);
    Listen(1);
    player->ChangePlaylistAndPlay("Plain");
    auto full = player->ActiveSource()->Volume();
    for (auto [volume, share] : {std::pair(0.0f, 1.0f), {1.0f, 0.1995f}}) {
        manager->Sounds().PlaySoundByName("Knock", {.volume = volume});
        Listen(8);
        EXPECT_NEAR(player->ActiveSource()->Volume() / full, share, 1e-3);
        Listen(96);
        EXPECT_EQ(player->ActiveSource()->Volume(), full);
    }
}

TEST_F(StockSoundTest, VariationsDifferAndNoClipClicksAtItsEnds) {
    for (auto& sound : StockSounds::All()) {
        // Starts empty for each sound, so a clip is compared only with the one before it in the
        // same group.
        std::vector<float> previous;
        for (auto& clip : ClipsOf(sound.id)) {
            SCOPED_TRACE(clip->name);
            ASSERT_TRUE(clip->LoadAudioData());
            auto& values = clip->Data()->values;
            EXPECT_TRUE(values != previous);
            previous = values;
            // An effect starts from silence and returns to it, so its end samples must be 0. Loops
            // skip this and are checked at their join instead.
            if (sound.role == StockSounds::Role::Effect) {
                EXPECT_EQ(values.front(), 0);
                EXPECT_EQ(values.back(), 0);
                continue;
            }
            // Where a loop joins, the wave bends no more than it does just before and after.
            auto bendAt = [&, size = std::ssize(values)](int sample) {
                auto at = [&](int offset) { return values[(size + 2 * (sample + offset)) % size]; };
                return std::abs(at(-1) - 2 * at(0) + at(1));
            };
            auto usual = 0.0f;
            // Starting at 2 keeps all three values on one side of the join, so the join doesn't
            // raise its own limit. Only the bends at -1 and 0 reach across it.
            for (int sample = 2; sample < 200; ++sample) usual = std::max({usual, bendAt(sample), bendAt(-sample)});
            EXPECT_LT(std::max(bendAt(-1), bendAt(0)), 1.5f * usual);
        }
    }
}

}
}
