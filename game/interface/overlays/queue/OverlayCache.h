#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/texts/Localization.h"
#include "game/interface/overlays/UIOverlayBase.h"

namespace game {

/// The folder of the overlay's templates, below "UI/".
std::string_view FolderOf(const UIOverlayBase& overlay);

/// Keeps the overlays of one kind that were made so far, one for each template.
class OverlayCache {
public:
    /// `pathPrefix` is the folder of the templates, below "UI/".
    explicit OverlayCache(std::string_view pathPrefix) : _pathPrefix(pathPrefix) {}

    /// The parent of new overlays. Before it is set, none can be made.
    Ref<Node> Root;

    UIOverlayBase* Find(std::string_view name) const;
    /// The overlay of that name, hidden and ready to be filled. Null, and a line in the log, if its template is missing
    /// or holds no overlay. One that is closing is hidden first, so that it doesn't clear away what the caller fills in
    /// next. One from before a change of language is made anew.
    UIOverlayBase* TakeForOpening(std::string_view name);
    /// The names of the overlays that are to be made at that time.
    std::vector<std::string_view> NamesOf(WindowLoadType type) const;
    /// Makes an overlay once its template has been read in the background. `then` is called also if it cannot be made.
    void MakeAhead(const Object* owner, std::string_view name, std::function<void()> then = {});
    /// Makes the overlays that are marked `WarmUp`, and returns how many there are. `onEach` is called after each.
    int WarmUp(const Object* owner, const std::function<void()>& onEach = {});
    /// Forgets the overlay, which is destroyed once it has closed.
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
