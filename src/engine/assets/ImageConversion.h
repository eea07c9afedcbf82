#pragma once
#include "base/Bytes.h"
#include "engine/assets/Texture2D.h"
#include <span>

/// Textures to and from image files, and packed for the graphics card.
namespace engine::ImageConversion {

/// With alpha when the texture's format has it.
game::Bytes EncodeToPNG(const Texture2D& texture);
/// The quality goes from 1 to 100.
game::Bytes EncodeToJPG(const Texture2D& texture, int quality = 75);
/// Loads a PNG (with alpha) or a JPEG (without). Returns false and leaves the texture unchanged for other or damaged data.
bool LoadImage(Texture2D& texture, std::span<const std::uint8_t> file);

/// The image in a packed format, as Texture2D keeps it.
game::Bytes Pack(const Texture2D& texture, TextureFormat format, bool highQuality);
/// The pixels of a texture in any format.
std::vector<Color32> UnpackedPixels(const Texture2D& texture);

}
