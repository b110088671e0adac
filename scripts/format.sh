#!/usr/bin/env bash
# Lays out the C++ lines that differ from the last commit, those of new files too.
set -euo pipefail
cd "$(dirname "$0")/.."
source scripts/packages.sh
source scripts/build.sh
install_packages "clang-format$clang"
git add --intent-to-add -- '*.h' '*.cpp'
git "clang-format$clang" --force --extensions h,cpp HEAD
