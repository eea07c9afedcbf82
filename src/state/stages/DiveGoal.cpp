#include "state/stages/DiveGoal.h"
#include "persistence/streams/DataReader.h"
#include "persistence/streams/DataWriter.h"

namespace game {

void ObservedFish::Write(DataWriter& writer) const { writer.Fields(species, size, variant); }

ObservedFish ObservedFish::Read(DataReader& reader, std::uint16_t) {
    ObservedFish fish;
    reader.Fields(fish.species, Finite(fish.size), fish.variant);
    return fish;
}

}
