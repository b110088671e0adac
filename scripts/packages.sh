# What the project needs from Debian. Sourced by ./run and ./test.
packages=(
    ca-certificates ccache clang-16 cmake git libclang-rt-16-dev lld-16 ninja-build pkg-config
    libegl-dev libfmt-dev libfreetype-dev libfribidi-dev libgl1-mesa-dri libgles-dev libglm-dev libharfbuzz-dev libicu-dev
    libcurl4-openssl-dev libpcre2-dev libpugixml-dev librsvg2-dev libsimdjson-dev libssl-dev libboost-dev
    libx11-dev libsdl2-dev libsdl2-image-dev libsndfile1-dev libimgui-dev
    libebur128-dev libfluidsynth-dev libvorbis-dev musescore-general-soundfont-small
    fonts-noto-core fonts-noto-cjk
)
test_packages=(libbenchmark-dev libboost-graph-dev libgmock-dev libgtest-dev openssl xvfb)

install_packages() {
    local missing=()
    for package in "$@"; do
        dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] && return
    echo "Installing: ${missing[*]}" >&2
    local as_root=()
    [ "$(id -u)" -eq 0 ] || as_root=(sudo)
    "${as_root[@]}" apt-get update -qq >&2
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >&2
}
