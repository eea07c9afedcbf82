# The libraries that src/folders.txt names. packages.txt lists the Debian packages that hold them.
find_package(PkgConfig REQUIRED)
pkg_check_modules(gmp REQUIRED IMPORTED_TARGET gmp)
pkg_check_modules(bullet REQUIRED IMPORTED_TARGET bullet-float64)
pkg_check_modules(epoxy REQUIRED IMPORTED_TARGET epoxy)
pkg_check_modules(sdl2 REQUIRED IMPORTED_TARGET sdl2)
pkg_check_modules(openal REQUIRED IMPORTED_TARGET openal)
pkg_check_modules(freetype REQUIRED IMPORTED_TARGET freetype2)
pkg_check_modules(harfbuzz REQUIRED IMPORTED_TARGET harfbuzz)
set_property(TARGET PkgConfig::sdl2 PROPERTY INTERFACE_COMPILE_OPTIONS "")   # only _REENTRANT, which g++'s precompiled headers lack
find_package(astcenc REQUIRED)
find_package(CURL REQUIRED)
find_package(ICU REQUIRED COMPONENTS i18n uc)
find_package(JPEG REQUIRED)
find_package(OpenSSL REQUIRED COMPONENTS Crypto)
find_package(PNG REQUIRED)
find_package(ZLIB REQUIRED)
find_package(meshoptimizer REQUIRED)
find_library(squish_library squish REQUIRED)   # its pkg-config file names a folder that does not exist
add_library(squish::squish UNKNOWN IMPORTED)
set_target_properties(squish::squish PROPERTIES IMPORTED_LOCATION ${squish_library})

if(TREE STREQUAL test)
    find_package(GTest REQUIRED CONFIG)
    # These define GTEST_HAS_PTHREAD, which the precompiled headers have already found out for themselves.
    set_target_properties(GTest::gtest GTest::gmock GTest::gmock_main PROPERTIES INTERFACE_COMPILE_OPTIONS "" INTERFACE_COMPILE_DEFINITIONS "")
elseif(TREE STREQUAL release)
    find_package(benchmark REQUIRED)
endif()
