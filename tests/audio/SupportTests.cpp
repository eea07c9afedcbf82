/*
 * Exercises small audio helpers directly: fades, unit conversions, voice priority, cached names
 * and the destruction of children. The later tests register and release the users, sources and
 * owners of clips in an order that shows when a clip may leave memory, and check which language
 * folder a path leads to.
 */
#include "audio/clips/ClipUsers.h"
#include "audio/clips/LocalizedClips.h"
#include "audio/clips/ResourceClips.h"
#include "audio/support/AudioObjects.h"
#include "audio/support/AudioTiming.h"
#include "audio/support/ObjectNameCache.h"
#include "audio/support/VoicePriority.h"
#include "engine/assets/loading/Resources.h"
#include "engine/audio/AudioListener.h"
#include "support/AudioFixture.h"

namespace game {
namespace {

using AudioSupportTest = AudioFixture;

// At 11, half of the 2 seconds has passed: 0.9 + (0.1 - 0.9) * 0.5 = 0.5. The end is compared
// exactly, because an interpolated end could miss the target by a rounding error.
TEST(FadeTest, MovesLinearlyAndEndsExactlyOnItsTarget) {
    auto fade = Fade::Starting(10, 2, 0.9f, 0.1f);
    EXPECT_EQ(fade.ValueAt(9), 0.9f);
    EXPECT_FLOAT_EQ(fade.ValueAt(11), 0.5f);
    EXPECT_FALSE(fade.IsOver(11.99f));
    EXPECT_EQ(fade.ValueAt(12), 0.1f);
    // NAN fails every ordered comparison, so a check like duration <= 0 would let it through; it
    // must count as instant too.
    for (auto duration : {0.0f, -1.0f, NAN}) {
        EXPECT_TRUE(Fade::IsInstant(duration));
        EXPECT_TRUE(Fade::Starting(10, duration, 0, 1).IsOver(10));
        EXPECT_EQ(Fade::Starting(10, duration, 0, 1).ValueAt(10), 1);
    }
}

TEST_F(AudioSupportTest, ConvertsTimeLevelAndPitch) {
    using namespace AudioTiming;
    auto source = AddSource(Steady());
    // Ten seconds of clip at pitch 2 take 10 / 2 = 5 real seconds. The pitches 0 and -2 are
    // converted as if they were 1.
    for (auto [pitch, realSeconds] : {std::pair{2.0f, 5.0f}, {0.0f, 10.0f}, {-2.0f, 10.0f}}) {
        source->SetPitch(pitch);
        EXPECT_EQ(ClipToRealTime(10, *source), realSeconds);
        EXPECT_EQ(RealToClipTime(realSeconds, *source), 10);
    }
    EXPECT_FALSE(IsPaused(*source));
    source->SetTimeSamples(FrameSamples);
    EXPECT_EQ(PercentPlayed(*source), 25);
    EXPECT_TRUE(IsPaused(*source));

    EXPECT_NEAR(DecibelsToLinear(-6), 0.501187, 1e-6);
    EXPECT_FLOAT_EQ(LinearToDecibels(0.1f), -20);
    // An octave isn't exactly 2 here: the expected value fits a semitone ratio of about 1.0594635.
    // The exact twelfth root of 2 would miss it by 0.0000092, more than the tolerance.
    EXPECT_NEAR(SemitonesToPitch(12), 2.0000092, 1e-6);
    EXPECT_NEAR(SemitonesToPitch(-12), 1 / 2.0000092, 1e-6);
    EXPECT_NEAR(PitchToSemitones(2), 11.99992, 1e-5);
    EXPECT_NEAR(PitchToSemitones(0.5f), -11.99992, 1e-5);
}

TEST_F(AudioSupportTest, PriorityFollowsAudibility) {
    using enum engine::AudioRolloffMode;
    using VoicePriority::Age;
    auto source = AddSource(Steady());
    source->SetMaxDistance(11);
    source->SetTimeSamples(2 * FrameSamples);
    source->priority = 99;
    VoicePriority::SetAudibilityPriority(*source, Age::Ignored);
    EXPECT_EQ(source->priority, 99) << "no listener";

    Add<engine::AudioListener>();
    struct Case {
        float blend;
        engine::AudioRolloffMode rolloff;
        float distance;
        Age age;
        bool loop;
        int priority;
    };
    // The priorities run from 16, most audible, to 128. At distance 2, 27 lies about a tenth of
    // the way along. With the age counted, the half-played clip gets the midpoint, 16 + 112 / 2 =
    // 72, but a looping one stays at 27.
    const Case cases[] = {
        {1, Linear, 2, Age::Ignored, false, 27}, {1, Linear, 50, Age::Ignored, false, 128},     {1, Linear, 2, Age::Counts, false, 72},
        {1, Linear, 2, Age::Counts, true, 27},   {1, Logarithmic, 5, Age::Ignored, false, 100}, {0, Linear, 50, Age::Counts, false, 16},
    };
    for (auto& each : cases) {
        source->SetSpatialBlend(each.blend);
        source->rolloffMode = each.rolloff;
        source->loop = each.loop;
        source->GetTransform().SetPosition({0, each.distance, 0});
        VoicePriority::SetAudibilityPriority(*source, each.age);
        EXPECT_EQ(source->priority, each.priority) << &each - cases;
    }
}

TEST_F(AudioSupportTest, ANameIsKeptFromItsFirstReading) {
    auto object = New<engine::GameObject>("Before");
    auto& name = ObjectNameCache::Get(*object);
    object->name = "After";
    // Two hundred more entries make the cache grow, while the reference taken above must stay
    // valid. Each clip is dropped before the next is made, so a reused address mustn't bring back
    // an old name.
    for (int i = 0; i < 200; ++i) {
        auto clip = Steady();
        clip->name = std::to_string(i);
        EXPECT_EQ(ObjectNameCache::Get(*clip), clip->name);
    }
    EXPECT_EQ(name, "Before");
    EXPECT_EQ(ObjectNameCache::Get(*object), "Before");
}

TEST_F(AudioSupportTest, AtMostTwoHundredChildrenAreDestroyed) {
    auto& parent = New<engine::GameObject>()->GetTransform();
    for (int i = 0; i < 250; ++i) New<engine::GameObject>(std::to_string(i), &parent);
    AudioObjects::DestroyChildren(parent);
    Listen(1);
    EXPECT_EQ(parent.ChildCount(), 50);
    EXPECT_EQ(parent.GetChild(0).GetGameObject().name, "200");
}

TEST_F(AudioSupportTest, SamplesAreUnloadedAfterTheirLastUser) {
    auto first = New<engine::GameObject>();
    auto second = New<engine::GameObject>();
    auto destroyed = New<engine::GameObject>();
    for (auto preloads : {true, false}) {
        auto clip = Steady();
        clip->preloadAudioData = preloads;
        clip->LoadAudioData();
        // A user counts once however often it is tracked, so one release of first is enough. The
        // destroyed object never releases the clip, yet doesn't hold it either.
        for (auto& user : {first, first, second, destroyed}) EXPECT_EQ(ClipUsers::TrackClipUser(clip, *user), preloads);
        engine::Object::Destroy(destroyed);
        ClipUsers::ReleaseClipUser(clip, *first);
        EXPECT_TRUE(clip->Data());
        ClipUsers::ReleaseClipUser(clip, *second);
        EXPECT_EQ(bool(clip->Data()), preloads);
    }
}

struct ResourceClipTest : AudioFixture {
    ResourceClipTest() {
        engine::Resources::Register("Drip", [] { return Steady(); });
    }
    static Ref<engine::AudioClip> Load() { return engine::Resources::Load<engine::AudioClip>("Drip"); }
};

TEST_F(ResourceClipTest, APathsClipStaysWhileOneOfItsVoicesIsActive) {
    auto voice = AddLoop("Drip");
    Wake();
    // The strong reference ends with this line, so from here on Peek tells whether anything
    // besides the test holds the clip.
    WeakRef clip = Load();
    ResourceClips::AddSourceForPath("Drip", voice->GetAudioSource());
    ResourceClips::AddLoadedClip("Drip", clip.Lock());
    auto late = AddSource(nullptr);
    // Paths match without regard to case, and a source that registers late gets the loaded clip at
    // once.
    ResourceClips::AddSourceForPath("DRIP", *late);
    EXPECT_EQ(late->Clip(), clip.Lock());

    StartVoice("Drip");
    // A registered voice is sounding, so this call has to leave the clip loaded.
    ResourceClips::ReleaseResourceClip("Drip");
    EXPECT_TRUE(clip.Peek());
    voice->Stop();
    Listen(1);
    ResourceClips::ReleaseResourceClip("Drip");
    EXPECT_FALSE(clip.Peek());
    EXPECT_FALSE(late->Clip() || ResourceClips::IsLoaded("Drip"));

    ResourceClips::RemoveSourceForPath("Drip", voice->GetAudioSource());
    ResourceClips::RemoveSourceForPath("Drip", *late);
    EXPECT_EQ(Errors(), 0);
    ResourceClips::RemoveSourceForPath("Drip", *late);
    EXPECT_EQ(Errors("\"Drip\""), 1);
}

TEST_F(ResourceClipTest, ASongsClipStaysUntilItsLastOwnerLetsGo) {
    WeakRef clip = Load();
    for (auto owner : {"Music", "Music", "Ambience"}) ResourceClips::AddOwnerClip(owner, clip.Lock());
    // Neither an owner without a hold nor Ambience's second release may use up the hold of Music.
    for (auto owner : {"Stranger", "Ambience", "Ambience", "music"}) ResourceClips::ReleaseOwnerClip(owner, clip.Lock());
    EXPECT_TRUE(clip.Peek());
    ResourceClips::ReleaseOwnerClip("Music", clip.Lock());
    EXPECT_FALSE(clip.Peek());
}

TEST_F(AudioSupportTest, LocalizedClipsLieInTheFolderOfASupportedLanguage) {
    using namespace LocalizedClips;
    using enum ClipLanguage;
    EXPECT_EQ(BuildResourcePath(Polish, true, "Hello"), "Polish/Hello");
    manager->settings.languageMode = ClipLanguageMode::Saved;
    manager->settings.supportedLanguages = {German, French};
    Wake();
    EXPECT_EQ(GetSavedLanguage(), Unknown);
    EXPECT_EQ(world.playerPrefs.GetString("Audio.Language"), "Unknown");
    // Polish was accepted before the list of supported languages was set. Now it falls back to
    // English, although that isn't listed either.
    EXPECT_EQ(BuildResourcePath(Polish, true, "Hello"), "English/Hello");
    SetSavedLanguage(German);
    EXPECT_EQ(ResourcePath(true, "Hello"), "German/Hello");
    EXPECT_EQ(ResourcePath(false, "Hello"), "Hello");

    manager->settings.languageMode = ClipLanguageMode::Fixed;
    manager->settings.fixedLanguage = French;
    // The current folder is cached, so the changed settings show only after ClearLanguageCache.
    EXPECT_EQ(CurrentLanguageFolder(), "German");
    ClearLanguageCache();
    EXPECT_EQ(CurrentLanguageFolder(), "French");
    world.playerPrefs.SetString("Audio.Language", "../Secrets");
    EXPECT_EQ(GetSavedLanguage(), Unknown);
}

}
}
