#!/usr/bin/env bash
# The real program in a real window: it opens, follows the mouse, survives being hidden, and ends cleanly.
# window.sh PROGRAM, on a desktop of its own (xvfb-run).
set -euo pipefail

XDG_DATA_HOME=$(mktemp -d)
export XDG_DATA_HOME SDL_AUDIODRIVER=dummy
log=$XDG_DATA_HOME/log
"$1" --size=960x540 >"$log" 2>&1 &
game=$!
trap 'kill "$game" 2>/dev/null || true; cat "$log"; rm -r "$XDG_DATA_HOME"' EXIT

window=$(timeout 60 xdotool search --sync --onlyvisible --name '^Hollowbeck$' | tail -n 1)
sleep 2
xdotool mousemove --window "$window" 300 300 mousedown 1 sleep 0.2 mousemove --window "$window" 500 350 sleep 0.2 mouseup 1
xdotool click 4 windowsize "$window" 800 600 sleep 0.5 windowunmap "$window" sleep 0.5 windowmap "$window" sleep 1

kill -TERM "$game"
wait "$game"
! grep -E 'Error|Critical' "$log"
