/*
 * Runs a RemoteItemStore against a local HTTP server that gives prepared answers in order. Each
 * test fills the list of responses, saves or loads one note and checks the status code, the error
 * or the requests that arrived. Save and Load look synchronous because Wait runs the scheduler's
 * queue until the result is in.
 */
#include "persistence/Note.h"
#include "persistence/WebTest.h"
#include "persistence/web/RemoteItemStore.h"

namespace game {

struct RemoteItemStoreTest : WebTest {
    // If the queue empties before the result completes, value() throws, which fails the test
    // instead of hanging it.
    template <class T> T Wait(const Ref<AsyncResult<T>>& result) {
        std::optional<T> received;
        result->OnCompleted([&](auto& value) { received = value; });
        scheduler->RunAll();
        return received.value();
    }
    SaveResult Save(const char* text) { return Wait(store->SaveAsync(EngineNote{{text}}, {"slot", "dat"})); }
    LoadResult<EngineNote> Load() { return Wait(store->LoadAsync<EngineNote>({"slot", "dat"})); }

    Ref<RemoteItemStore> store = New<RemoteItemStore>(services, StreamMode::Plain, "me");
    const std::string stored = Signed(R"("status":"ok")");
    const std::string full = R"({"status":5,"message":"There is no room."})";
};

TEST_F(RemoteItemStoreTest, RetriesAFailedUploadOnce) {
    responses = {full, stored};
    EXPECT_EQ(Save("a").code, SaveStatus::Saved);
    auto requests = server.Requests();
    ASSERT_EQ(requests.size(), 2u);
    EXPECT_TRUE(requests[1].line.starts_with("POST /items/game%201/slot.dat/me?"));
    // The body is the note's length in one byte followed by its text, which is also why "abc" has
    // size 4.
    EXPECT_EQ(requests[1].body, "\1a");
    EXPECT_EQ(store->GetSerializedSize(Note{"abc"}), 4u);

    // The first two answers both fail, so the save gives up after its one retry and reports the
    // last error. The third answer stays unused: the empty note sends no request, which leaves the
    // total at 2 + 2 = 4.
    responses = {"", full, stored};
    auto failed = Save("b");
    EXPECT_EQ(failed.code, SaveStatus::AsyncWriteFailed);
    EXPECT_EQ(failed.outcome.Status(), ToStatus(Note::Failure));
    EXPECT_EQ(failed.outcome.Message(), "There is no room.");
    EXPECT_EQ(Save("").code, SaveStatus::NothingToWrite);
    EXPECT_EQ(server.Requests().size(), 4u);
}

TEST_F(RemoteItemStoreTest, ReportsEachLoadStatus) {
    responses = {Signed(R"("status":"ok","items":[{"data":"AWE=","created":1}])"), Signed(R"("status":"ok","items":[])"),
                 Signed(R"("status":"ok","items":[{"data":"AT8=","created":1}])"), full};
    EXPECT_EQ(Load().value->text, "a");
    // An empty list means that nothing is stored. Data that arrives but can't be read is
    // Undecodable, and an error answer is ReadFailed.
    EXPECT_EQ(Load().code, LoadStatus::NothingStored);
    EXPECT_EQ(Load().code, LoadStatus::Undecodable);
    auto failed = Load();
    EXPECT_EQ(failed.code, LoadStatus::ReadFailed);
    EXPECT_EQ(failed.outcome.Status(), ToStatus(Note::Failure));
    EXPECT_EQ(failed.outcome.Kind(), ErrorKind::Network);
}

}
