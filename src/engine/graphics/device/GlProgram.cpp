/*
 * Compiles a shader variant, sorts its active uniforms by the way they are filled, and feeds them
 * before draws. The constructor lists the uniforms, and `AddUniform` files each one as a matrix,
 * numbers, a texel size, a sampler or an image. `SetValues` later looks up their ids in the
 * sources and sends numbers only where they differ from the copy in `current`. Uniform calls act
 * on the program in use, so `Use` has to come before the setters.
 */
#include "engine/graphics/device/GlProgram.h"
#include "base/Numbers.h"
#include "engine/graphics/ShaderInterface.h"
#include "engine/graphics/device/ShaderCompiler.h"
#include <algorithm>

namespace engine {

/// Returns 0 for a type that doesn't consist of numbers or is not supported.
static int NumbersIn(GLenum type) {
    // A type added here also needs a case in `Send`, unless glUniform1fv can fill it.
    switch (type) {
        case GL_FLOAT:
        case GL_INT:
        case GL_BOOL: return 1;
        case GL_FLOAT_VEC2: return 2;
        case GL_FLOAT_VEC3: return 3;
        case GL_FLOAT_VEC4: return 4;
        case GL_FLOAT_MAT4: return 16;
        default: return 0;
    }
}

/// Returns 0 for a type that is no supported sampler.
static GLenum TargetOf(GLenum type) {
    switch (type) {
        case GL_SAMPLER_2D: return GL_TEXTURE_2D;
        case GL_SAMPLER_3D: return GL_TEXTURE_3D;
        case GL_SAMPLER_CUBE: return GL_TEXTURE_CUBE_MAP;
        default: return 0;
    }
}

GlProgram::GlProgram(const ShaderFile& file, const ShaderPass& pass, const KeywordSet& keywords, DrawOutput output)
    : program_(CompileVariant(file, pass, keywords, output)) {
    // `AddUniform` already sets uniforms, which needs the program in use.
    Use();
    GLint uniformCount = 0;
    glGetProgramiv(program_.Name(), GL_ACTIVE_UNIFORMS, &uniformCount);
    for (GLuint index = 0; index < GLuint(uniformCount); ++index) {
        char text[256] = {};
        GLint count = 0;
        GLenum type = 0;
        glGetActiveUniform(program_.Name(), index, sizeof text, nullptr, &count, &type, text);
        std::string_view name = text;
        // OpenGL reports an array as `name[0]`, while values are looked up by the plain name.
        if (name.ends_with("[0]")) name.remove_suffix(3);
        auto location = glGetUniformLocation(program_.Name(), text);
        // Built-in uniforms and members of uniform blocks have the location -1 and are skipped,
        // not rejected.
        if (location >= 0 && !AddUniform(name, location, type, count))
            throw game::DataFormatException(pass.origin + ": The type of the uniform " + std::string(name) + " is not supported.");
    }
}

GLint* GlProgram::MatrixLocation(std::string_view name) {
    if (name == ShaderInterface::Model) return &model_;
    if (name == ShaderInterface::View) return &view_;
    if (name == ShaderInterface::Projection) return &projection_;
    return name == ShaderInterface::ViewProjection ? &viewProjection_ : nullptr;
}

bool GlProgram::AddUniform(std::string_view name, GLint location, GLenum type, GLsizei count) {
    constexpr std::string_view Suffix = ShaderInterface::TexelSizeSuffix;
    // A matrix name with another type falls through to the branches for ordinary uniforms.
    if (auto matrix = MatrixLocation(name); matrix && type == GL_FLOAT_MAT4) {
        *matrix = location;
    } else if (NumbersIn(type) > 0) {
        auto isTexelSize = name.ends_with(Suffix);
        if (isTexelSize) name.remove_suffix(Suffix.size());
        auto& list = isTexelSize ? texelSizes_ : numbers_;
        // The copy starts with zeros for the whole array: eight vec4 elements take 4 * 8 = 32
        // floats.
        list.push_back({name, location, type, count, std::vector<float>(std::size_t(NumbersIn(type) * count))});
        Send(list.back());   // overrides an initialiser in the code
    } else if (TargetOf(type) && count == 1) {
        // The unit is the index in the list, so the first sampler gets 0 and the second 1.
        // `SetValues` binds by the same index, which is why the order must not change. Images
        // count from 0 again, since they have units of their own.
        glUniform1i(location, GLint(samplers_.size()));
        samplers_.push_back({name, TargetOf(type)});
    } else if (type == GL_IMAGE_2D && count == 1) {
        glUniform1i(location, GLint(images_.size()));
        images_.emplace_back(name);
    } else {
        return false;
    }
    return true;
}

void GlProgram::SetCamera(const Matrix4x4& view, const Matrix4x4& projection, const Matrix4x4& viewProjection) const {
    SetMatrix(view_, view);
    SetMatrix(projection_, projection);
    SetMatrix(viewProjection_, viewProjection);
}

void GlProgram::SetValues(const ValueSources& values, const TextureUnits& units) {
    for (auto& uniform : numbers_) {
        auto value = values.Find(uniform.id);
        // An empty span makes `Set` write zeros, so a missing value doesn't leave the numbers of
        // the previous draw behind.
        Set(uniform, value ? value->numbers : std::span<const float>());
    }
    for (auto& uniform : texelSizes_) {
        auto texture = TextureUnits::UsableTexture(values.Find(uniform.id));
        auto width = texture ? float(texture->Width()) : 1;
        auto height = texture ? float(texture->Height()) : 1;
        // A texture of 256 by 128 gives (1/256, 1/128, 256, 128). Without a usable texture the
        // size counts as 1 by 1, which avoids a division by zero.
        Set(uniform, std::array{1 / width, 1 / height, width, height});
    }
    for (GLuint unit = 0; unit < samplers_.size(); ++unit) units.BindSampler(unit, samplers_[unit].target, values.Find(samplers_[unit].id));
    for (GLuint unit = 0; unit < images_.size(); ++unit)
        if (!units.BindImage(unit, values.Find(images_[unit])))
            throw game::InvalidOperationError("The image " + images_[unit].Name() + " needs a render texture that allows random writes.");
}

void GlProgram::Set(NumberUniform& uniform, std::span<const float> numbers) {
    auto changed = false;
    for (std::size_t i = 0; i < uniform.current.size(); ++i) {
        auto number = i < numbers.size() ? numbers[i] : 0;
        // `|=` evaluates its right side even after a difference was found, so `current` is updated
        // to the end. One changed element sends the whole array.
        changed |= std::exchange(uniform.current[i], number) != number;
    }
    if (changed) Send(uniform);
}

void GlProgram::Send(const NumberUniform& uniform) {
    auto numbers = uniform.current.data();
    switch (uniform.type) {
        case GL_FLOAT_VEC2: return glUniform2fv(uniform.location, uniform.count, numbers);
        case GL_FLOAT_VEC3: return glUniform3fv(uniform.location, uniform.count, numbers);
        case GL_FLOAT_VEC4: return glUniform4fv(uniform.location, uniform.count, numbers);
        // GL_TRUE transposes, because the matrices are stored row by row.
        case GL_FLOAT_MAT4: return glUniformMatrix4fv(uniform.location, uniform.count, GL_TRUE, numbers);
        case GL_INT:
            // OpenGL rejects float calls for an int uniform, so the numbers are converted first.
            integers_.resize(uniform.current.size());
            std::ranges::transform(uniform.current, integers_.begin(), game::ToInteger<GLint, float>);
            return glUniform1iv(uniform.location, uniform.count, integers_.data());
        // Also serves bools, which become false for 0 and true for other numbers.
        default: return glUniform1fv(uniform.location, uniform.count, numbers);
    }
}

}
