#pragma once
#include "api/kinds/RecordKind.h"
#include "core/texts/IText.h"

namespace game {

/// How it ends to name something. Any other number is a refusal by the thing itself. The numbers are fixed.
enum class NameStatus : std::uint8_t { Accepted, Shortened, Empty };

/// Something with a name that people may change.
class IBoundField {
public:
    virtual RecordKind Kind() const = 0;
    /// Whether the thing takes the name, which is neither empty nor too long.
    virtual NameStatus ValidateText(const IText&) const { return NameStatus::Accepted; }

protected:
    ~IBoundField() = default;
};

}
