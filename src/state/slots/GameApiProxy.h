#pragma once
#include "api/kinds/TargetKind.h"
#include "core/ServiceContainer.h"
#include "core/values/TypedValue.h"
#include <optional>

namespace game {

class TankOrRecordTarget;
struct DecorationData;
template <class Data> class ModuleLink;

/// The two operations that stand between the game and its IGameApi. For all others, callers resolve the IGameApi itself.
class GameApiProxy final : public virtual Shared {
public:
    explicit GameApiProxy(ServiceContainer& context) : context_(context) {}

    /// Returns the link to a decoration of the catalogue, or to a group of the running game. Returns null for any other identity.
    Ref<ModuleLink<DecorationData>> FindByIdentity(const TypedValue& identity) const;
    /// Passes the target on, unless it is the one that was passed on last.
    void SetCurrentTarget(const TankOrRecordTarget& target);

private:
    ServiceContainer& context_;
    std::optional<TargetKind> lastKind_;
    WeakRef<Shared> lastService_;   ///< weak, so that it keeps nothing of a replaced game alive
};

}
