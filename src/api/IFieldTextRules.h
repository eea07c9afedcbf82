#pragma once
#include "api/kinds/RecordKind.h"
#include "core/texts/IText.h"

namespace game {

/// The rules for the names that players give to their records.
class IFieldTextRules : public virtual Shared {
public:
    /// Returns the default name for a record of this kind.
    virtual Text DefaultText(RecordKind kind) const = 0;
    /// In UTF-16 units, as input fields count.
    virtual int MaxLength(RecordKind kind) const = 0;
};

}
