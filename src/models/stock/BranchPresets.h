#pragma once
#include "models/branches/BranchSettings.h"

/// How the two kinds of tree grow. Saved tanks hold only key, size and variant, so a released preset never changes.
namespace game::BranchPresets {

/// A gnarled, spreading piece of wood with sprigs of moss.
BranchSettings Wood();
/// A flat, finely branched coral, covered with polyps.
BranchSettings SeaFan();

}
