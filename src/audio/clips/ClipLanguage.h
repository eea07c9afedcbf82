#pragma once
#include <cstdint>

namespace game {

/// A language in which resource clips may be recorded. Its name is that of its resource folder, and is stored in the preferences.
enum class ClipLanguage : std::uint8_t {
    Chinese,
    Czech,
    Dutch,
    English,
    French,
    German,
    Italian,
    Japanese,
    Korean,
    Polish,
    Portuguese,
    Russian,
    Spanish,
    Turkish,
    Ukrainian,
    Unknown = 43,
};

/// Where the manager takes the language of clips from.
enum class ClipLanguageMode : std::uint8_t { System, Fixed, Saved };

}
