#pragma once
#include "api/kinds/GameKind.h"
#include "base/Ranges.h"
#include "core/values/TypedValue.h"
#include "settings/options/Choice.h"
#include <functional>

namespace game {

/// The answer to a change of an option. The numbers are fixed.
enum class SettingStatus : std::uint8_t {
    Accepted,
    WrongChoiceType,   ///< the choice belongs to an option of another type
    Refused
};

/// What names an option: its identity and the keys of its two texts.
struct OptionLabels {
    TypedValue identity;
    std::string titleKey;
    std::string descriptionKey{};   ///< empty when there is no description
};

/// A row of the options screen. Its type tells which control it needs: one of the three bases below, or an `ActionOptionEntry`.
class IOptionEntry : public virtual Shared {
public:
    const TypedValue& GetIdentity() const { return labels_.identity; }
    const std::string& TitleKey() const { return labels_.titleKey; }
    const std::string& DescriptionKey() const { return labels_.descriptionKey; }

    /// Whether the row is shown while no game is running.
    virtual bool IsListed() const { return true; }
    virtual bool IsListedFor(GameKind) const { return true; }

protected:
    explicit IOptionEntry(OptionLabels labels) : labels_(std::move(labels)) {}

private:
    OptionLabels labels_;
};

/// An option with a value.
template <class T> class OptionEntry : public IOptionEntry {
public:
    using Value = T;

    virtual T Current() const = 0;
    virtual SettingStatus CanSet(const T& value) const = 0;
    /// Calls `completion` after the value was accepted, and not otherwise.
    SettingStatus Set(const T& value, const std::function<void()>& completion = {}) {
        auto status = CanSet(value);
        if (status == SettingStatus::Accepted) status = Apply(value);
        if (status == SettingStatus::Accepted && completion) completion();
        return status;
    }

protected:
    using IOptionEntry::IOptionEntry;
    /// Only called with a value that `CanSet` accepts.
    virtual SettingStatus Apply(const T& value) = 0;
};

/// An option shown as a switch.
using BoolEntryBase = OptionEntry<bool>;

/// An option shown as a slider.
class SliderEntryBase : public OptionEntry<float> {
public:
    virtual FloatRange Range() const = 0;

protected:
    using OptionEntry::OptionEntry;
};

/// An option shown as a drop-down list. Its current choice is empty when the value in force is not offered.
class ChoiceEntryBase : public OptionEntry<Ref<IChoice>> {
public:
    virtual const Choices& GetChoices() const = 0;

protected:
    using OptionEntry::OptionEntry;
};

}
