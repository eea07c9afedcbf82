#pragma once
#include "engine/assets/ShaderIds.h"
#include "engine/assets/Texture.h"
#include "engine/math/Color.h"
#include "engine/math/Matrix4x4.h"
#include <span>
#include <vector>

namespace engine {

/// Uniform values and keywords: those of a material, a shader's defaults, the globals, or what a camera adds to a draw.
/// Integers and colours are stored as floats. Setting a property again with no more numbers than before doesn't allocate.
class ShaderValues {
public:
    struct Value {
        PropertyId id;
        std::vector<float> numbers;   ///< matrices row by row
        Ref<Texture> texture;         ///< an empty or destroyed texture samples as white
    };

    void SetFloat(PropertyId id, float value);
    void SetInt(PropertyId id, int value);
    void SetVector(PropertyId id, const Vector4& value);
    void SetColor(PropertyId id, const Color& value);
    void SetMatrix(PropertyId id, const Matrix4x4& value);
    void SetFloatArray(PropertyId id, std::span<const float> values);
    void SetVectorArray(PropertyId id, std::span<const Vector4> values);
    void SetTexture(PropertyId id, const Ref<Texture>& texture);

    /// Returns null for a property that was never set. The pointer is valid until another property is added.
    const Value* Find(PropertyId id) const;
    /// These return zeros, or an empty reference, for a property that was never set.
    float GetFloat(PropertyId id) const;
    int GetInt(PropertyId id) const;
    Vector4 GetVector(PropertyId id) const;
    Color GetColor(PropertyId id) const;
    Ref<Texture> GetTexture(PropertyId id) const;

    void SetKeyword(KeywordId keyword, bool enabled) { keywords_[keyword.Index()] = enabled; }
    void EnableKeyword(KeywordId keyword) { SetKeyword(keyword, true); }
    void DisableKeyword(KeywordId keyword) { SetKeyword(keyword, false); }
    bool IsKeywordEnabled(KeywordId keyword) const { return keywords_[keyword.Index()]; }
    const KeywordSet& Keywords() const { return keywords_; }

protected:
    /// Copies the values of the properties that are not set here yet.
    void AddMissing(const ShaderValues& other);

private:
    Value& FindOrAdd(PropertyId id);
    template <class T> void SetNumbers(PropertyId id, std::span<const T> values);
    template <class T> T GetNumbers(PropertyId id) const;

    std::vector<Value> values_;   ///< sorted by id
    KeywordSet keywords_;
};

}
