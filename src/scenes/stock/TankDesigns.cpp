#include "scenes/stock/TankDesign.h"
namespace game::TankDesigns {
const TankDesign Planted{};
const TankDesign Reef{};
}
