#pragma once
#include "api/kinds/UnitChoices.h"
#include "base/Ref.h"

namespace game {

/// Knows the units of the player. Texts ask anew whenever they are made.
class IUnitChoices : public virtual Shared {
public:
    virtual UnitChoices Units() const = 0;
};

}
