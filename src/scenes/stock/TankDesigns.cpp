#include "scenes/stock/TankDesign.h"

namespace game::TankDesigns {

namespace {

using Item = TankDesign::Item;
using Patch = TankDesign::Patch;
using Shoal = TankDesign::Shoal;
constexpr int Ground = Patch::Ground;

// clang-format off
// model, variant, size, position, angles
constexpr Item PlantedItems[]{
    {"Root",        1,          30.3f, {-11.7f, -1.5f, 1.6f},    {0, 0, 0}},
    {"RidgedRock",  0,          17.8f, {-21.1f, -10.9f, -0.5f},  {0, 15, 348}},
    {"CraggyRock",  0,          10.4f, {-7.6f, -13, -5.7f},      {0, 0, 0}},
    {"CraggyRock",  2,          7.3f,  {-14.9f, -14, -8.8f},     {0, 70, 0}},
    {"RidgedRock",  895562735,  18.6f, {19.2f, -12.3f, 0},       {0, 207, 0}},
    {"TapeGrass",   895114421,  24,    {-20.2f, -11.8f, 15.9f},  {0, 152, 0}},
    {"TapeGrass",   1154436714, 24.7f, {-26.4f, -11.6f, 13},     {0, 133, 0}},
    {"Waterweed",   1051660093, 27.3f, {-7.2f, -13.5f, 13.1f},   {0, 272, 0}},
    {"Waterweed",   1070324202, 23.8f, {-0.4f, -12.8f, 15.6f},   {0, 298, 0}},
    {"Waterweed",   39737733,   23.1f, {-13.4f, -12.6f, 16.4f},  {0, 302, 0}},
    {"RedLudwigia", 530105842,  15.6f, {1.8f, -13, 8.7f},        {0, 299, 0}},
    {"RedLudwigia", 732683767,  16.2f, {6.7f, -12.3f, 16.4f},    {0, 240, 0}},
    {"RedLudwigia", 949901499,  16,    {16.7f, -12.3f, 16.2f},   {0, 303, 0}},
    {"Waterweed",   1074198870, 20.7f, {24.3f, -12.2f, 16.4f},   {0, 339, 0}},
    {"SwordPlant",  394166536,  12.9f, {-21.9f, -14.8f, -11.2f}, {0, 192, 0}},
    {"RedLotus",    22172693,   11.4f, {5.6f, -13.2f, 2.6f},     {0, 190, 0}},
    {"CraggyRock",  268516473,  7.8f,  {17.3f, -14.9f, -13.4f},  {0, 337, 0}},
    {"CraggyRock",  1403424141, 7.2f,  {20.1f, -14.9f, -7},      {0, 201, 0}},
    {"RiverStone",  394384644,  4.6f,  {-2.3f, -14.8f, -10.8f},  {90, 216, 43}},
    {"RiverStone",  1377772831, 4.2f,  {-6.3f, -15.5f, -15},     {358, 86, 319}},
    {"Pebble",      279584815,  2.9f,  {7.8f, -15.9f, -15.2f},   {341, 88, 173}},
    {"Pebble",      2102312004, 2.7f,  {12.1f, -15.5f, -12},     {9, 64, 166}},
    {"Pebble",      948676630,  2.8f,  {6, -15.2f, -14.4f},      {315, 210, 118}},
    {"Pebble",      1922965314, 3.1f,  {8.8f, -15.3f, -11.9f},   {8, 221, 177}},
    {"DwarfGrass",  1952323491, 6.4f,  {27, -16.1f, -10.8f},     {0, 123, 0}},
    {"DwarfGrass",  3,          4,     {0, -16, -16},            {0, 0, 0}},
};

// carrier, dressing, position, normal, radius, density, piece scale
constexpr Patch PlantedPatches[]{
    {0,      "Moss",      {-4.8f, 4.1f, 4.3f},    {0.5f, 0.7f, -0.5f},  3, 5.8f,  1},
    {0,      "Moss",      {-2.8f, -7.7f, 2.5f},   {0.5f, 0.7f, -0.5f},  3, 5.8f,  1},
    {0,      "Moss",      {-0.7f, -12, 0.6f},     {0.5f, 0.7f, -0.5f},  3, 5.8f,  1},
    {0,      "Moss",      {-6.3f, -0.6f, -1.1f},  {0.5f, 0.7f, -0.5f},  3, 5.8f,  1},
    {0,      "Moss",      {-4.1f, -4.8f, -3.1f},  {0.5f, 0.7f, -0.5f},  3, 5.8f,  1},
    {0,      "Moss",      {-4.9f, 0.1f, -5.7f},   {0.5f, 0.7f, -0.5f},  3, 5.8f,  1},
    {0,      "Moss",      {1.1f, -0.8f, 2.3f},    {0.5f, 0.7f, -0.5f},  3, 5.8f,  1},
    {0,      "MossTufts", {-6.1f, -1, -1.8f},     {0.8f, 0.5f, 0.2f},   3, 1.36f, 1.5f},
    {0,      "MossTufts", {-3.9f, -5.5f, -1.2f},  {0.8f, 0.5f, 0.2f},   3, 1.36f, 1.5f},
    {0,      "MossTufts", {-2.8f, -10.6f, -0.8f}, {0.8f, 0.5f, 0.2f},   3, 1.36f, 1.5f},
    {1,      "Moss",      {-2.6f, 3.6f, 4},       {0.5f, -0.2f, -0.9f}, 3, 5.8f,  1},
    {1,      "Moss",      {1.5f, 5.4f, 0.3f},     {0.5f, -0.2f, -0.9f}, 3, 5.8f,  1},
    {1,      "Moss",      {-2.1f, -1.3f, 5.1f},   {0.5f, -0.2f, -0.9f}, 3, 5.8f,  1},
    {1,      "Moss",      {1.6f, -3.8f, 4.4f},    {0.5f, -0.2f, -0.9f}, 3, 5.8f,  1},
    {1,      "Moss",      {-6.8f, 2.5f, 1.4f},    {0.5f, -0.2f, -0.9f}, 3, 5.8f,  1},
    {1,      "Moss",      {-6.4f, -2.3f, 2.7f},   {0.5f, -0.2f, -0.9f}, 3, 5.8f,  1},
    {1,      "Moss",      {2.6f, 4.1f, 4.5f},     {0.5f, -0.2f, -0.9f}, 3, 5.8f,  1},
    {4,      "MossTufts", {-1.2f, 3.2f, 2.2f},    {0.5f, -0.2f, -0.9f}, 3, 1.36f, 1.5f},
    {4,      "MossTufts", {-1.5f, -1.8f, 2.8f},   {0.5f, -0.2f, -0.9f}, 3, 1.36f, 1.5f},
    {4,      "MossTufts", {4.4f, 2.6f, 2.4f},     {0.5f, -0.2f, -0.9f}, 3, 1.36f, 1.5f},
    {4,      "MossTufts", {4.1f, -2.4f, 2.9f},    {0.5f, -0.2f, -0.9f}, 3, 1.36f, 1.5f},
    {4,      "MossTufts", {7.9f, -0.7f, 1.1f},    {0.5f, -0.2f, -0.9f}, 3, 1.36f, 1.5f},
    {Ground, "Hairgrass", {2, 7.8f, 28},          {0, -1, 0},           4, 8.7f,  2.5f},
    {Ground, "Hairgrass", {10.3f, 6.5f, 22.6f},   {0, -1, 0},           4, 8.7f,  2.5f},
    {Ground, "Hairgrass", {11.7f, 6.7f, 30.1f},   {0, -1, 0},           4, 8.7f,  2.5f},
    {Ground, "Hairgrass", {5.7f, 6.1f, 16.9f},    {0, -1, 0},           4, 8.7f,  2.2f},
    {Ground, "Hairgrass", {5.2f, 4.6f, 6.3f},     {0, -1, 0},           4, 8.7f,  2.2f},
    {Ground, "Hairgrass", {10.8f, 3.9f, 1.7f},    {0, -1, 0},           4, 8.7f,  2.2f},
    {Ground, "Hairgrass", {14.6f, 5.5f, 14.1f},   {0, -1, 0},           4, 8.7f,  2.5f},
    {Ground, "Hairgrass", {19.3f, 4.3f, 5.4f},    {0, -1, 0},           4, 8.7f,  2.2f},
    {Ground, "Hairgrass", {22.4f, 5.4f, 15.2f},   {0, -1, 0},           4, 8.7f,  2.2f},
    {Ground, "Hairgrass", {34.5f, 7, 26.8f},      {0, -1, 0},           4, 8.7f,  2.5f},
    {Ground, "Hairgrass", {25.4f, 6.1f, 22.9f},   {0, -1, 0},           4, 8.7f,  2.5f},
    {Ground, "Hairgrass", {32.1f, 6.1f, 17.7f},   {0, -1, 0},           4, 8.7f,  2.5f},
    {Ground, "Hairgrass", {25.8f, 6.3f, 30.6f},   {0, -1, 0},           4, 8.7f,  2.5f},
    {Ground, "Hairgrass", {20.2f, 7.3f, 38.2f},   {0, -1, 0},           4, 8.7f,  2.5f},
    {Ground, "Clover",    {58.4f, 5.1f, 21.3f},   {0, -1, 0},           4, 1,     1.4f},
    {Ground, "Clover",    {44.6f, 4.6f, 11.4f},   {0, -1, 0},           4, 1,     1.4f},
    {Ground, "Clover",    {54.9f, 3.8f, 9.2f},    {0, -1, 0},           4, 1,     1.4f},
    {Ground, "Clover",    {52.1f, 4.2f, 15.7f},   {0, -1, 0},           4, 1,     1.4f},
    {Ground, "Clover",    {51, 3.6f, 1.6f},       {0, -1, 0},           4, 1,     1.4f},
    {Ground, "Clover",    {46.4f, 6.2f, 28.5f},   {0, -1, 0},           4, 1,     1.4f},
    {Ground, "Clover",    {44.9f, 5.8f, 21.6f},   {0, -1, 0},           4, 1,     1.4f},
};

constexpr Shoal PlantedFish[]{{"LanternTetra", 7}, {"RubyTetra", 4}, {"MoonAngel", 2}, {"MaskedCatfish", 2}};

// model, variant, size, position, angles
constexpr Item ReefItems[]{
    {"LiveRock",      0,          27.9f, {-12.1f, -13.6f, 2.3f},   {0, 0, 0}},
    {"LiveRock",      1,          19.3f, {-14.3f, -6.1f, 4.5f},    {0, 60, 8}},
    {"PlateCoral",    0,          13.9f, {-7.3f, -6.1f, -0.9f},    {350, 0, 0}},
    {"TubeCoral",     0,          11.8f, {-16.4f, 1.4f, 4.5f},     {0, 0, 0}},
    {"Anemone",       0,          7.5f,  {-19.6f, -8.7f, -3},      {0, 0, 0}},
    {"LiveRock",      895562735,  17.2f, {17.2f, -15.4f, -0.4f},   {0, 207, 0}},
    {"SeaFan",        895114421,  20,    {17.5f, -7.3f, 14.5f},    {0, 0, 0}},
    {"DomeCoral",     1850593335, 9.5f,  {23.5f, -15.6f, -14.8f},  {0, 133, 0}},
    {"CarpetAnemone", 665635215,  6,     {-15.4f, -16.4f, -13.9f}, {0, 231, 0}},
    {"CarpetAnemone", 274472052,  7.4f,  {-21, -16.3f, -15.7f},    {0, 152, 0}},
    {"DiscCoral",     376367077,  5.1f,  {7, -16.8f, -11},         {0, 298, 0}},
    {"DiscCoral",     291264772,  5.7f,  {3.1f, -16.9f, -12.9f},   {0, 248, 0}},
    {"Sargassum",     1392503506, 23.9f, {-24.5f, -15.6f, 15.9f},  {0, 123, 0}},
    {"Seagrass",      1848794551, 14.1f, {1.6f, -16.3f, 15.6f},    {0, 159, 0}},
    {"Seagrass",      1950916747, 14,    {2.8f, -16, 6.9f},        {0, 180, 0}},
    {"LavaStone",     1695344253, 5,     {5.7f, -16.3f, -3.6f},    {6, 124, 185}},
};

// carrier, dressing, position, normal, radius, density, piece scale
constexpr Patch ReefPatches[]{
    {0,      "ButtonPolyps", {-12.6f, -0.7f, 0.3f}, {0.8f, 0.6f, 0},     3, 0.5f,  0.9f},
    {0,      "ButtonPolyps", {-8.7f, -4, 0.2f},     {0.8f, 0.6f, 0},     3, 0.5f,  0.9f},
    {0,      "ButtonPolyps", {0.2f, -3.1f, 0},      {0.8f, 0.6f, 0},     3, 0.5f,  0.9f},
    {0,      "ButtonPolyps", {6.8f, -4.1f, -0.2f},  {0.8f, 0.6f, 0},     3, 0.5f,  0.9f},
    {0,      "ButtonPolyps", {-8, -3.3f, -4.8f},    {0.8f, 0.6f, 0},     3, 0.5f,  0.9f},
    {0,      "ButtonPolyps", {-1.4f, -4.4f, -5},    {0.8f, 0.6f, 0},     3, 0.5f,  0.9f},
    {0,      "ButtonPolyps", {-7.2f, -2.8f, 5.2f},  {0.8f, 0.6f, 0},     3, 0.5f,  0.9f},
    {0,      "ButtonPolyps", {-1.4f, -4.6f, 5},     {0.8f, 0.6f, 0},     3, 0.5f,  0.9f},
    {0,      "ButtonPolyps", {7.1f, 3.7f, 2.1f},    {0.8f, -0.6f, 0.2f}, 3, 0.5f,  0.9f},
    {0,      "ButtonPolyps", {-1.7f, 4.5f, -0.5f},  {0.8f, -0.6f, 0.2f}, 3, 0.5f,  0.9f},
    {0,      "ButtonPolyps", {2.8f, 4.7f, -1.8f},   {0.8f, -0.6f, 0.2f}, 3, 0.5f,  0.9f},
    {0,      "ButtonPolyps", {-8.7f, 4, -2.6f},     {0.8f, -0.6f, 0.2f}, 3, 0.5f,  0.9f},
    {0,      "ButtonPolyps", {-6.3f, 3.1f, -7.1f},  {0.8f, -0.6f, 0.2f}, 3, 0.5f,  0.9f},
    {0,      "ButtonPolyps", {-2.8f, 4.3f, 4.4f},   {0.8f, -0.6f, 0.2f}, 3, 0.5f,  0.9f},
    {0,      "ButtonPolyps", {-9.8f, 3.7f, 2.3f},   {0.8f, -0.6f, 0.2f}, 3, 0.5f,  0.9f},
    {1,      "ButtonPolyps", {-6.8f, 2.2f, 2},      {1, 0, -0.3f},       3, 0.5f,  0.9f},
    {1,      "ButtonPolyps", {-4, -2.7f, 1},        {1, 0, -0.3f},       3, 0.5f,  0.9f},
    {1,      "ButtonPolyps", {-7.8f, 2.4f, -3},     {1, 0, -0.3f},       3, 0.5f,  0.9f},
    {1,      "ButtonPolyps", {-5.8f, -2.5f, -3.7f}, {1, 0, -0.3f},       3, 0.5f,  0.9f},
    {1,      "ButtonPolyps", {-4.1f, 2.1f, 6.4f},   {1, 0, -0.3f},       3, 0.5f,  0.9f},
    {1,      "ButtonPolyps", {1.1f, -2.7f, 4.8f},   {1, 0, -0.3f},       3, 0.5f,  0.9f},
    {5,      "ButtonPolyps", {3.4f, 1.8f, -4.8f},   {-0.6f, 0.1f, 0.8f}, 3, 0.5f,  0.9f},
    {5,      "ButtonPolyps", {1, -2.7f, -1.5f},     {-0.6f, 0.1f, 0.8f}, 3, 0.5f,  0.9f},
    {5,      "ButtonPolyps", {5.3f, 2.3f, 1.1f},    {-0.6f, 0.1f, 0.8f}, 3, 0.5f,  0.9f},
    {5,      "ButtonPolyps", {3.2f, -2.3f, 4.1f},   {-0.6f, 0.1f, 0.8f}, 3, 0.5f,  0.9f},
    {5,      "ButtonPolyps", {-4.9f, -2.4f, -1.8f}, {-0.6f, 0.1f, 0.8f}, 3, 0.5f,  0.9f},
    {Ground, "CoralRubble",  {1.4f, 4.3f, 25.8f},   {0, -1, 0},          4, 0.82f, 1.2f},
    {Ground, "CoralRubble",  {7.7f, 3.8f, 17.1f},   {0, -1, 0},          4, 0.82f, 1.2f},
    {Ground, "CoralRubble",  {32.2f, 3.9f, 21.4f},  {0, -1, 0},          4, 0.82f, 1.2f},
    {Ground, "CoralRubble",  {18.4f, 3.4f, 18.1f},  {0, -1, 0},          4, 0.82f, 1.2f},
    {Ground, "CoralRubble",  {27.5f, 3.6f, 16},     {0, -1, 0},          4, 0.82f, 1.2f},
    {Ground, "CoralRubble",  {22.5f, 3.3f, 26.4f},  {0, -1, 0},          4, 0.82f, 1.2f},
    {Ground, "CoralRubble",  {7.2f, 4, 30.1f},      {0, -1, 0},          4, 0.82f, 1.2f},
    {Ground, "CoralRubble",  {18.2f, 3.3f, 32},     {0, -1, 0},          4, 0.82f, 1.2f},
    {Ground, "CoralRubble",  {13.1f, 3.9f, 36.9f},  {0, -1, 0},          4, 0.82f, 1.2f},
    {Ground, "CoralRubble",  {12.4f, 3.6f, 23.9f},  {0, -1, 0},          4, 0.82f, 1.2f},
    {Ground, "CoralRubble",  {13, 3.6f, 11.1f},     {0, -1, 0},          4, 0.82f, 1.2f},
    {Ground, "CoralRubble",  {21.6f, 3.2f, 6.2f},   {0, -1, 0},          4, 0.82f, 1.2f},
    {Ground, "CoralRubble",  {14.6f, 3.2f, 3.2f},   {0, -1, 0},          4, 0.82f, 1.2f},
    {Ground, "Seashells",    {34.8f, 3.6f, 14.6f},  {0, -1, 0},          4, 0.04f, 1.6f},
    {Ground, "Seashells",    {35.7f, 3.1f, 4.6f},   {0, -1, 0},          4, 0.04f, 1.6f},
    {Ground, "Seashells",    {42.3f, 3.2f, 8.4f},   {0, -1, 0},          4, 0.04f, 1.6f},
    {Ground, "Seashells",    {27.8f, 3.2f, 7.8f},   {0, -1, 0},          4, 0.04f, 1.6f},
    {Ground, "Seashells",    {51, 3, 3.1f},         {0, -1, 0},          4, 0.04f, 1.6f},
    {Ground, "Seashells",    {59.8f, 2.7f, 14.4f},  {0, -1, 0},          4, 0.04f, 1.6f},
    {Ground, "Seashells",    {52.9f, 2.6f, 12.6f},  {0, -1, 0},          4, 0.04f, 1.6f},
    {Ground, "Seashells",    {37.6f, 3.9f, 21.7f},  {0, -1, 0},          4, 0.04f, 1.6f},
    {Ground, "Seashells",    {46.2f, 3, 16.4f},     {0, -1, 0},          4, 0.04f, 1.6f},
    {Ground, "Seashells",    {47, 3.2f, 25.1f},     {0, -1, 0},          4, 0.04f, 1.6f},
};

constexpr Shoal ReefFish[]{{"EmberClown", 4}, {"SapphireTang", 2}, {"EmeraldCrab", 1}};
// clang-format on

}

constinit const TankDesign Planted{.key = "Planted",
                                   .nameKey = "TankModel.PlantedShowpiece",
                                   .water = WaterType::Fresh,
                                   .size = {60, 40, 40},
                                   .wall = "Riverbank",
                                   .firstMaterial = "RiverSand",
                                   .secondMaterial = "FineSand",
                                   .groundSeed = 1,
                                   .hills = {.low = 2, .high = 4, .slope = 3, .extent = 60},
                                   .items = PlantedItems,
                                   .patches = PlantedPatches,
                                   .fish = PlantedFish};

constinit const TankDesign Reef{.key = "Reef",
                                .nameKey = "TankModel.ReefShowpiece",
                                .water = WaterType::Salt,
                                .size = {60, 40, 40},
                                .wall = "Lagoon",
                                .firstMaterial = "FineSand",
                                .secondMaterial = "CrushedCoral",
                                .groundSeed = 1,
                                .hills = {.low = 1.5f, .high = 3.5f, .slope = 1.8f, .extent = 60},
                                .items = ReefItems,
                                .patches = ReefPatches,
                                .fish = ReefFish};

}
