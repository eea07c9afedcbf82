#include "engine/system/Debug.h"
#include "base/TypeName.h"
#include "engine/scene/World.h"
#include <iostream>

namespace engine::Debug {

static void Write(LogKind kind, const std::string& text) {
    if (auto world = World::Find()) world->log.Write(kind, text);
    else std::cerr << text << '\n';
}

void Log(const std::string& text) { Write(LogKind::Info, text); }
void LogWarning(const std::string& text) { Write(LogKind::Warning, text); }
void LogError(const std::string& text) { Write(LogKind::Error, text); }

static std::string MessageOf(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& e) {
        return e.what();
    } catch (...) {
        return "An unknown error.";
    }
}

void LogException(const std::type_info& source, const std::exception_ptr& error) noexcept {
    try {
        LogError(game::TypeName(source) + ": " + (error ? MessageOf(error) : "no error"));
    } catch (...) {
        // without memory for the text there is nothing left to say it with
    }
}

}
