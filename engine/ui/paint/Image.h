#pragma once

#include <string>
#include <string_view>

#include "engine/assets/Assets.h"
#include "engine/core/LinkTo.h"
#include "engine/ui/Graphic.h"

namespace engine {

class Texture;

enum class Side { Left, Right, Bottom, Top };
BOOST_DESCRIBE_ENUM(Side, Left, Right, Bottom, Top)

/// Shows a picture, and nothing while it has none. Without a size it takes a unit for each of the picture's pixels.
///
///     <Image picture="emoji/1f95a" size="96"/>
///     keep-aspect="false"                  stretches it over the rectangle, in place of fitting it in
///     mirrored="true"                      left for right
///     fill-amount="0.4" fill-from="top"    shows only that share of it
///     slices="12 12 12 20"                 nine-slice: left, top, right and bottom pixels that are not stretched
///     slice-scale="0.5"                    units for each of those pixels
///     outline="4"                          a white line of that width around what it shows
class Image : public Graphic {
public:
    bool KeepAspect = true;
    bool Mirrored = false;
    float FillAmount = 1;
    Side FillFrom = Side::Left;
    Insets Slices;
    float SliceScale = 1;
    float Outline = 0;

    /// Loads in the background; only the newest request is ever shown. The empty path is no picture.
    void SetPicture(std::string_view path);
    void SetTexture(Asset<Texture> texture);
    /// The path of the picture; empty for a texture that was handed over.
    const std::string& Picture() const { return _picture; }
    /// The picture itself; empty while it is loading.
    const Asset<Texture>& GetTexture() const { return _texture; }
    /// Lets the rectangle follow the picture's own size from now on.
    void SetNativeSize();

    void FieldsChanged() override;
    void Paint(Painter& painter, const PaintState& state) override;
    float PreferredWidth() override;
    float PreferredHeight(float width) override;

protected:
    void Created() override;

private:
    void Show(Asset<Texture> texture);
    bool IsSliced() const { return Slices != Insets(); }
    Rect FilledPartOf(Rect area) const;
    void PaintIn(const Rect& area, Painter& painter) const;

    LinkTo<Texture> _picture;
    std::string _requested;
    Asset<Texture> _texture;

    BOOST_DESCRIBE_CLASS(Image, (Graphic), (KeepAspect, Mirrored, FillAmount, FillFrom, Slices, SliceScale, Outline),
                         (), (_picture))
};

}  // namespace engine
