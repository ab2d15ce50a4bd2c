#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "game/core/texts/Localization.h"
#include "game/interface/overlays/UIOverlayBase.h"

namespace game {

/// Where the templates of its kind lie, below "UI/".
std::string_view FolderOf(const UIOverlayBase& overlay);

/// The overlays of one kind that were made so far, one for each template.
class OverlayCache {
public:
    /// The folder of the templates, below "UI/".
    explicit OverlayCache(std::string_view pathPrefix) : _pathPrefix(pathPrefix) {}

    /// Where new ones go. Before it is set, none can be made.
    Ref<Node> Root;

    UIOverlayBase* Find(std::string_view name) const;
    /// A new one is hidden. None, and a line in the log, if the template is missing or holds no overlay.
    /// One that is closing is hidden first, so that it doesn't clear away what the caller fills in next. One from
    /// before a change of language is made anew.
    UIOverlayBase* TakeForOpening(std::string_view name);
    /// Makes those that are marked for it, in the background. `onEach` follows each, also one that cannot be made.
    /// Gives their number.
    int WarmUp(const Object* owner, const std::function<void()>& onEach = {});
    /// The overlay is destroyed once it has closed.
    void Discard(UIOverlayBase& overlay);

private:
    struct Entry {
        Ref<UIOverlayBase> Overlay;
        LocalizationLanguage MadeIn;
    };

    bool SpeaksAnotherLanguage(std::string_view name) const;
    std::string PathOf(std::string_view name) const;
    UIOverlayBase* FindOrCreate(std::string_view name);

    std::string_view _pathPrefix;
    std::map<std::string, Entry, std::less<>> _overlays;
};

}  // namespace game
