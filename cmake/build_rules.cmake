# How every folder is built: one library a folder, which sees only the libraries that it names.
option(SANITIZE "Build with the address and undefined-behaviour sanitizers" OFF)

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)

find_program(CCACHE ccache)
if(CCACHE)  # a second clone takes its objects from the first one's
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
                                    CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
    add_compile_options(-ffile-prefix-map=${CMAKE_SOURCE_DIR}/= -fpch-preprocess)
endif()

# The compiler may take half a GiB before it tidies up its memory, which most files never need.
add_compile_options(--param ggc-min-heapsize=524288)

# Results must not depend on how the compiler rounds, so no contraction into fused operations.
# g++ warns falsely of overlaps when it joins texts, and of what the standard headers allow themselves: once compiled, they
# forget that they do. What a version warns of that nobody has tried yet stops no build.
add_compile_options(-Wall -Wextra -Wpedantic -Wshadow -Wnon-virtual-dtor -Woverloaded-virtual -Wno-restrict -Wno-array-bounds
                    -Wno-stringop-overflow -Wno-stringop-overread $<$<VERSION_LESS:$<CXX_COMPILER_VERSION>,15>:-Werror>
                    -ffp-contract=off -fdiagnostics-color=always -pthread)
add_link_options(-fuse-ld=mold)
if(SANITIZE)
    add_compile_options(-O1 -g1 -fno-omit-frame-pointer -fsanitize=address,undefined -fno-sanitize-recover=undefined)
    # Loaded at a fixed place: the checks' millions of addresses are right in the file, and a test starts twice as fast.
    add_link_options(-fsanitize=address,undefined -no-pie)
    add_library(sanitizer_options OBJECT ${CMAKE_SOURCE_DIR}/cmake/sanitizer_options.cpp)
    link_libraries($<$<STREQUAL:$<TARGET_PROPERTY:TYPE>,EXECUTABLE>:sanitizer_options>)
endif()

# Most files read the same headers of the standard library. They are compiled once; each file names what it uses all the same.
add_library(read_once OBJECT ${CMAKE_SOURCE_DIR}/cmake/read_once.cpp)
find_package(fmt REQUIRED)
target_link_libraries(read_once PRIVATE fmt::fmt)
target_precompile_headers(read_once PRIVATE <algorithm> <array> <chrono> <cmath> <coroutine> <filesystem> <functional> <list>
                                            <map> <memory> <optional> <random> <set> <span> <sstream> <stdexcept> <string>
                                            <string_view> <utility> <variant> <vector> <fmt/core.h>)

# For what drives the game and is no part of it: tests, measurements, and programs that read their arguments. All that is
# added after it takes half the time to compile, as it isn't optimised and of undefined behaviour only wrong numbers are looked
# for, which costs nothing. In the game all is looked at as ever: where both have compiled the same inline function, the
# program takes the one that stands first, the game's. Of the smallest ones the game has none, as they are part of their callers.
macro(compile_quickly)
    if(SANITIZE)
        add_compile_options(-O0 -fno-sanitize=undefined
                            -fsanitize=signed-integer-overflow,shift,integer-divide-by-zero,bounds,float-cast-overflow)
        set(CMAKE_CXX_LINK_EXECUTABLE
            "<CMAKE_CXX_COMPILER> <FLAGS> <CMAKE_CXX_LINK_FLAGS> <LINK_FLAGS> <LINK_LIBRARIES> <OBJECTS> -o <TARGET>")
    endif()
endmacro()

# Lets a target and those that link it include the headers of this folder and of the named ones in it, as
# "folder/file.h", and no others: a header of a library that is not linked is "No such file".
function(show_headers target)
    get_target_property(kind ${target} TYPE)
    set(visibility PUBLIC)
    if(kind STREQUAL INTERFACE_LIBRARY)
        set(visibility INTERFACE)
    endif()
    file(RELATIVE_PATH here ${CMAKE_SOURCE_DIR}/src ${CMAKE_CURRENT_SOURCE_DIR})
    set(shown ${CMAKE_BINARY_DIR}/shown/${target})
    file(REMOVE_RECURSE ${shown})
    foreach(folder . ${ARGN})
        file(GLOB headers CONFIGURE_DEPENDS ${folder}/*.h)
        file(MAKE_DIRECTORY ${shown}/${here}/${folder})
        foreach(header ${headers})
            get_filename_component(name ${header} NAME)
            file(CREATE_LINK ${header} ${shown}/${here}/${folder}/${name} RESULT fault SYMBOLIC)
            if(fault)
                message(FATAL_ERROR "The build needs links: ${fault}. Copy the project to a disk that can hold them.")
            endif()
        endforeach()
    endforeach()
    target_include_directories(${target} ${visibility} ${shown})
endfunction()

# game_library(NAME [FOLDERS folder...] [USES library...] [PRIVATELY library...]): every source of this folder and of the
# named ones in it.
function(game_library name)
    cmake_parse_arguments(PARSE_ARGV 1 arg "" "" "FOLDERS;USES;PRIVATELY")
    set(sources ${arg_FOLDERS})
    list(TRANSFORM sources APPEND /*.cpp)
    file(GLOB sources CONFIGURE_DEPENDS *.cpp ${sources})
    if(NOT sources)  # headers alone
        add_library(${name} INTERFACE)
        show_headers(${name} ${arg_FOLDERS})
        target_link_libraries(${name} INTERFACE ${arg_USES})
        return()
    endif()
    add_library(${name} STATIC ${sources})
    set_target_properties(${name} PROPERTIES LINKER_LANGUAGE CXX)
    target_precompile_headers(${name} REUSE_FROM read_once)
    show_headers(${name} ${arg_FOLDERS})
    target_link_libraries(${name} PUBLIC ${arg_USES} PRIVATE ${arg_PRIVATELY})
endfunction()

# list_names(OUT FILE...): a file with these names, for what is made of them to depend on. One that is deleted or gets
# another name leaves nothing else that is newer.
function(list_names out)
    set(list ${CMAKE_CURRENT_BINARY_DIR}/names)
    file(GENERATE OUTPUT ${list} CONTENT "${ARGN}")  # written only when they are others
    set(${out} ${list} PARENT_SCOPE)
endfunction()

# game_tests(NAME [LONG] USES library...): every test of this folder as one program. Each suite is known to ctest by its
# name and is a process of its own; LONG tests are one each, so that they run side by side.
function(game_tests name)
    cmake_parse_arguments(PARSE_ARGV 1 arg "LONG" "" "USES")
    file(GLOB sources CONFIGURE_DEPENDS *.cpp)
    add_executable(${name} ${sources})
    target_precompile_headers(${name} REUSE_FROM tests_read_once)
    target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR}/tests)
    target_link_libraries(${name} PRIVATE ${arg_USES} GTest::gmock GTest::gtest_main)
    if(arg_LONG)
        gtest_discover_tests(${name} DISCOVERY_TIMEOUT 600)
        return()
    endif()
    set(list ${CMAKE_CURRENT_BINARY_DIR}/${name}_suites.cmake)
    add_custom_command(
        TARGET ${name} POST_BUILD
        COMMAND ${CMAKE_COMMAND} -D PROGRAM=$<TARGET_FILE:${name}> -D LIST=${list} -P ${CMAKE_SOURCE_DIR}/cmake/list_suites.cmake
        VERBATIM)
    file(WRITE ${CMAKE_CURRENT_BINARY_DIR}/${name}_tests.cmake
         "if(EXISTS ${list})\n  include(${list})\nelse()\n  add_test(${name}_is_not_built ${name})\nendif()\n")
    set_property(DIRECTORY APPEND PROPERTY TEST_INCLUDE_FILES ${CMAKE_CURRENT_BINARY_DIR}/${name}_tests.cmake)
endfunction()
