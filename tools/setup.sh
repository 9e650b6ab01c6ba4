# Shared by ./play, ./test and CI: finds or installs what a machine lacks, and builds.

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

# Compilers that wait for the next build make it a few seconds shorter, and hold a gigabyte while one plays.
export MSBUILDDISABLENODEREUSE=1 UseSharedCompilation=false

# Without that library the SDK's commands refuse to run; the game does not use it.
[ "$(uname)" != Linux ] || [ -n "$(find /usr/lib* -maxdepth 2 -name 'libicuuc.so*' -print -quit 2>/dev/null)" ] ||
    export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1

fail() {
    echo "$*" >&2
    exit 1
}

# Installs those of the named Debian packages that are missing. Other systems are trusted to have their own.
need_packages() {
    command -v dpkg-query >/dev/null || return 0
    local missing=() package as_root=() known
    # Asked once for all, since every start waits for it.
    known=$(dpkg-query -W -f=' ${Package}=${db:Status-Status} ' "$@" 2>/dev/null || true)
    for package in "$@"; do
        [[ $known = *" $package=installed "* ]] || missing+=("$package")
    done
    [ ${#missing[@]} -gt 0 ] || return 0
    if [ "$(id -u)" != 0 ]; then
        sudo -n true 2>/dev/null || fail "Please install these first:  sudo apt-get install ${missing[*]}"
        as_root=(sudo)
    fi
    echo "Installing ${missing[*]} ..." >&2
    "${as_root[@]}" apt-get update -qq >&2 || true
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq "${missing[@]}" >/dev/null ||
        fail "Could not install: ${missing[*]}"
}

# A newer one will not do: global.json asks for this.
has_dotnet() { dotnet --list-sdks 2>/dev/null | grep -q '^10\.0\.'; }

need_dotnet() {
    has_dotnet && return
    if apt-cache show dotnet-sdk-10.0 >/dev/null 2>&1; then need_packages dotnet-sdk-10.0; fi
    has_dotnet || fail "Please install the .NET 10 SDK first, beside any other: https://dotnet.microsoft.com/download/dotnet/10.0"
}

need_window() { need_packages libgl1 libgl1-mesa-dri libglx-mesa0 libx11-6 libxcursor1 libxi6 libxinerama1 libxrandr2; }

need_virtual_screen() { need_packages xvfb xauth; }

# Under Wayland that is XWayland's.
has_screen() { [ "$(uname)" != Linux ] || [ -n "${DISPLAY:-}" ]; }

# Settings that the runtime takes only from the environment, and in hexadecimal.
tune_for_tests() {
    # A collection stops all tests at once, and would come every few megabytes. This is 128 MB.
    export DOTNET_GCgen0size=8000000
    # Hot code is optimised only after a pause in which nothing new has been called, and tests never make one.
    # So its calls are counted at once, and it is optimised after 256.
    export DOTNET_TC_CallCountingDelayMs=0 DOTNET_TC_CallCountThreshold=100
}

is_built() {
    local stamp="$root/artifacts/$(basename "$1").built"
    [ -e "$stamp" ] &&
        [ -z "$(find "$root/src" "$root/$(dirname "$1")" "$root"/Directory.*.props -newer "$stamp" -print -quit)" ]
}

# Builds a project unless nothing has changed since its last build. Only the compiler's complaints are shown.
# What follows the project is the command for dotnet, if that is not "build".
build() {
    local project=$1 stamp output in_turn=(env)
    shift
    stamp="$root/artifacts/$(basename "$project").built"
    if is_built "$project"; then return; fi
    need_dotnet
    mkdir -p "$root/artifacts"
    touch "$stamp.$$"
    # Two builds at once, from two terminals, would write the same files.
    command -v flock >/dev/null && in_turn=(flock --close "$root/artifacts/build.lock")
    if ! output=$("${in_turn[@]}" dotnet "${@:-build}" "$root/$project" -c Release -v q -tl:off -clp:NoSummary 2>&1)
    then
        rm "$stamp.$$"
        [[ $output != *NU1301* ]] ||
            fail "The first build needs the internet (about 70 MB). $(grep -m 1 -o 'Unable to load[^[]*' <<<"$output")"
        fail "$(echo "$output" | sed -e "s|$root/||g" -e 's| \[[^]]*\.csproj\]$||' | awk '!seen[$0]++')"
    fi
    mv "$stamp.$$" "$stamp"
}
