// What the server sells and hands out exists: goods, words, pictures. The game leaves out what it doesn't know, also
// from an offer that is paid for.

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/draw/textures/Texture.h"
#include "engine/scene/Template.h"
#include "game/community/mail/MailSources.h"
#include "game/configuration/documents/Store.h"
#include "game/developer/checker/Conditions.h"
#include "game/network/Wire.h"
#include "game/store/billing/TestStore.h"

namespace game {
namespace {

using cfg::DocumentType, Wire::Json;

/// A list of the server's, which is no document. A problem's line is the one where the wrong word stands in quotes.
class ServerFile {
public:
    ServerFile(ContentChecker& check, std::string_view name) : _check(check), _path(fmt::format("server/{}", name)) {
        if (const std::optional<ContentFile> file = Files::Find(_path))
            _text = file->Read();
    }

    void ForEachEntry(const std::function<void(const Json& entry)>& visit) const {
        try {
            const Json entries = Json::parse(_text, nullptr, true, /*ignore_comments=*/true);
            _check.Expect(entries.is_array(), _path, "should be a list");
            std::ranges::for_each(entries, visit);
        } catch (const Json::parse_error& error) {
            _check.Report(PlaceAt(error.byte), error.what());
        } catch (const Wire::Malformed& error) {
            _check.Report(_path, error.what());
        }
    }

    void NeedDocument(DocumentType type, const Json& id) const { _check.NeedDocument(PlaceOf(id), type, Text(id)); }
    /// Expects a document for the name of each member.
    void NeedDocuments(DocumentType type, const Json& counts) const {
        for (const auto& count : counts.items())
            NeedDocument(type, count.key());
    }
    void NeedText(const Json& key) const { _check.NeedText(PlaceOf(key), Text(key)); }
    template <class Asset>
    void NeedAsset(const Json& path, std::string_view folder = "") const {
        if (!path.is_null())
            _check.Need<Asset>(PlaceOf(path), fmt::format("{}{}", folder, Text(path)));
    }
    void NeedPublicFile(const Json& path) const {
        _check.Expect(path.is_null() || Files::Find("server/public/" + Text(path)), PlaceOf(path),
                      fmt::format("server/public has no '{}'", Text(path)));
    }
    void NeedProduct(const Json& id) const {
        const std::vector<PaymentOption> sold = TestStore::ReadShelf().Products;
        _check.Expect(id.is_null() || std::ranges::count(sold, Text(id), &PaymentOption::productId) > 0, PlaceOf(id),
                      fmt::format("the server doesn't sell '{}'", Text(id)));
    }
    void NeedCondition(const Json& condition) const {
        ConditionCheck(_check).Need(PlaceOf(condition), _check.Configuration().ReplaceAliases(Text(condition)));
    }

private:
    static std::string Text(const Json& word) { return Wire::Read<std::string>(word); }

    ContentChecker::Place PlaceOf(const Json& word) const { return PlaceAt(_text.find('"' + Text(word) + '"')); }
    ContentChecker::Place PlaceAt(size_t position) const {
        return fmt::format("{}:{}", _path, 1 + std::ranges::count(_text.substr(0, position), '\n'));
    }

    ContentChecker& _check;
    std::string _path, _text = "[]";
};

const ContentRule serverOffersAreWhole([](ContentChecker& check) {
    const ServerFile file(check, "exclusives.json");
    file.ForEachEntry([&](const Json& exclusive) {
        file.NeedPublicFile(Wire::Member(Wire::Member(exclusive, "attributes"), "icon"));
        for (const Json& offer : Wire::Member(exclusive, "offers")) {
            const Json &attributes = Wire::Member(offer, "attributes"), &content = Wire::Member(attributes, "items");
            file.NeedProduct(Wire::Member(attributes, "purchaseID"));
            file.NeedProduct(Wire::Member(content, "OldOfferProductId"));
            file.NeedProduct(Wire::Member(Wire::Member(content, "PiggyBankData"), "MinProductId"));
            file.NeedPublicFile(Wire::Member(attributes, "offerImage"));
            file.NeedAsset<Template>(Wire::Member(content, "Prefab"), "Prefabs/offers/");
            file.NeedText(Wire::Member(content, "Title"));
            file.NeedText(Wire::Member(content, "Description"));

            const Json &reward = Wire::Member(content, "Reward"), &worker = Wire::Member(content, "Worker");
            file.NeedDocuments(DocumentType::Item, Wire::Member(reward, "Items"));
            file.NeedDocuments(DocumentType::Hero, Wire::Member(reward, "Heroes"));
            file.NeedDocuments(DocumentType::SceneObject, Wire::Member(reward, "SceneObjects"));
            file.NeedText(Wire::Member(worker, "Name"));
            file.NeedDocument(DocumentType::Worker, Wire::Member(worker, "VisualId"));
            file.NeedDocument(DocumentType::WorkerPerk, Wire::Member(worker, "PerkId"));
            for (const Json& skill : Wire::Member(worker, "Skills"))
                file.NeedDocument(DocumentType::WorkerSkill, Wire::Member(skill, "Id"));
        }
    });
});

const ContentRule serverLettersAreWhole([](ContentChecker& check) {
    const ServerFile file(check, "presets.json");
    file.ForEachEntry([&](const Json& preset) {
        const Json &attributes = Wire::Member(preset, "attributes"), &letter = Wire::Member(attributes, "data");
        file.NeedPublicFile(Wire::Member(attributes, "image"));
        file.NeedCondition(Wire::Member(letter, "Requirement"));
        file.NeedText(Wire::Member(letter, "NotificationLocale"));
        file.NeedAsset<Texture>(Wire::Member(letter, "Icon"));
        file.NeedAsset<Texture>(Wire::Member(letter, "LocalPicture"));
        for (const char* gift : {"Items", "SkipReward", "RateReward"})
            file.NeedDocuments(DocumentType::Item, Wire::Member(letter, gift));
    });
});

const ContentRule serverGiftsAreWhole([](ContentChecker& check) {
    const ServerFile file(check, "incomes.json");
    file.ForEachEntry([&](const Json& income) {
        const bool isBuilding = Wire::Member(income, "Type") == MailSources::IncomeTypeBuilding;
        file.NeedDocuments(isBuilding ? DocumentType::SceneObject : DocumentType::Item, Wire::Member(income, "items"));
    });
});

const ContentRule serverContestsHavePrizes([](ContentChecker& check) {
    const ServerFile file(check, "leaderboards.json");
    file.ForEachEntry([&](const Json& board) {
        int next = 1;
        for (const Json& places : Wire::Member(board, "intervals")) {
            file.NeedDocuments(DocumentType::LeaderboardRewards, Wire::Member(places, "rewards"));
            check.Expect(Wire::Member(places, "from") == next, {"server/leaderboards.json"},
                         fmt::format("the places of a contest that win should go on with {}", next));
            next = Wire::Read<int>(Wire::Member(places, "to")) + 1;
        }
        if (Wire::Member(board, "type") == "Clean")
            file.NeedDocument(DocumentType::CustomEventCleanSettings, Wire::Member(board, "id"));
    });
});

const ContentRule ratingPageIsThere([](ContentChecker& check) {
    const cfg::RateSettings& settings = check.Documents().RateSettings();
    const std::string& page = settings.PlayMarketLink;
    check.Expect(page.empty() || Device::IsWebAddress(page) || Files::Find("server/public/" + page),
                 {settings, "PlayMarketLink"}, fmt::format("server/public has no '{}'", page));
});

const ContentRule serverBundlesAreThere([](ContentChecker& check) {
    const ServerFile file(check, "bundles.json");
    file.ForEachEntry([&](const Json& version) {
        for (const char* kind : {"list", "variants"})
            std::ranges::for_each(Wire::Member(version, kind), [&](const Json& path) { file.NeedPublicFile(path); });
    });
});

}  // namespace
}  // namespace game
