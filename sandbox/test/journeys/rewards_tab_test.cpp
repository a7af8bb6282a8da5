#include "sandbox/test/journeys/rewards_tab.h"

#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/wallet/wallets_model.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/window/window.h"

namespace qs::sandbox {
namespace {

using wallet::CurrencyType;

class RewardsTab : public RewardsTabJourney {
 protected:
  void AddPoints(std::int64_t points) {
    const JsonObject reward{{"type", "zarnel"}, {"value", points}};
    Announce({{"event", "event_action_triggered"}, {"rewards", JsonArray{reward}}});
  }
  std::int64_t Shown(CurrencyType currency) { return _stage.Get<wallet::IWalletsModel>().DisplayBalance(currency); }
  void SavePicture(const std::string& name) {
    SaveScreenshot(_stage.Engine().GetScene(), _stage.Screen(), "/tmp/ls/" + name + ".png");
  }
};

TEST_F(RewardsTab, CollectsOneMilestoneAndThenTheRest) {
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  AddPoints(200);
  OpenRewardsTab();
  SavePicture("tab");
  Tap(Row("500").CollectButton);
  _stage.WaitUntil([&] { return Shown(CurrencyType::Gems) == 85; });
  EXPECT_TRUE(GetFeature<Rewards>().Uncollected().empty());
  EXPECT_FALSE(CanTap(Row("500").CollectButton));
  EXPECT_FALSE(CanTap("CollectAll"));

  AddPoints(1500);  // three milestones further, of which the first opens a tier
  CloseRewardsTab();
  OpenRewardsTab();
  Tap("CollectAll");
  _stage.WaitUntil([&] { return Shown(CurrencyType::Coins) == GetPlayer().Balance("coins"); });
  EXPECT_TRUE(GetFeature<Rewards>().Uncollected().empty());
  EXPECT_EQ(GetPlayer().Balance("gems"), 85 + 25);
  EXPECT_FALSE(CanTap("CollectAll"));
}

TEST_F(RewardsTab, UnlocksTheNextMilestoneForDiamondsOnce) {
  StartToLobby();
  OpenRewardsTab();
  auto& trade = *Row("500").TradeButtons;
  EXPECT_EQ(_stage.TextOf(trade.UnlockCost), "40");
  Tap(trade.UnlockButton);
  Tap("DiamondsConfirmationPopup/_confirmButton");
  _stage.WaitUntil([&] { return Shown(CurrencyType::Diamonds) == 1160; });
  EXPECT_EQ(Shown(CurrencyType::Zarnel), 500);
  EXPECT_EQ(GetPlayer().Balance("diamonds"), 1160);
  EXPECT_EQ(CountRequests("POST /zarnel_rewards/unlock_milestone"), 1u);
  SavePicture("unlocked");
  Tap(Row("500").CollectButton);
  _stage.WaitUntil([&] { return Shown(CurrencyType::Gems) == 85; });
}

TEST_F(RewardsTab, PresentsANewTierInTheLobby) {
  StartToLobby();
  const auto& bonuses = _stage.Get<bonuses::IZarnelBonusModel>().StackCount();
  const std::int64_t before = bonuses.Value();
  AddPoints(700);
  _stage.WaitForView(*views::ViewDefinitions::TierUpgradeView);
  WaitForWords("You have reached Silver");
  _stage.Wait(2);
  SavePicture("upgrade");
  EXPECT_TRUE(_stage.Shows("Better missions"));
  Tap("TierUpgradeContent/Close");
  _stage.WaitUntil([&] { return IsInLobby(); });
  EXPECT_EQ(_stage.Get<rewards::ITierRewardsModel>().CurrentTier().Value()->Name, "Silver");
  EXPECT_EQ(bonuses.Value(), before + 1);
}

TEST_F(RewardsTab, HasASecondForm) {
  GetBackend().AddTo("/init", [](const Request&) {
    const JsonObject flag{{"name", "zarnel_extra_tiers_v2"}, {"value", "enabled"}};
    return JsonObject{{"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
  });
  StartToLobby();
  OpenRewardsTab();
  EXPECT_TRUE(_stage.Get<zarnel::IExtraTiersV2Model>().IsIntroAnimationViewed());
  _stage.Wait(12);  // the intro scrolls through the whole ladder
  SavePicture("second");
  Tap("TierLadderTierV2/Header/Info");
  _stage.WaitForView(*views::ViewDefinitions::RewardsTierInfoPopup);
  _stage.Wait(1);
  SavePicture("info");
  Tap("ExtraTiers_Navigation_InfoPopup_V2/Panel/Ok");
  CloseRewardsTab();

  AddPoints(700);
  _stage.WaitForView(*views::ViewDefinitions::TierUpgradeView);
  _stage.Wait(1);
  SavePicture("upgrade2");
  Tap("TierUpgradeContentV2/Next");
  WaitForWords("Missions with better rewards");
  SavePicture("upgrade2b");
  Tap("TierUpgradeContentV2/Close");
  _stage.WaitUntil([&] { return IsInLobby(); });
}

}  // namespace
}  // namespace qs::sandbox
