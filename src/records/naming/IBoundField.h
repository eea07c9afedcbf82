#pragma once
#include "api/kinds/RecordKind.h"
#include "core/texts/IText.h"

namespace game {

/// The result of renaming. Any other number is a refusal by the object itself. The numbers are fixed.
enum class NameStatus : std::uint8_t { Accepted, Shortened, Empty };

/// An object with an editable name.
class IBoundField {
public:
    virtual RecordKind Kind() const = 0;
    /// Checks a name that is already known to be neither empty nor too long.
    virtual NameStatus ValidateText(const IText&) const { return NameStatus::Accepted; }

protected:
    ~IBoundField() = default;
};

}
