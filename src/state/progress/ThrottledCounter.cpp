#include "state/progress/ThrottledCounter.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

namespace game {

ProgressTable::Entries ThrottledCounter::MakeAll(IGameState& game) {
    ProgressTable::Entries all;
    all.push_back(std::make_unique<ThrottledCounter>(game, CounterKind::Main, std::chrono::seconds(10)));
    return all;
}

void ThrottledCounter::SetCurrent(std::int64_t value) {
    current_ = value;
    Acknowledge(Throttle::Obey);
}

void ThrottledCounter::Acknowledge(Throttle throttle) {
    if (current_ == 0 || !IsRunning() || current_ == acknowledged_) return;
    const auto now = Now();
    // a clock that was set back ends the interval
    if (throttle == Throttle::Obey && now >= lastAckTime_ && now <= lastAckTime_ + interval_) return;
    acknowledged_ = current_;
    lastAckTime_ = now;
}

void ThrottledCounter::WriteHeader(DataWriter& writer) const { writer.Fields(Key(), StoredVersion); }

bool ThrottledCounter::ReadHeader(DataReader& reader) const { return reader.ReadByte() == Key() && reader.ReadByte() == StoredVersion; }

void ThrottledCounter::Write(DataWriter& writer) const { writer.Fields(current_, acknowledged_, ToLocalTime(lastAckTime_)); }

bool ThrottledCounter::Read(DataReader& reader) {
    reader.Fields(current_, acknowledged_);
    lastAckTime_ = FromLocalDateTime(reader.ReadLong());
    return true;
}

}
