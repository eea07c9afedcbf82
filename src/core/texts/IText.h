#pragma once
#include "base/Ref.h"
#include <string>

namespace game {

/// Something that can be shown: it makes its string when it is asked for it, and not before.
class IText : public virtual Shared {
public:
    virtual std::string GetString() const = 0;
    /// Whether both show the same for the same reason: plain texts by their string, localized ones by key and string.
    virtual bool Equals(const IText& other) const = 0;
};
using Text = Ref<IText>;

}
