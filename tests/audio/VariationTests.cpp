/*
 * Adds, deletes and alters variations of a group while it is in use, and checks the result by ear.
 * Each variation is steady at a level of its own, so the level heard tells which one played and at
 * what volume. The group plays in turn, which makes the order of the levels a check on the cycle
 * as well. Most requests need an awake manager, so the tests call Wake before them.
 */
#include "audio/groups/GroupVariations.h"
#include "audio/mixing/MuteAndSolo.h"
#include "audio/playing/SoundPlayer.h"
#include "engine/assets/loading/Resources.h"
#include "support/AudioFixture.h"

namespace game {
namespace {

using testing::ElementsAre;

/// The sequential group "Drip" has the variations "1" to "3", each steady at its number.
struct VariationTest : AudioFixture {
    VariationTest() {
        auto group = AddGroup("Drip", {.voiceChoiceMode = VoiceChoiceMode::InTurn});
        for (int i = 1; i <= 3; ++i) SoundObjects::CreateVoice(*group, std::to_string(i), {.clip = Steady(float(i))});
        manager->settings.runStartupSequence = false;
    }
    /// Plays the group this many times, each to its end, and returns the levels that were heard.
    std::vector<float> Play(int times) {
        std::vector<float> heard;
        for (int i = 0; i < times; ++i) {
            manager->Sounds().PlaySoundByName("Drip");
            heard.push_back(Heard());
            Listen(12);
        }
        return heard;
    }

    // The manager belongs to the base fixture, so it exists by the time this reference is bound.
    GroupVariations& variations = manager->Variations();
};

TEST_F(VariationTest, AddedAndDeletedVariationsKeepTheCycleWhole) {
    Wake();
    EXPECT_THAT(Play(1), ElementsAre(1));
    // A clip of level 8 at volume 0.5 is heard as 4, in keeping with the variation's name.
    variations.AddVariation("Drip", Steady(8), "4", 0.5f);
    // Variation 2 was next in turn. Deleting it must pass the turn on to 3 without skipping or
    // repeating another.
    variations.DeleteVariation("Drip", "2");
    EXPECT_EQ(variations.PeekNextVariationSource("Drip")->GetGameObject().name, "3");
    EXPECT_THAT(Play(5), ElementsAre(3, 4, 1, 3, 4));

    // The taken name brings a warning, but the variation is added all the same: 1, 3, 4 and a
    // second 1 make 4.
    variations.AddVariation("Drip", Steady(), "1");
    EXPECT_EQ(Warnings("exists already"), 1);
    EXPECT_EQ(variations.GetVariationCount("Drip"), 4);
    StartVoice("Drip");
    EXPECT_EQ(Heard(), 1);
    // Both variations named 1 go, which leaves two sources, and the one that is playing falls
    // silent at once.
    variations.DeleteVariation("Drip", "1");
    EXPECT_TRUE(Listen(1).left.IsSilent());
    EXPECT_EQ(manager->Groups().FindSoundGroup("Drip")->GetActiveVoiceCount(), 0);
    EXPECT_EQ(manager->Groups().GetAudioSources().size(), 2u);
    EXPECT_THAT(Play(3), ElementsAre(3, 4, 3));

    manager->Muting().MuteGroup("Drip");
    // A variation that joins a muted group has to be mute as well.
    variations.AddVariation("Drip", Steady(), "Late");
    StartVoice("Drip", 2);
    EXPECT_EQ(Heard(), 0);
    EXPECT_EQ(Errors(), 0);
}

TEST_F(VariationTest, ClipVolumeAndPitchChangeForOneVariationOrAll) {
    engine::Resources::Register("Loud", [] {
        auto clip = Steady(6, 3 * engine::AudioSettings::SampleRate);
        clip->name = "Loud";
        return clip;
    });
    Wake();
    variations.SetVariationVolume("Drip", std::nullopt, 0.5f);
    variations.SetVariationVolume("Drip", "3", 0.25f);
    variations.ChangeVariationClipFromResources("Drip", "2", "Loud");
    // Variation 1 gives 1 * 0.5 = 0.5, and variation 2 gives 6 * 0.5 = 3 with its new clip.
    EXPECT_THAT(Play(2), ElementsAre(0.5f, 3));
    variations.SetVariationPitch("Drip", "2", 2);
    // Three seconds at pitch 2 last 1.5 seconds.
    EXPECT_EQ(variations.GetVariationLength("Drip", "2"), 1.5f);
    EXPECT_THAT(variations.ListClipNames(), ElementsAre("Test", "Loud"));

    // Variation 3 is next and gives 4 * 0.25 = 1. Had the long clip gone on, its level would be
    // added to that.
    variations.ChangeVariationClip("Drip", std::nullopt, Steady(4));
    EXPECT_THAT(Play(1), ElementsAre(1)) << "the long clip was stopped";
}

TEST_F(VariationTest, BadRequestsAreLoggedAndChangeNothing) {
    variations.DeleteVariation("Drip", "1");
    EXPECT_EQ(Errors("ready"), 1);
    Wake();
    variations.AddVariation("Gong", Steady(), "1");
    variations.DeleteVariation("Drip", "9");
    variations.ChangeVariationClipFromResources("Drip", std::nullopt, "Nowhere");
    EXPECT_EQ(Warnings(), 3);
    variations.SetVariationVolume("Drip", "9", 0);
    EXPECT_EQ(Messages("no volume"), 1);
    EXPECT_EQ(variations.GetVariationLength("Drip", "9"), -1);
    EXPECT_EQ(variations.GetVariationCount("Gong"), -1);
    // The full cycle at its first levels proves that no request took effect, not even the deletion
    // tried before the manager woke.
    EXPECT_THAT(Play(3), ElementsAre(1, 2, 3));
}

}
}
