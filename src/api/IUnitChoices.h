#pragma once
#include "api/kinds/UnitChoices.h"
#include "base/Ref.h"

namespace game {

/// The units that the player has chosen. Texts read them whenever they are made.
class IUnitChoices : public virtual Shared {
public:
    virtual UnitChoices Units() const = 0;
};

}
