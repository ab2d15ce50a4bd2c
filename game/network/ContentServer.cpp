// Downloads: the list of bundles, bundles and pictures.

#include <map>

#include <spdlog/spdlog.h>

#include "engine/core/Background.h"
#include "engine/draw/textures/Texture.h"
#include "game/core/time/TimeUtils.h"
#include "game/network/NetworkEngine.h"
#include "game/network/NetworkSettings.h"

namespace game::NetworkEngine {
namespace {

// Keeps decoded pictures by address, and lets those who ask for the same one wait for a single
// download. A failure is not kept, so the next Get tries again.
class PictureCache : public Object {
public:
    using Loaded = std::function<void(Asset<Texture>)>;

    static PictureCache& Shared() {
        static PictureCache cache;
        return cache;
    }

    void Get(const Object* owner, const std::string& address, Loaded onLoaded) {
        if (const auto known = _pictures.find(address); known != _pictures.end())
            return onLoaded(known->second);
        // Three who ask for one address share one entry: the first creates it and sends the
        // request, and the others only join the waiters.
        const auto [waiters, isFirst] = _waiting.try_emplace(address);
        waiters->second.Add(owner, std::move(onLoaded));
        if (isFirst)
            Web::Get(this, address, [=, this](const Web::Response& answer) { Decode(address, answer); });
    }

    void Release(const std::string& address) { _pictures.erase(address); }

private:
    void Decode(const std::string& address, const Web::Response& answer) {
        // Filled by the background job and read by the callback after it. It stays empty if the
        // download or the decoding fails, and that is what the waiters then get.
        const auto picture = std::make_shared<Asset<Texture>>();
        const auto decode = [=] {
            try {
                if (!answer.IsOk())
                    throw std::runtime_error(answer.Error);
                *picture = Texture::Decode({address, [&] { return answer.Body; }});
            } catch (const std::exception& error) {
                spdlog::info("The picture {} cannot be had: {}", address, error.what());
            }
        };
        Background::Run(this, decode, [=, this] {
            if (*picture)
                _pictures[address] = *picture;
            // The entry is taken out before the waiters are called, so that one who asks again for
            // the same address does not join a list that is finished.
            _waiting.extract(address).mapped().Raise(*picture);
        });
    }

    std::map<std::string, Asset<Texture>> _pictures;
    std::map<std::string, Event<Asset<Texture>>> _waiting;
};

}  // namespace

Web::PendingRequest GetBundleListRequest(const Object* owner, Web::Answer answer) {
    // The name changes now and then, so that no cache on the way keeps an old list for long.
    constexpr int SecondsOfOneName = 1000;
    // A whole division: all seconds from 1'700'000'000 to 1'700'000'999 give 1700000, and the next
    // one gives a new name.
    const int64_t name = TimeUtils::CurrentUnixTimeSeconds() / SecondsOfOneName;
    return Web::Get(owner, fmt::format("{}/{}.json", NetworkSettings::NetworkCdnServerHost(), name), std::move(answer));
}

Web::PendingRequest GetBundleRequest(const Object* owner, std::string url, std::filesystem::path path, int64_t size,
                                     Web::Answer answer) {
    constexpr float SlowestBytesPerSecond = 50'000;
    Web::Request request{.Address = std::move(url), .File = std::move(path), .ExpectedBytes = size};
    // The time allowed grows with the size: 5'000'000 bytes add 100 seconds.
    request.SecondsInAll += static_cast<float>(size) / SlowestBytesPerSecond;
    return Web::Send(owner, std::move(request), std::move(answer));
}

std::string GetTextureUrl(std::string_view path) {
    return fmt::format("{}/{}", NetworkSettings::NetworkCdnServerHost(), path);
}

void GetTexture(const Object* owner, std::string_view path, std::function<void(Asset<Texture>)> onLoaded) {
    // An empty function would throw when called, so one that does nothing takes its place, and a
    // picture can be fetched ahead of its use.
    PictureCache::Shared().Get(
        owner, GetTextureUrl(path), onLoaded ? std::move(onLoaded) : [](Asset<Texture>) {});
}

void ReleaseCachedTexture(std::string_view path) {
    PictureCache::Shared().Release(GetTextureUrl(path));
}

}  // namespace game::NetworkEngine
