#pragma once
#include "engine/assets/RenderTexture.h"

namespace engine {

/// A render texture from the pool, given back when this value ends. May be empty.
class TemporaryTexture {
public:
    TemporaryTexture() = default;
    explicit TemporaryTexture(const RenderTextureDescriptor& descriptor) : texture_(RenderTexture::GetTemporary(descriptor)) {}
    TemporaryTexture(TemporaryTexture&& other) noexcept = default;
    TemporaryTexture& operator=(TemporaryTexture other) noexcept {
        std::swap(texture_, other.texture_);
        return *this;
    }
    ~TemporaryTexture() { RenderTexture::ReleaseTemporary(texture_); }

    const Ref<RenderTexture>& Get() const { return texture_; }
    explicit operator bool() const { return bool(texture_); }

private:
    Ref<RenderTexture> texture_;
};

}
