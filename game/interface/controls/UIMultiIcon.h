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
    /// No item changes nothing.
    void SetContent(const cfg::Item* item, int count);
    void SetContent(std::string_view icon, int count, bool hasGlitter);
    void Clear();

    // These mean all of its icons.

    void DOFade(float endValue, float duration);
    Color GetColor() const { return _mainIcon->GetColor(); }
    void SetColor(Color color);
    /// None lets the item's glitter decide.
    std::optional<IconMaterial> Material() const { return _cachedMaterial; }
    void SetMaterial(std::optional<IconMaterial> material);

    Image& MainIcon() const { return *_mainIcon; }
    const std::string& Sprite() const { return _mainIcon->Picture(); }

private:
    /// With the copies that are not in use.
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
