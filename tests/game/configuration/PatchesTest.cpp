/*
 * Checks how patches change game data, from the merging of two patches up to reading them as JSON,
 * BSON, MessagePack or XML. Results are compared as the text from WriteDocuments: one GameData is
 * built from data and patches, the other straight from the expected documents. The last test feeds
 * malformed input and looks for the message of the exception.
 */
#include <nlohmann/json.hpp>

#include "engine/core/Errors.h"
#include "game/configuration/GameData.h"
#include "game/configuration/files/DocumentWriter.h"
#include "game/configuration/files/Patches.h"
#include "tests/support/Documents.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using namespace game;
using testing::HasSubstr, testing::ThrowsMessage;
using Format = GameData::Format;

// Any format but Bson gives MessagePack, so call it for these two only. BSON also needs an object
// at the top. The bytes are copied as a range, which keeps zero bytes that a C string would end
// at.
std::string BytesOf(const std::string& json, Format format) {
    const MemberTree tree = MemberTree::parse(json);
    const std::vector<uint8_t> bytes =
        format == Format::Bson ? MemberTree::to_bson(tree) : MemberTree::to_msgpack(tree);
    return {bytes.begin(), bytes.end()};
}

TEST(Patches, MergeNameByName) {
    // Objects merge member by member, and names that are new go to the end. Otherwise the right
    // side wins: an array replaces the other, so [1,2] and [3] give [3]. Null has two exceptions.
    // As a whole document it changes nothing, and a member that is null on the left stays null
    // against an object, though not against a plain value such as 1.
    const std::array<const char*, 3> cases[] = {
        {"null", R"({"a":1})", R"({"a":1})"},
        {R"({"a":1})", "null", R"({"a":1})"},
        {R"({"c":1,"b":{"x":1}})", R"({"b":{"y":2},"a":3})", R"({"c":1,"b":{"x":1,"y":2},"a":3})"},
        {R"({"a":{"x":1},"b":null})", R"({"a":null,"b":{"y":2}})", R"({"a":null,"b":null})"},
        {R"({"a":1,"b":null,"c":[1,2]})", R"({"a":null,"b":1,"c":[3]})", R"({"a":null,"b":1,"c":[3]})"},
        {R"({"a":{"x":1},"b":5})", R"({"a":5,"b":{"x":1}})", R"({"a":5,"b":{"x":1}})"},
    };
    for (const auto& [left, right, merged] : cases)
        EXPECT_EQ(MergeDocuments(MemberTree::parse(left), MemberTree::parse(right)).dump(), merged);
}

TEST(Patches, ChangeAddAndRemoveDocuments) {
    struct Case {
        std::string Before;
        std::vector<std::string> Patches;
        std::string After;
    };
    // In the first row the second patch names 'b' again, but 'b' stays removed, in line with the
    // merge of null and an object above. Objects inside a document keep what the patch leaves out,
    // so First.X remains 1.5. Entries of Content are matched by Id: 2 goes, 3 gains a Count and 4
    // is added, in the order 3, 1, 4. A list of references is replaced, so Expansions ends as [2]
    // and not [1, 2].
    const Case cases[] = {
        {R"("Item": [{"Id": "a", "SalePrice": 1, "IsHidden": true}, {"Id": "b"}, /* stays last */ {"Id": "c"},])",
         {R"("Item": {"c": {"Name": "C"}, "b": null, "a": {"SalePrice": 2}, "d": {}})",
          R"("Item": {"a": {"SalePrice": 3}, "b": {"SalePrice": 3}})"},
         R"("Item": [{"Id": "a", "SalePrice": 3, "IsHidden": true}, {"Id": "c", "Name": "C"}, {"Id": "d"}])"},
        {"", {R"("ea7cb05d5c4f73b8030000e0": [{"Id": "a"}])"}, R"("Item": [{"Id": "a"}])"},
        {R"("VectorPair": [{"Id": "a", "First": {"X": 1.5, "Y": 2}, "Second": {}}])",
         {R"("VectorPair": {"a": {"First": {"Y": 3}, "Second": null}})"},
         R"("VectorPair": [{"Id": "a", "First": {"X": 1.5, "Y": 3}}])"},
        {R"("Recipe": [{"Id": "a", "Result": "gone", "Content": [{"Id": 1}, {"Id": 2}, {"Id": 3}]}])",
         {R"("Recipe": {"a": {"Result": null, "Content": {"2": null, "3": {"Count": 7}, "4": {}}}})"},
         R"("Recipe": [{"Id": "a", "Content": [{"Id": 3, "Count": 7}, {"Id": 1}, {"Id": 4}]}])"},
        {R"("Expansion": [{"Id": 1}, {"Id": 2}], "ExpansionList": [{"Id": "a", "Expansions": [1]}])",
         {R"("ExpansionList": {"a": {"Expansions": {"x": 2}}})"},
         R"("Expansion": [{"Id": 1}, {"Id": 2}], "ExpansionList": [{"Id": "a", "Expansions": [2]}])"},
    };
    // Takes a copy, because the next line wraps each patch into a whole file in place.
    for (Case c : cases) {
        std::ranges::transform(c.Patches, c.Patches.begin(), FileOf);
        EXPECT_EQ(WriteDocuments(GameData(FileOf(c.Before), Format::Json, c.Patches)),
                  WriteDocuments(GameData(FileOf(c.After))));
    }
}

TEST(Patches, ComeInEveryFormat) {
    // The quote and the umlaut in the Id test the escaping and the encoding of each format, and
    // the null between the documents has to be skipped.
    const std::string data = FileOf(R"("Vector": [{"Id": "\"ä", "X": -1.5}, null, {"Id": "b"}])");
    const std::string patch = FileOf(R"("Vector": {"b": null}, "Item": [{"Id": "Egg", "IsHidden": true, "Type": 2}])");
    // XML has only text in its attributes, so "true", "2" and "-1.5" must come out as the same
    // flag, choice and number that the binary formats store by type.
    const std::tuple<Format, std::string, std::string> cases[] = {
        {Format::Bson, BytesOf(data, Format::Bson), BytesOf(patch, Format::Bson)},
        {Format::MessagePack, BytesOf(data, Format::MessagePack), BytesOf(patch, Format::MessagePack)},
        {Format::Xml,
         R"(<Object><Object member="Collections">
              <List member="Vector"><Object Id='"ä' X="-1.5"/><Null/><Object Id="b"/></List></Object></Object>)",
         R"(<Object><Object member="Collections"><Object member="Vector"><Null member="b"/></Object>
              <List member="Item"><Object Id="Egg" IsHidden="true" Type="2"/></List></Object></Object>)"},
    };
    const GameData expected(
        FileOf(R"("Vector": [{"Id": "\"ä", "X": -1.5}], "Item": [{"Id": "Egg", "IsHidden": true, "Type": 2}])"));
    for (const auto& [format, bytes, patchBytes] : cases)
        EXPECT_EQ(WriteDocuments(GameData(bytes, format, {&patchBytes, 1})), WriteDocuments(expected));
}

TEST(Patches, AreRefusedWhenMalformed) {
    struct Case {
        // Needs the qualified name, as the member called Format hides the alias inside this
        // struct.
        GameData::Format Format;
        std::string Data, Patch, Message;
    };
    const std::string egg = FileOf(R"("Item": [{"Id": "Egg"}])");
    // The long runs must be refused for their depth before they use up the stack; in MessagePack
    // \x91 opens an array of one entry, so each byte nests one deeper. \xDD with four \xFF
    // announces 4294967295 entries and then ends, so the reader has to notice the end of the
    // input. SalePrice cannot be null, unlike the Recipe's Result in the test of changes.
    const Case cases[] = {
        {Format::Json, egg, "[]", "patch 1:1:2: The file has no \"Collections\"."},
        {Format::Json, egg, std::string(100'000, '['), "nested too deeply"},
        {Format::Json, egg, FileOf(R"("Item": {"Egg": 5})"), "Expected one of there 'BeginObject'"},
        {Format::Json, egg, FileOf(R"("Item": {"Egg": {"SalePrice": null}})"), "Item 'Egg'.SalePrice: A null value"},
        {Format::Json, FileOf(R"("Item": 5)"), egg, "Expected one of there 'BeginArray'"},
        {Format::MessagePack, std::string(100'000, '\x91'), "", "nested too deeply"},
        {Format::MessagePack, "\xDD\xFF\xFF\xFF\xFF", "", "unexpected end of input"},
        {Format::Bson, BytesOf(egg, Format::Bson).substr(0, 30), "", "unexpected end of input"},
        {Format::Xml, "<Object>\n<Item/></Object>", "", "GameData.gdjs:2: <Item>"},
        {Format{4}, egg, "", "Unknown/Unsupported data format specified '4'."},
    };
    for (const Case& c : cases) {
        // The construction sits in a lambda because ThrowsMessage has to call it itself to catch
        // what it throws. Matching std::exception accepts the different types that the parsers may
        // throw.
        EXPECT_THAT(
            [&] {
                GameData(c.Data, c.Format, {&c.Patch, 1});
            },
            ThrowsMessage<std::exception>(HasSubstr(c.Message)));
    }
}

}  // namespace
}  // namespace tests
