#include "engine/assets/Assets.h"

#include <algorithm>
#include <map>
#include <vector>

#include <spdlog/spdlog.h>

#include "engine/core/Background.h"
#include "engine/core/Errors.h"
#include "engine/core/Strings.h"
#include "engine/time/Clock.h"

namespace engine::Assets {
namespace {

/// An asset is known by the file's own path where there is a file, so that all spellings and links share one.
using Key = std::pair<const AssetType*, std::string>;

struct Request {
    Lifetime Owner;
    Lifetime Target;
    std::function<void(Asset<void>)> Done;
};

struct Loading : Object {
    Key What;
    std::vector<Request> Requests;
    bool IsOutdated = false;  // the cache was cleared meanwhile: the answer is given but not kept
};

struct Cached {
    Asset<void> Value;
    double LastAskedFor = Clock::Time();
};

/// What was asked for so recently stays in any case: nobody holds the pictures of an animation between their turns.
constexpr double RecentSeconds = 3;

std::map<Key, Cached> cache;
std::vector<std::unique_ptr<Loading>> loadings;

Key KeyOf(const AssetType& type, std::string_view path, const std::optional<ContentFile>& file) {
    return {&type, file ? file->Path : ToLower(path)};
}

const Asset<void>* FindCached(const Key& key) {
    const auto cached = cache.find(key);
    if (cached == cache.end())
        return nullptr;
    cached->second.LastAskedFor = Clock::Time();
    return &cached->second.Value;
}

/// Makes room for one more asset, by forgetting those of its type that nobody has wanted for longest.
void ForgetUnheld(const AssetType& type) {
    std::vector<decltype(cache)::iterator> unheld;
    for (auto entry = cache.lower_bound({&type, ""}); entry != cache.end() && entry->first.first == &type; ++entry) {
        if (entry->second.Value.use_count() == 1)
            unheld.push_back(entry);
    }
    if (unheld.size() <= type.MostUnheld)
        return;
    std::ranges::sort(unheld, std::greater(), [](auto entry) { return entry->second.LastAskedFor; });
    for (const auto& entry : std::span(unheld).subspan(type.MostUnheld)) {
        if (Clock::Time() - entry->second.LastAskedFor > RecentSeconds)
            cache.erase(entry);
    }
}

Asset<void> Decode(const AssetType& type, std::string_view path, const std::optional<ContentFile>& file) {
    if (!file) {
        spdlog::error("Nothing provides '{}' ({})", path, fmt::join(type.Extensions, ", "));
        return type.Placeholder(path);
    }
    try {
        return type.Decode(*file);
    } catch (const std::exception& error) {
        const std::string_view reason = error.what();
        spdlog::error("{}{}", reason.starts_with(file->Path) ? "" : file->Path + ": ", reason);
        return type.Placeholder(path);
    }
}

void Answer(Loading& loading, Asset<void> asset) {
    // If somebody loaded it on this thread meanwhile, everybody shares that one.
    if (!loading.IsOutdated)
        asset = cache.try_emplace(loading.What, Cached{asset}).first->second.Value;
    loading.IsOutdated = true;
    // The answers are given one by one: one may supersede a request further down.
    while (!loading.Requests.empty()) {
        const Request request = std::move(loading.Requests.front());
        loading.Requests.erase(loading.Requests.begin());
        if (request.Owner.IsAlive())
            Guarded("The answer to a load", [&] { request.Done(asset); });
    }
    std::erase_if(loadings, [&](const auto& other) { return other.get() == &loading; });
}

Loading& StartLoading(const Key& key, std::string_view path, const std::optional<ContentFile>& file) {
    ForgetUnheld(*key.first);
    Loading& loading = *loadings.emplace_back(std::make_unique<Loading>());
    loading.What = key;
    const auto result = std::make_shared<Asset<void>>();
    Background::Run(
        &loading, [result, type = key.first, path = std::string(path), file] { *result = Decode(*type, path, file); },
        [result, &loading] { Answer(loading, *result); });
    return loading;
}

template <class Predicate>
void ForgetWhere(Predicate concerns) {
    std::erase_if(cache, [&](const auto& entry) { return concerns(entry.first); });
    for (const auto& loading : loadings)
        loading->IsOutdated |= concerns(loading->What);
}

}  // namespace

Asset<void> Load(const AssetType& type, std::string_view path, LoadOptions options) {
    CancelLoad(options.Target);
    const auto file = Files::Find(path, type.Extensions);
    const Key key = KeyOf(type, path, file);
    if (const Asset<void>* cached = FindCached(key); cached && !options.IgnoreCache)
        return *cached;
    ForgetUnheld(type);
    return (cache[key] = {Decode(type, path, file)}).Value;
}

void LoadAsync(const AssetType& type, const Object* owner, std::string_view path, LoadOptions options,
               std::function<void(Asset<void>)> done) {
    CancelLoad(options.Target);
    const auto file = Files::Find(path, type.Extensions);
    const Key key = KeyOf(type, path, file);
    if (options.IgnoreCache)
        ForgetWhere([&](const Key& other) { return other == key; });
    if (const Asset<void>* cached = FindCached(key)) {
        if (Lifetime(owner).IsAlive())
            done(*cached);
        return;
    }

    const auto running =
        std::ranges::find_if(loadings, [&](const auto& other) { return other->What == key && !other->IsOutdated; });
    Loading& loading = running != loadings.end() ? **running : StartLoading(key, path, file);
    loading.Requests.push_back({Lifetime(owner), Lifetime(options.Target), std::move(done)});
}

void CancelLoad(const Object* target) {
    if (!target)
        return;
    const Lifetime lifetime(target);
    for (const auto& loading : loadings)
        std::erase_if(loading->Requests, [&](const Request& request) { return request.Target == lifetime; });
}

void ClearCache() {
    ForgetWhere([](const Key&) { return true; });
}

void ClearCache(const AssetType& type) {
    ForgetWhere([&](const Key& key) { return key.first == &type; });
}

void Forget(const Asset<void>& asset) {
    std::erase_if(cache, [&](const auto& entry) { return entry.second.Value == asset; });
}

}  // namespace engine::Assets
