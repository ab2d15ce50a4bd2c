#include <fstream>

#include "engine/device/Device.h"
#include "game/analytics/EventsData.h"
#include "game/analytics/Sinks.h"
#include "game/analytics/spare/CombineAnalytics.h"
#include "game/analytics/spare/ProductAnalytics.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using namespace game;

std::string LastLineOf(const char* fileName) {
    std::ifstream file(Device::DataFolder() / fileName);
    std::string last;
    for (std::string line; std::getline(file, line);)
        last = line;
    return last;
}

TEST(AnalyticsSinks, EachServiceGetsTheValuesThatItTakes) {
    std::vector<std::unique_ptr<IAnalytics>> sinks;
    sinks.push_back(std::make_unique<AppAnalytics>());
    sinks.push_back(std::make_unique<ProductAnalytics>());
    CombineAnalytics both(std::move(sinks));
    int readyCalls = 0;
    both.Initialize({&both, [&] { ++readyCalls; }});
    EXPECT_EQ(readyCalls, 1);

    AnalyticsParameters parameters = AnalyticsParameters::Of(EventsData::Quest{.TasksCount = 2});
    parameters.Set("Paid", true);
    both.LogEvent("QuestGet", parameters);
    EXPECT_THAT(LastLineOf(AppAnalytics::FileName), testing::HasSubstr(R"({"TasksCount":2,"Chapter":0,"Paid":1})"));
    EXPECT_THAT(LastLineOf("product-analytics.jsonl"),
                testing::HasSubstr(R"({"QuestId":null,"TasksCount":2,"QuestType":"Quest","Chapter":0,"Paid":true})"));
}

TEST(AnalyticsSinks, TheFileStaysSmallAndKeepsTheNewest) {
    AppAnalytics sink;
    const std::string padding(10'000, 'x');
    for (int number = 1; number <= 200; ++number)
        sink.LogEvent(std::to_string(number), "Padding", padding);

    uintmax_t bytes = 0;
    for (const auto& file : std::filesystem::directory_iterator(Device::DataFolder()))
        bytes += file.file_size();
    EXPECT_LT(bytes, 2 * (AnalyticsFile::MostBytes + 2 * padding.size()));
    EXPECT_THAT(LastLineOf(AppAnalytics::FileName), testing::HasSubstr(R"("event":"200")"));
}

}  // namespace
}  // namespace tests
