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
    /// Name, number and unit in one line; says so when there is no value.
    Text Build(std::optional<double> stored, const ValueStyle& style = {}, bool hasLongName = false) const;
    /// The range that is best. Ranges without an upper end say so.
    Text FormatPreferredRange(const DoubleRange& range, int precision) const;
    /// The range that can be borne.
    Text FormatToleratedRange(const DoubleRange& range, int precision) const;

private:
    Text FormatRange(std::string_view key, std::string_view keyForNone, const DoubleRange& range, int precision) const;
    QuantityKind kind_;
};

}
