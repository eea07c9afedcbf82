/*
 * Wraps a tank, a dive site or nothing in one value. The factories fix the kind when the target is
 * made, while GetTank and GetDiveSite go by the record's dynamic type, so ready-made and other
 * tanks both come back from GetTank. ToPair and Release build on these getters.
 */
#include "state/target/TargetRef.h"
#include "modules/dives/DiveSite.h"
#include "tank/TankOrRecordTarget.h"

namespace game {

TargetRef::TargetRef(TargetKind kind, Ref<Shared> record, IGameState& game)
    : kind_(kind), record_(std::move(record)), context_(&game.Context()), owner_(&game) {}

TargetRef TargetRef::ForValue(IGameState& game) { return {TargetKind::None, {}, game}; }

TargetRef TargetRef::ForTank(const Ref<ITank>& tank) {
    const bool isReadyMade = tank->GetOrigin() == TankOrigin::ReadyMade;
    return {isReadyMade ? TargetKind::ReadyMadeTank : TargetKind::Tank, tank, *tank->Owner()};
}

TargetRef TargetRef::ForDiveSite(const Ref<DiveSite>& site) { return {TargetKindOf(site->GetOrigin()), site, *site->Owner()}; }

// A dynamic_cast of a null pointer gives null, so the kind None needs no test of its own.
Ref<ITank> TargetRef::GetTank() const { return dynamic_cast<ITank*>(record_.Get()); }

Ref<DiveSite> TargetRef::GetDiveSite() const { return dynamic_cast<DiveSite*>(record_.Get()); }

TypedValue TargetRef::Identity() const {
    // The cast is to a reference, so a record that does not implement IIdentified throws
    // std::bad_cast.
    return record_ ? dynamic_cast<IIdentified&>(*record_).GetIdentity() : TypedValue::DefaultOf(IdentityKind::None);
}

Ref<IGameState> TargetRef::Owner() const { return owner_.Lock(); }

TankOrRecordTarget TargetRef::ToPair() const {
    if (auto tank = GetTank()) return TankOrRecordTarget::OfTank(tank);
    if (auto site = GetDiveSite()) return TankOrRecordTarget::OfDiveSite(&site->GetService());
    return {};
}

void TargetRef::Release(ReleaseMode mode) const {
    if (auto tank = GetTank()) tank->Release(mode);
}

}
