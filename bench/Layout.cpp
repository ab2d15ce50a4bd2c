#include <fmt/format.h>

#include "bench/Bench.h"
#include "engine/app/Frame.h"
#include "engine/input/Pick.h"
#include "engine/scene/Template.h"
#include "engine/ui/CanvasWalk.h"
#include "engine/ui/scroll/RecyclingList.h"
#include "engine/ui/text/Text.h"

namespace bench {
namespace {

using namespace engine;

/// 25 of these fill the view.
constexpr std::string_view ListRow = R"(<RowLayout name="{}" anchors="stretch-top" size="0 40" spacing="8" align="left">
    <HitArea size="36"/><Text text="Wheat"/></RowLayout>)";

Node* BuildView(std::string_view inside) {
    const std::string xml = fmt::format(R"(<Canvas><ScrollView size="800 1000">{}</ScrollView></Canvas>)", inside);
    return Template::Decode({"list.xml", [&] { return xml; }})->Instantiate();
}

/// All of a frame but the painting itself.
void ReportFrames(std::string_view name, const std::function<void(int frame)>& change) {
    int frame = 0;
    const double milliseconds = MedianMilliseconds(301, [&] {
        change(++frame);
        RunFrame(1.0f / 60);
        VisitGraphics([](Graphic&, const PaintState&) {});
    });
    Report(name, milliseconds, "ms");
}

const Measurement layout("layout", [] {
    std::string rows;
    for (int row = 0; row < 300; ++row)
        rows += fmt::format(ListRow, "Row");
    Node* column =
        BuildView(fmt::format(R"(<ColumnLayout name="_content" at="stretch-top" fill="true">{}</ColumnLayout>)", rows));
    const std::vector<Text*> texts = column->GetAllBelow<Text>();
    ReportFrames("layout: 300 rows, standing still", [](int) {});
    ReportFrames("layout: 300 rows, every text changing", [&](int frame) {
        const std::string amount = fmt::format("Wheat {}", frame);
        for (Text* text : texts)
            text->SetText(amount);
    });
    Report("layout: 300 rows, one pick", MedianMilliseconds(301, [] { Pick({800, 450}); }), "ms");
    column->Destroy();

    auto* list = BuildView(fmt::format(R"(<Add.RecyclingList/><Node name="_content">{}</Node>)",
                                       fmt::format(ListRow, "_template")))
                     ->GetBelow<RecyclingList>();
    list->OnFill.Add(list,
                     [](Node& view, int index) { view.GetBelow<Text>()->SetText(fmt::format("Wheat {}", index)); });
    list->SetCount(5000);
    ReportFrames("layout: 5000 recycled rows, three new a frame", [&](int frame) { list->JumpTo(frame * 3); });
});

}  // namespace
}  // namespace bench
