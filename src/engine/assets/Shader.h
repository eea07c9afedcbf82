#pragma once
#include "engine/assets/ShaderFile.h"

namespace engine {

/// A parsed shader file. Everything here works without a context; the device compiles a variant when it is first drawn.
/// A shader doesn't belong to a world, so the game may keep it in a static table.
class Shader : public DeviceAsset {
public:
    using Pass = ShaderPass;

    explicit Shader(ShaderFile file) : file_(std::move(file)) {}

    /// Returns the shader of `<topic>/<Name>.shader` in the shader folder for the name `<topic>/<Name>`, or an empty reference.
    /// A file is parsed once. Throws `DataFormatException`, with file and line, for a malformed one.
    static Ref<Shader> Find(std::string_view name);
    /// Parses a shader from text, as tests do. Includes come from the shader folder.
    static Ref<Shader> Parse(std::string name, std::string_view text);
    /// `shaders` in the game's assets.
    static std::filesystem::path Folder();

    /// In the order of their numbers.
    const std::vector<Pass>& Passes() const { return file_.passes; }
    /// These return null when there is no such pass.
    const Pass* FindPass(int number) const;
    const Pass* FindPass(std::string_view name) const;
    int Queue() const { return file_.queue; }
    /// Returns the value of a `@tag`, or an empty text.
    std::string_view Tag(std::string_view tag) const;
    /// The `@property` lines.
    const ShaderValues& Defaults() const { return file_.defaults; }
    /// Whether the file or an include declares the uniform. A camera asks before it copies the scene's depth or colour.
    bool Uses(PropertyId id) const;
    /// Whether the device has the stages that the passes need. OpenGL 4.5, without which no device opens, has them all.
    bool IsSupported() const { return true; }
    const ShaderFile& File() const { return file_; }

    static PropertyId PropertyToID(std::string_view name) { return name; }
    /// The current world's global values and keywords; the functions below are short for it.
    static ShaderValues& Globals();
    static void SetGlobalFloat(PropertyId id, float value) { Globals().SetFloat(id, value); }
    static void SetGlobalVector(PropertyId id, const Vector4& value) { Globals().SetVector(id, value); }
    static void SetGlobalColor(PropertyId id, const Color& value) { Globals().SetColor(id, value); }
    static void SetGlobalMatrix(PropertyId id, const Matrix4x4& value) { Globals().SetMatrix(id, value); }
    static void SetGlobalVectorArray(PropertyId id, std::span<const Vector4> values) { Globals().SetVectorArray(id, values); }
    static void SetGlobalTexture(PropertyId id, const Ref<Texture>& texture) { Globals().SetTexture(id, texture); }
    static void EnableKeyword(KeywordId keyword) { Globals().EnableKeyword(keyword); }
    static void DisableKeyword(KeywordId keyword) { Globals().DisableKeyword(keyword); }
    static bool IsKeywordEnabled(KeywordId keyword) { return Globals().IsKeywordEnabled(keyword); }

private:
    const ShaderFile file_;
};

}
