/*
 * Times finding a service by its interface and calling it, beside the same virtual call through a
 * pointer that was resolved once.
 */
#include "Ratio.h"
#include "core/ServiceContainer.h"

using namespace game;

namespace {

struct IHeater : virtual Shared {
    virtual int Degrees() const = 0;
};
struct Thermostat : IHeater {
    // Without noipa the compiler could use the constant 25 and drop the call that both sides
    // measure.
    [[gnu::noipa]] int Degrees() const override { return 25; }
};

void Resolve(benchmark::State& state) {
    ServiceContainer services;
    services.Register<IHeater>(New<Thermostat>());
    IHeater* known = &services.Resolve<IHeater>();
    benchmark::DoNotOptimize(known);
    MeasureBeside(
        state, "one virtual call", [&] { benchmark::DoNotOptimize(services.Resolve<IHeater>().Degrees()); },
        [&] { benchmark::DoNotOptimize(known->Degrees()); });
}
BENCHMARK(Resolve);

}
