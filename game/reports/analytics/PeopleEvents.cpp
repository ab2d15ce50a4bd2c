// Hiring and training workers, and the heroes' levels.

#include "game/configuration/documents/Characters.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Workers.h"
#include "game/farm/SceneManager.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"
#include "game/player/state/HeroStates.h"
#include "game/reports/analytics/Reporting.h"

namespace game::Reports {
namespace {

/// A worker's first skill, with levels counted from 1; zeros and no name for one who has none.
struct Profession {
    // The first skill alone supplies the name and both levels; later skills in the list have no
    // effect on a report.
    explicit Profession(const std::vector<WorkerSkillState>& skills) {
        Workers = WorkersManager::instance->GetWorkersWithSkill(skills.empty() ? "" : skills.front().SkillId);
        if (skills.empty())
            return;
        Name = skills.front().SkillId;
        // Saved levels start at 0, so a saved Level of 0 is reported as 1 and a BaseLevel of 2 as
        // 3.
        Level = skills.front().Level + 1;
        BasicLevel = skills.front().BaseLevel + 1;
        // The building count stays 0 when the saved skill leads to no configuration, while the
        // name and levels are still reported.
        if (const cfg::WorkerSkill* skill = skills.front().Skill()) {
            // Each object in the scene adds at most 1, since the comparison turns the number of
            // matches into true or false. Three objects whose id the skill lists give 3, even if
            // the list holds that id twice.
            for (const SceneObjectBase* object : SceneManager::instance->GetObjectsByType<SceneObjectBase>())
                Buildings += std::ranges::count(skill->Buildings, object->Data().Id, &cfg::ParameterString::Value) > 0;
        }
    }

    Value Name;
    int Level = 0, BasicLevel = 0, Buildings = 0, Workers = 0;
};

}  // namespace

// Both kinds of purchase are sent as "WorkerBuy". The parameters tell them apart: an ordinary
// worker comes with Currency and Value, a premium one with WorkerLevel and WorkerId.
void WorkersEvents(EventAggregator& hub, const Object* group) {
    hub.OnWorkerBought.Add(group, [](WorkerPreview* worker) {
        const Profession profession(worker->GeneratedSkills);
        // A worker without a Cost still sends Currency and Value, both as empty values, so the set
        // of parameters stays the same.
        Send("WorkerBuy", {{"Profession", profession.Name},
                           {"WorkerBasicLevel", profession.BasicLevel},
                           {"Currency", worker->Cost ? Value(worker->Cost->ItemName) : Value()},
                           {"Value", worker->Cost ? Value(worker->Cost->Count) : Value()},
                           {"BuildingCount", profession.Buildings},
                           {"WorkerCount", profession.Workers}});
    });
    hub.OnPremiumWorkerBought.Add(group, [](PremiumWorkerPreview* worker) {
        const Profession profession(worker->GeneratedSkills);
        Send("WorkerBuy", {{"WorkerLevel", profession.Level},
                           {"Profession", profession.Name},
                           {"WorkerId", worker->GeneratedWorkerId},
                           {"WorkerBasicLevel", profession.BasicLevel},
                           {"BuildingCount", profession.Buildings},
                           {"WorkerCount", profession.Workers}});
    });
    // BuildingCount comes from the worker itself here, not from the count that Profession makes
    // for the purchases.
    hub.OnWorkerLevelUp.Add(group, [](FarmWorker* worker, const std::vector<cfg::ItemPile>& cost, WorkerSkillState*) {
        const Profession profession(worker->Skills());
        const std::vector<ItemPileState> piles = ItemPileState::Create(cost);
        // The tokens go in under their fair names first, and TokenIds then keeps AddPiles from
        // adding them again under their item ids. A cost of 2 of token 0 and 5 planks gives
        // FairRed 2, FairGreen 0, FairBlue 0 and the planks' own entry of 5.
        Report()
            .AddTokens(piles)
            .Add({{"WorkerLevel", profession.Level},
                  {"Profession", profession.Name},
                  {"WorkerId", worker->WorkerId()},
                  {"WorkerBasicLevel", profession.BasicLevel},
                  {"BuildingCount", worker->GetAmountBuildingsForSkills()},
                  {"WorkerCount", profession.Workers}})
            .AddPiles(piles, TokenIds())
            .Send("WorkerUpgrade");
    });
}

void HeroesEvents(EventAggregator& hub, const Object* group) {
    hub.OnHeroLevelUp.Add(group, [](SceneCharacterState* saved, const std::vector<cfg::ItemPile>& cost) {
        // The event brings only the saved state, so the character is looked up by its id; without
        // one, nothing is sent.
        const FarmCharacter* hero = CharacterManager::instance->GetCharacter(saved->Id);
        if (!hero)
            return;
        // Only the first specialization is reported, and a hero with none sends an empty value. Of
        // the cost, only the fair's tokens reach this report; other items in it are left out,
        // unlike in "WorkerUpgrade".
        const auto& trades = hero->HeroData->Sepcialization;
        // The reports that read it know the name with its blank.
        Report()
            .Add({{"HeroLevel", saved->Level},
                  {"HeroName ", hero->ChibiData->Id},
                  {"Profession", trades.empty() ? Value() : Value(TextOf(trades.front()->Specialization))}})
            .AddTokens(ItemPileState::Create(cost))
            .Send("HeroUpgrade");
    });
}

}  // namespace game::Reports
