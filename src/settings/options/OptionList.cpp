/*
 * Makes the lists of choices for the language, the resolution and the units. One template does the
 * work for all of them, and a set of four or five functions tells it how to fetch the values,
 * label them, and read or change the value in force. The lists keep no setting themselves: each
 * call resolves the service that does, so a change made elsewhere shows up at the next
 * FindCurrent. The functions hold a reference to the container, which must therefore outlive the
 * lists.
 */
#include "settings/options/OptionList.h"
#include "base/EnumName.h"
#include "settings/DisplaySettings.h"
#include "settings/player/IPlayerSettings.h"
#include "text/language/LanguageSettings.h"
#include "text/measures/Unit.h"
#include "text/messages/GameMessages.h"
#include <numeric>

namespace game {
namespace {

template <class T> struct ListFacts {
    std::function<std::vector<T>()> values;
    std::function<Text(const T&)> label;
    std::function<T()> get;
    std::function<void(const T&)> set;
    /// Optional. When the value in force is not offered, the last value that resembles it counts as current.
    std::function<bool(const T&, const T&)> resembles{};
};

template <class T> class OptionList final : public IOptionList {
public:
    explicit OptionList(ListFacts<T> facts) : facts_(std::move(facts)) {}

    // Fetches the values on each call, but makes new choices only when they differ from those of
    // the last call. Until then callers get the same objects, and can compare references. The
    // returned reference is to the member itself, so its contents change with a later rebuild.
    const Choices& Items() const override {
        auto values = facts_.values();
        if (values == values_) return items_;
        values_ = std::move(values);
        items_.clear();
        for (auto& value : values_) items_.push_back(New<Choice<T>>(value, facts_.label(value)));
        return items_;
    }
    // An exact match ends the search at once, wherever it stands. Otherwise the whole list is
    // tried for resemblance: if the second and the fourth item both resemble the current value,
    // the fourth is returned. Without a resembles function the result is then null.
    Ref<IChoice> FindCurrent() const override {
        auto current = facts_.get();
        Ref<IChoice> similar;
        for (auto& item : Items()) {
            auto& value = Choice<T>::From(item)->Value();
            if (value == current) return item;
            if (facts_.resembles && facts_.resembles(value, current)) similar = item;
        }
        return similar;
    }
    SettingStatus TrySet(const Ref<IChoice>& choice) override {
        // From returns null for an empty reference too, so that is also answered with
        // WrongChoiceType. The value is not looked up in the items: a choice kept from before a
        // rebuild can still be set.
        auto typed = Choice<T>::From(choice);
        if (!typed) return SettingStatus::WrongChoiceType;
        facts_.set(typed->Value());
        return SettingStatus::Accepted;
    }

private:
    ListFacts<T> facts_;
    mutable std::vector<T> values_;   ///< of the items
    mutable Choices items_;
};

template <class T> std::unique_ptr<IOptionList> ListOf(ListFacts<T> facts) { return std::make_unique<OptionList<T>>(std::move(facts)); }

/// The units of a family are numbered from 0 without gaps.
template <class E> std::vector<E> AllUnits() {
    std::vector<E> units;
    // Counts up until a code has no name. With names for 0, 1 and 2 the result has three units; a
    // gap at 1 would end it after the first.
    for (int code = 0; !EnumName(E(code)).empty(); ++code) units.push_back(E(code));
    return units;
}

template <class E> Unit PlainUnit(E code) { return Unit(code); }

// The member pointer selects which unit of the player's settings the list reads and writes. The
// unitOf function makes the Unit for the label: the two hardness lists pass their own, and the
// others construct it directly from the code.
template <class E>
std::unique_ptr<IOptionList> UnitList(ServiceContainer& context, E UnitChoices::*field, Unit (*unitOf)(E) = PlainUnit<E>) {
    auto set = [&context, field](E code) {
        auto& settings = context.Resolve<IPlayerSettings>();
        // Works on a copy of all the units and hands it back whole, so the other families keep
        // their choice.
        auto units = settings.Units();
        units.*field = code;
        settings.SetUnits(units);
    };
    return ListOf<E>({
        .values = AllUnits<E>,
        .label = [&context, unitOf](E code) { return unitOf(code).Name(1, UnitForm::Word, context); },
        .get = [&context, field] { return context.Resolve<IPlayerSettings>().Units().*field; },
        .set = set,
    });
}

std::unique_ptr<IOptionList> LanguageList(ServiceContainer& context) {
    auto all = [] {
        std::vector<Language> languages(Languages.size());
        // Numbers the languages from 0, so their codes must run without gaps up to the size of
        // Languages.
        std::iota(languages.begin(), languages.end(), Language(0));
        return languages;
    };
    return ListOf<Language>({
        .values = all,
        .label = [&context](Language language) { return LanguageName(language, context); },
        .get = [&context] { return context.Resolve<IPlayerSettings>().GetLanguage(); },
        .set = [&context](Language language) { context.Resolve<IPlayerSettings>().SetLanguage(language); },
    });
}

/// Returns the display's resolutions, and the size of the window among them.
std::vector<engine::Resolution> ResolutionsWithWindow(const IDisplaySettings& display) {
    auto resolutions = display.GetResolutions(CurrentMode::Omitted);
    const auto window = display.GetCurrentResolution();
    // A listed resolution of the window's size is enough, even if it is not equal in other
    // respects; FindCurrent then finds it through resembles.
    if (std::ranges::any_of(resolutions, [&](auto& listed) { return HaveSameSize(listed, window); })) return resolutions;
    auto isLarger = [&](auto& listed) { return std::pair(listed.width, listed.height) > std::pair(window.width, window.height); };
    // Goes before the first larger resolution, comparing widths and then heights: a window of 1600
    // by 900 lands between 1280 by 720 and 1920 by 1080. If none is larger, it goes to the end.
    // The result is in order only if the display's list ascends.
    resolutions.insert(std::ranges::find_if(resolutions, isLarger), window);
    return resolutions;
}

std::unique_ptr<IOptionList> ResolutionList(ServiceContainer& context) {
    using engine::Resolution;
    return ListOf<Resolution>({
        .values = [&context] { return ResolutionsWithWindow(context.Resolve<IDisplaySettings>()); },
        .label = [&context](const Resolution& resolution) { return ResolutionText(resolution, context); },
        .get = [&context] { return context.Resolve<IDisplaySettings>().GetCurrentResolution(); },
        .set = [&context](const Resolution& resolution) { context.Resolve<IDisplaySettings>().ApplyResolution(resolution); },
        .resembles = HaveSameSize,
    });
}

}

// A kind added here also has to be added as a choice in the constructor of OptionsService before a
// screen can show it.
std::unique_ptr<IOptionList> MakeOptionList(ServiceContainer& context, OptionKind kind) {
    switch (kind) {
        case OptionKind::Language: return LanguageList(context);
        case OptionKind::Resolution: return ResolutionList(context);
        case OptionKind::VolumeUnit: return UnitList(context, &UnitChoices::volume);
        case OptionKind::LengthUnit: return UnitList(context, &UnitChoices::length);
        case OptionKind::TemperatureUnit: return UnitList(context, &UnitChoices::temperature);
        case OptionKind::CarbonateHardnessUnit: return UnitList(context, &UnitChoices::carbonateHardness, Unit::CarbonateHardness);
        case OptionKind::GeneralHardnessUnit: return UnitList(context, &UnitChoices::generalHardness, Unit::GeneralHardness);
        case OptionKind::SalinityUnit: return UnitList(context, &UnitChoices::salinity);
        case OptionKind::ConcentrationUnit: return UnitList(context, &UnitChoices::concentration);
        case OptionKind::LightUnit: return UnitList(context, &UnitChoices::light);
        default: throw ArgumentError("This option has no list of choices.");
    }
}

}
