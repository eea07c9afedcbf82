/*
 * Keeps uniform values in one vector sorted by property number, which getters and setters search
 * by halving. Numbers of every type pass through `SetNumbers` and `GetNumbers` as plain floats, so
 * a value may be written as one type and read as another. Adding a property can move the others,
 * which invalidates earlier pointers and references to them.
 */
#include "engine/assets/ShaderValues.h"
#include "base/Numbers.h"
#include <algorithm>
#include <array>
#include <bit>
#include <cstring>

namespace engine {

static bool IsBefore(const ShaderValues::Value& value, PropertyId id) { return value.id.Index() < id.Index(); }

const ShaderValues::Value* ShaderValues::Find(PropertyId id) const {
    auto found = std::lower_bound(values_.begin(), values_.end(), id, IsBefore);
    return found != values_.end() && found->id == id ? &*found : nullptr;
}

// Inserts at the place that the search found, which keeps the order that `lower_bound` relies on.
// A new value has no numbers and no texture.
ShaderValues::Value& ShaderValues::FindOrAdd(PropertyId id) {
    auto found = std::lower_bound(values_.begin(), values_.end(), id, IsBefore);
    return found != values_.end() && found->id == id ? *found : *values_.insert(found, {.id = id});
}

// A property that is set here is skipped as a whole, so one with only a texture doesn't receive
// the other's numbers. Keywords are not merged.
void ShaderValues::AddMissing(const ShaderValues& other) {
    for (auto& value : other.values_)
        if (!Find(value.id)) FindOrAdd(value.id) = value;
}

// Vectors, colours and matrices consist of floats and nothing else.
static_assert(sizeof(Vector4) == 4 * sizeof(float) && sizeof(Color) == 4 * sizeof(float) && sizeof(Matrix4x4) == 16 * sizeof(float));

template <class T> void ShaderValues::SetNumbers(PropertyId id, std::span<const T> values) {
    auto& numbers = FindOrAdd(id).numbers;
    numbers.resize(values.size_bytes() / sizeof(float));
    // The span may view this property's own numbers, so the ranges can overlap. An empty span may
    // hold a null pointer, which must not reach `memmove`.
    if (!values.empty()) std::memmove(numbers.data(), values.data(), values.size_bytes());
}

// Missing numbers read as zero and surplus ones are ignored: after `SetFloat(id, 2)`, `GetVector`
// returns 2 followed by three zeros.
template <class T> T ShaderValues::GetNumbers(PropertyId id) const {
    std::array<float, sizeof(T) / sizeof(float)> numbers{};
    if (auto value = Find(id)) std::copy_n(value->numbers.begin(), std::min(numbers.size(), value->numbers.size()), numbers.begin());
    return std::bit_cast<T>(numbers);
}

void ShaderValues::SetFloat(PropertyId id, float value) { SetNumbers<float>(id, {&value, 1}); }
// A float holds integers exactly up to 16777216; 16777217 is stored as 16777216.
void ShaderValues::SetInt(PropertyId id, int value) { SetFloat(id, float(value)); }
void ShaderValues::SetVector(PropertyId id, const Vector4& value) { SetNumbers<Vector4>(id, {&value, 1}); }
void ShaderValues::SetColor(PropertyId id, const Color& value) { SetNumbers<Color>(id, {&value, 1}); }
void ShaderValues::SetMatrix(PropertyId id, const Matrix4x4& value) { SetNumbers<Matrix4x4>(id, {&value, 1}); }
void ShaderValues::SetFloatArray(PropertyId id, std::span<const float> values) { SetNumbers(id, values); }
void ShaderValues::SetVectorArray(PropertyId id, std::span<const Vector4> values) { SetNumbers(id, values); }

void ShaderValues::SetTexture(PropertyId id, const Ref<Texture>& texture) {
    auto kept = texture;   // the argument may be one of the values, which adding a property moves
    FindOrAdd(id).texture = std::move(kept);
}

float ShaderValues::GetFloat(PropertyId id) const { return GetNumbers<float>(id); }
int ShaderValues::GetInt(PropertyId id) const { return game::ToInteger<int>(GetFloat(id)); }
Vector4 ShaderValues::GetVector(PropertyId id) const { return GetNumbers<Vector4>(id); }
Color ShaderValues::GetColor(PropertyId id) const { return GetNumbers<Color>(id); }

Ref<Texture> ShaderValues::GetTexture(PropertyId id) const {
    auto value = Find(id);
    return value ? value->texture : nullptr;
}

}
