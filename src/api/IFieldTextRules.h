#pragma once
#include "api/kinds/RecordKind.h"
#include "core/texts/IText.h"

namespace game {

/// What people may call the things that they own.
class IFieldTextRules : public virtual Shared {
public:
    /// What a thing is called until somebody names it.
    virtual Text DefaultText(RecordKind kind) const = 0;
    /// In UTF-16 units, as input fields count.
    virtual int MaxLength(RecordKind kind) const = 0;
};

}
