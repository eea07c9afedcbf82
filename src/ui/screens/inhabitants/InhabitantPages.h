#pragma once
#include "ui/views/PageTabs.h"

namespace game {

/// The pages about a tank's inhabitants, for the tank's details:
///
///     auto pages = PageTabs::AddTo(column, InhabitantPages::Tabs());
///     pages->Bind(tank);
namespace InhabitantPages {

Ref<TankPage> BuildFish(const Box& at);
Ref<TankPage> BuildPlants(const Box& at);
Ref<TankPage> BuildCorals(const Box& at);

std::span<const PageTabs::Row> Tabs();

}

}
