#include "core/QueuedScheduler.h"
#include "persistence/Note.h"
#include "persistence/files/RemoteItemStore.h"
#include <gtest/gtest.h>
#include <map>

namespace game {

/// A service whose next requests may fail.
struct RemoteStorage : IRemoteStorage {
    std::map<std::string, Bytes> items;
    int failures = 0;
    void Download(const std::string& owner, const std::string& key, Reply<Result<Bytes>> reply) override {
        if (failures-- > 0) return reply(Outcome::FromMessage("No answer.", 1));
        reply(items[owner + "/" + key]);
    }
    void Upload(const std::string& owner, const std::string& key, const Bytes& bytes, Reply<Outcome> reply) override {
        if (failures-- > 0) return reply(Outcome::FromMessage("No answer " + std::to_string(failures) + ".", 1));
        items[owner + "/" + key] = bytes;
        reply({});
    }
};

struct RemoteItemStoreTest : testing::Test {
    ServiceContainer context;
    Ref<QueuedScheduler> scheduler = New<QueuedScheduler>();
    Ref<RemoteItemStore> store = New<RemoteItemStore>(context, StreamMode::Plain, "me");
    RemoteItemStoreTest() { context.Register<IActionScheduler>(scheduler); }

    template <class T> T Wait(const Ref<AsyncResult<T>>& result) {
        std::optional<T> answer;
        result->OnCompleted([&](auto& value) { answer = value; });
        scheduler->RunAll();
        return answer.value();
    }
    SaveResult Save(const char* text) { return Wait(store->SaveAsync(EngineNote{{text}}, {"slot", "dat"})); }
    LoadResult<EngineNote> Load() { return Wait(store->LoadAsync<EngineNote>({"slot", "dat"})); }
};

TEST_F(RemoteItemStoreTest, SavesAndLoads) {
    EXPECT_EQ(Save("a").code, SaveStatus::AsyncWriteFailed) << "there is no service";
    auto service = New<RemoteStorage>();
    context.Register<IRemoteStorage>(service);

    EXPECT_EQ(Load().code, LoadStatus::NothingStored);
    service->failures = 1;
    EXPECT_EQ(Save("a").code, SaveStatus::Saved);
    EXPECT_EQ(service->items["me/slot.dat"], (Bytes{1, 'a'}));
    EXPECT_EQ(Load().value->text, "a");
    EXPECT_EQ(store->GetSerializedSize(Note{"abc"}), 4u);

    service->failures = 2;
    auto failed = Save("b");
    EXPECT_EQ(failed.code, SaveStatus::AsyncWriteFailed);
    EXPECT_EQ(failed.outcome.Status(), Note::FailureCode);
    EXPECT_EQ(failed.outcome.Message(), "No answer 0.");
    service->failures = 1;
    EXPECT_EQ(Load().code, LoadStatus::ReadFailed);
    EXPECT_EQ(Save("").code, SaveStatus::NothingToWrite);
    EXPECT_EQ(Save("?").code, SaveStatus::Saved);
    EXPECT_EQ(Load().code, LoadStatus::Undecodable);
}

}
