/*
 * Checks work that the manager puts off to later frames: emitter starts, updaters waiting for
 * occlusion, low-pass glides and ambient trackers. The tests fill the queues directly and then run
 * frames with Listen, which lets the manager process them. A queued object may be destroyed or
 * cancelled before its turn, and the queues must cope with that.
 */
#include "PlayingTest.h"
#include "audio/AudioManagerCompanion.h"
#include "audio/playing/AmbientTracker.h"
#include "audio/playing/IAmbientEmitter.h"
#include "audio/playing/WorkQueues.h"
#include "audio/voices/SoundVoiceUpdater.h"
#include "engine/audio/AudioFilters.h"

namespace game {
namespace {

struct CountingEmitter : engine::Component, IAmbientEmitter {
    void StartSound() override { ++starts; }
    int starts = 0;
};

struct QueueTest : PlayingTest {
    WorkQueues& queues = manager->Queues();
};

// Both requests for an emitter merge into one start, and a single cancel removes them. Starting
// the due emitters by hand in the same frame does nothing yet, and the second frame shows that a
// start isn't repeated.
TEST_F(QueueTest, AnEmitterStartsOnceInTheNextFrameUnlessItIsCancelledOrGone) {
    Wake();
    Ref<CountingEmitter> emitters[] = {Add<CountingEmitter>(), Add<CountingEmitter>(), Add<CountingEmitter>()};
    for (int twice = 0; twice < 2; ++twice)
        for (auto& emitter : emitters) queues.RequestEmitterStart(*emitter);
    queues.CancelEmitterStart(*emitters[0]);
    engine::Object::Destroy(emitters[1]);
    queues.StartDueEmitters();
    EXPECT_EQ(emitters[2]->starts, 0);
    for (int frame = 0; frame < 2; ++frame) {
        Listen(1);
        EXPECT_EQ(emitters[0]->starts + emitters[1]->starts, 0);
        EXPECT_EQ(emitters[2]->starts, 1);
    }
}

TEST_F(QueueTest, UpdatersWaitOnceAndInOrder) {
    auto group = AddLoops("Hum", {1, 2});
    Wake();
    // Voice 1 is queued again while it waits; it keeps its first place and isn't returned twice.
    // Once empty, the queue hands out null.
    for (int index : {1, 0, 1}) queues.QueueForOcclusion(*group->voices[index]->GetUpdater());
    for (int index : {1, 0}) EXPECT_EQ(queues.DequeuePendingUpdater().Get(), group->voices[index]->GetUpdater());
    EXPECT_FALSE(queues.HasPendingUpdaters() || queues.DequeuePendingUpdater());
}

// The glide is linear: halfway from 22000 to 1000 is 11500. A second glide in the same play is
// refused with a warning, and a new play allows one again.
TEST_F(QueueTest, ALowPassFilterGlidesOnceUntilTheNextPlay) {
    auto voice = AddLoop("Hum");
    Wake();
    queues.StartLowPassGlide(*voice, 0.5f, 1000);
    EXPECT_FALSE(queues.HasLowPassGlide(*voice)) << "it has no filter";
    auto filter = Ref<engine::AudioLowPassFilter>(&voice->GetOrAddLowPassFilter());
    filter->SetCutoffFrequency(22000);
    queues.StartLowPassGlide(*voice, 0.5f, 1000);
    Listen(FramesPerSecond / 4);
    EXPECT_FLOAT_EQ(filter->CutoffFrequency(), 11500);
    Listen(FramesPerSecond / 4);
    EXPECT_EQ(filter->CutoffFrequency(), 1000);
    queues.StartLowPassGlide(*voice, 0.5f, 2000);
    EXPECT_EQ(Warnings("glide"), 1);

    Play("Hum");
    queues.StartLowPassGlide(*voice, 0.5f, 2000);
    EXPECT_EQ(Warnings("glide"), 1);
    // The filter vanishes in the middle of a glide, which must neither log an error nor silence
    // the voice.
    engine::Object::Destroy(filter);
    EXPECT_EQ(Heard(), 1);
    EXPECT_EQ(Errors(), 0);
}

TEST_F(QueueTest, ATrackerPlaysFadesAndResumesItsSoundUntilItsTargetIsGone) {
    AddLoops("Brook", {1, 2});
    Wake();
    auto& target = ObjectAt(3);
    auto tracker = Add<AmbientTracker>();
    tracker->Initialise(target, {.groupName = "Brook",
                                 .volume = 0.5f,
                                 .follow = true,
                                 .stopMode = AmbientStopMode::FadeOut,
                                 .fadeOutSeconds = 0.25f,
                                 .replaceMode = AmbientReplaceMode::FadeBackIn,
                                 .replaceFadeSeconds = 0.125f});
    manager->Companion().AddTracker(*tracker);
    queues.QueueTracker(*tracker);
    // The tracker moves to its target even before it has a sound to play; playPending is what asks
    // for one.
    EXPECT_EQ(Heard(), 0);
    EXPECT_EQ(tracker->GetTransform().Position().x, 3);
    tracker->playPending = true;
    EXPECT_EQ(Listen(4).left.back(), 0.5f);

    tracker->StopSound();
    // Eight frames are half of the 0.25 second fade, so 0.5 has dropped to 0.25.
    EXPECT_NEAR(Listen(8).left.back(), 0.25f, 0.01f);
    tracker->playPending = true;
    // Twenty frames outlast the 0.125 second fade-in. Had the group's next voice been taken
    // instead, its value of 2 at half volume would give 1.
    EXPECT_EQ(Listen(20).left.back(), 0.5f) << "the same voice";

    // Deactivating the target is enough: the tracker fades out, destroys itself and leaves the
    // companion's count.
    target.GetGameObject().SetActive(false);
    EXPECT_EQ(Listen(30).left.back(), 0);
    EXPECT_FALSE(engine::Alive(tracker));
    EXPECT_EQ(manager->Companion().CountTrackers(), 0);
}

}
}
