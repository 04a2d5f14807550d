# Shared by ./play and ./test: installs what is missing, then builds into a folder below build/.

# What the game is built with, a package a line: "libboost1.81-dev|libboost-dev", as one Debian or the next names it.
packages() { sed 's/#.*//; s/[[:space:]]*$//; /^$/d' tools/packages; }

on_debian() { [ -r /etc/os-release ] && grep -q '^ID=debian$' /etc/os-release; }

name_libraries() {
    echo "The game needs Clang 19 and these libraries, by the names that Debian gives them:" $(packages | sed 's/|/ or /') >&2
}

# Those of which no name is installed.
missing_packages() {
    local installed names
    installed=$(dpkg-query --show --showformat='${db:Status-Abbrev}${Package}\n' | sed -n 's/^ii *//p')
    packages | while read -r names; do
        grep -qxF "${names//|/$'\n'}" <<<"$installed" || echo "$names"
    done
}

# The first of its names that this Debian offers.
offered() {
    local name
    for name in ${1//|/ }; do
        if [ -n "$(apt-cache show "$name" 2>/dev/null)" ]; then echo "$name" && return; fi
    done
    echo "${1%%|*}"
}

install_missing() {
    local missing names root=()
    missing=$(missing_packages)
    [ -n "$missing" ] || return 0
    if [ "$(id -u)" != 0 ]; then
        if ! command -v sudo >/dev/null; then
            echo "There is no sudo here. As root, run: apt-get install" $(for names in $missing; do offered "$names"; done) >&2
            exit 1
        fi
        root=(sudo)
    fi
    "${root[@]}" apt-get update || true # what it offers may be known already
    missing=$(for names in $missing; do offered "$names"; done)
    echo "Installing what the game is built with:" $missing
    if ! "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install --yes --no-install-recommends $missing; then
        name_libraries
        exit 1
    fi
}

# As many at once as there are cores and, at 1.5 GB each, memory.
jobs_that_fit() {
    local cores memory
    cores=$(nproc 2>/dev/null || echo 2)
    memory=$(awk '/^MemAvailable/ { print int($2 / 1500000) }' /proc/meminfo 2>/dev/null || true)
    [ -n "$memory" ] && [ "$memory" -lt "$cores" ] && cores=$memory
    echo $((cores > 0 ? cores : 1))
}

# made_of FOLDER FILE: a digest of all that a file of that build was made of.
made_of() { (cd "$1" && ninja -t deps "$2" | sed -n 's/^    //p' | xargs cat 2>/dev/null | sha256sum); }

# build_game TARGET: as players get it.
build_game() { build build/play "$1" -DCMAKE_BUILD_TYPE=Release -DCMAKE_CXX_FLAGS_RELEASE="-O2 -DNDEBUG"; }

# build FOLDER TARGET CMAKE-OPTION...
build() {
    local folder=$1 target=$2 compiler launcher= header=CMakeFiles/engine.dir/cmake_pch.hxx.pch sum
    shift 2
    sum=$folder/$header.sum
    if on_debian; then install_missing; fi

    # A checkout that was moved or copied starts afresh.
    if [ ! -e "$folder/build.ninja" ] || ! grep -qxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "$folder/CMakeCache.txt"; then
        compiler=$(command -v clang++-19 || command -v clang++ || true)
        # Checkouts side by side share what was compiled; comments count, as a precompiled header knows its files by size.
        if command -v ccache >/dev/null; then
            launcher="env;CCACHE_BASEDIR=$PWD;CCACHE_NOHASHDIR=1;CCACHE_PCH_EXTSUM=1;CCACHE_COMMENTS=1;CCACHE_SLOPPINESS=pch_defines,time_macros;ccache"
        fi
        if ! cmake --fresh -S . -B "$folder" -G Ninja -DCMAKE_CXX_COMPILER="${compiler:-clang++}" \
            -DCMAKE_CXX_COMPILER_LAUNCHER="$launcher" "$@"; then
            rm -f "$folder/build.ninja"
            name_libraries
            exit 1
        fi
    fi

    # What is compiled with the precompiled header is known by what that was made of: then checkouts share it, and after
    # an update of the system's headers, whose dates are older than the build, the header is made anew.
    if [ -e "$sum" ] && [ "$(made_of "$folder" "$header")" != "$(cat "$sum")" ]; then rm -f "$folder/$header"; fi
    ninja -C "$folder" "$header"
    made_of "$folder" "$header" >"$sum"
    ninja -C "$folder" -j "${BUILD_JOBS:-$(jobs_that_fit)}" "$target"
}
