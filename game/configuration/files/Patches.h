#pragma once

#include <span>
#include <string>
#include <string_view>

#include <nlohmann/json_fwd.hpp>

/// A patch changes single documents of a configuration while it is read:
///
///     {"Collections": {"Item": {"Egg": {"SalePrice": 4}, "Milk": null, "Tea": {"Type": "Food"}}}}
///
/// changes one item, removes one and adds one. A type goes by its name or its schema id, and its documents are keyed by
/// id or listed with their ids. Embedded documents are patched in the same way, and those of a list take the patch's
/// order, new ones last. Any other member is replaced.
namespace game {

/// Members keep their order. Null stands for no tree.
using MemberTree = nlohmann::ordered_json;

/// Joins two patches into one. Trees are merged name by name, and a removed tree stays removed; otherwise `right` wins.
MemberTree MergeDocuments(const MemberTree& left, const MemberTree& right);

/// The JSON text of a configuration after its patches, which are JSON texts too. Throws a ReaderException.
std::string ApplyPatches(std::string_view path, std::string_view text, std::span<const std::string> patches);

}  // namespace game
