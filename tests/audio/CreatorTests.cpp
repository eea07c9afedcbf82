// What a component brings into the manager while it is enabled.
#include "PlayingTest.h"
#include "audio/events/CustomEvents.h"
#include "audio/groups/RuntimeGroupCreator.h"
#include "audio/groups/RuntimeGroupDefinition.h"
#include "audio/music/PlaylistLibrary.h"
#include "engine/audio/AudioFilters.h"
#include "engine/audio/AudioSource.h"

namespace game {
namespace {

struct CreatorTest : PlayingTest {
    /// Sleeps, and describes a group that loops a steady 1.
    static Ref<RuntimeGroupCreator> AddCreator(std::string groupName, int busIndex = -1) {
        auto object = New<engine::GameObject>("Creator");
        // The object sleeps before anything is added to it, so that no component wakes half
        // described. A test can still fill in the creator's lists afterwards; SetActive is then
        // the moment at which the creator reads them.
        object->SetActive(false);
        auto definition = New<engine::GameObject>(std::move(groupName), &object->GetTransform())->AddComponent<RuntimeGroupDefinition>();
        definition->busIndex = busIndex;
        auto model = New<engine::GameObject>("Only", &definition->GetTransform());
        auto source = model->AddComponent<engine::AudioSource>();
        // The group must stay silent until a test plays it, so the source may not start by itself
        // when its object becomes active.
        source->playOnAwake = false;
        source->loop = true;
        source->SetClip(Steady());
        model->AddComponent<engine::AudioLowPassFilter>();
        model->AddComponent<RuntimeVariationDefinition>();
        return object->AddComponent<RuntimeGroupCreator>();
    }
    static void SetActive(RuntimeGroupCreator& creator, bool active) { creator.GetGameObject().SetActive(active); }

    Ref<SoundBus> FindBus(std::string_view name) const { return manager->Buses().FindBus(name); }
    bool HasPlaylist(std::string_view name) const { return bool(manager->Playlists().FindPlaylist(name, IfMissing::Silent)); }
};

TEST_F(CreatorTest, WhatCreatorsBringLeavesWithTheLastOfThem) {
    Wake();
    auto define = [](RuntimeGroupCreator& creator) {
        auto bus = creator.buses.emplace_back(New<SoundBus>("Rain"));
        bus->volume = 0.5f;
        bus->voiceLimit = 2;
        creator.customEventCategories.push_back(New<CustomEventCategory>("Weather"));
        creator.customEvents.push_back(New<CustomAudioEvent>("Thunder", CustomEventSettings{.categoryName = "Weather"}));
        creator.playlists.push_back(New<Playlist>("Storm"));
        // The entry left at its defaults names no group to duck. It has to be passed over without
        // a warning, and the entry for Drip behind it must still count.
        creator.musicDuckGroups = {{}, {.groupName = "Drip"}};
    };
    // Both names mean the group Drip, because the blanks around the first are dropped. The two
    // creators therefore bring the same group, bus, category, event and playlist, and the manager
    // keeps one of each for both.
    auto first = AddCreator(" Drip ", RuntimeGroupCreator::FirstBusIndex), second = AddCreator("Drip", 2);
    for (auto& creator : {first, second}) {
        define(*creator);
        SetActive(*creator, true);
    }
    // A steady 1 at the bus volume of 0.5 is heard as 0.5.
    EXPECT_FLOAT_EQ(Sample("Drip"), 0.5f) << "the group plays on the first creator's bus";
    EXPECT_EQ(FindBus("Rain")->voiceLimit, 2);
    EXPECT_TRUE(manager->Ducking().Find("Drip"));
    EXPECT_FALSE(manager->Ducking().Find(AudioNames::None));

    auto& events = manager->Events();
    // The two categories are the manager's own and Weather, which counts once although both
    // creators brought it.
    auto everythingIsThere = [&] {
        return groups.GroupExists("Drip") && FindBus("Rain") && HasPlaylist("Storm") && events.FindCustomEvent("Thunder") &&
               events.customEventCategories.size() == 2;
    };
    // The second creator still needs everything, so disabling the first may remove nothing, not
    // even what the first one made.
    SetActive(*first, false);
    EXPECT_TRUE(everythingIsThere());
    Play("Drip");
    // Drip is playing at this point, so the last creator has to silence its voice as well as
    // remove the group.
    SetActive(*second, false);
    EXPECT_EQ(Heard(), 0);
    EXPECT_FALSE(groups.GroupExists("Drip") || FindBus("Rain") || HasPlaylist("Storm") || events.FindCustomEvent("Thunder"));
    EXPECT_EQ(events.customEventCategories.size(), 1u) << "the manager's own category stays";
    EXPECT_FALSE(manager->Ducking().Find("Drip"));
    EXPECT_EQ(Errors() + Warnings(), 0);
}

TEST_F(CreatorTest, WhatTheSceneHasOfItsOwnStays) {
    AddBus("Effects");
    AddLoop("Knock");
    manager->Events().customEvents.push_back(New<CustomAudioEvent>("Bell"));
    Wake();
    auto creator = AddCreator("Knock");
    creator->buses = {New<SoundBus>("Effects"), New<SoundBus>("Nowhere")};
    // This marks Nowhere as a bus that should exist already. As the scene has none, the creator
    // warns once and adds no bus.
    creator->buses.back()->refersToExistingBus = true;
    creator->customEvents = {New<CustomAudioEvent>("Bell")};
    creator->playlists = {New<Playlist>("Playlist")};
    SetActive(*creator, true);
    EXPECT_EQ(Warnings("Nowhere"), 1);
    EXPECT_FALSE(FindBus("Nowhere"));
    // The creator found these four names in use when it was enabled, so it doesn't own them.
    // Removing them here would take away the scene's own sounds.
    SetActive(*creator, false);
    EXPECT_TRUE(groups.GroupExists("Knock") && FindBus("Effects") && HasPlaylist("Playlist") && manager->Events().FindCustomEvent("Bell"));
}

TEST_F(CreatorTest, OnlyACreatorThatIsToldToCreatesAgain) {
    Wake();
    auto once = AddCreator("Once"), again = AddCreator("Again");
    again->recreateOnEnable = true;
    // Both create at the first true and remove their group at false. At the second true, the one
    // without recreateOnEnable stays empty.
    for (auto& creator : {once, again})
        for (auto active : {true, false, true}) SetActive(*creator, active);
    EXPECT_FALSE(groups.GroupExists("Once"));
    ASSERT_TRUE(groups.GroupExists("Again"));
    EXPECT_TRUE(groups.FindSoundGroup("Again")->voices.at(0)->GetLowPassFilter()) << "the second group has the filters too";
    // The group exists by now, so creating once more just gives a warning.
    again->CreateAll();
    EXPECT_EQ(Warnings("Creator"), 1);
}

TEST_F(CreatorTest, ACreatorThatWakesBeforeTheManagerCreatesAtItsStart) {
    auto creator = AddCreator("Drip");
    SetActive(*creator, true);
    EXPECT_FALSE(creator->IsCreated());
    // While the manager sleeps, the lookup finds the creator's own child. After Wake it finds the
    // real group, which hangs below the manager.
    EXPECT_EQ(runtime.FindGroupTransform("Drip"), &creator->GetTransform().GetChild(0)) << "the description";
    Wake();
    EXPECT_TRUE(groups.GroupExists("Drip"));
    EXPECT_EQ(runtime.FindGroupTransform("Drip")->Parent(), &manager->GetTransform());
}

}
}
