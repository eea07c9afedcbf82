#pragma once
#include "base/Bytes.h"
#include "core/ServiceContainer.h"
#include "settings/options/OptionEntry.h"
#include "settings/options/OptionKind.h"
#include "settings/options/OptionList.h"

namespace game {

/// The base of the options service's own entries: texts and listing follow from the kind.
template <class Base> class KindedOption : public Base {
public:
    OptionKind Kind() const { return kind_; }
    bool IsListed() const override { return OptionKinds::IsListed(kind_); }
    bool IsListedFor(GameKind game) const override { return OptionKinds::IsListedFor(kind_, game); }

protected:
    explicit KindedOption(OptionKind kind)
        : Base(OptionLabels{OptionKinds::IdOf(kind), std::string(OptionKinds::TitleKeyOf(kind)),
                            std::string(OptionKinds::DescriptionKeyOf(kind))}),
          kind_(kind) {}

private:
    OptionKind kind_;
};

/// An option whose value is stored with its page.
class IStoredOption {
public:
    virtual Bytes SaveValue(ServiceContainer& context) const = 0;
    /// Throws for a block that can't be read, and leaves the value as it was.
    virtual void LoadValue(ServiceContainer& context, const Bytes& block) = 0;
    /// Returns to the value that a new player or game has.
    virtual void Reset() = 0;

protected:
    ~IStoredOption() = default;
};

/// An option that holds its own value, and stores it as one field.
template <class Base> class StoredOption : public KindedOption<Base>, public IStoredOption {
public:
    using Value = typename Base::Value;

    Value Current() const override { return value_; }
    SettingStatus CanSet(const Value&) const override { return SettingStatus::Accepted; }
    Bytes SaveValue(ServiceContainer& context) const override;
    void LoadValue(ServiceContainer& context, const Bytes& block) override;
    void Reset() override { this->Set(default_); }

protected:
    StoredOption(OptionKind kind, Value initial) : KindedOption<Base>(kind), default_(initial), value_(initial) {}
    SettingStatus Apply(const Value& value) override {
        value_ = value;
        return SettingStatus::Accepted;
    }

private:
    Value default_;
    Value value_;
};
extern template class StoredOption<BoolEntryBase>;
extern template class StoredOption<SliderEntryBase>;

class BoolOptionEntry : public StoredOption<BoolEntryBase> {
public:
    explicit BoolOptionEntry(OptionKind kind, bool initial = false) : StoredOption(kind, initial) {}
};

class FloatOptionEntry final : public StoredOption<SliderEntryBase> {
public:
    FloatOptionEntry(OptionKind kind, float initial, FloatRange range) : StoredOption(kind, initial), range_(range) {}
    FloatRange Range() const override { return range_; }

private:
    FloatRange range_;
};

/// An option whose choices and current value are those of an option list.
class ChoiceOptionEntry final : public KindedOption<ChoiceEntryBase> {
public:
    ChoiceOptionEntry(OptionKind kind, std::unique_ptr<IOptionList> list) : KindedOption(kind), list_(std::move(list)) {}

    const Choices& GetChoices() const override { return list_->Items(); }
    Ref<IChoice> Current() const override { return list_->FindCurrent(); }
    /// The choice is examined only when it is set.
    SettingStatus CanSet(const Ref<IChoice>&) const override { return SettingStatus::Accepted; }

private:
    SettingStatus Apply(const Ref<IChoice>& choice) override { return list_->TrySet(choice); }

    std::unique_ptr<IOptionList> list_;
};

/// The buttons of the options screen. The numbers are those of the screens' buttons.
enum class OptionAction : std::uint8_t { About = 29, SupportReport = 30, EndGame = 31, SuitComputer };

/// A row that is only a button.
class ActionOptionEntry final : public KindedOption<IOptionEntry> {
public:
    ActionOptionEntry(ServiceContainer& context, OptionKind kind, OptionAction action)
        : KindedOption(kind), context_(context), action_(action) {}

    OptionAction Action() const { return action_; }
    void Run() const;

private:
    ServiceContainer& context_;
    OptionAction action_;
};

}
