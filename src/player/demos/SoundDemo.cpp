#include "audio/music/MusicPlaylistPlayer.h"
#include "audio/music/PlaylistControl.h"
#include "audio/stock/AudioStock.h"
#include "engine/audio/AudioSystem.h"
#include "engine/audio/WavFile.h"
#include "player/demos/Demos.h"
#include "player/demos/aquarium/DemoTank.h"
#include "world/cameras/CameraRig.h"
#include "world/food/FoodPool.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"
#include "world/items/BubbleEmitter.h"
#include "world/manager/WorldAudio.h"
#include "world/manager/WorldManager.h"
#include "world/surface/WaterSurface.h"
#include <cstdio>

namespace game {

using namespace engine;

namespace {

constexpr float RecordedSeconds = 20;
/// The music plays this long before the recording, so that its first piece ends within it.
constexpr float LeadInSeconds = 5;
/// The recording fades in and out over this time.
constexpr float EdgeSeconds = 1;

int FramesIn(float seconds) { return Mathf::RoundToInt(seconds / DemoFrameSeconds); }

void DropFood(WorldManager& world) { world.Food().DropFoodAtPoint({}, 0); }

void TouchSurface(WorldManager& world) {
    auto& host = *world.CurrentHost();
    auto& rig = world.GetCameraRig();
    rig.SetOrbitState({.distance = 150, .yaw = 180, .pitch = 40});
    auto pointer = rig.GetCamera().WorldToScreenPoint({0, host.GetSurfaceHeight(), 0});
    if (!host.GetSurface()->TouchWater(Vector2(pointer))) throw InvalidOperationError("The finger has missed the water.");
}

struct Happening {
    float second;
    const char* text;
    void (*cause)(WorldManager& world);
};
constexpr Happening Happenings[] = {
    {3, "food is dropped", DropFood},
    {6, "a finger touches the water", TouchSurface},
    {9, "somebody knocks on the glass", [](WorldManager& world) { world.SignalCreatures(); }},
    {17, "more food is dropped", DropFood},
};

/// Says when the music changes its piece or is ducked.
class MusicWatch {
public:
    void Report(float second) {
        const auto song = player_->CurrentSong();
        if (song && song != song_) std::printf("%5.1f s  the music is \"%s\"\n", second, song->songName.c_str());
        song_ = song;
        const bool isDucked = player_->GetDuckState() != DuckState::Idle;
        if (isDucked != isDucked_) std::printf("%5.1f s  the music %s\n", second, isDucked ? "ducks" : "is back at its level");
        isDucked_ = isDucked;
    }

private:
    Ref<MusicPlaylistPlayer> player_ = PlaylistControl::GetDefaultPlaylistPlayer();
    Ref<PlaylistSong> song_;
    bool isDucked_ = false;
};

std::vector<float> Record(WorldManager& world) {
    MusicWatch music;
    AudioSystem::Current().StartRecording();
    for (int frame = 0; frame < FramesIn(RecordedSeconds); ++frame) {
        auto second = float(frame) * DemoFrameSeconds;
        auto level = Mathf::Clamp01(std::min(second, RecordedSeconds - second) / EdgeSeconds);
        if (level != world.Audio().Values().masterLevel) world.Audio().SetMasterLevel(level);
        for (auto& happening : Happenings) {
            if (FramesIn(happening.second) != frame) continue;
            std::printf("%5.1f s  %s\n", second, happening.text);
            happening.cause(world);
        }
        World::Current().RunFrame(DemoFrameSeconds);
        music.Report(second);
    }
    return AudioSystem::Current().StopRecording();
}

}

void PlaySoundDemo(ServiceContainer& /*services*/) {
    AudioStock::AddToScene();
    auto tank = New<DemoTank>();
    tank->ShowInNewWorld();
    auto& host = tank->RunUntilShown();
    auto& world = host.GetWorld();
    world.Audio().ApplyDefaultAudio();
    world.Audio().SetMusicMode(MusicMode::Always);
    host.Contents().AddSceneObject(BubbleEmitter::Create(&host, 0.3f));
    World::Current().RunFrames(FramesIn(LeadInSeconds), DemoFrameSeconds);

    std::puts("A pump hums and an air stone bubbles.");
    WriteWavFile(DemoFolder() / "sound.wav", Record(world));
    std::puts("These twenty seconds are build/demos/sound.wav.");
}

}
