#!/usr/bin/env bash
# Starts the real ./play as a newcomer and plays with mouse and keyboard from the registration through the first
# battle. Needs a display of its own, 1480x720 (xvfb-run). The log shows the game's progress.
cd "$(dirname "$0")/../.." || exit 1
KX_HOME=$(mktemp -d) || exit 1
export KX_HOME SDL_AUDIODRIVER=dummy
unset KX_NETWORK
log=$KX_HOME/game.log

./play 2> "$KX_HOME/warnings" &
game=$!
trap 'kill $game 2> /dev/null; wait; rm -rf "$KX_HOME"' EXIT

fail() {
    echo "$1" "The log ends with:"
    tail -n 10 "$log" | cut -c 1-200
    cat "$KX_HOME/warnings"
    exit 1
}

click() { xdotool mousemove "$1" "$2" mousedown 1 sleep 0.1 mouseup 1 sleep 0.3; }

# until_logged TEXT ACTION: a slow machine may not show a control yet, so every action is one that can be repeated.
until_logged() {
    local deadline=$((SECONDS + 240))
    until grep -qsF "$1" "$log"; do
        kill -0 $game 2> /dev/null || fail "The game ended before '$1'."
        ((SECONDS < deadline)) || fail "The game did not come to '$1'."
        $2
    done
    echo "$SECONDS s: $1"
}

look() { sleep 0.2; }

register() {
    click 1150 285 # the password
    xdotool key ctrl+a type secret1
    click 1170 393
    sleep 1
}

log_in() { click 1170 373; }

enter_game() {
    click 1343 193 # closes the notices
    click 1025 699 # the consent box; if this clears it, the next attempt ticks it again
    click 1200 640
    sleep 1
}

# Any tap advances a dialogue; the tutorial points at the three hero cards and the formation god.
fight() {
    click 620 640
    click 740 640
    click 860 640
    click 82 646
}

until_logged user/fast_reg1 look
until_logged user/fast_reg2 register
until_logged us.user.login log_in
until_logged us.user.ready enter_game
until_logged first_battle_start fight
until_logged first_battle_end fight

# SDL turns the signal into the event of a closed window.
kill $game
wait $game || fail "The game ended with status $?."
[ ! -s "$KX_HOME/warnings" ] || fail "The game gave warnings."
