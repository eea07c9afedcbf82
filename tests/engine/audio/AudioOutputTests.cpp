/*
 * Checks the two ways a finished mix leaves the engine: as bytes in a WAV file and as blocks
 * queued on a sound card. In the Speakers tests a block goes in through Queue and comes out
 * through Play, which renders the device and keeps the left channel, so silence and lost blocks
 * show up as shifted samples.
 */
#include "base/Bytes.h"
#include "engine/audio/AudioTest.h"
#include "engine/audio/WavFile.h"
#include "engine/audio/mixing/Speaker.h"
#include <fstream>

namespace engine {
namespace {

using AudioOutput = AudioTest;

// The expected bytes fit a scale of 32767 with rounding: 0.25 gives 8191.75, so 8192 or 00 20, and
// -1 gives -32767 or 01 80. 7 is clipped to 32767 and NaN becomes 0. The RIFF size is 36 + 8 data
// bytes = 44.
TEST_F(AudioOutput, AWavFileHoldsClipped16BitStereoSamples) {
    auto path = folder.path / "sounds" / "mix.wav";
    WriteWavFile(path, std::array{0.25f, -1.0f, 7.0f, NAN});

    std::ifstream file(path, std::ios::binary);
    // clang-format off
    const game::Bytes expected = {
        'R', 'I', 'F', 'F', 44, 0, 0, 0, 'W', 'A', 'V', 'E',
        'f', 'm', 't', ' ', 16, 0, 0, 0, 1, 0, 2, 0, 0x80, 0xBB, 0, 0, 0x00, 0xEE, 0x02, 0, 4, 0, 16, 0,
        'd', 'a', 't', 'a', 8, 0, 0, 0, 0x00, 0x20, 0x01, 0x80, 0xFF, 0x7F, 0, 0};
    // clang-format on
    EXPECT_EQ(game::Bytes(std::istreambuf_iterator<char>(file), {}), expected);
    // One value is half a stereo frame.
    EXPECT_THROW(WriteWavFile(path, std::array{0.5f}), game::ArgumentError);
}

TEST(AudioOutputDeathTest, WithoutASoundCardTheWorldGoesOnMixing) {
    // OpenAL reads its list of drivers once, so this needs a fresh process.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    // World and folder are locals here, so they are destroyed before std::exit, which doesn't
    // unwind the stack.
    auto playsWithoutCard = [] {
        setenv("ALSOFT_DRIVERS", "none", 1);
        game::TempFolder folder;
        World world(Application::Below(folder.path));
        auto opened = AudioSystem::Current().OpenSpeaker();
        New<GameObject>()->AddComponent<AudioSource>()->PlayOneShot(AudioTest::Tone(440));
        return !opened && !AudioTest::Listen(1).left.IsSilent() && !world.log.HadError();
    };
    EXPECT_EXIT(std::exit(playsWithoutCard() ? 0 : 1), testing::ExitedWithCode(0), "No sound card");
}

/// A loopback device stands in for the sound card, so that the test decides how fast it plays.
struct Speakers : testing::Test {
    static constexpr int Block = 800;
    void Queue(float value) { speaker.Queue(std::vector(Block * AudioSettings::Channels, value)); }
    game::Track Play(int samples) {
        std::vector<float> played(samples * AudioSettings::Channels);
        card.Render(played);
        return game::Recording(played).left;
    }

    std::unique_ptr<AudioDevice> device = AudioDevice::OpenLoopback();
    // Must be bound before the next member moves the pointer away; members are initialised in
    // order of declaration.
    AudioDevice& card = *device;
    Speaker speaker{std::move(device)};
};

TEST_F(Speakers, TheMixArrivesUnchangedAfterALeadOfSilenceAlsoAfterTheCardRanDry) {
    constexpr int Blocks = 20;
    game::Track expected(Speaker::LeadSamples);
    for (int i = 1; i <= Blocks; ++i) expected.insert(expected.end(), Block, float(i));
    expected.resize(expected.size() + 100);

    for (int round = 0; round < 2; ++round) {
        game::Track heard;
        for (int i = 1; i <= Blocks; ++i) {
            Queue(float(i));
            std::ranges::copy(Play(Block), std::back_inserter(heard));
        }
        // Drains what the lead held back and 100 samples more, so the second round starts on a dry
        // card and needs a new lead.
        std::ranges::copy(Play(Speaker::LeadSamples + 100), std::back_inserter(heard));
        EXPECT_EQ(heard, expected);
    }
}

TEST_F(Speakers, TheDelayStaysBoundedWhenFramesRunAheadOfTheCard) {
    // Queues 80000 samples while the card plays nothing.
    for (int i = 0; i < 100; ++i) Queue(1);
    auto delay = Play(AudioSettings::SampleRate).LastSounding();
    EXPECT_GE(delay, Speaker::MaxBacklogSamples);
    EXPECT_LT(delay, Speaker::MaxBacklogSamples + Block);
}

}
}
