// Not in use: no document has such a text. What a player reads is in the text table.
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

    /// A text that has the default languages, but nothing written in them.
    LocalizedString();
    /// A text from its languages. An entry "notes" is no language, and is left out.
    static LocalizedString Create(const Texts& values);

    /// The text in the current language, as it was when `SetLanguage` was called. Without a current language, the first
    /// text there is.
    Text Value() const;
    const Text& CurrentLanguageId() const { return _currentLanguageId; }
    /// Changes the current language. One that the text lacks makes the value empty.
    void SetLanguage(std::string_view languageId);

    Text operator[](std::string_view languageId) const;
    bool ContainsKey(std::string_view languageId) const { return _texts.contains(languageId); }
    size_t Count() const { return _texts.size(); }
    // The texts, by language id
    Texts::const_iterator begin() const { return _texts.begin(); }
    Texts::const_iterator end() const { return _texts.end(); }

    /// Protects the text: from then on `Add`, `Remove` and `Clear` throw.
    void SetReadOnly() { _isReadOnly = true; }
    bool IsReadOnly() const { return _isReadOnly; }
    /// Sets the text of a language, whether there is one or not.
    void Add(std::string_view languageId, Text text);
    /// Removes a text. False for a language that has none.
    bool Remove(std::string_view languageId);
    void Clear();

    /// Whether both have the same languages and texts. The case of the letters A to Z doesn't count.
    bool operator==(const LocalizedString& other) const;

private:
    Texts& Writable();

    Texts _texts;
    Text _currentValue;
    Text _currentLanguageId;
    bool _isReadOnly = false;
};

}  // namespace cfg
