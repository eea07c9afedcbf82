#pragma once
#include "support/LanguageUnits.h"
#include "support/TextContext.h"
#include <fstream>
#include <gtest/gtest.h>

namespace game {

/// A text service that fails the test when a key has no English row, or when its row does not show a parameter.
/// Units are exempt: their parameter only selects the plural form.
class RowChecker final : public ITextService {
public:
    explicit RowChecker(ServiceContainer& context) : context_(context) {}
    std::string Translate(std::string_view key, std::span<const TextParam> arguments) override {
        auto row = english_.Find(key);
        if (!row) ADD_FAILURE() << "There is no row for " << key;
        auto isUnit = key.starts_with("Unit.");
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
    TextTable english_{ReadRows(), "en"};
    Event<Language> languageChanged_;
};

/// A context whose `Check` verifies a text that was made with it, and the texts among its parameters.
struct TextChecker : TextContext {
    TextChecker() {
        Register<ITextService>(New<RowChecker>(*this));
        Register<IUnitChoices>(New<LanguageUnits>(*this));
    }
    void Check(const Text& text) { text->GetString(); }
    void Check(std::string_view key) { Resolve<ITextService>().Translate(key); }
};

}
