#pragma once
#include "base/Event.h"

namespace game {

/// Clean-up actions, mostly unsubscriptions. The first `Dispose` runs them in the order added; the destructor does not.
/// Handlers of an object under destruction are skipped, so the owner must call `Dispose` before its destructor runs.
class DisposableBag {
public:
    void Add(Handler<> action) { actions_.Add(std::move(action)); }
    void Remove(const Handler<>& action) { actions_.Remove(action); }
    void Dispose() {
        if (disposed_) return;
        disposed_ = true;
        std::exchange(actions_, {}).Raise();
    }

private:
    Event<> actions_;
    bool disposed_ = false;
};

}
