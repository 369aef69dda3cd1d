#!/bin/sh
# Puts the program with its icon into the menu of whoever runs this.
here=$(cd "$(dirname "$0")" && pwd)
menu=${XDG_DATA_HOME:-$HOME/.local/share}/applications
mkdir -p "$menu"
set -- "$here"/*.desktop
# These signs of a name mean something else in a command, and "env" is there because some desktops look for its first word as it is written.
program=$(printf %s "${1%.desktop}" | sed 's/[$`"]/\\\\&/g; s/%/%%/g')
{ grep -vE '^(Exec=|Icon=|#)' "$1"; printf 'Exec=env "%s"\nIcon=%s\n' "$program" "$here/icon.png"; } > "$menu/IDENTIFIER.desktop"
