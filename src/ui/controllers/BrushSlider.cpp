/*
 * Keeps one brush value while the brush moves between records. Follow sets the record and range,
 * Set passes a change to the paid setting and tallies it if accepted, and Reapply sends the
 * present value to the scene without going through the paid setting.
 */
#include "ui/controllers/BrushSlider.h"
#include "modules/dressing/Dressing.h"
#include "modules/ground/Ground.h"

namespace game {

template <class Record> ValueStatus BrushSlider<Record>::CheckRange(float value) const {
    return game::CheckRange(range_.Value(), value).status;
}
template <class Record> void BrushSlider<Record>::Apply(float value) { (context_.Resolve<IGameControls>().*facts_.apply)(value); }

template <class Record> Ref<IGameState> BrushSlider<Record>::Owner() const {
    auto record = record_.Lock();
    return record ? record->Owner() : nullptr;
}

template <class Record> ValueStatus BrushSlider<Record>::Check(float value) const {
    return Owner() ? value_.Check(value) : ValueStatus::OutOfRange;
}

template <class Record> ValueStatus BrushSlider<Record>::Set(float value) {
    auto owner = Owner();
    if (!owner) return ValueStatus::OutOfRange;
    // An unchanged value is accepted at once, so it is neither paid for nor tallied.
    if (value == Get()) return ValueStatus::Accepted;
    auto status = value_.Set(value);
    if (status == ValueStatus::Accepted) (owner->GetTally().*facts_.edited)(record_.Lock().Get());
    return status;
}

template <class Record> void BrushSlider<Record>::Follow(const Ref<Record>& record, const BrushSetting& setting) {
    record_ = record;
    // Without a record the value and range stay as they were, but Owner is null and changes are
    // refused.
    if (!record) return;
    if (setting.range.hasSpan) {
        // The first usable range starts from its initial value; later ones clamp the present
        // value, so 0.8 becomes 0.5 where the range ends at 0.5.
        value_.Restore(setting.range.Clamp(hasValue_ ? Get() : setting.initial));
        hasValue_ = true;
    }
    range_.Set(setting.range);
}

template <class Record> void BrushSlider<Record>::Reapply() {
    if (hasValue_) Apply(Get());
}

// The member templates are defined in this source file, so each record type needs an instantiation
// here to link.
template class BrushSlider<Ground>;
template class BrushSlider<Dressing>;

}
