#!/usr/bin/env bash
# Has the automatic player play shops, each with three seeds, and prints after how many minutes it reached what, what
# each machine earned and cost, and how many minutes of play two hours away are worth:
#   scripts/balance.sh 4 5
set -euo pipefail
cd "$(dirname "$0")/.."
source scripts/packages.sh
source scripts/build.sh
prepare release cats "${packages[@]}"

# In three pieces of the quality that one wears by then.
play() {
    local shop=$1 seed=$2 orders=(--do "1 guides done" --do "3 level $1") folder
    folder=$(mktemp -d)
    for piece in 1002 2002 3002; do
        ((shop < 4)) || orders+=(--do "12 piece $piece $((shop < 7 ? 2 : 3))" --do "13 wear $piece")
    done
    build/release/bin/cats --headless --autoplay --seed "$seed" --seconds 25000 --data "$folder" "${orders[@]}" 2>&1 |
        grep -aE "^(firsts|income|two hours away|shop:)" | sed "s/^/$shop, seed $seed: /"
    rm -r "$folder"
}

for shop in "$@"; do
    for seed in 1 2 3; do play "$shop" "$seed" & done
    wait
done
