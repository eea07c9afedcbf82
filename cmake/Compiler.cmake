# How each of the three trees is compiled and linked.
set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

# Overflow wraps, and results don't depend on optimisation.
add_compile_options(-fwrapv -ffp-contract=off -Wall -Wextra -Wno-missing-field-initializers)

set(sanitizers -fsanitize=address,undefined -fno-sanitize-recover=all)
if(NOT CMAKE_BUILD_TYPE STREQUAL Debug)
    set(line_numbers -g1)   # enough for the sanitizers' reports
endif()

if(TREE STREQUAL release)
    add_compile_options(-O2)   # warnings don't stop players: what the optimiser suspects changes with every compiler
elseif(TREE STREQUAL test)
    add_compile_options(-O0 -fPIC -Werror ${line_numbers} ${sanitizers})
    add_link_options(${sanitizers})
    set(BUILD_SHARED_LIBS ON)
    set(CMAKE_LINK_DEPENDS_NO_SHARED ON)   # a change in a low folder relinks that folder alone
elseif(TREE STREQUAL fuzz)
    add_compile_options(-O1 -fsanitize=fuzzer-no-link ${line_numbers} ${sanitizers})
    add_link_options(${sanitizers})
else()
    message(FATAL_ERROR "TREE is test, release or fuzz, not ${TREE}.")
endif()

if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
    add_link_options(-fuse-ld=lld)
else()
    # g++ 12 takes the release of a shared object through its interface for the release of something inside it.
    add_compile_options(-Wno-free-nonheap-object)
    # It takes the sources that a unit includes for headers, whose types must not be made from those of an anonymous namespace.
    add_compile_options(-Wno-subobject-linkage)
endif()
add_link_options(-Wl,--as-needed)   # the tests of a low folder load nothing that only higher ones use

# Another checkout finds in the cache what this one compiled.
find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_SLOPPINESS=pch_defines,time_macros
        CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 CCACHE_INODECACHE=1 ${CCACHE})
endif()
