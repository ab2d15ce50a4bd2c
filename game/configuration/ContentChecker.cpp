/*
 * Gathers problems as lines of text in one list and then thins it out, so that one slip gives one
 * line. `Run` goes through fixed stages: the texts, the configuration, the registered rules, the
 * broken links. The rules need the configuration that the stage before them built, and the last
 * stage rewrites what all the others reported. A `ContentError` met while reading or in a rule
 * becomes a line instead of ending the run.
 */
#include "game/configuration/ContentChecker.h"

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <set>

#include "engine/core/Errors.h"
#include "engine/core/Strings.h"
#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/Template.h"
#include "game/configuration/Schema.h"
#include "game/configuration/files/DocumentReader.h"
#include "game/core/texts/LocalizationEngine.h"

namespace game {
namespace {

// The list lives in a function because rules register from the constructors of globals in other
// `.cpp` files, whose order is not fixed. The first call creates it, whichever file comes first.
std::vector<void (*)(ContentChecker&)>& Rules() {
    static std::vector<void (*)(ContentChecker&)> rules;
    return rules;
}

std::string WithoutExtension(std::string_view path) {
    return ToLower(std::filesystem::path(path).replace_extension().string());
}

/// The path in a line that says "nothing provides 'path'", as the engine and `Need` do; else empty.
std::string MissingPathIn(std::string_view problem) {
    // In lower case, because it is sought in the lowered line.
    constexpr std::string_view Words = "nothing provides '";
    const size_t at = ToLower(problem).find(Words);
    const std::string_view rest = at == problem.npos ? "" : problem.substr(at + Words.size());
    // "nothing provides 'Emoji/Smile.png'" gives "emoji/smile". Case and ending are dropped on
    // both sides of the later comparisons.
    return WithoutExtension(rest.substr(0, rest.find('\'')));
}

}  // namespace

ContentRule::ContentRule(void (*rule)(ContentChecker&)) {
    Rules().push_back(rule);
}

std::vector<std::string> ContentChecker::Run() {
    ContentChecker check;
    LocalizationEngine::ResetTermMap();
    check._problems = LocalizationEngine::Problems();
    check.ReadConfiguration();
    check.ApplyRules();
    check.ReportBrokenLinks();

    std::vector<std::string> problems = std::move(check._problems);
    // Compares runs of digits as numbers, so that "shop.xml:9" comes before "shop.xml:12".
    std::ranges::sort(problems, [](const auto& a, const auto& b) { return strverscmp(a.c_str(), b.c_str()) < 0; });
    // `unique` only drops equal neighbours, so the sorting must come first.
    problems.erase(std::unique(problems.begin(), problems.end()), problems.end());
    return problems;
}

void ContentChecker::ReadConfiguration() {
    bool isReadable = true;
    // Wraps each step on its own, so that one run reports every unreadable file and not just the
    // first. Other exceptions pass through.
    const auto attempt = [&](auto read) {
        try {
            read();
        } catch (const ContentError& error) {
            Report(error.what());
            isReadable = false;
        }
    };

    ScenesRegistry scenes;
    attempt([&] { scenes = ScenesRegistry::FromContent(_problems); });
    std::vector<DocumentFile> files;
    for (const ContentFile& file : DB::DocumentFiles()) {
        attempt([&] {
            files.push_back(ReadDocuments(file.Path, file.Read()));
            std::ranges::copy(files.back().Oddities, std::back_inserter(_problems));
        });
    }
    // Without one of the files, a hundred references would be reported for one slip.
    if (!isReadable)
        return;

    GameData documents(std::move(files), &_problems);
    // Must happen before the next line moves both the documents and the scenes away.
    std::ranges::copy(scenes.BrokenLinks(documents), std::back_inserter(_problems));
    // If this throws, `_configuration` stays empty, and `Configuration` throws for each rule that
    // asks for it.
    attempt([&] { _configuration.emplace(std::move(documents), std::move(scenes)); });
}

void ContentChecker::ApplyRules() {
    std::vector<std::string> failures;
    // What a rule throws is kept aside, since it may come from following a reference that is
    // already reported. It counts only if nothing else was found, by the reading or by any rule.
    for (const auto rule : Rules()) {
        try {
            rule(*this);
        } catch (const ContentError& error) {
            failures.push_back(error.what());
        }
    }
    if (_problems.empty())
        _problems = std::move(failures);
}

const DB& ContentChecker::Configuration() const {
    if (!_configuration)
        throw ContentError("The configuration cannot be read");
    return *_configuration;
}

void ContentChecker::Report(std::string problem) {
    _problems.push_back(std::move(problem));
}

void ContentChecker::Report(const Place& place, std::string_view problem) {
    const std::string document = place.Document ? Documents().PlaceOf(*place.Document) : "";
    // The dot only stands between two parts: a document and a member give "document.member:
    // problem", a place in words gives "windows/shop.xml:12: problem".
    const char* dot = document.empty() || place.Text.empty() ? "" : ".";
    Report(fmt::format("{}{}{}: {}", document, dot, place.Text, problem));
}

void ContentChecker::Expect(bool isFine, const Place& place, std::string_view problem) {
    if (!isFine)
        Report(place, problem);
}

void ContentChecker::NeedText(const Place& place, std::string_view key) {
    if (key.empty() || LocalizationEngine::HasAllLanguages(key))
        return;
    // Tells a text that some language has from one that none has.
    Report(place, LocalizationEngine::HasLocale(key) ? fmt::format("the text '{}' is missing in a language", key)
                                                     : fmt::format("there is no text '{}'", key));
}

void ContentChecker::NeedDocument(const Place& place, cfg::DocumentType type, std::string_view id) {
    if (!id.empty() && !Documents().Find(type, id))
        Report(place, fmt::format("there is no {} '{}'", cfg::SchemaOf(type).Name, id));
}

void ContentChecker::NeedMotion(const Place& place, std::string_view figure, std::string_view motion) {
    // A figure cannot be built without its pictures, and that those are missing is reported once.
    if (motion.empty() || !Exists<Template>(figure) || Files::List("emoji").empty())
        return;
    const Asset<Template> content = Load<Template>(figure);
    if (!content)
        return;  // a broken file is reported by itself
    const ClipPlayer* clips = content->Peek<ClipPlayer>();
    // A template without a `ClipPlayer` has no motions at all, so it fails like one that lacks the
    // name.
    Expect(clips && std::ranges::count(clips->ClipNames(), motion) > 0, place,
           fmt::format("'{}' has no motion '{}'", figure, motion));
}

/// The cause is reported once, in place of everything that misses a picture because of it.
void ContentChecker::ReportBrokenLinks() {
    const std::vector<Files::Link> links = Files::BrokenLinks();
    std::set<std::string> linked;
    for (const Files::Link& link : links)
        linked.insert(WithoutExtension(link.Path));
    // Must run before the links are reported: their lines also say "nothing provides", with the
    // target, and one link's target can be another link's path.
    std::erase_if(_problems, [&](const std::string& problem) { return linked.contains(MissingPathIn(problem)); });
    for (const Files::Link& link : links)
        Report(link.File, fmt::format("the link '{}' leads nowhere: nothing provides '{}'", link.Path, link.Target));

    const auto missesEmoji = [](const std::string& problem) { return MissingPathIn(problem).starts_with("emoji/"); };
    // The order of the conditions matters: lines are erased only if the folder is empty, and the
    // hint is added only if some were. Lines about links into emoji/ are folded in as well.
    if (Files::List("emoji").empty() && std::erase_if(_problems, missesEmoji) > 0)
        Report("emoji/: these pictures are not installed; `npm ci` fetches them");
}

}  // namespace game
