/*
 * Tests how a custom event finds its receivers, when it is delivered, and what a receiver may do
 * in the middle of a delivery. Receivers register with the manager's events and append their
 * object's name to one shared text, so a string such as "ocs" shows both who was reached and in
 * which order. Most tests go through Fire, which starts a new frame first, because an event that
 * has already fired in a frame isn't delivered again in it. The startup test builds on the plain
 * fixture instead, since its receiver has to be registered before the manager wakes.
 */
#include "audio/events/CustomEvents.h"
#include "audio/events/ICustomEventSink.h"
#include "base/ScopeExit.h"
#include "support/AudioFixture.h"
#include <set>

namespace game {
namespace {

using enum EventReceiveMode;
using enum ReceiverFilterMode;

/// Writes its object's name into a shared text for each event that it receives.
struct Receiver : engine::Component, ICustomEventSink {
    Receiver(std::string& heard, std::string eventName) : heard(heard), eventName(std::move(eventName)) {}

    void CheckEventNames() override {}
    void OnCustomEvent(std::string_view /*eventName*/, const engine::Vector3& originPosition) override {
        // The name is written before the action runs, so a receiver whose action throws still
        // shows up in the text.
        heard += GetGameObject().name;
        lastOrigin = originPosition;
        if (action) action();
    }
    // The answer follows eventName as it is now, so a test can change what a registered receiver
    // handles without registering it again.
    bool HandlesEvent(std::string_view name) const override { return name == eventName; }
    void Subscribe() override { AudioManager::GetInstance()->Events().RegisterReceiver(*this, GetTransform()); }
    void Unsubscribe() override { AudioManager::GetInstance()->Events().UnregisterReceiver(*this); }
    std::vector<TriggerEventRecord> ListEventRecords() const override { return {{.customEventName = eventName}}; }

    std::string& heard;
    std::string eventName;
    engine::Vector3 lastOrigin;
    AudioCallback action;
};

struct CustomEventTest : AudioFixture {
    CustomEventTest() {
        events.CreateCustomEvent("Feed");
        Wake();
    }
    Ref<Receiver> AddReceiver(std::string name, float x = 0, engine::Transform* parent = nullptr, std::string eventName = "Feed") {
        auto receiver = New<engine::GameObject>(std::move(name), parent)->AddComponent<Receiver>(heard, std::move(eventName));
        // The position is in world space, also for a child: a receiver at 10 below a parent at 15
        // stands at 10.
        receiver->GetTransform().SetPosition({x, 0, 0});
        receiver->Subscribe();
        return receiver;
    }
    /// Fires the event in a new frame, and returns who received it.
    std::string Fire(engine::Transform& origin) {
        // Without a new frame, a second call in the same test would be turned down as a repeat.
        // The text is cleared after it, so that anything delivered during that frame doesn't
        // count.
        Listen(1);
        heard.clear();
        events.RaiseCustomEvent("Feed", &origin, IfRepeated::Warn);
        return heard;
    }

    CustomEvents& events = manager->Events();
    std::string heard;
};

TEST_F(CustomEventTest, TheModesChooseTheReceivers) {
    auto parent = AddReceiver("p", 15);
    // Seen from the origin at 10, the distances are 0 for o, 1 for s, 3 for c and 5 for p. The
    // receiver x is a child of the origin but handles another event, so it must not turn up in any
    // case.
    auto& origin = AddReceiver("o", 10, &parent->GetTransform())->GetTransform();
    AddReceiver("c", 13, &origin);
    AddReceiver("s", 9);
    AddReceiver("x", 10, &origin, "Knock");
    // Receivers are named in the order in which they registered, "pocs", unless the closest are
    // picked: three of four come by distance, "osc". Both distance modes include their limit, so c
    // at exactly 3 is in each. A count of -1 reaches nobody, yet a lone candidate is reached even
    // with a count of 0.
    struct Case {
        CustomEventSettings settings;
        std::string receivers;
    } cases[] = {
        {{Always}, "pocs"},
        {{.receiveMode = WithinDistance, .distance = 3}, "ocs"},
        {{.receiveMode = BeyondDistance, .distance = 3}, "pc"},
        {{Never}, ""},
        {{OnOriginTransform}, "o"},
        {{ChildrenOfOrigin}, "c"},
        {{ParentsOfOrigin}, "p"},
        {{OriginAndChildren}, "oc"},
        {{OriginAndParents}, "op"},
        {{.filterMode = ClosestReceivers, .filterCount = 3}, "osc"},
        {{.filterMode = ClosestReceivers, .filterCount = 4}, "pocs"},
        {{.filterMode = ClosestReceivers, .filterCount = -1}, ""},
        {{.receiveMode = OriginAndChildren, .filterMode = ClosestReceivers}, "o"},
        {{.receiveMode = ChildrenOfOrigin, .filterMode = ClosestReceivers, .filterCount = 0}, "c"},
    };
    for (auto& [settings, receivers] : cases) {
        // Deleting the event leaves the receivers registered, so they hear the new one of the same
        // name.
        events.DeleteCustomEvent("Feed");
        events.CreateCustomEvent("Feed", settings);
        EXPECT_EQ(Fire(origin), receivers);
    }
    EXPECT_EQ(parent->lastOrigin, engine::Vector3(10, 0, 0));

    events.DeleteCustomEvent("Feed");
    events.CreateCustomEvent("Feed", {.filterMode = RandomReceivers});
    std::set<std::string> drawn;
    // A draw reaches one receiver. If all four are equally likely, the chance that 40 draws miss
    // one of them is about 4 in 100,000.
    for (int i = 0; i < 40; ++i) drawn.insert(Fire(origin));
    EXPECT_THAT(drawn, testing::UnorderedElementsAre("p", "o", "c", "s"));
    EXPECT_EQ(Errors() + Warnings(), 0);
}

TEST_F(CustomEventTest, BadFiringsAreReportedAndDeliverNothing) {
    auto origin = Ref(&AddReceiver("a")->GetTransform());
    // An empty name and the name for none mean that no event was chosen, which is not an error.
    for (std::string_view ignored : {std::string_view(), AudioNames::None}) events.RaiseCustomEvent(ignored, origin, IfRepeated::Warn);
    EXPECT_EQ(Errors(), 0);
    // Names are case-sensitive, so "feed" is unknown, and raising and queueing it report one error
    // each.
    events.RaiseCustomEvent("feed", origin, IfRepeated::Warn);
    events.QueueCustomEvent("feed", origin);
    events.RaiseCustomEvent("Feed", nullptr, IfRepeated::Warn);
    EXPECT_EQ(Errors("\"feed\""), 2);
    EXPECT_EQ(Errors("no origin"), 1);
    EXPECT_EQ(heard, "");

    // All three fall into one frame: the first is delivered, the second is dropped silently and
    // the third is dropped with a warning. The failed call without an origin hasn't used up the
    // frame's firing.
    for (auto ifRepeated : {IfRepeated::Warn, IfRepeated::Ignore, IfRepeated::Warn}) events.RaiseCustomEvent("Feed", origin, ifRepeated);
    EXPECT_EQ(heard, "a");
    EXPECT_EQ(Warnings(), 1);

    AudioManager::SetQuitting(true);
    // The flag is shared by all managers, so it has to be reset even if the test ends early.
    ScopeExit restore([] { AudioManager::SetQuitting(false); });
    EXPECT_EQ(Fire(*origin), "");
}

TEST_F(CustomEventTest, AReceiverMayFireQueueDeleteAndDestroyDuringADelivery) {
    events.CreateCustomEvent("Knock");
    auto first = AddReceiver("a");
    auto doomed = AddReceiver("b");
    AddReceiver("c")->action = [] { throw InvalidOperationError("From a receiver"); };
    AddReceiver("d");
    auto knocked = AddReceiver("K", 0, nullptr, "Knock");
    auto origin = Ref(&first->GetTransform());
    // Knock is delivered inside the delivery of Feed, which puts K right behind a. Then b is
    // destroyed before its turn and is skipped, while c and d still receive an event that no
    // longer exists. The exception from c becomes one logged error and doesn't keep d from its
    // turn.
    first->action = [&] {
        events.RaiseCustomEvent("Knock", origin, IfRepeated::Warn);
        engine::Object::DestroyImmediate(&doomed->GetGameObject());
        events.DeleteCustomEvent("Feed");
    };
    // The queued Knock comes up in the frame in which Knock has already fired, so it ends in a
    // warning. Otherwise K would queue it again without end.
    knocked->action = [&] { events.QueueCustomEvent("Knock", origin); };
    events.QueueCustomEvent("Feed", origin);
    EXPECT_EQ(heard, "");
    Listen(2);
    EXPECT_EQ(heard, "aKcd");
    EXPECT_EQ(Warnings("already fired"), 1);
    EXPECT_EQ(Errors(), 1);
}

TEST_F(CustomEventTest, AReceiverIsRegisteredOnceAndLeavesWhateverItHandlesByThen) {
    auto receiver = AddReceiver("a");
    // The second registration changes nothing, so the transform given first stays and the
    // manager's isn't listed.
    events.RegisterReceiver(*receiver, manager->GetTransform());
    EXPECT_THAT(events.GetReceiverTransforms("Feed"), testing::ElementsAre(Ref(&receiver->GetTransform())));
    receiver->eventName = "Knock";
    // The list of transforms asks the receiver what it handles now, but a delivery goes by what it
    // handled when it registered. Unsubscribing must therefore remove it without relying on its
    // current event name.
    EXPECT_TRUE(events.GetReceiverTransforms("Feed").empty());
    EXPECT_EQ(Fire(manager->GetTransform()), "a");
    receiver->Unsubscribe();
    EXPECT_EQ(Fire(manager->GetTransform()), "");
}

TEST_F(CustomEventTest, CreatingAgainOnlyAddsTheCreatorOrIsAnError) {
    // An existing event keeps its settings, so Never is ignored and 7 merely joins the creators.
    // With LogError, 8 isn't even added.
    events.CreateCustomEvent("Feed", {Never}, 7, IfEventExists::AddCreator);
    events.CreateCustomEvent("Feed", {Never}, 8, IfEventExists::LogError);
    auto event = events.FindCustomEvent("Feed");
    EXPECT_EQ(event->receiveMode, Always);
    EXPECT_EQ(event->categoryName, AudioNames::DefaultEventCategory);
    EXPECT_TRUE(event->creatorIds.Contains(7) && !event->creatorIds.Contains(8));

    auto category = events.CreateCustomEventCategory("Tank", 7);
    EXPECT_EQ(events.CreateCustomEventCategory("Tank", 8, IfEventExists::AddCreator), category);
    // Without a choice for an existing category, the call logs an error and returns null. Together
    // with the event refused to 8, that makes two errors.
    EXPECT_FALSE(events.CreateCustomEventCategory("Tank", 9));
    EXPECT_EQ(category->creatorIds.Count(), 2);
    EXPECT_EQ(Errors("exists already"), 2);
}

using StartupEventTest = AudioFixture;

TEST_F(StartupEventTest, ASoundThatTheEventStartsPlaysOnAndTheEventMayFireAgainAtOnce) {
    std::string heard;
    auto voice = AddLoop("Hum");
    auto& events = manager->Events();
    events.CreateCustomEvent(AudioNames::StartupEvent);
    auto receiver = Add<Receiver>(heard, std::string(AudioNames::StartupEvent));
    events.RegisterReceiver(*receiver, receiver->GetTransform());
    receiver->action = [&] { StartVoice("Hum"); };
    manager->GetGameObject().SetActive(true);
    // The second firing should just write the name and not start another Hum.
    receiver->action = {};
    // No frame has passed since the manager raised this event on waking, yet it is delivered again
    // without a warning. The startup firing doesn't count as the frame's first.
    events.RaiseCustomEvent(AudioNames::StartupEvent, &manager->GetTransform(), IfRepeated::Warn);
    EXPECT_EQ(heard, "GameObjectGameObject");
    EXPECT_EQ(Heard(), 1);
    voice->FadeOutAndStop(0);
    EXPECT_EQ(Heard(), 0);
    EXPECT_FALSE(voice->GetGameObject().IsActiveSelf());
    EXPECT_EQ(Errors() + Warnings(), 0);
}

}
}
