#pragma once

#include <string>
#include <string_view>

#include "engine/core/Errors.h"
#include "game/Game.h"

namespace game {

/// Thrown for a malformed configuration file, with the place: "items.json:12:31: <reason>".
class ReaderException : public ContentError {
public:
    ReaderException(std::string_view file, int line, int column, std::string reason)
        : ContentError("{}:{}:{}: {}", file, line, column, reason),
          LineNumber(line),
          ColumnNumber(column),
          Reason(std::move(reason)) {}

    int LineNumber;
    int ColumnNumber;
    std::string Reason;
};

/// Reads JSON front to back without building a tree. It is made for files that people write: comments are allowed,
/// and commas and colons count as blanks. Whatever does not fit throws a ReaderException.
class JsonReader {
public:
    enum class Token { BeginArray, EndOfArray, BeginObject, EndOfObject, Null, String, Bare, EndOfStream };

    /// How deep brackets may be nested. Whoever follows them by recursion has to refuse more.
    static constexpr int DeepestNesting = 100;

    /// The file's name and its text. Both must outlive the reader.
    JsonReader(std::string_view file, std::string_view text);

    /// The kind of the next token, which stays. `Bare` is a number or a truth value.
    Token Peek();
    /// Whether a whole number comes next, with or without quotes.
    bool IsAtDigits();
    /// Steps over the next token if it is of this kind.
    bool TryTake(Token token);
    void Take(Token token);

    /// Reads the name of an object's next member, which is valid until the next token is looked at. False at the
    /// object's end.
    bool TryReadMember(std::string_view& name);

    /// Reads any single value, with or without quotes. The text is valid until the next token is looked at.
    std::string_view ReadText();
    int64_t ReadInteger(int64_t min = INT32_MIN, int64_t max = INT32_MAX);
    double ReadNumber(double limit);
    bool ReadLogical();
    /// Steps over a value with everything in it.
    void Skip();
    /// Whether nothing but closing braces is left to read. Steps over these, and throws nothing.
    bool HasOnlyBracesLeft();

    std::string_view File() const { return _file; }
    /// The line of the token that was looked at last.
    int Line() const { return _line; }
    ReaderException Error(std::string reason) const;

private:
    void SkipBlanks();
    void SkipComment();
    Token Scan();
    void ScanString();
    void ScanEscape();
    Token ScanBare();
    std::string_view TakeValue();
    ReaderException Unexpected(std::string_view expected);

    std::string_view _file;
    std::string_view _text;
    size_t _position = 0;
    size_t _tokenStart = 0;
    size_t _lineStart = 0;
    int _line = 1;

    bool _hasToken = false;
    Token _token = Token::EndOfStream;
    std::string_view _value;
    std::string _unescaped;
};

}  // namespace game
