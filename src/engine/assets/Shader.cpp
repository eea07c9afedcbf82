/*
 * Finds and parses shader files and answers questions about the result. `Find` keeps parsed
 * shaders in a table for the whole process, keyed by path, so worlds with different data folders
 * don't mix their shaders; `Parse` makes a new shader at each call.
 */
#include "engine/assets/Shader.h"
#include "engine/graphics/GraphicsSystem.h"
#include <algorithm>
#include <mutex>

namespace engine {

static constexpr auto Extension = ".shader";

std::filesystem::path Shader::Folder() {
    auto world = World::Find();
    return (world ? world->application.dataPath : Application::FindAssets()) / "shaders";
}

Ref<Shader> Shader::Find(std::string_view name) {
    static std::mutex mutex;
    static std::map<std::filesystem::path, Ref<Shader>> parsed;

    auto path = Folder() / (std::string(name) + Extension);
    // Held while parsing too, so threads that ask for the same name at once don't parse it twice.
    std::lock_guard guard(mutex);
    // A destroyed shader is parsed again and its entry replaced. A missing file leaves no entry,
    // so the next call looks for it again.
    if (auto found = parsed.find(path); found != parsed.end() && Alive(found->second)) return found->second;
    auto text = ShaderFile::ReadText(path);
    if (!text) return {};
    return parsed[path] = Parse(std::string(name), *text);
}

Ref<Shader> Shader::Parse(std::string name, std::string_view text) {
    auto shader = New<Shader>(ShaderFile::Parse(name + Extension, text, Folder() / "include"));
    shader->name = std::move(name);
    return shader;
}

const Shader::Pass* Shader::FindPass(int number) const {
    auto found = std::ranges::find(file_.passes, number, &Pass::number);
    return found == file_.passes.end() ? nullptr : &*found;
}

const Shader::Pass* Shader::FindPass(std::string_view name) const {
    auto found = std::ranges::find(file_.passes, name, &Pass::name);
    return found == file_.passes.end() ? nullptr : &*found;
}

std::string_view Shader::Tag(std::string_view tag) const {
    auto found = file_.tags.find(tag);
    return found == file_.tags.end() ? std::string_view() : found->second;
}

// The binary search relies on the parser having sorted the uniforms.
bool Shader::Uses(PropertyId id) const { return std::binary_search(file_.uniforms.begin(), file_.uniforms.end(), id); }

ShaderValues& Shader::Globals() { return GraphicsSystem::Current().globals; }

}
