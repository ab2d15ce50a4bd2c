#!/bin/bash
# Takes the pictures that come with the server's offers, and that of the inspector's first night, from the stage
# `posters`.
set -e
shots=$(mktemp -d)
trap 'rm -r "$shots"' EXIT
build/release/playtest tools/posters.lua --shots "$shots"
convert "$shots/night.png" -resize 2000x -quality 86 content/Sprites/Story/night.jpg

# What looks different before black and before white can be seen through.
convert "$shots/white.png" "$shots/black.png" -compose difference -composite -colorspace gray -negate "$shots/solid.png"
convert "$shots/black.png" "$shots/solid.png" -compose divide-src -composite "$shots/solid.png" \
        -alpha off -compose copy-opacity -composite "$shots/clear.png"

cut() {  # name, left, top, width and height, width of the file
    convert "$shots/clear.png" -crop "$4+$2+$3" +repage -resize "$5x" -quality 88 "content/server/public/offers/$1.webp"
}
cut crate 30 30 780x930 780
cut green 840 30 780x930 780
cut hand 1650 30 780x930 780
cut rescue 2460 30 780x930 780
cut crate-icon 60 1290 300x300 256
cut green-icon 420 1290 300x300 256
cut hand-icon 780 1290 300x300 256
cut rescue-icon 1140 1290 300x300 256
