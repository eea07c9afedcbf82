#pragma once
#include <string_view>

namespace game {

/// Makes a `Map` compare its UTF-8 keys character by character, ignoring letter case. Allocates nothing.
struct CaselessKeys {
    using Argument = std::string_view;
    static std::size_t Hash(std::string_view key);
    static bool Equal(std::string_view a, std::string_view b);
};

}
