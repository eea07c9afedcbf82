#pragma once
#include "api/kinds/TargetKind.h"
#include "tank/ITank.h"

namespace game {

/// What the content is asked to show: a tank, a dive site or nothing.
class TankOrRecordTarget {
public:
    TankOrRecordTarget() = default;
    static TankOrRecordTarget OfTank(Ref<ITank> tank) { return {std::move(tank), {}}; }
    static TankOrRecordTarget OfDiveSite(Ref<IRecordService> site) { return {{}, std::move(site)}; }

    TargetKind Kind() const {
        if (diveSite_) return TargetKind::DiveSite;
        if (!tank_) return TargetKind::None;
        return tank_->GetOrigin() == TankOrigin::ReadyMade ? TargetKind::ReadyMadeTank : TargetKind::Tank;
    }
    /// `TankService` and `DiveSiteService` return null if the target is of another kind.
    ITankModel* TankService() const { return tank_ ? &tank_->GetService() : nullptr; }
    IRecordService* DiveSiteService() const { return diveSite_.Get(); }
    /// Returns an invalid identity if there is no target.
    TypedValue Identity() const { return diveSite_ ? diveSite_->GetIdentity() : tank_ ? tank_->GetIdentity() : TypedValue(); }

    /// Targets are equal if they point at the same object.
    bool operator==(const TankOrRecordTarget&) const = default;

private:
    TankOrRecordTarget(Ref<ITank> tank, Ref<IRecordService> site) : tank_(std::move(tank)), diveSite_(std::move(site)) {}

    Ref<ITank> tank_;
    Ref<IRecordService> diveSite_;
};

}
