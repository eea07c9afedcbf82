#include "engine/scene/World.h"
#include "persistence/files/SettingsFile.h"
#include <cstdlib>

using namespace game;

static std::string Rewritten(std::string_view text) {
    SettingsFile settings("/nowhere");
    settings.Parse(text);
    return settings.Serialize();
}

/// Whatever reads successfully must survive a write and a second read unchanged.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static engine::World world(engine::Application::Below("/nowhere"));
    world.log.SetPrinted(false);
    auto once = Rewritten({reinterpret_cast<const char*>(data), size});
    if (Rewritten(once) != once) std::abort();
    return 0;
}
