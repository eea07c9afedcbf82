#include "scenes/stock/TankDesign.h"

namespace game::TankDesigns {

namespace {

using Bank = TankDesign::Bank;
using Bed = TankDesign::Bed;
using Cover = TankDesign::Cover;
using Filter = TankDesign::Filter;
using Item = TankDesign::Item;
using Shoal = TankDesign::Shoal;

// clang-format off
// dressing, density, piece scale
constexpr Cover Moss      {"Moss",           3,     1.3f};
constexpr Cover Ferns     {"Ferns",          0.12f, 5};
constexpr Cover Lawn      {"Hairgrass",      1.95f, 2.3f};
constexpr Cover Swords    {"DwarfSwords",    0.5f,  4.5f};
constexpr Cover Clover    {"Clover",         1,     1.4f};
constexpr Cover Pebbles   {"Pebbles",        0.12f, 1.1f};
constexpr Cover Buttons   {"ButtonPolyps",   0.7f,  1.1f};
constexpr Cover Mushrooms {"MushroomCorals", 0.4f,  1.7f};
constexpr Cover Polyps    {"Polyps",         1.6f,  1};
constexpr Cover RedAlgae  {"RedAlgae",       0.5f,  4};
constexpr Cover Lettuce   {"SeaLettuce",     0.2f,  3.5f};
constexpr Cover Rubble    {"CoralRubble",    0.2f,  1.3f};
constexpr Cover Shells    {"Seashells",      0.02f, 1.8f};

// A path of sand leads between two green banks. A mossy tree leans over it from the higher one.
// centre, radii, height
constexpr Bank PlantedBanks[]{{{-30, 12}, {38, 33}, 9}, {{36, 12}, {29, 31}, 7}};

// model, variant, size, place, angles, cover
constexpr Item PlantedItems[]{
    {"MossyBranch", 2, 32,   {-15, 15, 0},      {0, 0, -8}},
    {"RidgedRock",  0, 22,   {-22, 3, -3},      {0, 10, 28},   Moss},
    {"CraggyRock",  0, 11,   {-10, 1.5f, -6},   {0, 0, 0},     Moss},
    {"CraggyRock",  6, 7,    {-16, 1, -11},     {0, 70, 0}},
    {"RidgedRock",  10, 18,  {24, 3, -1},       {0, 160, 35},  Moss},
    {"CraggyRock",  8, 8,    {17, 1, -6},       {0, 20, 0},    Moss},
    {"RiverStone",  1, 4.5f, {-4, 0.6f, -11},   {0, 30, 0}},
    {"RiverStone",  0, 4,    {13, 0.5f, -12},   {0, 100, 0}},

    {"TapeGrass",   1, 31,   {-35, 0, 13}},
    {"TapeGrass",   2, 29,   {-28, 0, 14}},
    {"Waterweed",   1, 27,   {-20, 0, 14}},
    {"Waterweed",   2, 23,   {-13, 0, 14}},
    {"RedLudwigia", 1, 19,   {-6, 0, 13}},
    {"RedLudwigia", 2, 19,   {18, 0, 13}},
    {"RedLudwigia", 3, 24,   {24, 0, 12}},
    {"Waterweed",   3, 30,   {31, 0, 14}},
    {"TapeGrass",   3, 30,   {36, 0, 10}},
    {"SwordPlant",  1, 16,   {-32, 0, -5}},
    {"RedLotus",    1, 11,   {33, 0, -7}},
};

// cover, centre, radius
constexpr Bed PlantedBeds[]{
    {Lawn, {-33, -10}, 7}, {Lawn, {-23, -10}, 6}, {Lawn, {-7, 3}, 6},   {Lawn, {-2, 10}, 4},
    {Lawn, {-37, 0}, 6}, {Lawn, {37, -2}, 5}, {Lawn, {16, 4}, 5},    {Lawn, {23, -9}, 5},
    {Clover, {33, -11}, 6}, {Clover, {-13, -10}, 3},
    {Swords, {-6, 8}, 4},  {Swords, {18, 8}, 4},  {Swords, {33, 3}, 5},
    {Ferns, {-17, 4}, 5},  {Ferns, {-35, 3}, 4},
    {Pebbles, {-4, -8}, 4}, {Pebbles, {13, -8}, 4},
};

constexpr Shoal PlantedFish[]{{"LanternTetra", 12}, {"RubyTetra", 5}, {"MoonAngel", 2, 0.85f}, {"MaskedCatfish", 2}};

constexpr const char* PlantedMedia[]{"CoarsePad", "CeramicRings", "FinePad"};
constexpr Filter PlantedFilters[]{{"CanisterFilter", PlantedMedia}};

// Two towers of rock, grown over with corals, and open water between them.
constexpr Bank ReefBanks[]{{{-26, 10}, {26, 24}, 3}, {{28, 10}, {22, 22}, 2.5f}};

constexpr Item ReefItems[]{
    {"LiveRock",      0, 32, {-21, 3, 4},      {0, 0, 0},     Buttons},
    {"LiveRock",      1, 22, {-25, 10, 6},     {0, 60, 8},    Polyps},
    {"LiveRock",      0, 15, {-8, 2, -2},      {0, 140, 0},   Mushrooms},
    {"LiveRock",      1, 25, {25, 3, 5},       {0, 200, 0},   Buttons},
    {"LiveRock",      0, 14, {30, 10, 8},      {0, 30, -12},  Mushrooms},
    {"SeaFan",        0, 27, {-11, 21, 12},    {0, 0, 6}},
    {"SeaFan",        1, 24, {22, 19, 13},     {0, 0, 8}},
    {"TubeCoral",     0, 14, {-31, 19, 6},     {0, 0, 6}},
    {"TubeCoral",     2, 11, {35, 7, -2},      {0, 40, -8}},
    {"LeatherCoral",  0, 12, {-21, 17.5f, 4},     {-14, 0, -12}},
    {"PlateCoral",    1, 12, {-14, 9, 0},      {-18, 0, -6}},
    {"DomeCoral",     0, 10, {-33, 2, -9}},
    {"DomeCoral",     1, 9,  {28, 1.5f, -10}},
    {"DomeCoral",     2, 8,  {-28, 9, -2},     {-20, 0, 10}},
    {"CarpetAnemone", 0, 11, {19, 8, -1},      {-24, 0, 14}},
    {"LowAnemone",    0, 11, {-20, 0.6f, -10}, {-4, 0, 0}},
    {"DiscCoral",     0, 6,  {15, 0.6f, -11},  {-12, 0, 0}},
    {"Seagrass",      1, 18, {11, 0, 14}},
    {"Sargassum",     1, 30, {36, 0, 14}},
};

constexpr Bed ReefBeds[]{
    {Rubble, {-10, -9}, 5},  {Rubble, {19, -7}, 6},   {Shells, {2, -6}, 7},
    {RedAlgae, {-37, -2}, 3}, {RedAlgae, {12, 5}, 3}, {Lettuce, {36, -9}, 3}, {Lettuce, {-3, 8}, 3},
};

constexpr Shoal ReefFish[]{{"EmberClown", 6, 0.72f}, {"SapphireTang", 3, 0.7f}, {"MandarinDragonet", 1}, {"EmeraldCrab", 1}};

constexpr const char* SkimmerMedia[]{"LimeGranules"};
constexpr const char* ReefMedia[]{"ActivatedCarbon"};
constexpr Filter ReefFilters[]{{"ProteinSkimmer", SkimmerMedia}, {"PowerFilter", ReefMedia}};
// clang-format on

}

constinit const TankDesign Planted{.key = "Planted",
                                   .nameKey = "TankModel.PlantedShowpiece",
                                   .water = WaterType::Fresh,
                                   .size = {80, 45, 36},
                                   .wall = "Riverbank",
                                   .firstMaterial = "FineSand",
                                   .secondMaterial = "Soil",
                                   .groundSeed = 1,
                                   .hills = {.low = 2, .high = 3, .slope = 2.6f, .extent = 80},
                                   .banks = PlantedBanks,
                                   .items = PlantedItems,
                                   .beds = PlantedBeds,
                                   .fish = PlantedFish,
                                   .filters = PlantedFilters,
                                   .degrees = 25};

constinit const TankDesign Reef{.key = "Reef",
                                .nameKey = "TankModel.ReefShowpiece",
                                .water = WaterType::Salt,
                                .size = {80, 45, 36},
                                .wall = "Lagoon",
                                .firstMaterial = "FineSand",
                                .secondMaterial = "CrushedCoral",
                                .groundSeed = 1,
                                .hills = {.low = 2, .high = 3.5f, .slope = 2.2f, .extent = 80},
                                .banks = ReefBanks,
                                .items = ReefItems,
                                .beds = ReefBeds,
                                .fish = ReefFish,
                                .filters = ReefFilters,
                                .degrees = 26};

}
