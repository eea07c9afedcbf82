#pragma once
#include "base/Event.h"
#include "core/texts/IText.h"
#include <functional>

namespace game {

/// Something that the player switches on and off, as a toggle on a panel sees it.
class IFlagSource : public virtual Shared {
public:
    virtual bool IsOn() const = 0;
    /// Makes the change or refuses it. `done` gets whether it was made, perhaps later.
    virtual void RequestChange(bool on, std::function<void(bool)> done) = 0;
    virtual void Subscribe(const Handler<>& handler) = 0;
    virtual void Unsubscribe(const Handler<>& handler) = 0;
    /// A word or two beside the toggle; may be empty.
    virtual Text GetName() const = 0;
    /// A sentence that appears when the pointer rests there.
    virtual Text GetDescription() const = 0;
};

}
