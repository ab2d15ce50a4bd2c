#include <fmt/format.h>

#include "bench/Bench.h"
#include "engine/app/Frame.h"
#include "engine/core/Background.h"
#include "engine/draw/Display.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Template.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"

namespace bench {
namespace {

using namespace engine;

constexpr int RowCount = 300;
constexpr int Frames = 300;
constexpr const char* Icons[] = {"Goods/bread", "Goods/eggs",      "Goods/cheese",  "Goods/carrot", "emoji/1f353",
                                 "emoji/1f33d", "Goods/croissant", "Goods/cookies", "Goods/cake",   "emoji/1f95b"};

/// A screen with nothing but one canvas on it.
class Stage {
public:
    explicit Stage(const std::string& nodes) {
        Files::MountText("stage.xml", "<Canvas>" + nodes + "</Canvas>");
        Root = Instantiate("stage");
        Background::WaitUntilIdle();
    }

    void Frame() {
        RunFrame(1.0f / 60);
        _renderer.Draw();
        _display->Present();
    }

    int DrawCalls() const { return _renderer.Statistics().DrawCalls; }

    Node* Root;

private:
    std::unique_ptr<Display> _display = Display::OpenOffScreen({1600, 900});
    Renderer _renderer;
};

/// 25 rows fill the view's height; further columns stand beside them.
std::string List(int columns) {
    std::string rows;
    for (int row = 0; row < RowCount; ++row) {
        rows += fmt::format(R"(<Node at="top-left" offset="{} {}" size="160 42">
                                 <Image at="left" size="40" picture="{}"/>
                                 <Text anchors="stretch" margins="44 0 0 0" align="left" style="note" font-size="28"/>
                               </Node>)",
                            row % columns * 160, row / columns * -42, Icons[row % std::size(Icons)]);
    }
    return R"(<ClipArea size="1920 1050">)" + rows + "</ClipArea>";
}

void MeasureList(int columns) {
    Stage stage(List(columns));
    const std::vector<Text*> texts = stage.Root->GetAllBelow<Text>();
    const std::vector<Image*> icons = stage.Root->GetAllBelow<Image>();
    int turn = 0;
    const auto change = [&] {
        ++turn;
        for (int row = 0; row < RowCount; ++row) {
            texts[row]->SetText(fmt::format("Egg {}", 100 + (row + 7 * turn) % 900));
            icons[row]->SetPicture(Icons[(row + turn) % std::size(Icons)]);
        }
    };

    change();
    const std::string name = fmt::format("interface: list, {} rows seen", 25 * columns);
    Report(name + ", still", MedianMilliseconds(Frames, [&] { stage.Frame(); }), "ms");
    Report(name + ", changing", MedianMilliseconds(Frames, [&] { change(), stage.Frame(); }), "ms");
    Report(name + ", batches", stage.DrawCalls(), "");
}

std::string ShopWindow() {
    std::string cards;
    for (int card = 0; card < 12; ++card) {
        cards += fmt::format(R"(<Panel look="card" at="top-left" offset="{} {}" size="252 356">
                                  <Image at="top" offset="0 -12" size="160" picture="{}"/>
                                  <Text offset="0 -20" style="section" text="Farm bread"/>
                                  <Panel look="button-blue" at="bottom" offset="0 16" size="220 104">
                                    <Text style="button-blue" text="2 400"/>
                                  </Panel>
                                </Panel>)",
                             24 + card % 6 * 272, -16 - card / 6 * 376, Icons[card % std::size(Icons)]);
    }
    return fmt::format(R"(<Panel look="dimming" anchors="stretch"/>
                          <Panel look="window" size="1760 892" offset="0 -56">
                            <Panel look="well" anchors="stretch" margins="50 78 50 50">{}</Panel>
                            <Panel look="title-plate" at="top" offset="0 46"><Text style="title" text="Shop"/></Panel>
                          </Panel>)",
                       cards);
}

const Measurement shortList("interface: short list", [] { MeasureList(1); });
const Measurement longList("interface: whole list", [] { MeasureList(12); });

const Measurement window("interface: window", [] {
    Stage stage(ShopWindow());
    Report("interface: large window, first frame", MedianMilliseconds(1, [&] { stage.Frame(); }), "ms");
    Report("interface: large window", MedianMilliseconds(Frames, [&] { stage.Frame(); }), "ms");
    Report("interface: large window, batches", stage.DrawCalls(), "");
    stage.Root->SetActive(false);
    Report("interface: empty screen", MedianMilliseconds(Frames, [&] { stage.Frame(); }), "ms");
});

}  // namespace
}  // namespace bench
