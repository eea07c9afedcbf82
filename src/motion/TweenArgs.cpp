/*
 * Implements the table of named values that describes a tween. `MakeArgs` builds it from a flat
 * list, and `CleanArgs` turns it into a form with lower-case keys and with `float` in place of
 * `int` and `double`.
 */
#include "motion/TweenArgs.h"
#include "base/Errors.h"
#include "engine/system/Debug.h"
#include "motion/TweenText.h"

namespace game {

bool TweenArg::operator==(const TweenArg& other) const {
    // The types are compared first because `areEqual_` casts both sides to the type of this value
    // and would throw on another. Two empty values are equal; they have no `areEqual_` to call.
    return value_.type() == other.value_.type() && (!value_.has_value() || areEqual_(*this, other));
}

void TweenArg::ThrowWrongType() { throw CastError("A tween's argument has the wrong type."); }

const TweenArg* TweenArgs::Find(std::string_view key) const {
    auto entry = entries_.find(key);
    return entry == entries_.end() ? nullptr : &entry->second;
}

const TweenArg& TweenArgs::At(std::string_view key) const {
    if (auto value = Find(key)) return *value;
    throw KeyNotFoundError("A tween lacks the argument " + std::string(key) + ".");
}

void TweenArgs::Add(std::string_view key, TweenArg value) {
    if (Contains(key)) throw DuplicateKeyError("A tween has the argument " + std::string(key) + " twice.");
    Set(key, std::move(value));
}

TweenArg& TweenArgs::Set(std::string_view key, TweenArg value) {
    // Overwriting keeps the map node, so pointers to the entry stay valid and see the new value.
    return entries_.insert_or_assign(std::string(key), std::move(value)).first->second;
}

void TweenArgs::Remove(std::string_view key) { entries_.erase(std::string(key)); }

void TweenArgs::ConvertNumbers() {
    for (auto& [key, value] : entries_) {
        if (auto whole = value.Find<int>()) value = float(*whole);
        else if (auto wide = value.Find<double>()) value = float(*wide);
    }
}

Ref<TweenArgs> MakeArgs(std::initializer_list<TweenArg> list) {
    if (list.size() % 2 != 0) {
        engine::Debug::LogError(TweenText::OddArgsMessage);
        return {};
    }
    auto args = New<TweenArgs>();
    // Throws `CastError` if a key isn't a text, and `DuplicateKeyError` if it comes twice.
    for (auto pair = list.begin(); pair != list.end(); pair += 2) args->Add(pair[0].As<std::string>(), pair[1]);
    return args;
}

Ref<TweenArgs> CleanArgs(TweenArgs& args) {
    args.ConvertNumbers();
    auto clean = New<TweenArgs>();
    // Keys that differ only in case, such as "Time" and "time", collide here and throw
    // `DuplicateKeyError`. The numbers in `args` are converted by then.
    for (auto& [key, value] : args.GetEntries()) clean->Add(LowerCased(key), value);
    return clean;
}

std::string LowerCased(std::string_view word) {
    std::string lower(word);
    for (auto& letter : lower)
        if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
    return lower;
}

}
