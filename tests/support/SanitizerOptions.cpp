/// The address sanitizer's options in every test program.
/// It guesses the size of a loaded library's thread-local storage from the bytes before it, and the leak check crashes when the guess is
/// wrong, as it can be for the graphics driver. That storage still counts as reachable without the guess: the loader allocated it.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
