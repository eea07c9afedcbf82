#pragma once
#include "api/IRecordService.h"
#include "api/kinds/FilteredList.h"
#include "api/kinds/TimeSpanKind.h"
#include "modules/walls/WallBackgroundCodes.h"
#include "records/containers/SetCodes.h"
#include "records/living/WaterEffectSource.h"
#include "tank/collections/ITankRecordObserver.h"
#include "tank/collections/StepThrough.h"
#include <functional>
#include <optional>
#include <vector>

namespace game {

class ITankSceneModel;
class KindSet;

/// How the thumbnail of a tank is rendered.
struct PictureRule {
    float scale = 1;
    int width = 0, height = 0;   ///< in pixels
    bool operator==(const PictureRule&) const = default;
};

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

    // Stepping through one of the tank's lists: `NextAllowed(tank.GetFish(), fish)`. Both return null if `from` is not in the list.
    /// Returns the record after `from`, or the first one if `from` is null.
    template <class List> auto NextAllowed(const List& list, const typename List::Item& from) const {
        return StepThrough(list.Items(), from, ListDirection::Forward, StepsWrapAround());
    }
    /// Returns the record before `from`, or the last one if `from` is null.
    template <class List> auto PreviousAllowed(const List& list, const typename List::Item& from) const {
        return StepThrough(list.Items(), from, ListDirection::Backward, StepsWrapAround());
    }

    /// Return how many of the tank's records are of the catalogue entry with this name.
    virtual int CountFishByName(const IIdentified& entry) const = 0;
    virtual int CountDecorationsByName(const IIdentified& entry) const = 0;
    virtual int CountRegulators() const = 0;
    /// Returns how many more fish the tank takes.
    virtual int RoomForFish() const = 0;
    /// Returns true if the tank has more fish than it should. It doesn't refuse further ones.
    virtual bool IsFishListFull() const = 0;
    /// Returns true while the tank has so few fish and decorations that the game may add some.
    virtual bool HasRoomForExtras() const = 0;
    /// Returns true if the player can't step through the views of the tank's room.
    virtual bool IsRoomStepBlocked() const = 0;

    virtual PictureRule ImageRule(bool isUnscaled) const = 0;

protected:
    /// Returns whether stepping past an end of a list continues at its other end.
    virtual bool StepsWrapAround() const = 0;
};

}
