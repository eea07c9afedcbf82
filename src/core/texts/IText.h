#pragma once
#include "base/Ref.h"
#include <string>

namespace game {

/// A text for display. Its string is produced on demand.
class IText : public virtual Shared {
public:
    virtual std::string GetString() const = 0;
    /// Plain texts are equal when their strings are; localized texts when their keys and strings are.
    virtual bool Equals(const IText& other) const = 0;
};
using Text = Ref<IText>;

}
