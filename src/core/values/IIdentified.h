#pragma once
#include "base/Ref.h"
#include "core/values/TypedValue.h"

namespace game {

/// Something that has an identity.
class IIdentified : public virtual Shared {
public:
    virtual const TypedValue& GetIdentity() const = 0;
};

}
