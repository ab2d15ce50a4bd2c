#include "tests/play/driver/Proofreader.h"

#include <regex>

#include <fmt/format.h>

#include "engine/assets/Assets.h"
#include "engine/draw/textures/Texture.h"
#include "engine/ui/CanvasWalk.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/core/texts/LocalizationEngine.h"
#include "tests/play/driver/Covers.h"

namespace play {
namespace {

using namespace game;

bool IsBareKey(Text& text) {
    static const std::regex key("[A-Z][A-Za-z0-9]*(_[A-Za-z0-9]+)+");
    return !text.IsPlain() && std::regex_match(text.GetText(), key);
}

bool HasOpenGap(Text& text) {
    static const std::regex gap(R"(\{\d)");
    return !text.IsPlain() && std::regex_search(text.GetText(), gap);
}

void ReadScreen(std::set<std::string>& blemishes, bool isSpoken) {
    VisitGraphics([&](Graphic& graphic, const PaintState& /*state*/) {
        const auto note = [&](std::string_view what, std::string_view fault) {
            blemishes.insert(fmt::format("'{}' {} at {}", what, fault, graphic.GetNode()->Path()));
        };
        if (auto* text = dynamic_cast<Text*>(&graphic)) {
            if (text->Arranged().HangsOver())
                note(text->GetText(), "doesn't fit");
            if (IsBareKey(*text))
                note(text->GetText(), "is a bare key");
            if (HasOpenGap(*text))
                note(text->GetText(), "has a gap that nobody fills");
        } else if (auto* image = dynamic_cast<Image*>(&graphic)) {
            if (!image->Picture().empty() && !Exists<Texture>(image->Picture()))
                note(image->Picture(), "is missing");
        }
    });
    FindCovered(isSpoken, [&](const Node& thing, std::string_view says, const std::string& fault) {
        blemishes.insert(fmt::format("'{}' {} at {}", says, fault, thing.Path()));
    });
}

}  // namespace

std::set<std::string> Proofread() {
    std::set<std::string> blemishes;
    const LocalizationLanguage spoken = LocalizationEngine::CurrentLanguage();
    using enum LocalizationLanguage;
    for (const LocalizationLanguage language : {en, de, ru}) {
        LocalizationEngine::SetLanguage(language);
        LayOutInterface();
        ReadScreen(blemishes, language == spoken);
    }
    LocalizationEngine::SetLanguage(spoken);
    LayOutInterface();
    return blemishes;
}

}  // namespace play
