#include "core/IActionScheduler.h"
#include "persistence/streams/Serializer.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct Scheduler : IActionScheduler {
    bool onMainThread = true;
    void Post(Timing, Action action) override { action(); }
    void Post(Action action) override { action(); }
    void ScheduleAfter(Action action, float) override { action(); }
    bool IsMainThread() const override { return onMainThread; }
};

/// Stands for whatever touches engine objects.
struct Thing {
    static constexpr std::uint8_t FailureCode = 21;
    std::int32_t value = 0;
    void Write(DataWriter& writer) const {
        writer.Context().Resolve<IActionScheduler>().RequireMainThread();
        writer.WriteInt(value);
    }
    static Thing Read(DataReader& reader, std::uint16_t) { return {reader.ReadInt()}; }
};

TEST(Serializer, AnswersWithTheObjectsOwnCode) {
    ServiceContainer services;
    Serializer serializer(services, StreamMode::CompressedEnciphered);
    EXPECT_EQ(serializer.SerializeToBytes(Thing{5}).GetOutcome().Status(), Thing::FailureCode) << "no scheduler, no crash";

    auto scheduler = New<Scheduler>();
    services.Register<IActionScheduler>(scheduler);
    auto bytes = serializer.SerializeToBytes(Thing{5}).Value();
    EXPECT_EQ(serializer.DeserializeFromBytes<Thing>(bytes).Value().value, 5);
    EXPECT_EQ(serializer.DeserializeFromBytes<Thing>({}).GetOutcome().Message(), "There is no data.");

    scheduler->onMainThread = false;
    EXPECT_TRUE(serializer.SerializeToBytes(Thing{5}).GetOutcome().IsMainThreadRefusal());
}

}
