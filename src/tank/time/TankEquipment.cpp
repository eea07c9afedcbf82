#include "tank/time/TankEquipment.h"
#include "api/IAgeingOption.h"
#include "api/IGameOptions.h"
#include "api/IGameState.h"
#include "api/IOperationQueue.h"
#include "api/IUiService.h"
#include "core/services/IEventBus.h"
#include "modules/fish/FishSet.h"
#include "tank/ITank.h"
#include "tank/setup/StarterRecords.h"
#include "tank/time/TankEquipmentSnapshot.h"
#include "tank/water/TankWaterModel.h"

namespace game {

static constexpr std::string_view TimeAdvancedTopic = "TankTimeAdvanced";

/// A tank that has been running for months has this share of the bacteria that its surfaces take.
static void SettleBacteria(WaterBody& water) {
    constexpr double settledShare = 0.4;
    for (auto kind : {ParameterKind::AmmoniaBacteria, ParameterKind::NitriteBacteria, ParameterKind::NitrateBacteria})
        water.Parameter(kind).SetValue(settledShare * water.Inputs().RoomOf(kind).Capacity());
}

TankEquipment::TankEquipment(ITank& tank, WaterType type, bool isRunning)
    : tank_(tank), context_(tank.Context()), ageingOption_(context_.Find<IAgeingOption>()), waterType_(type), isRunning_(isRunning) {}

TankEquipment::~TankEquipment() = default;

TankWaterModel& TankEquipment::GetWaterBody() {
    if (!water_) water_ = New<TankWaterModel>(tank_, waterType_);
    return *water_;
}

void TankEquipment::SetRunning(bool isRunning) {
    const bool wasRunning = isRunning_;
    isRunning_ = isRunning;
    if (!isRunning) return;
    if (water_ && !wasRunning) {
        water_->ReloadRecords();   // it was not notified while it stood still
        RefreshIfRunning();
    }
    EnsureStarterRecords(tank_);
}

void TankEquipment::RunInGame() {
    if (tank_.Owner()->GetOptions().CheckWaterSimulation() != OptionStatus::Allowed) return;
    const bool isFirstTime = !isRunning_;
    SetRunning(true);
    if (isFirstTime && tank_.GetFish().Items().Count() > 0) SettleBacteria(GetWaterBody());
}

bool TankEquipment::ChecksOff() const { return ageingOption_ && ageingOption_->IsAgeingOff(); }

TankEquipment::AdvanceResult TankEquipment::AdvanceAsync(TimeSpanKind kind) {
    auto result = New<AsyncResult<bool>>(context_);
    context_.Resolve<IActionScheduler>().Post(WhileRunning(result, [result, kind](TankEquipment& self) {
        self.AdvanceStep(kind, [result, weak = WeakRef(&self)] {
            if (auto equipment = weak.Lock()) equipment->dataVersion_ = SaveVersion;
            result->Complete(true);
        });
    }));
    return result;
}

TankEquipment::AdvanceResult TankEquipment::RunSteps(TimeSpanKind kind, int count, Confirmation confirmation) {
    if (count <= 0) return New<AsyncResult<bool>>(context_, isRunning_);
    auto result = New<AsyncResult<bool>>(context_);
    if (kind == TimeSpanKind::None) confirmation = Confirmation::Skip;   // live ticks leave the water in its version
    RunConfirmed(result, confirmation, [=](TankEquipment& self) { self.EnqueueSteps(result, kind, count); });
    return result;
}

void TankEquipment::AdvanceStep(TimeSpanKind kind, std::function<void()> done, bool isLast) {
    GetWaterBody().AdvanceBySpan(kind);
    if (kind != TimeSpanKind::None) ConsumeSeconds(SecondsOf(kind));
    if (isLast) tank_.GetService().SpanAdvanced(kind, std::move(done));
    else if (done) done();
    PublishChange(kind);
}

TankEquipment::AdvanceResult TankEquipment::CleanGlass() { return Clean(&WaterBody::CleanGlass); }

TankEquipment::AdvanceResult TankEquipment::CleanHardscapeAndPlants() { return Clean(&WaterBody::CleanHardscapeAndPlants); }

TankEquipment::AdvanceResult TankEquipment::Clean(void (WaterBody::*clean)()) {
    auto result = New<AsyncResult<bool>>(context_);
    RunConfirmed(result, Confirmation::AskIfOld, [=](TankEquipment& self) {
        (self.GetWaterBody().*clean)();
        self.EnqueueSteps(result, TimeSpanKind::Second, 1);
    });
    return result;
}

std::function<void()> TankEquipment::WhileRunning(const AdvanceResult& result, Work work) {
    return [weakTank = WeakRef(&tank_), result, work = std::move(work)] {
        bool hasRun = false;
        if (auto tank = weakTank.Lock(); tank && tank->GetEquipment().isRunning_) {
            ReportErrors(tank->Context(), typeid(TankEquipment), [&] {
                work(tank->GetEquipment());
                hasRun = true;
            });
        }
        if (!hasRun) result->Complete(false);
    };
}

void TankEquipment::RunConfirmed(const AdvanceResult& result, Confirmation confirmation, Work work) {
    auto run = WhileRunning(result, std::move(work));
    if (confirmation == Confirmation::Skip || dataVersion_ >= SaveVersion) return run();

    auto ask = WhileRunning(result, [=](TankEquipment& self) {
        self.context_.Resolve<IUiService>().ConfirmWaterAction([=](bool isConfirmed) { isConfirmed ? run() : result->Complete(false); });
    });
    ask();
}

void TankEquipment::EnqueueSteps(const AdvanceResult& result, TimeSpanKind kind, int count) {
    auto run = [=, weakTank = WeakRef(&tank_)](IQueuedOperation& operation) {
        auto tank = weakTank.Lock();
        for (int step = 1; step <= count; ++step) {
            // A subscriber may stop the tank or cancel the operation between two spans.
            if (!tank || !tank->GetEquipment().isRunning_) operation.Cancel();
            if (operation.State() == OperationState::Cancelled) return;
            if (step < count) tank->GetEquipment().AdvanceStep(kind, {}, false);
            else tank->GetEquipment().AdvanceStep(kind, [running = Ref(&operation)] { running->Finish(); });
        }
    };
    auto done = [=, weak = WeakRef(this)](IQueuedOperation&) {
        if (auto self = weak.Lock(); self && kind != TimeSpanKind::None) self->dataVersion_ = SaveVersion;
        result->Complete(true);
    };
    auto cancelled = [=](IQueuedOperation&) { result->Complete(false); };
    context_.Resolve<IOperationQueue>().CreateOperation({.run = run, .done = done, .cancelled = cancelled})->Enqueue();
}

Event<std::optional<TimeSpanKind>>& TankEquipment::ChangeTopic() const {
    return context_.Resolve<IEventBus>().Topic<std::optional<TimeSpanKind>>(TimeAdvancedTopic);
}

void TankEquipment::ForwardRecordChange(FunctionRef<void(ITankRecordObserver&)> notify) {
    if (isRunning_ && water_) notify(*water_);
    RefreshIfRunning();
}

void TankEquipment::RefreshIfRunning() {
    if (!isRunning_ || isRefreshPending_) return;
    context_.Resolve<IActionScheduler>().Post([weakTank = WeakRef(&tank_)] {
        if (auto tank = weakTank.Lock()) tank->GetEquipment().RefreshNow();
    });
    isRefreshPending_ = true;
}

void TankEquipment::RefreshNow() {
    if (isRunning_) ReportErrors(context_, typeid(*this), [&] { GetWaterBody().RefreshOrPrime(); });
    isRefreshPending_ = false;
}

void TankEquipment::Release(ReleaseMode mode) {
    if (water_) water_->Release(mode);
}

TankEquipmentSnapshot TankEquipment::ExportSnapshot() {
    TankEquipmentSnapshot saved{.time = time_, .isRunning = isRunning_, .dataVersion = dataVersion_};
    if (isRunning_) saved.water = GetWaterBody().CreateSnapshot();
    return saved;
}

void TankEquipment::Restore(const TankEquipmentSnapshot& saved) {
    time_ = saved.time;
    isRunning_ = saved.isRunning;
    dataVersion_ = saved.dataVersion;
    if (water_) water_->ReloadRecords();   // its schedules were set by the former time
    auto& water = GetWaterBody();
    if (!saved.water) return;
    water.ApplySnapshot(*saved.water);
    water.NoteUnmetNeeds();
}

}
