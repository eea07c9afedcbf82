#pragma once
#include "base/Numbers.h"
#include "core/IErrorReporter.h"
#include "records/KindedQuantity.h"
#include "records/money/Payment.h"
#include <algorithm>
#include <optional>
#include <span>

namespace game {

/// A stage of a record. Each record type defines its own stages.
using StageCode = std::uint8_t;

/// A record's stage and its progress from 0 to 1, both changed for money. The record provides
///
///     ChangeStatus CheckStage(StageCode stage, float value) const;
///     ChangeStatus ApplyStage(StageCode stage, float value);      // also stores the stage, if it is to last
///     Amount StageCost(StageCode stage, float value) const;
///
template <class R> class StagedChange {
public:
    /// `stages` lists the stages in the order in which the record goes through them, and must outlive this object.
    StagedChange(R& record, std::span<const StageCode> stages, const KindedQuantity& current = {}) : record_(record), stages_(stages) {
        Set(current);
    }

    const KindedQuantity& Get() const { return current_; }
    void Set(const KindedQuantity& stage) { current_ = {stage.kind, Clamp01(stage.value)}; }
    std::span<const StageCode> GetCodes() const { return stages_; }
    /// Returns nothing after the last stage or for an unlisted one. If a stage is listed twice, its last position counts.
    std::optional<StageCode> NextCode() const {
        auto at = std::find(stages_.rbegin(), stages_.rend(), current_.kind);
        if (at == stages_.rbegin() || at == stages_.rend()) return {};
        return *std::prev(at);
    }

    /// Returns Amount::Maximum if the record's StageCost throws.
    Amount GetCost(StageCode stage, float value) const {
        return Guarded(record_, Amount::Maximum, [&] { return record_.StageCost(stage, value); });
    }
    /// Check and TryChange first clamp the caller's value to the range from 0 to 1.
    ChangeStatus Check(StageCode stage, float& value) const {
        value = Clamp01(value);
        auto cost = [&] { return record_.StageCost(stage, value); };
        return ChangeStatus(CheckPaid(record_, Codes, cost, [&] { return record_.CheckStage(stage, value); }));
    }
    ChangeStatus TryChange(StageCode stage, float& value) {
        value = Clamp01(value);
        auto cost = [&] { return record_.StageCost(stage, value); };
        auto check = [&] { return record_.CheckStage(stage, value); };
        return ChangeStatus(RunPaid(record_, Codes, cost, check, [&] { return record_.ApplyStage(stage, value); }));
    }

private:
    static constexpr auto& Codes = PaidCodesOf<ChangeStatus>;

    R& record_;
    std::span<const StageCode> stages_;
    KindedQuantity current_;
};

}
