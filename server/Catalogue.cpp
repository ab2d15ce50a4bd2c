#include "server/Catalogue.h"

#include <fstream>
#include <sstream>

#include <fmt/format.h>

#include "engine/core/Digest.h"

namespace server {
namespace {

std::string BytesOf(const std::filesystem::path& file) {
    std::ostringstream bytes;
    if (!(bytes << std::ifstream(file, std::ios::binary).rdbuf()))
        throw std::runtime_error(fmt::format("{} is missing or empty", file.string()));
    return bytes.str();
}

Json ReadLike(Json none, const std::filesystem::path& file) {
    if (!std::filesystem::exists(file))
        return none;
    try {
        Json content = Json::parse(BytesOf(file), nullptr, true, /*ignore_comments=*/true);
        if (content.type() != none.type())
            throw std::runtime_error(fmt::format("it should be an {}", none.type_name()));
        return content;
    } catch (const std::exception& error) {
        throw std::runtime_error(fmt::format("{}: {}", file.string(), error.what()));
    }
}

}  // namespace

Catalogue::Catalogue(const std::filesystem::path& folder)
    : Store(ReadLike(Json::object(), folder / "store.json")),
      Presets(ReadLike(Json::array(), folder / "presets.json")),
      Exclusives(ReadLike(Json::array(), folder / "exclusives.json")),
      Incomes(ReadLike(Json::array(), folder / "incomes.json")),
      Leaderboards(ReadLike(Json::array(), folder / "leaderboards.json")) {
    if (const auto open = folder / "public"; std::filesystem::is_directory(open)) {
        for (const auto& file : std::filesystem::recursive_directory_iterator(open)) {
            if (file.is_regular_file())
                _publicFiles["/" + file.path().lexically_relative(open).string()] = file;
        }
    }
    for (const Json& entry : ReadLike(Json::array(), folder / "bundles.json")) {
        Json version = {{"version", entry.at("version")}, {"list", Json::array()}, {"variants", Json::object()}};
        for (const Json& path : entry.value("list", Json::array()))
            version["list"].push_back(DescribeBundle(path));
        for (const Json& path : entry.value("variants", Json::array())) {
            const Json bundle = DescribeBundle(path);
            version["variants"][bundle["name"].get<std::string>()] = bundle;
        }
        _versions.push_back(std::move(version));
    }
}

Json Catalogue::DescribeBundle(const std::string& path) const {
    const std::filesystem::path file = FindPublic("/" + path);
    if (file.empty())
        throw std::runtime_error(fmt::format("bundles.json names {}, which is not in the folder 'public'", path));
    const std::string bytes = BytesOf(file);
    return {{"file", "/" + path},
            {"name", std::filesystem::path(path).stem().string()},
            {"sha", engine::Digest::Sha256(bytes)},
            {"size", bytes.size()}};
}

Json Catalogue::BundleList(const std::string& address, int64_t now) const {
    Json versions = _versions;
    for (Json& version : versions) {
        for (const char* kind : {"list", "variants"}) {
            for (Json& bundle : version[kind])
                bundle["file"] = address + bundle["file"].get<std::string>();
        }
    }
    return {{"ts", now}, {"versions", std::move(versions)}};
}

std::filesystem::path Catalogue::FindPublic(const std::string& path) const {
    const auto file = _publicFiles.find(path);
    return file == _publicFiles.end() ? std::filesystem::path() : file->second;
}

Round Round::Of(const Json& entry, int64_t usualStart, int64_t now) {
    constexpr int64_t TenYears = 10LL * 365 * 24 * 3600;
    const auto milliseconds = [&](const char* name, int64_t otherwise) { return entry.value(name, otherwise) * 1000; };

    Round round{.SinceStarted =
                    now - (entry.contains("start") ? milliseconds("start", 0) : usualStart + milliseconds("after", 0)),
                .Duration = milliseconds("duration", TenYears)};
    if (const int64_t period = milliseconds("every", 0); period > 0 && round.SinceStarted > 0) {
        round.Number = round.SinceStarted / period;
        round.SinceStarted %= period;
    }
    return round;
}

Json AttributesOf(const Json& entry) {
    Json attributes = entry.value("attributes", Json::object());
    for (Json& value : attributes) {
        if (!value.is_string())
            value = value.dump();
    }
    return attributes;
}

Json TextsOf(const Json& entry, const std::string& language) {
    const Json texts = entry.value("localizedStrings", Json::object());
    return texts.value(language, texts.value("en", Json::object()));
}

}  // namespace server
