#include "content/BuiltInContent.h"
#include "content/Registration.h"
#include "modules/walls/WallBackground.h"

namespace game {

namespace {

using enum WallBackgroundKind;

struct WallBackgroundRow {
    std::string_view name;
    WallBackgroundKind kind;
    std::string_view nameKey;
};

// clang-format off
constexpr WallBackgroundRow WallBackgroundRows[]{
    {"1",  Plain,    "Wall.DeepBlue"},
    {"2",  Coloured, "Wall.Painted"},
    {"3",  Plain,    "Wall.Night"},
    {"4",  Plain,    "Wall.Lagoon"},
    {"5",  Plain,    "Wall.Riverbank"},
    {"6",  Picture,  "Wall.OwnPicture"},
    {"7",  Modelled, "Wall.RockFace"},
    {"8",  Modelled, "Wall.Roots"},
    {"9",  Plain,    "Wall.CoralReef"},
    {"10", Plain,    "Wall.KelpForest"},
    {"11", Plain,    "Wall.Mangroves"},
    {"12", Plain,    "Wall.Pebbles"},
    {"13", Plain,    "Wall.SunkenShip"},
    {"14", Plain,    "Wall.Cave"},
    {"15", Plain,    "Wall.Reeds"},
    {"16", Plain,    "Wall.SunRays"},
};
// clang-format on

constexpr ColouredWall DefaultColours{.first = {255, 0, 0, 255}, .second = {255, 255, 255, 255}};

// Only a modelled wall has variants, and a surface that affects the water.
constexpr int ModelledChoiceCount = 4;
constexpr WaterEffect ModelledEffect{.nitrifyingRoom = 1, .denitrifyingRoom = 1.1, .tannin = 0.5, .algaeRoom = {.hardscape = 1.4}};
constexpr WaterEffectGrades ModelledGrades{
    .nitrifyingRoom = BacteriaRoomGrade::Some, .denitrifyingRoom = BacteriaRoomGrade::Much, .givesTannin = true};

class BuiltInWallBackgroundService final : public BuiltInService<WallBackgroundModule> {
public:
    using BuiltInService::BuiltInService;
    int Choice() const override { return IsModelled() ? BuiltInService::Choice() : 0; }

    // Built-in walls are not drawn.
    void SetFirstColour(engine::Color32) override {}
    void SetSecondColour(engine::Color32) override {}
    void OnCoatingChanged(IWallCoatingService*, IWallCoatingService*) override {}
    void OnPictureChanged(AssetSlotLoader&) override {}

private:
    bool IsModelled() const { return GetRecord().BackgroundKind() == Modelled; }
    WaterEffect ComputeWaterEffect() const override { return IsModelled() ? ModelledEffect : WaterEffect{}; }
};

}

void RegisterWallBackgrounds(ServiceContainer& services) {
    auto& coatings = services.Resolve<DefinitionTable<WallCoatingData>>().Entries();
    auto& table = RegisterModule<WallBackgroundModule, BuiltInWallBackgroundService>(services, Lookup::ByIdentity);
    for (auto& row : WallBackgroundRows) {
        auto& wall = table.Add(IdentityKindsOf(row.kind).entry, row.name);
        wall.nameKey = row.nameKey;
        wall.kind = row.kind;
        if (row.kind == Coloured) wall.colourOptions = {DefaultColours, ColourMapping::Identity(), ColourMapping::Identity()};
        if (row.kind == Modelled) {
            wall.choiceCount = ModelledChoiceCount;
            wall.effectGrades = ModelledGrades;
            wall.coatings = {coatings.at(0), coatings.at(1)};
            wall.defaultCoating = coatings.at(1);
        }
    }
}

}
