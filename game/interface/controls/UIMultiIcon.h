#pragma once

#include <optional>
#include <vector>

#include "engine/ui/paint/Image.h"
#include "game/interface/UIBase.h"

namespace cfg {
struct Item;
}

namespace game {

enum class IconMaterial { Standard, Glitter, Greyscale };

/// An item's icon, once or several times as a fan: `<Use template="UI/Controls/MultiIcon" size="120"/>`.
class UIMultiIcon : public UIBase {
public:
    /// Shows the item so many times. Null leaves the icon as it is.
    void SetContent(const cfg::Item* item, int count);
    void SetContent(std::string_view icon, int count, bool hasGlitter);
    void Clear();

    // Colour and material are those of all the icons in the fan.

    void DOFade(float endValue, float duration);
    Color GetColor() const { return _mainIcon->GetColor(); }
    void SetColor(Color color);
    /// How the icons are drawn. Without a value, it depends on whether the item glitters.
    std::optional<IconMaterial> Material() const { return _cachedMaterial; }
    void SetMaterial(std::optional<IconMaterial> material);

    const std::string& Sprite() const { return _mainIcon->Picture(); }

    // Nothing calls this at present.

    Image& MainIcon() const { return *_mainIcon; }

private:
    /// All icons of the fan, also copies that are not in use.
    std::vector<Image*> AllIcons() const;
    void AddCopy();

    Ref<Image> _mainIcon;
    OptionalRef<Node> _iconContainer, _originalPos, _multiPos;
    std::vector<Ref<Image>> _multiIcons;
    bool _hasGlitter = false;
    std::optional<IconMaterial> _cachedMaterial;

    BOOST_DESCRIBE_CLASS(UIMultiIcon, (UIBase), (), (),
                         (_mainIcon, _iconContainer, _originalPos, _multiPos, _multiIcons))
};

}  // namespace game
