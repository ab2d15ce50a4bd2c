#!/usr/bin/env bash
# The game is killed at random moments, while it starts and while it saves. Each start must find the last farm that was
# saved or a newer one, and no damaged file. killed.sh PLAYTEST
set -euo pipefail

kills=${KILLS:-${HOLLOWBECK_LONG_TESTS:+1000}}
folder=$(mktemp -d)
log=$folder/log
export TMPDIR=$folder # what a killed program cannot clear away goes with this folder
trap 'kill -KILL "$game" 2>/dev/null || true; rm -r "$folder"' EXIT

fail() {
    echo "Start $round: $1"
    tail -n 20 "$log"
    exit 1
}
last() { sed -n "s/^$1 \([0-9]*\)$/\1/p" "$log" | tail -n 1; }

saved=0
for ((round = 1; round <= ${kills:-8}; ++round)); do
    : >"$log"
    "$1" "$(dirname "$0")/save-for-ever.lua" --data "$folder/data" >>"$log" 2>&1 &
    game=$!
    if ((round % 4 == 3)); then
        sleep "0.$((RANDOM % 10))$((RANDOM % 10))"
    else
        until grep -q '^loaded' "$log"; do
            kill -0 "$game" 2>/dev/null || fail "the game has ended by itself."
            sleep 0.01
        done
        sleep "0.0$((RANDOM % 10))$((RANDOM % 10))"
    fi
    kill -KILL "$game"
    wait "$game" 2>/dev/null || true

    loaded=$(last loaded)
    ((${loaded:-$saved} >= saved)) || fail "save $saved was made, but $loaded was loaded."
    ! compgen -G "$folder/data/*.damaged-*" || fail "a file was damaged."
    newest=$(last saved)
    saved=${newest:-$saved}
done

((saved > 0)) || fail "nothing was ever saved."
echo "Killed $((round - 1)) times during $saved saves."
