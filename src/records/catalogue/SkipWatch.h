#pragma once
#include "core/IErrorReporter.h"
#include <cstdint>

namespace game {

/// Tells whether this thread has skipped something that was saved, because it is unknown, since the watch was created.
class SkipWatch {
public:
    bool SawSkip() const { return skips_ != skipsBefore_; }
    /// Returns whether a tank got the default in place of a ground or dressing that couldn't be restored. Each counts as a skip too.
    bool SawDefault() const { return defaults_ != defaultsBefore_; }
    /// ReportUnknownEntry calls it. Code that skips something without an identity calls it directly.
    static void NoteSkip() { ++skips_; }
    static void NoteDefault() {
        NoteSkip();
        ++defaults_;
    }

private:
    static inline thread_local std::uint64_t skips_ = 0, defaults_ = 0;
    std::uint64_t skipsBefore_ = skips_, defaultsBefore_ = defaults_;
};

/// Runs code that restores something saved. An exception from it is reported and counts as a skip. Returns false after one.
template <class Body> bool RestoreOrSkip(const ServiceContainer& context, const std::type_info& source, Body&& restore) noexcept {
    bool isRestored = false;
    ReportErrors(context, source, [&] {
        restore();
        isRestored = true;
    });
    if (!isRestored) SkipWatch::NoteSkip();
    return isRestored;
}

}
