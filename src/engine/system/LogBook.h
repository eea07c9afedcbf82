#pragma once
#include <cstdint>
#include <deque>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class LogKind : std::uint8_t { Info, Warning, Error };

struct LogEntry {
    LogKind kind = LogKind::Info;
    std::string text;
    bool operator==(const LogEntry&) const = default;
};

/// The latest log entries. Thread-safe.
class LogBook {
public:
    static constexpr std::size_t MaxEntries = 1000;

    void Write(LogKind kind, std::string text);
    std::vector<LogEntry> Entries() const;
    /// How many of the kept entries are of the kind and contain the text.
    int Count(LogKind kind, std::string_view text = {}) const;
    /// Whether an error was ever written, kept or not.
    bool HadError() const;
    /// Whether entries are also printed to the standard error output.
    void SetPrinted(bool printed);

private:
    mutable std::mutex mutex_;
    std::deque<LogEntry> entries_;
    bool printed_ = true;
    bool hadError_ = false;
};

}
