#include "text/measures/QuantityDisplay.h"
#include "base/OneOf.h"
#include "core/texts/LocalizedText.h"
#include "text/keys/TreatmentKeys.h"
#include <array>

namespace game {

namespace {
Measure MeasureOf(TreatmentKind kind) {
    using enum TreatmentKind;
    if (kind < Ammonia || kind >= Empty) return Measure::None;
    if (IsOneOf(kind, {LowBuffer, HighBuffer, Alkalinity, Acid})) return Measure::CarbonateHardness;
    if (kind == PhTarget) return Measure::Ph;
    return kind == Salt ? Measure::Salinity : Measure::Concentration;
}

struct TreatmentTextKeys {
    std::string_view name, withAmount, withoutAmount;
};
/// In the order of `TreatmentKind`.
// clang-format off
constexpr std::array<TreatmentTextKeys, 14> Treatments{{
    {TreatmentKeys::Ammonia,          TreatmentKeys::AmmoniaWithAmount,          TreatmentKeys::AmmoniaWithoutAmount},
    {TreatmentKeys::LowBuffer,        TreatmentKeys::LowBufferWithAmount,        TreatmentKeys::LowBufferWithoutAmount},
    {TreatmentKeys::SecondCalcium,    TreatmentKeys::SecondCalciumWithAmount,    TreatmentKeys::SecondCalciumWithoutAmount},
    {TreatmentKeys::HighBuffer,       TreatmentKeys::HighBufferWithAmount,       TreatmentKeys::HighBufferWithoutAmount},
    {TreatmentKeys::PhTarget,         TreatmentKeys::PhTargetWithAmount,         TreatmentKeys::PhTargetWithoutAmount},
    {TreatmentKeys::Alkalinity,       TreatmentKeys::AlkalinityWithAmount,       TreatmentKeys::AlkalinityWithoutAmount},
    {TreatmentKeys::Acid,             TreatmentKeys::AcidWithAmount,             TreatmentKeys::AcidWithoutAmount},
    {TreatmentKeys::Salt,             TreatmentKeys::SaltWithAmount,             TreatmentKeys::SaltWithoutAmount},
    {TreatmentKeys::Nitrate,          TreatmentKeys::NitrateWithAmount,          TreatmentKeys::NitrateWithoutAmount},
    {TreatmentKeys::Dechlorinator,    TreatmentKeys::DechlorinatorWithAmount,    TreatmentKeys::DechlorinatorWithoutAmount},
    {TreatmentKeys::Calcium,          TreatmentKeys::CalciumWithAmount,          TreatmentKeys::CalciumWithoutAmount},
    {TreatmentKeys::Magnesium,        TreatmentKeys::MagnesiumWithAmount,        TreatmentKeys::MagnesiumWithoutAmount},
    {TreatmentKeys::SecondMagnesium,  TreatmentKeys::MagnesiumWithAmount,        TreatmentKeys::MagnesiumWithoutAmount},
    {TreatmentKeys::CalciumMagnesium, TreatmentKeys::CalciumMagnesiumWithAmount, TreatmentKeys::CalciumMagnesiumWithoutAmount},
}};
// clang-format on

TreatmentTextKeys KeysOf(TreatmentKind kind) {
    auto at = std::size_t(kind) - std::size_t(TreatmentKind::Ammonia);
    return at < Treatments.size() ? Treatments[at] : TreatmentTextKeys{};
}
}

QuantityDisplay::QuantityDisplay(TreatmentKind kind, ServiceContainer& context) : MeasureText(MeasureOf(kind), context), kind_(kind) {}

Text QuantityDisplay::LabelledText(double stored, const ValueStyle& style) const {
    return TreatmentTexts::WithAmount(kind_, FormatWithUnit(stored, style), Context());
}

Text QuantityDisplay::AmountCaption(bool isLong) const {
    auto name = TextParam::FromText(TreatmentTexts::Name(kind_, Context()));
    return LocalizedText::Create(isLong ? "Dose.Amount.Long" : "Dose.Amount", Context(), name);
}

Text QuantityDisplay::HoursCaption(bool isLong) const {
    return LocalizedText::Create(isLong ? "Dose.Hours.Long" : "Dose.Hours", Context());
}

Text TreatmentTexts::Name(TreatmentKind kind, ServiceContainer& context) { return LocalizedText::Create(KeysOf(kind).name, context); }

Text TreatmentTexts::WithAmount(TreatmentKind kind, const Text& amount, ServiceContainer& context) {
    auto keys = KeysOf(kind);
    auto isEmpty = !amount || amount->GetString().empty();
    return LocalizedText::Create(isEmpty ? keys.withoutAmount : keys.withAmount, context, TextParam::FromText(amount));
}

}
