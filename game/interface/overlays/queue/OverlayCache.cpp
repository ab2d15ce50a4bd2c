#include "game/interface/overlays/queue/OverlayCache.h"

#include "engine/scene/ComponentClass.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/interface/Views.h"
#include "game/interface/overlays/UIContextMenuBase.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace game {

std::string_view FolderOf(const UIOverlayBase& overlay) {
    if (dynamic_cast<const UIPopupBase*>(&overlay))
        return "Popups";
    return dynamic_cast<const UIContextMenuBase*>(&overlay) ? "ContextMenus" : "Windows";
}

std::string OverlayCache::PathOf(std::string_view name) const {
    return Views::GetUIPath(fmt::format("{}/{}", _pathPrefix, name));
}

UIOverlayBase* OverlayCache::Find(std::string_view name) const {
    const auto found = _overlays.find(name);
    UIOverlayBase* overlay = found == _overlays.end() ? nullptr : found->second.Overlay.Get();
    // Those who hear of its destruction may ask for it again.
    return overlay && overlay->IsAlive() ? overlay : nullptr;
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
        _overlays[std::string(name)] = {overlay, LocalizationEngine::CurrentLanguage()};
        Guarded(name, [&] { overlay->Preload(); });
        overlay->Show(false);
    }
    return overlay;
}

bool OverlayCache::SpeaksAnotherLanguage(std::string_view name) const {
    const auto found = _overlays.find(name);
    return found != _overlays.end() && found->second.MadeIn != LocalizationEngine::CurrentLanguage();
}

UIOverlayBase* OverlayCache::TakeForOpening(std::string_view name) {
    if (UIOverlayBase* known = Find(name))
        known->FinishClosing();
    // Many texts are put together as the overlay is filled in, and would go on speaking the language of that moment.
    if (UIOverlayBase* known = Find(name); known && !known->IsShowing() && SpeaksAnotherLanguage(name))
        Discard(*known);
    return FindOrCreate(name);
}

std::vector<std::string_view> OverlayCache::NamesOf(WindowLoadType type) const {
    std::vector<std::string_view> names;
    for (const ComponentClass* known : ComponentClass::All()) {
        const std::unique_ptr<Component> sample = known->Make();
        const auto* overlay = dynamic_cast<const UIOverlayBase*>(sample.get());
        if (overlay && overlay->LoadType() == type && FolderOf(*overlay) == _pathPrefix)
            names.push_back(known->Name);
    }
    return names;
}

void OverlayCache::MakeAhead(const Object* owner, std::string_view name, std::function<void()> then) {
    LoadAsync<Template>(owner, PathOf(name), [this, name = std::string(name), then](Asset<Template> loaded) {
        if (loaded)
            FindOrCreate(name);
        if (then)
            then();
    });
}

int OverlayCache::WarmUp(const Object* owner, const std::function<void()>& onEach) {
    const std::vector<std::string_view> names = NamesOf(WindowLoadType::WarmUp);
    for (const std::string_view name : names)
        MakeAhead(owner, name, onEach);
    return static_cast<int>(names.size());
}

void OverlayCache::Discard(UIOverlayBase& overlay) {
    std::erase_if(_overlays, [&](const auto& entry) { return entry.second.Overlay == &overlay; });
    overlay.DestroyWhenHidden();
}

}  // namespace game
