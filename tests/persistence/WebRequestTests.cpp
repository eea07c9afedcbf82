/*
 * Tests the requests to the web service from the signed request line to the parsed result. The
 * fixture's local server answers with canned JSON, which Signed completes with a digest, and
 * SendAndWait runs the queued callback that delivers the result. Failures arrive in that result as
 * a code and a message. The remaining tests cover cancelling, closing the program while the
 * service is silent, and the size of request bodies.
 */
#include "core/values/HashText.h"
#include "persistence/WebTest.h"

namespace game {
namespace {

TEST(WebDigest, HashesValuesInKeyOrder) {
    auto response =
        R"({"status":"ok","b":[1,{"d":"x","c":true},2.5],"a":"first","inner":{"signature":"?","z":7},"message":null,"signature":"?"})";
    // The values are joined by sorted key: a gives "first", b gives 1, true, x and 2.5, and inner
    // gives 7. The object in b is sorted too, so c comes before d. The status, the message and
    // both signatures are left out, and the secret comes last.
    EXPECT_EQ(WebDigest::Compute(JsonText::Parse(response), "secret"), HashText::Md5Hex("first1truex2.57secret"));
    // A null value can't be hashed. The null message above passes because the digest skips that
    // key.
    EXPECT_THROW(WebDigest::Compute(JsonText::Parse(R"({"a":null})"), "secret"), NullReferenceError);
}

TEST_F(WebTest, SignsRequests) {
    // AQL/ is Base64 for the bytes 1, 2 and 255.
    responses = {Signed(R"("status":"ok","items":[{"data":"AQL/","created":100}])")};
    auto item = SendAndWait(RemoteLoadRequest{"me/you", "slot 1.dat"});
    EXPECT_FALSE(item.HasError());
    EXPECT_EQ(item.data, (Bytes{1, 2, 255}));
    EXPECT_EQ(item.GetTime(), Timestamp(std::chrono::seconds(100)));

    // This request is checked against the alternative secret, so its response is signed with
    // "other". A negative number of seconds means that there is no time.
    responses = {Signed(R"("status":"ok","seconds":-1,"text":"Hello","flag":"ok")", "other")};
    auto notice = SendAndWait(FixedPathRequest{});
    EXPECT_TRUE(notice.HasText() && notice.flag && !notice.GetTime());

    responses = {Signed(R"("status":"ok","state":"accepted","reference":5,"note":"")")};
    EXPECT_TRUE(SendAndWait(FormPostRequest{"fish", "me", "Hi", true}).IsAccepted());

    auto requests = server.Requests();
    // The digest covers the path before escaping, while the line carries the escaped one. The
    // slash in "me/you" becomes a bar, so it can't add another part to the path.
    EXPECT_EQ(requests.at(0).line,
              "GET /items/game%201/slot%201.dat/me%7Cyou?signature=" + HashText::Md5Hex("/items/game 1/slot 1.dat/me|yousecret"));
    EXPECT_EQ(requests.at(1).line, "GET /notice?signature=" + HashText::Md5Hex("/noticeother"));
    // The form's digest takes the values by sorted key, sender, subject, test and text, although
    // the body lists the text before the test.
    EXPECT_TRUE(requests.at(2).line.starts_with("POST /forms/game%201/" + HashText::Md5Hex("mefishtrueHisecret")));
    EXPECT_EQ(requests.at(2).body, R"({"sender":"me","subject":"fish","text":"Hi","test":"true"})");
}

TEST_F(WebTest, ReportsWhyARequestFailed) {
    struct Case {
        std::string response;
        std::int32_t code;
        const char* message;
    };
    // A refusal passes on the service's own number, even if it comes as a string, and failures
    // found on this side have negative codes. The response signed with "guessed" has no items
    // either, but the signature is what gets reported, so it is checked before the items are
    // counted. The last three cases are Base64 without its padding, with more data after the
    // padding, and with trailing spaces.
    for (auto& [text, code, message] : std::vector<Case>{
             {"", -1, "The web service's response is empty."},
             {"<html>", -1, "A JSON value has an unexpected type."},
             {R"({"status":12,"message":"No room"})", 12, "No room"},
             {R"({"status":"13"})", 13, "The web service doesn't say why it refused."},
             {R"({"status":"?"})", -1, "The web service's response has an unknown status."},
             {R"({"status":"ok","items":[]})", -1, "A map has no such key."},
             {Signed(R"("status":"ok","items":[])", "guessed"), -1, "The web service's response is not signed properly."},
             {Signed(R"("status":"ok","items":[{},{}])"), -99, "The web service has 2 items instead of one."},
             {Signed(R"("status":"ok","items":[{"data":"AQI=","created":1.5}])"), -1, "A JSON value has an unexpected type."},
             {Signed(R"("status":"ok","items":[{"data":"AQI","created":1}])"), -1, "The data is damaged."},
             {Signed(R"("status":"ok","items":[{"data":"AQI=AQI=","created":1}])"), -1, "The data is damaged."},
             {Signed(R"("status":"ok","items":[{"data":"AQI=    ","created":1}])"), -1, "The data is damaged."},
         }) {
        responses = {text};
        auto result = SendAndWait(RemoteLoadRequest{"me", "slot"});
        // Stops here if there is no error, since the next lines dereference it.
        ASSERT_TRUE(result.HasError()) << text;
        EXPECT_EQ(result.error->code, code) << text;
        EXPECT_STREQ(result.error->what(), message) << text;
        EXPECT_TRUE(result.data.empty());
    }
    responses = {Signed(R"("status":"ok")")};
    // The body is signed and says ok, but the HTTP status outweighs it.
    server.SetStatus("404 Not Found");
    EXPECT_STREQ(SendAndWait(RemoteSaveRequest{"me", "slot", {}}).error->what(), "The server answered with status 404.");
    settings->host = "127.0.0.1:1";
    EXPECT_TRUE(SendAndWait(PathWebRequest{"x"}).HasError());
    settings->host = "";
    EXPECT_STREQ(SendAndWait(PathWebRequest{"x"}).error->what(), "No web service is configured.");
}

TEST_F(WebTest, CancelSuppressesTheCallback) {
    responses = {Signed(R"("status":"ok","first":"a","second":"b")")};
    bool called = false;
    auto sent = Send(services, PathWebRequest{"x"}, [&](auto) { called = true; });
    // Cancelling drops the callback but doesn't take the request back: the server still receives
    // it. The next request must work as usual.
    sent->Cancel();
    scheduler->RunAll();
    EXPECT_FALSE(called);
    EXPECT_EQ(server.Requests().size(), 1u);
    EXPECT_EQ(SendAndWait(PathWebRequest{"x"}).second, "b");
}

TEST_F(WebTest, ASilentServiceDoesNotHoldUpTheClosingProgram) {
    const auto silent = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    ASSERT_EQ(bind(silent, reinterpret_cast<sockaddr*>(&address), size) + listen(silent, 1), 0);
    // The address was bound with port 0, so the system chose a free port, which is read back here.
    // Nobody accepts the connection, so a client can connect but gets no answer.
    getsockname(silent, reinterpret_cast<sockaddr*>(&address), &size);
    settings->host = "127.0.0.1:" + std::to_string(ntohs(address.sin_port));
    *settings->isClosing = true;
    const auto start = std::chrono::steady_clock::now();
    EXPECT_TRUE(SendAndWait(PathWebRequest{"x"}).HasError());
    // Without the closing flag the request could wait for the full timeout. Half of it leaves room
    // for a slow machine and still tells the two apart.
    EXPECT_LT(std::chrono::steady_clock::now() - start, settings->timeout / 2);
    close(silent);
}

TEST_F(WebTest, UploadsEmptyAndLargeBodies) {
    responses = {Signed(R"("status":"ok")")};
    // An empty body must arrive as such, and two million bytes are too many to count on a single
    // read or write.
    for (std::size_t size : {0, 2'000'000}) {
        EXPECT_TRUE(SendAndWait(RemoteSaveRequest{"me", "slot", Bytes(size, 7)}).succeeded);
        EXPECT_EQ(server.Requests().back().body, std::string(size, 7));
    }
}

}
}
