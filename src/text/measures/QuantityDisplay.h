#pragma once
#include "api/kinds/TreatmentKind.h"
#include "text/measures/MeasureText.h"

namespace game {

/// Formats the amounts of one kind of treatment, and converts typed amounts back.
class QuantityDisplay : public MeasureText {
public:
    QuantityDisplay(TreatmentKind kind, ServiceContainer& context);

    TreatmentKind Kind() const { return kind_; }
    /// Returns the treatment's name with the amount.
    Text LabelledText(double stored, const ValueStyle& style = {}) const;
    // Captions of the fields for amount and hours: a word or two, or a whole sentence.
    Text AmountCaption(bool isLong) const;
    Text HoursCaption(bool isLong) const;

private:
    TreatmentKind kind_;
};

}
