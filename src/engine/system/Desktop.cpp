/*
 * Asks the operating system about the network and hands addresses to the desktop, without making
 * the game wait for the program that opens them.
 */
#include "engine/system/Desktop.h"
#include "engine/system/Debug.h"
#include <arpa/inet.h>
#include <cctype>
#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace engine::Desktop {

/// Connecting a datagram socket sends nothing: it only looks up a route.
template <class Address> static bool HasRouteTo(const Address& address, int family) {
    int socket = ::socket(family, SOCK_DGRAM | SOCK_CLOEXEC, 0);
    if (socket < 0) return false;
    bool found = connect(socket, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0;
    close(socket);
    return found;
}

// True means only that a route exists for IPv4 or IPv6, not that any server answers.
bool IsOnline() {
    // addresses reserved for documentation: only a default route matches them
    sockaddr_in any4{.sin_family = AF_INET, .sin_port = htons(9)};
    sockaddr_in6 any6{.sin6_family = AF_INET6, .sin6_port = htons(9)};
    inet_pton(AF_INET, "192.0.2.1", &any4.sin_addr);
    inet_pton(AF_INET6, "2001:db8::1", &any6.sin6_addr);
    return HasRouteTo(any4, AF_INET) || HasRouteTo(any6, AF_INET6);
}

void OpenAddress(const std::string& address) {
    // The first character must be a letter, so text such as "-x" can't reach xdg-open as an
    // option.
    if (address.empty() || !std::isalpha(static_cast<unsigned char>(address[0]))) return Debug::LogError("This is no address to open.");
    const char* command[] = {"xdg-open", address.c_str(), nullptr};
    pid_t opener;
    if (posix_spawnp(&opener, command[0], nullptr, nullptr, const_cast<char**>(command), environ) != 0)
        return Debug::LogWarning("There is no program here that opens addresses.");
    // An ended child process stays in the process table until its parent waits for it. The
    // detached thread does that, so the caller returns at once.
    std::thread([opener] { waitpid(opener, nullptr, 0); }).detach();
}

}
