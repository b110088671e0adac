# Installs packages and builds. Sourced by ./run, ./test and the scripts beside this one.

# prepare PRESET TARGET PACKAGES…: installs the packages that are missing, then builds.
# Two builds in one clone would write the same files, so the second one waits.
prepare() {
    check_folder
    (
        flock --nonblock 9 || { echo "Another build is running here: waiting until it is done." >&2; flock 9; }
        install_packages "${@:3}"
        forget_stale_files "build/$1"
        cmake --preset "$1" >build/configure.log 2>&1 ||
            { cat build/configure.log >&2; give_up "All that is needed stands in scripts/packages.sh."; }
        follow "Building" cmake --build --preset "$1" --target "$2"
    ) 9>build/lock
}

give_up() { echo "$1" >&2; exit 1; }

check_folder() {
    local build=$PWD/build foreign
    [[ $PWD != *[\"\#\;\<\>\[\]\\]* ]] ||
        give_up "Nothing can be built in a folder with one of \"#;<>[]\\ in its path: $PWD"
    mkdir -p build
    # What is gone by then was another build's that is running.
    foreign=$(find build -type f,d ! -writable -exec test -e {} \; -print -quit 2>/dev/null) || true
    [ -z "$foreign" ] || give_up "$PWD/$foreign belongs to somebody else. This helps: sudo chown -R $(id -u) ${build@Q}"
}

# Ninja goes by dates and trusts what it finds. Where it would be wrong, all is built anew, most of it from ccache.
forget_stale_files() {
    local -x LC_ALL=C
    local stale
    mkdir -p "$1"
    touch build/lock  # what is newer was made while the clock was ahead; what is empty, before a power cut
    stale=$(find "$1" -type f \( -empty -o -newer build/lock \) -print -delete)
    find . \( -name .git -o -name build \) -prune -o -type f -newer build/lock -exec touch {} + || true
    # The folder may have been moved. Packages keep the dates of their making, so a newer header can look old.
    { pwd; find -L /usr/include /usr/bin/clang* -type f -printf '%p %s %T@\n' 2>/dev/null; } |
        sort >build/made-from || true
    stale+=$(comm -23 "$1/made-from" build/made-from 2>&1) || true
    [ -z "$stale" ] || rm -rf "$1"/{CMakeCache.txt,CMakeFiles,.ninja_log}
    mv build/made-from "$1"
}

install_packages() {
    command -v apt-get >/dev/null || return 0  # CMake names what is missing
    local missing as_root=()
    missing=$(comm -23 <(printf '%s\n' "$@" | sort) <(installed "$@" | sort) | xargs)
    [ "$missing" ] || return 0
    echo "Installing: $missing" >&2
    [ "$(id -u)" -eq 0 ] || as_root=(sudo)
    "${as_root[@]}" true ||  # asks for the password before anything moves
        give_up "Only an administrator can do that. With the password of root:
su - -c 'apt-get update; apt-get install --no-install-recommends $missing'"
    local apt=("${as_root[@]}" env DEBIAN_FRONTEND=noninteractive
        apt-get -o DPkg::Lock::Timeout=600 -o APT::Status-Fd=1)
    local install=("${apt[@]}" install -y --no-install-recommends $missing)
    follow "Looking for packages" "${apt[@]}" update || true  # one source of several may be gone
    follow "Fetching packages" "${install[@]}" --download-only
    follow "Installing packages" "${install[@]}"
}

installed() { dpkg-query -W -f='${db:Status-Status} ${Package}\n' "$@" 2>/dev/null | sed -n 's/^installed //p'; }

# follow TITLE COMMAND…: runs a command and says how far it is, in a line that moves or, without a terminal, in a new
# one now and then. What the command itself prints is shown only if it fails.
follow() {
    local log status=0
    log=$(mktemp)
    "${@:2}" 2>&1 | tee "$log" | show_progress "$1" || status=$?
    [ $status -eq 0 ] || grep -avE '^\[[0-9]+/[0-9]+\]|^..status:' "$log" >&2
    rm -f "$log"
    return $status
}

# Understands "[12/300] Building …" and the "pmstatus:cmake:12.5:Installing cmake" of packages.
show_progress() {
    local line percent next=$((SECONDS + 3))
    while IFS= read -r line; do
        if [[ $line =~ ^\[([0-9]+)/([0-9]+)\] ]]; then
            percent=$((100 * BASH_REMATCH[1] / BASH_REMATCH[2]))
        elif [[ $line =~ ^[dp][lm]status:[^:]*:([0-9]+) ]]; then
            percent=${BASH_REMATCH[1]}
        else
            continue
        fi
        if [ -t 2 ]; then
            printf '\r%s: %d %%\033[K' "$1" "$percent" >&2
        elif ((SECONDS >= next)); then
            printf '%s: %d %%\n' "$1" "$percent" >&2
            next=$((SECONDS + 20))
        fi
    done
    [ ! -t 2 ] || printf '\r\033[K' >&2
}
