/*
 * Checks how the registry accepts species, finds them by key, breeds children from their names on
 * demand and removes them again. The fixture hands it a recording breeder, so a test can see from
 * bred which crosses were asked for. A second registry doesn't survive while the first is the
 * instance, which is why one test clears the instance between its rounds.
 */
#include "TestSpecies.h"
#include "genome/species/SpeciesStock.h"
#include "rendering/RenderManager.h"
#include "support/SceneTest.h"

namespace game {

using engine::LogKind;

namespace {

using Entry = FishDesignRegistry::Entry;
using Names = std::vector<std::string>;

Entry Species(const std::string& name, const SpeciesFacts& facts = species::RubyTetra) {
    auto design = DrawDesign(facts);
    design->name = name;
    return {name, design};
}

struct FishDesignRegistryTest : SceneTest {
    Ref<FishDesignRegistry> AddRegistry(std::vector<Entry> entries) {
        return Add<FishDesignRegistry>(std::move(entries), [this](const FishCross& cross) {
            bred.push_back({cross.first->name, cross.second->name, cross.number});
            // A cross of one species with itself returns the parent, which lets a test check that
            // removing the child spares the species.
            return cross.first == cross.second ? cross.first : New<FishDesign>();
        });
    }

    std::vector<BredName> bred;
    Entry gold = Species("Gold");
    Entry koi = Species("Koi");
};

}

TEST_F(FishDesignRegistryTest, FindsSpeciesByKeyAndBreedsEachNameOnce) {
    // The key differs from the design's name on purpose: FindByName goes by the key Carp, while
    // the parents in a bred name go by the design's name, Koi.
    auto registry = AddRegistry({{"Carp", koi.design}, gold});
    EXPECT_EQ(registry->GetAll(), (Names{"Carp", "Gold"}));
    EXPECT_EQ(registry->FindByName("Carp"), koi.design);
    EXPECT_EQ(registry->FindByName("Koi"), nullptr);

    auto child = registry->FindByName("Gold&Koi&-3");
    ASSERT_TRUE(child);
    EXPECT_EQ(registry->FindByName("Gold&Koi&-3"), child);
    EXPECT_EQ(bred, (std::vector<BredName>{{"Gold", "Koi", -3}}));

    // The bred child is destroyed with its entry, and the next lookup breeds a new one.
    registry->RemoveBred("Gold&Koi&-3");
    EXPECT_FALSE(engine::Alive(child));
    EXPECT_TRUE(engine::Alive(registry->FindByName("Gold&Koi&-3")));
}

TEST_F(FishDesignRegistryTest, RemovingACrossOfOneSpeciesKeepsTheSpecies) {
    auto registry = AddRegistry({gold});
    EXPECT_EQ(registry->FindByName("Gold&Gold&1"), gold.design);
    registry->RemoveBred("Gold&Gold&1");
    registry->RemoveBred("Gold");
    EXPECT_TRUE(engine::Alive(gold.design));
}

TEST_F(FishDesignRegistryTest, BrokenNamesFindNothing) {
    auto registry = AddRegistry({gold, koi});
    // Among these are a number too large for 32 bits, a wrong case, an unknown species and a byte
    // that isn't valid UTF-8.
    for (auto name : {"", "&", "&&", "Gold&", "Gold&Koi", "Gold&Koi&", "Gold&Koi&x", "Gold&Koi&1.5", "Gold&Koi&99999999999", "Gold&&Koi&1",
                      "Gold&Koi&1&2", "Gold&Pike&1", "gold&Koi&1", "&Koi&1", "Gold&K\xff&1"})
        EXPECT_EQ(registry->FindByName(name), nullptr) << name;
    EXPECT_TRUE(bred.empty());
    // A parent's name needs more than one letter, which matches the refusal of the species Q
    // below.
    EXPECT_FALSE(SplitBredName("G&Koi&1"));
}

TEST_F(FishDesignRegistryTest, EitherOrderOfParentsGivesOneName) {
    auto first = Species("angel").design;
    auto second = Species("Zebra").design;
    EXPECT_THROW(MakeBredName(first, second, 1), NullReferenceError);

    auto manager = Add<RenderManager>();
    // Names are sorted by character code, where Z (90) comes before a (97). The call swaps the two
    // references it gets, so first is Zebra afterwards.
    EXPECT_EQ(MakeBredName(first, second, 12345), "Zebra&angel&12345");
    EXPECT_EQ(first->name, "Zebra");
    EXPECT_EQ(MakeBredName(first, second, 12345), "Zebra&angel&12345");
    manager->breedingSwitch = false;
    // With the switch off the order stays as passed; second is angel by now.
    EXPECT_EQ(MakeBredName(second, first, 1), "angel&Zebra&1");
}

TEST_F(FishDesignRegistryTest, RefusesUnusableDesignsByNameAndKeepsTheOthers) {
    struct Case {
        std::string name;
        std::string reason;
        void (*spoil)(FishDesign&);
        SpeciesFacts facts = species::RubyTetra;
    };
    // clang-format off
    const Case cases[]{
        {"Hollow",    "It has no section outline", [](FishDesign& d) { d.sectionOutlines.clear(); }},
        {"Thin",      "The top outline is missing", [](FishDesign& d) { d.topOutline = {}; }},
        {"Beaked",    "Its mouth misses", [](FishDesign& d) { d.GetMouthShape().outline.points.back().x = -5; }},
        {"Wide",      "Its mouth misses", [](FishDesign& d) { d.GetMouthShape().outline.points.back().y = 40; }, BottomDweller},
        {"Popeyed",   "Its eye misses",   [](FishDesign& d) { d.eye.y = -7; }},
        {"Blind",     "Its eye misses",   [](FishDesign& d) { d.eye.radius = 0; }},
        {"Q",         "Its name",         [](FishDesign&) {}},
        {"Fish&Chip", "Its name",         [](FishDesign&) {}}};
    // clang-format on
    std::vector<Entry> entries;
    for (const auto& broken : cases) broken.spoil(*entries.emplace_back(Species(broken.name, broken.facts)).design);
    entries.insert(entries.end(), {Species("Solid", SolidFinned), Species("Flat", BottomDweller)});

    // Refused entries are skipped and the registration goes on to the two good ones at the end,
    // unlike in the next test.
    EXPECT_EQ(AddRegistry(entries)->GetAll(), (Names{"Solid", "Flat"}));
    for (const auto& broken : cases)
        EXPECT_EQ(world.log.Count(LogKind::Error, '"' + broken.name + "\" is refused. " + broken.reason), 1) << broken.name;
}

TEST_F(FishDesignRegistryTest, ARepeatedOrMissingDesignEndsTheRegistration) {
    // A key used twice, one design under two keys, and no design at all. koi would be accepted but
    // comes after the bad entry, so it isn't registered.
    for (const Entry& bad : {Entry{"Gold", koi.design}, Entry{"Other", gold.design}, Entry{"Empty", nullptr}}) {
        FishDesignRegistry::ClearInstance();
        EXPECT_EQ(AddRegistry({gold, bad, koi})->GetAll(), Names{"Gold"});
        EXPECT_EQ(world.log.Count(LogKind::Error, '"' + bad.key + '"'), 1);
    }
}

TEST_F(FishDesignRegistryTest, TheFirstRegistryIsTheInstance) {
    EXPECT_EQ(FishDesignRegistry::Instance(), nullptr);
    auto first = AddRegistry({gold});
    EXPECT_FALSE(engine::Alive(AddRegistry({koi})));
    // Forgets the pointer but not the object: Instance() finds the living registry again.
    FishDesignRegistry::ClearInstance();
    EXPECT_EQ(FishDesignRegistry::Instance(), first);
}

TEST_F(FishDesignRegistryTest, FiltersAndCountsByMasks) {
    // Masks 4 and 5 share bit 4, and masks 1 and 3 share bit 1. Each filter in the loop below asks
    // for one bit that gold lacks.
    gold.design->firstFilterMask = 4;
    koi.design->firstFilterMask = 5;
    gold.design->secondFilterMask = 1;
    koi.design->secondFilterMask = 3;
    koi.design->suitedWaters = SuitedWaters::Fresh | SuitedWaters::Salt;
    auto registry = AddRegistry({gold, koi});
    EXPECT_EQ(registry->GetMatching({4, 1, 1}), (std::vector{gold.design, koi.design}));
    for (auto filter : {DesignFilter{1, 1, 1}, {4, 2, 1}, {4, 1, 2}}) EXPECT_EQ(registry->GetMatching(filter), std::vector{koi.design});

    // Flags are listed by falling count, and equal counts by rising flag. In fresh water flag 4
    // counts twice, from the masks 4 and 5.
    registry->Report();
    EXPECT_EQ(world.log.Count(LogKind::Info, "Salt-water species\nFlag 1: 1\nFlag 4: 1\n"), 1);
    EXPECT_EQ(world.log.Count(LogKind::Info, "Fresh-water species\nFlag 4: 2\nFlag 1: 1\n"), 1);
    EXPECT_EQ(world.log.Count(LogKind::Info, "2 / 1"), 1);
    EXPECT_EQ(FishDesignRegistry::BitsOf(-1).back(), 1 << 21);
}

TEST_F(FishDesignRegistryTest, EverySpeciesOfTheStockIsAccepted) {
    auto registry = SpeciesStock::AddToScene();
    for (const auto& facts : SpeciesStock::All()) EXPECT_TRUE(registry->FindByName(facts.name)) << facts.name;
    EXPECT_FALSE(world.log.HadError());
    EXPECT_EQ(SpeciesStock::AddToScene(), registry);
}

}
