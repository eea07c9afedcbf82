#include "core/QueuedScheduler.h"
#include "core/services/ErrorReporter.h"
#include "core/values/HashText.h"
#include "persistence/LoopbackServer.h"
#include "persistence/json/JsonText.h"
#include "persistence/web/WebDigest.h"
#include "persistence/web/WebRequests.h"
#include "persistence/web/WebStorage.h"
#include "support/SceneTest.h"

namespace game {
namespace {

TEST(WebDigest, TakesValuesInTheOrderOfTheirKeys) {
    auto answer = R"({"status":"ok","b":[1,{"d":"x","c":true},2.5],"a":"first","inner":{"signature":"?","z":7},"message":null,"signature":"?"})";
    EXPECT_EQ(WebDigest::Compute(JsonText::Parse(answer), "secret"), HashText::Md5Hex("first1truex2.57secret"));
    EXPECT_THROW(WebDigest::Compute(JsonText::Parse(R"({"a":null})"), "secret"), NullReferenceError);
}

/// The members with their signature, as the service sends them.
std::string Signed(const std::string& members, const std::string& secret = "secret") {
    auto answer = JsonText::Parse("{" + members + "}").As<JsonMap>();
    answer.Set("signature", WebDigest::Compute(answer, secret));
    return JsonText::Serialize(answer);
}

struct WebTest : SceneTest {
    WebTest() {
        services.Register<IActionScheduler>(scheduler);
        services.Register<IErrorReporter>(New<ErrorReporter>());
        services.Register<WebSettings>(settings);
        settings->host = server.Host();
        settings->usesHttps = false;
        settings->pathIdentifier = "game 1";
        settings->secret = "secret";
        settings->altSecret = "other";
    }
    template <class Request> typename Request::Result Ask(const Request& request) {
        std::optional<typename Request::Result> answer;
        Send(services, request, [&](auto result) { answer = result; });
        EXPECT_FALSE(answer);
        scheduler->RunAll();
        return answer.value();
    }

    std::string answer;
    LoopbackServer server{[this](auto&) { return answer; }};
    Ref<QueuedScheduler> scheduler = New<QueuedScheduler>();
    Ref<WebSettings> settings = New<WebSettings>();
};

TEST_F(WebTest, SignsWhatItAsks) {
    answer = Signed(R"("status":"ok","items":[{"data":"AQL/","created":100}])");
    auto item = Ask(RemoteLoadRequest{"me/you", "slot 1.dat"});
    EXPECT_FALSE(item.HasError());
    EXPECT_EQ(item.data, (Bytes{1, 2, 255}));
    EXPECT_EQ(item.GetTime(), Timestamp(std::chrono::seconds(100)));

    answer = Signed(R"("status":"ok","seconds":-1,"text":"Hello","flag":"ok")", "other");
    auto notice = Ask(FixedPathRequest{});
    EXPECT_TRUE(notice.HasText() && notice.flag && !notice.GetTime());

    answer = Signed(R"("status":"ok","state":"accepted","reference":5,"note":"")");
    EXPECT_TRUE(Ask(FormPostRequest{"fish", "me", "Hi", true}).IsAccepted());

    auto requests = server.Requests();
    EXPECT_EQ(requests.at(0).line, "GET /items/game%201/slot%201.dat/me%7Cyou?signature=" +
                                       HashText::Md5Hex("/items/game 1/slot 1.dat/me|yousecret"));
    EXPECT_EQ(requests.at(1).line, "GET /notice?signature=" + HashText::Md5Hex("/noticeother"));
    EXPECT_TRUE(requests.at(2).line.starts_with("POST /forms/game%201/" + HashText::Md5Hex("mefishtrueHisecret")));
    EXPECT_EQ(requests.at(2).body, R"({"sender":"me","subject":"fish","text":"Hi","test":"true"})");
}

TEST_F(WebTest, SaysWhyARequestFailed) {
    struct Case {
        std::string answer;
        std::int32_t code;
        const char* message;
    };
    for (auto& [text, code, message] : std::vector<Case>{
             {"", -1, "The web service's answer is empty."},
             {"<html>", -1, "A JSON value is of another kind than expected."},
             {R"({"status":12,"message":"No room"})", 12, "No room"},
             {R"({"status":"13"})", 13, "The web service doesn't say why it refused."},
             {R"({"status":"?"})", -1, "The web service's answer has no status that is known."},
             {R"({"status":"ok","items":[]})", -1, "A map has no such key."},
             {Signed(R"("status":"ok","items":[])", "guessed"), -1, "The web service's answer is not signed properly."},
             {Signed(R"("status":"ok","items":[{},{}])"), -99, "The web service has 2 items in place of one."},
             {Signed(R"("status":"ok","items":[{"data":"AQI=","created":1.5}])"), -1, "A JSON value is of another kind than expected."},
             {Signed(R"("status":"ok","items":[{"data":"AQI","created":1}])"), -1, "The data is damaged."},
         }) {
        answer = text;
        auto result = Ask(RemoteLoadRequest{"me", "slot"});
        ASSERT_TRUE(result.HasError()) << text;
        EXPECT_EQ(result.error->code, code) << text;
        EXPECT_STREQ(result.error->what(), message) << text;
        EXPECT_TRUE(result.data.empty());
    }
    answer = Signed(R"("status":"ok")");
    server.SetStatus("404 Not Found");
    EXPECT_STREQ(Ask(RemoteSaveRequest{"me", "slot", {}}).error->what(), "The server answered with status 404.");
    settings->host = "127.0.0.1:1";
    EXPECT_TRUE(Ask(PathWebRequest{"x"}).HasError());
    settings->host = "";
    EXPECT_STREQ(Ask(PathWebRequest{"x"}).error->what(), "There is no web service to speak to.");
}

TEST_F(WebTest, ForgetsWhoCancelled) {
    answer = Signed(R"("status":"ok","first":"a","second":"b")");
    bool called = false;
    auto sent = Send(services, PathWebRequest{"x"}, [&](auto) { called = true; });
    sent->Cancel();
    scheduler->RunAll();
    EXPECT_FALSE(called);
    EXPECT_EQ(server.Requests().size(), 1u);
    EXPECT_EQ(Ask(PathWebRequest{"x"}).second, "b");
}

TEST_F(WebTest, StoresAndFetches) {
    WebStorage storage(services);
    auto upload = [&](const Bytes& bytes) {
        std::optional<Outcome> outcome;
        storage.Upload("me", "slot", bytes, [&](Outcome answer) { outcome = answer; });
        scheduler->RunAll();
        return outcome.value();
    };
    auto download = [&] {
        std::optional<Result<Bytes>> bytes;
        storage.Download("me", "slot", [&](Result<Bytes> answer) { bytes = answer; });
        scheduler->RunAll();
        return bytes.value();
    };
    answer = Signed(R"("status":"ok")");
    EXPECT_TRUE(upload(Bytes(2'000'000, 7)));
    EXPECT_EQ(server.Requests().back().body, std::string(2'000'000, 7));
    EXPECT_TRUE(upload({}));
    answer = R"({"status":5})";
    EXPECT_FALSE(upload({1}));
    EXPECT_EQ(download().GetOutcome().Kind(), ErrorKind::Network);
    answer = Signed(R"("status":"ok","items":[{"data":"AQI=","created":1,"updated":2}])");
    EXPECT_EQ(download().Value(), (Bytes{1, 2}));
    answer = Signed(R"("status":"ok","items":[])");
    EXPECT_EQ(download().Value(), Bytes());
}

}
}
