#pragma once
#include "core/ServiceContainer.h"
#include "settings/options/OptionEntry.h"
#include "settings/options/OptionKind.h"
#include <memory>

namespace game {

/// The choices of one option, and the way to the service that keeps its value.
class IOptionList {
public:
    virtual ~IOptionList() = default;

    /// The same until there are others to choose from, as when the window gets a new size.
    virtual const Choices& Items() const = 0;
    /// Returns null when the value in force is not among the items.
    virtual Ref<IChoice> FindCurrent() const = 0;
    virtual SettingStatus TrySet(const Ref<IChoice>& choice) = 0;
};

/// Returns the list of the language, the resolution or a unit. Throws `ArgumentError` for any other kind.
std::unique_ptr<IOptionList> MakeOptionList(ServiceContainer& context, OptionKind kind);

}
