#pragma once
#include "content/DefinitionRegistry.h"
#include "core/values/TimestampProvider.h"
#include "records/ReadLimits.h"
#include "records/catalogue/ModuleLinks.h"
#include "records/money/OperationCosts.h"
#include "records/naming/FieldTextRules.h"
#include "state/GameState.h"
#include "state/slots/GameApiProxy.h"
#include "support/TextContext.h"

namespace game {

/// A real game with the built-in content and the English texts. New records get the keys 1, 2, 3 and so on.
struct ContentFixture {
    ContentFixture() {
        services.Register<IReadSettings>(New<ReadLimits>(services));
        services.Register<IFieldTextRules>(New<FieldTextRules>(services));
        services.Register<IOperationCosts>(New<OperationCosts>());
        services.Register<TimestampProvider>(New<TimestampProvider>());
        services.Register<ModuleLinks>(New<ModuleLinks>(services));
        DefinitionRegistry::Register(services);
        services.Register<GameApiProxy>(New<GameApiProxy>(services));
        game = New<GameState>(services, GameKind::Simulation, 0);
    }
    ModuleLinks& Links() const { return services.Resolve<ModuleLinks>(); }

    TextContext services;
    Ref<GameState> game;
};

}
