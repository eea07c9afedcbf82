#include "core/IActionScheduler.h"
#include "core/IErrorReporter.h"
#include "core/services/IAppServices.h"
#include "core/texts/ITextService.h"
#include "player/AppRoot.h"
#include "support/SceneTest.h"
#include <gmock/gmock.h>

namespace game {
namespace {

using AppRootTest = SceneTest;

struct IFishMarket : virtual Shared {};

TEST_F(AppRootTest, ComposesTheServicesForWhateverStandsBelowIt) {
    struct Panel final : ContextBehaviour {
        void Awake() override { FindContext(); }
    };
    auto object = New<engine::GameObject>();
    object->AddComponent<AppRoot>(services);
    EXPECT_FALSE(services.Find<IAppServices>());
    auto& context = New<engine::GameObject>("panel", &object->GetTransform())->AddComponent<Panel>()->Context();
    EXPECT_EQ(&context, &services);
    EXPECT_EQ(context.Resolve<ITextService>().Translate("Unit.Litres"), "L");

    bool ran = false;
    context.Resolve<IActionScheduler>().Post([&] { ran = true; });
    world.RunFrame(0.01f);
    EXPECT_TRUE(ran);
    EXPECT_EQ(world.log.Count(engine::LogKind::Error), 0);

    try {
        context.Resolve<IFishMarket>();
        ADD_FAILURE() << "nobody registered one";
    } catch (const NullReferenceError& error) {
        EXPECT_THAT(error.what(), testing::HasSubstr("IFishMarket"));
    }
}

}
}
