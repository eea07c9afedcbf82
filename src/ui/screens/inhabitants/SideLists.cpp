#include "ui/screens/inhabitants/SideLists.h"
#include "api/IGameState.h"
#include "api/ITally.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/decorations/DecorationSorting.h"
#include "modules/fish/BredSpeciesLink.h"
#include "modules/fish/FishSet.h"
#include "modules/fish/FishSorting.h"
#include "records/catalogue/NameSet.h"
#include "records/catalogue/SortByNumber.h"
#include "records/living/WaterEffectTexts.h"
#include "scenes/tank/ItemPlacement.h"
#include "state/stages/StatePart.h"
#include "state/stages/StoredEntries.h"
#include "text/messages/Lines.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/FishController.h"
#include "ui/picking/EntryPicture.h"
#include "ui/picking/RecordPickers.h"
#include "ui/screens/inhabitants/RecordRows.h"
#include "ui/screens/inhabitants/SideList.h"
#include "ui/screens/inhabitants/StoredRecord.h"

namespace game {

namespace {

constexpr GridLayout SideLayout{.rowHeight = RecordLayout.rowHeight, .foldsFilters = true};

/// The sign of fish that the player has bred.
engine::Color BredSignColour(const SpeciesLink& species) { return species.GetOrCreate()->IsBred() ? Style::SoftInk : engine::Color::clear; }

// The catalogue

/// The size with which the next one comes into the tank: that of the last one, or the usual one.
template <const auto& Controller, class Data> float NextSize(const ModuleLink<Data>& entry, const ListScope& scope) {
    auto& data = *entry.GetOrCreate();
    if (!scope.tank) return data.size.initial;
    auto& vessel = scope.tank->Shape();
    auto last = Controller(scope.context.Resolve<UiService>()).FindSeed(entry.GetIdentity());
    const float size = last ? last->values.size : data.size.InitialFor(vessel.Litres());
    if constexpr (std::same_as<Data, FishData>) return data.SizeRange(vessel).Clamp(size);
    else return data.size.RangeFor(vessel.Litres()).Clamp(size);
}
template <const auto& Controller, class Data> Text NextSizeText(ModuleLink<Data>& entry, const ListScope& scope) {
    return SizeText(NextSize<Controller>(entry, scope), scope.context);
}
/// Sorts by the sizes that the rows show. Returns false for any other order.
template <class Entry> bool SortBySize(std::vector<Ref<Entry>>& entries, SortCode code, auto sizeOf) {
    if (code != SortCode::SizeAscending && code != SortCode::SizeDescending) return false;
    SortByNumber(entries, DirectionOf(code), sizeOf);
    return true;
}
/// What it does to the water, if that is simulated, and how to buy it.
template <class Data> Text Hint(ModuleLink<Data>& entry, const ListScope& scope) {
    constexpr bool IsFish = std::same_as<Data, FishData>;
    auto buying = LocalizedText::Create(IsFish ? "Stock.FishHint" : "Stock.DecorationHint", scope.context);
    if (!scope.tank || !scope.tank->IsWaterRunning()) return buying;
    auto& data = *entry.GetOrCreate();
    if constexpr (IsFish) return Lines::Create(AppetiteText(data.softAlgaeAppetite, data.corallineAppetite, scope.context), buying);
    else return Lines::Create(WaterEffectsText(data.effectGrades, scope.context), buying);
}
template <class Data> Ref<GraphicStyle> FirstPicture(ModuleLink<Data>& entry, const ListScope&) {
    return EntryPicture(*entry.GetOrCreate());
}

template <const auto& Controller, class Entry> void BuyHere(const Ref<Entry>& entry, const engine::Vector2& point, const ListScope& scope) {
    Controller(scope.context.Resolve<UiService>()).Buy(Dialogs::All, scope.tank, entry, New<PointerContext>(point));
}
template <const auto& Controller, class Entry> void SetUp(const UiService& ui, const Ref<ITank>& tank, const Ref<Entry>& entry) {
    Controller(ui).OpenSetup(Dialogs::All, tank, entry);
}
template <const auto& Controller> void ObserveOffers(const UiService& ui, ITank&, const RowObserver& observe) {
    observe(Controller(ui).OffersChanged());
    observe(Controller(ui).LastAdded());   // the next one has its size
}

/// The player may rename a bred species.
void ObserveName(SpeciesLink& species, const RowObserver& observe) {
    if (auto bred = dynamic_cast<BredSpeciesLink*>(&species)) observe(bred->Name().Changes());
}

constexpr SideFacts<SpeciesLink> Species{
    .rows = {.list = 0,
             .tankFilter = FilteredList::SpeciesCatalogue,
             .layout = SideLayout,
             .cell = {.picture = RecordPictureSize, .hasDetails = true, .sign = Icon::HeartOutline},
             .details = NextSizeText<Fishes, FishData>,
             .hint = Hint<FishData>,
             .picture = FirstPicture<FishData>,
             .observe = ObserveName,
             .sort =
                 [](auto& species, auto code, auto& scope) {
                     if (SortBySize(species, code, [&](auto& each) { return NextSize<Fishes>(*each, scope); })) return;
                     SortSpecies(species, code, nullptr, scope.context);
                 },
             .signColour = [](auto& species) { return BredSignColour(species); },
             .drop = BuyHere<Fishes, SpeciesLink>},
    .load = [](auto& tank) { return PickerLists::SpeciesFor(*tank); },
    .choose = SetUp<Fishes, SpeciesLink>,
    .observe = ObserveOffers<Fishes>,
    .filtered = &ITally::OnSpeciesFiltered,
    .sorted = &ITally::OnSpeciesSorted,
};

constexpr SideFacts<DecorationLink> DecorationModels{
    .rows = {.list = 1,
             .tankFilter = FilteredList::DecorationCatalogue,
             .layout = SideLayout,
             .cell = {.picture = RecordPictureSize, .hasDetails = true},
             .details = NextSizeText<Decorations, DecorationData>,
             .hint = Hint<DecorationData>,
             .picture = FirstPicture<DecorationData>,
             .sort =
                 [](auto& models, auto code, auto& scope) {
                     if (SortBySize(models, code, [&](auto& each) { return NextSize<Decorations>(*each, scope); })) return;
                     SortDecorationLinks(models, code, nullptr, scope.context);
                 },
             .drop = BuyHere<Decorations, DecorationLink>},
    .load = [](auto& tank) { return PickerLists::ForTank<DecorationModule>(*tank); },
    .choose = SetUp<Decorations, DecorationLink>,
    .observe = ObserveOffers<Decorations>,
    .filtered = &ITally::OnDecorationKindsFiltered,
    .sorted = &ITally::OnDecorationKindsSorted,
};

// The store of a stage

/// Returns what the stage still has, while its tank is played.
template <class Record, class Set> std::vector<Ref<StoredRecord<Record>>> LoadStore(const Ref<ITank>& tank, const Set& placed, auto list) {
    auto game = tank->Owner();
    if (!game) return {};
    auto& part = game->GetKindPart();
    auto& store = part.GetStoredEntries();
    if (part.CurrentStage().Value()->GetKind() != StageKind::Tank || !store.GetStoredTankEntry(PlayedSlotKey)) return {};
    const KeyedStatusRule isLeft(ItemCondition::NotExcluded, New<NameSet>(placed.Tags()));
    std::vector<Ref<StoredRecord<Record>>> left;
    for (auto& seed : (store.*list)(PlayedSlotKey, isLeft, {})) left.push_back(New<StoredRecord<Record>>(seed));
    return left;
}

template <class Record> Text StoredSize(StoredRecord<Record>& stored, const ListScope& scope) {
    return SizeText(stored.seed.values.size, scope.context);
}
template <class Record> Ref<GraphicStyle> StoredPicture(StoredRecord<Record>& stored, const ListScope&) {
    return EntryPicture(*stored.seed.link->GetOrCreate(), stored.seed.choice);
}
/// `Sort` is the module's own order of seeds, for all but their sizes.
template <class Record, const auto& Sort>
void SortStore(std::vector<Ref<StoredRecord<Record>>>& stored, SortCode code, const ListScope& scope) {
    if (SortBySize(stored, code, [](auto& each) { return each->seed.values.size; })) return;
    std::vector<typename Record::Seed> seeds;
    for (auto& each : stored) seeds.push_back(each->seed);
    Sort(seeds, code, nullptr, scope.context);
    std::ranges::transform(seeds, stored.begin(), [](auto& seed) { return New<StoredRecord<Record>>(seed); });
}
template <const auto& Controller, class Entry>
void TakeHere(const Ref<Entry>& stored, const engine::Vector2& point, const ListScope& scope) {
    Controller(scope.context.Resolve<UiService>()).BuyFromSeed(Dialogs::All, scope.tank, stored->seed, New<PointerContext>(point));
}
template <const auto& Controller, class Entry> void Take(const UiService& ui, const Ref<ITank>& tank, const Ref<Entry>& stored) {
    Controller(ui).BuyFromSeed(Dialogs::All, tank, stored->seed);
}

constexpr SideFacts<StoredRecord<Fish>> StoredFish{
    .rows = {.list = 11,
             .tankFilter = FilteredList::StoredFish,
             .layout = SideLayout,
             .cell = {.picture = RecordPictureSize, .hasDetails = true, .sign = Icon::HeartOutline},
             .details = StoredSize<Fish>,
             .hint = [](auto&, auto& scope) { return LocalizedText::Create("Stock.StoredHint", scope.context); },
             .picture = StoredPicture<Fish>,
             .sort = SortStore<Fish, SortFishSeeds>,
             .signColour = [](auto& stored) { return BredSignColour(*stored.seed.link); },
             .drop = TakeHere<Fishes, StoredRecord<Fish>>},
    .load = [](auto& tank) { return LoadStore<Fish>(tank, tank->GetFish(), &StoredEntries::BuildEntryStatusTableFish); },
    .choose = Take<Fishes, StoredRecord<Fish>>,
    .observe = [](auto&, auto& tank, auto& observe) { observe(tank.GetFish().Items().Changes()); },
    .filtered = &ITally::OnFishListFiltered,
    .sorted = &ITally::OnFishListSorted,
};

constexpr SideFacts<StoredRecord<Decoration>> StoredDecorations{
    .rows = {.list = 12,
             .tankFilter = FilteredList::StoredDecorations,
             .layout = SideLayout,
             .cell = {.picture = RecordPictureSize, .hasDetails = true},
             .details = StoredSize<Decoration>,
             .hint = [](auto&, auto& scope) { return LocalizedText::Create("Stock.StoredHint", scope.context); },
             .picture = StoredPicture<Decoration>,
             .sort = SortStore<Decoration, SortDecorationSeeds>,
             .drop = TakeHere<Decorations, StoredRecord<Decoration>>},
    .load =
        [](auto& tank) { return LoadStore<Decoration>(tank, tank->GetDecorations(), &StoredEntries::BuildEntryStatusTableDecorations); },
    .choose = Take<Decorations, StoredRecord<Decoration>>,
    .observe = [](auto&, auto& tank, auto& observe) { observe(tank.GetDecorations().Items().Changes()); },
    .filtered = &ITally::OnDecorationsFiltered,
    .sorted = &ITally::OnDecorationsSorted,
};

}

Ref<ModePanel> SideLists::BuildSpecies(const Box& at) { return SideList<SpeciesLink>::Build(at, Species); }
Ref<ModePanel> SideLists::BuildDecorations(const Box& at) { return SideList<DecorationLink>::Build(at, DecorationModels); }
Ref<ModePanel> SideLists::BuildStoredFish(const Box& at) { return SideList<StoredRecord<Fish>>::Build(at, StoredFish); }
Ref<ModePanel> SideLists::BuildStoredDecorations(const Box& at) { return SideList<StoredRecord<Decoration>>::Build(at, StoredDecorations); }

}
