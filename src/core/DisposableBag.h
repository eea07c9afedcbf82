#pragma once
#include "base/Event.h"

namespace game {

/// What has to be undone when something ends, mostly subscriptions: runs once, in the order added, when it is disposed and at no other time.
/// Handlers of an object that is going already are skipped, so an owner disposes its bag before its destructor.
class DisposableBag {
public:
    void Add(Handler<> action) { actions_.Add(std::move(action)); }
    void Remove(const Handler<>& action) { actions_.Remove(action); }
    void Dispose() {
        if (std::exchange(disposed_, true)) return;
        std::exchange(actions_, {}).Raise();
    }

private:
    Event<> actions_;
    bool disposed_ = false;
};

}
