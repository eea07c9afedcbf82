#pragma once
#include "core/IContextHolder.h"
#include "engine/scene/World.h"

namespace game {

/// Base of the game's components: finds the services from its place in the scene, when it first needs them.
class ContextBehaviour : public engine::Component, public IContextHolder {
public:
    ServiceContainer* FindContext() const final;
    void SetContext(ServiceContainer& context) { context_ = &context; }
    /// Another component to ask before those around and above this one.
    void LinkContext(const Ref<IContextHolder>& holder) { link_ = holder; }
    /// Here, so that each of them can be asked whether it has started.
    void Start() override {}
    /// What matters only to those who go on can be left out then.
    static bool IsQuitting() { return engine::World::Current().application.isQuitting; }

protected:
    /// Asked until it answers with a context, which is then kept.
    virtual ServiceContainer* ResolveContext() const;

private:
    mutable ServiceContainer* context_ = nullptr;
    mutable bool isResolving_ = false;
    WeakRef<IContextHolder> link_;
};

}
