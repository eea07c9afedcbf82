#pragma once
#include "genome/species/DrawDesign.h"
#include "genome/species/Tetras.h"

namespace game {

// clang-format off
inline constexpr AppendageFacts SolidFins[]{
    {.kind = AppendageKind::Dorsal,   .x = 54, .level = 0,     .reach = {9, -17, 0},     .rootWidth = 14, .middleWidth = 9,  .tipWidth = 2,  .thickness = 1.5f},
    {.kind = AppendageKind::Caudal,   .x = 92, .level = 0.5f,  .reach = {26, -21, 0},    .rootWidth = 15,                    .tipWidth = 1,  .thickness = 3},
    {.kind = AppendageKind::Anal,     .x = 70, .level = 1,     .reach = {7, 11, 0},      .rootWidth = 11, .middleWidth = 8,  .tipWidth = 2,  .thickness = 1.2f},
    {.kind = AppendageKind::Pectoral, .x = 33, .level = 0.68f, .reach = {11, 4, -11},    .rootWidth = 5,  .middleWidth = 8,  .tipWidth = 3,  .thickness = 1},
    {.kind = AppendageKind::Pelvic,   .x = 48, .level = 0.92f, .reach = {8, 6, -5},      .rootWidth = 3,  .middleWidth = 5,  .tipWidth = 1,  .thickness = 0.8f}};
inline constexpr AppendageFacts OddGrowths[]{
    {.kind = AppendageKind::Fluke,     .x = 95, .level = 0.5f,  .reach = {12, 0, -16},   .rootWidth = 9,  .middleWidth = 9,  .tipWidth = 2,  .thickness = 2},
    {.kind = AppendageKind::EyeStalk,  .x = 16, .level = 0.35f, .reach = {-1, -3, -7},   .rootWidth = 4,  .middleWidth = 4,  .tipWidth = 4,  .thickness = 4},
    {.kind = AppendageKind::HeadPiece, .mode = AppendageMode::SingleSided,
                                       .x = 9,  .level = 0.1f,  .reach = {-5, -9, 0},    .rootWidth = 4,  .middleWidth = 2,  .tipWidth = 0.3f, .thickness = 2},
    {.kind = AppendageKind::Flap,      .x = 50, .level = 0.9f,  .reach = {5, 5, -8},     .rootWidth = 6,  .middleWidth = 7,  .tipWidth = 3,  .thickness = 1},
    {.kind = AppendageKind::FinChain,  .x = 38, .level = 0.8f,  .reach = {30, 14, -6},   .rootWidth = 1.5f, .middleWidth = 1, .tipWidth = 0.3f, .thickness = 1.5f}};
// clang-format on

/// The tetra's body with teeth, two gill covers, solid fins and no soft ones.
inline constexpr SpeciesFacts SolidFinned = [] {
    auto facts = species::RubyTetra;
    facts.name = "SolidFinned";
    facts.mouth.upperTeeth = ToothRow{.rimPull = 0.1f, .lengthMin = 0.8f, .lengthMax = 1};
    facts.mouth.lowerTeeth = ToothRow{.rimPull = 0.1f, .directionMin = {0, -1, 0}, .directionMax = {0, -1, 0}};
    facts.gills = {.count = 2, .x = 19, .depth = 3, .from = 0.25f, .to = 0.85f};
    facts.fins = {};
    facts.appendages = SolidFins;
    return facts;
}();

/// A flat body with a sliding mouth, belly gills, stalked eyes and the rarer appendages.
inline constexpr SpeciesFacts BottomDweller = [] {
    auto facts = species::RubyTetra;
    facts.name = "BottomDweller";
    facts.suitedWaters = SuitedWaters::Salt;
    facts.back.peak = {35, -10};
    facts.belly.peak = {30, 7};
    facts.halfWidth.peak = {30, 20};
    facts.mouth = {.kind = MouthKind::Sliding, .corner = {11, 5}, .direction = {-0.3f, -1}, .lips = 1.5f, .opening = 1.5f};
    facts.eye = {.centre = facts.eye.centre, .radius = 2.4f, .flatness = 1};
    facts.gills = {.kind = GillKind::Belly, .count = 3, .x = 20, .depth = 1.5f, .from = 0.3f, .to = 0.6f};
    facts.fins = {};
    facts.appendages = OddGrowths;
    return facts;
}();

}
