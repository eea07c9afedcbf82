#pragma once
#include "core/IErrorReporter.h"
#include <cstdint>

namespace game {

/// Tells whether this thread has skipped something that was saved, because it is unknown, since the watch was created.
///
///     const SkipWatch watch;
///     auto tank = TankModel::Restore(game, saved);
///     watch.ShowLosses(context);
class SkipWatch {
public:
    bool SawSkip() const { return counts_.skips != before_.skips; }
    bool SawUnknownFish() const { return counts_.unknownFish != before_.unknownFish; }
    /// Shows the player a message for each kind of loss: fish and breeds of unknown species, and grounds that are the default now.
    void ShowLosses(ServiceContainer& context) const;

    /// ReportUnknownEntry calls it. Code that skips something without an identity calls it directly.
    static void NoteSkip() { ++counts_.skips; }
    /// A fish or a breed was skipped, because its species or a parent of it is unknown. Counts as a skip too.
    static void NoteUnknownFish();
    /// A tank got the default in place of a ground that couldn't be restored. Counts as a skip too.
    static void NoteDefaultGround();

private:
    struct Counts {
        std::uint64_t skips, unknownFish, defaultGrounds;
    };
    static inline thread_local Counts counts_{};
    const Counts before_ = counts_;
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
