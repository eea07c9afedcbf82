#pragma once
#include <optional>
#include <string>

namespace game {

class FishDesign;

/// Builds the design and returns a sentence that says why no body can be made of it, or nothing when one can.
std::optional<std::string> FindDesignFault(FishDesign& design);

}
