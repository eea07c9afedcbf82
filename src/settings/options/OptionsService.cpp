/*
 * Owns the entries of the built-in options, joins them with the content's for the screens, and
 * reads and writes their values page by page. The constructor makes all entries; GetOptions
 * filters them once for each kind of game and keeps the result. Save and Read must agree on which
 * identities are followed by a value, and both leave that decision to StoredOn. Load resets a page
 * before it reads, and the values then pass through each entry's Set, so that entries with an
 * effect on the application or the interface carry it out.
 */
#include "settings/options/OptionsService.h"
#include "api/IUiService.h"
#include "core/IErrorReporter.h"
#include "core/services/IAppServices.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"
#include "records/catalogue/SkipWatch.h"
#include "settings/DisplaySettings.h"
#include "settings/options/ContentOptions.h"

namespace game {
namespace {

constexpr std::uint8_t PageVersion = 0;
constexpr std::int32_t MaxValueLength = 1024;

/// Passes its value on to the application.
class RunInBackgroundOption final : public BoolOptionEntry {
public:
    explicit RunInBackgroundOption(ServiceContainer& context) : BoolOptionEntry(OptionKind::RunInBackground), context_(context) {}

private:
    // Runs for loading and resetting as well as for a click, so the application follows the stored
    // value. The base keeps the value too, which is what Current returns and SaveValue writes.
    SettingStatus Apply(const bool& isOn) override {
        context_.Resolve<IAppServices>().SetRunInBackground(isOn);
        return BoolOptionEntry::Apply(isOn);
    }

    ServiceContainer& context_;
};

class FullScreenOption final : public BoolOptionEntry {
public:
    explicit FullScreenOption(ServiceContainer& context) : BoolOptionEntry(OptionKind::FullScreen), context_(context) {}

    // Asks the display each time, so the answer is right even after a change made by other means.
    // The value held by the base is not used.
    bool Current() const override { return context_.Resolve<IDisplaySettings>().IsFullScreen(); }

private:
    SettingStatus Apply(const bool& isOn) override {
        context_.Resolve<IDisplaySettings>().SetFullScreen(isOn);
        return SettingStatus::Accepted;
    }

    ServiceContainer& context_;
};

/// A switch that is on while a flag of the user interface is off. Resetting its page leaves the flag alone.
class SwitchSetting final : public BoolOptionEntry {
public:
    using Flag = ObservableValue<bool>& (IUiService::*)();
    SwitchSetting(ServiceContainer& context, OptionKind kind, Flag flag) : BoolOptionEntry(kind), context_(context), flag_(flag) {}

    // Inverted, as Apply is: HideWhenIdle is on while KeepsButtonsWhenIdle holds false.
    bool Current() const override { return !GetFlag().Value(); }
    // Only resetting is suppressed. A value found in the loaded bytes still reaches the flag
    // through Set.
    void Reset() override {}

private:
    SettingStatus Apply(const bool& isOn) override {
        GetFlag().Set(!isOn);
        return SettingStatus::Accepted;
    }
    ObservableValue<bool>& GetFlag() const { return (context_.Resolve<IUiService>().*flag_)(); }

    ServiceContainer& context_;
    Flag flag_;
};

}

OptionsService::OptionsService(ServiceContainer& context) : context_(context) {
    using enum OptionKind;
    // MakeOptionList throws for a kind that has no list, so a wrong kind here would make the
    // construction fail.
    auto addChoice = [&](OptionKind kind) { Add(New<ChoiceOptionEntry>(kind, MakeOptionList(context, kind))); };
    for (auto kind : {Language, VolumeUnit, LengthUnit, TemperatureUnit, CarbonateHardnessUnit, GeneralHardnessUnit, SalinityUnit,
                      ConcentrationUnit, LightUnit})
        addChoice(kind);
    Add(New<BoolOptionEntry>(ShowFrameRate));
    Add(New<SwitchSetting>(context, HideWhenIdle, &IUiService::KeepsButtonsWhenIdle));
    Add(New<SwitchSetting>(context, ShowControls, &IUiService::HidesControlHints));
    Add(New<RunInBackgroundOption>(context));
    Add(New<BoolOptionEntry>(StartWatching));
    addChoice(Resolution);
    Add(New<BoolOptionEntry>(GameExtras));
    Add(nothingAges_);
    Add(New<ActionOptionEntry>(context, EndGame, OptionAction::EndGame));
    Add(New<ActionOptionEntry>(context, About, OptionAction::About));
    Add(New<ActionOptionEntry>(context, SupportReport, OptionAction::SupportReport));
    Add(New<FullScreenOption>(context));
    Add(New<ActionOptionEntry>(context, SuitComputer, OptionAction::SuitComputer));
    // Runs Apply of the entries on this page, so the application is told at once not to run in the
    // background. The services which that needs must be resolvable by now.
    Reset(OptionPage::Player);
}

Ref<IOptionEntry> OptionsService::GetOption(OptionKind kind) const {
    auto entry = entries_.TryGetValue(kind);
    return entry ? *entry : nullptr;
}

// Each list is built at its first request and then kept, so the content must have its options by
// that time, and what IsListed and IsListedFor return must not change later. The number of the
// game kind is the index, and one beyond the array makes at() throw. A Relaxed game's list has
// NothingAges, which the other lists lack.
const OptionEntries& OptionsService::GetOptions(std::optional<GameKind> game) {
    auto& list = game ? listsByGame_.at(std::size_t(*game)) : listWithoutGame_;
    if (list) return *list;
    auto entries = ContentEntries();
    for (auto [kind, entry] : entries_) entries.push_back(entry);
    // The content need not have every option.
    std::erase_if(entries, [&](auto& entry) { return !entry || !(game ? entry->IsListedFor(*game) : entry->IsListed()); });
    return list.emplace(std::move(entries));
}

// The order of the codes here is the order on the screen. A code the content doesn't have leaves a
// null in the result, which GetOptions removes. Toggles not named here, such as LightEffects, are
// not listed.
OptionEntries OptionsService::ContentEntries() const {
    auto& content = context_.Resolve<IContentOptions>();
    OptionEntries entries;
    {
        using enum ToggleSetting;
        for (auto toggle :
             {LiveReflections, Tessellation, SmoothEdges, Haze, Bloom, LensDirt, PlantCollisions, MoreFish, SurfaceDetail, DepthOfField})
            entries.push_back(content.FindToggleOption(toggle));
    }
    {
        using enum WorldLevelOption;
        for (auto level : {MasterVolume, MusicVolume, EffectsVolume, AmbientVolume, CameraSpeed})
            entries.push_back(content.FindLevelOption(level));
    }
    using enum WorldChoiceOption;
    for (auto choice : {MusicMode, Shading, VerticalSync}) entries.push_back(content.FindChoiceOption(choice));
    return entries;
}

void OptionsService::ApplyToGame(IGameState& game) {
    if (!IsOn(OptionKind::StartWatching)) return;
    // Goes straight to the application and not through the RunInBackground option, whose stored
    // value therefore stays as the player left it.
    context_.Resolve<IAppServices>().SetRunInBackground(true);
    context_.Resolve<IUiService>().StartWatching(game);
}

// Writes the identity of every entry, but a value only for those stored on this page: on the
// player's page Language is a bare identity, while ShowFrameRate is followed by its block. The
// count covers both sorts. Moving an option to another page in the table thus changes how existing
// bytes are read.
Bytes OptionsService::Save(OptionPage page) const {
    DataWriter writer(context_);
    writer.Fields(PageVersion, std::int32_t(entries_.Count()));
    for (auto [kind, entry] : entries_) {
        writer.Fields(entry->GetIdentity());
        if (auto stored = StoredOn(page, kind)) writer.WriteBytes(stored->SaveValue(context_));
    }
    return writer.Finish();
}

void OptionsService::Load(const Bytes& bytes, OptionPage page) {
    // An option that the bytes lack must not keep the value of the game before.
    Reset(page);
    if (bytes.empty()) return;
    try {
        Read(bytes, page);
    } catch (...) {
        context_.Resolve<IErrorReporter>().Report(typeid(*this), std::current_exception());
        SkipWatch::NoteSkip();
        // Reading may have set some options before it failed, so the page is reset again rather
        // than left half loaded.
        Reset(page);
    }
}

void OptionsService::Read(const Bytes& bytes, OptionPage page) {
    DataReader reader(context_, bytes);
    reader.ReadByte();   // every version has the same layout
    // A count of zero or less reads nothing.
    for (auto count = reader.ReadInt(); count > 0; --count) {
        auto kind = OptionKinds::KindOf(TypedValue::Parse(reader.ReadString()));
        if (!kind) SkipWatch::NoteSkip();
        auto stored = kind ? StoredOn(page, *kind) : nullptr;
        // An entry of another page was written without a block, so there is nothing to step over.
        if (!stored) continue;
        // The whole block is taken before it is interpreted, so the reader already stands at the
        // next identity if LoadValue throws.
        auto block = reader.ReadBytes(MaxValueLength);
        RestoreOrSkip(context_, typeid(*stored), [&] { stored->LoadValue(context_, block); });
    }
}

void OptionsService::Reset(OptionPage page) {
    for (auto [kind, entry] : entries_) {
        if (auto stored = StoredOn(page, kind)) stored->Reset();
    }
}

// Returns null when the option belongs to another page, has no entry or is not a stored one.
// FullScreen could be stored by its type, but its page is Unstored, so saving either page passes
// it by. The pointer owns nothing; it stays valid because entries_ holds the entry.
IStoredOption* OptionsService::StoredOn(OptionPage page, OptionKind kind) const {
    return OptionKinds::PageOf(kind) == page ? dynamic_cast<IStoredOption*>(GetOption(kind).Get()) : nullptr;
}

}
