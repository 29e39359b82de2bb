# Functions for ./play, ./test and ./publish: what they need from the system, and how it gets there.

missing=()

# need PACKAGE WHY CHECK...: notes the package when the check fails.
need() {
  local package=$1 why=$2
  shift 2
  if [[ " ${missing[*]} " != *" $package "* ]] && ! "$@" > /dev/null 2>&1; then
    missing+=("$package")
    echo "Missing: $package ($why)"
  fi
}

has_library() { [[ $(PATH=$PATH:/sbin:/usr/sbin ldconfig -p) == *"$1"* ]]; }
has_screen() { [ -n "${DISPLAY:-}" ] || [ "$(uname)" != Linux ]; }
has_driver() { compgen -G '/usr/lib*/dri/*_dri.so' || compgen -G '/usr/lib/*/dri/*_dri.so' || compgen -G '/usr/lib/*/gbm/dri_gbm.so'; }

need_for_content() {
  if ! command -v dotnet > /dev/null; then
    echo "The .NET SDK is needed first: https://dot.net/download" >&2
    exit 1
  fi
  [ "$(uname)" = Linux ] || return 0
  need ffmpeg "packs the songs and voices" command -v ffmpeg
  [ -d content/fonts/node_modules ] || need npm "fetches the fonts" command -v npm
}

# That, and what the window needs.
need_for_game() {
  need_for_content
  [ "$(uname)" = Linux ] || return 0
  need libgl1 "draws the picture" has_library libGL.so.1
  need libgl1-mesa-dri "draws without a graphics card too" has_driver
  need libx11-6 "opens the window" has_library libX11.so.6
  need libxrandr2 "knows the screens" has_library libXrandr.so.2
  need libxinerama1 "knows where the screens stand" has_library libXinerama.so.1
  need libxcursor1 "shows the pointer" has_library libXcursor.so.1
  need libxi6 "reads the mouse" has_library libXi.so.6
  need alsa-utils "plays the sound" has_library libasound.so.2
  has_screen || need xvfb "stands in for the screen that is not there" command -v Xvfb
}

# Installs what was noted, with sudo only when it must be.
install_missing() {
  [ ${#missing[@]} -gt 0 ] || return 0
  local root=()
  if [ "$(id -u)" != 0 ]; then
    root=(sudo)
  fi
  if ! command -v apt-get > /dev/null || { [ ${#root[@]} -gt 0 ] && ! command -v sudo > /dev/null; }; then
    echo "Please install these packages, then start again: ${missing[*]}" >&2
    exit 1
  fi
  echo "Installing ${missing[*]}"
  "${root[@]}" apt-get update -qq
  "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" > /dev/null
  missing=()
}

# Starts a virtual screen for this script and what it runs, and ends it with the script.
start_virtual_screen() {
  local number
  exec 9<> <(:)
  # Else it starts anew whenever its last window closes, and drops a program that is just connecting.
  Xvfb -displayfd 9 -screen 0 "$1x24" -noreset -nolisten tcp > /dev/null 2>&1 &
  virtual_screen=$!
  trap 'kill "$virtual_screen" 2> /dev/null' EXIT
  read -r -t 60 number <&9 || { echo "The virtual screen did not start" >&2; exit 1; }
  export DISPLAY=:$number
}

# projects_of PROJECT: the folders of that one and of all that it is built from.
projects_of() {
  local other
  echo "src/$1"
  for other in $(sed -nE 's|.*<ProjectReference Include="\.\./([^/]+)/.*|\1|p' "src/$1/$1.csproj"); do
    projects_of "$other"
  done
}

# build_release PROJECT WHAT: compiles it into build/programs/. Asking the SDK whether anything has changed takes seconds.
build_release() {
  local stamp=build/programs/$1/.sources sources said
  sources=$(find $(projects_of "$1") Directory.* global.json \( -name bin -o -name obj \) -prune -o -type f -print0 | sort -z | xargs -0 cksum | cksum)
  [ "$(cat "$stamp" 2> /dev/null)" != "$sources" ] || return 0
  echo "Compiling $2 ..."
  if ! said=$(dotnet build "src/$1" --configuration Release --output "build/programs/$1" --nologo --verbosity quiet 2>&1); then
    echo "$said" >&2
    exit 1
  fi
  echo "$sources" > "$stamp"
}

build_content() {
  [ -d build/content ] || echo "Fetching the fonts, painting the drawings and playing the songs. Only the first time takes minutes."
  dotnet build/programs/Content/NightShift.Content.dll
}
