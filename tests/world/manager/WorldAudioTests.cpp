#include "audio/AudioManager.h"
#include "audio/groups/GroupRegistry.h"
#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/music/PlaylistLibrary.h"
#include "audio/stock/StockMusic.h"
#include "audio/stock/StockSounds.h"
#include "audio/voices/SoundObjects.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/physics/Rigidbody.h"
#include "support/Recording.h"
#include "support/WorldFixture.h"
#include "world/cameras/CameraRig.h"
#include "world/food/FoodPool.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/items/BubbleEmitter.h"
#include "world/manager/WorldAudio.h"
#include "world/surface/WaterSurface.h"

namespace game {
namespace {
using namespace engine;

/// Every clip has this one value, so that the mix shows the sum of the levels.
constexpr float ClipValue = 0.5f;

struct WorldAudioTest : WorldFixture {
    static Ref<AudioClip> Steady(std::string name, int samples) {
        return New<AudioClip>(name, AudioClipFormat{.samples = samples}, [](auto values) { std::ranges::fill(values, ClipValue); });
    }

    /// A manager with a group for each sound; its effects last for five frames.
    void AddAudioManager() {
        auto object = New<GameObject>("Audio");
        object->SetActive(false);
        sound = object->AddComponent<AudioManager>(AudioManagerSettings{.logVoiceShortage = false});
        for (auto& row : StockSounds::All()) {
            std::string name(GroupNameOf(row.id));
            auto group = SoundObjects::CreateGroup(sound->GetTransform(), name);
            SoundObjects::CreateVoice(*group, name, {.clip = Steady(name, 4800), .loop = row.role == StockSounds::Role::Ambience});
        }
        object->SetActive(true);
    }
    void AddPlayer() {
        sound->Playlists().CreatePlaylist(New<Playlist>(std::string(StockMusic::PlaylistName)));
        for (auto name : {"First", "Second"}) sound->Playlists().AddSongToPlaylist(StockMusic::PlaylistName, Steady(name, 240000));
        auto object = New<GameObject>("Music");
        for (int deck = 0; deck < 2; ++deck) object->AddComponent<AudioSource>()->playOnAwake = false;
        player = object->AddComponent<MusicPlaylistPlayer>(MusicPlayerSettings{.autoPlayOnStart = false});
    }
    void StartAudio() {
        AddAudioManager();
        AddPlayer();
        audio.ApplyDefaultAudio();
    }

    /// Runs two frames, since the first ramps to a changed volume, and returns the sum of the levels.
    static float Heard() { return RecordFrames(2, 0.02f).left.back() / ClipValue; }
    /// The names of the groups that have an active voice.
    std::string Playing() const {
        std::string names;
        sound->Groups().ForEachGroup([&](SoundGroupEntry& entry) { names += entry.group->GetActiveVoiceCount() > 0 ? entry.name : ""; });
        return names;
    }

    WorldAudio& audio = manager->Audio();
    Ref<AudioManager> sound;
    Ref<MusicPlaylistPlayer> player;
};

TEST_F(WorldAudioTest, DefaultsAreSetAndSavedOnceAndLevelsAreClamped) {
    audio.ApplyDefaultAudio();
    EXPECT_EQ(audio.Values(), (WorldAudioValues{1, 1, 1, 1, MusicMode::InFrontView, true, true}));
    EXPECT_EQ(manager->Options().Values().cameraSpeed, 0.5f);
    EXPECT_EQ(world.quality.vSyncCount, 1);

    audio.SetMasterLevel(1.5f);
    audio.SetSoundLevel(0);
    audio.SetMusicLevel(1.5f);
    audio.SetAmbientLevel(-1);
    audio.ApplyDefaultAudio();
    EXPECT_EQ(audio.Values(), (WorldAudioValues{1.5f, 0.01f, 1, 0, MusicMode::InFrontView, true, true}));
    EXPECT_EQ(shell->levelSaveCount, 1);
    EXPECT_EQ(shell->choiceSaveCount, 1);
}

TEST_F(WorldAudioTest, WithoutAManagerNothingIsLoggedAndWithoutAPlayerOneError) {
    audio.ApplyDefaultAudio();
    auto& host = Show();
    host.Contents().AddSceneObject(BubbleEmitter::Create(&host, 0.3f));
    manager->SignalCreatures();
    EXPECT_TRUE(world.log.Entries().empty());

    expectedError = "no playlist player";
    AddAudioManager();
    audio.FindPlaylistPlayer();
    audio.SetMusicMode(MusicMode::Always);
    manager->SignalCreatures();
    EXPECT_EQ(Heard(), 0);
    EXPECT_EQ(world.log.Entries().size(), 1u);
}

TEST_F(WorldAudioTest, AnEffectIsScaledByMasterAndSoundLevel) {
    StartAudio();
    const struct { float master, sound, heard; } cases[] = {{1, 1, 0.5f}, {0.5f, 0.4f, 0.1f}, {1, 0.01f, 0}, {0, 1, 0}};
    for (auto [master, level, heard] : cases) {
        audio.SetMasterLevel(master);
        audio.SetSoundLevel(level);
        audio.PlaySoundAtLevel(SoundId::Scan, 0.5f);
        EXPECT_EQ(Playing(), heard > 0 ? "Scan" : "");
        EXPECT_NEAR(Heard(), heard, 1e-4);
        RunFrames(8);
    }
}

TEST_F(WorldAudioTest, TheLargestRequestOfAFrameIsPlayedOnce) {
    StartAudio();
    for (auto id : {SoundId::Knock, SoundId::FoodThrow, SoundId::Splash}) audio.RequestSound(id);
    EXPECT_EQ(Playing(), "");
    RunFrames();
    EXPECT_EQ(Playing(), "FoodThrow");
    RunFrames(9);
    EXPECT_EQ(Playing(), "");
}

TEST_F(WorldAudioTest, MusicFollowsItsModeAndTheCamera) {
    StartAudio();
    Show();
    EXPECT_EQ(player->State(), PlayerState::Stopped);
    audio.SetMusicLevel(0.5f);
    audio.SetMasterLevel(0.8f);
    const struct {
        MusicMode mode;
        CameraMode camera;
        bool plays;
    } cases[] = {{MusicMode::InFrontView, CameraMode::FrontView, true},
                 {MusicMode::InFrontView, CameraMode::Orbit, false},
                 {MusicMode::Always, CameraMode::Orbit, true},
                 {MusicMode::Never, CameraMode::FrontView, false},
                 {MusicMode::Always, CameraMode::FrontView, true}};
    for (auto [mode, camera, plays] : cases) {
        manager->GetCameraRig().ApplyMode(camera);
        audio.SetMusicMode(mode);
        EXPECT_NEAR(Heard(), plays ? 0.4f : 0, 1e-4);
        EXPECT_EQ(player->State(), plays ? PlayerState::Playing : PlayerState::Paused);
        EXPECT_TRUE(player->IsPlayingClip("First"));
    }
    audio.SetMusicLevel(0);
    EXPECT_EQ(player->State(), PlayerState::Paused);
}

TEST_F(WorldAudioTest, TheTankIsHeardWhileBubblesRiseInIt) {
    StartAudio();
    auto& host = Show();
    audio.SetMasterLevel(0.5f);
    audio.SetAmbientLevel(0.6f);
    EXPECT_EQ(Playing(), "");
    auto bubbles = BubbleEmitter::Create(&host, 0.3f);
    host.Contents().AddSceneObject(bubbles);
    EXPECT_NEAR(Heard(), 0.3f, 1e-4);
    audio.SetSoundLevel(0);
    EXPECT_NEAR(Heard(), 0.3f, 1e-4);

    const std::function<void(bool)> switches[] = {
        [&](bool on) { manager->Options().SetPaused(!on); },
        [&](bool on) { audio.SetTankLoopOn(on); },
        [&](bool on) { audio.SetAmbientLevel(on ? 0.6f : 0); },
    };
    for (auto& turn : switches) {
        turn(false);
        EXPECT_EQ(Playing(), "");
        turn(true);
        EXPECT_NEAR(Heard(), 0.3f, 1e-4);
    }
    audio.SetMasterLevel(0);
    EXPECT_EQ(Heard(), 0);
    EXPECT_EQ(Playing(), "TankLoop");
    host.RemoveSceneObject(bubbles);
    EXPECT_EQ(Playing(), "");

    host.Contents().AddSceneObject(BubbleEmitter::Create(&host, 0.3f));
    Show();
    EXPECT_EQ(Playing(), "");
}

TEST_F(WorldAudioTest, ATankIsSilentWhileItIsCoveredAndOnceItIsGone) {
    StartAudio();
    auto& host = Show();
    host.Contents().AddSceneObject(BubbleEmitter::Create(&host, 0.3f));
    manager->GetCameraRig().ApplyMode(CameraMode::FrontView);
    audio.SetSceneCovered(true);
    manager->SignalCreatures();
    EXPECT_EQ(Heard(), 0);

    audio.SetSceneCovered(false);
    EXPECT_EQ(Playing(), "TankLoop");
    EXPECT_EQ(player->State(), PlayerState::Playing);
    manager->ShowSource({});
    RunFrames(2);
    EXPECT_EQ(Heard(), 0);
}

TEST_F(WorldAudioTest, WhatHappensInATankMakesItsSound) {
    StartAudio();
    audio.SetMusicMode(MusicMode::Never);
    auto& host = Show();
    auto& rig = manager->GetCameraRig();
    auto touch = [&] {
        rig.SetOrbitState({.distance = 150, .yaw = 180, .pitch = 40});
        host.GetSurface()->TouchWater(Vector2(rig.GetCamera().WorldToScreenPoint({0, host.GetSurfaceHeight(), 0})));
    };
    auto target = [&](CameraMode mode) {
        rig.ApplyMode(mode);
        rig.SetTarget(&host.GetTransform());
    };
    const std::pair<std::string, std::function<void()>> cases[] = {
        {"Knock", [&] { manager->SignalCreatures(); }},
        {"FoodDrop", [&] { manager->Food().DropFoodAtPoint({}, 0); }},
        {"FoodThrow",
         [&] {
             manager->Food().DropFoodAlongRay(Ray({0, 100, 0}, Vector3::down), 0);
         }},
        {"Splash", touch},
        {"", [&] { target(CameraMode::Orbit); }},
        {"CameraTarget", [&] { target(CameraMode::FrontView); }},
        {"", [&] { rig.SetTarget(&host.GetTransform()); }},
        {"CameraTarget", [&] { rig.SetTarget({}); }},
    };
    for (auto& [name, cause] : cases) {
        world.RunFrames(8, 0.3f);
        cause();
        EXPECT_EQ(Playing(), name);
    }
}

TEST_F(WorldAudioTest, AFastBodySplashesByItsMass) {
    StartAudio();
    auto& host = Show();
    const struct { float mass, speed, heard; } cases[] = {{1, 12, 0.3f}, {5, 12, 0.5f}, {1, 8, 0}, {0.005f, 12, 0}};
    for (auto [mass, speed, heard] : cases) {
        auto stone = New<GameObject>("Stone");
        stone->SetLayer(manager->Layers().itemLayer);
        stone->GetTransform().SetPosition({0, host.GetSurfaceHeight(), 0});
        stone->AddComponent<SphereCollider>();
        auto body = stone->AddComponent<Rigidbody>();
        body->SetMass(mass);
        body->SetUseGravity(false);
        body->SetVelocity({speed, 0, 0});
        RunFrames();
        EXPECT_NEAR(Heard(), heard, 1e-4) << mass << " at " << speed;
        Object::DestroyImmediate(stone);
        RunFrames(8);
    }
}

}
}
