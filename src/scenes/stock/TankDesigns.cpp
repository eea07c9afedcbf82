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
// Small polyps follow a rough rock without being cut by it.
constexpr Cover Buttons   {"ButtonPolyps",   4,     0.5f};
constexpr Cover Mushrooms {"MushroomCorals", 3,     0.75f};
constexpr Cover Polyps    {"Polyps",         1.6f,  0.7f};
constexpr Cover Rubble    {"CoralRubble",    1,     0.7f};
constexpr Cover Shells    {"Seashells",      0.02f, 1.3f};

// A path of sand leads between two green banks. A mossy tree leans over it from the higher one.
// centre, radii, height
constexpr Bank PlantedBanks[]{{{-30, 12}, {38, 33}, 9}, {{36, 12}, {29, 31}, 7}};

// model, variant, size, place, angles, cover, its lean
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

// Two walls of rock that lean together: an arch on the left, a ledge on the right, and open water between them. Corals stand in groups
// of a kind. Pieces of one variant and size share their meshes and textures.
constexpr Bank ReefBanks[]{{{-26, 10}, {26, 24}, 3}, {{28, 10}, {22, 22}, 2.5f}};

constexpr Item ReefItems[]{
    {"LiveRock",      0, 28,   {-28, 6, 5},           {0, 20, 68},    Buttons,   75},
    {"LiveRock",      1, 24,   {-8, 4, 4},            {0, -30, -60},  Polyps,    60},
    {"LiveRock",      2, 28,   {-19, 16, 5},          {6, 10, -6},    Buttons,   45},
    {"LiveRock",      5, 14,   {-26, 20.5f, 8},       {0, 120, 4}},
    {"LiveRock",      4, 14,   {-31, 1.5f, -5},       {0, 40, 14}},
    {"LiveRock",      5, 14,   {-5, 0.2f, -3},        {0, 0, -6}},

    {"LiveRock",      1, 24,   {24, 4, 5},            {0, 10, 32},    Polyps,    60},
    {"LiveRock",      2, 28,   {24, 13, 5},           {-8, 160, -7},  Buttons,   45},
    {"LiveRock",      5, 14,   {33, 5, 2},            {0, 60, 55}},
    {"LiveRock",      4, 14,   {15, 0.5f, 1},         {0, 200, 0},    Mushrooms, 20},
    {"LiveRock",      4, 14,   {31, 1, -5},           {0, 70, -8}},
    {"LiveRock",      4, 14,   {32.5f, 18.5f, 8},     {0, 20, 52}},

    {"LeatherCoral",  0, 10,   {-29, 24, 8},          {3, 0, 6}},
    {"LeatherCoral",  0, 10,   {-23, 23.4f, 3.5f},    {16, 130, -2}},
    {"LeatherCoral",  0, 7,    {-27, 20.6f, 0.5f},    {3, 60, 4}},
    {"SeaFan",        0, 18,   {-10.5f, 25, 8.5f},    {2, 0, -3}},
    {"SeaFan",        6, 18,   {-19.5f, 26, 11.5f},  {3, 10, -1}},
    {"SeaFan",        7, 18,   {24, 22, 10},          {2, 0, 1}},
    {"SeaFan",        4, 18,   {32.5f, 27.5f, 11},    {1, 0, 4}},
    {"DomeCoral",     2, 9.5f, {-30, 2.4f, -7.5f},    {-8, 10, 6}},
    {"DomeCoral",     2, 8,    {-24, 0, -8},          {11, 139, -6}},
    {"DomeCoral",     2, 8,    {-27, -0.2f, -12.5f},  {-3, 70, -8}},
    {"DomeCoral",     1, 9.5f, {32, 2.2f, -6},        {-11, 0, 0}},
    {"DomeCoral",     1, 8,    {26, 4.5f, -6.5f},     {-49, 93, 14}},
    {"DomeCoral",     1, 8,    {30, 0.2f, -12},       {29, -160, 1}},
    {"DomeCoral",     5, 8,    {-14.5f, 20.8f, 0},    {-13, 30, -4}},
    {"DomeCoral",     5, 8,    {-8.5f, 19, 1.5f},     {8, 110, -6}},
    {"PlateCoral",    5, 10,   {26, 18.2f, -2},       {-10, 18, 19}},
    {"PlateCoral",    5, 10,   {32.5f, 18.3f, 0},     {1, 160, 3}},
    {"PlateCoral",    5, 8,    {29, 18.4f, 2},        {-9, 81, -18}},
    {"LowAnemone",    0, 9,    {-3, 1.3f, -6},        {-3, 0, 6}},
    {"CarpetAnemone", 0, 11,   {18, 15, 1},           {-9, 0, -2}},
};

constexpr Bed ReefBeds[]{{Rubble, {-10, -5}, 4}, {Rubble, {18, -5}, 4}, {Shells, {4, -8}, 6}};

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
