/*
 * Answers real HTTP requests from a background thread and records them for the test to inspect.
 * The constructor binds and listens before it starts the thread, so clients can connect as soon as
 * it returns. Serve then reads a request, stores it, asks the responder for a body and closes the
 * connection. A mutex guards the requests and the status, which the test's thread shares with the
 * server's.
 */
#pragma once
#include <arpa/inet.h>
#include <functional>
#include <mutex>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <vector>

namespace game {

/// A minimal HTTP server on the loopback interface that handles one request at a time.
class LoopbackServer {
public:
    struct Request {
        std::string line;   ///< "GET /path"
        std::string body;
    };
    /// Returns the response body for a request.
    using Responder = std::function<std::string(const Request&)>;

    explicit LoopbackServer(Responder respond) : respond_(std::move(respond)) {
        // The port stays 0, so the system picks a free one, which getsockname reads back for
        // host_.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        if (bind(socket_, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(socket_, 8) != 0)
            throw std::runtime_error("no socket");
        getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
        host_ = "127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread_ = std::thread([this] { Serve(); });
    }
    ~LoopbackServer() {
        // Shutting down the listening socket makes a blocked accept fail, which ends Serve. The
        // descriptor is closed only after the join, so that the thread can't call accept on a
        // number that has been reused.
        shutdown(socket_, SHUT_RDWR);
        thread_.join();
        close(socket_);
    }

    const std::string& Host() const { return host_; }
    std::vector<Request> Requests() {
        std::lock_guard lock(mutex_);
        return requests_;
    }
    /// Sets the HTTP status of later responses.
    void SetStatus(std::string status) {
        std::lock_guard lock(mutex_);
        status_ = std::move(status);
    }

private:
    void Serve() {
        for (int client; (client = accept(socket_, nullptr, nullptr)) >= 0; close(client)) {
            auto request = Read(client);
            // The lock is held while the responder runs, so a responder that calls Requests or
            // SetStatus would deadlock.
            std::lock_guard lock(mutex_);
            requests_.push_back(request);
            auto body = respond_(request);
            auto response =
                "HTTP/1.1 " + status_ + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
            send(client, response.data(), response.size(), MSG_NOSIGNAL);
        }
    }
    static Request Read(int client) {
        std::string text;
        char chunk[4096];
        auto receive = [&] {
            auto count = recv(client, chunk, sizeof chunk, 0);
            if (count > 0) text.append(chunk, count);
            return count > 0;
        };
        while (text.find("\r\n\r\n") == text.npos && receive()) {
        }
        auto bodyStart = text.find("\r\n\r\n") + 4;
        auto length = text.find("Content-Length: ");
        // A match beyond bodyStart lies in the body and isn't a header; npos is larger still, so a
        // request without the header gets size 0. The 16 skips the header's name, colon and space.
        auto bodySize = length < bodyStart ? std::stoul(text.substr(length + 16)) : 0;
        while (text.size() < bodyStart + bodySize && receive()) {
        }
        return {text.substr(0, text.find(" HTTP/")), text.substr(bodyStart)};
    }

    Responder respond_;
    std::string host_, status_ = "200 OK";
    int socket_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    std::mutex mutex_;
    std::vector<Request> requests_;
    std::thread thread_;
};

}
