#!/bin/bash
# Takes all pictures anew that the game has of itself: the README's, and from small scenes in tests/play/stages the
# loading screen's, two of the story's, and those that come with the server's news and offers.
#
# Needs the built program, and ImageMagick (Debian's package imagemagick), which nothing else here uses.
set -e
cd "$(dirname "$0")/.."
shots=$(mktemp -d)
trap 'rm -r "$shots"' EXIT
build/release/playtest tools/pictures.lua --shots "$shots"

convert "$shots/farm.png" -resize 1280x -quality 88 docs/farm.jpg
for picture in lesson orders fair; do
    convert "$shots/$picture.png" -resize 640x -quality 88 "docs/$picture.jpg"
done

# The game's texture has room for 2032 pixels, and halves what is wider.
convert "$shots/splash.png" -resize 2032x -quality 85 content/pictures/splash.jpg
convert "$shots/night.png" -resize 2000x -quality 86 content/Sprites/Story/night.jpg

# Granny's photograph has yellowed, and has darkened at its edges.
convert "$shots/market.png" -crop 2000x900+700+390 +repage -grayscale Rec601Luma -type TrueColor -level 5%,90% \
        \( -size 1x128 gradient:'#5A3412-#BE9460' gradient:'#BE9460-#FFF6E0' -append \) -clut \
        \( -size 2000x900 radial-gradient:white-black -level 0,50% +level-colors '#B4A898',white \) \
        -compose multiply -composite -quality 86 content/Sprites/Story/market-day.jpg

# The Valley Post's has round corners.
convert "$shots/valley.png" -crop 2216x591+230+158 +repage -resize '900x240!' \
        \( -size 900x240 xc:black -fill white -draw 'roundrectangle 0,0 899,239 28,28' \) \
        -alpha off -compose copy-opacity -composite -quality 88 content/server/public/news/valley.webp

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
