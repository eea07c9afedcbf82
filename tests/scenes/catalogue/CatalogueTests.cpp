/*
 * Checks the catalogue, the tables that give each kind of item, creature, wall or supply an entry
 * with a name and a picture. One test walks all tables and compares them with the registries and
 * enums they are built from; the others look at duplicates, lazy building, growth, aliases,
 * breeding and the filters for a tank. Tables are built on first access, so a test that alters
 * their sources has to do so before it touches the table. Keys are pairs of an identity kind and a
 * name, and both parts must match.
 */
#include "base/EnumName.h"
#include "engine/assets/Texture2D.h"
#include "genome/FishDesignRegistry.h"
#include "scenes/catalogue/KindGroups.h"
#include "scenes/catalogue/NamedAssetRegistry.h"
#include "support/CatalogueFixture.h"
#include "support/TankFixture.h"
#include "world/dressing/ScatterMeshService.h"
#include "world/glass/WallBackgroundRegistry.h"
#include "world/ground/GroundMaterialRegistry.h"
#include "world/items/ModelLibrary.h"
#include "world/rooms/RoomRegistry.h"
#include "world/walls/WallModelRegistry.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Keys = std::vector<std::string>;

struct Catalogue : CatalogueFixture {
    // Counts the errors in the world's log, so that a test can demand an exact number besides
    // expecting the text.
    int LoggedErrors() const {
        return int(std::ranges::count_if(world.log.Entries(), [](auto& entry) { return entry.kind == engine::LogKind::Error; }));
    }
    static TypedValue Species(const char* key) { return {IdentityKind::Species, key}; }
    static TypedValue Bred(const char* key) { return {IdentityKind::BredSpecies, key}; }

    /// Expects the table to have these keys, each with a name and a picture that shows something.
    template <class Entry> void Walk(const LazyTable<Entry>& table, const Keys& keys) {
        Keys listed;
        for (auto& entry : table.All()) {
            SCOPED_TRACE(entry->identity.GetText());
            listed.push_back(entry->Key());
            EXPECT_EQ(table.Find(entry->identity), entry->identity);
            // The same entry must also be reachable through the registered service, which is how
            // code that does not know the table finds it.
            EXPECT_EQ(texts.Resolve<ICatalogue<typename Entry::Data>>().GetData(entry->identity), entry);
            const auto name = texts.Resolve<ITextService>().Translate(entry->nameKey);
            // These two entries have no name on purpose, so an empty text is right for them and
            // wrong for all others.
            const bool isNameless = entry->Key() == "Empty" || entry->Key() == "SkimmerFoam";
            EXPECT_EQ(name.empty(), isNameless) << "Its name is a row in assets/texts/en.txt.";
            // A missing translation would show up as a text that still contains its key.
            if (!isNameless) EXPECT_THAT(name, testing::Not(testing::HasSubstr(entry->nameKey)));

            auto picture = As<engine::Texture2D>(entry->GetPicture(0));
            ASSERT_TRUE(picture);
            // A second request returns the same texture, so pictures are made once and kept.
            EXPECT_EQ(entry->GetPicture(0), picture);
            const auto pixels = picture->GetPixels32();
            // A visible pixel that differs from the first one is enough. This rejects pictures
            // that are fully transparent or filled with a single colour.
            EXPECT_TRUE(std::ranges::any_of(pixels, [&](auto pixel) { return pixel.a > 0 && pixel != pixels[0]; }));
        }
        // The table may hold more than the expected keys, but none of those may be missing. The
        // check for an empty table matters when the list of keys is itself empty.
        EXPECT_THAT(listed, testing::IsSupersetOf(keys));
        EXPECT_FALSE(listed.empty());
    }

    template <class Kind> static Keys NamesOf() {
        Keys names;
        // Tries the values from 0 to 63 and skips those without a name, so gaps in an enum do no
        // harm. A value of 64 or more would go unnoticed.
        for (int value = 0; value < 64; ++value)
            if (auto name = EnumName(Kind(value)); !name.empty()) names.emplace_back(name);
        return names;
    }

    TextContext texts;
};

TEST_F(Catalogue, EveryKeyHasItsEntryNameAndPicture) {
    // The pictures of many entries are rendered, so drawing has to be possible before the first
    // one is asked for.
    StartDrawing();
    auto& all = SceneCatalogue::Register(texts);
    auto library = ModelLibrary::GetInstance();
    Keys dressings;
    for (auto& shape : ScatterMeshService::Instance()->shapes) dressings.push_back(shape->name);
    auto walls = WallBackgroundRegistry::Instance()->GetNames();
    // Painted backgrounds and wall models come from separate registries but share one table, so
    // their names are joined.
    for (auto& key : WallModelRegistry::Instance()->GetNames()) walls.push_back(key);
    auto creatures = FishDesignRegistry::Instance()->GetAll();
    // These four creatures are not taken from the design registry and have to be named here.
    creatures.insert(creatures.end(), {"RedClawCrab", "EmeraldCrab", "Axolotl", "MandarinDragonet"});

    Walk(*all.models, library->GetModelKeys());
    Walk(*all.creatures, creatures);
    Walk(*all.wallBackgrounds, walls);
    Walk(*all.groundMaterials, GroundMaterialRegistry::Instance()->GetNames());
    Walk(*all.scatterShapes, dressings);
    Walk(*all.rooms, RoomRegistry::Instance()->GetAllKeys());
    Walk(*all.wallCoatings, library->GetKeys());
    Walk(*all.decorationCoatings, library->GetKeys());
    Walk(*all.groundCoatings, library->GetKeys());
    Walk(*all.diveSites, NamesOf<DiveSiteCode>());
    Walk(*all.tanks, {"Classic"});
    Walk(*all.filterMedia, NamesOf<FilterMediumKind>());
    Walk(*all.waterFilters, NamesOf<WaterFilterKindCode>());
    Walk(*all.regulators, NamesOf<RegulatorKind>());
    Walk(*all.treatments, NamesOf<TreatmentKind>());
    Walk(*all.dosingUnits, NamesOf<DosingUnitKind>());
    Walk(*all.waterRecipes, NamesOf<WaterRecipeKind>());
    Walk(*all.waterChangers, NamesOf<WaterChangerKind>());
    Walk(*all.supplyItems, NamesOf<SupplyItemKind>());
    Walk(*all.supplies, NamesOf<SupplyKind>());
    // The texts count their own failures, so this also covers lookups that returned something
    // plausible.
    EXPECT_EQ(texts.errors->reports, 0);
}

TEST_F(Catalogue, NameFoundTwiceKeepsTheFirst) {
    expectedError = "twice";
    auto& regulators = ContentAssetHolder::Instance()->List<RegulatorKind>();
    const auto count = regulators.size();
    // A copy, because the insertion below may move the elements of the list.
    const auto first = regulators.front();
    // The double has the same kind, another colour and no picture. It stands right behind the
    // original, so the checks below can tell which of the two was kept.
    regulators.insert(regulators.begin() + 1, KindAsset<RegulatorKind>{first.kind, LazyValue<Ref<engine::Texture>>(), {1, 2, 3, 4}});

    auto& entries = catalogue->regulators->All();
    ASSERT_EQ(entries.size(), count);
    EXPECT_EQ(entries[0]->colour, first.colour);
    EXPECT_TRUE(entries[0]->GetPicture(0));
    // The rejected double leaves no gap: the entry after the first has rank 1.
    EXPECT_EQ(entries[1]->rank, 1);
    EXPECT_EQ(LoggedErrors(), 1);

    auto named = Add<NamedAssetRegistry>();
    for (auto name : {"Reef", "Reef", "Pond"}) named->entries.emplace_back(New<NamedAssetEntry>())->name = name;
    // The repeated pair key is settled like the repeated name, by taking the first. The log gains
    // only one error for this registry.
    named->pairs = {{"Key", named->entries[2]}, {"Key", named->entries[0]}};
    EXPECT_EQ(NamedAssetRegistry::Instance()->Get("Reef"), named->entries[0]);
    EXPECT_EQ(named->Get("Pond"), named->entries[2]);
    // Names are compared with their case.
    EXPECT_FALSE(named->Get("pond"));
    EXPECT_EQ(named->FindValue("Key"), named->entries[2]);
    EXPECT_EQ(LoggedErrors(), 2);
}

TEST_F(Catalogue, AnimalsGrowUpAtThePaceOfTheirKind) {
    for (auto [key, months] : {std::pair("LanternTetra", 6), {"SunDiscus", 18}}) {
        auto species = catalogue->creatures->Get({IdentityKind::Species, key});
        // Months are counted as 30 days of 86400 seconds, and the growth starts from the smallest
        // size of the species.
        auto sizeAfter = [&](int passed) { return species->GrownSize(passed * 30 * 86400, species->size.range.minimum, 100); };
        // One month before the time of its kind the animal is still below its maximum, and one
        // month after it has reached that exactly. The months on either side leave room for
        // rounding.
        EXPECT_LT(sizeAfter(months - 1), species->size.range.maximum) << key;
        EXPECT_EQ(sizeAfter(months + 1), species->size.range.maximum) << key;
    }
}

TEST_F(Catalogue, TableIsBuiltOnceAndRetriesAfterAFailure) {
    int builds = 0;
    LazyTable<FixedChoiceEntry> table([&] {
        // Only the first build fails. The table must not remember the failure, so the next access
        // builds again and succeeds.
        if (++builds == 1) throw NullReferenceError("The source is missing.");
        return std::vector{New<FixedChoiceEntry>(DiveSiteCode::Reef)};
    });
    EXPECT_EQ(builds, 0);
    EXPECT_THROW(table.All(), NullReferenceError);
    EXPECT_TRUE(table.TryGet({IdentityKind::DiveSiteModel, "Reef"}));
    // The name exists, but under another identity kind, so it is not found. Find and TryGet answer
    // with nothing where Get throws.
    EXPECT_FALSE(table.Find({IdentityKind::Species, "Reef"}));
    EXPECT_THROW(table.Get({IdentityKind::DiveSiteModel, "Lake"}), KeyNotFoundError);
    // Three lookups followed the successful build and none of them built again.
    EXPECT_EQ(builds, 2);
}

TEST_F(Catalogue, EntriesCarryTheFactsOfTheirAssets) {
    // The order is by groups first and by key within a group, which keeps models of one group
    // together in a list.
    EXPECT_TRUE(std::ranges::is_sorted(catalogue->models->All(), {}, [](auto& model) { return std::pair(model->groups, model->Key()); }));
    for (auto& model : catalogue->models->All()) EXPECT_TRUE(model->size.range.Contains(model->size.initial)) << model->Key();
    auto& coral = *catalogue->models->Get({IdentityKind::DecorationModel, "DomeCoral"});
    EXPECT_TRUE(coral.Test(ItemKind::Coral) && coral.Test(ItemKind::SaltWater) && coral.HasNeeds());
    EXPECT_FALSE(coral.Test(ItemKind::FreshWater) || coral.Test(ItemKind::Stone));
    auto& stone = *catalogue->models->Get({IdentityKind::DecorationModel, "RiverStone"});
    EXPECT_FALSE(stone.HasNeeds());
    EXPECT_EQ(stone.defaultCoating->identity, TypedValue(IdentityKind::DecorationCoatingTexture, "Moss"));

    auto& painted = catalogue->wallBackgrounds->Get({IdentityKind::WallColours, "Painted"})->colourOptions;
    auto& night = catalogue->wallBackgrounds->Get({IdentityKind::WallColours, "Night"})->colourOptions;
    EXPECT_TRUE(painted.IsEditable());
    // A bright red turns into a dark blue, so this wall replaces the colours it is given, whereas
    // the painted one can be edited.
    EXPECT_EQ(night.firstFilter.Map({200, 0, 0, 255}), (engine::Color32{8, 10, 20, 255}));
    EXPECT_TRUE(catalogue->wallBackgrounds->Get({IdentityKind::WallModel, "Slate"})->HasCoatings());

    for (auto& wall : catalogue->wallBackgrounds->All()) {
        using enum ItemKind;
        auto fits = [&](ItemKind kind) { return wall->Test(kind); };
        // Each wall belongs to exactly one of the three background kinds, since a filter would
        // otherwise list it twice or not at all. Relief and a modelled wall must go together.
        EXPECT_EQ(std::ranges::count_if(std::array{PictureBackground, ReliefBackground, ColouredBackground}, fits), 1) << wall->Key();
        EXPECT_EQ(fits(ReliefBackground), wall->kind == WallBackgroundKind::Modelled) << wall->Key();
    }

    EXPECT_EQ(catalogue->dosingUnits->All().at(0)->treatments.size(), catalogue->treatments->All().size());
    EXPECT_EQ(catalogue->GetWellKnownSupplyKind()->allowedItems.size(), 1u);
    auto& contents = catalogue->tanks->All().at(0)->contents;
    EXPECT_EQ(contents.groundMaterials.size(), 2u);
    EXPECT_EQ(contents.dressing, catalogue->GetWellKnownScatterShape());
}

TEST_F(Catalogue, SpeciesAreFoundByAliasAndBredFromTheirNames) {
    auto& creatures = *catalogue->creatures;
    // An alias leads to the real key, so callers should go on with the identity that Find returns
    // and not with the one they asked for.
    EXPECT_EQ(creatures.Find(Species("Guppy")), Species("VeilGuppy"));
    // A name made of two parents and a number is recognised as a bred fish even when it is asked
    // for as a species.
    EXPECT_EQ(creatures.Find(Species("RubyTetra&VeilGuppy&3")), Bred("RubyTetra&VeilGuppy&3"));
    // In turn: an unknown parent, a parent that is a crab, a number that is none, a single name
    // and an empty one. Each must give nothing instead of throwing.
    for (auto name : {"RubyTetra&Nobody&3", "RubyTetra&RedClawCrab&3", "RubyTetra&VeilGuppy&x", "RubyTetra", ""}) {
        EXPECT_FALSE(creatures.Find(Bred(name))) << name;
        EXPECT_FALSE(creatures.GetData(Bred(name))) << name;
    }

    auto& tetra = *creatures.Get(Species("RubyTetra"));
    // A species cannot be crossed with itself, nor with these two others.
    for (auto name : {"RubyTetra", "EmberClown", "RedClawCrab"})
        EXPECT_EQ(tetra.CheckCross(*creatures.Get(Species(name))), ChangeStatus::Refused) << name;
    ContentFixture content;
    const auto [status, key] = tetra.Cross(*content.game, *creatures.Get(Species("VeilGuppy")));
    ASSERT_EQ(status, ChangeStatus::Done);
    auto child = creatures.GetData(key);
    EXPECT_EQ(child->parents, (ParentPair{Species("RubyTetra"), Species("VeilGuppy")}));
    EXPECT_TRUE(child->Test(ItemKind::BredFish) && child->Test(ItemKind::FreshWater));
    // A new cross starts its series, so nothing precedes it. The step forward and the step back
    // must lead to the same key.
    EXPECT_FALSE(child->PreviousInSeries());
    EXPECT_EQ(creatures.GetData(child->NextInSeries().value())->PreviousInSeries(), key);

    // The number is the largest that a 32-bit int can hold, so the series ends here instead of
    // overflowing.
    EXPECT_FALSE(creatures.GetData(Bred("RubyTetra&VeilGuppy&2147483647"))->NextInSeries());

    // Bred entries are made on demand and kept, so asking twice gives the same object. After being
    // forgotten, the same key yields a new one.
    EXPECT_EQ(creatures.GetData(key), child);
    creatures.ForgetBredCreature(key);
    EXPECT_NE(creatures.GetData(key), child);
}

TEST_F(Catalogue, FiltersOfferTheKindsThatSuitTheTank) {
    using enum ItemKind;
    // Returns one list of kinds for each group of the filter, in the order of the groups, so the
    // tests can address a group by its index.
    auto offered = [](FilteredList list, const KindGroups::Eligibility& tank) {
        std::vector<std::vector<ItemKind>> kinds;
        for (auto& group : KindGroups::GetKindGroups(list, tank)) kinds.push_back(group->Allowed());
        return kinds;
    };
    // The last tank holds fresh water too, but its flag lifts a restriction: corals are offered
    // next to plants.
    const KindGroups::Eligibility fresh{WaterType::Fresh}, salt{WaterType::Salt}, free{WaterType::Fresh, true};
    EXPECT_THAT(offered(FilteredList::SpeciesCatalogue, salt), ElementsAre(ElementsAre(Livebearer, Damselfish, Tang, OtherFish, BredFish),
                                                                           testing::IsSupersetOf({Walker, SwimmingSpecies})));
    EXPECT_THAT(offered(FilteredList::TankFish, fresh)[0], ElementsAre(Tetra, Livebearer, Cichlid, Gourami, Catfish, Loach, BredFish));
    EXPECT_THAT(offered(FilteredList::DecorationCatalogue, fresh),
                ElementsAre(ElementsAre(Stone, Ornament, Wood), ElementsAre(Plant), ElementsAre(Bubbler)));
    EXPECT_THAT(offered(FilteredList::DecorationCatalogue, free)[1], ElementsAre(Plant, Coral));
    // The list of corals in a tank offers them in fresh water as well, unlike the catalogue, where
    // they appear only with the flag.
    EXPECT_THAT(offered(FilteredList::TankCorals, fresh), ElementsAre(ElementsAre(Coral)));
    EXPECT_THAT(offered(FilteredList::Treatments, fresh), IsEmpty());
    // Parents may come from either kind of water, but bred fish are not among them.
    EXPECT_THAT(KindGroups::GetFixedKindGroups(GameListKind::ParentSpecies).at(1)->Allowed(),
                ElementsAre(Tetra, Livebearer, Cichlid, Gourami, Catfish, Loach, Damselfish, Tang, OtherFish));

    // Without any models the kinds that depend on them disappear. Their groups remain as empty
    // lists, so the others keep their index, and the bubblers are still offered.
    ModelLibrary::GetInstance()->content = {};
    EXPECT_THAT(offered(FilteredList::DecorationCatalogue, fresh), ElementsAre(IsEmpty(), IsEmpty(), ElementsAre(Bubbler)));
}

}
}
