/*
 * Checks the model without a view: what a fetch does to the list and to Updated, and how each kind
 * of reward is converted. Fetches are started first and answered afterwards, which shows the state
 * before and after the answer. Since rewards are converted on reading, the tests for bad data
 * separate a fetch that fails from a pack that fails only when it is read.
 */
#include "client/features/rewards/odds/test/odds_test.h"

namespace qs::rewards {
namespace {

using api::collectables::ItemCategory;
using api::shared::AllocatedItemType;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::ThrowsMessage;

class DropRatesModelTest : public OddsTest {
 protected:
  DropRatesModelTest() {
    // Counts the notifications, so a test can tell a fetch that failed without one from a fetch
    // that brought an empty list.
    Model().Updated += [this] { ++_updates; };
  }

  std::vector<int> Ids() {
    std::vector<int> ids;
    for (const auto& each : Model().DropRates()) ids.push_back(each->Id);
    return ids;
  }
  // Fetches a gold orb with this one chance, and reads it.
  std::shared_ptr<const RewardDropRate> Read(const std::string& chance) {
    Spawn(Model().GetRewardPackDropRates({1}));
    Answer(Pack(1, "reward_pack_gold", chance));
    // ToVector runs the conversion, so a reward that cannot be converted throws here and not in
    // the fetch. An empty pack throws at the second at.
    return Model().DropRates().at(0)->DropRates.ToVector().at(0);
  }
  // Also checks the type: the cast to a reference throws if the reward was converted to something
  // other than Record.
  template <class Record>
  const Record& Read(const std::string& chance) {
    // The model keeps no converted rewards, so this member has to own the one that the returned
    // reference points into. The next call replaces it and ends earlier references.
    _read = Read(chance);
    return dynamic_cast<const Record&>(*_read);
  }

  int _updates = 0;
  std::shared_ptr<const RewardDropRate> _read;
};

// The request has four ids with a repeated 3, and the answer has two packs in another order. The
// ids go out unchanged, and the list follows the answer alone.
TEST_F(DropRatesModelTest, KeepsTheOrderOfTheAnswerAndReplacesTheList) {
  const auto fetch = Model().GetRewardPackDropRates({3, 1, 2, 3});
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(3, 1, 2, 3)));
  EXPECT_FALSE(fetch.IsDone());
  Answer(Pack(2, "b", "") + "," + Pack(1, "a", ""));
  EXPECT_TRUE(fetch.IsDone());
  EXPECT_THAT(Ids(), ElementsAre(2, 1));
  EXPECT_EQ(Model().DropRates()[0]->AssetId, "b");
  EXPECT_EQ(Model().DropRates()[0]->Name, "b orb");

  // A failed fetch must neither empty the list nor raise Updated, so a reader keeps the odds it
  // had.
  const auto failed = Model().GetRewardPackDropRates({9});
  Fail();
  EXPECT_TRUE(failed.IsFailed());
  failed.Ignore();
  EXPECT_THAT(Ids(), ElementsAre(2, 1));
  EXPECT_EQ(_updates, 1);

  Spawn(Model().GetRewardPackDropRates({9}));
  // An empty answer is a success: it replaces the list with nothing and still notifies.
  Answer("");
  EXPECT_THAT(Ids(), IsEmpty());
  EXPECT_EQ(_updates, 2);
}

// The first answer lacks the list of packs, the second has a pack without a value. Both are
// rejected while the answer is converted, before Updated, unlike an unknown reward, which is found
// only on reading.
TEST_F(DropRatesModelTest, FailsWhenTheAnswerIsIncomplete) {
  for (const char* each : {"{}", R"({"reward_packs": [{"reward_pack_id": 1}]})"}) {
    const auto fetch = Model().GetRewardPackDropRates({1});
    AnswerWith(each);
    EXPECT_TRUE(fetch.IsFailed()) << each;
    fetch.Ignore();
  }
  EXPECT_EQ(_updates, 0);
}

TEST_F(DropRatesModelTest, ReadsWhatEachRewardSaysOfItself) {
  // A type without data of its own keeps all its chances in order, even though Chance uses just
  // the first. Both numbers are exact as floats, so they can be compared directly.
  const auto plain = Read(R"({"type": "extra_zarnel_bonus", "chances": [0.25, 0.5]})");
  EXPECT_EQ(plain->Type, RewardType::ExtraZarnelBonus);
  EXPECT_THAT(plain->Chances, ElementsAre(0.25f, 0.5f));
  EXPECT_NE(Model().DropRates()[0]->DropRates.ToVector()[0], plain);  // converted again

  const std::pair<const char*, AllocatedItemType> items[] = {{"zarnel_multiplier", AllocatedItemType::ZarnelMultiplier},
                                                             {"label", AllocatedItemType::Label},
                                                             {"xp_multiplier", AllocatedItemType::Unknown}};
  // An item type that is not known, such as "xp_multiplier", must not throw. The pack's asset id
  // is copied into each reward, and missing chances count as 0.
  for (const auto& [text, type] : items) {
    const auto& item = Read<AllocatedItemRewardDropRate>(
        std::string(R"({"type": "allocated_item", "allocated_item_type": ")") + text + "\"}");
    EXPECT_EQ(item.ItemType, type) << text;
    EXPECT_EQ(item.RewardPackAssetId, "reward_pack_gold");
    EXPECT_EQ(item.Chance(), 0);
  }

  const std::pair<const char*, ItemCategory> cards[] = {
      {"standard", ItemCategory::Standard}, {"special", ItemCategory::Special}, {"wildcard", ItemCategory::Wildcard}};
  for (const auto& [text, category] : cards) {
    // The type is written "collectable_box" here and "collectables_box" in other tests. Both must
    // lead to the same record.
    const auto& card = Read<CollectableItemRewardDropRate>(
        std::string(R"({"type": "collectable_box", "collectable_item_category": ")") + text + "\"}");
    EXPECT_EQ(card.ItemCategory, category) << text;
  }

  const auto& item = Read<LiveOpsCollectibleItemRewardDropRate>(
      R"({"type": "liveops_collectible", "lo_event_internal_name": "picnic"})");
  EXPECT_EQ(item.EventInternalName, "picnic");

  // The suffix is found in the middle of a text too, as in "a_fragment_of_it", and an empty
  // currency is an ordinary one.
  const std::pair<const char*, bool> currencies[] = {
      {"normal_shards", false}, {"", false}, {"gems_common_charm_9_fragment", true}, {"a_fragment_of_it", true}};
  for (const auto& [text, isFragment] : currencies) {
    const auto& currency =
        Read<CurrencyDropRate>(std::string(R"({"type": "currency", "currency_type": ")") + text + "\"}");
    EXPECT_EQ(currency.CurrencyType, text);
    // A fragment is a CurrencyDropRate as well, so the cast in Read passes for both kinds and only
    // this one tells them apart.
    EXPECT_EQ(dynamic_cast<const ShardsSummonDropRate*>(&currency) != nullptr, isFragment) << text;
  }
}

// Two packs are bad in different ways: "badge" is no known type, and "Special" differs from
// "special" by its capital. The fetch still succeeds and notifies once.
TEST_F(DropRatesModelTest, FailsOnlyWhereAnUnknownRewardIsRead) {
  Spawn(Model().GetRewardPackDropRates({1, 2, 3}));
  Answer(Pack(1, "a", R"({"type": "badge"})") + "," +
         Pack(2, "b", R"({"type": "collectables_box", "collectable_item_category": "Special"})") + "," +
         Pack(3, "c", R"({"type": "coins"})"));
  EXPECT_EQ(_updates, 1);
  // Converts the rewards of one pack, so each call can throw on its own.
  const auto read = [this](std::size_t index) { return Model().DropRates()[index]->DropRates.ToVector().size(); };
  EXPECT_THAT([&] { read(0); }, ThrowsMessage<Exception>("Unable to create drop rate for badge"));
  EXPECT_THAT([&] { read(1); }, ThrowsMessage<Exception>("Unsupported string Special"));
  // Shows that the failures of the first two packs do not spread to the third.
  EXPECT_EQ(read(2), 1u);
}

}  // namespace
}  // namespace qs::rewards
