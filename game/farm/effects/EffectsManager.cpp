/*
 * Plays particle effects on pooled nodes. A type is turned into a template path by a table, and
 * the path picks the pool; the node is then placed, its particles are started, and it goes back to
 * the pool after a delay unless the caller keeps it. Decorations take the same way, but their
 * effect is first looked up in the configuration by the object's template.
 */
#include "game/farm/effects/EffectsManager.h"

#include "engine/core/Strings.h"
#include "engine/draw/visuals/Particles.h"
#include "engine/scene/Template.h"
#include "engine/time/Clock.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/documents/SceneObjects.h"

namespace game {
namespace {

// The delay before a node returns to its pool. An effect that runs longer would be cut short.
constexpr float ReleaseEffectTime = 5;

struct EffectPath {
    ParticleEffectType Type;
    std::string_view Path;
};

// Links types and paths both ways: `PathOf` searches by type, `EffectOf` by path. `Default` has no
// row on purpose, as it stands for no effect.
constexpr EffectPath EffectPaths[] = {
    {ParticleEffectType::BuildCompleted, "Effects/BuildCompleted.prefab"},
    {ParticleEffectType::Birds, "Effects/birds.prefab"},
    {ParticleEffectType::Butterflies, "Effects/butterflies.prefab"},
    {ParticleEffectType::Leaves, "Effects/Leaves.prefab"},
    {ParticleEffectType::Smoke, "Effects/Smoke.prefab"},
    {ParticleEffectType::PropsTap, "Effects/PropsTap.prefab"},
    {ParticleEffectType::NeighbourAppear, "Effects/NeighbourAppear.prefab"},
    {ParticleEffectType::AnimalLand, "Effects/animallanding.prefab"},
    {ParticleEffectType::BuildingPoof, "Effects/fx_building_poof.prefab"},
    {ParticleEffectType::HumanPoof, "Effects/fx_human_poof.prefab"},
    {ParticleEffectType::CleanCompleted, "Effects/fx_flash.prefab"},
    {ParticleEffectType::Harvesting, "Effects/fx_harvesting.prefab"},
    {ParticleEffectType::Seeding, "Effects/fx_seeding.prefab"},
    {ParticleEffectType::EmptyPlaceTap, "Effects/tap_fx/tap_fx.prefab"},
    {ParticleEffectType::TrashCleared, "Effects/fx_flash_clouds_confetti.prefab"},
    {ParticleEffectType::FairUnlock, "Effects/fair_building_fx.prefab"},
    {ParticleEffectType::HeroLevelUp, "Effects/LevelUp/LevelUp.prefab"},
    {ParticleEffectType::ButtonAppear, "Effects/flash.prefab"},
    {ParticleEffectType::JournalPresent, "Effects/journal_present.prefab"},
    {ParticleEffectType::AnimalUpgrade, "Effects/animal_skin_fx.prefab"},
    {ParticleEffectType::WaterTap, "Effects/WaterTaps/fx_water_tap.prefab"},
};

const EffectPath* EffectOf(const cfg::DecorAnimationEffects& decor) {
    // Case is ignored, so the configuration may spell a path differently. The effect is then
    // created from the table's own spelling, and both share one pool.
    const auto* entry = std::ranges::find_if(
        EffectPaths, [&](const EffectPath& each) { return EqualsIgnoringCase(each.Path, decor.EffectPrefab); });
    return entry != std::end(EffectPaths) ? entry : nullptr;
}

// Without a row in the table, a decoration's effect would silently never play.
const ContentRule decorationsHaveKnownEffects([](ContentChecker& check) {
    for (const cfg::DecorAnimationEffects& decor : check.Documents().List<cfg::DecorAnimationEffects>())
        check.Expect(EffectOf(decor), {decor, "EffectPrefab"}, "is none of the effects");
});

}  // namespace

std::string_view EffectsManager::PathOf(ParticleEffectType type) {
    const auto* entry = std::ranges::find(EffectPaths, type, &EffectPath::Type);
    return entry != std::end(EffectPaths) ? entry->Path : "";
}

Node* EffectsManager::CreateEffect(ParticleEffectType type, const EffectOptions& options) {
    return type == ParticleEffectType::Default ? nullptr : CreateEffect(PathOf(type), options);
}

Node* EffectsManager::CreateEffect(std::string_view effectPath, const EffectOptions& options) {
    // Nodes with an area have their own pool, because the change to their particles stays and
    // would show in later effects that ask for none. The entry is empty at first and filled below.
    Own<Pool>& pool = _effectPools[{std::string(effectPath), options.Area.has_value()}];
    if (!pool) {
        // The pool outlives this call, so it keeps a string of its own instead of the view.
        pool = Make<Pool>([path = std::string(effectPath)] {
            Node* node = Instantiate(path);
            return node ? node->Add<Effect>() : nullptr;
        });
    }
    Effect* effect = pool->Get(true);
    if (!effect)
        return nullptr;

    Node* node = effect->GetNode();
    // Everything is set each time, since a reused node still has the values of its last use.
    node->SetParent(options.Parent);
    node->SetLocalPosition(options.Position);
    node->SetLocalEuler(options.Rotation);
    node->SetLocalScale(options.Scale);
    for (Particles* particles : node->GetAllBelow<Particles>()) {
        // Width goes to x and depth to z, while the template's height stays: an area of (6, 4)
        // over (1, 2, 1) gives (6, 2, 4).
        if (options.Area)
            particles->Area = {options.Area->x, particles->Area.y, options.Area->y};
        particles->Play();
    }
    if (options.NeedToRelease)
        pool->Release(effect, ReleaseEffectTime);
    return node;
}

Node* EffectsManager::TryCreateDecorEffect(std::string_view prefabName, Node* parent, bool immortalEffect) {
    const auto isTarget = [prefabName](const cfg::SceneObject* object) {
        return object && EqualsIgnoringCase(object->Prefab, prefabName);
    };
    for (const cfg::DecorAnimationEffects& decor : DB::instance->GameData.List<cfg::DecorAnimationEffects>()) {
        // An empty name must match nothing, or it would fit any target whose template is empty
        // too.
        if (prefabName.empty() || std::ranges::none_of(decor.TargetPrefabs, isTarget))
            continue;
        const EffectPath* effect = EffectOf(decor);
        // The first entry that targets the template decides. If its kind is not the one asked for,
        // later entries are not tried.
        if (decor.ImmortalEffect != immortalEffect || !effect)
            return nullptr;
        return CreateEffect(effect->Type, {.Parent = parent, .NeedToRelease = !immortalEffect});
    }
    return nullptr;
}

}  // namespace game
