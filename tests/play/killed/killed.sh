#!/usr/bin/env bash
# The game is killed at random moments, while it starts and while it saves. Each start must find the last farm that was
# saved or a newer one, and no damaged file. Several farms go through this side by side. killed.sh PLAYTEST
set -euo pipefail

playtest=$1
scenario=$(dirname "$0")/save-for-ever.lua
farms=2 kills_each=4
[[ ${HOLLOWBECK_LONG_TESTS:-} ]] && farms=4 kills_each=250
kills_each=${KILLS_EACH:-$kills_each}

fail() {
    echo "Start $round: $1"
    tail -n 20 "$log"
    exit 1
}
last() { sed -n "s/^$1 \([0-9]*\)$/\1/p" "$log" | tail -n 1; }

kill_again_and_again() {
    folder=$(mktemp -d)
    log=$folder/log
    export TMPDIR=$folder # what a killed program cannot clear away goes with this folder
    trap 'kill -KILL "$game" 2>/dev/null || true; rm -r "$folder"' EXIT

    saved=0
    for ((round = 1; round <= kills_each; ++round)); do
        : >"$log"
        "$playtest" "$scenario" --data "$folder/data" >>"$log" 2>&1 &
        game=$!
        if ((round % 4 == 3)); then
            sleep "0.$((RANDOM % 10))$((RANDOM % 10))"
        else
            until grep -q '^loaded' "$log"; do
                kill -0 "$game" 2>/dev/null || fail "the game has ended by itself."
                sleep 0.03
            done
            sleep "0.0$((RANDOM % 10))$((RANDOM % 10))"
        fi
        kill -KILL "$game" 2>/dev/null || fail "the game has ended by itself."
        wait "$game" 2>/dev/null || true

        loaded=$(last loaded)
        ((${loaded:-$saved} >= saved)) || fail "save $saved was made, but $loaded was loaded."
        ! compgen -G "$folder/data/*.damaged-*" || fail "a file was damaged."
        newest=$(last saved)
        saved=${newest:-$saved}
    done

    ((saved > 0)) || fail "nothing was ever saved."
    echo "Killed $kills_each times during $saved saves."
}

runs=()
for ((farm = 0; farm < farms; ++farm)); do
    kill_again_and_again &
    runs+=($!)
done
status=0
for run in "${runs[@]}"; do
    wait "$run" || status=1
done
exit $status
