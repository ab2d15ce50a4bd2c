/*
 * Turns the data of a configuration document in any supported format into JSON-like text, so that
 * one text reader can serve them all. Text that is already JSON passes through unchanged, binary
 * formats are replayed token by token through a SAX handler, and XML is read into an element tree
 * that is walked recursively. Unusable binary input and unexpected XML tags end in an exception,
 * not in partial text.
 */
#include "game/configuration/files/DocumentFormats.h"

#include <nlohmann/json.hpp>

#include "engine/assets/Element.h"
#include "game/configuration/files/DocumentWriter.h"
#include "game/configuration/files/JsonReader.h"

namespace game {
namespace {

using nlohmann::json;

// Both writers part their tokens by blanks alone, which is all that the reader asks for.

class FromBinary : public json::json_sax_t {
public:
    static std::string Convert(std::string_view path, std::string_view data, json::input_format_t format) {
        FromBinary writer;
        // A callback that returns false stops the parse. Both ways to fail, a parser error and a
        // refusal by the handler, go through Refuse, so _fault is filled here.
        if (!json::sax_parse(data, &writer, format))
            throw ContentError("{}: {}", path, writer._fault);
        // A member of a local object is not moved implicitly on return; without the move the whole
        // text would be copied.
        return std::move(writer._text);
    }

    bool null() override { return Write("null"); }
    bool boolean(bool value) override { return Write(value); }
    bool number_integer(int64_t value) override { return Write(value); }
    bool number_unsigned(uint64_t value) override { return Write(value); }
    bool number_float(double value, const std::string&) override { return Write(value); }
    bool string(std::string& value) override { return Write(Quoted(value)); }
    // A key is written like a string value, with no colon after it; only its place inside the
    // object tells them apart.
    bool key(std::string& name) override { return string(name); }
    bool start_object(size_t) override { return Open('{'); }
    bool end_object() override { return Close('}'); }
    bool start_array(size_t) override { return Open('['); }
    bool end_array() override { return Close(']'); }
    bool binary(json::binary_t&) override { return Refuse("No member holds raw bytes."); }
    bool parse_error(size_t, const std::string&, const json::exception& error) override { return Refuse(error.what()); }

private:
    bool Write(const auto& token) {
        _text += fmt::format("{} ", token);
        return true;
    }
    bool Open(char bracket) {
        // Counts the containers now open. One exactly at the limit still passes, and a deeper one
        // ends the parse before its bracket is written.
        return ++_depth <= JsonReader::DeepestNesting ? Write(bracket) : Refuse("It is nested too deeply.");
    }
    bool Close(char bracket) {
        --_depth;
        return Write(bracket);
    }
    bool Refuse(std::string fault) {
        _fault = std::move(fault);
        return false;
    }

    std::string _text;
    std::string _fault;
    int _depth = 0;
};

/// Each element stays on its line, so that messages about the text point into the XML.
struct FromXml {
    static constexpr std::string_view MemberAttribute = "member";

    std::string Text;
    int Line = 1;

    void Write(const Element& element) {
        const bool isList = element.Tag == "List";
        if (!isList && element.Tag != "Object" && element.Tag != "Null")
            throw element.Error("", "is neither Object, List nor Null");

        for (; Line < element.Line; ++Line)
            Text += '\n';
        // The attribute names the element's key in the enclosing object, so it goes before the
        // bracket and is left out of the element's own members below.
        if (const std::string* member = element.Find(MemberAttribute))
            Text += Quoted(*member);
        if (element.Tag == "Null") {
            Text += " null ";
            return;
        }

        Text += isList ? '[' : '{';
        for (const auto& [name, value] : element.Attributes) {
            // Attribute values are always quoted, so numbers and booleans from XML reach the
            // reader as strings.
            if (name != MemberAttribute)
                Text += fmt::format("{} {} ", Quoted(name), Quoted(value));
        }
        for (const auto& child : element.Children)
            Write(*child);
        Text += isList ? ']' : '}';
    }
};

}  // namespace

std::string AsJsonText(const std::string& path, std::string_view data, GameData::Format format) {
    using enum GameData::Format;
    switch (format) {
        case Json: return std::string(data);
        case Bson: return FromBinary::Convert(path, data, json::input_format_t::bson);
        case MessagePack: return FromBinary::Convert(path, data, json::input_format_t::msgpack);
        case Xml: {
            FromXml writer;
            writer.Write(*Element::Read({path, [&] { return std::string(data); }}));
            return std::move(writer.Text);
        }
    }
    throw std::invalid_argument(
        fmt::format("Unknown/Unsupported data format specified '{}'.", static_cast<int>(format)));
}

}  // namespace game
