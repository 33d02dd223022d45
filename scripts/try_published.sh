#!/usr/bin/env bash
# The game as a player gets it: published, copied away from its sources, played with real keys, closed by its window, gone on with.
set -euo pipefail
cd "$(dirname "$0")/.."
if [ -z "${IN_VIRTUAL_SCREEN:-}" ]; then
    scripts/packages.sh xvfb xauth xdotool openbox wmctrl
    IN_VIRTUAL_SCREEN=yes exec xvfb-run -a -s "-screen 0 1280x800x24" "$0"
fi

away=$(mktemp -d)
private="$away/home/.local/share/The Unwritten Shore"
log="$private/log.txt"
game=""
leave() {
    [ -z "$game" ] || kill -9 "$game" 2>/dev/null || true
    rm -rf "$away"
}
trap leave EXIT

fail() {
    echo "The published game: $1"
    tail -n 20 "$away/output" 2>/dev/null || true
    exit 1
}
press() {
    local key
    for key; do
        xdotool keydown "$key"
        sleep .1
        xdotool keyup "$key"
        sleep .3
    done
}
start() {
    rm -f "$log"
    (cd / && HOME="$away/home" exec "$away/the game/Vorn") >"$away/output" 2>&1 &
    game=$!
}
in_game() { grep -q "current: 'InGame'" "$log" 2>/dev/null; }
walking() { grep -q "InGame_Field" "$log"; } # the log was written on arrival
continued() { grep -q "current: 'Title_LoadGame'" "$log"; }

# play_until CONDITION WHAT KEY...: presses the keys again and again, for some minutes at the most.
play_until() {
    local condition=$1 what=$2 end=$((SECONDS + 240))
    shift 2
    until $condition; do
        kill -0 "$game" 2>/dev/null || fail "it ended before $what."
        [ $SECONDS -lt $end ] || fail "$what is not reached."
        press "$@"
    done
}
close_window() {
    local end=$((SECONDS + 60))
    while kill -0 "$game" 2>/dev/null; do
        [ $SECONDS -lt $end ] || fail "it does not end when its window is closed."
        wmctrl -c "The Unwritten Shore" || true # it may just have gone
        sleep 2
        press Left Return # "Leave the shore?" begins at No
    done
    wait "$game" || fail "it did not end in good order."
}

dotnet publish src/Desktop -c Release -o "$away/the game" -v quiet
mkdir -p "$away/home"
HOME="$away/home" openbox >/dev/null 2>&1 &

start
play_until in_game "the first scene" Return
play_until walking "the first walk" space Left Return
close_window
start
play_until in_game "the saved game" Return
continued || fail "Continue is not offered."
close_window
echo "The published game can be played, closed and gone on with."
