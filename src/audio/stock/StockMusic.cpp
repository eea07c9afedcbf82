/*
 * Builds the playlist from a table of scores, one song for each, in the order of the table. A
 * score gives its song the title and the clip, while the playlist holds the one cross-fade time
 * that the pieces are written around.
 */
#include "audio/stock/StockMusic.h"
#include "audio/stock/Score.h"
#include "engine/audio/AudioClip.h"

namespace game::StockMusic {

namespace {
// In seconds. Each melody enters on beat 2 of its first bar, 1.75 to 2.125 s into the piece, and
// its last note starts at least 2.8 s before the end. A much longer fade would overlap the
// melodies.
constexpr float CrossFadeTime = 2;

// A row is a bar: the bass, the chord, and the melody's notes with their beats.
// The melody enters late and ends early, which leaves room for the cross-fades.
std::vector<Score> Scores() {
    // clang-format off
    return {
        {.title = "Morning Light", .beatsPerBar = 4, .secondsPerBeat = 0.875f, .pattern = "1.23.2.3", .bars = {
            {"C3", {"G3", "D4", "E4"}, {{2, "G4"}, {3, "C5"}, {3.5, "D5"}}},
            {"A2", {"G3", "C4", "E4"}, {{0, "E5"}, {2, "G5"}, {3, "E5"}}},
            {"F2", {"A3", "C4", "G4"}, {{0, "D5"}, {1.5, "C5"}, {2, "A4"}}},
            {"D3", {"A3", "C4", "F4"}, {{0.5, "A4"}, {1, "C5"}, {2, "E5"}, {3, "G5"}}},
            {"G2", {"G3", "B3", "D4"}, {{0, "D5"}, {2, "G4"}, {3, "D5"}}},
            {"C3", {"G3", "C4", "E4"}, {{0, "C5"}}},
        }},
        {.title = "Slow Current", .beatsPerBar = 3, .secondsPerBeat = 0.9375f, .pattern = "1.2.32", .bars = {
            {"A2", {"A3", "C4", "E4"}, {{2, "E5"}}},
            {"F2", {"A3", "C4", "F4"}, {{0, "A5"}, {1.5, "G5"}, {2, "E5"}}},
            {"C3", {"G3", "C4", "E4"}, {{0, "G5"}, {2, "C5"}}},
            {"G2", {"G3", "B3", "D4"}, {{0, "D5"}, {1.5, "E5"}, {2, "D5"}}},
            {"D3", {"A3", "D4", "F4"}, {{0, "A4"}, {1, "C5"}, {2, "D5"}}},
            {"E2", {"G3", "B3", "E4"}, {{0, "E5"}, {1.5, "D5"}, {2, "B4"}}},
            {"A2", {"A3", "C4", "E4"}, {{0, "A4"}}},
        }},
        {.title = "Moonlit Glass", .beatsPerBar = 4, .secondsPerBeat = 1.0625f, .pattern = "1..2..3.", .bars = {
            {"F2", {"A3", "C4", "G4"}, {{2, "C5"}, {3, "G5"}}},
            {"E2", {"G3", "C4", "G4"}, {{0, "E5"}, {2, "C6"}, {3, "G5"}}},
            {"D3", {"A3", "C4", "F4"}, {{0, "A5"}, {1.5, "G5"}, {2, "E5"}, {3, "C5"}}},
            {"G2", {"G3", "C4", "D4"}, {{0, "D5"}, {2, "G5"}, {3, "D5"}}},
            {"C3", {"G3", "C4", "E4"}, {{0, "E5"}, {1, "C5"}}},
        }},
    };
    // clang-format on
}
}

Ref<Playlist> MakePlaylist() {
    auto playlist = New<Playlist>(std::string(PlaylistName));
    playlist->useOwnCrossFadeTime = true;
    playlist->crossFadeTime = CrossFadeTime;
    playlist->fadeInFirstSong = playlist->fadeOutAtEnd = true;
    // The scores live only until the loop ends, so nothing in the playlist may refer to one of
    // them. The titles are views of string literals, which last as long as the program.
    for (auto& score : Scores()) {
        auto song = New<PlaylistSong>();
        song->songName = score.title;
        // The pieces last 6 * 4 * 0.875 = 21 s, 7 * 3 * 0.9375 = 19.6875 s and 5 * 4 * 1.0625 =
        // 21.25 s.
        song->clip = score.MakeClip();
        playlist->songs.push_back(song);
    }
    return playlist;
}

}
