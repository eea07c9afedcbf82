#include "core/ContextBehaviour.h"

namespace game {

ServiceContainer* ContextBehaviour::FindContext() const {
    // components of one scene object ask each other, so one that is already resolving returns null to end the recursion
    if (context_ || isResolving_) return context_;
    struct ClearOnExit {
        bool& flag;
        ~ClearOnExit() { flag = false; }
    };
    isResolving_ = true;
    ClearOnExit guard{isResolving_};
    context_ = ResolveContext();
    return context_;
}

ServiceContainer* ContextBehaviour::ResolveContext() const {
    if (auto link = link_.Lock())
        if (auto found = link->FindContext()) return found;
    if (IsDestroyed()) return nullptr;
    for (auto transform = &GetTransform(); transform; transform = transform->Parent())
        for (auto& holder : transform->GetGameObject().GetComponents<IContextHolder>())
            if (auto found = holder->FindContext()) return found;
    return nullptr;
}

}
