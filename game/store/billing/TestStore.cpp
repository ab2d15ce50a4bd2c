#include "game/store/billing/TestStore.h"

#include <algorithm>

#include <spdlog/spdlog.h>

#include "engine/assets/Files.h"
#include "engine/core/Digest.h"
#include "engine/core/Errors.h"
#include "engine/device/BrokenFile.h"
#include "engine/device/Device.h"
#include "engine/device/FileReplacement.h"
#include "game/interface/UIManager.h"
#include "game/network/Wire.h"
#include "game/store/billing/UIPopupTestStore.h"

namespace game {
namespace {

std::filesystem::path OpenPurchasesFile() {
    return Device::DataFolder() / "test-store.json";
}

bool IsAmong(const std::vector<StorePurchase>& purchases, const std::string& productId) {
    return std::ranges::count(purchases, productId, &StorePurchase::ProductId) > 0;
}

}  // namespace

TestStore::Habits TestStore::Habit;

TestStore::Shelf TestStore::ReadShelf() {
    const std::optional<ContentFile> file = Files::Find(ShelfPath);
    if (!file)
        return {};
    try {
        const auto shelf = Wire::Json::parse(file->Read(), nullptr, true, /*ignore_comments=*/true);
        return {shelf.at("key"), Wire::ReadValues<PaymentOption>(shelf.at("products"))};
    } catch (const std::exception& error) {
        throw ContentError("{}: {}", ShelfPath, error.what());
    }
}

void TestStore::Initialize(const std::vector<std::string>& productIds) {
    if (Habit.IsUnreachable)
        return;
    const Shelf shelf = ReadShelf();
    _key = shelf.Key;
    for (const PaymentOption& option : shelf.Products) {
        if (std::ranges::count(productIds, option.productId))
            _products.push_back({option.productId, option.price, option.currency});
    }
    _listener.OnInitialized();
    ReportOpenPurchases();
}

const StoreProduct* TestStore::FindProduct(std::string_view productId) const {
    const auto product = std::ranges::find(_products, productId, &StoreProduct::Id);
    return product != _products.end() ? &*product : nullptr;
}

void TestStore::InitiatePurchase(const StoreProduct& product) {
    bool isPaidAlready = false;
    Guarded("Reading the test store's open purchases", [&] { isPaidAlready = IsAmong(OpenPurchases(), product.Id); });
    if (Habit.SkipsDialog || isPaidAlready)
        return Charge(product.Id);
    const Ref dialog = UIManager::instance->ActivatePopup<UIPopupTestStore>();
    if (!dialog)
        return _listener.OnPurchaseFailed(product.Id, PurchaseFailureReason::PurchasingUnavailable);
    const auto answer = [this, id = product.Id](bool isAccepted) {
        if (isAccepted)
            Charge(id);
        else
            _listener.OnPurchaseFailed(id, PurchaseFailureReason::UserCancelled);
    };
    dialog->SetContent(product.PriceText(), {this, answer});
}

void TestStore::Charge(const std::string& productId) {
    if (Habit.Declines)
        return _listener.OnPurchaseFailed(productId, PurchaseFailureReason::PaymentDeclined);

    bool isPaidAlready = false;
    try {
        std::vector<StorePurchase> open = OpenPurchases();
        isPaidAlready = IsAmong(open, productId);
        if (!isPaidAlready) {
            open.push_back({productId, MakeReceipt(productId, _key)});
            KeepOpen(open);
        }
    } catch (const std::exception& error) {
        spdlog::warn("The test store cannot keep a purchase of {}: {}", productId, error.what());
        return _listener.OnPurchaseFailed(productId, PurchaseFailureReason::PurchasingUnavailable);
    }
    if (isPaidAlready)
        _listener.OnPurchaseFailed(productId, PurchaseFailureReason::DuplicateTransaction);
    ReportOpenPurchases();
}

void TestStore::ReportOpenPurchases() {
    if (Habit.Stalls)
        return;
    Guarded("Reporting the test store's open purchases", [this] {
        for (const StorePurchase& purchase : OpenPurchases())
            _listener.ProcessPurchase(purchase);
    });
}

void TestStore::ConfirmPendingPurchase(const StorePurchase& purchase) {
    if (Habit.LosesConfirmations)
        return;
    Guarded("Closing a purchase in the test store", [&] {
        std::vector<StorePurchase> open = OpenPurchases();
        std::erase(open, purchase);
        KeepOpen(open);
    });
}

std::vector<StorePurchase> TestStore::OpenPurchases() {
    if (!std::filesystem::exists(OpenPurchasesFile()))
        return {};
    try {
        return Wire::Read<std::vector<StorePurchase>>(Wire::Parse(Files::ReadFromDisk(OpenPurchasesFile())));
    } catch (const Wire::Malformed& error) {
        // The store would take no payment any more.
        PutAside(OpenPurchasesFile(), error.what());
        return {};
    }
}

void TestStore::KeepOpen(const std::vector<StorePurchase>& purchases) {
    Wire::Json list = Wire::Json::array();
    for (const StorePurchase& purchase : purchases)
        list.push_back({{"ProductId", purchase.ProductId}, {"Receipt", purchase.Receipt}});
    ReplaceFile(OpenPurchasesFile(), Wire::ToText(list));
}

std::string TestStore::MakeReceipt(std::string_view productId, std::string_view key) {
    const std::string order = Wire::ToText({{"orderId", Digest::SecretText(20)}, {"productId", productId}});
    const std::string payload = Wire::ToText({{"json", order}, {"signature", Digest::Signature(key, order)}});
    return Wire::ToText({{"Store", "Test"}, {"Payload", payload}});
}

}  // namespace game
