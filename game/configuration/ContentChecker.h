#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/assets/Assets.h"
#include "game/configuration/DB.h"

namespace game {

/// Finds what in the mounted content would break later in play. `hollowbeck --check` prints it, and the tests run it.
/// It leaves `DB::instance` alone.
class ContentChecker {
public:
    /// Checks everything, and gives all problems, one line each, sorted by file and line.
    static std::vector<std::string> Run();

    /// Where a problem is: a member of a document, `{recipe, "Result"}`, or any other place in words,
    /// `{"windows/shop.xml:12"}`.
    struct Place {
        Place(std::string text) : Text(std::move(text)) {}
        Place(const cfg::Data& document, std::string member = "") : Document(&document), Text(std::move(member)) {}

        const cfg::Data* Document = nullptr;
        std::string Text;
    };

    // What rules look at. While a file is too broken to be read, the rules that ask for these are left out.
    const DB& Configuration() const;
    const GameData& Documents() const { return Configuration().GameData; }

    /// Reports a problem whose line names its place itself.
    void Report(std::string problem);
    void Report(const Place& place, std::string_view problem);
    void Expect(bool isFine, const Place& place, std::string_view problem);

    /// Expects a text in every language for the key. In this and the next two functions, an empty key, id or path asks
    /// for nothing.
    void NeedText(const Place& place, std::string_view key);
    void NeedDocument(const Place& place, cfg::DocumentType type, std::string_view id);
    /// Expects a file that provides the asset.
    template <class T>
    void Need(const Place& place, std::string_view path) {
        if (!path.empty() && !Exists<T>(path))
            Report(place, "nothing provides '" + std::string(path) + "'");
    }
    /// Expects the figure of a template to have a motion. An empty motion asks for nothing, nor does a missing figure,
    /// which is for `Need` to report.
    void NeedMotion(const Place& place, std::string_view figure, std::string_view motion);

private:
    void ReadConfiguration();
    void ApplyRules();
    void ReportBrokenLinks();

    std::optional<DB> _configuration;
    std::vector<std::string> _problems;
};

/// Adds a rule to the checker, from any `.cpp` file:
///
///     const ContentRule hives([](ContentChecker& check) {
///         for (const cfg::Hive& hive : check.Documents().GetHives())
///             check.Expect(hive.Jars > 0, {hive, "Jars"}, "must be above 0");
///     });
///
/// A ContentError that a rule throws is a problem too, unless another one explains it: a rule may follow any reference.
struct ContentRule {
    explicit ContentRule(void (*rule)(ContentChecker& check));
};

}  // namespace game
