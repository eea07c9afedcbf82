/*
 * Looks up the text key of a kind in one constant table that pairs the two. FixedText walks the
 * rows from the top and returns the key of the first one that matches, so the place of a row
 * matters only if a kind occurs twice. The keys come from KindKeys, except for two rows that
 * borrow one from DressingKeys. A lookup allocates and changes nothing, and its result is a key
 * that still has to be turned into a text.
 */
#include "text/EnumLabels.h"
#include "text/keys/CommonKeys.h"
#include "text/keys/DressingKeys.h"
#include "text/keys/KindKeys.h"

namespace game::EnumLabels {

namespace {
// One row of the table. Rows are filled by position, kind first and key second, and the table is
// constexpr, so a key has to be known at compile time.
struct KindText {
    ItemKind kind;
    // A view, not a copy: it points at a string literal, which lives as long as the program, so
    // callers of FixedText may keep the result.
    std::string_view key;
};

// clang-format off
constexpr KindText KindTexts[]{
    {ItemKind::SaltWater,                KindKeys::SaltWater},
    {ItemKind::FreshWater,               KindKeys::FreshWater},
    {ItemKind(7),                        DressingKeys::BrushStrength},
    {ItemKind(8),                        DressingKeys::BrushStrength},
    {ItemKind::Stone,                    KindKeys::Stone},
    {ItemKind::Wood,                     KindKeys::Wood},
    {ItemKind::Coral,                    KindKeys::Coral},
    {ItemKind::Plant,                    KindKeys::Plant},
    {ItemKind::Bubbler,                  KindKeys::Bubbler},
    {ItemKind::Ornament,                 KindKeys::Ornament},
    {ItemKind::OtherDecoration,          KindKeys::OtherDecoration},
    {ItemKind::Tetra,                    KindKeys::Tetra},
    {ItemKind::Barb,                     KindKeys::Barb},
    {ItemKind::Rasbora,                  KindKeys::Rasbora},
    {ItemKind::Livebearer,               KindKeys::Livebearer},
    {ItemKind::Cichlid,                  KindKeys::Cichlid},
    {ItemKind::Gourami,                  KindKeys::Gourami},
    {ItemKind::Catfish,                  KindKeys::Catfish},
    {ItemKind::Loach,                    KindKeys::Loach},
    {ItemKind::Rainbowfish,              KindKeys::Rainbowfish},
    {ItemKind::Carp,                     KindKeys::Carp},
    {ItemKind::Damselfish,               KindKeys::Damselfish},
    {ItemKind::Tang,                     KindKeys::Tang},
    {ItemKind::Wrasse,                   KindKeys::Wrasse},
    {ItemKind::Goby,                     KindKeys::Goby},
    {ItemKind::OtherFish,                KindKeys::OtherFish},
    {ItemKind::Walker,                   KindKeys::Walker},
    {ItemKind::MechanicalMedium,         KindKeys::MechanicalMedium},
    {ItemKind::BiologicalMedium,         KindKeys::BiologicalMedium},
    {ItemKind::ChemicalMedium,           KindKeys::ChemicalMedium},
    {ItemKind::SpongeFilter,             KindKeys::SpongeFilter},
    {ItemKind::CanisterFilter,           KindKeys::CanisterFilter},
    {ItemKind::PowerFilter,              KindKeys::PowerFilter},
    {ItemKind::BredFish,                 KindKeys::BredFish},
    {ItemKind::Crossbreed,               KindKeys::Crossbreed},
    {ItemKind::TemperatureDevice,        KindKeys::TemperatureDevice},
    {ItemKind::GasDevice,                KindKeys::GasDevice},
    {ItemKind::WaterChanger,             KindKeys::WaterChanger},
    {ItemKind::DosingUnit,               KindKeys::DosingUnit},
    {ItemKind::Supply,                   KindKeys::Supply},
    {ItemKind::ChangesCarbonateHardness, KindKeys::ChangesCarbonateHardness},
    {ItemKind::ChangesPh,                KindKeys::ChangesPh},
    {ItemKind::ChangesGeneralHardness,   KindKeys::ChangesGeneralHardness},
    {ItemKind::ChangesNitrogen,          KindKeys::ChangesNitrogen},
    {ItemKind::PreparedWater,            KindKeys::PreparedWater},
    {ItemKind::TapWater,                 KindKeys::TapWater},
    {ItemKind::RemovesWaste,             KindKeys::RemovesWaste},
    {ItemKind::RemovesAmmonia,           KindKeys::RemovesAmmonia},
    {ItemKind::RemovesNitrite,           KindKeys::RemovesNitrite},
    {ItemKind::RemovesNitrate,           KindKeys::RemovesNitrate},
    {ItemKind::RemovesChlorine,          KindKeys::RemovesChlorine},
    {ItemKind::RemovesChloramine,        KindKeys::RemovesChloramine},
    {ItemKind::RemovesTannin,            KindKeys::RemovesTannin},
    {ItemKind::ChangesCalcium,           KindKeys::ChangesCalcium},
    {ItemKind::ChangesMagnesium,         KindKeys::ChangesMagnesium},
    {ItemKind::ChangesSalinity,          KindKeys::ChangesSalinity},
    {ItemKind::ProteinSkimmer,           KindKeys::ProteinSkimmer},
    {ItemKind::RemovesCarbonDioxide,     KindKeys::RemovesCarbonDioxide},
    {ItemKind::Stressed,                 KindKeys::Stressed},
    {ItemKind::AtEase,                   KindKeys::AtEase},
    {ItemKind::NeedsUnmet,               KindKeys::NeedsUnmet},
    {ItemKind::NeedsMet,                 KindKeys::NeedsMet},
    {ItemKind::PictureBackground,        KindKeys::PictureBackground},
    {ItemKind::ReliefBackground,         KindKeys::ReliefBackground},
    {ItemKind::ColouredBackground,       KindKeys::ColouredBackground},
    {ItemKind::SwimmingSpecies,          KindKeys::SwimmingSpecies},
};
// clang-format on
}

// For ItemKind::Tetra the rows above it fail the comparison, and the result is "Kind.Tetra".
// ItemKind(7) and ItemKind(8) both give "Dressing.BrushStrength", so a kind can't always be told
// from its key. A new kind needs a row in the table as well as a constant for its key; without the
// row the code still compiles, and the kind gets the fallback.
std::string_view FixedText(ItemKind kind) {
    for (auto& row : KindTexts) {
        // The first match ends the search, so a second row for the same kind would compile but
        // never be used.
        if (row.kind == kind) return row.key;
    }
    // This is the key "Common.Empty", not an empty string, so calling empty() on the result
    // doesn't reveal a kind without a row.
    return CommonKeys::Empty;
}

}
