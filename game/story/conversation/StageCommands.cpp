// The commands of a conversation that act on its stage and its panel.

#include "game/configuration/DB.h"
#include "game/configuration/documents/Characters.h"
#include "game/story/conversation/ConversationLine.h"
#include "game/story/conversation/ConversationPanel.h"
#include "game/story/conversation/ConversationPlayer.h"
#include "game/story/conversation/ConversationStage.h"

namespace game {
namespace stage_commands {
namespace {

using Context = ConversationContext;
using Kind = Mention::Kind;
BOOST_DEFINE_ENUM_CLASS(ShowAction, Show, Hide)
BOOST_DEFINE_ENUM_CLASS(FadeAction, In, Out)

const cfg::ConversationCharacter& Person(std::string_view id) {
    if (const cfg::ConversationCharacter* person = FindSpeaker(DB::instance->GameData, id))
        return *person;
    throw ContentError("nobody is called '{}'", id);
}

/// An action that changes the stage and holds the conversation for as long as that takes.
template <class Change>
LineAction Taking(float seconds, Change change) {
    return [=](Context& context) {
        change(context.Stage);
        return LineHold::For(seconds);
    };
}

void ShowNameAt(ConversationPanel& panel, ConversationPosition position, std::string_view term) {
    IsOnTheRight(position) ? panel.ShowRightName(term) : panel.ShowLeftName(term);
}

// Words

LineAction Say(LineArguments& arguments) {
    const std::string mood = arguments.Name(Kind::Mood);
    const std::string id = arguments.Name(Kind::Character);
    const auto position = arguments.Choice<ConversationPosition>();
    const std::string term = arguments.Name(Kind::Term);
    const std::string effect = arguments.HasMore() ? arguments.Name(Kind::Effect) : ConversationStage::NoEffect;
    return [=](Context& context) {
        const cfg::ConversationCharacter& person = Person(id);
        context.Stage.ShowCharacter(person, effect, position);
        context.Stage.SetCharacterSequence(person, mood);
        context.Stage.Focus(person);
        context.Panel.SetSubtitleText(term);
        ShowNameAt(context.Panel, position, person.Name);
        return context.WaitForTap();
    };
}

LineAction Narrate(LineArguments& arguments) {
    return [term = arguments.Name(Kind::Term)](Context& context) {
        context.Stage.FocusClear();
        context.Panel.HideAllNames();
        context.Panel.SetSubtitleText(term);
        return context.WaitForTap();
    };
}

LineAction SetText(LineArguments& arguments) {
    return [term = arguments.Name(Kind::Term)](Context& context) {
        context.Panel.SetSubtitleText(term);
        return context.WaitForTap();
    };
}

LineAction SetName(LineArguments& arguments) {
    if (arguments.Peek() == "hide")
        return [](Context& context) { return context.Panel.HideAllNames(), LineHold(); };
    const std::string name = arguments.Name(Kind::CharacterOrTerm);
    return [name, position = arguments.Choice<ConversationPosition>()](Context& context) {
        const cfg::ConversationCharacter* person = FindSpeaker(DB::instance->GameData, name);
        ShowNameAt(context.Panel, position, person ? std::string_view(person->Name) : name);
        return LineHold();
    };
}

LineAction ControlPanel(LineArguments& arguments) {
    // The panel comes by itself, with a name or a text.
    return [action = arguments.Choice<ShowAction>()](Context& context) {
        if (action == ShowAction::Hide)
            context.Panel.HideTextPanel();
        return LineHold();
    };
}

// People

constexpr float Step = ConversationStage::StepSeconds;

LineAction Show(LineArguments& arguments) {
    const std::string id = arguments.Name(Kind::Character);
    return Taking(Step, [id, position = arguments.Choice<ConversationPosition>()](ConversationStage& stage) {
        stage.ShowCharacter(Person(id), ConversationStage::NoEffect, position);
    });
}

LineAction Hide(LineArguments& arguments) {
    if (arguments.Peek() == "all")
        return Taking(Step, std::mem_fn(&ConversationStage::HideAllCharacters));
    return Taking(Step, [id = arguments.Name(Kind::Character)](auto& stage) { stage.HideCharacter(Person(id)); });
}

LineAction Move(LineArguments& arguments) {
    const std::string id = arguments.Name(Kind::Character);
    const Vec3 to = arguments.Vector();
    const float seconds = arguments.Number();
    return Taking(seconds, [=](ConversationStage& stage) { stage.MoveCharacter(Person(id), to, seconds); });
}

LineAction Emote(LineArguments& arguments) {
    const std::string id = arguments.Name(Kind::Character);
    return Taking(0, [id, mood = arguments.Name(Kind::Mood)](ConversationStage& stage) {
        stage.SetCharacterSequence(Person(id), mood);
    });
}

LineAction Focus(LineArguments& arguments) {
    if (arguments.Peek() == "clear")
        return Taking(Step, std::mem_fn(&ConversationStage::FocusClear));
    return Taking(Step, [id = arguments.Name(Kind::Character)](auto& stage) { stage.Focus(Person(id)); });
}

LineAction UnFocus(LineArguments& arguments) {
    return Taking(Step, [id = arguments.Name(Kind::Character)](auto& stage) { stage.UnFocus(Person(id)); });
}

// Pictures

constexpr float Dissolve = ConversationStage::PictureSeconds;

LineAction Background(LineArguments& arguments) {
    if (EqualsIgnoringCase(arguments.Peek(), "clear"))
        return Taking(Dissolve, std::mem_fn(&ConversationStage::HideBackground));
    return Taking(Dissolve, [path = arguments.Name(Kind::Picture)](auto& stage) { stage.ShowBackground(path); });
}

LineAction Sprite(LineArguments& arguments) {
    if (arguments.Choice<ShowAction>() == ShowAction::Hide)
        return Taking(Dissolve, std::mem_fn(&ConversationStage::HideSprite));
    const std::string path = arguments.Name(Kind::Picture);
    const Vec3 position = arguments.HasMore() ? arguments.Vector() : Vec4(0);
    const Vec3 scale = arguments.HasMore() ? arguments.Vector() : Vec4(1);
    return Taking(Dissolve, [=](ConversationStage& stage) { stage.ShowSprite(path, position, scale); });
}

LineAction FadeScreen(LineArguments& arguments) {
    const bool darkens = arguments.Choice<FadeAction>() == FadeAction::In;
    const float seconds = arguments.NumberOr(Step);
    const Ease ease = arguments.TryChoice<Ease>().value_or(Ease::Linear);
    return Taking(seconds, [=](ConversationStage& stage) {
        darkens ? stage.FadeIn(seconds, ease) : stage.FadeOut(seconds, ease);
    });
}

LineAction Clear(LineArguments& /*arguments*/) {
    return [](Context& context) {
        context.Stage.HideBackground();
        context.Stage.HideAllCharacters();
        context.Panel.HideTextPanel();
        return LineHold();
    };
}

// Waiting

LineAction Tap(LineArguments& arguments) {
    const Vec4 area = arguments.Vector();
    return [area, shows = arguments.Choice<ShowAction>() == ShowAction::Show](Context& context) {
        return context.WaitForTapOn({area.x, area.y}, {area.z, area.w}, shows);
    };
}

LineAction Pause(LineArguments& /*arguments*/) {
    return std::mem_fn(&Context::WaitForTap);
}

LineAction WaitSeconds(LineArguments& arguments) {
    return [seconds = arguments.Number()](Context&) { return LineHold{LineHold::For(seconds).IsOver, true}; };
}

LineAction With(LineArguments& /*arguments*/) {
    return [](Context&) { return LineHold(); };
}

// clang-format off
constexpr ConversationCommand Commands[] = {
    {"say",        Say},           // mood person position term [effect]
    {"narrator",   Narrate},       // term
    {"text",       SetText},       // term
    {"name",       SetName},       // hide | person-or-term position
    {"panel",      ControlPanel},  // Show | Hide
    {"show",       Show},          // person position
    {"hide",       Hide},          // all | person
    {"move",       Move},          // person (x, y, z) seconds
    {"emote",      Emote},         // person mood
    {"focus",      Focus},         // clear | person
    {"unfocus",    UnFocus},       // person
    {"background", Background},    // clear | picture
    {"sprite",     Sprite},        // Hide | Show picture [(x, y, z) [(scale x, y, z)]]
    {"fade",       FadeScreen},    // In | Out [seconds [ease]]
    {"clear",      Clear},
    {"tap",        Tap},           // (x, y, width, height) Show | Hide
    {"pause",      Pause},
    {"wait",       WaitSeconds},   // seconds
    {"with",       With},
};
// clang-format on

}  // namespace
}  // namespace stage_commands

std::span<const ConversationCommand> StageCommands() {
    return stage_commands::Commands;
}

}  // namespace game
