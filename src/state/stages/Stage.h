#pragma once
#include "api/kinds/Verdict.h"
#include "core/ObservableValue.h"
#include "core/texts/IText.h"
#include "core/values/Timestamp.h"
#include "core/values/TypedValue.h"
#include "records/catalogue/SortCode.h"
#include "state/stages/StageKind.h"
#include <optional>

namespace game {

class IGameState;
class StatePart;
struct StageSnapshot;

/// What a list of stages is filtered by. The numbers are fixed.
enum class StageFilter : std::uint8_t { All, Tanks = 2, Dives };

/// A step of play: not started, then started, then finished. This class alone is the stage of kind None.
/// A stage may outlive its game; the operations that need the game then throw NullReferenceError.
class Stage : public virtual Shared {
public:
    explicit Stage(StatePart& part, StageKind kind = StageKind::None);

    StageKind GetKind() const { return kind_; }
    /// Returns the name of the kind.
    Text KindLabel() const;
    /// The key of its picture, by which lists know it again. It isn't stored.
    const TypedValue& GetIdentity() const { return identity_; }
    Verdict TestRule(StageFilter filter) const;
    ServiceContainer& Context() const { return context_; }
    Ref<IGameState> Owner() const;

    IObservableProperty<bool>& Started() { return started_; }
    IObservableProperty<bool>& Finished() { return finished_; }
    bool IsStarted() const { return started_.Value(); }
    bool IsFinished() const { return finished_.Value(); }
    /// When the stage was first entered.
    std::optional<Timestamp> StartTime() const { return startTime_; }
    /// When the stage was last entered while unfinished, or when it finished.
    std::optional<Timestamp> LastActive() const { return lastActive_; }
    std::optional<Timestamp> FinishTime() const { return finishTime_; }

    /// Returns false if the tank or the dive site that the stage is played in is missing.
    virtual bool CanEnter() { return true; }
    /// Starts the stage, or notes that it is played again. Does nothing unless it is the current stage.
    void Enter();
    /// Makes the stage's tank or dive site the game's target, or nothing in particular for the kind None.
    /// Returns whether the target changed. Does nothing if the stage can't be entered.
    bool Activate();
    virtual void Complete();
    /// Returns the stage to not started, and drops what was played in it.
    virtual void Reset();

    /// Loads the stage's tank or dive site if it is not loaded yet.
    virtual StageSnapshot CreateSnapshot();
    virtual void RestoreFrom(const StageSnapshot& saved);

protected:
    Ref<StatePart> Part() const;

private:
    Timestamp Now() const;
    void RefreshFlags();

    ServiceContainer& context_;
    WeakRef<StatePart> part_;
    StageKind kind_;
    TypedValue identity_;
    std::optional<Timestamp> startTime_, lastActive_, finishTime_;
    ObservableValue<bool> started_, finished_;
};

/// Sorts by the names of the kinds. Any other code leaves the order as it is.
void SortStages(std::vector<Ref<Stage>>& stages, SortCode code, ServiceContainer& context);

}
