#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace cfg {

/// A text that is given once per language. The texts that a player reads are in the localisation table instead.
/// Language ids match in any letter case. A language keeps its place when its text is removed.
class LocalizedString {
public:
    struct KeyComparer {
        using is_transparent = void;
        bool operator()(std::string_view a, std::string_view b) const;
    };
    using Text = std::optional<std::string>;
    using Texts = std::map<std::string, Text, KeyComparer>;

    static constexpr std::string_view DefaultLanguageIds[] = {"en-US", "ru-RU"};

    /// Has the default languages, without texts.
    LocalizedString();
    /// An entry "notes" is no language, and is left out.
    static LocalizedString Create(const Texts& values);

    /// The current language's text as it was at `SetLanguage`; without one, the first text there is.
    Text Value() const;
    const Text& CurrentLanguageId() const { return _currentLanguageId; }
    /// A language that it lacks makes the value an empty text.
    void SetLanguage(std::string_view languageId);

    Text operator[](std::string_view languageId) const;
    bool ContainsKey(std::string_view languageId) const { return _texts.contains(languageId); }
    size_t Count() const { return _texts.size(); }
    /// By language id.
    Texts::const_iterator begin() const { return _texts.begin(); }
    Texts::const_iterator end() const { return _texts.end(); }

    /// From then on `Add`, `Remove` and `Clear` throw.
    void SetReadOnly() { _isReadOnly = true; }
    bool IsReadOnly() const { return _isReadOnly; }
    /// Replaces a text that is there.
    void Add(std::string_view languageId, Text text);
    /// False for a language that it lacks.
    bool Remove(std::string_view languageId);
    void Clear();

    /// The same languages and texts, in any case of the letters A to Z.
    bool operator==(const LocalizedString& other) const;

private:
    Texts& Writable();

    Texts _texts;
    Text _currentValue;
    Text _currentLanguageId;
    bool _isReadOnly = false;
};

}  // namespace cfg
