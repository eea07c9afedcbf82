/*
 * Decides when a repeatable action is allowed again, by elapsed time or by the game's accumulator.
 * RunAsync refreshes first and goes on only if the countdown is ready; Begin then sets the next
 * deadline or target, which refreshes the ready flag again. Both kinds store a version byte and a
 * single number.
 */
#include "state/progress/Countdowns.h"
#include "api/ITally.h"
#include "core/IErrorReporter.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include "state/IdentifiedRecord.h"

namespace game {

using namespace std::chrono_literals;

ProgressTable::Entries Countdown::MakeAll(IGameState& game) {
    ProgressTable::Entries all;
    all.push_back(
        std::make_unique<TimedCountdown>(game, CountdownKind::TwentyMinutes, TimedCountdown::Waits{.first = 20s, .period = 20min}));
    all.push_back(std::make_unique<CountedCountdown>(game, CountdownKind::TwoSteps, 2));
    return all;
}

Ref<AsyncResult<CountdownStatus>> Countdown::RunAsync() {
    return New<AsyncResult<CountdownStatus>>(Context(), Guarded(*this, CountdownStatus::Failed, [&] { return Run(); }));
}

CountdownStatus Countdown::Run() {
    // Time or the accumulator may have moved on since the last refresh, so ready_ can be out of
    // date.
    Refresh();
    if (!ready_.Value()) return CountdownStatus::NotReady;
    Begin();
    Game().GetTally().OnSettingApplied(EditedSettingKind(Key()));
    return CountdownStatus::Begun;
}

void TimedCountdown::OnStart() {
    // A deadline that is already set, such as a restored one, is kept.
    if (!due_.IsSet()) SetDue(Now() + waits_.first);
}

void TimedCountdown::SetDue(Timestamp due) {
    due_.Set(due, Now());
    Refresh();
}

void TimedCountdown::Refresh() {
    // Rounds down to whole milliseconds, so 0.4 ms left becomes 0 and counts as elapsed. This has
    // to be set before IsElapsed reads it.
    remaining_.Set(IsRunning() ? std::chrono::floor<std::chrono::milliseconds>(due_.TimeLeft(Now())).count() : NotRunning);
    SetReady(IsElapsed());
}

void TimedCountdown::Write(DataWriter& writer) const { writer.Fields(StoredVersion, due_.ToStored()); }

bool TimedCountdown::Read(DataReader& reader) {
    if (reader.ReadByte() != StoredVersion) return false;
    due_.Restore(reader.ReadLong(), Now(), waits_.period);
    return true;
}

void CountedCountdown::SetTarget(std::int64_t target) {
    target_.Set(target);
    Refresh();
}

bool CountedCountdown::IsReached() const { return IsRunning() && Game().GetIdentifiedRecord().GetAccumulator() >= target_.Value(); }

// Counts from the present value, not the old target: with a step of 2 and an accumulator of 12,
// the next target is 14 even if the last was 9.
void CountedCountdown::Begin() { SetTarget(Game().GetIdentifiedRecord().GetAccumulator() + step_); }

void CountedCountdown::Write(DataWriter& writer) const { writer.Fields(StoredVersion, target_.Value()); }

bool CountedCountdown::Read(DataReader& reader) {
    // Another version is refused before the target is changed.
    if (reader.ReadByte() != StoredVersion) return false;
    target_.Set(reader.ReadLong());
    return true;
}

}
