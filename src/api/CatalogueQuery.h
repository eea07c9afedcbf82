#pragma once
#include <cstdint>

namespace game {

class IHostTank;
class IRecordService;

/// How much of a catalogue is listed. The numbers are fixed.
enum class CatalogueScope : std::uint8_t { Standard, Complete };

/// What a list of catalogue entries is wanted for. The content decides which entries that leaves.
struct CatalogueQuery {
    CatalogueScope scope = CatalogueScope::Standard;
    const IHostTank* tank = nullptr;           ///< the tank that the record is meant for, if there is one
    const IRecordService* carrier = nullptr;   ///< for coatings: the service of the record to be coated
};

}
