#include "engine/ui/text/Fonts.h"

// Delete this file as soon as the real fonts exist.
namespace engine {

struct Fonts::Library {};
Fonts::Fonts() = default;
Fonts::~Fonts() = default;
const Ref<Texture2D>& Fonts::Atlas() {
    static Ref<Texture2D> none;
    return none;
}
std::uint32_t Fonts::AtlasVersion() const { return 0; }

}
