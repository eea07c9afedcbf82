/*
 * Chooses what to run from the command line and the presence of a display, once the assets and
 * fonts are known to be there. Errors from anywhere below end up in main, which reports them and
 * returns 1.
 */
#include "engine/graphics/Window.h"
#include "engine/system/Application.h"
#include "engine/ui/text/Fonts.h"
#include "player/OwnGame.h"
#include "player/demos/Demos.h"
#include <algorithm>
#include <cstdio>
#include <stdexcept>

namespace {

const game::Demo& DemoNamed(std::string_view name) {
    // Collects the names passed on the way, so that a failed search can list them all.
    std::string names;
    for (auto& demo : game::Demos) {
        if (demo.name == name) return demo;
        names.append(" ").append(demo.name);
    }
    throw std::invalid_argument("There is no demo \"" + std::string(name) + "\". These exist:" + names);
}

void PlayNamed(std::string_view name) {
    auto& demo = DemoNamed(name);
    // A demo without a scene to build is played without a window even if there is a display.
    if (demo.buildScene && engine::Window::HasDisplay()) game::ShowInWindow(demo);
    else game::Play(demo);
}

}

/// Plays the demo that the argument names. Without one it opens the player's game, or plays all demos if there is no display.
int main(int argumentCount, char** arguments) {
    try {
        if (engine::Application::FindAssets().empty())
            throw std::runtime_error("The folder \"assets\" is neither beside the program nor in a folder above it.");
        engine::Fonts::RequireFiles();
        if (argumentCount > 1) PlayNamed(arguments[1]);
        else if (engine::Window::HasDisplay()) game::PlayOwnGame();
        else std::ranges::for_each(game::Demos, game::Play);
    } catch (const std::exception& error) {
        // Brings out what the demo has printed so far before the error message.
        std::fflush(stdout);
        std::fprintf(stderr, "The game had to stop: %s\n", error.what());
        return 1;
    }
}
