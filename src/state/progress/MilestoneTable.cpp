#include "state/progress/MilestoneTable.h"
#include "api/IGameOptions.h"
#include "api/IGameState.h"
#include "base/EnumName.h"
#include "core/texts/LocalizedText.h"
#include "state/tally/TallySnapshot.h"
#include "text/keys/KeyFamily.h"

namespace game {

static_assert(MilestoneCount == EnumCount<Milestone>, "MilestoneCount in Milestone.h doesn't name the last enumerator.");
static_assert(MilestoneGroupCount == EnumCount<MilestoneGroupKind>, "MilestoneGroupCount in Milestone.h doesn't name the last enumerator.");

namespace {

using enum Milestone;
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
    Condition condition;
};

// clang-format off
constexpr MilestoneRow Milestones[MilestoneCount]{
    {ShareTank,            All(PublishedItems)},
    {SubscribeToTank,      All(MostTanks)},
    {AddScreenshot,        All(GamesShared)},
    {Pause,                All(HubConfirmations)},

    {PlainWall,            All(PlainWallBackgroundsAdded)},
    {PictureWall,          All(PictureWallBackgroundsAdded)},
    {ColouredWall,         All(ColouredWallBackgroundsAdded)},
    {ModelledWall,         All(ModelledWallBackgroundsAdded)},

    {ReshapeGround,        All(GroundsReshaped)},
    {AdjustGroundBrush,    All(GroundBrushRadiusEdited, GroundBrushStrengthEdited)},
    {PaintGround,          TwoDifferent(GroundMaterialsPainted)},
    {SculptGround,         All(GroundRaisedCount, GroundLoweredCount)},

    {AddDecoration,        All(DecorationsChosen, DecorationsCopied)},
    {VaryDecoration,       All(DecorationsVaried)},
    {ResizeDecoration,     All(DecorationSizeEdits, DecorationsResized)},
    {MoveDecoration,       All(DecorationsStepped)},
    {BrowseDecorations,    All(DecorationKindsSorted, DecorationKindsFiltered)},
    {SelectDecoration,     Any(DecorationActionsRun, DecorationsSelectedByKey)},

    {AdjustDressingBrush,  All(DressingBrushRadiusEdited, DressingBrushStrengthEdited, DressingBrushFalloffEdited)},
    {StrewDressing,        All(DressingsPlanted, DressingsCleared)},

    {AddFish,              All(FishChosenBySpecies, FishCopiedBySpecies)},
    {ResizeFish,           All(FishResized)},
    {Feed,                 All(ShortcutFUses)},
    {Knock,                All(ShortcutKUses)},
    {SelectFish,           Any(FishSelectedByKey, FishActionsRun)},
    {BrowseSpecies,        All(SpeciesListsFiltered, SpeciesListsSorted)},

    {AdjustBarLight,       All(BarLightColourEdited, BarLightLevelEdited)},
    {PlaceLamp,            All(LampsPlaced)},
    {DimLamps,             All(LampLevelEdited)},
    {AdjustLamp,           All(LampRadiusEdited, LampIntensityEdited, LampConeAngleEdited, WidgetUsed)},

    {ChooseRoom,           All(RoomsChosen)},
    {ChooseRoomForNewTank, All(SetupRoomsChosen)},
    {ToggleTank,           All(LampPickingOffCount, LampPickingOnCount)},
    {ChangePlace,          All(RoomsSelectedByKey)},

    {SteerCamera,          All(CameraTurned, CameraPanned, CameraZoomed)},
    {FrontView,            All(CameraModeOnCount, CameraModeOffCount)},
    {HideButtons,          All(VariantSwitched)},
    {UseViewAction,        All(ItemActionsRun)},
    {ToggleRoom,           All(RoomDisplayOffCount, RoomDisplayOnCount)},
    {ReorderTanks,         All(TankListsReordered)},
    {VisitTank,            All(BuiltInTanksTargeted)},
    {InspectTank,          All(BuiltInTanksCopied)},
    {BrowseTanks,          All(TankListsSorted, TankFilterChanges)},
    {SaltWaterTank,        All(SaltTanksAdded)},

    {Breed,                All(FishBred)},
    {AddBredFish,          Any(BredFishCopied, BredFishChosen)},
    {BrowseBreeds,         All(PairsComposed, PairListsSorted)},
    {BreedForBothWaters,   All(FishBredFully)},

    {RecolourFish,         All(ColourEdits())},
    {RecolourFishFully,    All(AllKindsEdited)},
};

struct GroupRow {
    Milestone first, last;
    std::string_view achievement;
};
/// Indexed by MilestoneGroupKind.
constexpr GroupRow Groups[MilestoneGroupCount]{
    {ShareTank,           Pause,              "SHARING"},
    {PlainWall,           ModelledWall,       "WALLS"},
    {ReshapeGround,       SculptGround,       "GROUND"},
    {AddDecoration,       SelectDecoration,   "DECORATIONS"},
    {AdjustDressingBrush, StrewDressing,      "DRESSING"},
    {AddFish,             BrowseSpecies,      "FISH"},
    {AdjustBarLight,      AdjustLamp,         "LIGHTING"},
    {ChooseRoom,          ChangePlace,        "ROOMS"},
    {SteerCamera,         SaltWaterTank,      "GETTING_AROUND"},
    {Breed,               BreedForBothWaters, "BREEDING"},
    {RecolourFish,        RecolourFishFully,  "COLOURS"},
};
// clang-format on

constexpr auto AllMilestones = [] {
    std::array<Milestone, MilestoneCount> all{};
    std::ranges::transform(Milestones, all.begin(), &MilestoneRow::milestone);
    return all;
}();
static_assert(std::ranges::adjacent_find(AllMilestones, std::greater_equal()) == AllMilestones.end(), "A row's index is its milestone.");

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
    if (!IsKnown(group)) return {};
    auto& row = Groups[std::size_t(group)];
    return {AllMilestones.begin() + int(row.first), AllMilestones.begin() + int(row.last) + 1};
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
    return IsKnown(group) ? Groups[std::size_t(group)].achievement : std::string_view();
}

}
