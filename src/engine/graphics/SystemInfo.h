#pragma once
#include "engine/assets/RenderTexture.h"
#include "engine/assets/Texture2D.h"

/// What the graphics device can do. In a world that doesn't draw, these describe OpenGL 4.5 and open no context.
namespace engine::SystemInfo {

bool SupportsTextureFormat(TextureFormat format);
bool SupportsRenderTextureFormat(RenderTextureFormat format);
bool Supports3DTextures();
bool SupportsComputeShaders();
bool SupportsTessellationShaders();
/// Empty in a world that doesn't draw.
std::string GraphicsDeviceName();
int MaxSamples();
/// Whether the processor does the drawing, so that large targets are slow.
bool IsSoftwareRenderer();

}
