#pragma once
#include "engine/assets/ShaderValues.h"
#include <functional>
#include <map>

namespace engine {

/// The queues in which a camera draws, lowest first.
namespace RenderQueue {
inline constexpr int Sky = 1000;
inline constexpr int Solid = 2000;
inline constexpr int CutOut = 2450;
inline constexpr int LastOpaque = 2500;   ///< later queues are drawn from far to near
inline constexpr int Transparent = 3000;
inline constexpr int Gizmo = 4000;
}

/// A parsed shader file. Everything here works without a context; the device compiles a variant when it is first drawn.
/// A shader doesn't belong to a world, so the game may keep it in a static table.
class Shader : public DeviceAsset {
public:
    struct Pass {
        int number = 0;   ///< numbers may leave gaps
        std::string name;
        KeywordSet keywords;   ///< those that make variants of this pass
    };

    /// Returns the shader of `<topic>/<Name>.shader` in the shader folder for the name `<topic>/<Name>`, or an empty reference.
    /// A file is parsed once. Throws `DataFormatException`, with file and line, for a malformed one.
    static Ref<Shader> Find(std::string_view name);
    /// Parses a shader from text, as tests do. Includes come from the shader folder.
    static Ref<Shader> Parse(std::string name, std::string_view text);

    /// In the order of their numbers.
    const std::vector<Pass>& Passes() const { return passes_; }
    /// These return null when there is no such pass.
    const Pass* FindPass(int number) const;
    const Pass* FindPass(std::string_view name) const;
    int Queue() const { return queue_; }
    /// Returns the value of a `@tag`, or an empty text.
    std::string_view Tag(std::string_view tag) const;
    /// The `@property` lines.
    const ShaderValues& Defaults() const { return defaults_; }
    /// Whether the file or an include mentions the uniform. A camera asks before it copies the scene's depth or colour.
    bool Uses(PropertyId id) const;
    /// Whether the device has the stages that the passes need.
    bool IsSupported() const;

    static PropertyId PropertyToID(std::string_view name) { return name; }
    /// The current world's global values and keywords; the functions below are short for it.
    static ShaderValues& Globals();
    static void SetGlobalFloat(PropertyId id, float value) { Globals().SetFloat(id, value); }
    static void SetGlobalVector(PropertyId id, const Vector4& value) { Globals().SetVector(id, value); }
    static void SetGlobalColor(PropertyId id, const Color& value) { Globals().SetColor(id, value); }
    static void SetGlobalMatrix(PropertyId id, const Matrix4x4& value) { Globals().SetMatrix(id, value); }
    static void SetGlobalFloatArray(PropertyId id, std::span<const float> values) { Globals().SetFloatArray(id, values); }
    static void SetGlobalVectorArray(PropertyId id, std::span<const Vector4> values) { Globals().SetVectorArray(id, values); }
    static void SetGlobalTexture(PropertyId id, const Ref<Texture>& texture) { Globals().SetTexture(id, texture); }
    static void EnableKeyword(KeywordId keyword) { Globals().EnableKeyword(keyword); }
    static void DisableKeyword(KeywordId keyword) { Globals().DisableKeyword(keyword); }
    static bool IsKeywordEnabled(KeywordId keyword) { return Globals().IsKeywordEnabled(keyword); }

private:
    std::vector<Pass> passes_;
    std::map<std::string, std::string, std::less<>> tags_;
    ShaderValues defaults_;
    int queue_ = RenderQueue::Solid;
};

}
