/*
 * Builds the constant tables that tell a RecordList how to show, filter and sort catalogue
 * entries. EntryList holds what differs from one list to the next, and its Facts() adds the
 * picture and sort functions that they share. The tables store plain function pointers, so the
 * texts are made only when a list calls for them. Each call gets a ListScope, whose tank may be
 * null; the functions that read the tank have a way to do without it.
 */
#include "ui/picking/PickerRows.h"
#include "api/IUnitChoices.h"
#include "modules/changers/WaterChangerTexts.h"
#include "modules/changers/WaterReadout.h"
#include "modules/filters/WaterFilterTexts.h"
#include "records/catalogue/ModuleLinks.h"
#include "records/catalogue/NameText.h"
#include "records/catalogue/SortLinks.h"
#include "records/living/WaterEffectTexts.h"
#include "tank/definition/TankData.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "text/measures/MeasureMessages.h"
#include "text/messages/FilterMessages.h"
#include "text/messages/Lines.h"
#include "text/messages/TreatmentTexts.h"
#include "ui/picking/EntryPicture.h"

namespace game::PickerRows {

namespace {

template <class Data> Text Name(ModuleLink<Data>& link) { return New<NameText<ModuleLink<Data>>>(Ref(&link)); }

// An entry looks the same in every tank, so the scope is unused; it is there to fit the function
// pointer in ListFacts. The picture is that of variant 0.
template <class Data> Ref<GraphicStyle> Picture(ModuleLink<Data>& link, const ListScope&) { return EntryPicture(*link.GetOrCreate()); }

template <class Data> void Sort(std::vector<Ref<ModuleLink<Data>>>& links, SortCode code, const ListScope& scope) {
    // Default keeps the order in which the links arrive. Other codes are passed on as numbers, so
    // the values of SortCode must agree with those that SortLinks takes.
    if (code != SortCode::Default) SortLinks(links, std::uint8_t(code), scope.context);
}

// What the rows say

/// What it does to the water, if that is simulated.
template <class Data> Text WaterHint(ModuleLink<Data>& link, const ListScope& scope) {
    // No tank counts as not simulated, and the hint is then the name alone.
    const bool isSimulated = scope.tank && scope.tank->GetRules().CheckWaterReady() == TankAvailability::Available;
    if (!isSimulated) return Name(link);
    return Lines::Create(Name(link), WaterEffectsText(link.GetOrCreate()->effectGrades, scope.context));
}

/// The largest tank that fits into the room.
Text RoomHint(Room::Link& room, const ListScope& scope) {
    auto& context = scope.context;
    // a tank that is being set up has the shape of the catalogue's first one
    auto tanks = scope.tank ? std::vector<Ref<ModuleLink<TankData>>>() : context.Resolve<ModuleLinks>().List<TankModule>();
    // The list is filled only when there is no tank. If the catalogue has none either, no shape
    // can be measured, and tanks[0] below would be out of range.
    if (!scope.tank && tanks.empty()) return Name(room);
    auto& shape = *(scope.tank ? scope.tank->GetData() : *tanks[0]->GetOrCreate()).shape;
    // The limits depend on the shape as well as on the room, so the same room can show different
    // sizes for two tanks.
    const auto limits = shape.LimitsOfBox(room.GetOrCreate().Get());
    const auto choice = context.Resolve<IUnitChoices>().Units().length;
    // Only the upper end of each range is shown. It is converted here with the same choice of unit
    // that DimensionsText gets, so that the numbers and the unit agree.
    auto shown = [unit = Unit(choice)](const FloatRange& range) { return float(unit.ToDisplay(range.maximum)); };
    auto size = DimensionsText(shown(limits.width), shown(limits.length), shown(limits.height), 0, choice, context);
    return Lines::Create(Name(room), LocalizedText::Create("Picker.LargestTank", context, TextParam::FromText(size)));
}

// Reads only the kind of the medium, so the text doesn't depend on the tank for which the list is
// open.
Text Filtration(FilterMediumLink& medium, const ListScope& scope) {
    return FiltrationText(FactsOf(medium.GetOrCreate()->kind).effects.Functions(), /*hasDetails=*/true, scope.context);
}

Text RecipeHint(WaterRecipeLink& recipe, const ListScope& scope) {
    const auto kind = recipe.GetOrCreate()->kind;
    // The readout is built from the tank's own water body, so without a tank the content stays an
    // empty text.
    auto content = scope.tank
                       ? WaterReadout::Build(kind, scope.tank->GetEquipment().GetWaterBody(), 0, {}, WaterReadout::List, scope.context)
                       : Text();
    return Lines::Create(Name(recipe), WaterRecipeTexts::Description(kind, scope.context), content);
}

/// What differs between the lists. All of them can be sorted by name.
template <class Data> struct EntryList {
    using TextFunction = typename ListFacts<ModuleLink<Data>>::TextFunction;

    // The lists below fill these fields with designated initialisers, which must follow the order
    // of declaration. Moving a field means reordering the lists that name it.
    SortedListId id;
    FilteredList filter;
    TextFunction details = nullptr;
    TextFunction hint = nullptr;
    Extent picture = {64, 64};
    // Follows from the picture, which must therefore be declared first: 64 gives rows of 84, and
    // LargePicture gives 80 + 20 = 100. A list can still set its own height.
    float rowHeight = picture.height + 20;

    constexpr ListFacts<ModuleLink<Data>> Facts() const {
        // The details function also decides whether the cell has room for details, so the two
        // can't disagree. A null hint is passed on as it is.
        return {.list = id,
                .tankFilter = filter,
                .layout = {.rowHeight = rowHeight},
                .cell = {.picture = picture, .hasDetails = details != nullptr},
                .details = details,
                .hint = hint,
                .picture = &Picture<Data>,
                .sort = &Sort<Data>};
    }
};

constexpr Extent LargePicture{80, 80};

// Facts() doesn't set the game's filter. As a constant can't be changed afterwards, the table is
// completed in a local variable, still at compile time, and then returned.
constexpr ListFacts<Room::Link> ListRooms() {
    auto facts = EntryList<RoomData>{.id = 21, .filter = FilteredList::Rooms, .hint = &RoomHint, .picture = LargePicture}.Facts();
    facts.gameFilter = GameListKind::Rooms;
    return facts;
}

Text FilterSummary(WaterFilterLink& filter, const ListScope& scope) {
    return WaterFilterTexts::Note(filter.GetOrCreate()->kind, WaterFilterTexts::Form::Short, scope.context);
}

// Shared by the lists of filter and skimmer media, which differ only in their filter. The height
// of 140 replaces the 84 that the default picture would give.
constexpr EntryList<FilterMediumData> Media(FilteredList filter) {
    return {.id = 5, .filter = filter, .details = &Filtration, .rowHeight = 140};
}

Text TreatmentDetails(TreatmentLink& treatment, const ListScope& scope) {
    return TreatmentTexts::Details(treatment.GetOrCreate()->kind, scope.context);
}

// This short text stands in the details, while RecipeHint gives the longer description and the
// readout.
Text RecipeSummary(WaterRecipeLink& recipe, const ListScope& scope) {
    return WaterRecipeTexts::Summary(recipe.GetOrCreate()->kind, scope.context);
}

}

// clang-format off
constexpr ListFacts<DecorationCoating::Link> DecorationCoatings = EntryList<DecorationCoatingData>{.id = 18, .filter = FilteredList::DecorationCoatings}.Facts();
// Constant initialisation makes these tables complete before any dynamic initialisation at
// start-up, so other globals can point to them and read them in any order.
constexpr ListFacts<WallCoating::Link> WallCoatings = EntryList<WallCoatingData>{.id = 16, .filter = FilteredList::WallCoatings}.Facts();
constexpr ListFacts<GroundCoating::Link> GroundCoatings = EntryList<GroundCoatingData>{.id = 17, .filter = FilteredList::GroundCoatings}.Facts();
// WaterHint must be instantiated with the data type of the list, or its pointer doesn't fit the
// hint field.
constexpr ListFacts<GroundMaterialLink> GroundMaterials =
    EntryList<GroundMaterialData>{.id = 14, .filter = FilteredList::GroundMaterials, .hint = &WaterHint<GroundMaterialData>}.Facts();
constexpr ListFacts<Dressing::Link> Dressings =
    EntryList<DressingData>{.id = 15, .filter = FilteredList::Dressings, .hint = &WaterHint<DressingData>}.Facts();
constexpr ListFacts<WallBackgroundLink> WallBackgrounds =
    EntryList<WallBackgroundData>{.id = 13, .filter = FilteredList::WallBackgrounds, .hint = &WaterHint<WallBackgroundData>, .picture = LargePicture}.Facts();
constexpr ListFacts<Room::Link> Rooms = ListRooms();
constexpr ListFacts<FilterMediumLink> FilterMedia = Media(FilteredList::FilterMedia).Facts();
constexpr ListFacts<FilterMediumLink> SkimmerMedia = Media(FilteredList::SkimmerMedia).Facts();
constexpr ListFacts<TreatmentLink> Treatments =
    EntryList<TreatmentData>{.id = 8, .filter = FilteredList::Treatments, .details = &TreatmentDetails}.Facts();
constexpr ListFacts<WaterRecipeLink> WaterRecipes =
    EntryList<WaterRecipeData>{.id = 9, .filter = FilteredList::WaterRecipes, .details = &RecipeSummary, .hint = &RecipeHint}.Facts();
constexpr ListFacts<WaterFilterLink> WaterFilters =
    EntryList<WaterFilterData>{.id = 5, .filter = FilteredList::FilterCatalogue, .details = &FilterSummary, .picture = LargePicture}.Facts();
// clang-format on

}
