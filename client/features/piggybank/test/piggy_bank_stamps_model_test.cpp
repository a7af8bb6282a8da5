/*
 * Checks how the stamps model builds one card from two sources, the wallet's stashes and the
 * player's allocated items. The tests change either fake, raise its event and compare the whole
 * card as one line of text. Purchases move the card ahead on the client before the backend reports
 * them, so the tests also check what later events keep or take back.
 */
#include "client/features/piggybank/piggy_bank_stamps_model.h"

#include "api/shared/records.h"
#include "client/features/piggybank/test/piggy_bank_fixture.h"

namespace qs::piggybank {
namespace {

class PiggyBankStampsModelTest : public PiggyBankFixture {
 protected:
  IPiggyBankStampsModel& Stamps() { return Get<IPiggyBankStampsModel>(); }

  // A card without an item has a reward of another type only.
  void SetCard(int previous, int current, int max, const std::string& item = "") {
    const auto card = std::make_shared<wallet::Stash>();
    card->PreviousAmount = previous;
    card->CurrentAmount = current;
    card->MaxAmount = max;
    // This plain reward must not be counted: the number of rewards on the card comes from inside
    // the allocated item.
    card->Rewards.push_back(api::Read<api::shared::Reward>(R"({"type": "coins", "value": 5})"));
    if (!item.empty()) {
      card->Rewards.push_back(api::Read<api::shared::Reward>(R"({"type": "allocated_item", "value": {)" + item + "}}"));
    }
    // The empty second stash checks that the model reads the card from the first.
    stashes->All = {card, std::make_shared<wallet::Stash>()};
    stashes->Updated();
  }
  void Allocate(const std::string& item) {
    // An item of another type comes first, so the model has to choose by type and not by position.
    const auto other = api::Read<api::shared::AllocatedItem>(R"({"item_type": "label", "value": 9})");
    items->SetItems({other, api::Read<api::shared::AllocatedItem>("{" + item + "}")});
  }
  // "2 > 3 of 5: x2, 1 rewards", and "ready" or "next completes".
  std::string Card() {
    const auto& card = Stamps().PiggyBankStampsData();
    return Format("{0} > {1} of {2}: x{3}, {4} rewards{5}{6}", card.PreviousCollectedStamps(),
                  card.CurrentCollectedStamps(), card.StampsToCollect(), card.PurchaseMultiplier(),
                  card.Rewards().ToVector().size(), card.IsReadyToCollect() ? ", ready" : "",
                  card.IsNextStampGonnaCompleteAllNeededStamps() ? ", next completes" : "");
  }
};

TEST_F(PiggyBankStampsModelTest, CountsAStampForEachPurchase) {
  EXPECT_FALSE(Stamps().IsAvailable());
  // Before any data the card has no places and a neutral multiplier of 1.
  EXPECT_EQ(Card(), "0 > 0 of 0: x1, 0 rewards");
  SetCard(1, 2, 5, R"("item_type": "purchase_multiplier", "value": 2, "rewards": [{"type": "coins"}])");
  EXPECT_TRUE(Stamps().IsAvailable());
  EXPECT_EQ(Card(), "1 > 2 of 5: x2, 1 rewards");
  // False means the backend has not counted the purchase, so the client adds the stamp: 1 > 2
  // becomes 2 > 3. With true the card stays as it is.
  Stamps().UpdateCollectedStamps(false);
  EXPECT_EQ(Card(), "2 > 3 of 5: x2, 1 rewards");
  Stamps().UpdateCollectedStamps(true);
  EXPECT_EQ(Card(), "2 > 3 of 5: x2, 1 rewards");
  Stamps().UpdateCollectedStamps(false);
  EXPECT_EQ(Card(), "3 > 4 of 5: x2, 1 rewards, next completes");
  Stamps().UpdateCollectedStamps(false);
  EXPECT_EQ(Card(), "4 > 5 of 5: x2, 1 rewards, ready");
  items->OnItemsUpdated();
  EXPECT_EQ(Card(), "4 > 5 of 5: x2, 1 rewards") << "the backend has not granted the reward";
  // The card is full, so another purchase moves only the previous count: 4 > 5 becomes 5 > 5, not
  // 5 > 6.
  Stamps().UpdateCollectedStamps(false);
  items->OnItemsUpdated();
  EXPECT_EQ(Card(), "5 > 5 of 5: x2, 1 rewards");
  // A card without an item changes the counts but keeps the last known multiplier and reward, and
  // an empty list of stashes changes nothing.
  SetCard(5, 0, 5);
  EXPECT_EQ(Card(), "5 > 0 of 5: x2, 1 rewards");
  stashes->All.clear();
  stashes->Updated();
  EXPECT_EQ(Card(), "5 > 0 of 5: x2, 1 rewards");
}

TEST_F(PiggyBankStampsModelTest, ShowsTheRewardOfAFullCardUntilItIsUsed) {
  SetCard(3, 4, 5, R"("item_type": "purchase_multiplier", "value": 2)");
  Allocate(R"("item_type": "purchase_multiplier", "rewards": [{"type": "coins"}, {"type": "coins"}])");
  // The allocated item makes the card ready at 4 of 5 and supplies what is shown: its two rewards,
  // and x1 because it has no value.
  EXPECT_EQ(Card(), "3 > 4 of 5: x1, 2 rewards, ready");
  // The purchase uses up the reward and puts the first stamp on the next card, which again shows
  // the x2 of the stash.
  Stamps().UpdateCollectedStamps(false);
  EXPECT_EQ(Card(), "0 > 1 of 5: x2, 0 rewards") << "although the client still has the item";
  items->SetItems({});
  EXPECT_EQ(Card(), "0 > 1 of 5: x2, 0 rewards");

  Stamps().SetStampsRewardCollectionStatus(true);
  Composition::Reset(stage.Container());
  EXPECT_FALSE(Stamps().IsStampsRewardCollected());
  EXPECT_EQ(Card(), "0 > 0 of 0: x1, 0 rewards");
}

TEST_F(PiggyBankStampsModelTest, IsRefreshedOnceBothSourcesHaveAnswered) {
  std::string outcome;
  const auto refresh = [&] {
    outcome = "";
    Stamps().Refresh()->Then([&] { outcome = "done"; })->Fail([&](std::exception_ptr failure) {
      outcome = MessageOf(failure);
    });
  };
  refresh();
  // One source has answered and the other not, so the refresh must still be pending.
  stashes->Held.TrySetResult();
  EXPECT_EQ(outcome, "");
  items->ItemFetches.back()->Dispatch();
  EXPECT_EQ(outcome, "done");
  refresh();
  // A failure of the stashes ends the refresh at once, without an answer about the items.
  stashes->Held.TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_EQ(outcome, "no connection");
}

}  // namespace
}  // namespace qs::piggybank
