#pragma once
#include "api/IUnitChoices.h"
#include "core/ServiceContainer.h"
#include "text/language/UsualUnits.h"

namespace game {

/// Always has the usual units of the current language.
class LanguageUnits final : public IUnitChoices {
public:
    explicit LanguageUnits(ServiceContainer& context) : context_(context) {}
    UnitChoices Units() const override { return UsualUnits(context_.Resolve<ILanguageSettings>().CurrentLanguage()); }

private:
    ServiceContainer& context_;
};

}
