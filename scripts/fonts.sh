#!/usr/bin/env bash
# Writes assets/fonts/: the small files with which a browser begins, cut out of the packages' full faces.
# Needed again when a face or ranges.json changes. Asks for Python 3 and fetches fonttools.
set -euo pipefail
cd "$(dirname "$0")/.."

tools=$(mktemp -d)
trap 'rm -rf "$tools"' EXIT
python3 -m venv "$tools"
"$tools/bin/pip" install --quiet fonttools==4.66.1 brotli==1.2.0

cut_face() { # package, weight, family, kinds of characters as ranges.json names them, what the file's name ends with
  local ranges
  ranges=$(node -p "const all = require('./assets/fonts/ranges.json'); '$4'.split(' ').map((kind) => all[kind]).join()")
  "$tools/bin/pyftsubset" "node_modules/@expo-google-fonts/$1/$2/$3_$2.ttf" \
    --unicodes="${ranges// /}" --layout-features='kern,mark,mkmk,ccmp,locl,liga,calt,tnum' --name-IDs='*' \
    --flavor=woff2 --output-file="assets/fonts/$3_$2$5.woff2"
}
for weight in 400Regular 500Medium 600SemiBold 700Bold 800ExtraBold; do
  cut_face plus-jakarta-sans "$weight" PlusJakartaSans 'figures letters' ''
done
for weight in 400Regular 500Medium 600SemiBold 700Bold; do
  cut_face inter "$weight" Inter letters ''
  cut_face inter "$weight" Inter figures -figures
done

# Their licence asks for its text beside every copy.
{
  head -n 1 node_modules/@expo-google-fonts/plus-jakarta-sans/LICENSE_FONT
  cat node_modules/@expo-google-fonts/inter/LICENSE_FONT
} > assets/fonts/LICENSE
