#pragma once
#include "api/IUnitChoices.h"
#include "core/ServiceContainer.h"
#include "core/texts/ITextService.h"

namespace game {

/// What the speakers of a language are used to: what players start with.
UnitChoices UsualUnits(Language language);

/// The usual units of the current language, for players who chose none.
class LanguageUnits final : public IUnitChoices {
public:
    explicit LanguageUnits(ServiceContainer& context) : context_(context) {}
    UnitChoices Units() const override { return UsualUnits(context_.Resolve<ILanguageSettings>().CurrentLanguage()); }

private:
    ServiceContainer& context_;
};

}
