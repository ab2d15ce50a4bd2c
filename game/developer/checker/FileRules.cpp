// Every file of text, template, sound and clip can be loaded, whether a document names it or not.

#include <algorithm>

#include <spdlog/sinks/base_sink.h>

#include "engine/core/LinkTo.h"
#include "engine/draw/textures/Texture.h"
#include "engine/draw/visuals/Shapes.h"
#include "engine/motion/clips/Clip.h"
#include "engine/motion/clips/ClipCheck.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "engine/sound/Score.h"
#include "engine/sound/SoundClip.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/paint/Look.h"
#include "engine/ui/text/Markup.h"
#include "engine/ui/text/Terms.h"
#include "engine/ui/text/TextStyle.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/Schema.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Sounds.h"
#include "game/core/texts/LocalizationEngine.h"

namespace game {
namespace {

/// An asset that a template loads on its way is not refused when it is broken, only logged. While this lives, such
/// errors are problems instead.
class LoggedErrors {
public:
    explicit LoggedErrors(ContentChecker& check) {
        Assets::ClearCache();
        auto logger = std::make_shared<spdlog::logger>("", std::make_shared<Sink>(check));
        logger->set_level(spdlog::level::err);
        spdlog::set_default_logger(std::move(logger));
    }
    ~LoggedErrors() { spdlog::set_default_logger(_usual); }

private:
    struct Sink : spdlog::sinks::base_sink<std::mutex> {
        explicit Sink(ContentChecker& check) : Check(check) {}
        void sink_it_(const spdlog::details::log_msg& line) override { Check.Report(fmt::to_string(line.payload)); }
        void flush_() override {}

        ContentChecker& Check;
    };

    std::shared_ptr<spdlog::logger> _usual = spdlog::default_logger();
};

void ReportAll(ContentChecker& check, const std::vector<std::string>& problems) {
    for (const std::string& problem : problems)
        check.Report(problem);
}

void CheckTerms(ContentChecker& check, const Element& element) {
    for (const Element::Attribute& attribute : element.Attributes) {
        if (IsSameName(attribute.Name, "term"))
            check.NeedText(fmt::format("{}:{}: <{}> term", element.File, element.Line, element.Tag), attribute.Value);
    }
    for (const auto& child : element.Children)
        CheckTerms(check, *child);
}

void ExpectThat(bool isThere, const std::string& problem) {
    if (!isThere)
        throw ContentError("{}", problem);
}

/// While the documents cannot be read, which is reported once, any id passes.
bool IsThere(const ContentChecker& check, cfg::DocumentType type, std::string_view id) {
    try {
        return check.Documents().Find(type, id);
    } catch (const ContentError&) {
        return true;
    }
}

/// Tells how to follow each kind of link that templates, scores and clips have.
class FollowedLinks : public LinkCheck {
public:
    explicit FollowedLinks(const ContentChecker& check) {
        AddFile<SoundClip>();
        AddFile<Template>();
        AddFile<Texture>();
        AddDocument<cfg::Item>(check);
        AddDocument<cfg::Sfx>(check);
        Add<LinkTo<Look>>(Look::Named);
        Add<LinkTo<TextStyle>>(TextStyle::Named);
        Add<LinkTo<Graphic>>([](std::string_view sprite) { Exists<Texture>(sprite) || Look::Named(sprite); });
        Add<LinkTo<Terms::Entry>>([](std::string_view key) {
            ExpectThat(LocalizationEngine::HasAllLanguages(key),
                       fmt::format("there is no text '{}' in each language", key));
        });
    }

private:
    template <class T>
    void AddFile() {
        Add<LinkTo<T>>(
            [](std::string_view path) { ExpectThat(Exists<T>(path), fmt::format("nothing provides '{}'", path)); });
    }
    template <class T>
    void AddDocument(const ContentChecker& check) {
        Add<LinkTo<T>>([&check](std::string_view id) {
            ExpectThat(IsThere(check, cfg::TypeOf<T>(), id),
                       fmt::format("there is no {} '{}'", cfg::SchemaOf(cfg::TypeOf<T>()).Name, id));
        });
    }
};

/// A node whose name begins as fields do is meant for one. A template that is made for use in others may find the field
/// only there, so a name is wrong if it fills none in any.
class SlotNames {
    struct Level {
        const engine::Element& Element;
        const Level* Above;
    };

public:
    void Add(const Element& element, const Level* above = nullptr) {
        const std::string* name = element.Find("name");
        if (above && name && name->starts_with('_'))
            _isFilled[element.Error("name", fmt::format("no class above has a field '{}'", *name)).what()] |=
                HasSlot(above, *name);
        const Level level{element, above};
        for (const auto& child : element.Children)
            Add(*child, &level);
    }
    void Report(ContentChecker& check) const {
        for (const auto& [problem, isFilled] : _isFilled) {
            if (!isFilled)
                check.Report(problem);
        }
    }

private:
    static bool HasSlot(const Level* level, std::string_view name) {
        const auto has = [&](std::string_view className) {
            const ComponentClass* type = ComponentClass::Find(className);
            const Field* field = type ? type->FindField(name) : nullptr;
            return field && field->IsSlot();
        };
        for (; level; level = level->Above) {
            const auto isAdded = [&](const auto& child) {
                return child->Tag.starts_with("Add.") && has(std::string_view(child->Tag).substr(4));
            };
            if (has(level->Element.Tag) || std::ranges::any_of(level->Element.Children, isAdded))
                return true;
        }
        return false;
    }

    std::map<std::string, bool> _isFilled;
};

void CheckTemplate(ContentChecker& check, const ContentFile& file) {
    const Asset<Template> content = Template::Decode(file);
    // Shapes are no template by themselves; they are checked in the bodies that use them.
    if (Shapes::IsShape(content->Root().Tag))
        return;
    ReportAll(check, content->Check());
    ReportAll(check, CheckClipsOf(*content));
    CheckTerms(check, content->Root());
}

/// How an XML file is checked, by the start of its path. The first that fits holds.
constexpr std::pair<std::string_view, void (*)(ContentChecker&, const ContentFile&)> XmlKinds[] = {
    {"audio/", [](ContentChecker&, const ContentFile& file) { Score::Read(file); }},
    {Clip::Folder, [](ContentChecker&, const ContentFile& file) { Clip::Decode(file); }},
    {"theme/looks.xml", [](ContentChecker&, const ContentFile&) { Look::Named("window"); }},
    {"theme/styles.xml", [](ContentChecker&, const ContentFile&) { TextStyle::Named(""); }},
    {"theme/palette.xml", [](ContentChecker&, const ContentFile& file) { Element::Read(file); }},
    {"", CheckTemplate},
};

auto KindOf(std::string_view path) {
    return std::ranges::find_if(XmlKinds, [&](const auto& each) { return path.starts_with(each.first); })->second;
}

/// An editor that saves in another encoding spoils the umlauts and all Russian.
const ContentRule filesAreUtf8([](ContentChecker& check) {
    std::vector<Character> characters;
    for (const char* extension : {".json", ".txt"}) {
        for (const std::string& path : Files::List("", extension)) {
            ReadMarkup(Files::Find(path).value().Read(), Tags::Show, 0, characters);
            const auto spoilt = std::ranges::find(characters, U'\uFFFD', &Character::Code);
            if (spoilt != characters.end()) {
                const auto line = 1 + std::ranges::count(characters.begin(), spoilt, U'\n', &Character::Code);
                check.Report(fmt::format("{}:{}: this is no UTF-8", path, line));
            }
        }
    }
});

/// What a typewriter would write.
constexpr std::pair<std::string_view, std::string_view> Misprints[] = {
    {"'", "needs a curly apostrophe"},         {"\"", "needs curly quotes"},
    {" %", "needs a no-break space before %"}, {" —", "needs a no-break space before the dash"},
    {"№ ", "needs a no-break space after №"},
};

const ContentRule textsAreTypeset([](ContentChecker& check) {
    for (const std::string& path : Files::List("texts", ".txt")) {
        const std::string text = Files::Find(path).value().Read();
        for (const auto& [misprint, problem] : Misprints) {
            for (size_t at = text.find(misprint); at != text.npos; at = text.find(misprint, at + 1))
                check.Report(fmt::format("{}:{}: {}", path, 1 + std::count(&text[0], &text[at], '\n'), problem));
        }
    }
});

const ContentRule namesFillFields([](ContentChecker& check) {
    SlotNames names;
    for (const std::string& path : Files::List("", ".xml")) {
        try {
            if (KindOf(path) == CheckTemplate)
                names.Add(Template::Decode(*Files::Find(path))->Root());
        } catch (const ContentError&) {
            continue;  // reported by the rule below
        }
    }
    names.Report(check);
});

const ContentRule xmlFilesLoad([](ContentChecker& check) {
    const LoggedErrors loggedErrors(check);
    const FollowedLinks links(check);
    for (const std::string& path : Files::List("", ".xml")) {
        try {
            KindOf(path)(check, Files::Find(path).value());
        } catch (const ContentError& error) {
            check.Report(error.what());
        }
    }
});

}  // namespace
}  // namespace game
