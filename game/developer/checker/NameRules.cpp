// A name in a template is there to be found: by other content, by the program, or by a scenario. So are the ids of some
// documents. One that nothing looks for is misspelt, and whatever should find it goes without.

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <unordered_set>

#include "engine/assets/Element.h"
#include "engine/core/Strings.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/Document.h"
#include "game/configuration/Schema.h"
#include "game/core/Content.h"

namespace game {
namespace {

namespace fs = std::filesystem;
using enum cfg::DocumentType;

/// The attributes by which a node can be found.
constexpr std::string_view Handles[] = {"name", "tag", "layer"};

/// These are settled, though nothing looks for them at present. Saves know the muddy yard as "parking".
constexpr std::string_view Settled[] = {"CarParkingEffect", "HiddenZones", "Sign", "building selection parent",
                                        "parking"};

/// Documents that are found by their ids alone. Those of other types are listed, or only remembered by saves.
constexpr cfg::DocumentType FoundByIds[] = {
    AnimalUpgrades, BubblePool, ChibiCharacter, ConversationCharacter, HeroTaskPool,
    Music,          Sfx,        TriggerOffer,   TutorialBubble,        TutorialBubbleCharacter,
};

/// The words by which anything may be looked for.
class LookedFor {
public:
    void Add(std::string_view text, std::string_view separators) {
        for (const std::string_view word : Split(text, separators))
            _words.emplace(word);
    }
    /// Adds what stands in quotes, but not after "Id": no document looks for itself.
    void AddQuoted(std::istream&& text) {
        for (std::string line; std::getline(text, line);) {
            std::string_view quoted;
            for (size_t open = line.find('"'), close; open != line.npos; open = line.find('"', close + 1)) {
                close = std::min(line.find('"', open + 1), line.size());
                const bool isId = quoted == "Id";
                quoted = std::string_view(line).substr(open + 1, close - open - 1);
                if (!isId)
                    Add(quoted, "/'");
            }
        }
    }
    void AddValues(const Element& element) {
        for (const Element::Attribute& attribute : element.Attributes) {
            if (std::ranges::count(Handles, attribute.Name) == 0 || attribute.Value.starts_with('$'))
                Add(attribute.Value, ",/#$");
        }
        for (const auto& child : element.Children)
            AddValues(*child);
    }

    /// What is counted, like "Car0", is looked for by the word before the number.
    bool Has(std::string_view name) const {
        const std::string_view uncounted = Trim(name.substr(0, name.find_last_not_of("0123456789") + 1));
        return _words.contains(std::string(name)) || _words.contains(std::string(uncounted));
    }

private:
    std::unordered_set<std::string> _words;
};

/// The only state of an animator needs no name to be entered, nor does its clip to be played; and neither does the
/// first clip of what plays by itself. The name of an animator's layer is for the reader only.
bool BeginsByItself(const Element& element, const Element* player) {
    if (!player || (element.Tag != "Clip" && element.Tag != "State"))
        return element.Tag == "Layer";
    if (const auto states = std::ranges::count(player->Children, "State", &Element::Tag))
        return states == 1;
    const std::string* autoplay = player->Find("autoplay");
    return autoplay && *autoplay == "true" && &element == player->Children.front().get();
}

void CheckNames(ContentChecker& check, const LookedFor& lookedFor, const Element& element, const Element* above) {
    for (const std::string_view handle : Handles) {
        const std::string* name = element.Find(handle);
        if (name && !name->starts_with('$') && !lookedFor.Has(*name) && std::ranges::count(Settled, *name) == 0 &&
            !BeginsByItself(element, above))
            check.Report(element.Error(handle, fmt::format("nothing looks for '{}'", *name)).what());
    }
    for (const auto& child : element.Children)
        CheckNames(check, lookedFor, *child, &element);
}

const ContentRule namesAreLookedFor([](ContentChecker& check) {
    // The program's words are taken from its sources. An installed copy has none, and nobody there to change names.
    const fs::path home = HomeFolder();
    if (!fs::exists(home / "tests"))
        return;
    LookedFor lookedFor;
    for (const char* folder : {"engine", "game", "tests"}) {
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(home / folder))
            lookedFor.AddQuoted(std::ifstream(entry.path()));
    }
    for (const ComponentClass* type : ComponentClass::All()) {
        for (const Field& field : type->Fields)
            lookedFor.Add(field.Name, "/");
    }
    for (const char* extension : {".json", ".txt"}) {
        for (const std::string& path : Files::List("", extension)) {
            const std::string text = Files::Find(path)->Read();
            lookedFor.AddQuoted(std::istringstream(text));
            if (path.starts_with("conversations/"))
                lookedFor.Add(text, " \n");
        }
    }

    std::vector<std::shared_ptr<const Element>> roots;
    for (const std::string& path : Files::List("", ".xml")) {
        // Those have rules of their own.
        if (path.starts_with("theme/") || path.starts_with("audio/"))
            continue;
        try {
            lookedFor.AddValues(*roots.emplace_back(Element::Read(*Files::Find(path))));
        } catch (const ContentError&) {
            continue;  // reported when the file is loaded
        }
    }
    for (const auto& root : roots)
        CheckNames(check, lookedFor, *root, nullptr);
    for (const cfg::DocumentType type : FoundByIds) {
        for (const cfg::Data* document : check.Documents().List(type, Among::Roots)) {
            const std::string id = ValueText(cfg::SchemaOf(type).Id(), *document);
            check.Expect(lookedFor.Has(id), {*document, "Id"}, fmt::format("nothing looks for '{}'", id));
        }
    }
});

}  // namespace
}  // namespace game
