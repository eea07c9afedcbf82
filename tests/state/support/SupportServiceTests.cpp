/*
 * Tests sending a game as a support report, fetching one back, shrinking a report to a size limit,
 * and the lookups and save counts of StoreTasks. A loopback server answers with whatever response
 * holds at the time. The web settings are registered at once but filled in only by Connect, so a
 * test that skips it runs without a reachable service.
 */
#include "persistence/WebTest.h"
#include "state/progress/ProgressFixture.h"
#include "state/support/StoreTasks.h"
#include "state/support/SupportService.h"
#include <openssl/evp.h>

using namespace game;

namespace {

// EVP_EncodeBlock writes a closing zero after the text, so the buffer has room for one extra group
// of four and that byte. Four input bytes give a buffer of 9: 8 characters and the zero, which the
// resize to the returned length cuts off.
std::string Base64(const std::string& bytes) {
    std::string text(bytes.size() / 3 * 4 + 5, '\0');
    text.resize(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), reinterpret_cast<const unsigned char*>(bytes.data()),
                                int(bytes.size())));
    return text;
}

/// A screen on which the player can cancel the operation.
struct CancellingUi final : FakeUiService {
    Ref<ITaskProgressScreen> OpenTaskProgress(IQueuedOperation& operation) override {
        shown = &operation;
        return {};
    }
    WeakRef<IQueuedOperation> shown;
};

struct SupportTest : ProgressFixture {
    // support is built before this body registers web, so the service cannot take the settings
    // from the container in its constructor.
    SupportTest() {
        BeginGame(GameKind::Simulation);
        services.Register<WebSettings>(web);
    }
    void Connect() {
        web->host = server.Host();
        web->usesHttps = false;
        web->pathIdentifier = "game";
        web->secret = "secret";
    }

    // Declared before server, whose handler reads it at each request; it therefore outlives the
    // server, and a test may change the reply between requests.
    std::string response = Signed(R"("status":"ok")");
    LoopbackServer server{[this](auto&) { return response; }};
    Ref<WebSettings> web = New<WebSettings>();
    Ref<SupportService> support = New<SupportService>(services);
};

TEST_F(SupportTest, SendsTheGameAndFetchesOne) {
    Connect();
    AddTank();
    EXPECT_EQ(Await(support->PrepareReport()).code, SaveStatus::Saved);
    const auto sent = server.Requests().at(0);
    EXPECT_EQ(support->ReportText(), game->GetIdentifiedRecord().GetIdentity().ToString());
    EXPECT_TRUE(sent.line.starts_with("POST /items/game/Report/" + support->ReportText())) << sent.line;

    response = Signed(R"("status":"ok","items":[{"data":")" + Base64(sent.body) + R"(","created":1}])");
    const auto fetched = Await(support->FetchState());
    ASSERT_EQ(fetched.code, LoadStatus::Loaded);
    EXPECT_EQ(fetched.value->listPartData.tanks.size(), 1u);
}

TEST_F(SupportTest, AnswersEveryRequestWithoutAServiceOrAGame) {
    auto first = support->PrepareReport();
    // Asked while the first request has not been awaited; both must still be answered, each with a
    // failure.
    EXPECT_EQ(Await(support->PrepareReport()).code, SaveStatus::AsyncWriteFailed);
    EXPECT_FALSE(Await(first).outcome);
    EXPECT_EQ(Await(support->FetchState()).code, LoadStatus::ReadFailed);

    states->game = nullptr;
    EXPECT_EQ(Await(support->PrepareReport()).outcome.Status(), 23);
    EXPECT_EQ(Await(support->FetchState()).outcome.Status(), 23);
}

TEST_F(SupportTest, ACancelledRequestSendsNothing) {
    Connect();
    auto screens = New<CancellingUi>();
    services.Register<IUiService>(screens);
    auto request = support->PrepareReport();
    screens->shown->Cancel();
    EXPECT_EQ(Await(request).code, SaveStatus::Cancelled);
    EXPECT_TRUE(server.Requests().empty());
}

TEST_F(SupportTest, ShrinksNoMoreThanItMust) {
    AddTank();
    auto target = AddTank();
    for (int day = 0; day < 3; ++day) target->GetEquipment().AdvanceStep(TimeSpanKind::Day);
    game->GetTally().OnShortcutFUsed();
    const auto whole = game->CreateSnapshot();

    // The first limit is one above the full size, so nothing has to go. Each later limit is the
    // size just reached, which forces one more cut from a fresh copy: the other tank goes at step
    // 1, the tally count at step 3.
    auto limit = WriteToBytes(services, whole).size() + 1;
    for (int steps = 0; steps <= 3; ++steps) {
        auto report = whole;
        auto size = [&] { return WriteToBytes(services, report).size(); };
        SupportService::Shrink(report, target->GetIdentity(), [&] { return size() >= limit; });
        EXPECT_EQ(report.listPartData.tanks.size(), steps == 0 ? 2u : 1u);
        EXPECT_EQ(report.tallyData[TallyCounter::ShortcutFUses].IsZero(), steps == 3) << steps;
        limit = size();
    }
}

TEST_F(SupportTest, StoreTasksFindRequestsAndCountSaves) {
    auto answered = [&](StoreCode code) { return New<AsyncResult<StoreCode>>(services, code); };
    const StoreRequest requests[]{{{}, false, answered(StoreCode::Failed)},
                                  {"Game", true, answered(StoreCode::Failed)},
                                  {"Game", false, answered(StoreCode::Stored)},
                                  {"Broken", false, {}}};
    std::vector<int> answers;
    for (auto name : {"gAME", "Tank", "Broken"}) {
        StoreTasks::Lookup(services, requests, name,
                           [&](auto& found) { answers.push_back(found ? int(found.Value()) : found.GetOutcome().Status()); });
    }
    // The name matches without regard to case; 3 answers a name that no request has, and 23 a
    // request without a result.
    EXPECT_EQ(answers, (std::vector{0, 3, 23}));

    for (auto code : {StoreCode::Stored, StoreCode::Failed}) EXPECT_EQ(StoreTasks::CountSave(game, code).Value(), code);
    // Failed saves count too.
    EXPECT_EQ(game->GetIdentifiedRecord().GetSaveCount(), 2);
    EXPECT_EQ(StoreTasks::CountSave({}, StoreCode::Stored).GetOutcome().Status(), 23);
}

}
