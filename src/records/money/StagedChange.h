#pragma once
#include "base/Numbers.h"
#include "records/KindedQuantity.h"
#include "records/money/PaidOperation.h"
#include <algorithm>
#include <optional>
#include <span>

namespace game {

/// A stage that a record can be in. Which there are belongs to the record.
using StageCode = std::uint8_t;

/// The stage that a record is in and how much of it, from 0 to 1, and changing both for money. The record brings
///
///     ChangeStatus CheckStage(StageCode stage, float value) const;
///     ChangeStatus ApplyStage(StageCode stage, float value);      // stores it too, where the stage is to stay
///     Amount StageCost(StageCode stage, float value) const;
///
template <class R> class StagedChange {
public:
    /// The stages in the order in which the record goes through them; the list outlives this.
    StagedChange(R& record, std::span<const StageCode> stages, const KindedQuantity& current = {}) : record_(record), stages_(stages) {
        Set(current);
    }

    const KindedQuantity& Get() const { return current_; }
    void Set(const KindedQuantity& stage) { current_ = {stage.kind, Clamp01(stage.value)}; }
    std::span<const StageCode> GetCodes() const { return stages_; }
    /// None after the last stage, and for a stage that isn't in the list. Of a stage that comes more than once, the last time counts.
    std::optional<StageCode> NextCode() const {
        auto at = std::find(stages_.rbegin(), stages_.rend(), current_.kind);
        if (at == stages_.rbegin() || at == stages_.rend()) return {};
        return *std::prev(at);
    }

    /// More than anybody can pay when the price can't be told.
    Amount GetCost(StageCode stage, float value) const {
        return Guarded(record_, Amount::Maximum, [&] { return record_.StageCost(stage, value); });
    }
    /// Both bring the caller's value into the range first.
    ChangeStatus Check(StageCode stage, float& value) const {
        value = Clamp01(value);
        return CheckPaid(
            record_, Codes, [&] { return record_.StageCost(stage, value); }, [&] { return record_.CheckStage(stage, value); });
    }
    ChangeStatus TryChange(StageCode stage, float& value) {
        value = Clamp01(value);
        return RunPaid(
            record_, Codes, [&] { return record_.StageCost(stage, value); }, [&] { return record_.CheckStage(stage, value); },
            [&](auto) { return record_.ApplyStage(stage, value); });
    }

private:
    static constexpr auto& Codes = PaidCodesOf<ChangeStatus>;

    R& record_;
    std::span<const StageCode> stages_;
    KindedQuantity current_;
};

}
