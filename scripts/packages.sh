# What the project needs from Debian: to be played, and for its tests and benchmarks too.
clang=  # the distribution's own, except where that is too old
[[ $(cat /etc/debian_version 2>/dev/null) != 12* ]] || clang=-16
packages=(
    ca-certificates ccache clang$clang cmake git libclang-rt$clang-dev lld$clang ninja-build pkg-config
    libegl-dev libfmt-dev libfreetype-dev libfribidi-dev libgl1-mesa-dri libgles-dev libglm-dev libharfbuzz-dev libicu-dev
    libcurl4-openssl-dev libpcre2-dev libpugixml-dev librsvg2-dev libsimdjson-dev libssl-dev libboost-dev
    libx11-dev libsdl2-dev libsdl2-image-dev libsndfile1-dev libimgui-dev
    libebur128-dev libfluidsynth-dev libvorbis-dev musescore-general-soundfont-small
    fonts-noto-core fonts-noto-cjk
)
test_packages=("${packages[@]}" libbenchmark-dev libboost-graph-dev libgmock-dev libgtest-dev openssl xvfb)
