#pragma once

#include <string>

#include <boost/describe.hpp>

namespace game {

/// Where one deployment's servers are.
struct DefinesPage {
    std::string Network_AppId;
    /// The game server, like "https://farm.example". Without one the game runs a server of its own.
    std::string Network_AppServerHost;
    /// Where bundles and pictures are.
    std::string Network_CdnServerHost;
    std::string Network_Url;

    // For those who upload content. A player's copy of the game has none of these.
    std::string CDN_CdnLabel;
    std::string CDN_CdnServerHost;
    std::string CDN_AuthKey;
    std::string CDN_Host;
};
BOOST_DESCRIBE_STRUCT(DefinesPage, (),
                      (Network_AppId, Network_AppServerHost, Network_CdnServerHost, Network_Url, CDN_CdnLabel,
                       CDN_CdnServerHost, CDN_AuthKey, CDN_Host))

/// What "NetworkSettings.json" says. The game goes by `CurrentBuild`, which begins as a copy of `Production`.
struct NetworkSettings {
    static constexpr bool IsProductionBuild = true;

    DefinesPage CurrentBuild;
    DefinesPage Production;
    DefinesPage Test;

    /// The settings, read at the first call; all empty without a file. Throws a ContentError if the file is malformed.
    static NetworkSettings& Instance();
    static NetworkSettings CreateInstance();

    /// For this run, both the game server and the content server are at this address.
    static void UseServer(const std::string& address);

    static const std::string& NetworkAppId() { return Instance().CurrentBuild.Network_AppId; }
    static const std::string& NetworkAppServerHost() { return Instance().CurrentBuild.Network_AppServerHost; }
    static const std::string& NetworkCdnServerHost() { return Instance().CurrentBuild.Network_CdnServerHost; }
    static const std::string& CDNCdnServerHost() { return Instance().CurrentBuild.CDN_CdnServerHost; }
    static const std::string& CDNAuthKey() { return Instance().CurrentBuild.CDN_AuthKey; }

    // Nothing calls these at present.

    static const std::string& NetworkUrl() { return Instance().CurrentBuild.Network_Url; }
    static const std::string& CDNCdnLabel() { return Instance().CurrentBuild.CDN_CdnLabel; }
    static const std::string& CDNHost() { return Instance().CurrentBuild.CDN_Host; }
};
BOOST_DESCRIBE_STRUCT(NetworkSettings, (), (CurrentBuild, Production, Test))

}  // namespace game
