#pragma once
#include "base/Ref.h"
#include <any>
#include <concepts>
#include <map>
#include <string>
#include <string_view>

namespace game {

/// A value in a tween's table: anything that can be copied and compared. Texts are kept as `std::string`.
class TweenArg {
public:
    TweenArg() = default;
    template <class T>
        requires(!std::same_as<T, TweenArg>)
    TweenArg(T value) {
        if constexpr (std::convertible_to<T, std::string_view>) Hold(std::string(value));
        else Hold(std::move(value));
    }

    /// Returns null unless the value has exactly this type.
    template <class T> const T* Find() const { return std::any_cast<T>(&value_); }
    template <class T> T* Find() { return std::any_cast<T>(&value_); }
    /// Throws `CastError` for a value of another type.
    template <class T> const T& As() const {
        if (auto value = Find<T>()) return *value;
        ThrowWrongType();
    }
    const std::any& Any() const { return value_; }
    bool operator==(const TweenArg& other) const;

private:
    template <class T> void Hold(T value) {
        value_ = std::move(value);
        areEqual_ = [](const TweenArg& a, const TweenArg& b) -> bool { return a.As<T>() == b.As<T>(); };
    }
    [[noreturn]] static void ThrowWrongType();

    std::any value_;
    bool (*areEqual_)(const TweenArg&, const TweenArg&) = nullptr;
};

/// The table that describes a tween, with the keys of `TweenText`. An entry stays at its address until it is removed.
class TweenArgs final : public virtual Shared {
public:
    using Entries = std::map<std::string, TweenArg, std::less<>>;

    explicit TweenArgs(Entries entries = {}) : entries_(std::move(entries)) {}

    const Entries& GetEntries() const { return entries_; }
    bool Contains(std::string_view key) const { return entries_.contains(key); }
    /// Returns null when the key is absent.
    const TweenArg* Find(std::string_view key) const;
    /// Throws `KeyNotFoundError` when the key is absent.
    const TweenArg& At(std::string_view key) const;
    /// Returns the fallback when the key is absent. Throws `CastError` for a value of another type.
    template <class T> T GetOr(std::string_view key, T fallback) const {
        auto value = Find(key);
        return value ? value->As<T>() : fallback;
    }

    /// Throws `DuplicateKeyError` when the key is present.
    void Add(std::string_view key, TweenArg value);
    TweenArg& Set(std::string_view key, TweenArg value);
    void Remove(std::string_view key);
    /// Replaces each `int` and `double` by a `float`.
    void ConvertNumbers();

private:
    Entries entries_;
};

/// Makes a table of key, value, key, value and so on. Logs an error and returns an empty reference when the last key has no value.
Ref<TweenArgs> MakeArgs(std::initializer_list<TweenArg> list);
/// Converts the numbers in `args` itself, and returns a copy with lower-case keys.
Ref<TweenArgs> CleanArgs(TweenArgs& args);
/// Lowers the ASCII letters.
std::string LowerCased(std::string_view word);

}
