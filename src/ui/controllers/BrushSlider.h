#pragma once
#include "api/IGameControls.h"
#include "api/ITally.h"
#include "records/money/PaidSetting.h"

namespace game {

/// One value of a brush: what it costs to change, how the scene receives it, and how the change is counted.
/// `Record` is what the brush works on, a Ground or a Dressing.
template <class Record> struct BrushFacts {
    PricedChange price{};
    void (IGameControls::*apply)(double) = nullptr;
    void (ITally::*edited)(const Record*) = nullptr;
};

/// A slider of a brush, as its panel shows it. It keeps its value from tank to tank, as far as the range of each allows.
template <class Record> class BrushSlider final : public virtual Shared {
    Amount Price() const { return context_.Resolve<IOperationCosts>().CostOf(facts_.price, *this); }
    ValueStatus CheckRange(float value) const;
    void Apply(float value);

public:
    static constexpr PaidOperation Change{&BrushSlider::Price, &BrushSlider::CheckRange, &BrushSlider::Apply};

    /// The facts must outlive the slider.
    BrushSlider(ServiceContainer& context, const BrushFacts<Record>& facts) : context_(context), facts_(facts) {}

    ServiceContainer& Context() const { return context_; }
    /// Returns the game that pays, or null while there is nothing to work on. Then every change is refused.
    Ref<IGameState> Owner() const;

    float Get() const { return value_.Get(); }
    IObservableProperty<float>& Observable() { return value_.Observable(); }
    /// A range without a span means that the brush has no such value here.
    IObservableProperty<FloatRange>& Range() { return range_; }
    /// Returns false until a range with a span was set.
    bool HasValue() const { return hasValue_; }

    Amount Cost() const { return value_.Cost(); }
    ValueStatus Check(float value) const;
    /// Pays for the value and gives it to the scene.
    ValueStatus Set(float value);

    /// Call it when the brush gets something else to work on, which may be null.
    void Follow(const Ref<Record>& record, const BrushSetting& setting);
    /// Gives the scene the present value again, for free.
    void Reapply();

private:
    ServiceContainer& context_;
    const BrushFacts<Record>& facts_;
    WeakRef<Record> record_;
    PaidSetting<Change> value_{*this, 0};
    ObservableValue<FloatRange> range_;
    bool hasValue_ = false;
};

}
