#!/usr/bin/env bash
# Starts the game as life has it: from a folder that was moved, beside another build, after Ctrl+C, with servers that
# die, while the browser is still open that an earlier game has started, and without the right to use sudo. ./play and
# ./test are the real ones. What they build is a stand-in for the project, which takes its programs from the folder $1.
# Needs a display of its own, 1480x720 (xvfb-run).
programs=$(cd "$1" && pwd) && cd "$(dirname "$0")/../.." && place=$(mktemp -d) || exit 1
export KX_HOME=$place/home SDL_AUDIODRIVER=dummy PATH=$place/bin:$PATH
unset KX_NETWORK
log=$KX_HOME/game.log

mkdir -p "$place/bin" "$place/game/tools"
cp play test "$place/game"
cp tools/build.sh "$place/game/tools"
ln -s /bin/true "$place/game/tools/format"
ln -s /bin/true "$place/game/tools/check_type_names"
cat > "$place/game/CMakeLists.txt" << END
cmake_minimum_required(VERSION 3.25)
project(stand_in NONE)
file(GLOB sources CONFIGURE_DEPENDS *.cpp)
add_custom_target(game ALL COMMAND flock --nonblock busy sleep 0.5 COMMAND ln -sf "$programs/game" "$programs/kx_localserver" .)
add_custom_target(kx_localserver DEPENDS game)
enable_testing()
add_test(NAME passes COMMAND true)
END

command_that() { cat > "$place/bin/$1" && chmod +x "$place/bin/$1"; }
command_that dpkg-query <<< "#!/bin/sh
[ -e '$place/bare' ] || printf 'installed %s\n' \"\$@\""
command_that id <<< "#!/bin/sh
echo 1000"
command_that sudo <<< "#!/bin/sh
echo 'player is not in the sudoers file.' >&2
exit 1"
command_that xdg-open <<< "#!/bin/sh
echo \$\$ > '$place/browser'
exec sleep 600"

fail() {
    printf '%s\n' "$1" "It said:"
    tail -n 20 "$place/said"
    echo "The log ends with:"
    tail -n 10 "$log" | cut -c 1-200
    exit 1
}

# Each start is a process group, which the terminal's Ctrl+C ends as a whole.
set -m
start() {
    rm -f "$log"
    "$place/$folder/play" > "$place/said" 2>&1 < /dev/null &
    game=$!
}
interrupt() {
    for ((tries = 0; tries < 60; ++tries)); do  # a shell that has just begun may miss the first one
        kill -INT -- -$game 2> /dev/null || return
        sleep 0.5
    done
    fail "$scene: it goes on."
}
until_logged() {
    for ((tries = 0; tries < 1200; ++tries)); do
        grep -qs "$1" "$log" && return
        kill -0 $game 2> /dev/null || fail "$scene: it ended before '$1'."
        $2
        sleep 0.1
    done
    fail "$scene: it did not come to '$1'."
}
trap 'kill $game $(cat "$place/browser" 2> /dev/null) 2> /dev/null; wait; rm -rf "$place"' EXIT

folder=game scene="A first start"
start
until_logged "first frame shown"
interrupt

scene="A folder that was moved, beside another build"
folder="a folder 影"
mv "$place/game" "$place/$folder"
"$place/$folder/test" > "$place/tested" 2>&1 < /dev/null &
tests=$!
start
until_logged "first frame shown"
wait $tests || fail "$scene: ./test failed: $(cat "$place/tested")"
interrupt

for moment in 0.1 0.4 0.7 0.8 0.9 1 1.2 1.5 2; do
    scene="Ctrl+C after $moment s"
    start
    sleep $moment
    interrupt
done
start
until_logged "first frame shown"

scene="Servers that die"
server=$(pgrep -f "kx_localserver $KX_HOME")
kill -KILL "$server" || fail "$scene: there is none."
served_twice() { [ "$(grep -c "account service" "$log")" = 2 ]; }
for ((tries = 0; tries < 100; ++tries)); do served_twice && break || sleep 0.1; done
served_twice || fail "$scene: they did not come back."
[ "$(grep "account service" "$log" | sort -u | wc -l)" = 1 ] || fail "$scene: they came back elsewhere."

scene="A browser that outlives the game"
open_terms() {
    xdotool mousemove 1343 193 click 1 mousemove 1100 699 click 1
    [ ! -f "$place/browser" ] || echo "the browser is open" >> "$log"
}
until_logged "the browser is open" open_terms
kill $game
wait $game
start
until_logged "first frame shown"
kill -0 "$(cat "$place/browser")" || fail "$scene: it has ended."
interrupt

scene="Without the right to use sudo"
touch "$place/bare"
start
wait $game && fail "$scene: it should have ended."
grep -q "not in the sudoers file" "$place/said" && grep -q "apt-get install g++" "$place/said" || fail "$scene:"
