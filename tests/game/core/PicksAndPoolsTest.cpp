/*
 * Checks how the game picks and stores things: weighted rolls, helpers for lists, piles of
 * rewards, and pools that lend out components and text buffers. The pools have the strictest
 * order: an item is lent by Get, comes back by Release at once or after a delay, and may then be
 * lent again, so a late release must be told apart from a current one.
 */
#include "game/core/spare/PoolableStringBuilder.h"
#include "game/core/utils/ComponentObjectPool.h"
#include "game/core/utils/WeightedRollUtils.h"
#include "game/player/ItemPileState.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using namespace game;
using testing::ElementsAre;

TEST(WeightedRoll, FallsOnTheFirstElementWhoseSumReachesTheRoll) {
    struct Case {
        std::vector<float> Weights;
        float Roll;
        int Index;
    };
    // The weights 1, 0, 3 have the sums 1, 1, 4. A roll of 1 reaches the first sum, 1.5 passes
    // over the zero weight to index 2, and 4.5 reaches none. Zero, NaN and negative weights can't
    // be picked, even by a roll of 0. In the last case the roll is the exact total, which rounding
    // must not push past the end.
    for (const Case& c :
         {Case{{1, 0, 3}, 1, 0}, Case{{1, 0, 3}, 1.5f, 2}, Case{{1, 0, 3}, 4.5f, -1}, Case{{0, NAN, -1, 2}, 0, 3},
          Case{{0, 0}, 0, -1}, Case{{}, 0, -1}, Case{{0.1f, 0.2f}, 0.1f + 0.2f, 1}}) {
        SCOPED_TRACE(testing::PrintToString(c.Weights) + " at " + std::to_string(c.Roll));
        // Neither an index nor -1, so a call that failed to write its result would be noticed.
        int index = 99;
        const float* picked = WeightedRollUtils::SelectWithIndex(c.Weights, std::identity(), c.Roll, index);
        EXPECT_EQ(index, c.Index);
        EXPECT_EQ(picked, c.Index < 0 ? nullptr : &c.Weights[c.Index]);
    }
}

TEST(WeightedRoll, PicksInProportionToTheWeights) {
    struct Prize {
        int Weight, Wins = 0;
    };
    std::vector<Prize> prizes{{1}, {0}, {3}};
    for (int roll = 0; roll < 4000; ++roll)
        ++WeightedRollUtils::WeightedRoll(prizes, &Prize::Weight)->Wins;
    // A quarter of 4000 is 1000. The standard deviation is about 27, so the allowed 100 makes a
    // chance failure rare.
    EXPECT_NEAR(prizes[0].Wins, 1000, 100);
    EXPECT_EQ(prizes[1].Wins, 0);
}

TEST(Sequences, GiveNothingWhereThereIsNothing) {
    Node* node = Node::Create("Hen");
    std::vector<Ref<Node>> nodes;
    EXPECT_EQ(GetRandomItem(nodes), nullptr);
    EXPECT_EQ(AtOrLast(nodes, 7), nullptr);
    EXPECT_FALSE(Dequeue(nodes));

    Enqueue(nodes, node);
    EXPECT_EQ(GetRandomItem(nodes), node);
    EXPECT_EQ(AtOrLast(nodes, 7), node);
    // An index past the end gives the last element, but a negative one gives nothing.
    EXPECT_EQ(AtOrLast(nodes, -1), nullptr);
}

TEST(Sequences, DequeueTakesTheLastElementAlsoWhereItHasATwin) {
    // Removal by value would take the first 1 and leave 2, 1.
    std::vector list{1, 2, 1};
    EXPECT_EQ(Dequeue(list), 1);
    EXPECT_THAT(list, ElementsAre(1, 2));
}

TEST(ItemPileUtils, MergesOnlyPilesOfOneNameAndType) {
    std::vector<ItemPileState> rewards{{"Rose", 2}};
    // The pile grows from 2 to 7. The same name with another type starts a pile of its own, hence
    // two in the end.
    EXPECT_EQ(ItemPileUtils::AddRewardToPileList(rewards, {"Rose", 5}).Count, 7);
    EXPECT_EQ(ItemPileUtils::AddRewardToPileList(rewards, {"Rose", 1, ItemPileType::Heroes}).Count, 1);
    EXPECT_EQ(rewards.size(), 2);
}

struct Bubble : Component {};

TEST(ComponentObjectPool, HandsOutEachFreeItemOnceAndOldestFirst) {
    ComponentObjectPool<Bubble> pool;
    Bubble *first = pool.Get(true), *second = pool.Get(true), *destroyed = pool.Get(true);
    // The second item is released twice but must be queued once, or two users would get the same
    // one.
    for (Bubble* bubble : {destroyed, second, second, first})
        pool.Release(bubble);
    EXPECT_FALSE(second->IsRunning());
    // It is destroyed while it waits as the oldest in the queue, so the next Get has to step over
    // it.
    destroyed->GetNode()->Destroy();

    EXPECT_EQ(pool.Get(true), second);
    EXPECT_EQ(pool.Get(false), first);
    EXPECT_TRUE(second->IsRunning());
    EXPECT_FALSE(first->IsRunning());
    EXPECT_THAT(pool.Get(true), testing::Not(testing::AnyOf(first, second, destroyed)));
}

TEST(ComponentObjectPool, ADelayedReleaseNeverHitsTheItemsNextUse) {
    ComponentObjectPool<Bubble> pool;
    Bubble* bubble = pool.Get(true);
    pool.Release(bubble, 1);
    // This brings the item back early, and the next Get lends it again. The release planned for 1
    // second is then out of date; at 1.9 seconds the item must still be active, and the one for 2
    // seconds ends it.
    pool.ReleaseAll();
    pool.Release(pool.Get(true), 2);

    RunSeconds(1.9f);
    EXPECT_THAT(pool.GetAllActive(), ElementsAre(bubble));
    RunSeconds(0.2f);
    EXPECT_THAT(pool.GetAllActive(), testing::IsEmpty());
}

TEST(ComponentObjectPool, KeysKeepTheirItemsApart) {
    ComplexComponentObjectPool<int, Bubble, const char*> pool(
        [](const char* name) { return Node::Create(name)->Add<Bubble>(); });
    Bubble* wheat = pool.Get(1, true, "Wheat");
    pool.Release(wheat, 1);
    // The argument goes to the factory and matters just when an item is made. Key 2 has none free
    // and makes "Corn", while key 1 returns the old item whatever name is asked for.
    EXPECT_EQ(pool.Get(2, true, "Corn")->GetNode()->Name(), "Corn");
    EXPECT_EQ(pool.Get(1, true, "More wheat"), wheat);

    // The key given on release decides where the item is filed, not the key it was lent under, so
    // it moves from 1 to 3.
    pool.Release(wheat, 3);
    EXPECT_FALSE(wheat->IsRunning());
    EXPECT_NE(pool.Get(1, true, "Wheat again"), wheat);
    EXPECT_EQ(pool.Get(3, true, "Straw"), wheat);
}

TEST(ComponentObjectPool, NamesTheNodesThatItMakesItself) {
    ComponentObjectPool<Bubble> plain;
    ComplexComponentObjectPool<int, Bubble> keyed;
    EXPECT_EQ(plain.Get(true)->GetNode()->Name(), "PO<Bubble>");
    EXPECT_EQ(keyed.Get(1, true)->GetNode()->Name(), "CPO<Bubble, int>");
}

TEST(PoolableStringBuilder, ABufferComesBackEmptyWithItsRoom) {
    // The temporary ends with this statement and gives its buffer back, which lets the next
    // builder have it, emptied but without a new allocation.
    PoolableStringBuilder().Builder.assign(5000, 'x');
    const PoolableStringBuilder again;
    EXPECT_EQ(again.Builder, "");
    EXPECT_GE(again.Builder.capacity(), 5000);
}

}  // namespace
}  // namespace tests
