#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "engine/assets/Files.h"
#include "engine/core/Object.h"

namespace engine {

/// A loaded asset: shared, and never changed. Empty where it is missing or broken.
template <class T>
using Asset = std::shared_ptr<const T>;

/// What makes a type an asset:
///
///     static constexpr std::string_view Extensions[] = {".png", ".webp"};
///     static Asset<T> Decode(const ContentFile& file);       // on any thread; throws where the file is broken
///     static Asset<T> Placeholder(std::string_view path);    // optional: what stands in for a missing one
///     static constexpr size_t MostUnheld = 40;               // optional: how many the cache keeps that nobody holds
struct AssetType {
    std::span<const std::string_view> Extensions;
    Asset<void> (*Decode)(const ContentFile& file);
    Asset<void> (*Placeholder)(std::string_view path);
    size_t MostUnheld;

    template <class T>
    static const AssetType& Of() {
        static constexpr AssetType type{T::Extensions,
                                        [](const ContentFile& file) -> Asset<void> { return T::Decode(file); },
                                        []([[maybe_unused]] std::string_view path) -> Asset<void> {
                                            if constexpr (requires { T::Placeholder(path); })
                                                return T::Placeholder(path);
                                            return nullptr;
                                        },
                                        [] {
                                            if constexpr (requires { T::MostUnheld; })
                                                return T::MostUnheld;
                                            return SIZE_MAX;
                                        }()};
        return type;
    }
};

struct LoadOptions {
    /// Of all requests with the same target only the newest is answered: a reused cell never shows an old picture.
    const Object* Target = nullptr;
    /// Reads the file anew, and replaces what the cache holds.
    bool IgnoreCache = false;
};

namespace Assets {

Asset<void> Load(const AssetType& type, std::string_view path, LoadOptions options);
void LoadAsync(const AssetType& type, const Object* owner, std::string_view path, LoadOptions options,
               std::function<void(Asset<void>)> done);

/// Drops the answer to the newest request with this target.
void CancelLoad(const Object* target);
/// Forgets all loaded assets, and which were missing. Whoever holds an asset keeps it.
void ClearCache();
/// Forgets the assets of one type.
void ClearCache(const AssetType& type);
/// Forgets one asset: the next load reads its file anew.
void Forget(const Asset<void>& asset);

}  // namespace Assets

/// Whether a file provides this asset. Nothing is read or logged.
template <class T>
bool Exists(std::string_view path) {
    return Files::Find(path, T::Extensions).has_value();
}

/// The asset at a path. A missing or broken one is logged once and comes as its placeholder, or empty.
template <class T>
Asset<T> Load(std::string_view path, LoadOptions options = {}) {
    return std::static_pointer_cast<const T>(Assets::Load(AssetType::Of<T>(), path, options));
}

/// Like `Load`, but decodes in the background. `done` is called exactly once unless the owner goes or the request is
/// superseded: at once where the cache knows the answer, else in a later frame.
template <class T>
void LoadAsync(const Object* owner, std::string_view path, std::function<void(Asset<T>)> done,
               LoadOptions options = {}) {
    Assets::LoadAsync(AssetType::Of<T>(), owner, path, options, [done = std::move(done)](Asset<void> asset) {
        if (done)
            done(std::static_pointer_cast<const T>(asset));
    });
}

/// The content of a text file, just as it is.
struct TextAsset {
    static constexpr std::string_view Extensions[] = {".txt", ".json", ".gdjs", ".lua"};
    static Asset<TextAsset> Decode(const ContentFile& file) {
        return std::make_shared<TextAsset>(TextAsset{file.Path, file.Read()});
    }

    std::string Path;
    std::string Text;
};

}  // namespace engine
