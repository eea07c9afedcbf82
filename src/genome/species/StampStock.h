#pragma once
#include "genome/skin/StampCatalog.h"

/// The stamps that come with the game.
namespace game::StampStock {

/// Their ids, which never change.
enum Id : std::uint16_t { Dot = 1, Ring, Star, Heart, Bolt };

/// Puts their catalogue into the current world. When the world has one already, that one is returned.
Ref<StampCatalog> AddToScene();

}
