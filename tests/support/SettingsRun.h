/*
 * Builds a service container in which the real options, player settings and display settings work
 * on fakes of the app, the scheduler, the user interface and the content options. The fakes are
 * registered first, then the services that are constructed with the container itself. Tests reach
 * the objects through the members, and actions that the scheduler has queued wait for its
 * `RunAll`.
 */
#pragma once
#include "records/naming/FieldTextRules.h"
#include "settings/DisplaySettings.h"
#include "settings/options/ContentOptions.h"
#include "settings/options/OptionsService.h"
#include "settings/player/PlayerSettings.h"
#include "support/FakeAppServices.h"
#include "support/FakeUiService.h"
#include "support/QueuedScheduler.h"
#include "support/TextContext.h"

namespace game {

/// Content without options, which keeps the state that it is given.
struct FakeContentOptions final : IContentOptions {
    Ref<CodedOption> FindToggleOption(ToggleSetting) override { return {}; }
    Ref<RangedOption> FindLevelOption(WorldLevelOption) override { return {}; }
    Ref<ChoiceListOption> FindChoiceOption(WorldChoiceOption) override { return {}; }
    void SuitComputer() override {}
    Bytes ExportState() const override { return state; }
    void ImportState(const Bytes& stored, std::uint16_t storedVersion) override {
        state = stored;
        version = storedVersion;
    }
    std::int32_t MaxStateLength() const override { return 8; }

    Bytes state;
    // Stays -1 until the first import, which can't be confused with a stored version because those
    // are unsigned.
    int version = -1;
};

/// The services of one run of the program, with its files below `folder`.
struct SettingsRun : TextContext {
    explicit SettingsRun(const std::filesystem::path& folder) : app(New<FakeAppServices>(folder)) {
        Register<IAppServices>(app);
        Register<IActionScheduler>(scheduler);
        Register<IUiService>(ui);
        Register<IContentOptions>(content);
        Register<IFieldTextRules>(New<FieldTextRules>(*this));
        Register<IDisplaySettings>(New<DisplaySettings>(*this, PortraitWarning::On));
        // Created in the body, like `settings`, since a member initialiser would run before the
        // registrations above.
        Register<IOptionsService>(options = New<OptionsService>(*this));
        // One object answers for both interfaces.
        Register<IPlayerSettings, IUnitChoices>(settings = New<PlayerSettings>(*this));
    }
    // Throws std::bad_cast if the option of this kind is not an Entry.
    template <class Entry> Entry& Option(OptionKind kind) { return dynamic_cast<Entry&>(*options->GetOption(kind)); }
    void Switch(OptionKind kind, bool isOn) { Option<BoolEntryBase>(kind).Set(isOn); }

    Ref<FakeAppServices> app;
    Ref<QueuedScheduler> scheduler = New<QueuedScheduler>();
    Ref<FakeUiService> ui = New<FakeUiService>();
    Ref<FakeContentOptions> content = New<FakeContentOptions>();
    Ref<OptionsService> options;
    Ref<PlayerSettings> settings;
};

}
