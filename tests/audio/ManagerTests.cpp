/*
 * Checks what a manager registers when it wakes, what it refuses and what it writes to the log.
 * Most tests put groups, voices and settings below a sleeping manager, wake it, and then compare
 * its entries, the sound heard and the number of logged lines. Names are matched without regard to
 * case, and where two groups or two ducking rules share a name, the first one stays. The same
 * holds for managers: a later one removes itself, so a test that wants a new manager has to
 * destroy the old one first.
 */
#include "audio/AudioManagerCompanion.h"
#include "audio/mixing/MusicDuckGroups.h"
#include "audio/support/AudioLog.h"
#include "audio/support/MissingName.h"
#include "engine/audio/AudioFilters.h"
#include "engine/audio/AudioListener.h"
#include "support/AudioFixture.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;
using ManagerTest = AudioFixture;

// A weight becomes a number of entries: 3, 0 and 1 make four entries with four audio sources, and
// the cycle holds their indexes 0 to 3 in some order.
TEST_F(ManagerTest, StartUpRegistersEachVoiceAsOftenAsItsWeightAndStaysSilent) {
    auto group = AddGroup("Knock");
    auto heavy = SoundObjects::CreateVoice(*group, "Heavy", {.clip = Steady(), .volume = 0.5f, .loop = true}, {.weight = 3});
    heavy->GetGameObject().AddComponent<engine::AudioLowPassFilter>()->SetCutoffFrequency(9000);
    SoundObjects::CreateVoice(*group, "Unused", {.clip = Steady()}, {.weight = 0});
    SoundObjects::CreateVoice(*group, "Light", {.clip = Steady()});
    EXPECT_FALSE(AudioManager::IsReady());
    manager->GetGameObject().SetActive(true);
    EXPECT_TRUE(AudioManager::IsReady());
    EXPECT_TRUE(Listen(2).left.IsSilent());

    auto entry = manager->Groups().GetGroupEntry("KNOCK");
    std::vector<std::string> names;
    for (auto& voice : entry->voices) names.push_back(voice.voice->GetName());
    EXPECT_THAT(names, ElementsAre("Heavy", "Heavy", "Heavy", "Light"));
    EXPECT_THAT(entry->cycle.order, UnorderedElementsAre(0, 1, 2, 3));
    EXPECT_EQ(manager->Groups().GetAudioSources().size(), 4u);
    EXPECT_EQ(manager->FrameCounter(), 2);

    // Index 2 is the third entry of Heavy. It must have the volume and the filter of the voice it
    // stands for, but a weight of 1, as the weight is already spent on the number of entries.
    auto& copy = StartVoice("Knock", 2);
    // A low-pass filter passes a steady signal at full level only once it has settled, hence the
    // frames before measuring.
    Listen(8);
    EXPECT_EQ(Heard(), 0.5f);
    EXPECT_EQ(copy.weight, 1);
    EXPECT_TRUE(copy.GetGameObject().GetComponent<engine::AudioLowPassFilter>());
    EXPECT_EQ(Errors() + Warnings(), 0);
}

TEST_F(ManagerTest, StartUpReportsAndSkipsWhatItCantUse) {
    AddLoop("Glück");
    AddLoop("GLÜCK", 1, {.soloed = true});
    New<engine::GameObject>("Stray", &manager->GetTransform());
    New<engine::GameObject>("Mute child", &AddGroup("Odd")->GetTransform());
    auto leftover = New<engine::GameObject>("Leftover", &manager->Companion().GetContainer());
    // The second rule differs from the first only in case. It brings a warning, and the first
    // rule's -3 stays in force.
    manager->Ducking().musicDuckGroupList = {{.groupName = "Odd", .attenuationDb = -3}, {"odd"}, {std::string(AudioNames::Placeholder)}};
    Wake();

    // Odd is registered although its only child is no voice.
    EXPECT_THAT(manager->Groups().GetGroupNames(), ElementsAre("Glück", "Odd"));
    for (auto text : {"\"GLÜCK\"", "\"Stray\"", "\"Mute child\"", "ducking"}) EXPECT_EQ(Errors(text), 1) << text;
    // The total makes sure that nothing beyond the four causes above is reported as an error.
    EXPECT_EQ(Errors(), 4);
    EXPECT_EQ(Warnings("\"odd\""), 1);
    EXPECT_EQ(manager->Ducking().Find("ODD")->attenuationDb, -3);
    EXPECT_TRUE(leftover->IsDestroyed());
    StartVoice("Glück");
    EXPECT_EQ(Heard(), 1) << "the ignored group's solo doesn't count";
}

TEST_F(ManagerTest, TheDesignersMutesNeedTheStartUpSequence) {
    for (auto runsSequence : {true, false}) {
        manager->settings.runStartupSequence = runsSequence;
        AddLoop("Hum", 1, {.muted = true});
        Wake();
        StartVoice("Hum");
        EXPECT_EQ(Heard(), runsSequence ? 0 : 1);
        // The mute is applied at start-up, so each round needs a manager that hasn't woken yet.
        engine::Object::DestroyImmediate(&manager->GetGameObject());
        manager = SleepingManager();
    }
}

TEST_F(ManagerTest, TheFirstManagerStaysAndLaterOnesRemoveThemselves) {
    auto scene = New<engine::GameObject>("Scene");
    scene->SetActive(false);
    auto twin = SleepingManager();
    // Below an inactive parent, switching the managers on doesn't wake them yet. Both wake when
    // the scene does, within one call, and the first child becomes the instance.
    for (auto& each : {manager, twin}) {
        each->GetTransform().SetParent(&scene->GetTransform());
        each->GetGameObject().SetActive(true);
    }
    scene->SetActive(true);
    EXPECT_EQ(AudioManager::GetInstance(), manager);
    EXPECT_TRUE(twin->IsDestroyed());

    world.UnloadScene();
    Listen(1);
    // GetInstanceSilently leaves the log alone while Exists reports the missing manager, so the
    // check for an empty log must come before Exists is called.
    EXPECT_FALSE(AudioManager::GetInstanceSilently());
    EXPECT_EQ(Errors() + Messages(), 0);
    EXPECT_FALSE(AudioManager::Exists());
    EXPECT_EQ(Errors("no game::AudioManager"), 1);

    // This manager outlives the unloaded scene, so the one added afterwards still finds it and
    // gives way.
    auto lasting = Add<AudioManager>(AudioManagerSettings{.persistAcrossScenes = true, .logDuplicateRemoval = true});
    world.UnloadScene();
    Listen(1);
    EXPECT_TRUE(Add<AudioManager>()->IsDestroyed());
    EXPECT_EQ(AudioManager::GetInstance(), lasting);
    EXPECT_EQ(Messages("was removed"), 1);
}

TEST_F(ManagerTest, TheListenerIsTheChosenOneWhileItIsActive) {
    auto first = Add<engine::AudioListener>();
    auto last = Add<engine::AudioListener>();
    auto source = last->GetGameObject().AddComponent<engine::AudioSource>();
    engine::AudioListener::SetPaused(true);
    // Waking also lifts a pause left on the listener and removes the audio source from the
    // listener's object.
    Wake();
    EXPECT_FALSE(engine::AudioListener::IsPaused());
    EXPECT_TRUE(source->IsDestroyed());
    EXPECT_EQ(AudioManager::GetListenerTransform().Get(), &last->GetTransform());

    AudioManager::SetListenerTransform(*first);
    EXPECT_EQ(AudioManager::GetListenerTransform().Get(), &first->GetTransform());
    EXPECT_TRUE(manager->Companion().HasOcclusionDriver());
    // The choice of the first listener counts only while its object is active. After that the
    // other one is returned again.
    first->GetGameObject().SetActive(false);
    EXPECT_EQ(AudioManager::GetListenerTransform().Get(), &last->GetTransform());
}

TEST_F(ManagerTest, DisabledLoggingSilencesAllButSingleWarningsAndMissingGroups) {
    auto group = AddGroup("Hum", {.loggingEnabled = true});
    Wake();
    EXPECT_TRUE(AudioLog::ShouldLogSound(group.Get()));
    EXPECT_FALSE(AudioLog::ShouldLogSound(nullptr));
    EXPECT_TRUE(AudioLog::ValidateSingleMatch(1, "Pause"));
    // The call with 0 returns false, so the || goes on to the call with 2, and both errors are
    // logged.
    EXPECT_FALSE(AudioLog::ValidateSingleMatch(0, "Pause") || AudioLog::ValidateSingleMatch(2, "Pause"));
    EXPECT_EQ(Errors("Pause found no"), 1);
    EXPECT_EQ(Errors("Pause found more"), 1);

    manager->settings.loggingDisabled = true;
    EXPECT_FALSE(AudioLog::ShouldLogSound(group.Get()));
    AudioLog::LogError("quiet");
    AudioLog::LogWarning("quiet");
    AudioLog::LogInfo("quiet");
    IfMissing::BusWarning.Report("quiet");
    EXPECT_EQ(Errors("quiet") + Warnings("quiet") + Messages("quiet"), 0);
    IfMissing::GroupError.Report("loud");
    // Warnings are counted by id: the second 1 is dropped, so three calls leave two lines, even
    // with logging disabled.
    for (auto id : {1, 1, 2}) AudioLog::WarnOnce("loud", id);
    EXPECT_EQ(Errors("loud"), 1);
    EXPECT_EQ(Warnings("loud"), 2);
}

TEST_F(ManagerTest, AGroupHasOneRuleForDucking) {
    Wake();
    auto& ducking = manager->Ducking();
    ducking.AddMusicDuckGroup({.groupName = "Knock", .riseTime = 2});
    // A second rule for the same group is ignored and not merged, so riseTime stays 2.
    ducking.AddMusicDuckGroup({.groupName = "KNOCK", .riseTime = 3});
    EXPECT_THAT(ducking.musicDuckGroupList, ElementsAre(MusicDuckGroup{.groupName = "Knock", .riseTime = 2}));
    ducking.RemoveMusicDuckGroup("knock");
    EXPECT_TRUE(ducking.musicDuckGroupList.empty() && !ducking.Find("Knock"));
}

TEST_F(ManagerTest, AWalkSurvivesTheDeletionOfGroupsAndVoices) {
    for (auto name : {"First", "Second", "Third"}) AddLoop(name)->weight = 2;
    Wake();
    auto& groups = manager->Groups();
    std::vector<std::string> visited;
    // Each group has two entries from its weight of 2. Erasing the front entry during the visit
    // must not make the walk skip the other one, as counting an index up over the shrinking list
    // would. Second is gone before its turn and isn't visited, while Third still is, although
    // First removed itself during its own visit.
    groups.ForEachGroup([&](SoundGroupEntry& group) {
        group.ForEachVoice([&](VoiceEntry&) {
            visited.push_back(group.name);
            group.voices.erase(group.voices.begin());
        });
        if (group.name != "First") return;
        groups.UnregisterGroup("First");
        groups.UnregisterGroup("Second");
    });
    EXPECT_THAT(visited, ElementsAre("First", "First", "Third", "Third"));
}

}
}
