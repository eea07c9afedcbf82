# Each target installs what is missing, builds what changed and runs it.
#   make test                     everything; TESTS=Pattern: cases with it in their names; FOLDER=water: that folder's tests alone
#   make run                      the game
#   make bench                    all measurements; BENCH=Event: that program alone
#   make fuzz FUZZ_SECONDS=60     each fuzzer for so long
# JOBS is the number of compilers at once, LOAD the load of the machine above which no further one starts.
JOBS ?= 4
LOAD ?= 9
FUZZ_SECONDS ?= 10
export JOBS TESTS FUZZ_SECONDS

# Build the targets $(2) in the tree $(1).
define Build
	@scripts/install-packages $(1)
	@[ -f build/$(1)/build.ninja ] || cmake --log-level=WARNING -G Ninja -S . -B build/$(1) -DTREE=$(1) -DCMAKE_CXX_COMPILER=$(or $(3),g++) >/dev/null
	@ninja -C build/$(1) $(if $(MAKE_TERMOUT),,--quiet) -j$(JOBS) -l$(LOAD) $(2)
	@ninja -C build/$(1) -t cleandead >/dev/null
endef

test:
	@scripts/check-layout
	$(call Build,test,$(if $(FOLDER),$(FOLDER)-tests,tests))
	@scripts/run-tests build/test/tests/$(or $(FOLDER),*)-tests

run:
	$(call Build,release,game)
	@build/release/game

bench:
	$(call Build,release,benches)
	@for program in build/release/bench/$(or $(BENCH),*); do $$program || exit 1; done

fuzz:
ifeq ($(wildcard fuzz/*.cpp),)
	@echo "There is no fuzzer in fuzz/."
else
	$(call Build,fuzz,fuzzers,clang++)
	@scripts/run-fuzzers $(patsubst fuzz/%.cpp,build/fuzz/fuzz/%,$(wildcard fuzz/*.cpp))
endif

clean:
	rm -rf build

.PHONY: test run bench fuzz clean
