#include "state/progress/MilestoneTable.h"
#include "api/IGameOptions.h"
#include "api/IGameState.h"
#include "base/EnumName.h"
#include "core/texts/LocalizedText.h"
#include "state/tally/TallySnapshot.h"
#include "text/keys/KeyFamily.h"

namespace game {

namespace {

using enum Milestone;
using enum MilestoneGroupKind;
using enum TallyCounter;
using enum TallyFlag;
using enum TallySet;
using enum TallyKeyedCounter;

/// Selects TallySnapshot::countedEdits.
struct ColourEdits {};
using Field = std::variant<TallyCounter, TallyFlag, TallySet, TallyKeyedCounter, ColourEdits>;

/// Holds when `needed` of its fields have counted more than `threshold`. Sets and keyed counters count different identities.
struct Condition {
    std::array<Field, 4> fields;
    int count, needed, threshold = 0;
};
constexpr Condition All(auto... fields) { return {{fields...}, sizeof...(fields), sizeof...(fields)}; }
constexpr Condition Any(auto... fields) { return {{fields...}, sizeof...(fields), 1}; }
constexpr Condition TwoDifferent(TallyKeyedCounter field) { return {.fields = {field}, .count = 1, .needed = 1, .threshold = 1}; }

struct MilestoneRow {
    Milestone milestone;
    MilestoneGroupKind group;
    Condition condition;
};

// clang-format off
constexpr MilestoneRow Milestones[MilestoneCount]{
    {ShareTank,            SharingGroup,       All(PublishedItems)},
    {SubscribeToTank,      SharingGroup,       All(MostTanks)},
    {AddScreenshot,        SharingGroup,       All(GamesShared)},
    {Pause,                SharingGroup,       All(GamePauses)},

    {PlainWall,            WallsGroup,         All(PlainWallBackgroundsAdded)},
    {PictureWall,          WallsGroup,         All(PictureWallBackgroundsAdded)},
    {ColouredWall,         WallsGroup,         All(ColouredWallBackgroundsAdded)},
    {ModelledWall,         WallsGroup,         All(ModelledWallBackgroundsAdded)},

    {ReshapeGround,        GroundGroup,        All(GroundsReshaped)},
    {AdjustGroundBrush,    GroundGroup,        All(GroundBrushRadiusEdited, GroundBrushStrengthEdited)},
    {PaintGround,          GroundGroup,        TwoDifferent(GroundMaterialsPainted)},
    {SculptGround,         GroundGroup,        All(GroundRaisedCount, GroundLoweredCount)},

    {AddDecoration,        DecorationsGroup,   All(DecorationsChosen, DecorationsCopied)},
    {VaryDecoration,       DecorationsGroup,   All(DecorationsVaried)},
    {ResizeDecoration,     DecorationsGroup,   All(DecorationSizeEdits, DecorationsResized)},
    {MoveDecoration,       DecorationsGroup,   All(DecorationsStepped)},
    {BrowseDecorations,    DecorationsGroup,   All(DecorationKindsSorted, DecorationKindsFiltered)},
    {SelectDecoration,     DecorationsGroup,   Any(DecorationActionsRun, DecorationsSelectedByKey)},

    {AdjustDressingBrush,  DressingGroup,      All(DressingBrushRadiusEdited, DressingBrushStrengthEdited, DressingBrushFalloffEdited)},
    {StrewDressing,        DressingGroup,      All(DressingsPlanted, DressingsCleared)},

    {AddFish,              FishGroup,          All(FishChosenBySpecies, FishCopiedBySpecies)},
    {ResizeFish,           FishGroup,          All(FishResized)},
    {Feed,                 FishGroup,          All(ShortcutFUses)},
    {Knock,                FishGroup,          All(ShortcutKUses)},
    {SelectFish,           FishGroup,          Any(FishSelectedByKey, FishActionsRun)},
    {BrowseSpecies,        FishGroup,          All(SpeciesListsFiltered, SpeciesListsSorted)},

    {AdjustBarLight,       LightingGroup,      All(BarLightColourEdited, BarLightLevelEdited)},
    {PlaceLamp,            LightingGroup,      All(LampsPlaced)},
    {DimLamps,             LightingGroup,      All(LampLevelEdited)},
    {AdjustLamp,           LightingGroup,      All(LampRadiusEdited, LampIntensityEdited, LampConeAngleEdited, LampDragged)},

    {ChooseRoom,           RoomsGroup,         All(RoomsChosen)},
    {ChooseRoomForNewTank, RoomsGroup,         All(SetupRoomsChosen)},
    {ToggleTank,           RoomsGroup,         All(TankShownCount, TankHiddenCount)},
    {ChangePlace,          RoomsGroup,         All(RoomsSelectedByKey)},

    {SteerCamera,          GettingAroundGroup, All(CameraTurned, CameraPanned, CameraZoomed)},
    {FrontView,            GettingAroundGroup, All(FrontViewOnCount, FrontViewOffCount)},
    {HideButtons,          GettingAroundGroup, All(ButtonsHidden)},
    {UseViewAction,        GettingAroundGroup, All(CreaturesFollowed)},
    {ToggleRoom,           GettingAroundGroup, All(RoomDisplayOffCount, RoomDisplayOnCount)},
    {ReorderTanks,         GettingAroundGroup, All(TankListsReordered)},
    {VisitTank,            GettingAroundGroup, All(BuiltInTanksTargeted)},
    {InspectTank,          GettingAroundGroup, All(BuiltInTanksCopied)},
    {BrowseTanks,          GettingAroundGroup, All(TankListsSorted, TankFilterChanges)},
    {SaltWaterTank,        GettingAroundGroup, All(SaltTanksAdded)},

    {Breed,                BreedingGroup,      All(FishBred)},
    {AddBredFish,          BreedingGroup,      Any(BredFishCopied, BredFishChosen)},
    {BrowseBreeds,         BreedingGroup,      All(PairsComposed, PairListsSorted)},
    {BreedForBothWaters,   BreedingGroup,      All(FishBredFully)},

    {RecolourFish,         ColoursGroup,       All(ColourEdits())},
    {RecolourFishFully,    ColoursGroup,       All(AllKindsEdited)},
};

struct GroupRow {
    MilestoneGroupKind kind;
    std::string_view achievement;
};
constexpr GroupRow Groups[]{
    {SharingGroup,       "SHARING"},
    {WallsGroup,         "WALLS"},
    {GroundGroup,        "GROUND"},
    {DecorationsGroup,   "DECORATIONS"},
    {DressingGroup,      "DRESSING"},
    {FishGroup,          "FISH"},
    {LightingGroup,      "LIGHTING"},
    {RoomsGroup,         "ROOMS"},
    {GettingAroundGroup, "GETTING_AROUND"},
    {BreedingGroup,      "BREEDING"},
    {ColoursGroup,       "COLOURS"},
};
// clang-format on

static_assert(std::ranges::adjacent_find(Milestones, std::greater_equal(), &MilestoneRow::milestone) == std::end(Milestones),
              "Each milestone has its row, in the order of the enumeration.");
static_assert(HasRowForEachKind(Groups));

constexpr MilestoneGroupKind GroupOf(Milestone milestone) { return Milestones[std::size_t(milestone)].group; }

/// Group after group, so that the milestones of each are a range.
constexpr auto MilestonesByGroup = [] {
    std::array<Milestone, MilestoneCount> sorted{};
    auto next = sorted.begin();
    for (std::size_t group = 0; group < MilestoneGroupCount; ++group)
        for (auto& row : Milestones)
            if (row.group == MilestoneGroupKind(group)) *next++ = row.milestone;
    return sorted;
}();

constexpr KeyFamily<Milestone> MilestoneKeys{"Milestone"};
constexpr KeyFamily<MilestoneGroupKind> GroupKeys{"Milestone"};

bool IsKnown(Milestone milestone) { return std::size_t(milestone) < MilestoneCount; }
bool IsKnown(MilestoneGroupKind group) { return std::size_t(group) < MilestoneGroupCount; }

/// Tells whether a field of the tally has counted more than the threshold.
struct Exceeds {
    bool operator()(TallyCounter id) const { return tally[id] > BigInteger(threshold); }
    bool operator()(TallyFlag id) const { return tally[id]; }
    bool operator()(TallySet id) const { return tally[id].Count() > threshold; }
    bool operator()(TallyKeyedCounter id) const { return tally[id].Entries().Count() > threshold; }
    bool operator()(ColourEdits) const { return tally.countedEdits.count > BigInteger(threshold); }

    const TallySnapshot& tally;
    int threshold;
};

}

std::span<const Milestone> MilestoneTable::GroupCodes(MilestoneGroupKind group) {
    return {std::ranges::lower_bound(MilestonesByGroup, group, {}, GroupOf),
            std::ranges::upper_bound(MilestonesByGroup, group, {}, GroupOf)};
}

bool MilestoneTable::IsLocked(Milestone milestone, const TallySnapshot& tally) {
    if (!IsKnown(milestone)) return true;
    auto& condition = Milestones[std::size_t(milestone)].condition;
    auto holds = [&](const Field& field) { return std::visit(Exceeds{tally, condition.threshold}, field); };
    return std::count_if(condition.fields.begin(), condition.fields.begin() + condition.count, holds) < condition.needed;
}

bool MilestoneTable::CanTrack(MilestoneGroupKind group, const IGameState& game) {
    return IsKnown(group) && game.GetOptions().CheckMilestones() == OptionStatus::Allowed;
}

Text MilestoneTable::MilestoneName(Milestone milestone, ServiceContainer& context) {
    return LocalizedText::Create(IsKnown(milestone) ? MilestoneKeys.Of(milestone) : CommonKeys::Empty, context);
}

Text MilestoneTable::GroupTitle(MilestoneGroupKind group, ServiceContainer& context) {
    return LocalizedText::Create(IsKnown(group) ? GroupKeys.Of(group) : CommonKeys::Empty, context);
}

std::string_view MilestoneTable::AchievementName(MilestoneGroupKind group) {
    auto row = std::ranges::find(Groups, group, &GroupRow::kind);
    return row != std::end(Groups) ? row->achievement : std::string_view();
}

}
