#pragma once

namespace game {

template <class Signature> class FunctionRef;

/// A callback parameter that lets a function be compiled once instead of for every lambda. It neither owns nor copies the callable,
/// so it must not be stored beyond the call.
template <class R, class... A> class FunctionRef<R(A...)> {
public:
    template <class F>
    FunctionRef(const F& callable)
        : callable_(&callable),
          call_([](const void* target, A... arguments) -> R { return (*static_cast<const F*>(target))(static_cast<A&&>(arguments)...); }) {}

    R operator()(A... arguments) const { return call_(callable_, static_cast<A&&>(arguments)...); }

private:
    const void* callable_;
    R (*call_)(const void*, A...);
};

}
