#include "text/EnumLabels.h"
#include "text/keys/CommonKeys.h"
#include "text/keys/DressingKeys.h"
#include "text/keys/KindKeys.h"

namespace game::EnumLabels {

namespace {
struct KindText {
    std::uint8_t kind;
    std::string_view key;
};

// clang-format off
constexpr KindText KindTexts[]{
    { 2, KindKeys::SaltWater},
    { 3, KindKeys::FreshWater},
    { 7, DressingKeys::BrushStrength},
    { 8, DressingKeys::BrushStrength},
    { 9, KindKeys::Stone},
    {10, KindKeys::Wood},
    {11, KindKeys::Coral},
    {12, KindKeys::Plant},
    {13, KindKeys::Bubbler},
    {14, KindKeys::Ornament},
    {15, KindKeys::OtherDecoration},
    {16, KindKeys::Tetra},
    {17, KindKeys::Barb},
    {18, KindKeys::Rasbora},
    {19, KindKeys::Livebearer},
    {20, KindKeys::Cichlid},
    {21, KindKeys::Gourami},
    {22, KindKeys::Catfish},
    {23, KindKeys::Loach},
    {24, KindKeys::Rainbowfish},
    {25, KindKeys::Carp},
    {26, KindKeys::Damselfish},
    {27, KindKeys::Tang},
    {28, KindKeys::Wrasse},
    {29, KindKeys::Goby},
    {30, KindKeys::OtherFish},
    {31, KindKeys::Walker},
    {32, KindKeys::MechanicalMedium},
    {33, KindKeys::BiologicalMedium},
    {34, KindKeys::ChemicalMedium},
    {35, KindKeys::SpongeFilter},
    {36, KindKeys::CanisterFilter},
    {37, KindKeys::PowerFilter},
    {38, KindKeys::BredFish},
    {39, KindKeys::NaturalFish},
    {40, KindKeys::TemperatureDevice},
    {41, KindKeys::GasDevice},
    {42, KindKeys::WaterChanger},
    {43, KindKeys::DosingUnit},
    {44, KindKeys::Supply},
    {45, KindKeys::ChangesCarbonateHardness},
    {46, KindKeys::ChangesPh},
    {47, KindKeys::ChangesGeneralHardness},
    {48, KindKeys::ChangesNitrogen},
    {49, KindKeys::PreparedWater},
    {50, KindKeys::TapWater},
    {51, KindKeys::RemovesWaste},
    {52, KindKeys::RemovesAmmonia},
    {53, KindKeys::RemovesNitrite},
    {54, KindKeys::RemovesNitrate},
    {55, KindKeys::RemovesChlorine},
    {56, KindKeys::RemovesChloramine},
    {57, KindKeys::RemovesTannin},
    {58, KindKeys::ChangesCalcium},
    {59, KindKeys::ChangesMagnesium},
    {60, KindKeys::ChangesSalinity},
    {61, KindKeys::ProteinSkimmer},
    {62, KindKeys::RemovesCarbonDioxide},
    {63, KindKeys::Stressed},
    {64, KindKeys::AtEase},
    {65, KindKeys::NeedsUnmet},
    {66, KindKeys::NeedsMet},
    {67, KindKeys::OwnTank},
    {68, KindKeys::ReadyMadeTank},
    {69, KindKeys::WorkshopTank},
    {70, KindKeys::SwimmingSpecies},
};
// clang-format on
}

std::string_view FixedText(std::uint8_t kind) {
    for (auto& row : KindTexts) {
        if (row.kind == kind) return row.key;
    }
    return CommonKeys::Empty;
}

}
