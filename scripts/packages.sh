#!/usr/bin/env bash
# Called by ./play and ./test, with what they need beyond the game itself: installs the Debian packages that are missing, or says how to.
missing=""
if command -v dpkg-query >/dev/null; then
    wanted="libgl1 libegl1 libgl1-mesa-dri libxcursor1 libxi6 libxrandr2 libxss1 libxkbcommon0 $*"
    installed=$(dpkg-query -W -f='${db:Status-Status} ${Package}\n' $wanted 2>/dev/null | sed -n 's/^installed //p')
    for package in $wanted; do grep -qx "$package" <<<"$installed" || missing="$missing $package"; done
fi
if [ -n "$missing" ]; then
    if [ "$(id -u)" != 0 ]; then
        echo "Some system packages are missing. Please run:  sudo apt-get install$missing" >&2
        exit 1
    fi
    echo "Installing$missing" >&2
    { apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing; } >/dev/null || exit 1
fi
command -v dotnet >/dev/null || { echo "The .NET 10 SDK is missing: https://dotnet.microsoft.com/download" >&2; exit 1; }
