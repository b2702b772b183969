# Shared by ./play and ./test: installs the missing packages and builds. Each step says what it does, and a
# step that fails says why.

# The game needs Boost 1.81, which Debian 12 has beside an older default; on later releases the default will do.
grep -qs 'VERSION_ID="12"' /etc/os-release && boost=1.81 || boost=""
packages="g++ cmake ninja-build ccache mold libsdl2-dev libsdl2-image-dev libsdl2-mixer-dev libfreetype-dev
    libboost$boost-dev libboost-json$boost-dev libboost-stacktrace$boost-dev libcurl4-openssl-dev libssl-dev libpugixml-dev
    libgtest-dev libgmock-dev libbenchmark-dev libsqlite3-dev fonts-lxgw-wenkai"
build_folder=build
build_options=""

stop() {
    printf '%s\n' "$@" >&2
    exit 1
}

install_missing() {
    command -v dpkg-query > /dev/null || stop "This needs Debian 12 or 13: it takes its tools and libraries from there."
    local installed missing="" package become_root=""
    installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' $packages 2> /dev/null)
    for package in $packages; do
        grep -qx "installed $package" <<< "$installed" || missing+=" $package"
    done
    [ -n "$missing" ] || return 0

    if [ "$(id -u)" != 0 ]; then
        command -v sudo > /dev/null || stop "These packages are missing, and only root can install them:" "    apt-get install$missing"
        become_root=sudo
    fi
    echo "Installing$missing"
    local log
    log=$(mktemp)
    if ! { $become_root apt-get update && $become_root env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends $missing; } > "$log" 2>&1; then
        stop "They could not be installed. Is there a network? $log says:" "$(grep -E "^(E|Err|W):?" "$log" | tail -n 3)"
    fi
    rm "$log"
}

# build TARGET...: the first time takes some minutes, later only what has changed.
build() {
    if [ ! -f $build_folder/build.ninja ]; then
        echo "Building; the first time takes some minutes."
        mkdir -p $build_folder
        cmake -G Ninja -S . -B $build_folder $build_options > $build_folder/cmake.log 2>&1 ||
            stop "The build could not be prepared:" "$(tail -n 15 $build_folder/cmake.log)"
    fi
    if [ -t 1 ]; then
        ninja -C $build_folder "$@" || stop "The build failed; the reason stands above."
    else
        local said
        said=$(ninja --quiet -C $build_folder "$@" 2>&1) || stop "The build failed:" "$said"
    fi
}
