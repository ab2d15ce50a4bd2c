#pragma once

#include <map>
#include <string>
#include <string_view>

#include "game/interface/overlays/UIOverlayBase.h"

namespace game {

/// The overlays of one kind that were made so far, one for each template.
class OverlayCache {
public:
    /// The folder of the templates, below "UI/".
    explicit OverlayCache(std::string_view pathPrefix) : _pathPrefix(pathPrefix) {}

    /// Where new ones go. Before it is set, none can be made.
    Ref<Node> Root;

    std::string PathOf(std::string_view name) const;
    UIOverlayBase* Find(std::string_view name) const;
    /// A new one is hidden. None, and a line in the log, if the template is missing or holds no overlay.
    UIOverlayBase* FindOrCreate(std::string_view name);
    /// The overlay is destroyed once it has closed.
    void Discard(UIOverlayBase& overlay);

private:
    std::string_view _pathPrefix;
    std::map<std::string, Ref<UIOverlayBase>, std::less<>> _overlays;
};

}  // namespace game
