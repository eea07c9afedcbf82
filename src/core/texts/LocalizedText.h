#pragma once
#include "core/texts/TextParam.h"
#include <vector>

namespace game {

/// A key of the text catalogue with its parameters, translated each time it is shown.
class LocalizedText final : public IText {
public:
    LocalizedText(std::string_view key, ServiceContainer& context, std::vector<TextParam> arguments = {})
        : context_(context), key_(key), arguments_(std::move(arguments)) {}
    /// Creates a message. The parameters are given in the order of their placeholders.
    template <class... P> static Text Create(std::string_view key, ServiceContainer& context, P... parameters) {
        return New<LocalizedText>(key, context, std::vector<TextParam>{std::move(parameters)...});
    }
    ServiceContainer& Context() const { return context_; }
    std::string GetString() const override;
    bool Equals(const IText& other) const override;

private:
    ServiceContainer& context_;
    std::string key_;
    std::vector<TextParam> arguments_;
};

}
