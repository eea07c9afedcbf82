#pragma once
#include "core/texts/PlainText.h"
#include <algorithm>
#include <vector>

namespace game {

/// The title of a help video, and the texts that go with it, each with a number.
class VideoDescription {
public:
    VideoDescription(Text title, std::vector<float> values, std::vector<Text> texts)
        : title_(std::move(title)), values_(std::move(values)), texts_(std::move(texts)) {}
    /// The one text has the number 0.
    VideoDescription(Text title, Text text) : VideoDescription(std::move(title), {0.0f}, {std::move(text)}) {}

    const Text& Title() const { return title_; }
    /// Counts only the texts that have a number.
    std::size_t Count() const { return std::min(values_.size(), texts_.size()); }
    /// From Count on, these return the empty text and 0.
    const Text& GetText(std::size_t index) const { return index < Count() ? texts_[index] : PlainText::Empty(); }
    float GetValue(std::size_t index) const { return index < Count() ? values_[index] : 0; }

    const std::vector<float>& Values() const { return values_; }
    const std::vector<Text>& Texts() const { return texts_; }

private:
    Text title_;
    std::vector<float> values_;
    std::vector<Text> texts_;
};

}
