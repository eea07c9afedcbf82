#include "core/ContextBehaviour.h"

namespace game {

ServiceContainer* ContextBehaviour::FindContext() const {
    // two components of one scene object ask each other: whoever is already looking knows nothing
    if (context_ || isResolving_) return context_;
    struct Search {
        bool& isRunning;
        ~Search() { isRunning = false; }
    } search{isResolving_ = true};
    return context_ = ResolveContext();
}

ServiceContainer* ContextBehaviour::ResolveContext() const {
    if (auto link = link_.Lock())
        if (auto found = link->FindContext()) return found;
    if (IsDestroyed()) return nullptr;
    for (auto place = &GetTransform(); place; place = place->Parent())
        for (auto& holder : place->GetGameObject().GetComponents<IContextHolder>())
            if (auto found = holder->FindContext()) return found;
    return nullptr;
}

}
