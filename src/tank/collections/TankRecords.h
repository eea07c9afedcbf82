#pragma once
#include "tank/collections/CollectionRules.h"

namespace game {

/// The container of one row of TankCollections, with its rule.
template <class Row> struct OwnedCollection {
    explicit OwnedCollection(ITank& tank) : rule(tank, std::get<Row>(TankCollections)) {}

    std::conditional_t<Row::IsList, TankListRule<Row>, TankSlotRule<Row>> rule;
    typename Row::Container container = rule.CreateContainer();
};

template <class Table> class OwnedCollections;
template <class... Rows> class OwnedCollections<const std::tuple<Rows...>> : private OwnedCollection<Rows>... {
public:
    explicit OwnedCollections(ITank& tank) : OwnedCollection<Rows>(tank)... {}

    template <class Container> Container& Get() { return std::get<Container&>(std::tie(OwnedCollection<Rows>::container...)); }
};

/// The collections of one tank: one for each row of the table. Only TankModel.cpp includes this, so that they are compiled once.
class TankRecords final : public OwnedCollections<decltype(TankCollections)> {
public:
    using OwnedCollections::OwnedCollections;
};

}
