/*
 * Joins a title, an icon, a queue and a row of recipes into one window, which a single call to
 * `SetContent` fills.
 */
#pragma once

#include "game/interface/overlays/UIWindowBase.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

// Declarations are enough here, because the header uses these types only through `Ref` or by
// reference.
class FarmMixQueueSlot;
class ProductionRecipePanel;
struct FactoryContent;

/// The window in which the player runs a factory.
class UIWindowMix : public UIWindowBase {
public:
    WindowLoadType LoadType() const override { return WindowLoadType::WarmUp; }
    PrevWindow AsSource() const override { return PrevWindow::Device; }

    void SetContent(const FactoryContent& factory);

private:
    Ref<Text> _title;
    Ref<Image> _titleIcon;
    Ref<FarmMixQueueSlot> _queue;
    Ref<ProductionRecipePanel> _recipePanel;

    BOOST_DESCRIBE_CLASS(UIWindowMix, (UIWindowBase), (), (), (_title, _titleIcon, _queue, _recipePanel))
};

}  // namespace game
