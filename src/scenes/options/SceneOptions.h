#pragma once
#include "scenes/options/StoredOptions.h"

namespace game {

/// The options of graphics and sound in the real content. The world holds the values in force; this service offers them to the
/// options screen, and carries them to the settings file and back. Requires a world.
class SceneOptions final : public IContentOptions {
public:
    /// Fish looked different before this format of games and settings, so that older thumbnails of them are outdated.
    static constexpr std::uint16_t FirstVersionWithPresentFish = 14;

    explicit SceneOptions(ServiceContainer& context) : context_(context) {}

    Ref<CodedOption> FindToggleOption(ToggleSetting code) override;
    Ref<RangedOption> FindLevelOption(WorldLevelOption code) override;
    Ref<ChoiceListOption> FindChoiceOption(WorldChoiceOption code) override;

    void SuitComputer() override;
    /// Makes a first start, which finds no stored options, suit the computer. Otherwise it has the world's defaults.
    void SuitFirstStart() { suitsFirstStart_ = true; }

    Bytes ExportState() const override;
    /// Applies the world's defaults, and the stored options over them. See `StoredOptions::Read` for damaged data.
    void ImportState(const Bytes& state, std::uint16_t version) override;
    std::int32_t MaxStateLength() const override { return 65536; }

    /// Gives the world the options of a first run. Only the first call changes an option.
    static void ApplyDefaults();
    /// These copy the world's values to be stored. They do nothing before the world has its defaults.
    void SaveBoolOptions() const;
    void SaveLevelOptions() const;
    void SaveChoiceOptions() const;

    /// Notes that the program has last run with this format, if that makes the catalogue's stored thumbnails outdated.
    void NoteFormerVersion(int version) { isContentRefreshPending_ |= version < FirstVersionWithPresentFish; }
    /// Returns whether those thumbnails are outdated, and forgets it.
    bool TakeContentRefresh() { return std::exchange(isContentRefreshPending_, false); }

private:
    void BuildOptionDefinitions();

    ServiceContainer& context_;
    mutable StoredOptions stored_;   ///< the last copy of the world's values
    bool isContentRefreshPending_ = false;
    bool suitsFirstStart_ = false;

    Map<ToggleSetting, Ref<CodedOption>> toggles_;
    Map<WorldLevelOption, Ref<RangedOption>> levels_;
    Map<WorldChoiceOption, Ref<ChoiceListOption>> choices_;
};

}
