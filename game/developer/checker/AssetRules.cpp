// The pictures, templates, sounds, conversations and texts that documents name.

#include "engine/core/Strings.h"
#include "engine/draw/textures/Texture.h"
#include "engine/scene/Template.h"
#include "engine/sound/SoundClip.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/Schema.h"
#include "game/configuration/documents/Expansions.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Hiring.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/Requests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/configuration/documents/Sounds.h"
#include "game/configuration/documents/Store.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/configuration/documents/Workers.h"

namespace game {
namespace {

using enum cfg::DocumentType;

/// A text member that, after a folder, is the path of an asset.
struct Named {
    cfg::DocumentType Type;
    const char* Member;
    // Put directly before the member's value with nothing between, so a folder must end in a
    // slash. Left empty, the member holds the whole path itself.
    const char* Folder = "";
};

// Members are found by name in the schema of their type, so a row must follow when a member is
// renamed. A type may have several rows, one for each member.
constexpr Named Pictures[] = {
    {AnimalMultipleDrop, "Icon", "Sprites/"},
    {AnimalSpeedBonus, "Icon", "Sprites/"},
    {CityRatingLevel, "Icon", "Sprites/"},
    {Hero, "LevelUpImage"},
    {Portrait, "Image"},
    {Quest, "HintIcon"},
    {Quest, "JournalIcon"},
    {QuestGoal, "Icon"},
    {SalesConfiguration, "UnlockIcon"},
    {SceneObject, "Background", "Sprites/Factory/"},
    {ShopCatergory, "Icon"},
    {SocialConstructionData, "CustomBack", "Sprites/"},
    {TooltipData, "Icon"},
    {UserProgressMessage, "RewardIcon"},
};

// Shared with figuresHaveTheirMotions, so that a figure's motions are looked for in the same
// template whose existence is checked through this table.
constexpr const char* Figures = "prefabs/Characters/";
constexpr Named Templates[] = {
    {Car, "Prefab"},
    {ChibiCharacter, "PrefabPath"},
    {ChibiCharacter, "Skin", "bodies/people/"},
    {CommunalChoice, "Character", Figures},
    {ConversationCharacter, "PrefabPath"},
    {Quest, "BigIcon", Figures},
    {SceneObject, "Prefab", "SceneObjects/"},
    {TutorialBubbleCharacter, "PrefabPath"},
};

constexpr Named Sounds[] = {{Music, "Path"}, {Sfx, "Path"}};

constexpr const char* Scripts = "conversations/";
constexpr Named Conversations[] = {
    {CommunalChoice, "Dialogue", Scripts},
    {CommunalData, "StartConversation", Scripts},
    {ConversationName, "Value", Scripts},
    {Hero, "Conversation", Scripts},
    {Hero, "OfferCutScene", Scripts},
    {NarrativeMilestone, "CutsceneReward", Scripts},
    {Quest, "CutsceneAtEnd", Scripts},
    {QuestStartCutscene, "Dialogue", Scripts},
    {SocialConstructionData, "CompleteAcceptDialogue", Scripts},
    {SocialConstructionData, "PlaceBasementDialogue", Scripts},
    {SocialConstructionData, "ResourcePayDialogue", Scripts},
};

/// A motion of the figure that another member names.
struct Motion {
    cfg::DocumentType Type;
    // Both are members of the same document: Figure holds the template's name below Figures, and
    // Member holds the name of the motion.
    const char *Figure, *Member;
};

// Each Figure here also has a row in Templates with the folder Figures. Keep the two in step, or
// the motion is sought in another template than the one the document needs.
constexpr Motion Motions[] = {
    {CommunalChoice, "Character", "DeselectedEmotion"},
    {CommunalChoice, "Character", "SelectedEmotion"},
    {Quest, "BigIcon", "BigIconAnim"},
};

// Walks the table row by row and asks for the asset of every document of the row's type. Asset
// decides what kind of asset is sought, so a row has to stand in the table of the right kind.
template <class Asset>
void NeedAll(ContentChecker& check, std::span<const Named> table) {
    for (const Named& named : table) {
        // Looked up once for each row, since it is the same for all documents of the type.
        const cfg::Member& member = cfg::SchemaOf(named.Type).MemberNamed(named.Member);
        for (const cfg::Data* document : check.Documents().List(named.Type)) {
            // An empty member means that the document names no asset, which is allowed here. A
            // SceneObject with the Background "Barn" needs the texture "Sprites/Factory/Barn"; one
            // with an empty Background needs nothing, rather than the bare folder.
            if (const std::string& name = member.Get<std::string>(*document); !name.empty())
                check.Need<Asset>({*document, named.Member}, named.Folder + name);
        }
    }
}

const ContentRule namedAssetsExist([](ContentChecker& check) {
    NeedAll<Texture>(check, Pictures);
    NeedAll<Template>(check, Templates);
    NeedAll<SoundClip>(check, Sounds);
    NeedAll<TextAsset>(check, Conversations);
    // These names sit in a list inside the settings, which a row of Pictures cannot describe.
    // Unlike in NeedAll, an empty Value is not skipped.
    for (const cfg::ParameterString& background : check.Documents().RequestVisualSettings().PortraitBackgrounds)
        check.Need<Texture>({background, "Value"}, "Sprites/Orders/" + background.Value);
});

const ContentRule figuresHaveTheirMotions([](ContentChecker& check) {
    for (const Motion& motion : Motions) {
        const cfg::Schema& schema = cfg::SchemaOf(motion.Type);
        for (const cfg::Data* document : check.Documents().List(motion.Type)) {
            // The place is the member with the motion, not the one with the figure, so a report
            // points at the motion's name. Neither name is tested for being empty before it is
            // handed on.
            check.NeedMotion({*document, motion.Member},
                             Figures + schema.MemberNamed(motion.Figure).Get<std::string>(*document),
                             schema.MemberNamed(motion.Member).Get<std::string>(*document));
        }
    }
    // A blocker names no figure of its own, so its work animation is sought in the one common
    // person template.
    for (const cfg::BlockerData& obstacle : check.Documents().List<cfg::BlockerData>())
        check.NeedMotion({obstacle, "WorkAnimation"}, "bodies/people/person", obstacle.WorkAnimation);
});

// Goes the opposite way to the Sounds table: there a document needs its file, here a file needs a
// document.
const ContentRule soundsArePlayed([](ContentChecker& check) {
    for (const std::string& file : Files::List("audio/")) {
        // Documents name sounds without the extension, so "a/b.ogg" is compared as "a/b". A name
        // without a dot stays whole, because rfind then gives npos and substr takes everything.
        const auto isFile = [path = file.substr(0, file.rfind('.'))](const auto& document) {
            return IsSameName(document.Path, path);
        };
        // One Music or one Sfx is enough. The report has no document as its place, since the file
        // itself is what nobody names.
        if (!std::ranges::any_of(check.Documents().GetMusics(), isFile) &&
            !std::ranges::any_of(check.Documents().GetSfxes(), isFile))
            check.Report(file + ": no document plays it");
    }
});

/// Each document of the type has the asset that `path` gives.
template <class Asset, class T>
void NeedForEach(ContentChecker& check, std::string (*path)(const T&)) {
    // The place is the whole document, because the path is worked out by a function and no single
    // member holds it.
    for (const T& document : check.Documents().List<T>())
        check.Need<Asset>(document, path(document));
}

const ContentRule derivedPathsExist([](ContentChecker& check) {
    // GetIconPath takes several document types, so T is spelled out to pick the overload. A new
    // type with an icon needs its own line here.
    NeedForEach<Texture, cfg::AnimalSkinChange>(check, GetIconPath);
    NeedForEach<Texture, cfg::Billing>(check, GetIconPath);
    NeedForEach<Texture, cfg::BuildingSkin>(check, GetIconPath);
    NeedForEach<Texture, cfg::FreeBankOptions>(check, GetIconPath);
    NeedForEach<Texture, cfg::Hero>(check, GetIconPath);
    NeedForEach<Texture, cfg::HeroSpecialization>(check, GetIconPath);
    NeedForEach<Texture, cfg::Item>(check, GetIconPath);
    NeedForEach<Texture, cfg::Subscriptions>(check, GetIconPath);
    NeedForEach<Texture, cfg::TutorialHint>(check, GetIconPath);
    NeedForEach<Texture, cfg::WorkerPerk>(check, GetIconPath);
    NeedForEach<Texture, cfg::WorkerSkill>(check, GetIconPath);
    // T can be left out where the function's parameter alone settles the document type.
    NeedForEach<Texture>(check, GetShopIconPath);
    NeedForEach<Texture>(check, GetLockedBack);
    NeedForEach<Texture>(check, GetUnlockedBack);
    // Each worker needs two textures in each of the three moods, six in all. The mood is a second
    // argument, which the plain function pointer of NeedForEach has no room for.
    for (const WorkerMood mood : {WorkerMood::Idle, WorkerMood::Happy, WorkerMood::Asleep}) {
        for (const cfg::Worker& worker : check.Documents().GetWorkers()) {
            check.Need<Texture>(worker, GetPortraitPath(worker, mood));
            check.Need<Texture>(worker, GetPortraitIconPath(worker, mood));
        }
    }
    NeedForEach<Texture>(check, GetListIconPath);
    NeedForEach<Texture>(check, GetPremiumWorkerPortraitPath);
    NeedForEach<Texture>(check, GetHeroListIconPath);
    // The lambdas fix the second argument, so both variants of the card are checked. T must be
    // named, as it cannot be deduced from a lambda; having no captures, the lambda still converts
    // to the function pointer.
    NeedForEach<Texture, cfg::Hero>(check, [](const cfg::Hero& hero) { return GetHeroCardPortraitPath(hero, false); });
    NeedForEach<Texture, cfg::Hero>(check, [](const cfg::Hero& hero) { return GetHeroCardPortraitPath(hero, true); });
    NeedForEach<Template, cfg::BuildingSkin>(check, PrefabPath);
    NeedForEach<Template, cfg::TriggerOffer>(check, PrefabPath);
    NeedForEach<Template>(check, GetInappAnimatedObjectPath);
});

const ContentRule farmObjectsCanBeShown([](ContentChecker& check) {
    for (const cfg::SceneObject& object : check.Documents().GetSceneObjects()) {
        check.Expect(!object.Prefab.empty(), {object, "Prefab"}, "is missing");
        // A preview exists only under the player's finger.
        if (object.Type != cfg::SceneObjectType::Preview)
            check.Need<Texture>(object, GetIconPath(object));
        // Decided by the data blocks the object carries, not by its Type. One block is enough to
        // need both assign pictures.
        if (object.FactoryData || object.FieldData || object.PastureData) {
            check.Need<Texture>(object, GetAssignIconPath(object));
            check.Need<Texture>(object, GetAssignBgPath(object));
        }
    }
    for (const cfg::FieldData& field : check.Documents().GetFieldDatas()) {
        // Crops are reached through the fields, so only recipes that some field grows need a
        // template. A crop shared by two fields is asked for twice.
        for (const auto& crop : field.Recipes)
            check.Need<Template>(*crop, PrefabPath(*crop));
    }
});

const ContentRule textsInListsExist([](ContentChecker& check) {
    // The place is the list entry, not the notification that holds it, so a report leads to the
    // very entry whose text is missing.
    const auto needTexts = [&](const std::vector<cfg::StringElement>& candidates) {
        for (const cfg::StringElement& candidate : candidates)
            check.NeedText({candidate, "Id"}, candidate.Id);
    };
    for (const cfg::NotificationLocale& notification : check.Documents().GetNotificationLocales())
        needTexts(notification.Message);
    for (const cfg::DayNotification& notification : check.Documents().GetDayNotifications())
        needTexts(notification.Locales);
    // Cheers are the same kind of element but keep the text's key in String instead of Id, so
    // needTexts does not fit them.
    for (const cfg::StringElement& cheer : check.Documents().UiSettings().CheeringTexts)
        check.NeedText({cheer, "String"}, cheer.String);
});

}  // namespace
}  // namespace game
