# Each target installs what is missing, builds what changed and runs it.
#   make test                     everything; TESTS=Pattern: cases with it in their names; FOLDER=water: that folder's tests alone
#   make run                      the game; DEMO=water: that demo alone
#   make bench                    all measurements; BENCH=Event: that program alone
#   make fuzz FUZZ_SECONDS=60     each fuzzer for so long; FUZZ=Json: that fuzzer alone
#   make smoke                    each measurement and each fuzzer for a moment, from the trees of `make run` and `make test`
#   make alone                    compiles each source by itself, which finds missing includes; the builds join the sources of a folder
#   make format                   formats the sources, as `make test` expects them
# JOBS is the number of compilers at once, LOAD the load of the machine above which no further one starts.
JOBS ?= 4
LOAD ?= 9
FUZZ_SECONDS ?= 10
export JOBS TESTS FUZZ_SECONDS
# A failed build fails its target, although its output goes through a pipe.
SHELL := bash
.SHELLFLAGS := -o pipefail -c

# Builds the targets $(2) in the tree $(1).
define Build
	@scripts/install-packages $(1)
	@[ -f build/$(1)/build.ninja ] || cmake --log-level=WARNING --preset $(1) >/dev/null
	@ninja -C build/$(1) -j$(JOBS) -l$(LOAD) $(2) $(if $(MAKE_TERMOUT),,| scripts/show-progress)
	@ninja -C build/$(1) -t cleandead >/dev/null
endef

# The programs made from the files of the folder $(1) in the tree $(2); with a name in $(3), that one alone.
Programs = $(patsubst %.cpp,build/$(2)/%,$(wildcard $(1)/$(or $(3),*).cpp))

test:
	@scripts/check-layout
	$(call Build,test,$(if $(FOLDER),$(FOLDER)-tests,tests))
	@scripts/run-tests build/test/tests/$(or $(FOLDER),*)-tests
	@scripts/format --check

run:
	$(call Build,release,game)
	@build/release/game $(DEMO)

bench:
	$(call Build,release,$(if $(BENCH),bench-$(BENCH),benches))
	@for program in $(call Programs,bench,release,$(BENCH)); do $$program || exit 1; done

fuzz:
	$(call Build,fuzz,$(if $(FUZZ),fuzz-$(FUZZ),fuzzers))
	@scripts/run-fuzzers $(call Programs,fuzz,fuzz,$(FUZZ))

smoke:
	$(call Build,release,benches)
	@scripts/run-benches-briefly $(call Programs,bench,release)
	$(call Build,test,fuzzers)
	@FUZZ_SECONDS=1 scripts/run-fuzzers $(call Programs,fuzz,test)

alone:
	$(call Build,test,alone)

format:
	@scripts/install-packages test
	@scripts/format

clean:
	rm -rf build

.PHONY: test run bench fuzz smoke alone format clean
