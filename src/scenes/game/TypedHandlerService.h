#pragma once
#include "api/IOperationQueue.h"
#include "api/ISceneControls.h"
#include "core/values/TypedValue.h"

namespace game {

class ServiceContainer;

/// What the catalogue asks of the screens and the running game. Resolves their services when it is called, and throws
/// NullReferenceError while one is missing.
class TypedHandlerService final : public virtual Shared {
public:
    /// A fish that the player has come across in a scene.
    struct FoundFish {
        TypedValue species;
        float size = 0;
        int variant = 0;
    };

    explicit TypedHandlerService(ServiceContainer& context) : context_(context) {}

    const ISceneControls& Controls() const;
    /// `IsExcluded` and `TrySelect` ask the record's editor, for the tank that is the game's target. That is null for a dive site, and
    /// without a game.
    bool IsExcluded(SelectableRecord record) const;
    bool TrySelect(SelectableRecord record) const;
    void SetScreenListener(const Ref<IScreenEventListener>& listener) const;
    /// Counts a decoration of this model as shown. Does nothing without a game.
    void ReportDecorationShown(const TypedValue& model) const;
    /// Offers the fish to the player. An unknown species is refused.
    OfferStatus SubmitRecordRequest(const FoundFish& fish) const;
    /// Returns an operation that is not enqueued yet.
    Ref<IQueuedOperation> CreateOperation(OperationSetup setup) const;

private:
    Ref<ITank> TargetTank() const;

    ServiceContainer& context_;
};

}
