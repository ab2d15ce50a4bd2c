#include <fmt/format.h>

#include "bench/Bench.h"
#include "game/configuration/ContentChecker.h"
#include "game/core/Content.h"

namespace bench {
namespace {

using namespace game;

/// 20,000 documents at the top level, and 60,000 more inside them.
std::string LargeConfiguration() {
    constexpr int Goods = 10'000;
    std::string items, recipes;
    for (int index = 0; index < Goods; ++index) {
        const int good = index * 7919 % Goods;
        items += fmt::format(R"({{"Id":"good_{0}","Type":2,"Name":"Good_{0}_title","SalePrice":{0},)"
                             R"("HeroTaskOrderData":{{"Value":4,"Reward":[{{"Item":{{"Id":"good_0"}},"Count":9}}]}}}},)"
                             "\n",
                             good);
        recipes += fmt::format(
            R"({{"Id":"recipe_{0}","Name":"Good_{0}_title","Description":"Good_{0}_description","RequiredLevelToUnlock":12,)"
            R"("MinimalProductionTime":{0},"Result":{{"Id":"good_{0}"}},"Content":[{{"Item":{{"Id":"good_{1}"}},"Count":2}},)"
            R"({{"Item":{{"Id":"good_{2}"}},"Count":1}},{{"Item":{{"Id":"good_{3}"}},"Count":3}},{{"Item":{{"Id":"good_1"}},"Count":1}}]}},)"
            "\n",
            good, good / 2, good / 3, good / 5);
    }
    return fmt::format(R"({{"ChangeNumber":1,"Collections":{{"Item":[{}],"Recipe":[{}]}}}})", items, recipes);
}

const Measurement configuration("configuration", [] {
    MountContent();
    Report("configuration: the game's, first load", MedianMilliseconds(1, [] { DB::Load(); }), "ms");
    Report("configuration: the game's, again", MedianMilliseconds(21, [] { DB::Load(); }), "ms");
    Report("configuration: check all content", MedianMilliseconds(3, [] { ContentChecker::Run(); }), "ms");

    const std::string large = LargeConfiguration();
    Report(fmt::format("configuration: 20,000 documents, {:.1f} MB", large.size() / 1e6),
           MedianMilliseconds(7, [&] { const GameData data(large); }), "ms");
});

}  // namespace
}  // namespace bench
