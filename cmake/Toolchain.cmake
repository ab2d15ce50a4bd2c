# How everything is compiled and linked.
set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR})

# Records are filled by naming only the members that differ from their defaults.
add_compile_options(-Wall -Wextra -Werror -Wno-missing-field-initializers)
# A dragged thing has the hooks of the engine and those of the game, under the same names.
add_compile_options(-Wno-overloaded-virtual)
# Nothing that is built may say where and when it was built, or a second checkout finds nothing in the cache.
add_compile_options("SHELL:-Xclang -fno-pch-timestamp" -fdebug-compilation-dir=.
    -fmacro-prefix-map=${PROJECT_SOURCE_DIR}/=)

option(HOLLOWBECK_SANITIZE "Build with the address and undefined-behaviour sanitisers" OFF)
if(HOLLOWBECK_SANITIZE)
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
    add_compile_definitions(_GLIBCXX_ASSERTIONS)
    add_link_options(-fsanitize=address,undefined)
endif()

find_program(CCACHE ccache)
# With each result, ccache shares the list of its headers. In a folder whose name is written differently there, as one
# with a space, the list keeps that folder's paths: another checkout would watch those, and miss changes to its own.
if(CCACHE AND NOT PROJECT_SOURCE_DIR MATCHES "[ #$]")
    set(CMAKE_CXX_COMPILER_LAUNCHER ${PROJECT_SOURCE_DIR}/scripts/cached-compile.sh ${PROJECT_SOURCE_DIR})
endif()

find_program(MOLD mold)
if(MOLD)
    # Without separate-code, mold 1.10 makes a program that cannot start when its code ends close to a page's end.
    add_link_options(-fuse-ld=mold LINKER:-z,separate-code)
endif()
