#pragma once
#include "engine/graphics/device/TextureUnits.h"

namespace engine {

/// One linked variant of a pass. It remembers the values of its uniforms and sends only those that change.
/// The setters need the program to be in use.
class GlProgram {
public:
    /// Throws `DataFormatException` if the variant doesn't compile or has a uniform of a type that no value can fill.
    GlProgram(const ShaderFile& file, const ShaderPass& pass, const KeywordSet& keywords, DrawOutput output);

    void Use() const { glUseProgram(program_.Name()); }
    void SetCamera(const Matrix4x4& view, const Matrix4x4& projection, const Matrix4x4& viewProjection) const;
    void SetModel(const Matrix4x4& model) const { SetMatrix(model_, model); }
    /// Sets all other uniforms. Missing numbers are zeros, and surplus ones are ignored.
    void SetValues(const ValueSources& values, const TextureUnits& units);

private:
    struct NumberUniform {
        PropertyId id;
        GLint location;
        GLenum type;
        GLsizei count;                ///< of array elements
        std::vector<float> current;   ///< what the program holds
    };
    struct TextureUniform {
        PropertyId id;
        GLenum target;
    };

    static void SetMatrix(GLint location, const Matrix4x4& matrix) {
        if (location >= 0) glUniformMatrix4fv(location, 1, GL_TRUE, &matrix.m[0][0]);
    }
    /// Returns false for a type that is not supported.
    bool AddUniform(std::string_view name, GLint location, GLenum type, GLsizei count);
    GLint* MatrixLocation(std::string_view name);
    void Set(NumberUniform& uniform, std::span<const float> numbers);
    void Send(const NumberUniform& uniform);

    GlObject program_;
    GLint model_ = -1;
    GLint view_ = -1;
    GLint projection_ = -1;
    GLint viewProjection_ = -1;
    std::vector<NumberUniform> numbers_;
    std::vector<NumberUniform> texelSizes_;   ///< their ids are those of the textures
    std::vector<TextureUniform> samplers_;    ///< by unit
    std::vector<PropertyId> images_;          ///< by unit
    std::vector<GLint> integers_;             ///< a buffer for converting
};

}
