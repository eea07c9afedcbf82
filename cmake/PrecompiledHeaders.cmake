# The headers that most files need, compiled once: `standard-headers` for all folders, `test-headers` with GoogleTest's as well.
# use_precompiled(target name) gives a target one of the two.

if(CMAKE_CXX_COMPILER_ID STREQUAL Clang AND NOT CMAKE_DISABLE_PRECOMPILE_HEADERS)
    # CMake's own way writes the checkout's path into the result, so that no other checkout would find its objects in the cache.
    function(precompile name)
        get_directory_property(flags COMPILE_OPTIONS)
        list(TRANSFORM ARGN REPLACE "<(.*)>" "--include=\\1" OUTPUT_VARIABLE includes)
        add_custom_command(OUTPUT ${name}.pch DEPENDS ${CMAKE_CXX_COMPILER} DEPFILE ${name}.d VERBATIM
            COMMAND ${CMAKE_CXX_COMPILER_LAUNCHER} ${CMAKE_CXX_COMPILER} -c -std=c++20 ${flags} -fdebug-compilation-dir=.
                -fpch-instantiate-templates -Xclang -fno-pch-timestamp -MD -MF ${name}.d ${includes}
                -x c++-header /usr/include/stdc-predef.h -o ${name}.pch)
        add_custom_target(${name} DEPENDS ${name}.pch)
    endfunction()
    function(use_precompiled target name)
        add_dependencies(${target} ${name})
        target_compile_options(${target} PRIVATE "SHELL:-Xclang -fno-pch-timestamp" "SHELL:-include-pch ${name}.pch")
    endfunction()
else()
    file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/empty.cpp CONTENT "")
    function(precompile name)
        add_library(${name} OBJECT EXCLUDE_FROM_ALL ${CMAKE_BINARY_DIR}/empty.cpp)
        target_precompile_headers(${name} PRIVATE ${ARGN})
    endfunction()
    function(use_precompiled target name)
        target_precompile_headers(${target} REUSE_FROM ${name})
    endfunction()
endif()

set(standard_headers
    <algorithm> <array> <atomic> <bit> <chrono> <cmath> <concepts> <cstdint> <cstring> <exception> <filesystem> <functional> <limits> <map>
    <any> <deque> <memory> <mutex> <numeric> <optional> <span> <sstream> <stdexcept> <string> <string_view> <thread> <tuple> <type_traits>
    <typeinfo> <unordered_map> <utility> <variant> <vector>)
precompile(standard-headers ${standard_headers})
if(TREE STREQUAL test)
    precompile(test-headers ${standard_headers} <gtest/gtest.h> <gmock/gmock.h>)
endif()
