#pragma once
#include "api/kinds/WorldOptionCodes.h"
#include "base/Bytes.h"
#include "base/Event.h"
#include "base/Map.h"
#include "core/ServiceContainer.h"
#include "settings/options/OptionEntry.h"

// The options of graphics and sound. They belong to the game's content, which derives its entries from the bases here.

namespace game {

/// The switches as the options screen knows them. The numbers are fixed, and are not those under which the world stores them.
enum class ToggleSetting : std::uint8_t {
    SurfaceDetail,
    LightEffects,
    SmoothEdges,
    Bloom,
    LensDirt,
    FishCollisions,
    PlantCollisions,
    FishPlantCollisions,
    Tessellation = 9,
    LiveReflections = 11,
    DepthOfField,
    Haze,
    MoreFish
};

/// The choices of all three choice options, in one numbering. The numbers are stored.
enum class WorldChoice : std::int32_t {
    MusicAlways,
    MusicNever,
    MusicInFrontView,
    SyncOff,
    SyncEveryRefresh,
    SyncEverySecond,
    SyncEveryThird,
    SyncEveryFourth,
    ShadingOff,
    ShadingSimple,
    ShadingFine
};

/// The lists of the three choice options, in the order in which they are offered.
namespace WorldChoices {
using enum WorldChoice;
inline constexpr WorldChoice MusicModes[] = {MusicAlways, MusicInFrontView, MusicNever};
inline constexpr WorldChoice SyncModes[] = {SyncOff, SyncEveryRefresh, SyncEverySecond, SyncEveryThird, SyncEveryFourth};
inline constexpr WorldChoice ShadingModes[] = {ShadingOff, ShadingSimple, ShadingFine};
}

class CodedOption : public BoolEntryBase {
public:
    ToggleSetting Code() const { return code_; }

protected:
    CodedOption(ToggleSetting code, TypedValue identity);

private:
    ToggleSetting code_;
};

class RangedOption : public SliderEntryBase {
public:
    WorldLevelOption Code() const { return code_; }
    FloatRange Range() const override { return range_; }

protected:
    RangedOption(WorldLevelOption code, TypedValue identity, FloatRange range);

private:
    WorldLevelOption code_;
    FloatRange range_;
};

class ChoiceListOption : public ChoiceEntryBase {
public:
    WorldChoiceOption Code() const { return code_; }
    const Choices& GetChoices() const override { return choices_; }
    /// Returns null when the value is not offered.
    Ref<IChoice> FindChoice(WorldChoice value) const;

    /// Never null: a first selection that is not offered has a choice outside the list.
    Ref<IChoice> Current() const override { return selected_; }
    /// Refuses whatever is not in the list.
    SettingStatus CanSet(const Ref<IChoice>& choice) const override;

protected:
    ChoiceListOption(ServiceContainer& context, WorldChoiceOption code, TypedValue identity, std::span<const WorldChoice> values,
                     WorldChoice selected);
    SettingStatus Apply(const Ref<IChoice>& choice) override;

private:
    WorldChoiceOption code_;
    Choices choices_;
    Ref<IChoice> selected_;
};

/// Returns null for a code without an option.
template <class Code, class Option> Ref<Option> FindOption(const Map<Code, Ref<Option>>& options, Code code) {
    auto option = options.TryGetValue(code);
    return option ? *option : nullptr;
}

/// The service through which the content offers its options, and keeps them with the player's settings.
class IContentOptions : public virtual Shared {
public:
    /// These return null for an option that the content doesn't have.
    virtual Ref<CodedOption> FindToggleOption(ToggleSetting code) = 0;
    virtual Ref<RangedOption> FindLevelOption(WorldLevelOption code) = 0;
    virtual Ref<ChoiceListOption> FindChoiceOption(WorldChoiceOption code) = 0;

    /// Gives the graphics the options that suit the speed of the computer.
    virtual void SuitComputer() = 0;
    /// Raised after that.
    Event<>& ComputerSuited() { return computerSuited_; }

    virtual Bytes ExportState() const = 0;
    /// `version` is that of the file that held the bytes. Empty bytes mean that nothing was stored.
    virtual void ImportState(const Bytes& state, std::uint16_t version) = 0;
    virtual std::int32_t MaxStateLength() const = 0;

private:
    Event<> computerSuited_;
};

}
