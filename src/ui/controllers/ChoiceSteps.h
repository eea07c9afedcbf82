#pragma once
#include "records/IFlaggedRecord.h"
#include "records/RecordTexts.h"
#include "records/catalogue/ChoiceValue.h"
#include "tank/collections/StepThrough.h"
#include "text/keys/CommonKeys.h"

namespace game {

/// The result of a small action on a record.
enum class ActionStatus : std::uint8_t { Done, NoRecord, Locked, NoOtherVariant };
inline constexpr ResultText<ActionStatus> ActionTexts[]{{ActionStatus::NoRecord, CommonKeys::NothingChosen},
                                                        {ActionStatus::Locked, CommonKeys::Locked}};

/// Stepping through the variants of a record's catalogue entry, for each kind of record that has them.
namespace ChoiceSteps {

/// Stepping back never wraps.
template <class Record> std::optional<ChoiceValue> Find(const Record& record, ListDirection direction, StepMode mode) {
    return direction == ListDirection::Forward ? record.GetChoice().Next(mode) : record.GetChoice().Previous();
}
/// The record may be null.
template <class Record> ActionStatus Step(Record* record, ListDirection direction) {
    if (!record) return ActionStatus::NoRecord;
    if (IsLocked(*record)) return ActionStatus::Locked;
    auto choice = Find(*record, direction, StepMode::Stop);
    if (!choice) return ActionStatus::NoOtherVariant;
    record->GetService().SetChoice(choice->index);
    return ActionStatus::Done;
}

}

}
