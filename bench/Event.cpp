/*
 * Compares raising an event with calling the same listeners through a plain loop, for one listener
 * and for a thousand.
 */
#include "base/Event.h"
#include "Ratio.h"
#include <vector>

using namespace game;

namespace {

struct IListener : virtual Shared {
    virtual void OnChanged(int value) = 0;
};
struct Counter : IListener {
    // The attribute rules out inlining and other optimization across the call, so both sides make
    // real calls.
    [[gnu::noipa]] void OnChanged(int value) override { sum += value; }
    long sum = 0;
};

void Raise(benchmark::State& state) {
    Event<int> changed;
    std::vector<Ref<IListener>> owners;
    std::vector<IListener*> listeners;
    for (auto left = state.range(0); left > 0; --left) {
        owners.push_back(New<Counter>());
        // The raw pointers stay valid because owners holds the references.
        listeners.push_back(owners.back().Get());
        changed.Add(Bind<&IListener::OnChanged>(listeners.back()));
    }
    MeasureBeside(
        state, "a loop of virtual calls", [&] { changed.Raise(1); },
        [&] {
            for (auto listener : listeners) listener->OnChanged(1);
        });
}
BENCHMARK(Raise)->Arg(1)->Arg(1000);

}
