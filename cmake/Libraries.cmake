# The installed libraries, as one target. scripts/setup.sh knows their Debian packages.
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(Boost 1.81 REQUIRED CONFIG)
find_package(glm REQUIRED)
find_package(nlohmann_json REQUIRED)
find_package(spdlog REQUIRED)
pkg_check_modules(Installed REQUIRED IMPORTED_TARGET
    sdl2 SDL2_image egl glesv2 freetype2 harfbuzz lua5.4-c++ pugixml libcurl libzip libzstd nettle sqlite3)
# Debian describes these neither to pkg-config nor to CMake.
foreach(part Recast Detour DetourCrowd)
    find_library(${part}_LIBRARY ${part} REQUIRED)
    list(APPEND navigation_libraries ${${part}_LIBRARY})
endforeach()

add_library(libraries INTERFACE)
target_include_directories(libraries INTERFACE ${PROJECT_SOURCE_DIR})
target_compile_definitions(libraries INTERFACE GLM_FORCE_CTOR_INIT EGL_NO_X11)
target_link_libraries(libraries INTERFACE
    PkgConfig::Installed Threads::Threads Boost::headers glm::glm nlohmann_json::nlohmann_json spdlog::spdlog
    ${navigation_libraries})

add_library(server_libraries INTERFACE)
pkg_check_modules(ServerInstalled REQUIRED IMPORTED_TARGET nettle sqlite3)
target_link_libraries(server_libraries INTERFACE
    PkgConfig::ServerInstalled Threads::Threads Boost::headers nlohmann_json::nlohmann_json spdlog::spdlog)
