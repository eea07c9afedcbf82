#pragma once
#include "core/IContextHolder.h"
#include "engine/scene/World.h"

namespace game {

/// Base of the game's components. On first use it looks for the service container on its own scene object, then on the ancestors.
class ContextBehaviour : public engine::Component, public IContextHolder {
public:
    ServiceContainer* FindContext() const final;
    void SetContext(ServiceContainer& context) { context_ = &context; }
    /// Sets a holder that is asked before the scene object and its ancestors.
    void LinkContext(const Ref<IContextHolder>& holder) { link_ = holder; }
    /// Overridden so that `HasStarted` works for every subclass.
    void Start() override {}
    /// Whether the application is quitting, so that work for later frames can be skipped.
    static bool IsQuitting() { return engine::World::Current().application.isQuitting; }

protected:
    /// Called on each `FindContext` until it returns a container, which is then cached.
    virtual ServiceContainer* ResolveContext() const;

private:
    mutable ServiceContainer* context_ = nullptr;
    mutable bool isResolving_ = false;
    WeakRef<IContextHolder> link_;
};

}
