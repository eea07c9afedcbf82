#include "ui/picking/AssignRules.h"
#include "records/DefinitionRules.h"

namespace game {

bool HasPlayersOwn(const WallBackground& wall) {
    return wall.BackgroundKind() == WallBackgroundKind::Coloured || wall.BackgroundKind() == WallBackgroundKind::Picture ||
           wall.CoatingSlot().HasCurrent();
}

namespace {

/// Returns the item, or why the code isn't `done`.
template <class T, class Code>
Assigned<T> ResultOf(Ref<T> item, Code code, std::type_identity_t<Code> done, ServiceContainer& context,
                     std::span<const std::type_identity_t<ResultText<Code>>> texts = {}) {
    if (code == done) return {std::move(item), {}};
    return {{}, TextOf(code, texts, context)};
}

// Slots and sets

template <class M> Assigned<typename M::Record> Exchange(KeyedRecordSlot<M>& slot, const RecordSeed<M>& seed) {
    auto [code, record] = slot.ReplaceWith(seed);
    return ResultOf(std::move(record), code, RecordChangeCode::Done, slot.Context());
}

template <class M, class Container>
Assigned<typename M::Record> Buy(RecordContainer<M, Container>& container, const Ref<typename M::Record>& record) {
    return ResultOf(record, container.Buy(record), M::AddResults.ok, record->Context(), M::AddTexts);
}

template <class M> std::optional<Amount> RefundIn(const KeyedRecordSlot<M>& slot) { return slot.CurrentRecord()->RefundValue(); }

/// How much a coating covers: a value of its record, and the range in its catalogue entry.
template <class M> struct CoatingAmount {
    float M::Values::*value;
    FloatRange M::Data::*range;
};
constexpr CoatingAmount<WallCoatingModule> WallCoatingAmount{&WallCoatingValues::strength, &WallCoatingData::strengthRange};
constexpr CoatingAmount<DecorationCoatingModule> DecorationCoatingAmount{&DecorationCoatingValues::share,
                                                                         &DecorationCoatingData::shareRange};

/// Returns the seed of a coating that the player has picked. It covers as much as the present one, within its own range.
/// Walls and decorations begin with a coating that covers nothing: what takes its place can be seen.
template <class M> RecordSeed<M> PickedCoating(const KeyedRecordSlot<M>& slot, const auto& link, const CoatingAmount<M>& amount) {
    auto seed = RecordSeed<M>::Of(link);
    auto& covered = seed.values.*amount.value;
    auto& data = *link->GetOrCreate();
    if (auto& present = slot.CurrentRecord()) covered = data.Remap(present->GetData(), present->GetValues().*amount.value);
    const FloatRange& range = data.*amount.range;
    if (covered <= range.minimum) covered = DefaultCoatingStrength(range);
    return seed;
}

// Wall backgrounds

WallBackgroundSeed SeedFor(const WallPlace& place, const Ref<WallBackgroundLink>& link) {
    return WallBackgroundSeed::Of(link, 0, place.position);
}

Ref<WallBackground> WallAt(const WallPlace& place) { return place.tank->GetWallBackgrounds().FindByMountClass(place.position); }

void CountWall(ITally& tally, const WallBackground& wall) {
    switch (wall.BackgroundKind()) {
        case WallBackgroundKind::Plain: return tally.OnPlainWallBackgroundAdded(&wall);
        case WallBackgroundKind::Coloured: return tally.OnColouredWallBackgroundAdded(&wall);
        case WallBackgroundKind::Picture: return;   // counts once it has its picture
        case WallBackgroundKind::Modelled: return tally.OnModelledWallBackgroundAdded(&wall);
    }
}

// Devices

template <class Link> Assigned<Link> Replaced(const auto& place, const Ref<Link>& link, DetachCode code) {
    return ResultOf(link, code, DetachCode::Done, place.Context());
}
template <class Link> Assigned<Link> Attached(const auto& place, const Ref<Link>& link, AttachCode code) {
    return ResultOf(link, code, AttachCode::Done, place.Context());
}

}

namespace AssignRules {

const AssignRule<Pickers::DecorationCoatings, DecorationCoating> DecorationCoatings{
    .replace =
        [](auto& place, auto& link) {
            auto& slot = place.record->CoatingSlot();
            return Exchange(slot, PickedCoating(slot, link, DecorationCoatingAmount));
        },
    .add =
        [](auto& place, auto& link) {
            auto& slot = place.record->CoatingSlot();
            return Buy(slot, New<DecorationCoating>(place.Owner(), PickedCoating(slot, link, DecorationCoatingAmount)));
        },
    .refund = [](auto& place) { return RefundIn(place.record->CoatingSlot()); },
    .canAdd = &ITankRules::CanActOnDecorations,
    .count = [](ITally& tally, auto& coating) { tally.OnDecorationCoatingChosen(&coating); }};

const AssignRule<Pickers::WallCoatings, WallCoating> WallCoatings{
    .replace =
        [](auto& place, auto& link) {
            auto& slot = place.record->CoatingSlot();
            return Exchange(slot, PickedCoating(slot, link, WallCoatingAmount));
        },
    .add =
        [](auto& place, auto& link) {
            auto& slot = place.record->CoatingSlot();
            return Buy(slot, New<WallCoating>(place.Owner(), PickedCoating(slot, link, WallCoatingAmount)));
        },
    .refund = [](auto& place) { return RefundIn(place.record->CoatingSlot()); },
    .canAdd = &ITankRules::CanActOnWallBackgrounds,
    .count = [](ITally& tally, auto& coating) { tally.OnWallCoatingChosen(&coating); }};

const AssignRule<Pickers::GroundCoatings, GroundCoating> GroundCoatings{
    .replace = [](auto& place, auto& link) { return Exchange(place.record->GetGroundCoatingSlot(), GroundCoating::Seed::Of(link)); },
    .add =
        [](auto& place, auto& link) {
            return Buy(place.record->GetGroundCoatingSlot(), New<GroundCoating>(place.Owner(), GroundCoating::Seed::Of(link)));
        },
    .refund = [](auto& place) { return RefundIn(place.record->GetGroundCoatingSlot()); },
    .canAdd = &ITankRules::CanActOnGroundSlot};

const AssignRule<Pickers::GroundMaterials, GroundMaterialLink> GroundMaterials{
    .replace =
        [](auto& place, auto& link) {
            auto held = place.record->GetItems()[place.position];
            return ResultOf(link, place.record->Replace(place.position, held, link), RecordChangeCode::Done, place.Context());
        },
    .refund = [](auto& place) { return std::optional(place.record->GetItems()[place.position]->RefundValue()); }};

const AssignRule<Pickers::Dressings, Dressing> Dressings{
    .replace = [](auto& place, auto& link) { return Exchange(place.tank->GetDressingSlot(), Dressing::Seed::Of(link)); },
    .add = [](auto& place,
              auto& link) { return Buy(place.tank->GetDressingSlot(), New<Dressing>(place.Owner(), Dressing::Seed::Of(link))); },
    .refund = [](auto& place) { return RefundIn(place.tank->GetDressingSlot()); }};

const AssignRule<Pickers::Rooms, Room> Rooms{
    .replace = [](auto& place, auto& link) { return Exchange(place.tank->GetRoomSlot(), Room::Seed::Of(link)); },
    .add = [](auto& place, auto& link) { return Buy(place.tank->GetRoomSlot(), New<Room>(place.Owner(), Room::Seed::Of(link))); },
    .count = [](ITally& tally, auto& room) { tally.OnRoomChosen(&room); }};

const AssignRule<Pickers::WallBackgrounds, WallBackground> WallBackgrounds{
    .replace =
        [](auto& place, auto& link) {
            auto [code, wall] = place.tank->GetWallBackgrounds().ReplaceWith(WallAt(place), SeedFor(place, link));
            return ResultOf(wall, code, RecordChangeCode::Done, place.Context());
        },
    .add = [](auto& place,
              auto& link) { return Buy(place.tank->GetWallBackgrounds(), New<WallBackground>(place.Owner(), SeedFor(place, link))); },
    .refund =
        [](auto& place) {
            auto wall = WallAt(place);
            return HasPlayersOwn(*wall) ? std::optional(wall->RefundValue()) : std::nullopt;
        },
    .count = CountWall};

const AssignRule<Pickers::WaterFilters, WaterFilter> WaterFilters{
    .add = [](auto& place, auto& filter) { return Buy(place.tank->GetWaterFilters(), filter); }};

const AssignRule<Pickers::FilterMedia, FilterMediumLink> FilterMedia{
    .replace = [](auto& place, auto& link) { return Replaced(place, link, place.record->ReplaceEntry(place.position, link)); },
    .add =
        [](auto& place, auto& link) {
            auto& filter = *place.record;
            auto medium = New<FilterMedium>(link, filter.Facts().CapacityPerSlot(filter.SizeClass()));
            return Attached(place, link, filter.AddEntry(medium));
        },
    .renewsSame = true};

const AssignRule<Pickers::Treatments, TreatmentLink> Treatments{
    .replace = [](auto& place, auto& link) { return Replaced(place, link, place.record->ReplaceChannel(place.position, link)); },
    .add = [](auto& place, auto& link) { return Attached(place, link, place.record->AddChannel(New<DosingChannel>(link))); },
    .renewsSame = true};

const AssignRule<Pickers::WaterRecipes, WaterRecipeLink> WaterRecipes{
    .replace = [](auto& place, auto& link) { return Replaced(place, link, place.record->ReplaceItem(place.position, link)); },
    .add = [](auto& place,
              auto& link) { return Attached(place, link, place.record->AddItem(New<WaterChangerPlan>(link, place.record->GetLitres()))); },
    .renewsSame = true};

}

}
