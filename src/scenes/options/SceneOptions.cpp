/*
 * Carries the world's options to the settings file, back from it, and to the options screen.
 * Saving copies the world's values into `stored_`, which ExportState writes out. ImportState goes
 * the other way and writes the loaded values straight to the world, on top of its defaults. The
 * rows for the screen are built at the first lookup and work on the world through OptionBindings,
 * so a load needs no rebuilding of them.
 */
#include "scenes/options/SceneOptions.h"
#include "scenes/options/OptionBindings.h"
#include "scenes/options/WorldOptionEntries.h"
#include "world/manager/GraphicsSets.h"
#include "world/manager/WorldAudio.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"

namespace game {

namespace {

using enum WorldToggleOption;
using enum WorldLevelOption;
using enum WorldChoice;

// The options that the player sets, in the order in which they are stored.
constexpr WorldToggleOption Toggles[] = {SurfaceDetail, Bloom,        LensDirt, ContinuousReflections, Tessellation,
                                         SmoothEdges,   DepthOfField, Haze,     PlantSelfCollision,    HighFishLimit};
constexpr WorldLevelOption Levels[] = {MasterVolume, MusicVolume, EffectsVolume, CameraSpeed, AmbientVolume};

// `fallback` serves the row on the screen alone. Saving writes choice 0 for an unknown mode
// instead.
struct ChoiceList {
    WorldChoiceOption option;
    std::span<const WorldChoice> choices;
    WorldChoice fallback;
};
constexpr ChoiceList ChoiceLists[] = {
    {.option = WorldChoiceOption::MusicMode, .choices = WorldChoices::MusicModes, .fallback = MusicInFrontView},
    {.option = WorldChoiceOption::VerticalSync, .choices = WorldChoices::SyncModes, .fallback = SyncOff},
    {.option = WorldChoiceOption::Shading, .choices = WorldChoices::ShadingModes, .fallback = ShadingFine},
};

// Toggles go first, so that the shading choice of a newer file wins over an old SimpleShading
// switch.
void ApplyToWorld(const StoredOptions& options) {
    for (auto [option, isOn] : options.toggles) {
        // This needs a branch of its own, as SimpleShading isn't among Toggles and would be
        // dropped by the next check.
        if (option == SimpleShading) OptionBindings::Write(WorldChoiceOption::Shading, isOn ? ShadingSimple : ShadingOff);
        // The player can't set the other switches, so a stored value of theirs could never be changed.
        else if (std::ranges::count(Toggles, option) > 0) OptionBindings::Write(option, isOn);
    }
    for (auto [option, level] : options.levels) OptionBindings::Write(option, level);
    for (auto [option, choice] : options.choices) OptionBindings::Write(option, choice);
}

}

void SceneOptions::BuildOptionDefinitions() {
    // The three maps are filled together, so one of them tells whether the rows exist.
    if (!toggles_.IsEmpty()) return;
    // These rows go by the screen's number, while levels and choices go by their own codes.
    for (auto option : Toggles) toggles_.Add(OptionBindings::KeyOf(option), New<WorldToggleEntry>(option));
    for (auto option : Levels) levels_.Add(option, New<WorldLevelEntry>(option));
    for (auto& list : ChoiceLists) choices_.Add(list.option, New<WorldChoiceEntry>(context_, list.option, list.choices, list.fallback));
}

Ref<CodedOption> SceneOptions::FindToggleOption(ToggleSetting code) {
    BuildOptionDefinitions();
    return FindOption(toggles_, code);
}

Ref<RangedOption> SceneOptions::FindLevelOption(WorldLevelOption code) {
    BuildOptionDefinitions();
    return FindOption(levels_, code);
}

Ref<ChoiceListOption> SceneOptions::FindChoiceOption(WorldChoiceOption code) {
    BuildOptionDefinitions();
    return FindOption(choices_, code);
}

// The defaults come first because the two saves do nothing without them. The event comes last,
// when the world and the stored copy agree.
void SceneOptions::SuitComputer() {
    ApplyDefaults();
    GraphicsSets::Apply(GraphicsSets::Suggest(), WorldManager::Instance()->Options());
    SaveBoolOptions();
    SaveChoiceOptions();
    ComputerSuited().Raise();
}

// Before the world has its defaults the saves change nothing, and the former copy is written.
Bytes SceneOptions::ExportState() const {
    SaveBoolOptions();
    SaveLevelOptions();
    SaveChoiceOptions();
    return stored_.Write(context_);
}

void SceneOptions::ImportState(const Bytes& state, std::uint16_t version) {
    // Applied later, the defaults would replace what is loaded here.
    ApplyDefaults();
    // The defaults that this applies once more change nothing. An empty state holds no options
    // either, so the suggested graphics outlast the last step.
    if (state.empty() && suitsFirstStart_) SuitComputer();
    // Version 13 sets this and 14 doesn't, unless the state is empty. It replaces the former
    // value, so NoteFormerVersion counts only after the import.
    isContentRefreshPending_ = state.empty() || version < FirstVersionWithPresentFish;
    ApplyToWorld(StoredOptions::Read(context_, state, version));
}

void SceneOptions::ApplyDefaults() {
    auto world = WorldManager::Instance();
    world->Options().ApplyDefaultOptions();
    world->Audio().ApplyDefaultAudio();
}

// The value is taken without a check, so Toggles may list only switches that the world has.
void SceneOptions::SaveBoolOptions() const {
    if (!WorldManager::Instance()->Options().AreOptionsInitialised()) return;
    for (auto option : Toggles) stored_.toggles.Set(option, *OptionBindings::Read(option));
}

void SceneOptions::SaveLevelOptions() const {
    if (!WorldManager::Instance()->Audio().GetAudioDefaultsApplied()) return;
    for (auto option : Levels) stored_.levels.Set(option, OptionBindings::Read(option));
}

void SceneOptions::SaveChoiceOptions() const {
    if (!WorldManager::Instance()->Audio().GetAudioDefaultsApplied()) return;
    // Choice 0 is none of vertical sync or shading, so an unknown mode of theirs is ignored when it is loaded.
    for (auto& list : ChoiceLists) stored_.choices.Set(list.option, OptionBindings::Read(list.option).value_or(WorldChoice(0)));
}

}
