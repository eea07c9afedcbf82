#include "text/measures/QuantityDisplay.h"
#include "base/OneOf.h"
#include "core/texts/LocalizedText.h"
#include "text/TextCatalog.h"
#include <array>

namespace game {

namespace {
using namespace TextCatalog;

Measure MeasureOf(TreatmentKind kind) {
    using enum TreatmentKind;
    if (kind < Ammonia || kind >= Empty) return Measure::None;
    if (IsOneOf(kind, {LowBuffer, HighBuffer, Alkalinity, Acid})) return Measure::CarbonateHardness;
    if (kind == PhTarget) return Measure::Ph;
    return kind == Salt ? Measure::Salinity : Measure::Concentration;
}

struct TreatmentKeys {
    std::string_view name, withAmount, withoutAmount;
};
/// By kind, from the first on.
constexpr std::array<TreatmentKeys, 14> Treatments{{
    {StaticKey139, StaticKey189, StaticKey203},
    {StaticKey140, StaticKey190, StaticKey204},
    {StaticKey141, StaticKey191, StaticKey205},
    {StaticKey142, StaticKey192, StaticKey206},
    {StaticKey143, StaticKey193, StaticKey207},
    {StaticKey144, StaticKey194, StaticKey208},
    {StaticKey145, StaticKey195, StaticKey209},
    {StaticKey146, StaticKey196, StaticKey210},
    {StaticKey147, StaticKey197, StaticKey211},
    {StaticKey148, StaticKey198, StaticKey212},
    {StaticKey149, StaticKey199, StaticKey213},
    {StaticKey150, StaticKey200, StaticKey214},
    {StaticKey151, StaticKey201, StaticKey215},
    {StaticKey152, StaticKey202, StaticKey216},
}};

TreatmentKeys KeysOf(TreatmentKind kind) {
    auto at = std::size_t(kind) - std::size_t(TreatmentKind::Ammonia);
    return at < Treatments.size() ? Treatments[at] : TreatmentKeys{};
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
