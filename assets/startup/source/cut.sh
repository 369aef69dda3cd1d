#!/usr/bin/env bash
# Cuts the startup menu's athletes out of two gallery pictures each: before black and before white. Needs ImageMagick and a display.
set -eu
here=$(cd "$(dirname "$0")" && pwd); top=$(cd "$here/../../.." && pwd); work=$(mktemp -d); trap 'rm -r "$work"' EXIT
for group in men women mixed; do
  for ground in black white; do
    dotnet run --project "$top/tests/Gallery" -- shot "portrait/$group/$ground" "$work/$ground.png" --size 960x864
  done
  # What is the same before both is the athlete; edges let through what differs.
  convert "$work/black.png" "$work/white.png" -alpha off -compose difference -composite -grayscale average -negate "$work/alpha.png"
  convert "$work/black.png" "$work/alpha.png" -alpha off -compose CopyOpacity -composite "$work/cut.png"
  case $group in mixed) feet='ellipse 282,812 150,22 0,360 ellipse 678,812 150,22 0,360' ;; *) feet='ellipse 480,812 150,22 0,360' ;; esac
  convert -size 960x864 xc:none -fill '#0006' -draw "$feet" -blur 0x10 "$work/cut.png" -compose over -composite -resize 480x432 "$here/../$group.png"
done
