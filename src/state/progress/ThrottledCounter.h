#pragma once
#include "state/progress/ProgressTable.h"

namespace game {

/// The numbers are stored.
enum class CounterKind : std::uint8_t { Main };

/// A running value, and an acknowledged copy that follows it at every tick, and between ticks at most once in an interval.
class ThrottledCounter final : public ProgressEntry {
public:
    enum class Throttle : std::uint8_t { Obey, Ignore };

    ThrottledCounter(IGameState& game, CounterKind kind, std::chrono::seconds interval)
        : ProgressEntry(game, std::uint8_t(kind)), interval_(interval), lastAckTime_(Now()) {}
    static ProgressTable::Entries MakeAll(IGameState& game);

    std::int64_t Current() const { return current_; }
    std::int64_t Acknowledged() const { return acknowledged_; }
    Timestamp LastAckTime() const { return lastAckTime_; }

    void SetCurrent(std::int64_t value);
    /// Does nothing unless the counter is running and its value is new and not 0.
    void Acknowledge(Throttle throttle);
    void Refresh() override { Acknowledge(Throttle::Ignore); }

private:
    /// Unlike the other entries, a counter stores its key before the version.
    void WriteHeader(DataWriter& writer) const override;
    bool ReadHeader(DataReader& reader) const override;
    void Write(DataWriter& writer) const override;
    bool Read(DataReader& reader) override;

    std::chrono::seconds interval_;
    std::int64_t current_ = 0, acknowledged_ = 0;
    Timestamp lastAckTime_;
};

using CounterSet = ProgressTableOf<ThrottledCounter, CounterKind>;

}
