/*
 * Shows one icon or a fan of them, made of the main icon and rotated clones. Clones are added when
 * a larger count first needs them, and are later switched off rather than removed. Colour and
 * material go to every icon, hidden ones too, so a clone that comes back matches the rest.
 */
#include "game/interface/controls/UIMultiIcon.h"

#include "engine/motion/Tween.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/Items.h"

namespace game {

COMPONENT(UIMultiIcon)

void UIMultiIcon::SetContent(const cfg::Item* item, int count) {
    if (item)
        SetContent(GetIconPath(*item), count, item->HasGlitter);
}

void UIMultiIcon::SetContent(std::string_view icon, int count, bool hasGlitter) {
    // Any more would come round and lie exactly behind the first ones.
    constexpr int FullCircle = 18;
    // The 1 stands for the main icon. A count of 4 with one copy present adds two; a count of 25
    // stops at 17 copies.
    while (std::ssize(_multiIcons) + 1 < std::min(count, FullCircle))
        AddCopy();
    int index = 0;
    for (Image* image : AllIcons()) {
        image->SetPicture(icon);
        // Switches on the first `count` icons, main icon first, so a count of 0 hides them all.
        image->GetNode()->SetActive(index++ < count);
    }
    _hasGlitter = hasGlitter;
    // Applied again because the glitter flag may have changed and copies may be new. A material
    // that was set explicitly still wins.
    SetMaterial(_cachedMaterial);

    if (Node* place = count > 1 ? _multiPos : _originalPos; place && _iconContainer)
        RectFrame::Of(_iconContainer).SetAnchoredPosition(RectFrame::Of(place).AnchoredPosition());
}

void UIMultiIcon::Clear() {
    for (Image* image : AllIcons())
        image->SetPicture("");
    for (Image* copy : _multiIcons)
        copy->GetNode()->SetActive(false);
}

void UIMultiIcon::DOFade(float endValue, float duration) {
    // Ends a fade still under way, so that two don't write the alpha in turn.
    StopTweens(this);
    // The colour is read afresh at each step, so a change of its other channels during the fade is
    // kept.
    Tween(this, GetColor().A, endValue, duration, [this](float alpha) { SetColor(GetColor().WithAlpha(alpha)); });
}

void UIMultiIcon::SetColor(Color color) {
    for (Image* image : AllIcons())
        image->SetColor(color);
}

void UIMultiIcon::SetMaterial(std::optional<IconMaterial> material) {
    constexpr float GlintsPerSecond = 0.7f;
    _cachedMaterial = material;
    const IconMaterial shown = material.value_or(_hasGlitter ? IconMaterial::Glitter : IconMaterial::Standard);
    for (Image* image : AllIcons()) {
        image->Blink = shown == IconMaterial::Glitter ? GlintsPerSecond : 0;
        image->Greyscale = shown == IconMaterial::Greyscale ? 1 : 0;
    }
}

std::vector<Image*> UIMultiIcon::AllIcons() const {
    std::vector<Image*> icons{&*_mainIcon};
    icons.insert(icons.end(), _multiIcons.begin(), _multiIcons.end());
    return icons;
}

void UIMultiIcon::AddCopy() {
    constexpr float DegreesPerCopy = -20;
    Node* copy = _mainIcon->GetNode()->Clone();
    _multiIcons.emplace_back(copy->Get<Image>());
    // The size already includes the new copy, so the first is turned by -20 degrees and the 17th
    // by -340. An 18th would reach -360, the place of the main icon.
    copy->SetLocalEuler({0, 0, DegreesPerCopy * static_cast<float>(_multiIcons.size())});
    copy->SetAsFirstSibling();
}

}  // namespace game
