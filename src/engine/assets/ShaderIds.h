#pragma once
#include <bitset>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A shader uniform's name as a small number. Numbers are dense from 0 and stay the same for the whole process.
/// Conversion from a name takes a lock and a lookup, so code that runs every frame keeps its ids in statics. Thread-safe.
class PropertyId {
public:
    PropertyId(std::string_view name);
    PropertyId(const char* name) : PropertyId(std::string_view(name)) {}
    PropertyId(const std::string& name) : PropertyId(std::string_view(name)) {}

    std::uint32_t Index() const { return index_; }
    const std::string& Name() const;
    auto operator<=>(const PropertyId&) const = default;

private:
    std::uint32_t index_;
};

/// A shader keyword's name as a small number, like `PropertyId`. Throws `InvalidOperationError` beyond `MaxCount` different names.
class KeywordId {
public:
    static constexpr std::size_t MaxCount = 256;

    KeywordId(std::string_view name);
    KeywordId(const char* name) : KeywordId(std::string_view(name)) {}
    KeywordId(const std::string& name) : KeywordId(std::string_view(name)) {}
    /// Returns the keywords whose bits are set.
    static std::vector<KeywordId> AllIn(const std::bitset<MaxCount>& set);

    std::uint32_t Index() const { return index_; }
    const std::string& Name() const;
    auto operator<=>(const KeywordId&) const = default;

private:
    std::uint32_t index_;
};

/// One bit for each `KeywordId::Index`.
using KeywordSet = std::bitset<KeywordId::MaxCount>;

}
