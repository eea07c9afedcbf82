/*
 * Keeps the latest entries in a deque behind one mutex; readers get copies or counts, never
 * references into it.
 */
#include "engine/system/LogBook.h"
#include <algorithm>
#include <iostream>

namespace engine {

void LogBook::Write(LogKind kind, std::string text) {
    static constexpr std::string_view prefixes[] = {"", "Warning: ", "Error: "};
    std::lock_guard guard(mutex_);
    // Printed under the lock, so lines from several threads keep the order of the entries.
    if (printed_) std::cerr << prefixes[std::size_t(kind)] << text << '\n';
    if (kind == LogKind::Error) hadError_ = true;
    entries_.push_back({kind, std::move(text)});
    // The 1001st entry pushes out the first. hadError_ is kept apart so that it survives this.
    if (entries_.size() > MaxEntries) entries_.pop_front();
}

std::vector<LogEntry> LogBook::Entries() const {
    std::lock_guard guard(mutex_);
    return {entries_.begin(), entries_.end()};
}

int LogBook::Count(LogKind kind, std::string_view text) const {
    std::lock_guard guard(mutex_);
    return int(std::count_if(entries_.begin(), entries_.end(),
                             [&](auto& entry) { return entry.kind == kind && entry.text.find(text) != std::string::npos; }));
}

bool LogBook::HadError() const {
    std::lock_guard guard(mutex_);
    return hadError_;
}

void LogBook::SetPrinted(bool printed) {
    std::lock_guard guard(mutex_);
    printed_ = printed;
}

}
