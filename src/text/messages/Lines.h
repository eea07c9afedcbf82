#pragma once
#include "core/texts/IText.h"
#include <vector>

namespace game {

/// Texts on separate lines. Null and empty texts are skipped.
class Lines final : public IText {
public:
    explicit Lines(std::vector<Text> lines) : lines_(std::move(lines)) {}
    template <class... T> static Text Create(T... lines) { return New<Lines>(std::vector<Text>{std::move(lines)...}); }

    std::string GetString() const override;
    bool Equals(const IText& other) const override;

private:
    std::vector<Text> lines_;
};

}
