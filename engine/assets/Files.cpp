#include "engine/assets/Files.h"

#include <fstream>
#include <map>
#include <mutex>

#include <boost/algorithm/string/replace.hpp>
#include <spdlog/spdlog.h>

#include "engine/core/Errors.h"
#include "engine/core/Strings.h"

namespace engine::Files {
namespace {

// Templates look up the templates they use while they are decoded in the background.
std::mutex mutex;
std::map<std::string, ContentFile, std::less<>> index;
std::map<std::string, Link, std::less<>> links;
std::optional<std::pair<decltype(index), decltype(links)>> beforeTemporary;

std::string_view WithoutExtension(std::string_view path) {
    const size_t dot = path.find_last_of("./");
    return dot != path.npos && path[dot] == '.' ? path.substr(0, dot) : path;
}

/// Lists of words by their names, with the braces.
using WordLists = std::map<std::string, std::vector<std::string>, std::less<>>;

/// The line itself, or one line for each word of the list that is named before its "=".
std::vector<std::string> SpellOut(std::string_view line, const WordLists& lists) {
    std::vector<std::string> lines{std::string(line)};
    for (const auto& [name, words] : lists) {
        if (line.substr(0, line.find('=')).find(name) == line.npos)
            continue;
        std::vector<std::string> longer;
        for (const std::string& one : lines) {
            for (const std::string& word : words)
                longer.push_back(boost::replace_all_copy(one, name, word));
        }
        lines = std::move(longer);
    }
    return lines;
}

void ReadLink(const ContentFile& file, std::string_view line) {
    // The other side is a template itself.
    if (const size_t sign = line.find("= <"); sign != line.npos) {
        const std::string path = std::string(Split(line.substr(0, sign + 1), "=").at(0)) + ".xml";
        index[ToLower(path)] = {path, [text = std::string(line.substr(sign + 2))] { return text; }};
    } else if (const auto sides = Split(line, "="); sides.size() == 2) {
        links[ToLower(WithoutExtension(sides[0]))] = {file.Path, std::string(sides[0]), ToLower(sides[1])};
    } else {
        spdlog::error("{}: '{}' is no link like 'path = other/path'", file.Path, line);
    }
}

void ReadLinks(const ContentFile& file) {
    const std::string text = file.Read();
    WordLists lists;
    for (const std::string_view line : Split(text, "\n")) {
        if (line.starts_with('#'))
            continue;
        if (line.starts_with('{')) {
            const auto words = Split(line, "=, ");
            lists[std::string(words[0])].assign(words.begin() + 1, words.end());
            continue;
        }
        for (const std::string& link : SpellOut(line, lists))
            ReadLink(file, link);
    }
}

const ContentFile* FindUnlinked(std::string_view path, std::span<const std::string_view> extensions) {
    const auto at = [](std::string_view key) {
        const auto found = index.find(key);
        return found == index.end() ? nullptr : &found->second;
    };
    if (extensions.empty())
        return at(path);
    for (const std::string_view extension : extensions) {
        if (const ContentFile* file = path.ends_with(extension) ? at(path) : nullptr)
            return file;
    }
    for (const std::string_view stem : {path, WithoutExtension(path)}) {
        for (const std::string_view extension : extensions) {
            if (const ContentFile* file = at(std::string(stem).append(extension)))
                return file;
        }
    }
    return nullptr;
}

}  // namespace

void Mount(std::vector<ContentFile> files) {
    const std::scoped_lock lock(mutex);
    for (ContentFile& file : files) {
        std::string key = ToLower(file.Path);
        if (key.ends_with(".links"))
            Guarded("Reading links", [&] { ReadLinks(file); });
        index.insert_or_assign(std::move(key), std::move(file));
    }
}

void MountFolder(const std::filesystem::path& folder, std::string_view prefix) {
    const size_t folderLength = (folder / "").native().size();
    std::vector<ContentFile> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.is_regular_file()) {
            const std::string& file = entry.path().native();
            files.push_back({std::string(prefix).append(file, folderLength), [file] { return ReadFromDisk(file); }});
        }
    }
    Mount(std::move(files));
}

void MountText(std::string path, std::string text) {
    Mount({{std::move(path), [text = std::move(text)] { return text; }}});
}

void MountTemporary(std::vector<ContentFile> files) {
    if (const std::scoped_lock lock(mutex); !beforeTemporary)
        beforeTemporary.emplace(index, links);
    Mount(std::move(files));
}

void UnmountTemporary() {
    const std::scoped_lock lock(mutex);
    if (beforeTemporary)
        std::tie(index, links) = *std::exchange(beforeTemporary, std::nullopt);
}

void UnmountAll() {
    const std::scoped_lock lock(mutex);
    beforeTemporary.reset();
    index.clear();
    links.clear();
}

std::optional<ContentFile> Find(std::string_view path, std::span<const std::string_view> extensions) {
    const std::string key = ToLower(path);
    const std::scoped_lock lock(mutex);
    const ContentFile* file = FindUnlinked(key, extensions);
    if (const auto link = links.find(WithoutExtension(key)); !file && link != links.end())
        file = FindUnlinked(link->second.Target, extensions);
    return file ? std::optional(*file) : std::nullopt;
}

std::vector<std::string> List(std::string_view folder, std::string_view extension) {
    const std::string prefix = ToLower(folder) + (folder.empty() || folder.ends_with('/') ? "" : "/");
    const std::scoped_lock lock(mutex);
    std::vector<std::string> paths;
    for (auto file = index.lower_bound(prefix); file != index.end() && file->first.starts_with(prefix); ++file) {
        if (file->first.ends_with(extension))
            paths.push_back(file->second.Path);
    }
    return paths;
}

std::vector<Link> BrokenLinks() {
    const std::scoped_lock lock(mutex);
    std::vector<Link> broken;
    for (const auto& [key, link] : links) {
        const std::string stem = std::string(WithoutExtension(link.Target)) + '.';
        const auto next = index.lower_bound(stem);
        if (!index.contains(link.Target) && (next == index.end() || !next->first.starts_with(stem)))
            broken.push_back(link);
    }
    return broken;
}

std::string ReadFromDisk(const std::filesystem::path& file) {
    std::error_code error;
    const auto size = std::filesystem::file_size(file, error);
    std::string bytes(error ? 0 : size, '\0');
    if (error || !std::ifstream(file, std::ios::binary).read(bytes.data(), std::ssize(bytes)))
        throw ContentError("{} cannot be read", file.string());
    return bytes;
}

}  // namespace engine::Files
