# What ./play and ./test share: everything between a fresh Debian 12 and a built program. Sourced from the project's
# top folder. Each step looks first and is silent where there is nothing to do.

say() { printf '==> %s\n' "$*"; }
fail() { printf 'Hollowbeck: %s\n' "$*" >&2; exit 1; }

has_command() { command -v "$1" >/dev/null; }
has_library() { pkg-config --exists "$1" 2>/dev/null; }
has_file() { compgen -G "$1" >/dev/null; }
has_boost() { grep -qsE 'define BOOST_VERSION 10(8[1-9]|9)' /usr/{,local/}include/boost/version.hpp; }

# One need a line: the Debian package, then how to tell that the need is met, by whatever package.
BUILD_NEEDS='
clang-16              has_command clang++-16
cmake                 has_command cmake
ninja-build           has_command ninja
pkgconf               has_command pkg-config
npm                   has_command npm
libboost1.81-dev      has_boost
libglm-dev            has_library glm
nlohmann-json3-dev    has_library nlohmann_json
libspdlog-dev         has_library spdlog
libsdl2-dev           has_library sdl2
libsdl2-image-dev     has_library SDL2_image
libegl-dev            has_library egl
libgles-dev           has_library glesv2
libegl-mesa0          has_file /usr/share/glvnd/egl_vendor.d/*.json
libgl1-mesa-dri       has_file /usr/lib/*/dri/swrast_dri.so
fonts-dejavu-core     has_file /usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf
libfreetype-dev       has_library freetype2
libharfbuzz-dev       has_library harfbuzz
liblua5.4-dev         has_library lua5.4-c++
libpugixml-dev        has_library pugixml
librecast-dev         has_file /usr/include/recastnavigation/DetourCrowd.h
libcurl4-openssl-dev  has_library libcurl
libzip-dev            has_library libzip
libcpp-httplib-dev    has_library cpp-httplib
libsqlite3-dev        has_library sqlite3
nettle-dev            has_library nettle
libzstd-dev           has_library libzstd
libgtest-dev          has_library gtest
libgmock-dev          has_library gmock
'
TEST_NEEDS='
libclang-rt-16-dev    has_file /usr/lib/llvm-16/lib/clang/16*/lib/linux/libclang_rt.asan-*.a
xvfb                  has_command xvfb-run
xauth                 has_command xauth
xdotool               has_command xdotool
xfonts-base           has_file /usr/share/fonts/X11/*/*.[pP][cCfF]*
'

missing_packages() {
    local package check argument
    while read -r package check argument; do
        [[ -z $package ]] || "$check" "$argument" || printf '%s ' "$package"
    done <<<"$1"
}

install_packages() {
    local missing as_root=()
    read -ra missing <<<"$(missing_packages "$1")"
    ((${#missing[@]} > 0)) || return 0

    has_command apt-get || fail "this system has no apt-get; install what Debian 12 calls ${missing[*]} and try again."
    say "Installing ${missing[*]}"
    if ((EUID != 0)); then
        { has_command sudo && sudo -v; } || fail "installing them needs root or sudo, and neither is at hand."
        as_root=(sudo)
    fi
    "${as_root[@]}" apt-get update -qq --error-on=any ||
        fail "Debian's package lists can't be fetched; is the network there?"
    # ccache and mold only make building quicker: they come along, but are never a reason to install.
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive \
        apt-get install -y -qq --no-install-recommends "${missing[@]}" ccache mold >/dev/null ||
        fail "apt-get could not install ${missing[*]}; the game is made for Debian 12."
}

# Fails where the npm registry can't be reached.
install_pictures() {
    cmp -s package-lock.json node_modules/.installed && return 0
    say "Fetching the pictures and the font"
    npm ci --ignore-scripts --no-audit --no-fund --silent --fetch-retries=0 --fetch-timeout=20000 &&
        cp package-lock.json node_modules/.installed
}

# The folder whose sources build/PRESET compiles: still the old one, after this one was moved or copied.
configured_folder() { sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "build/$1/CMakeCache.txt"; }

# build PRESET [TARGET]
build() {
    local preset=$1 target=${2:-}
    if [[ ! -f build/$preset/build.ninja || CMakePresets.json -nt build/$preset/CMakeCache.txt ||
            ! $(configured_folder "$preset") -ef . ]]; then
        say "Configuring build/$preset; the first build takes a minute or two"
        cmake --preset "$preset" --fresh --log-level=WARNING >/dev/null ||
            fail "CMake could not configure build/$preset; its message stands above."
    fi
    say "Building build/$preset"
    cmake --build --preset "$preset" ${target:+--target "$target"} ||
        fail "the build failed; the compiler's message stands above."
}
