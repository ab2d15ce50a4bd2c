#!/usr/bin/env bash
# The real program in a real window: it asks for consent, follows the mouse, survives being hidden, lets no second
# game at its data, and saves as its terminal closes or its desktop goes. Without its content it says so in a box of the
# system's.
# window.sh PROGRAM, on a desktop of its own (xvfb-run).
set -euo pipefail

diff <("$1" --help) <("$(dirname "$0")/../../play" --help)  # the second tells it without building the game

XDG_DATA_HOME=$(mktemp -d)
export XDG_DATA_HOME SDL_AUDIODRIVER=dummy
log=$XDG_DATA_HOME/log
env --default-signal=HUP "$1" --size=960x540 >"$log" 2>&1 &
game=$! desktop=
trap 'kill $game $desktop 2>/dev/null || true; cat "$log"; rm -r "$XDG_DATA_HOME"' EXIT

window=$(timeout 60 xdotool search --sync --onlyvisible --name '^Hollowbeck$' | tail -n 1)
sleep 2
xdotool mousemove --window "$window" 580 400 sleep 0.2 mousedown 1 sleep 0.2 mouseup 1  # "Agree and play"
sleep 8
xdotool mousemove --window "$window" 300 300 mousedown 1 sleep 0.2 mousemove --window "$window" 500 350 sleep 0.2 mouseup 1
xdotool click 4 windowsize "$window" 800 600 sleep 0.5 windowunmap "$window" sleep 0.5 windowmap "$window" sleep 1

{ "$1" 2>&1 || true; } | grep -q 'running already'

save=$XDG_DATA_HOME/hollowbeck/save.data
kill -HUP "$game"
kill -HUP "$game" 2>/dev/null || true  # the shell sends one, too
wait "$game"
test -s "$save"
! grep -E 'Error|Critical' "$log"

Xvfb -displayfd 3 -screen 0 1280x800x24 3>"$XDG_DATA_HOME/display" >/dev/null 2>&1 &
desktop=$!
until [[ -s $XDG_DATA_HOME/display ]]; do sleep 0.1; done
DISPLAY=:$(<"$XDG_DATA_HOME/display") "$1" --size=960x540 >>"$log" 2>&1 &
game=$!
sleep 12
rm "$XDG_DATA_HOME"/hollowbeck/save.*
kill "$desktop"
if wait "$game"; then exit 1; fi
test -s "$save"

cp "$1" "$XDG_DATA_HOME/moved"
LC_ALL=C "$XDG_DATA_HOME/moved" >/dev/null 2>&1 &
game=$!
LC_ALL=C timeout 20 xdotool search --sync --onlyvisible --name '^Hollowbeck$' key Return
if wait "$game"; then exit 1; fi
