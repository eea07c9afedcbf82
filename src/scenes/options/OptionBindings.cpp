#include "scenes/options/OptionBindings.h"
#include "world/manager/WorldAudio.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"
#include <algorithm>

namespace game::OptionBindings {

namespace {

WorldOptions& Graphics() { return WorldManager::Instance()->Options(); }
WorldAudio& Audio() { return WorldManager::Instance()->Audio(); }

struct ToggleRow {
    WorldToggleOption option;
    ToggleSetting key;
    bool WorldOptionValues::*value;
    void (WorldOptions::*set)(bool);
};
using Option = WorldToggleOption;
using Key = ToggleSetting;
using Values = WorldOptionValues;
// clang-format off
constexpr ToggleRow Toggles[] = {
    {Option::SurfaceDetail,          Key::SurfaceDetail,       &Values::surfaceDetail,          &WorldOptions::SetSurfaceDetail},
    {Option::LightEffects,           Key::LightEffects,        &Values::lightEffects,           &WorldOptions::SetLightEffects},
    {Option::Haze,                   Key::Haze,                &Values::haze,                   &WorldOptions::SetHaze},
    {Option::Bloom,                  Key::Bloom,               &Values::bloom,                  &WorldOptions::SetBloom},
    {Option::Tessellation,           Key::Tessellation,        &Values::tessellation,           &WorldOptions::SetTessellation},
    {Option::ContinuousReflections,  Key::LiveReflections,     &Values::continuousReflections,  &WorldOptions::SetContinuousReflections},
    {Option::CreatureSelfCollision,  Key::FishCollisions,      &Values::creatureSelfCollision,  &WorldOptions::SetCreatureSelfCollision},
    {Option::PlantSelfCollision,     Key::PlantCollisions,     &Values::plantSelfCollision,     &WorldOptions::SetPlantSelfCollision},
    {Option::CreaturePlantCollision, Key::FishPlantCollisions, &Values::creaturePlantCollision, &WorldOptions::SetCreaturePlantCollision},
    {Option::LensDirt,               Key::LensDirt,            &Values::lensDirt,               &WorldOptions::SetLensDirt},
    {Option::SmoothEdges,            Key::SmoothEdges,         &Values::smoothEdges,            &WorldOptions::SetSmoothEdges},
    {Option::DepthOfField,           Key::DepthOfField,        &Values::depthOfFieldAllowed,    &WorldOptions::SetDepthOfFieldAllowed},
    {Option::HighFishLimit,          Key::MoreFish,            &Values::highFishLimit,          &WorldOptions::SetHighFishLimit},
};
// clang-format on

/// A choice option's modes count from 0, and its choices from `first`.
struct ChoiceRow {
    WorldChoiceOption option;
    WorldChoice first;
    WorldChoice last;
    int (*getMode)();
    void (*setMode)(int);
};
constexpr ChoiceRow ChoiceRows[] = {
    {.option = WorldChoiceOption::MusicMode,
     .first = WorldChoice::MusicAlways,
     .last = WorldChoice::MusicInFrontView,
     .getMode = [] { return int(Audio().Values().musicMode); },
     .setMode = [](int mode) { Audio().SetMusicMode(MusicMode(mode)); }},
    {.option = WorldChoiceOption::VerticalSync,
     .first = WorldChoice::SyncOff,
     .last = WorldChoice::SyncEveryFourth,
     .getMode = [] { return Graphics().Values().vSyncMode; },
     .setMode = [](int mode) { Graphics().SetVSyncMode(mode); }},
    {.option = WorldChoiceOption::Shading,
     .first = WorldChoice::ShadingOff,
     .last = WorldChoice::ShadingFine,
     .getMode = [] { return int(Graphics().Values().shadingMode); },
     .setMode =
         [](int mode) {
             Graphics().SetShadingMode(ShadingMode(mode));
             Graphics().SetLightEffects(mode > 0);   // without shading the game should be fast, so its caustics go as well
         }},
};

template <class Row, std::size_t Count> const Row* Find(const Row (&rows)[Count], decltype(Row::option) option) {
    auto row = std::ranges::find(rows, option, &Row::option);
    return row == std::end(rows) ? nullptr : row;
}

}

ToggleSetting KeyOf(WorldToggleOption option) {
    auto row = Find(Toggles, option);
    return row ? row->key : Key::SurfaceDetail;
}

std::optional<bool> Read(WorldToggleOption option) {
    auto row = Find(Toggles, option);
    return row ? std::optional(Graphics().Values().*row->value) : std::nullopt;
}

void Write(WorldToggleOption option, bool isOn) {
    if (auto row = Find(Toggles, option)) (Graphics().*row->set)(isOn);
}

float Read(WorldLevelOption option) {
    switch (option) {
        case WorldLevelOption::MusicVolume: return Audio().Values().musicLevel;
        case WorldLevelOption::EffectsVolume: return Audio().Values().soundLevel;
        case WorldLevelOption::CameraSpeed: return Graphics().Values().cameraSpeed;
        case WorldLevelOption::AmbientVolume: return Audio().Values().ambientLevel;
        default: return Audio().Values().masterLevel;
    }
}

void Write(WorldLevelOption option, float level) {
    switch (option) {
        case WorldLevelOption::MusicVolume: return Audio().SetMusicLevel(level);
        case WorldLevelOption::EffectsVolume: return Audio().SetSoundLevel(level);
        case WorldLevelOption::CameraSpeed: return Graphics().SetCameraSpeed(level);
        case WorldLevelOption::AmbientVolume: return Audio().SetAmbientLevel(level);
        default: return Audio().SetMasterLevel(level);
    }
}

std::optional<WorldChoice> Read(WorldChoiceOption option) {
    auto row = Find(ChoiceRows, option);
    if (!row) return {};
    const int mode = row->getMode();
    if (mode < 0 || mode > int(row->last) - int(row->first)) return {};
    return WorldChoice(int(row->first) + mode);
}

void Write(WorldChoiceOption option, WorldChoice choice) {
    auto row = Find(ChoiceRows, option);
    if (row && choice >= row->first && choice <= row->last) row->setMode(int(choice) - int(row->first));
}

}
