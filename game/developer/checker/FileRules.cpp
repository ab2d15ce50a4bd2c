// Every file of text, template, sound and clip can be loaded, whether a document names it or not.

#include <algorithm>

#include <spdlog/sinks/base_sink.h>

#include "engine/draw/visuals/Shapes.h"
#include "engine/motion/clips/Clip.h"
#include "engine/motion/clips/ClipCheck.h"
#include "engine/scene/Template.h"
#include "engine/sound/Score.h"
#include "engine/sound/SoundClip.h"
#include "engine/ui/paint/Look.h"
#include "engine/ui/text/Markup.h"
#include "engine/ui/text/TextStyle.h"
#include "game/configuration/ContentChecker.h"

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

void CheckTemplate(ContentChecker& check, const ContentFile& file) {
    const Asset<Template> content = Template::Decode(file);
    // Shapes are no template by themselves; they are checked in the bodies that use them.
    if (Shapes::IsShape(content->Root().Tag))
        return;
    ReportAll(check, content->Check());
    ReportAll(check, CheckClipsOf(*content));
    CheckTerms(check, content->Root());
}

void CheckScore(ContentChecker& check, const ContentFile& file) {
    if (const Score score = Score::Read(file); !score.Next.empty())
        check.Need<SoundClip>(file.Path + ": <Sound> next", score.Next);
}

/// How an XML file is checked, by the start of its path. The first that fits holds.
constexpr std::pair<std::string_view, void (*)(ContentChecker&, const ContentFile&)> XmlKinds[] = {
    {"audio/", CheckScore},
    {Clip::Folder, [](ContentChecker&, const ContentFile& file) { Clip::Decode(file); }},
    {"theme/looks.xml", [](ContentChecker&, const ContentFile&) { Look::Named("window"); }},
    {"theme/styles.xml", [](ContentChecker&, const ContentFile&) { TextStyle::Named(""); }},
    {"theme/palette.xml", [](ContentChecker&, const ContentFile& file) { Element::Read(file); }},
    {"", CheckTemplate},
};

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

const ContentRule xmlFilesLoad([](ContentChecker& check) {
    const LoggedErrors loggedErrors(check);
    for (const std::string& path : Files::List("", ".xml")) {
        const auto kind =
            std::ranges::find_if(XmlKinds, [&](const auto& each) { return path.starts_with(each.first); });
        try {
            kind->second(check, Files::Find(path).value());
        } catch (const ContentError& error) {
            check.Report(error.what());
        }
    }
});

}  // namespace
}  // namespace game
