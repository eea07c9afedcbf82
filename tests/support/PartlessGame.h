#pragma once
#include "api/IGameOptions.h"
#include "api/IGameState.h"

namespace game {

/// The base of fake games for the tests of single modules: it allows what no test varies, and throws when asked for a part or a target.
struct PartlessGame : IGameState, IGameOptions {
    GameKind Kind() const override { return GameKind::Simulation; }
    SaveSlot Slot() const override { return SaveSlot::Main; }
    bool TanksLoaded() const override { return false; }

    const IGameOptions& GetOptions() const override { return *this; }
    OptionStatus CheckTargetChoice() const override { return OptionStatus::Allowed; }
    OptionStatus CheckBreeding() const override { return OptionStatus::Allowed; }
    OptionStatus CheckMilestones() const override { return OptionStatus::Allowed; }
    OptionStatus CheckNotices() const override { return OptionStatus::Allowed; }
    OptionStatus CheckStageOpen() const override { return OptionStatus::Allowed; }
    OptionStatus CheckTankFiles() const override { return OptionStatus::Allowed; }
    OptionStatus CheckBrushes() const override { return OptionStatus::Allowed; }
    OptionStatus CheckWaterSimulation() const override { return OptionStatus::Allowed; }
    OptionStatus CheckKeyActions() const override { return OptionStatus::Allowed; }
    OptionStatus CheckItemActions() const override { return OptionStatus::Allowed; }

    GameClock& GetClock() override { Missing(); }
    IdentifiedRecord& GetIdentifiedRecord() override { Missing(); }
    StatePart& GetKindPart() override { Missing(); }
    ListPart& GetListPart() override { Missing(); }
    TankSet& GetTankSet() const override { Missing(); }
    DiveSiteSet& GetDiveSiteSet() const override { Missing(); }
    SpeciesSet& GetSpeciesSet() const override { Missing(); }
    WorkshopTanks& GetWorkshopTanks() override { Missing(); }

    const TargetRef& GetTarget() const override { Missing(); }
    bool SetTarget(const TargetRef&, TargetNotice) override { Missing(); }
    bool SelectDefaultTarget(TargetNotice) override { Missing(); }
    void SetTargetById(const TypedValue&) override { Missing(); }
    void ConfirmTarget() override { Missing(); }

    void Start() override {}
    void Stop() override {}
    void TickIfDue() override {}
    void PurgeExpired(double) override {}
    void BroadcastObjectSignal(std::int64_t) override {}

private:
    [[noreturn]] static void Missing() { throw InvalidOperationError("This test needs a real GameState."); }
};

}
