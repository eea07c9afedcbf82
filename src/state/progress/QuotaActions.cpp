#include "state/progress/QuotaActions.h"
#include "api/ITally.h"
#include "core/IErrorReporter.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include "state/IdentifiedRecord.h"
#include "state/time/GameClock.h"

namespace game {

ProgressTable::Entries QuotaAction::MakeAll(IGameState& game) {
    ProgressTable::Entries all;
    all.push_back(std::make_unique<CountdownQuota>(game));
    all.push_back(std::make_unique<CounterQuota>(game));
    return all;
}

QuotaStatus QuotaAction::Run() {
    return Guarded(*this, QuotaStatus::Failed, [&] {
        Refresh();
        if (exhausted_.Value()) return QuotaStatus::Exhausted;
        Game().GetTally().OnOptionToggled(ToggledOptionKind(Key()));
        return QuotaStatus::Counted;
    });
}

void QuotaAction::Write(DataWriter& writer) const { writer.Fields(StoredVersion, StoredQuota(), count_); }

bool QuotaAction::Read(DataReader& reader) {
    if (reader.ReadByte() != StoredVersion) return false;
    RestoreQuota(reader.ReadULong());
    count_ = reader.ReadInt();
    return true;
}

void CountdownQuota::OnStart() {
    if (!deadline_.IsSet()) SetDeadline(Now() + FirstPeriod);
}

void CountdownQuota::SetDeadline(Timestamp deadline) {
    deadline_.Set(deadline, Now());
    Refresh();
}

void CountdownQuota::Refresh() {
    remaining_.Set(IsRunning() ? std::uint64_t(std::chrono::floor<std::chrono::seconds>(deadline_.TimeLeft(Now())).count()) : 0);
    SetExhausted(remaining_.Value() == 0);
}

std::uint64_t CountdownQuota::StoredQuota() const { return std::uint64_t(deadline_.ToStored(ClockLag())); }

void CountdownQuota::RestoreQuota(std::uint64_t stored) { deadline_.Restore(std::int64_t(stored), Now(), LaterPeriod, ClockLag()); }

Timestamp::duration CountdownQuota::ClockLag() const {
    return std::max(Game().GetClock().LastSeenTime() - Now(), Timestamp::duration::zero());
}

void CounterQuota::SetValue(std::uint64_t value) {
    value_.Set(value);
    Refresh();
}

void CounterQuota::Refill() { SetValue(std::uint64_t(Game().GetIdentifiedRecord().GetAccumulator()) + RefillBonus); }

}
