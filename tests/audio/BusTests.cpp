/*
 * Tests buses through what is heard and through the bus's own record of its voices. The fixture
 * plays three loops of different levels on three buses, so a sum shows which voices sound and at
 * which bus volume. Bus indices start at 2 here, and a group without a bus has 0 or, after its bus
 * was deleted, -1.
 */
#include "audio/control/BusControl.h"
#include "audio/mixing/MuteAndSolo.h"
#include "support/AudioFixture.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct BusTest : AudioFixture {
    BusTest() {
        AddLoop("Knock", 0.5f, {.busIndex = AddBus("Effects")});
        AddLoop("Splash", 0.25f, {.busIndex = AddBus("Water", 0.5f)});
        AddLoop("Hum", 0.125f, {.busIndex = AddBus("Loops", 0.25f)});
        Wake();
    }
    int BusIndexOf(std::string_view group) { return manager->Groups().FindSoundGroup(group)->busIndex; }

    AudioBuses& buses = manager->Buses();
    BusControl& control = manager->BusVoices();
};

TEST_F(BusTest, DeletingABusFreesItsGroupsAndRenumbersTheLaterOnes) {
    StartVoice("Splash");
    StartVoice("Hum");
    buses.DeleteBus("Water");
    EXPECT_THAT(buses.GetBusNames(), ElementsAre("Effects", "Loops"));
    // "Loops" moves from index 4 to 3, and its group has to follow, or it would point past the
    // end.
    EXPECT_THAT((std::vector{BusIndexOf("Knock"), BusIndexOf("Splash"), BusIndexOf("Hum")}), ElementsAre(2, -1, 3));
    // "Splash" plays on without the factor of its deleted bus.
    EXPECT_EQ(Heard(), 0.25f + 0.125f * 0.25f);
    EXPECT_EQ(buses.FindBus("Loops")->playingVoiceIds.Count(), 1);
}

TEST_F(BusTest, ARoutedVoiceTakesItsPlaceLevelAndOutputAlong) {
    auto water = buses.FindBus("Water");
    water->voiceLimit = 1;
    water->outputMixerGroup = New<engine::AudioMixerGroup>("Wet", New<engine::AudioMixer>());
    auto& voice = StartVoice("Knock");
    // The second assignment names the bus that the voice is on already. It must neither count the
    // voice twice nor lose it.
    for (int twice = 0; twice < 2; ++twice) {
        buses.AssignGroupToBus("Knock", "Water");
        EXPECT_TRUE(water->IsAtLimit());
    }
    // The level of 0.5 times the volume 0.5 of "Water".
    EXPECT_EQ(Heard(), 0.25f);
    EXPECT_THAT(buses.GetPlayingVoicesOfBus("Water"), ElementsAre(Ref(&voice)));
    EXPECT_TRUE(buses.FindBus("Effects")->playingVoiceIds.IsEmpty());
    EXPECT_EQ(voice.GetAudioSource().outputAudioMixerGroup, water->outputMixerGroup);
    buses.SetBusOutput("Water", nullptr);
    // Clearing the output reaches the playing voice, while the bus keeps the mixer group it was
    // given.
    EXPECT_TRUE(water->outputMixerGroup && !voice.GetAudioSource().outputAudioMixerGroup);

    buses.AssignGroupToBus("Knock", std::nullopt);
    EXPECT_EQ(BusIndexOf("Knock"), 0);
    EXPECT_FALSE(water->IsAtLimit());
    EXPECT_EQ(Heard(), 0.5f);
}

TEST_F(BusTest, ABusIsCreatedOnce) {
    // Bus names differ by case, so "effects" is new beside "Effects". It is the fourth bus and
    // gets index 2 + 3 = 5.
    EXPECT_TRUE(buses.CreateBus("effects", {.creatorId = 7, .isTemporary = true}));
    EXPECT_EQ(buses.GetBusIndex("effects"), 5);
    EXPECT_TRUE(buses.GetBusByIndex(5)->isTemporary && buses.GetBusByIndex(5)->creatorIds.Contains(7));
    EXPECT_FALSE(buses.CreateBus("Effects", {.logIfExists = false}));
    EXPECT_EQ(Errors(), 0);
    EXPECT_FALSE(buses.CreateBus("Effects"));
    EXPECT_EQ(Errors("\"Effects\""), 1);
    // The two refused calls have added nothing.
    EXPECT_EQ(buses.buses.size(), 4u);
}

TEST_F(BusTest, AnUnknownNameIsLoggedAndChangesNothing) {
    StartVoice("Knock");
    auto& muting = manager->Muting();
    auto& here = manager->GetTransform();
    const std::function<void()> operations[] = {
        [&] { manager->Levels().SetGroupVolume("Nope", 0); },
        [&] { EXPECT_EQ(manager->Levels().GetGroupVolume("Nope"), 0); },
        [&] { muting.MuteGroup("Nope"); },
        [&] { muting.UnmuteGroup("Nope"); },
        [&] { muting.SoloGroup("Nope"); },
        [&] { muting.UnsoloGroup("Nope"); },
        [&] { muting.MuteBus("Nope"); },
        [&] { muting.UnmuteBus("Nope"); },
        [&] { muting.ToggleBusMute("Nope"); },
        [&] { muting.SoloBus("Nope"); },
        [&] { muting.UnsoloBus("Nope"); },
        [&] { buses.SetBusVolumeByName("Nope", 0); },
        [&] { buses.SetBusPitch("Nope", 2); },
        [&] { buses.SetBusOutput("Nope", nullptr); },
        [&] { buses.AssignGroupToBus("Nope", "Water"); },
        [&] { buses.AssignGroupToBus("Knock", "Nope"); },
        [&] { control.StopBusVoicesOlderThan("Nope", 0); },
        [&] { control.GlideBusPitch("Nope", 1, 1, [] { ADD_FAILURE(); }); },
        [&] { control.PauseBusOfTransform(here, "Nope"); },
        [&] { control.UnpauseBusOfTransform(here, "Nope"); },
        [&] { control.StopBusOfTransform(here, "Nope"); },
    };
    // Each operation has to log the name at least once and leave "Knock" audible at its old level.
    // The trace gives the position of a failing operation in the list.
    for (auto& operation : operations) {
        SCOPED_TRACE(&operation - operations);
        auto logged = Errors("\"Nope\"") + Warnings("\"Nope\"");
        operation();
        EXPECT_GT(Errors("\"Nope\"") + Warnings("\"Nope\""), logged);
        EXPECT_EQ(Heard(), 0.5f);
    }
    buses.DeleteBus("Nope");
    // With three buses the valid indices are 2 to 4, so 1 and 5 lie just outside.
    for (auto index : {-1, 1, 5, INT_MIN}) buses.DeleteBusAt(index);
    EXPECT_EQ(buses.buses.size(), 3u);
    EXPECT_THAT(buses.GetPlayingVoicesOfBus("Nope"), IsEmpty());
}

// "Knock" and "Hum" are 1.5 seconds old at the stop, but "Hum" is on another bus. "Splash" is
// exactly 0.5 seconds old, which does not count as older than 0.5.
TEST_F(BusTest, OnlyTheBussOlderVoicesAreStopped) {
    buses.AssignGroupToBus("Splash", "Effects");
    auto& old = StartVoice("Knock");
    auto& elsewhere = StartVoice("Hum");
    Listen(FramesPerSecond);
    auto& young = StartVoice("Splash");
    Listen(FramesPerSecond / 2);
    control.StopBusVoicesOlderThan("Effects", 0.5f);
    EXPECT_FALSE(old.IsActive());
    EXPECT_TRUE(young.IsActive() && elsewhere.IsActive());
}

TEST_F(BusTest, AGlidesCallbackRunsOnceWhenItEnds) {
    std::string calls;
    auto glide = [&](const char* bus, float offset, float seconds, char mark) {
        control.GlideBusPitch(bus, offset, seconds, [&calls, mark] { calls += mark; });
    };
    StartVoice("Knock");
    Listen(1);
    // Without an offset the callback runs even for an unknown bus. The four callbacks here are due
    // before a single frame has passed.
    glide("Nope", 0, 1, 'a');
    glide("Water", 0.1f, 1, 'b');
    glide("Effects", 0.1f, 0.1f, 'c');
    glide("Effects", 0.1f, 0, 'd');
    EXPECT_EQ(calls, "abcd") << "no offset, no voice, no time";
    for (auto offset : {3.5f, -3.5f, NAN}) glide("Effects", offset, 1, 'x');
    EXPECT_EQ(Errors("pitch offset"), 3);

    calls.clear();
    // A new glide on the same bus ends the running one, whose callback is called at that moment.
    glide("Effects", 0.1f, 1, 'e');
    glide("Effects", 0.1f, 0.25f, 'f');
    // One frame before the quarter second is over the second callback must still be waiting; the
    // next frame brings it.
    Listen(FramesPerSecond / 4 - 1);
    EXPECT_EQ(calls, "e") << "replaced";
    Listen(1);
    EXPECT_EQ(calls, "ef");

    // The callback starts another glide and then deletes the bus under it. The glide is dropped
    // with its bus, so its own callback never comes.
    control.GlideBusPitch("Effects", 0.1f, 0.25f, [&] {
        glide("Effects", 0.1f, 0.25f, 'x');
        buses.DeleteBus("Effects");
    });
    Listen(FramesPerSecond);
    EXPECT_EQ(calls, "ef") << "its bus is gone";
    EXPECT_EQ(Warnings("\"Effects\""), 1);
}

}
}
