/*
 * Checks which banners the piggy bank models queue for upgrades, bonus and full reminders and
 * balance changes, and how spins turn into pending contributions. A test starts the models with
 * banks written as JSON, pushes backend messages, then takes what the fake hub has queued and
 * compares it as short strings. Upgrades of the coins bank are also followed through two keys in
 * the persistent store, each holding "id-level". Taking banners or contributions empties the
 * record, so every check sees only what happened since the last one. Resetting the composition
 * stands for leaving and starting again within one run.
 */
#include "client/features/piggybank/piggy_bank_notifications.h"

#include "api/shared/records.h"
#include "client/core/app/persistent_store_model.h"
#include "client/features/piggybank/piggy_bank_contribution_progress_model.h"
#include "client/features/piggybank/piggy_bank_upgrade_notification_model.h"
#include "client/features/piggybank/test/piggy_bank_fixture.h"

namespace qs::piggybank {
namespace {

using api::piggy_banks::ContributionType;
using api::piggy_banks::PiggyBankReset;
using api::piggy_banks::PiggyBankUpdate;
using testing::ElementsAre;
using testing::IsEmpty;

// Gives the fields of a bank without the outer braces, the form in which the tests hand banks to
// Start. The balance of 10 is the starting point for the banner texts.
std::string CoinsBank(int id, int level) {
  return Format(R"("contribution_type": "coins", "id": {0}, "balance_limit_level": {1}, "current_balance": 10)", id,
                level);
}

class PiggyBankNotificationsTest : public PiggyBankFixture {
 protected:
  // "2 1 300 > 400" for a banner about the bank of coins, or its type alone.
  std::vector<std::string> TakeBanners() {
    std::vector<std::string> banners;
    // The exchange leaves the queue empty, so the next call reports newer banners only. A banner
    // that is not a PiggyBankBaseNotification makes the cast throw and the test fail.
    for (const auto& each : std::exchange(hub->Queued, {})) {
      const auto& banner = dynamic_cast<const PiggyBankBaseNotification&>(*each);
      banners.push_back(std::to_string(static_cast<int>(banner.NotificationType)));
      // Only banners about a single bank pass this pointer cast; the others keep their bare type
      // number.
      if (const auto* bank = dynamic_cast<const PiggyBankContributionTypeSpecificBaseNotification*>(each.get())) {
        banners.back() += Format(" {0} {1} > {2}", static_cast<int>(bank->ContributionType), bank->PreviousBalance,
                                 bank->CurrentBalance);
      }
    }
    return banners;
  }
  void ShowUpgrade() {
    notifications::INotificationsModel& all = *hub;
    all.AddPolicy<PiggyBankUpgradedNotification>(std::make_shared<notifications::UniqueNotificationPolicy>());
    // The qualified name calls the base class's own Queue without virtual dispatch. The policy has
    // to be added before, and ProcessPending then shows the banner, which is what writes the
    // second key.
    hub->NotificationsModel::Queue(Make<PiggyBankUpgradedNotification>());
    all.ProcessPending<PiggyBankUpgradedNotification>();
  }
  void ResetBank(const char* contribution, int id, int level) {
    Push<PiggyBankReset>(
        Format(R"("contribution_type": "{0}", "piggy_bank_id": {1}, "current_balance_limit_level": {2})", contribution,
               id, level));
  }
  // Raises the event by hand after replacing the stashes, since changing the fake's list alone
  // tells nobody.
  void ReportStamps() {
    stashes->All = {std::make_shared<wallet::Stash>()};
    stashes->All.front()->MaxAmount = 5;
    stashes->Updated();
  }
  std::string Stored(const char* key) {
    std::string value;
    Get<app::IPersistentStoreModel>().GetValueWithKey(key, value);
    return value;
  }
  // The first key follows the upgrade the player has seen, the second the banner about it. A key
  // that was never written reads as empty, as in "812-1, ".
  std::string Seen() {
    return Stored("coin_piggy_bank_upgrade_seen") + ", " + Stored("coin_piggy_bank_upgrade_notification_seen");
  }
  IPiggyBankUpgradeNotificationModel& Upgrades() { return Get<IPiggyBankUpgradeNotificationModel>(); }
};

TEST_F(PiggyBankNotificationsTest, TellOfAnUpgradeOfTheCoinsBankOnce) {
  Start({CoinsBank(812, 1), R"("contribution_type": "gems", "id": 5)"});
  // A bank met for the first time is stored at once as the level to compare with, so it brings no
  // banner.
  EXPECT_EQ(Seen(), "812-1, ");
  EXPECT_THAT(TakeBanners(), IsEmpty());

  ResetBank("coins", 812, 2);
  EXPECT_TRUE(Upgrades().IsCoinPiggyBankUpgraded());
  EXPECT_THAT(TakeBanners(), ElementsAre("0"));
  ShowUpgrade();
  // Showing the banner stores 812-2 under the second key only. The first stays at 812-1, so the
  // bank still counts as upgraded until SetCoinPiggyBankUpgradeSeen.
  EXPECT_EQ(Seen(), "812-1, 812-2");
  ResetBank("coins", 812, 1);
  TakeBanners();
  // Going down to level 1 and up again reaches 812-2 once more, which the second key already
  // holds, so no banner follows.
  ResetBank("coins", 812, 2);
  EXPECT_THAT(TakeBanners(), IsEmpty());
  Upgrades().SetCoinPiggyBankUpgradeSeen();
  EXPECT_FALSE(Upgrades().IsCoinPiggyBankUpgraded());

  ResetBank("gems", 5, 1);
  ResetBank("gems", 5, 2);
  // The gems bank started without a level, and both of its resets bring a banner.
  EXPECT_THAT(TakeBanners(), ElementsAre("0", "0"));
  ResetBank("coins", 813, 7);
  EXPECT_EQ(Seen(), "813-7, 812-2");  // a new bank is no upgrade
  EXPECT_FALSE(Upgrades().IsCoinPiggyBankUpgraded());
}

TEST_F(PiggyBankNotificationsTest, RemindThePlayerOnceARun) {
  // With 812-1 stored from before, a coins bank at level 2 is an upgrade right at the start.
  Get<app::IPersistentStoreModel>().AddOrUpdateKeyAndValue("coin_piggy_bank_upgrade_seen", std::string("812-1"));
  items->SetItems({api::Read<api::shared::AllocatedItem>(R"({"item_type": "purchase_multiplier"})")});
  ReportStamps();
  const std::vector<std::string> banks = {CoinsBank(812, 2), R"("contribution_type": "gems", "piggy_is_full": true)"};
  Start(banks);
  // Type 0 tells of the upgrade, 1 of the purchase multiplier item and 3 of the full gems bank.
  EXPECT_THAT(TakeBanners(), ElementsAre("0", "1", "3"));
  // The models are made anew, yet the same banks and stamps must not repeat the reminders.
  Composition::Reset(stage.Container());
  Start(banks);
  ReportStamps();
  EXPECT_THAT(TakeBanners(), IsEmpty());
}

TEST_F(PiggyBankNotificationsTest, RemindOfTheBonusOnceTheStampsAreKnown) {
  items->SetItems({api::Read<api::shared::AllocatedItem>(R"({"item_type": "purchase_multiplier"})")});
  Start({CoinsBank(812, 1)});
  // The item alone is not enough: the reminder waits for the first report of stamps, and a second
  // report does not repeat it.
  EXPECT_THAT(TakeBanners(), IsEmpty());
  ReportStamps();
  EXPECT_THAT(TakeBanners(), ElementsAre("1"));
  ReportStamps();
  EXPECT_THAT(TakeBanners(), IsEmpty());
}

// A push message about a new bank does not tell how much it holds.
TEST_F(PiggyBankNotificationsTest, TakeNoNewBankForAnUpgrade) {
  const auto push = [this](int id) {
    Push<PiggyBankUpdate>(Format(R"("contribution_type": "coins", "piggybank_id": {0})", id));
  };
  // This message comes before Start and carries an id but no level. It must not be taken for the
  // level that 812-3 is later compared with.
  push(812);
  Start({CoinsBank(812, 3)});
  EXPECT_EQ(Seen(), "812-3, ");
  push(813);
  Model().Refresh();
  // The level of bank 813 arrives only with this answer. The new id then replaces the stored 812-3
  // instead of counting as a rise from 3 to 4.
  AnswerWith({CoinsBank(813, 4)});
  EXPECT_EQ(Seen(), "813-4, ");
  EXPECT_FALSE(Upgrades().IsCoinPiggyBankUpgraded());
  EXPECT_THAT(TakeBanners(), IsEmpty());
}

TEST_F(PiggyBankNotificationsTest, TellHowFullABankIs) {
  Start({CoinsBank(812, 1)});
  const std::string update = R"("contribution_type": "coins", "notify_user": true, "current_balance": )";
  Push<PiggyBankUpdate>(update + "20");
  Push<PiggyBankUpdate>(update + R"(30, "max_balance_reached": true)");
  // The previous balance is the one from the update before: 10 from the start, then 20. Reaching
  // the maximum turns type 4 into type 2.
  EXPECT_THAT(TakeBanners(), ElementsAre("4 1 10 > 20", "2 1 20 > 30"));
}

class PiggyBankContributionTest : public PiggyBankFixture {
 protected:
  PiggyBankContributionTest() {
    // Subscribed once per test; contributions added after a composition reset still arrive here.
    Contributions().ProgressAdded += [this](ContributionType type) { _added.push_back(type); };
  }

  IPiggyBankContributionProgressModel& Contributions() { return Get<IPiggyBankContributionProgressModel>(); }
  std::vector<ContributionType> TakeAdded() { return std::exchange(_added, {}); }
  std::vector<ContributionType> AddedBySpin(std::int64_t win) {
    player->SpinEnded({.WinAmount = win});
    return TakeAdded();
  }
  // Whether the contribution overflows.
  bool Contribute(bool isFull) {
    Push<api::piggy_banks::PiggyBankProgress>(
        Format(R"("contribution_type": "coins", "max_balance_reached": {0})", isFull ? "true" : "false"));
    // Processing takes the progress just pushed, so each call starts with nothing pending. No
    // progress counts as no overflow.
    const auto progress = Contributions().ProcessPendingProgress(ContributionType::Coins);
    return progress && progress->ShouldContributionOverflow;
  }

 private:
  std::vector<ContributionType> _added;
};

TEST_F(PiggyBankContributionTest, ComesFromEachSpin) {
  EXPECT_THAT(AddedBySpin(0), IsEmpty());
  Start({R"("contribution_type": "coins")", R"("contribution_type": "gems")", R"("contribution_type": "zarnel")"});
  // A spin without a win feeds coins and zarnel, a win of 100 feeds coins only, and gems get
  // nothing from either.
  EXPECT_THAT(AddedBySpin(0), ElementsAre(ContributionType::Coins, ContributionType::Zarnel));
  EXPECT_THAT(AddedBySpin(100), ElementsAre(ContributionType::Coins));
  player->Plays = false;
  EXPECT_THAT(AddedBySpin(0), IsEmpty());

  EXPECT_TRUE(Contributions().ProcessPendingProgress(ContributionType::Coins));
  EXPECT_FALSE(Contributions().ProcessPendingProgress(ContributionType::Coins));  // the two spins left one
  EXPECT_TRUE(Contributions().IsAnyPendingProgress(ContributionType::Zarnel));
  // The pending zarnel progress was never processed, so only the reset can have dropped it.
  Composition::Reset(stage.Container());
  EXPECT_FALSE(Contributions().IsAnyPendingProgress(ContributionType::Zarnel));
  player->Plays = true;
  Start({R"("contribution_type": "coins")"});
  EXPECT_THAT(AddedBySpin(0), ElementsAre(ContributionType::Coins));
}

TEST_F(PiggyBankContributionTest, OverflowsABankThatWasFullBefore) {
  Start({R"("contribution_type": "coins", "piggy_is_full": true)"});
  // Overflow needs a bank that was full before the message and is full after it. From a full
  // start, the messages full, not full, full, full give true, false, false, true: the third only
  // fills the bank again.
  EXPECT_TRUE(Contribute(true));
  EXPECT_FALSE(Contribute(false));
  EXPECT_FALSE(Contribute(true));
  EXPECT_TRUE(Contribute(true));
  EXPECT_EQ(TakeAdded().size(), 4u);
}

}  // namespace
}  // namespace qs::piggybank
