/*
 * Turns messages and exceptions into entries of the current world's log, or into lines on the
 * standard error output while there is no world.
 */
#include "engine/system/Debug.h"
#include "base/Result.h"
#include "base/TypeName.h"
#include "engine/scene/World.h"
#include <cmath>
#include <iostream>

namespace engine::Debug {

static void Write(LogKind kind, const std::string& text) {
    if (auto world = World::Find()) world->log.Write(kind, text);
    else std::cerr << text << '\n';
}

void Log(const std::string& text) { Write(LogKind::Info, text); }
void LogWarning(const std::string& text) { Write(LogKind::Warning, text); }
void LogError(const std::string& text) { Write(LogKind::Error, text); }

bool CheckFinite(double value, const char* receiver) {
    if (std::isfinite(value)) return true;
    LogError(std::string(receiver) + " was given a value that is NaN or infinite.");
    return false;
}

// Contain calls this from a noexcept handler, so an exception that escaped would end the program.
void LogException(const std::type_info& source, const std::exception_ptr& error) noexcept {
    try {
        auto text = game::TypeName(source) + ": " + (error ? game::MessageOf(error) : "no error");
        // Error A caused by B, itself caused by C, gives "A Because of: B Because of: C" after the
        // type's name.
        for (auto cause = game::CauseOf(error); cause; cause = game::CauseOf(cause)) text += " Because of: " + game::MessageOf(cause);
        LogError(text);
    } catch (...) {
        // out of memory: the message can't be built
    }
}

}
