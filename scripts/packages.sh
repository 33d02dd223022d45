# Sourced by ./play and ./test: installs the Debian packages that are missing, or says how to.
packages="libgl1 libegl1 libgl1-mesa-dri fonts-unifont fonts-dotgothic16"
missing=""
if command -v dpkg-query >/dev/null; then
    for p in $packages; do
        dpkg-query -W -f='${Status}' "$p" 2>/dev/null | grep -q "ok installed" || missing="$missing $p"
    done
fi
if [ -n "$missing" ]; then
    if [ "$(id -u)" = 0 ]; then
        apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing >/dev/null
    else
        echo "Some system packages are missing. Please run:  sudo apt-get install$missing" >&2
        exit 1
    fi
fi
command -v dotnet >/dev/null || { echo "The .NET 10 SDK is missing: https://dotnet.microsoft.com/download" >&2; exit 1; }
