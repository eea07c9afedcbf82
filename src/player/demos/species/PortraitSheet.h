#pragma once
#include "engine/assets/Texture2D.h"
#include <filesystem>

namespace game {

/// A picture of deep water, onto which portraits are laid.
class PortraitSheet {
public:
    PortraitSheet(int width, int height);

    /// The centre counts in pixels from the upper left corner. What would lie beyond the sheet is cut off.
    void Add(const engine::Texture2D& portrait, const engine::Vector2& centre);
    void Write(const std::filesystem::path& path) const;

private:
    int width_;
    int height_;
    std::vector<engine::Color> pixels_;   ///< from the lowest row upwards
};

}
