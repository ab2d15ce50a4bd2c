/*
 * Fills typed documents from JSON under the guidance of schemas, which tell what members a
 * document has and how their values are read. Control descends from collections to documents,
 * members and values, and a value that is itself a document leads back to ReadDocument. One
 * JsonReader feeds all of these steps, so each has to take exactly its own tokens. Names arrive as
 * views that end with the next look at the input, so a note about a name has to come before the
 * Skip. Unknown names are noted as oddities and skipped, while a value of the wrong kind throws.
 */
#include "game/configuration/files/DocumentReader.h"

#include <algorithm>
#include <bitset>
#include <cfloat>
#include <cmath>
#include <cstring>
#include <set>

#include "game/configuration/Document.h"
#include "game/configuration/Schema.h"
#include "game/configuration/files/Durations.h"
#include "game/configuration/files/JsonReader.h"

namespace game {
namespace {

using cfg::Data, cfg::Kind, cfg::Member, cfg::Schema;
using Token = JsonReader::Token;

// Indexes Names by the number of the kind, so the table has to keep the order of cfg::Kind.
// Several kinds share a name, and a list of integers gives "IntegerList".
std::string KindName(const Member& member) {
    constexpr const char* Names[] = {"Text",    "Text", "Text",     "Integer", "Number",   "Number",
                                     "Logical", "Time", "PickList", "Flags",   "Document", "Reference"};
    return fmt::format("{}{}", Names[static_cast<int>(member.Kind)], member.Holder->IsList ? "List" : "");
}

class DocumentReader {
public:
    // The JsonReader keeps a view of file.Path, so the path must not change or move while this
    // reader lives.
    DocumentReader(DocumentFile& file, std::string_view text) : _file(file), _json(file.Path, text) {}

    void Read() {
        try {
            ReadFile();
        } catch (const ReaderException& error) {
            // ReadCollection and ReadDocument don't restore _isInRoot and _trail when an exception
            // passes through them. That is why Place() can still tell here where the reading
            // stopped.
            throw ReaderException(_file.Path, error.LineNumber, error.ColumnNumber, Place() + error.Reason);
        }
    }

private:
    // One member on the way from the root document down to the value being read. Index counts the
    // list elements read so far, and stays 0 for a single member.
    struct Step {
        const Member* Via;
        size_t Index;
    };

    void ReadFile() {
        _json.Take(Token::BeginObject);
        for (std::string_view name; _json.TryReadMember(name);) {
            if (name == "Collections") {
                ReadCollections();
                // Reading ends with "Collections", so a ChangeNumber that follows it has no
                // effect. The call also steps over the file's own closing brace.
                if (!_json.HasOnlyBracesLeft())
                    NoteOddity("\"Collections\" has ended before this, so the rest of the file is not read");
                return;
            }
            if (name == "ChangeNumber") {
                _file.ChangeNumber = _json.TryTake(Token::Null) ? 0 : static_cast<int>(_json.ReadInteger());
            } else {
                NoteOddity(fmt::format("'{}' stands outside \"Collections\", and is not read", name));
                _json.Skip();
            }
        }
        throw _json.Error("The file has no \"Collections\".");
    }

    void ReadCollections() {
        std::set<const Schema*> seen;
        _json.Take(Token::BeginObject);
        for (std::string_view name; _json.TryReadMember(name);) {
            const Schema* schema = cfg::FindSchema(name);
            // The name has to match exactly, even where FindSchema returns a schema for another
            // spelling.
            if (!schema || schema->Name != name) {
                NoteOddity(fmt::format("there is no document type '{}'", name));
                _json.Skip();
            } else if (!_json.TryTake(Token::Null)) {
                // A null in place of a list doesn't get here, so it neither counts as seen nor
                // removes the documents of an earlier list.
                if (!seen.insert(schema).second) {
                    NoteOddity(fmt::format("this list replaces the file's earlier one of {}", schema->Name));
                    std::erase_if(_file.Roots, [&](const auto& root) { return root.Type == schema->Type; });
                }
                ReadCollection(*schema);
            }
        }
    }

    void ReadCollection(const Schema& schema) {
        ReadList([&] {
            // The root is added before it is read because Place() describes the last root.
            // ReadList has already looked at the element's first token, so Line() is the line
            // where the document begins.
            _file.Roots.push_back({schema.Type, schema.Create(), _json.Line()});
            _isInRoot = true;
            ReadDocument(schema, *_file.Roots.back().Document);
            _isInRoot = false;
        });
    }

    // Calls readElement with the element's first token looked at but not taken. Null elements are
    // dropped, so [null, 5] yields one element.
    template <class ReadElement>
    void ReadList(ReadElement readElement) {
        _json.Take(Token::BeginArray);
        while (!_json.TryTake(Token::EndOfArray)) {
            if (!_json.TryTake(Token::Null))
                readElement();
        }
    }

    void ReadDocument(const Schema& schema, Data& document) {
        // Holds one bit for each position in schema.Members, so a schema may have at most 64
        // members.
        std::bitset<64> seen;
        _json.Take(Token::BeginObject);
        for (std::string_view name; _json.TryReadMember(name);) {
            const auto member = std::ranges::find(schema.Members, name, &Member::Key);
            if (member == schema.Members.end()) {
                NoteOddity(fmt::format("{} has no member '{}'", schema.Name, name));
                _json.Skip();
                continue;
            }
            const size_t position = member - schema.Members.begin();
            if (seen[position])
                NoteOddity(fmt::format("'{}' is given twice", name));
            seen.set(position);
            if (!member->IsRead)
                NoteOddity(fmt::format("the game doesn't read '{}'", name));

            // ReadMember counts list elements in this step, and nested documents push theirs on
            // top of it. The push and the pop therefore have to enclose the whole reading of the
            // member.
            _trail.push_back({&*member, 0});
            ReadMember(schema, *member, document);
            _trail.pop_back();
        }
    }

    void ReadMember(const Schema& schema, const Member& member, Data& document) {
        // A null leaves an optional member as it was: at its initial value, or at the one given
        // earlier in the same document.
        if (_json.TryTake(Token::Null)) {
            if (member.IsRequired) {
                throw _json.Error(
                    fmt::format("A null value is deserialized instead of value of {} type for required attribute '{}' "
                                "in entity '{}'.",
                                KindName(member), member.Name, schema.Name));
            }
        } else if (member.Holder->IsList) {
            // A list that is given twice is replaced by the later one instead of growing.
            member.Clear(document);
            ReadList([&] {
                ReadValue(member, member.Add(document));
                // Counted after the reading, so that an error inside the second element says [1].
                // Dropped nulls don't count, so the index is the place in the resulting list, not
                // in the file.
                ++_trail.back().Index;
            });
        } else {
            ReadValue(member, member.Add(document));
        }
    }

    // The value points into the document and is cast by the member's kind, so the schema's kind
    // has to agree with the field's real type. The number limits passed here keep the narrowing
    // casts in range.
    void ReadValue(const Member& member, void* value) {
        switch (member.Kind) {
            case Kind::Text:
            case Kind::TextKey:
            case Kind::Condition: *static_cast<std::string*>(value) = _json.ReadText(); break;
            case Kind::Integer: *static_cast<int*>(value) = static_cast<int>(_json.ReadInteger()); break;
            case Kind::Number: *static_cast<float*>(value) = static_cast<float>(_json.ReadNumber(FLT_MAX)); break;
            case Kind::Double: *static_cast<double*>(value) = _json.ReadNumber(DBL_MAX); break;
            case Kind::Logical: *static_cast<bool*>(value) = _json.ReadLogical(); break;
            case Kind::Time: *static_cast<cfg::Duration*>(value) = ReadTime(); break;
            case Kind::PickList:
            case Kind::Flags: ReadBits(member, value); break;
            case Kind::Document: ReadDocument(cfg::SchemaOf(member.Target), *static_cast<Data*>(value)); break;
            case Kind::Reference: static_cast<cfg::AnyReference*>(value)->Id = ReadReference(member); break;
        }
    }

    cfg::Duration ReadTime() {
        const std::string_view text = _json.ReadText();
        const std::optional<cfg::Duration> time = cfg::ParseDuration(text);
        if (!time)
            throw _json.Error(fmt::format("'{}' is no time like \"00:05:30\" or \"1.12:00:00\".", text));
        return *time;
    }

    void ReadBits(const Member& member, void* value) {
        uint32_t bits = 0;
        // Flags in an array are joined bit by bit: names with the values 1 and 4 give 5, and an
        // empty array gives 0. A pick list has no array form, so there a bracket ends in an
        // exception.
        if (member.Kind == Kind::Flags && _json.Peek() == Token::BeginArray)
            ReadList([&] { bits |= ReadEnumerator(member); });
        else
            bits = ReadEnumerator(member);
        // Copies four bytes whatever the enum is called, so the enums behind these members have to
        // be 32 bits wide.
        std::memcpy(value, &bits, sizeof bits);
    }

    uint32_t ReadEnumerator(const Member& member) {
        // A number is taken in quotes as well, and isn't compared with the known enumerators.
        // Negative ones are refused by the range.
        if (_json.Peek() != Token::String || _json.IsAtDigits())
            return static_cast<uint32_t>(_json.ReadInteger(0, UINT32_MAX));
        const std::string_view name = _json.ReadText();
        const auto found = std::ranges::find(member.Enumerators, name, &cfg::Enumerator::Name);
        if (found == member.Enumerators.end())
            throw _json.Error(fmt::format("'{}' is none of the known choices.", name));
        return found->Value;
    }

    std::string ReadReference(const Member& member) {
        std::string id;
        // Accepts the bare id or an object. In an object other members are skipped, and the last
        // "Id" counts if there are several.
        if (!_json.TryTake(Token::BeginObject)) {
            id = ReadId(member);
        } else {
            for (std::string_view name; _json.TryReadMember(name);) {
                if (name == "Id")
                    id = ReadId(member);
                else
                    _json.Skip();
            }
        }
        // Catches an object without "Id" as well as an empty text.
        if (id.empty())
            throw _json.Error(fmt::format("The reference names no {}.", cfg::SchemaOf(member.Target).Name));
        return id;
    }

    std::string ReadId(const Member& member) {
        // Goes through a number so that different spellings give the same id: both 7 and 7.0
        // become "7". A target with a textual id keeps the spelling of the file.
        if (_json.Peek() == Token::Bare && !cfg::SchemaOf(member.Target).Id().IsText())
            return std::to_string(std::lrint(_json.ReadNumber(INT32_MAX)));
        return std::string(_json.ReadText());
    }

    /// "Recipe 'Bread'.Content[1].Count: ", as far as it is known.
    std::string Place() const {
        // Outside a root document there is nothing to name, and Roots may still be empty, so
        // back() must not be called.
        if (!_isInRoot)
            return "";
        const DocumentFile::Root& root = _file.Roots.back();
        std::string place = cfg::Visited{cfg::SchemaOf(root.Type), *root.Document}.Path();
        for (const Step& step : _trail) {
            place += fmt::format(".{}", step.Via->Name);
            if (step.Via->Holder->IsList)
                place += fmt::format("[{}]", step.Index);
        }
        return place + ": ";
    }

    void NoteOddity(std::string_view what) {
        _file.Oddities.push_back(fmt::format("{}:{}: {}{}", _file.Path, _json.Line(), Place(), what));
    }

    DocumentFile& _file;
    JsonReader _json;
    // True while the last of _file.Roots is being read, and still true after an exception from
    // there.
    bool _isInRoot = false;
    std::vector<Step> _trail;
};

}  // namespace

DocumentFile ReadDocuments(std::string path, std::string_view text) {
    // The reader works on this local file through a reference and is gone before the file is
    // returned.
    DocumentFile file{std::move(path)};
    DocumentReader(file, text).Read();
    return file;
}

}  // namespace game
