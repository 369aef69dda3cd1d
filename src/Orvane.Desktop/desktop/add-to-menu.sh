#!/bin/sh
# Puts the program with its icon into the menu of whoever runs this.
here=$(cd "$(dirname "$0")" && pwd)
menu=${XDG_DATA_HOME:-$HOME/.local/share}/applications
mkdir -p "$menu"
sed "s|^Exec=.*|Exec=\"$here/PRODUCT\"|; s|^Icon=.*|Icon=$here/icon.png|; /^#/d" "$here/PRODUCT.desktop" > "$menu/IDENTIFIER.desktop"
