/*
 * Checks that the serializer turns exceptions from an object's own Write into failed results,
 * using a note that needs a scheduler and the main thread. The serializer is created before the
 * scheduler is registered, so services must be resolved at each use.
 */
#include "persistence/Note.h"
#include "persistence/streams/Serializer.h"
#include "support/QueuedScheduler.h"
#include <gtest/gtest.h>

using namespace game;

TEST(Serializer, FailuresCarryTheObjectsFailureCode) {
    ServiceContainer services;
    Serializer serializer(services, StreamMode::CompressedEnciphered);
    const EngineNote note{{"a"}};
    EXPECT_EQ(serializer.SerializeToBytes(note).GetOutcome().Status(), ToStatus(Note::Failure))
        << "a missing scheduler is a failure, not a crash";

    auto scheduler = New<QueuedScheduler>();
    services.Register<IActionScheduler>(scheduler);
    auto bytes = serializer.SerializeToBytes(note).Value();
    EXPECT_EQ(serializer.DeserializeFromBytes<EngineNote>(bytes).Value().text, "a");
    EXPECT_EQ(serializer.DeserializeFromBytes<EngineNote>({}).GetOutcome().Message(), "There is no data.");

    // Work posted with Timing::Pool doesn't count as the main thread, so EngineNote::Write is
    // refused.
    scheduler->Post(Timing::Pool, [&] { EXPECT_TRUE(serializer.SerializeToBytes(note).GetOutcome().IsMainThreadRefusal()); });
    scheduler->RunAll();
}
