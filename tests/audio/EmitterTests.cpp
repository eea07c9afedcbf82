// Sounds that belong to a scene object, and what a designer's tools get from the manager.
#include "PlayingTest.h"
#include "audio/design/AudioTemplates.h"
#include "audio/design/NameChoices.h"
#include "audio/events/CustomEvents.h"
#include "audio/groups/RuntimeGroupCreator.h"
#include "audio/groups/RuntimeGroupDefinition.h"
#include "audio/music/PlaylistLibrary.h"
#include "audio/playing/AmbientEmitter.h"
#include "audio/playing/TransformSounds.h"
#include "audio/support/AudioUtility.h"
#include "engine/audio/AudioSource.h"

namespace game {
namespace {

using testing::ElementsAre;

struct EmitterTest : PlayingTest {
    static Ref<AmbientEmitter> AddEmitter(std::string groupName) {
        auto emitter = ObjectAt(0).GetGameObject().AddComponent<AmbientEmitter>();
        // The name is set after the component has been added but before a frame has run, so the
        // emitter has it by the time it would start its sound.
        emitter->sound.groupName = std::move(groupName);
        return emitter;
    }
};

TEST_F(EmitterTest, AnEmitterCantStartItsSoundAndSaysSo) {
    AddLoop("Brook");
    Wake();
    auto unnamed = AddEmitter(std::string(AudioNames::None));
    // Of the four emitters, the unnamed and the disabled one have nothing to report. That leaves
    // two warnings that a sound doesn't start, while the general one comes once for all of them.
    Ref<AmbientEmitter> emitters[] = {AddEmitter("Brook"), AddEmitter("Brook"), AddEmitter("Brook")};
    emitters[2]->SetEnabled(false);
    EXPECT_EQ(Listen(3).left.back(), 0);
    EXPECT_EQ(Warnings("this version"), 1);
    EXPECT_EQ(Warnings("doesn't start"), 2);
}

TEST_F(EmitterTest, ADisabledEmitterEndsTheGroupsSoundsAtItsObjectOnly) {
    // Each stop mode has a group of its own, so the voices used in the first round play no part in
    // the second.
    for (auto mode : {AmbientStopMode::Stop, AmbientStopMode::FadeOut}) {
        auto name = "Brook " + std::to_string(int(mode));
        AddLoops(name, {1, 2});
    }
    Wake();
    for (auto mode : {AmbientStopMode::Stop, AmbientStopMode::FadeOut}) {
        auto emitter = AddEmitter("Brook " + std::to_string(int(mode)));
        emitter->sound.stopMode = mode;
        // The loops of 1 and 2 play at two objects and add up to 3. When the emitter is disabled,
        // its 1 must end and the 2 at the other object must go on.
        sounds.PlaySoundAtTransform(emitter->sound.groupName, emitter->GetTransform());
        sounds.PlaySoundAtTransform(emitter->sound.groupName, ObjectAt(5));
        EXPECT_EQ(Heard(), 3);
        emitter->SetEnabled(false);
        // Right after the disabling, Stop has left exactly 2, while a fade still lets some of the
        // 1 through. Half a second later both modes are down to 2.
        EXPECT_EQ(Heard() > 2, mode == AmbientStopMode::FadeOut);
        EXPECT_EQ(Listen(FramesPerSecond / 2).left.back(), 2);
        // The loop at the other object would otherwise add its 2 to what the next round hears.
        control.StopAllGroups();
        Heard();
    }
}

TEST_F(EmitterTest, ShortcutsActOnTheSoundsOfOneObject) {
    // The levels are powers of two, so a sum tells which loops are playing: the fish has 1 and 2,
    // the other object has 4.
    AddLoops("Fin", {1, 2, 4}, {.busIndex = AddBus("Effects")});
    Wake();
    auto &fish = ObjectAt(0), &other = ObjectAt(1);
    // A start 100 seconds ahead would keep the first loop out of the sum. Hearing 7 shows that the
    // shortcut drops the scheduled time and plays at once.
    auto later = engine::AudioSettings::DspTime() + 100;
    EXPECT_TRUE(TransformSounds::PlaySound(fish, "Fin", {.scheduledStart = later}).played) << "never scheduled";
    EXPECT_TRUE(TransformSounds::PlaySoundFollowing(fish, "Fin"));
    EXPECT_TRUE(TransformSounds::PlaySoundFollowing(other, "Fin"));
    EXPECT_EQ(Heard(), 7);
    EXPECT_EQ(TransformSounds::GetVoices(fish).size(), 2u);

    using Shortcut = std::function<void()>;
    std::pair<Shortcut, Shortcut> pauses[] = {
        {[&] { TransformSounds::PauseAll(fish); }, [&] { TransformSounds::UnpauseAll(fish); }},
        {[&] { TransformSounds::PauseBus(fish, "Effects"); }, [&] { TransformSounds::UnpauseBus(fish, "Effects"); }},
        {[&] { TransformSounds::PauseGroup(fish, "Fin"); }, [&] { TransformSounds::UnpauseGroup(fish, "Fin"); }},
    };
    // A pause must silence both of the fish's loops and leave the other object's 4. Unpausing has
    // to bring back the same voices, which makes 7 again.
    for (auto& [pause, unpause] : pauses) {
        pause();
        EXPECT_EQ(Heard(), 4);
        unpause();
        EXPECT_EQ(Heard(), 7);
    }
    Shortcut stops[] = {
        [&] { TransformSounds::StopAll(fish); },
        [&] { TransformSounds::StopBus(fish, "Effects"); },
        [&] { TransformSounds::StopGroup(fish, "Fin"); },
        [&] { TransformSounds::FadeOutGroup(fish, "Fin", 0); },
    };
    for (auto& stop : stops) {
        EXPECT_TRUE(TransformSounds::IsGroupTied(fish, "Fin"));
        stop();
        EXPECT_EQ(Heard(), 4);
        // The next round needs a sound to stop, and its IsGroupTied check fails without one. A
        // fade of 0 seconds counts as a stop too.
        TransformSounds::PlaySound(fish, "Fin");
    }
}

TEST_F(EmitterTest, DesignersChooseNamesFromLists) {
    EXPECT_THAT(NameChoices::GetBusNameChoices(*manager), ElementsAre(NameChoices::Other, AudioNames::None));
    AddBus("Effects");
    manager->Events().customEvents.push_back(New<CustomAudioEvent>("Bell"));
    for (auto name : {"Wave", "Drip", "Drip"}) AddGroup(name);
    // The container is a child of the manager like the groups are, but it isn't a group and must
    // not be offered.
    New<engine::GameObject>(std::string(AudioNames::Container), &manager->GetTransform());
    auto creator = New<engine::GameObject>("Creator")->AddComponent<RuntimeGroupCreator>();
    for (auto name : {"Wave", "Bubble", "Bubble"})
        New<engine::GameObject>(name, &creator->GetTransform())->AddComponent<RuntimeGroupDefinition>();

    // The names are sorted behind the fixed choices. The manager's two Drips are both listed,
    // while a creator's name is added just when it's not there yet: Bubble appears once, and Wave
    // isn't repeated.
    EXPECT_THAT(NameChoices::GetGroupNameChoices(*manager),
                ElementsAre(NameChoices::Other, AudioNames::None, "Bubble", "Drip", "Drip", "Wave"));
    EXPECT_THAT(NameChoices::GetBusNameChoices(*manager), ElementsAre(NameChoices::Other, AudioNames::None, "Effects"));
    EXPECT_THAT(NameChoices::GetCustomEventNameChoices(*manager), ElementsAre(NameChoices::Other, AudioNames::None, "Bell"));
    EXPECT_THAT(NameChoices::GetPlaylistNameChoices(*manager), ElementsAre(NameChoices::Other, NameChoices::NoPlaylist, "Playlist"));
    // The ampersand has to be replaced before the angle brackets. The other way round, the one in
    // "&lt;" would be replaced again and give "&amp;lt;".
    EXPECT_EQ(AudioUtility::ReplaceReservedTexts("Mud & <b>"), "Mud &amp; &lt;b&gt;");
}

TEST_F(EmitterTest, TemplatesMakeCompleteObjects) {
    // Nothing is registered yet, so Create reports an error and returns null. This is the single
    // error that the count at the end allows for.
    EXPECT_FALSE(AudioTemplates::Create(AudioTemplates::Kind::AmbientEmitter));
    EXPECT_EQ(Errors("missing"), 1);
    AudioTemplates::Register();
    engine::Object::Destroy(&manager->GetGameObject());
    // Destroy takes effect once a frame has passed, and the old manager must be gone before the
    // template makes a new one.
    Listen(1);
    ASSERT_TRUE(AudioTemplates::Create(AudioTemplates::Kind::AudioManager));
    EXPECT_TRUE(AudioManager::IsReady());
    EXPECT_TRUE(AudioTemplates::Create(AudioTemplates::Kind::PlaylistPlayer));
    AudioTemplates::Create(AudioTemplates::Kind::GroupCreator);
    AudioTemplates::Create(AudioTemplates::Kind::AmbientEmitter);
    // The fixture's members belong to the destroyed manager, so the new one is reached through
    // GetInstance. The group creator's template describes this group, and creating the object is
    // enough to bring it in.
    EXPECT_TRUE(AudioManager::GetInstance()->Groups().GroupExists("New sound group"));
    EXPECT_EQ(Errors(), 1);
}

}
}
