#include "text/messages/TreatmentTexts.h"
#include "core/texts/LocalizedText.h"
#include "text/keys/TreatmentKeys.h"

namespace game::TreatmentTexts {

namespace {
using namespace TreatmentKeys;

struct Keys {
    std::string_view name, summary, details;
    std::string_view withAmount, withoutAmount, description;
};
// clang-format off
/// In the order of `TreatmentKind`.
constexpr Keys Treatments[]{
    {Ammonia,                    AmmoniaSummary,                AmmoniaDetails,
     AmmoniaWithAmount,          AmmoniaWithoutAmount,          AmmoniaDescription},
    {LowBuffer,                  LowBufferSummary,              LowBufferDetails,
     LowBufferWithAmount,        LowBufferWithoutAmount,        LowBufferDescription},
    {SecondCalcium,              SecondCalciumSummary,          SecondCalciumDetails,
     SecondCalciumWithAmount,    SecondCalciumWithoutAmount,    SecondCalciumDescription},
    {HighBuffer,                 HighBufferSummary,             HighBufferDetails,
     HighBufferWithAmount,       HighBufferWithoutAmount,       HighBufferDescription},
    {PhTarget,                   PhTargetSummary,               PhTargetDetails,
     PhTargetWithAmount,         PhTargetWithoutAmount,         PhTargetDescription},
    {Alkalinity,                 AlkalinitySummary,             AlkalinityDetails,
     AlkalinityWithAmount,       AlkalinityWithoutAmount,       AlkalinityDescription},
    {Acid,                       AcidSummary,                   AcidDetails,
     AcidWithAmount,             AcidWithoutAmount,             AcidDescription},
    {Salt,                       SaltSummary,                   SaltDetails,
     SaltWithAmount,             SaltWithoutAmount,             SaltDescription},
    {Nitrate,                    NitrateSummary,                NitrateDetails,
     NitrateWithAmount,          NitrateWithoutAmount,          NitrateDescription},
    {Dechlorinator,              DechlorinatorSummary,          DechlorinatorDetails,
     DechlorinatorWithAmount,    DechlorinatorWithoutAmount,    DechlorinatorDescription},
    {Calcium,                    CalciumSummary,                CalciumDetails,
     CalciumWithAmount,          CalciumWithoutAmount,          CalciumDescription},
    {Magnesium,                  MagnesiumSummary,              MagnesiumDetails,
     MagnesiumWithAmount,        MagnesiumWithoutAmount,        MagnesiumDescription},
    {SecondMagnesium,            SecondMagnesiumSummary,        SecondMagnesiumDetails,
     MagnesiumWithAmount,        MagnesiumWithoutAmount,        MagnesiumDescription},
    {CalciumMagnesium,           CalciumMagnesiumSummary,       CalciumMagnesiumDetails,
     CalciumMagnesiumWithAmount, CalciumMagnesiumWithoutAmount, CalciumMagnesiumDescription},
};
// clang-format on

Keys KeysOf(TreatmentKind kind) {
    auto at = std::size_t(kind) - std::size_t(TreatmentKind::Ammonia);
    return at < std::size(Treatments) ? Treatments[at] : Keys{};
}
}

std::string_view NameKey(TreatmentKind kind) { return KeysOf(kind).name; }

Text Name(TreatmentKind kind, ServiceContainer& context) { return LocalizedText::Create(NameKey(kind), context); }

Text WithAmount(TreatmentKind kind, const Text& amount, ServiceContainer& context) {
    auto keys = KeysOf(kind);
    auto isEmpty = !amount || amount->GetString().empty();
    return LocalizedText::Create(isEmpty ? keys.withoutAmount : keys.withAmount, context, TextParam::FromText(amount));
}

Text Summary(TreatmentKind kind, ServiceContainer& context) { return LocalizedText::Create(KeysOf(kind).summary, context); }

Text Details(TreatmentKind kind, ServiceContainer& context) { return LocalizedText::Create(KeysOf(kind).details, context); }

Text Description(TreatmentKind kind, ServiceContainer& context) { return LocalizedText::Create(KeysOf(kind).description, context); }

}
