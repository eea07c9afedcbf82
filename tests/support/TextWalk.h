#pragma once
#include "support/TextContext.h"
#include "text/TextCatalog.h"
#include "text/language/LanguageUnits.h"
#include <fstream>
#include <gtest/gtest.h>

namespace game {

/// Looks up the English row of whatever is shown, and what its parameters show: the row is there and leaves none of them out.
/// Units are let off: they get their number to choose a form by it.
class RowChecker final : public ITextService {
public:
    explicit RowChecker(ServiceContainer& context) : context_(context) {}
    std::string Translate(std::string_view key, std::span<const TextParam> arguments) override {
        auto row = english_.Find(key);
        if (!row) ADD_FAILURE() << "There is no row for " << key;
        auto isUnit = key.starts_with("Unit.") || key == TextCatalog::StaticKey289;
        for (std::size_t i = 0; row && i < arguments.size(); ++i) {
            if (arguments[i].ToText(context_).empty() || isUnit) continue;
            EXPECT_NE(row->find("{" + std::to_string(i) + "}"), row->npos) << key << " leaves out parameter " << i;
        }
        return std::string(key);
    }
    Event<Language>& LanguageChanged() override { return languageChanged_; }

private:
    static std::string ReadRows() {
        std::ifstream file("assets/texts/en.txt", std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }
    ServiceContainer& context_;
    TextTable english_{ReadRows()};
    Event<Language> languageChanged_;
};

/// Make texts with this context and show them.
struct TextWalk : TextContext {
    TextWalk() {
        Register<ITextService>(New<RowChecker>(*this));
        Register<IUnitChoices>(New<LanguageUnits>(*this));
    }
    void Look(const Text& text) { text->GetString(); }
    void Look(std::string_view key) { Resolve<ITextService>().Translate(key); }
};

}
