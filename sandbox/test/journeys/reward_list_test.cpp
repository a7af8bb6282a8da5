/*
 * Shows lists of sample rewards in the client's own list view and compares the caption and amount
 * on each item with what a player should read. Each list is opened from the built-in prefab and
 * placed below the one before, so all of them fit into one picture, which is saved at the end. The
 * expected texts also pin down how the list merges, orders and formats rewards.
 */
#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "engine/assets/assets.h"
#include "engine/ui/image.h"
#include "sandbox/test/journeys/journey.h"
#include "sandbox/window/window.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;

namespace samples = rewards::samples;

class RewardListJourney : public Journey {
 protected:
  // The item carries two times, and its type decides which one is read. By default it is the
  // expiration, 7200 seconds or 02:00:00, as for "boost"; an ExtraTimeBonus shows its value, 90
  // seconds or 00:01:30.
  static std::shared_ptr<rewards::IReward> ItemNamed(std::string name, api::shared::AllocatedItemType type = {}) {
    api::shared::AllocatedItem item;
    item.InternalName = item.ExternalName = std::move(name);
    item.ItemType = type;
    item.OriginalExpirationInSeconds = 7200;
    item.Value = 90;
    return samples::Item(std::move(item));
  }
  static std::shared_ptr<rewards::IReward> EventItems() {
    auto collectible = std::make_shared<api::shared::LiveOpsCollectible>();
    collectible->EventInternalName = "lantern_parade_runtime";
    collectible->Quantity = 4;
    return rewards::MakeReward<api::shared::LiveOpsCollectibleReward>(rewards::RewardType::LiveopsCollectible,
                                                                      collectible);
  }

  // Shows one more list, below the others. Returns what the player reads on each item.
  std::vector<std::string> Show(const rewards::RewardSeq& shown) {
    const auto original = Assets::Current().BuiltIn().Load<GameObject>("RewardsList");
    auto& list = *_stage.Open(*original).Get<rewards::RewardsListView>();
    // Four lists stand at the heights 360, 120, -120 and -360. A fifth would follow at -600.
    list.Rect().SetAnchoredPosition({0, 360 - 240 * static_cast<float>(_lists++)});
    list.SetRewards(shown);
    _stage.Wait(1);
    std::vector<std::string> texts;
    for (const auto& each : list.Owner().Children()) {
      // Separators are children of the list too, but have no texts to read.
      if (each->Name() == "RewardSeparator") continue;
      // An item without an amount leaves the space at the end, as in "Strike points ".
      texts.push_back(_stage.TextOf({*each, "Caption"}) + " " + _stage.TextOf({*each, "Amount"}));
    }
    return texts;
  }

 private:
  int _lists = 0;
};

// Also saves a picture of the lists in the folder for temporary files.
TEST_F(RewardListJourney, ShowsEveryKindOfRewardThatHasAView) {
  StartToLobby();
  _stage.Canvas().AddChild("Backdrop").Add<Image>().SetColor({0.07f, 0.06f, 0.13f});
  _stage.Find("Backdrop").Rect().Stretch();
  // Six rewards make five items: the two gold packs merge into "Orbs 2" although another reward
  // stands between them, and the silver one stays apart as "Orbs 1". Orbs move to the front, ahead
  // of the coins that were passed first.
  EXPECT_THAT(Show({samples::Coins(1'500'000), samples::Gems(25), samples::Pack("reward_pack_gold"),
                    samples::Value(rewards::RewardType::Zarnel, 300), samples::Pack("reward_pack_gold"),
                    samples::Pack("reward_pack_silver")}),
              ElementsAre("Orbs 1", "Orbs 2", "Coins 1,500,000", "Gems 25", "Zarnel 300"));
  EXPECT_THAT(Show({samples::Currency("diamonds", 40), samples::Currency("normal_shards", 70),
                    samples::Currency("special_shards", 8), samples::Currency("tutorial_zarnel_currency", 20),
                    samples::Currency("fire_fragment", 3)}),
              ElementsAre("Diamonds 40", "Shards 70", "Special shards 8", "Zarnel 20", "Charm fragments 3"));
  // The same caption has two kinds of amount here: the box made with 0 reads as a count of 1, the
  // other as its 250 points.
  EXPECT_THAT(Show({samples::Box(0, false), samples::Box(250), samples::Value(rewards::RewardType::ExtraZarnelBonus, 2),
                    EventItems(), ItemNamed("boost")}),
              ElementsAre("Cards 1", "Cards 250 PTS", "Bonus plays 2", "Event items 4", "Boost 02:00:00"));
  // The 5 strike points appear without their number, and the item that unlocks the strikes has the
  // same caption, so the two texts are equal.
  EXPECT_THAT(Show({ItemNamed("frenzy_spark", api::shared::AllocatedItemType::ExtraTimeBonus),
                    samples::Value(rewards::RewardType::ZarnelStrikePoints, 5), ItemNamed("unlock_zs_item"),
                    ItemNamed("unlock_collectables_item")}),
              ElementsAre("Frenzy spark 00:01:30", "Strike points ", "Strike points ", "Card albums "));
  _stage.Wait(2);  // until the event's picture is downloaded
  SaveScreenshot(_stage.Engine().GetScene(), _stage.Screen(), testing::TempDir() + "reward_list.png");
}

}  // namespace
}  // namespace qs::sandbox
