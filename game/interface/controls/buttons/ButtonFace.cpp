#include "game/interface/controls/buttons/ButtonFace.h"

#include "engine/core/Parse.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/paint/Look.h"
#include "engine/ui/paint/Panel.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/ContentChecker.h"

namespace game {
namespace {

struct Measures {
    std::string_view PanelSuffix, StyleSuffix;
    Vec2 LeastSize;
    float SidePadding, IconSize, Lip, Sink, TouchSize;
};

const Measures& MeasuresOf(ButtonForm form) {
    // clang-format off
    static const Measures forms[] = {
        /* Normal */ {"",       "",       {248, 104}, 24, 60, 8, 6, 120},
        /* Main   */ {"",       "-main",  {326, 116}, 28, 72, 8, 6, 120},
        /* Small  */ {"-small", "-small", {132, 80},  16, 48, 6, 4, 90},
        /* Square */ {"",       "",       {104, 104}, 8,  64, 8, 6, 120},
        /* Round  */ {"-round", "",       {100, 100}, 8,  60, 7, 5, 120},
        /* Close  */ {"-round", "",       {100, 100}, 8,  60, 7, 5, 128},
    };
    // clang-format on
    return forms[static_cast<int>(form)];
}

constexpr float Spacing = 10;
constexpr float FaceInset = 6;
constexpr float CrossSize = 48;
constexpr float CloseOverhang = 30;

bool IsText(const RectFrame& member) {
    return member.GetNode()->Get<Text>() != nullptr;
}

const ContentRule colorsHaveTheirLooks([](ContentChecker& /*check*/) {
    for (int color = 0; color <= static_cast<int>(ButtonColor::Grey); ++color)
        Look::Named("button-" + ToLower(NameOf(ButtonColor(color))));
});

}  // namespace

void Parse(std::string_view text, ButtonLook& look) {
    const std::vector<std::string_view> words = Split(text, "- ");
    if (words.empty() || words.size() > 2)
        throw ContentError("'{}' is no look of a button", text);
    if (text == "close")
        look = {ButtonColor::Red, ButtonForm::Close};
    else
        look = {ParseAs<ButtonColor>(words[0]), words.size() > 1 ? ParseAs<ButtonForm>(words[1]) : ButtonForm::Normal};
}

float ButtonFace::TouchSize() const {
    return MeasuresOf(_look.Form).TouchSize;
}

void ButtonFace::SetColor(ButtonColor color) {
    _look.Color = color;
    Restyle();
}

void ButtonFace::SetAvailable(bool isAvailable) {
    _isAvailable = isAvailable;
    Restyle();
}

void ButtonFace::SetPressed(bool isPressed) {
    if (std::exchange(_isPressed, isPressed) != isPressed)
        Restyle();
}

float ButtonFace::PreferredWidth() const {
    const Measures& measures = MeasuresOf(_look.Form);
    // The padding is the least that a caption keeps; left to itself, it takes half as much again.
    const float sides = 2 * measures.SidePadding * 1.5f;
    return std::max(measures.LeastSize.x, RowWidth() + sides);
}

float ButtonFace::PreferredHeight(float /*width*/) const {
    return MeasuresOf(_look.Form).LeastSize.y;
}

void ButtonFace::Created() {
    LayoutGroup::Created();
    _panel = GetNode()->Add<Panel>();
    _icon = AddPart("Icon", 0)->Add<Image>();
    _icon->Frame().SetHeight(MeasuresOf(_look.Form).IconSize);
    _caption = AddPart("Caption", 1)->Add<Text>();
    _caption->SetStyle("button-green");

    if (_look.Form == ButtonForm::Close) {
        Panel* cross = AddPart("Cross", 0)->Add<Panel>();
        cross->SetLook("cross-red");
        cross->Frame().SetSize(Vec2(CrossSize));
        RectFrame& frame = RectFrame::Of(this);
        if (frame.Pivot() == Vec2(1) && frame.AnchoredPosition() == Vec2(0))
            frame.SetAnchoredPosition(Vec2(CloseOverhang));
    }
    CenterPivot();
    Restyle();
}

Node* ButtonFace::AddPart(std::string name, int place) {
    Node* part = Node::Create(std::move(name), GetNode());
    part->SetSiblingIndex(place);
    return part;
}

/// Lets a press shrink the button towards its middle. Only a width that follows the caption needs its own pivot.
void ButtonFace::CenterPivot() {
    RectFrame& frame = RectFrame::Of(this);
    const Vec2 least = MeasuresOf(_look.Form).LeastSize;
    Vec2 size = frame.Size(), pivot(0.5f);
    if (frame.Fits(Vertical))
        size.y = least.y;
    if (frame.Fits(Horizontal) && least.x == least.y)
        size.x = least.x;
    else if (frame.Fits(Horizontal))
        pivot.x = frame.Pivot().x;

    Vec2 shift = (pivot - frame.Pivot()) * size;
    for (const int axis : {Horizontal, Vertical}) {
        if (frame.GetAnchors().Stretches(axis)) {
            pivot[axis] = frame.Pivot()[axis];
            shift[axis] = 0;
        }
    }
    frame.SetPivot(pivot);
    frame.SetAnchoredPosition(frame.AnchoredPosition() + shift);
}

void ButtonFace::Restyle() {
    const Measures& measures = MeasuresOf(_look.Form);
    const std::string stem = "button-" + ToLower(NameOf(_isAvailable ? _look.Color : ButtonColor::Grey));
    _panel->SetLook(fmt::format("{}{}{}", stem, measures.PanelSuffix, _isPressed ? "-pressed" : ""));
    for (Text* text : GetNode()->GetAllBelow<Text>(Search::All)) {
        if (text->Style() && text->Style()->Name.starts_with("button-"))
            text->SetStyle(fmt::format("{}{}", stem, measures.StyleSuffix));
    }
    const float sink = _isPressed ? measures.Sink : 0;
    SetPadding({measures.SidePadding, FaceInset + sink, measures.SidePadding, FaceInset + measures.Lip - sink});
}

std::vector<RectFrame*> ButtonFace::FilledMembers() const {
    std::vector<RectFrame*> members = Members();
    std::erase_if(members, [](const RectFrame* member) { return member->PreferredWidth() <= 0; });
    return members;
}

float ButtonFace::RowWidth() const {
    float width = -Spacing;
    for (const RectFrame* member : FilledMembers())
        width += member->PreferredWidth() + Spacing;
    return std::max(width, 0.0f);
}

void ButtonFace::Arrange() {
    const std::vector<RectFrame*> members = FilledMembers();
    RectFrame* widestText = nullptr;
    for (RectFrame* member : members) {
        if (IsText(*member) && (!widestText || member->PreferredWidth() > widestText->PreferredWidth()))
            widestText = member;
    }
    const Rect room = InnerArea();
    const float missing = widestText ? std::max(RowWidth() - room.Size().x, 0.0f) : 0;

    float left = room.Center().x - (RowWidth() - missing) / 2;
    for (RectFrame* member : members) {
        const float width = std::max(member->PreferredWidth() - (member == widestText ? missing : 0), 0.0f);
        const float height = IsText(*member) ? room.Size().y : member->PreferredHeight(width);
        const Vec2 corner(left, room.Center().y - height / 2);
        member->Place({corner, corner + Vec2(width, height)});
        left += width + Spacing;
    }
}

}  // namespace game
