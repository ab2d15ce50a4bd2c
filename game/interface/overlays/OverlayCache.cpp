#include "game/interface/overlays/OverlayCache.h"

#include "game/interface/Views.h"

namespace game {

std::string OverlayCache::PathOf(std::string_view name) const {
    return Views::GetUIPath(fmt::format("{}/{}", _pathPrefix, name));
}

UIOverlayBase* OverlayCache::Find(std::string_view name) const {
    const auto found = _overlays.find(name);
    return found == _overlays.end() ? nullptr : found->second.Get();
}

UIOverlayBase* OverlayCache::FindOrCreate(std::string_view name) {
    if (UIOverlayBase* known = Find(name))
        return known;
    if (!Root) {
        spdlog::error("Cannot open {}: the scene has no interface", name);
        return nullptr;
    }
    UIOverlayBase* overlay = Instantiate<UIOverlayBase>(PathOf(name), Root);
    if (overlay) {
        _overlays[std::string(name)] = overlay;
        Guarded(name, [&] { overlay->Preload(); });
        overlay->Show(false);
    }
    return overlay;
}

void OverlayCache::Discard(UIOverlayBase& overlay) {
    std::erase_if(_overlays, [&](const auto& entry) { return entry.second == &overlay; });
    overlay.DestroyWhenHidden();
}

}  // namespace game
