/*
 * Splits JSON text into tokens on demand and converts single values. Peek scans one token and
 * holds it until TryTake or Skip lets it go, and the reading methods are built on these. The kind
 * and the text of a taken token remain in _token and _value until the next scan, which the Read
 * methods and the error messages rely on. Line and token positions are kept along the way, so that
 * an error can tell its place.
 */
#include "game/configuration/files/JsonReader.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <optional>

#include "engine/core/Strings.h"

namespace game {
namespace {

using Token = JsonReader::Token;

constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
// Indexed by Token, so the order has to follow that enum. String and Bare share a name.
constexpr std::string_view TokenNames[] = {"BeginArray", "EndOfArray", "BeginObject", "EndOfObject",
                                           "Null",       "Value",      "Value",       "EndOfStream"};

// The letters are taken as unsigned, since a byte such as \xC2 could otherwise become a negative
// index.
constexpr std::array<bool, 256> SetOf(std::string_view letters) {
    std::array<bool, 256> set{};
    for (const unsigned char letter : letters)
        set[letter] = true;
    return set;
}
// The line feed is missing here because SkipBlanks has to count it.
constexpr auto Blanks = SetOf(" \t\v\f\r,:");
// \xC2 is the first byte of the two-byte blanks that SkipBlanks knows, and the slash may begin a
// comment.
constexpr auto EndsBare = SetOf(" \t\n\v\f\r,:[]{}/\xC2");
constexpr auto InterruptsString = SetOf("\"\\\r\n");

bool IsIn(const std::array<bool, 256>& set, char letter) {
    return set[static_cast<unsigned char>(letter)];
}

std::optional<unsigned> CodeIn(std::string_view text, size_t digits, int base) {
    return text.size() < digits ? std::nullopt : NumberIn<unsigned>(text.substr(0, digits), base);
}

// Splits the code into groups of six bits, with the number of following bytes marked in the first
// one. For 0xE9 one byte follows: 0xC0 | 3 and 0x80 | 0x29 give C3 A9.
void AppendUtf8(std::string& text, unsigned code) {
    constexpr unsigned FirstBytes[] = {0x00, 0xC0, 0xE0, 0xF0};
    int following = (code >= 0x80) + (code >= 0x800) + (code >= 0x10000);
    text += static_cast<char>(FirstBytes[following] | code >> 6 * following);
    while (following-- > 0)
        text += static_cast<char>(0x80 | (code >> 6 * following & 0x3F));
}

}  // namespace

// A byte order mark is cut off before any position is counted, so it doesn't shift the columns of
// the first line.
JsonReader::JsonReader(std::string_view file, std::string_view text)
    : _file(file), _text(text.substr(text.starts_with(ByteOrderMark) ? ByteOrderMark.size() : 0)) {}

Token JsonReader::Peek() {
    if (!_hasToken) {
        SkipBlanks();
        _token = Scan();
        _hasToken = true;
    }
    return _token;
}

bool JsonReader::IsAtDigits() {
    return (Peek() == Token::String || _token == Token::Bare) && NumberIn<int64_t>(_value);
}

// Taking a token just clears _hasToken. If the kind is another, the token stays for the next
// attempt, so callers can try several kinds in turn.
bool JsonReader::TryTake(Token token) {
    _hasToken = Peek() != token;
    return !_hasToken;
}

void JsonReader::Take(Token token) {
    if (!TryTake(token))
        throw Unexpected(TokenNames[static_cast<int>(token)]);
}

bool JsonReader::TryReadMember(std::string_view& name) {
    if (TryTake(Token::EndOfObject))
        return false;
    // Names have to be in quotes. The colon after them is passed over as a blank.
    if (!TryTake(Token::String))
        throw Unexpected("Member");
    name = _value;
    return true;
}

std::string_view JsonReader::TakeValue() {
    if (!TryTake(Token::String) && !TryTake(Token::Bare))
        throw Unexpected("Value");
    return _value;
}

std::string_view JsonReader::ReadText() {
    const std::string_view text = TakeValue();
    if (_token == Token::String)
        return text;
    // Unquoted truth values come out capitalised, while numbers keep their spelling and quoted
    // texts are not altered.
    if (text == "true" || text == "false")
        return text == "true" ? "True" : "False";
    if (!NumberIn<double>(text))
        throw Error(fmt::format("'{}' is neither a number nor a text in quotes.", text));
    return text;
}

// Both bounds are included. Callers that narrow the result rely on them, and the default ones fit
// a 32-bit int.
int64_t JsonReader::ReadInteger(int64_t min, int64_t max) {
    const auto number = NumberIn<int64_t>(TakeValue());
    if (!number || *number < min || *number > max)
        throw Error(fmt::format("'{}' is no whole number from {} to {}.", _value, min, max));
    return *number;
}

double JsonReader::ReadNumber(double limit) {
    const auto number = NumberIn<double>(TakeValue());
    // Written as a negated comparison so that NaN, for which every comparison is false, is refused
    // as well.
    if (!number || !(std::abs(*number) <= limit))
        throw Error(fmt::format("'{}' is no number.", _value));
    return *number;
}

bool JsonReader::ReadLogical() {
    const bool isTrue = EqualsIgnoringCase(TakeValue(), "true");
    if (!isTrue && !EqualsIgnoringCase(_value, "false"))
        throw Error(fmt::format("'{}' is neither true nor false.", _value));
    return isTrue;
}

void JsonReader::Skip() {
    // This doesn't call itself, so that no depth of brackets can overflow the stack.
    std::vector<Token> ends;
    do {
        const Token token = Peek();
        if (token == Token::BeginArray || token == Token::BeginObject)
            ends.push_back(token == Token::BeginArray ? Token::EndOfArray : Token::EndOfObject);
        else if (!ends.empty() && token == ends.back())
            ends.pop_back();
        else if (token != Token::Null && token != Token::String && token != Token::Bare)
            throw Unexpected("BeginArray, BeginObject, Null, Value");
        _hasToken = false;
    } while (!ends.empty());
}

bool JsonReader::HasOnlyBracesLeft() {
    try {
        while (Peek() == Token::EndOfObject)
            Take(Token::EndOfObject);
        return Peek() == Token::EndOfStream;
    } catch (const ReaderException&) {
        // A rest that can't even be split into tokens counts as something left.
        return false;
    }
}

ReaderException JsonReader::Error(std::string reason) const {
    // Measures from the start of the line to the token and counts characters instead of bytes. The
    // min keeps the unsigned difference from wrapping if a line has begun after the token's start;
    // the column is then 1.
    const std::string_view before = _text.substr(_lineStart, _tokenStart - std::min(_tokenStart, _lineStart));
    const auto letters = std::ranges::count_if(before, engine::BeginsCharacter);
    return ReaderException(_file, _line, static_cast<int>(letters) + 1, std::move(reason));
}

ReaderException JsonReader::Unexpected(std::string_view expected) {
    std::string_view type = "Void";
    // This Peek makes sure that _token and _value describe the offending token before they are
    // used below.
    if (Peek() == Token::String)
        type = "String";
    else if (_token == Token::Bare)
        type = NumberIn<int>(_value) ? "Int32" : NumberIn<double>(_value) ? "Double" : "Boolean";
    return Error(fmt::format("Expected one of there '{}' but found '{}'({}).", expected,
                             TokenNames[static_cast<int>(_token)], type));
}

void JsonReader::SkipBlanks() {
    while (_position < _text.size()) {
        const char letter = _text[_position];
        if (IsIn(Blanks, letter)) {
            ++_position;
        } else if (letter == '\n') {
            ++_line;
            _lineStart = ++_position;
        } else if (letter == '/') {
            SkipComment();
        } else if (letter == '\xC2' &&
                   (_text.substr(_position, 2) == "\u0085" || _text.substr(_position, 2) == "\u00A0")) {
            _position += 2;
        } else {
            return;
        }
    }
}

void JsonReader::SkipComment() {
    // Marks the comment as the current place, so that an unknown notation is reported at its
    // slash.
    _tokenStart = _position;
    const std::string_view opening = _text.substr(_position, 2);
    if (opening == "//") {
        // Stops before the line break, which SkipBlanks then counts.
        _position = std::min(_text.find_first_of("\r\n", _position), _text.size());
        return;
    }
    if (opening != "/*")
        throw Error(fmt::format("An unknown notation '{}'.", Trim(opening)));

    const size_t closing = _text.find("*/", _position + 2);
    for (const size_t end = closing == _text.npos ? _text.size() : closing + 2; _position < end;) {
        if (_text[_position++] == '\n') {
            ++_line;
            _lineStart = _position;
        }
    }
}

Token JsonReader::Scan() {
    _tokenStart = _position;
    if (_position == _text.size())
        return Token::EndOfStream;
    // The first letter is consumed in every case, so scanning moves on even if ScanBare stops at
    // once.
    switch (_text[_position++]) {
        case '[': return Token::BeginArray;
        case ']': return Token::EndOfArray;
        case '{': return Token::BeginObject;
        case '}': return Token::EndOfObject;
        case '"': ScanString(); return Token::String;
        default: return ScanBare();
    }
}

// A string without escapes stays a view into the text. Otherwise its pieces are gathered in
// _unescaped: "a\tb" adds "a", then the tab, then "b".
void JsonReader::ScanString() {
    for (bool isPlain = true;; isPlain = false) {
        const size_t start = _position;
        while (_position < _text.size() && !IsIn(InterruptsString, _text[_position]))
            ++_position;
        _value = _text.substr(start, _position - start);

        // The end of the text is treated like a line break, as neither may occur inside a string.
        const char interruption = _position < _text.size() ? _text[_position++] : '\n';
        if (interruption == '"' && isPlain)
            return;
        if (isPlain)
            _unescaped.clear();
        _unescaped += _value;
        if (interruption == '"')
            break;
        // Also guarantees that ScanEscape finds at least one letter after the backslash.
        if (interruption != '\\' || _position == _text.size() || _text[_position] == '\n')
            throw Error("An unterminated string literal.");
        ScanEscape();
    }
    // Set after the last append, because growing _unescaped may move its letters.
    _value = _unescaped;
}

void JsonReader::ScanEscape() {
    const std::string_view rest = _text.substr(_position);
    const size_t hexDigits = rest[0] == 'u' ? 4 : rest[0] == 'x' ? 2 : 0;
    std::optional<unsigned> code = hexDigits > 0 ? CodeIn(rest.substr(1), hexDigits, 16) : CodeIn(rest, 3, 10);
    if (!code) {
        constexpr std::string_view Letters = "bfnrt", Meanings = "\b\f\n\r\t";
        const size_t known = Letters.find(rest[0]);
        // A letter without a meaning stands for itself, which covers the quote, the backslash and
        // the slash.
        _unescaped += known != Letters.npos ? Meanings[known] : rest[0];
        ++_position;
        return;
    }
    _position += hexDigits > 0 ? hexDigits + 1 : 3;

    // Letters beyond 16 bits are written as two halves.
    if (*code >> 10 == 0xD800 >> 10 && _text.substr(_position).starts_with("\\u")) {
        if (const auto low = CodeIn(_text.substr(_position + 2), 4, 16); low && *low >> 10 == 0xDC00 >> 10) {
            code = 0x10000 + ((*code & 0x3FF) << 10 | (*low & 0x3FF));
            _position += 6;
        }
    }
    AppendUtf8(_unescaped, *code);
}

Token JsonReader::ScanBare() {
    while (_position < _text.size() && !IsIn(EndsBare, _text[_position]))
        ++_position;
    _value = _text.substr(_tokenStart, _position - _tokenStart);
    // A lone letter that is no digit, such as a stray sign, is refused here. Longer nonsense
    // passes as Bare and fails when a value is read from it.
    if (_value.size() == 1 && (_value[0] < '0' || _value[0] > '9'))
        throw Error(fmt::format("An unknown notation '{}'.", _value));
    return _value == "null" ? Token::Null : Token::Bare;
}

}  // namespace game
