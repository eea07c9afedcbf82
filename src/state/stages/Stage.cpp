/*
 * Keeps the times of one stage and derives its two observable flags from them, so each change of
 * the start or finish time is followed by RefreshFlags. The part makes a stage current and then
 * enters it; completing, resetting and restoring rewrite the times. The part is held weakly and
 * locked anew for each use, and the clock and the target are reached through it.
 */
#include "state/stages/Stage.h"
#include "api/IUiService.h"
#include "records/catalogue/SortByText.h"
#include "state/stages/StatePart.h"
#include "state/target/StageTarget.h"
#include "state/time/GameClock.h"

namespace game {

static std::int64_t ToTicks(std::optional<Timestamp> time) { return time ? ToLocalTime(*time) : 0; }

/// The earliest date means no time, whether or not it is marked as local.
static std::optional<Timestamp> FromTicks(std::int64_t ticks) {
    const auto earliest = FromUtcDateTime(0), time = FromLocalDateTime(ticks);
    // Ticks of 0 stand for no time, but read as local time they can fall after the UTC minimum,
    // depending on the offset. The second test catches that case.
    if (time <= earliest || FromUtcDateTime(ticks) == earliest) return {};
    return time;
}

// The part creates its first stage while it is itself under construction, so only its Context,
// which needs nothing but the owner, is used here.
Stage::Stage(StatePart& part, StageKind kind)
    : context_(part.Context()), part_(&part), kind_(kind), identity_(IdentityKind::Style, "Stage" + std::to_string(int(kind))) {}

Text Stage::KindLabel() const { return NameOf(kind_, context_); }

Verdict Stage::TestRule(StageFilter filter) const {
    const bool isTank = kind_ == StageKind::Tank;
    switch (filter) {
        case StageFilter::All: return Verdict::Accepted;
        case StageFilter::Tanks: return isTank ? Verdict::Accepted : Verdict::Rejected;
        case StageFilter::Dives: return isTank ? Verdict::Rejected : Verdict::Accepted;
        default: return Verdict::Undecided;
    }
}

Ref<StatePart> Stage::Part() const { return part_.Lock(); }

Ref<IGameState> Stage::Owner() const { return &Part()->Owner(); }

Timestamp Stage::Now() const { return Owner()->GetClock().Now(); }

void Stage::RefreshFlags() {
    started_.Set(startTime_.has_value());
    finished_.Set(finishTime_.has_value());
}

void Stage::Enter() {
    // SetCurrent has to come first, or no time is set.
    if (Part()->CurrentStage().Value().Get() != this) return;
    // Entered at 10:00 and again at 11:00, a stage keeps 10:00 as its start and gets 11:00 as last
    // active. Once it is finished, entering it again changes neither.
    if (!startTime_) startTime_ = Now();
    if (!finishTime_) lastActive_ = Now();
    RefreshFlags();
}

bool Stage::Activate() {
    auto owner = Owner();
    if (kind_ == StageKind::None) return owner->SetTarget(TargetRef::ForValue(*owner), TargetNotice::Announce);
    auto target = TargetOf(*this);
    if (!target) return false;
    const bool hasChanged = owner->SetTarget(*target, TargetNotice::Announce);
    context_.Resolve<IUiService>().ResetView();
    return hasChanged;
}

void Stage::Complete() {
    // Completing again moves the finish time to the new moment.
    finishTime_ = Now();
    lastActive_ = finishTime_;
    RefreshFlags();
}

void Stage::Reset() {
    startTime_.reset();
    finishTime_.reset();
    RefreshFlags();
}

StageSnapshot Stage::CreateSnapshot() {
    return {.kind = kind_, .startTicks = ToTicks(startTime_), .lastActiveTicks = ToTicks(lastActive_), .finishTicks = ToTicks(finishTime_)};
}

void Stage::RestoreFrom(const StageSnapshot& saved) {
    startTime_ = FromTicks(saved.startTicks);
    lastActive_ = FromTicks(saved.lastActiveTicks);
    finishTime_ = FromTicks(saved.finishTicks);
    RefreshFlags();
}

void SortStages(std::vector<Ref<Stage>>& stages, SortCode code, ServiceContainer& context) {
    if (code == SortCode::NameAscending || code == SortCode::NameDescending)
        SortByText(stages, DirectionOf(code), context, &Stage::KindLabel);
}

}
