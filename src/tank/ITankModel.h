#pragma once
#include "api/IRecordService.h"
#include "api/kinds/FilteredList.h"
#include "api/kinds/TimeSpanKind.h"
#include "modules/walls/WallBackgroundCodes.h"
#include "records/containers/SetCodes.h"
#include "records/living/WaterEffectSource.h"
#include "tank/collections/ITankRecordObserver.h"
#include <functional>
#include <optional>
#include <vector>

namespace game {

class ITankSceneModel;
class KindSet;

/// Decides whether a record may be added to one of a tank's lists. It is asked once the tank's rules and capacity allow it.
template <class Record, class Codes = SetCodes> class ITankAddCheck {
public:
    virtual typename Codes::AddCode CanAdd(const Record&) const { return Codes::Add.ok; }

protected:
    ~ITankAddCheck() = default;
};

template <class... Records>
class ITankAddChecks : public ITankAddCheck<WallBackground, WallBackgroundCodes>, public ITankAddCheck<Records>... {
public:
    using ITankAddCheck<WallBackground, WallBackgroundCodes>::CanAdd;
    using ITankAddCheck<Records>::CanAdd...;
};

/// The service of a tank: its counterpart in the content, which may show it in a scene.
/// Its water effect is the tank's light, and the room for algae on its glass and in its water.
class ITankModel :
    public IRecordService,
    public WaterEffectSource,
    public ITankRecordObserver,
    public ITankAddChecks<Fish, Decoration, WaterFilter, Regulator, WaterChanger, DosingUnit, Supply> {
public:
    /// Called once, when the tank has its records, its state and its water.
    virtual void NotifyReady() {}

    // Called after the tank has stored a different value
    virtual void OnValuePairChanged() {}
    virtual void OnColourValuesChanged() {}

    /// Checks and shows the changes to the tank's lighting.
    virtual ITankSceneModel& SceneModel() = 0;

    /// Called after the last of a run of time spans. Calls `done`, if it is set, when the new state is shown.
    virtual void SpanAdvanced(std::optional<TimeSpanKind> kind, std::function<void()> done) = 0;

    /// Returns new filter groups for a list of this tank's fish or decorations, or of their catalogue entries.
    virtual std::vector<Ref<KindSet>> KindSetsFor(FilteredList list) const = 0;
};

}
