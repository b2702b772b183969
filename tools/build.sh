# Shared by ./play and ./test: installs the missing packages and builds. Each step says what it does, and a
# step that fails says why.

# Without this, the shell ignores Ctrl+C while it waits for a command that ends well all the same.
trap "exit 130" INT

# The game needs Boost 1.81, which Debian 12 has beside an older default; on later releases the default will do.
grep -qs 'VERSION_ID="12"' /etc/os-release && boost=1.81 || boost=""
packages="g++ cmake ninja-build ccache mold libsdl2-dev libsdl2-image-dev libsdl2-mixer-dev libfreetype-dev
    libboost$boost-dev libboost-json$boost-dev libboost-stacktrace$boost-dev libcurl4-openssl-dev libssl-dev libpugixml-dev
    libgtest-dev libgmock-dev libbenchmark-dev libsqlite3-dev fonts-lxgw-wenkai fonts-symbola"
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

    local by_hand=("As root, this installs them:" "    apt-get install$missing")
    if [ "$(id -u)" != 0 ]; then
        command -v sudo > /dev/null || stop "Packages are missing." "${by_hand[@]}"
        become_root=sudo
    fi
    echo "Installing$missing"
    local log
    log=$(mktemp)
    if ! { $become_root apt-get update && $become_root env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends $missing; } > "$log" 2>&1; then
        stop "They could not be installed. $log says:" "$({ grep -E "^[EW]:" "$log" || cat "$log"; } | head -n 5)" "${by_hand[@]}"
    fi
    rm "$log"
}

# build TARGET...: the first time takes some minutes, later only what has changed.
build() {
    mkdir -p $build_folder && [ -w $build_folder ] || stop "$PWD/$build_folder cannot be written."
    exec 8< $build_folder
    flock --nonblock 8 || { echo "Waiting until another build in this folder has ended."; flock 8; }

    # The build knows its own place, so a folder that was moved or copied is built anew.
    local place
    place=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' $build_folder/CMakeCache.txt 2> /dev/null)
    if [ ! -f $build_folder/build.ninja ] || [ ! "$place" -ef . ]; then
        echo "Building; the first time takes some minutes."
        find $build_folder -mindepth 1 -delete
        cmake -G Ninja -S . -B $build_folder $build_options > $build_folder/cmake.log 2>&1 ||
            stop "The build could not be prepared:" "$(tail -n 15 $build_folder/cmake.log)"
    fi
    if [ -t 1 ]; then
        ninja -C $build_folder "$@" || stop "The build failed; the reason stands above."
    else
        local said
        said=$(ninja --quiet -C $build_folder "$@" 2>&1) || stop "The build failed:" "$said"
    fi
    exec 8<&-
}
