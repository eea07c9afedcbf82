#pragma once
#include "base/Ranges.h"
#include "text/measures/MeasureText.h"
#include "text/measures/QuantityKind.h"

namespace game {

/// Shows values of one quantity with its name, its number and its unit.
class ValueText : public MeasureText {
public:
    ValueText(QuantityKind kind, ServiceContainer& context);

    QuantityKind Kind() const { return kind_; }
    Text Name(bool isLong) const;
    /// Returns name, number and unit in one line, with a dash for a missing value.
    Text Build(std::optional<double> stored, const ValueStyle& style = {}, bool hasLongName = false) const;
    // Both show the infinity sign and the unit for a range without an upper limit.
    Text FormatPreferredRange(const DoubleRange& range, int precision) const;
    Text FormatToleratedRange(const DoubleRange& range, int precision) const;

private:
    Text FormatRange(std::string_view key, std::string_view keyForNone, const DoubleRange& range, int precision) const;
    QuantityKind kind_;
};

}
