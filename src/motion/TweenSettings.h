#pragma once
#include "motion/TweenArgs.h"
#include "motion/TweenDefaults.h"

namespace game {

/// The entries of a table that every kind of tween has.
struct TweenSettings {
    /// A choice may be given as its enumeration, its number or its name in any case; an unknown one warns and takes the default.
    /// Throws `CastError` for a value of the wrong type.
    explicit TweenSettings(const TweenArgs& args);

    std::string kind;
    std::string method;   ///< empty for a kind without methods
    std::string name;
    float time;
    float delay;
    TweenColourProperty colourProperty;
    TweenLoopType loop;
    EaseCurve ease;
    TweenSpace space;
    bool isLocal;
    bool realTime;
};

/// The name under which materials know the colour.
std::string_view NameOf(TweenColourProperty property);

}
