/*
 * Follows a pack of five objectives from the first badge to the last reward, through cancelled,
 * late and overlong payments, and to its end. Complete fulfils an objective in the backend,
 * BuyPack pays for the pack, and CollectRewards takes what a claim has brought. An objective can
 * be fulfilled before the pack is bought, but its reward can be claimed only afterwards. The clock
 * is moved before the client starts where a test needs the pack to be near its end.
 */
#include "base/format.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/test_clock.h"
#include "sandbox/backend/missions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

// The pack's objectives in the backend's answer, one after the other.
const std::vector<Missions::Deed> kObjectives = {{"total_spins", 15},
                                                 {"win_amount", 100'000},
                                                 {"total_big_wins", 3},
                                                 {"bet_amount", 2'000'000},
                                                 {"total_spins", 200}};

class ProgressPackJourney : public Journey {
 protected:
  void OpenPack() {
    Tap("PackButton");
    _stage.WaitForView(*ViewDefinitions::MissionProgressPackMainView);
  }
  // Needs the pack's screen to be open and leaves it open, with the popup of the payment closed.
  // The outcome is set before the tap, so the store answers by itself.
  void BuyPack() {
    GetStore().Preset = PlayStore::Outcome::Buy;
    Tap("BuyPack");
    _stage.WaitForView(*ViewDefinitions::MissionProgressPackPaymentCompletedPopup);
    Tap("Panel/Ok");
  }
  // Plays a game in which no other mission counts.
  void Complete(int objective) {
    // The index is that of kObjectives and of the ClaimReward buttons, from 0 to 4. With any other
    // index, at() throws.
    GetFeature<Missions>().Advance({kObjectives.at(static_cast<std::size_t>(objective))}, 60);
    _stage.Wait(2);
  }
  // Call it right after a claim. The amounts are looked for before the tap on Claim, as they
  // belong to the popup that the tap closes.
  void CollectRewards(const std::vector<const char*>& amounts) {
    _stage.WaitForView(*ViewDefinitions::MissionProgressPackUncollectedRewardsPopup);
    for (const char* each : amounts) WaitForWords(each);
    Tap("Panel/Claim");
    _stage.Wait(8);
  }
  // The gems are compared as text with group separators, so the screen must show the full number.
  void ExpectCountersToBeExact() {
    ExpectBackendsBalance();
    EXPECT_EQ(_stage.TextOf("StellarPointBalanceText"), Format("{0:N0}", GetPlayer().Balance("gems")));
  }
};

TEST_F(ProgressPackJourney, SellsThePackAndPaysForItsObjectivesOneByOneAndAllAtOnce) {
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  const std::int64_t gems = GetPlayer().Balance("gems");
  const std::int64_t diamonds = GetPlayer().Balance("diamonds");
  Complete(0);
  EXPECT_EQ(_stage.TextOf("PackButton", "BadgeArea"), "1");

  OpenPack();
  // The objective is complete, but the pack is not paid for. The tap brings a hint that goes away
  // within three seconds, and no claim is sent to the backend.
  Tap("ClaimReward[0]");
  EXPECT_TRUE(_stage.Shows("Buy the pack to claim this reward"));
  _stage.Wait(3);
  EXPECT_FALSE(_stage.Shows("Buy the pack to claim this reward"));
  EXPECT_EQ(CountRequests("POST /trade/actions/perform"), 0u);

  BuyPack();
  EXPECT_FALSE(CanTap("ClaimReward[1]")) << "its objective is not complete";
  Tap("ClaimReward[0]");
  CollectRewards({"200,000"});
  EXPECT_FALSE(CanTap("ClaimReward[0]"));
  EXPECT_TRUE(_stage.Shows("Nothing to claim"));

  Complete(1);
  Complete(2);
  // Two objectives are complete, so one popup has to show the rewards of both.
  Tap("ClaimAll");
  CollectRewards({"800,000", "20", "50"});
  EXPECT_EQ(_stage.TextOf("Diamonds", "Bar/Amount"), Format("{0:N0}", diamonds + 50));

  Tap("Content/Close");
  Complete(3);
  Complete(4);
  OpenPack();
  // Objectives 3 and 4 were completed while the screen was closed. The last one is claimed alone,
  // which leaves the other for ClaimAll further down.
  Tap("ClaimReward[4]");
  CollectRewards({"2,000,000", "100"});
  Tap("Choice/Open");  // the orb takes the place of the screen
  WaitForWords("250,000");
  Tap("Collecting/Collect");
  _stage.Wait(8);

  OpenPack();
  Tap("ClaimAll");
  CollectRewards({"800,000"});
  EXPECT_TRUE(_stage.Shows("You have collected all rewards of this pack."));
  Tap("Content/Close");
  _stage.Wait(1);
  EXPECT_FALSE(CanTap("PackButton")) << "there is nothing left in the pack";

  // The sum of the coins seen above: 200,000 + 800,000 + 2,000,000 + 250,000 from the orb +
  // 800,000 = 4,050,000. A reward that was paid twice or not at all would change it.
  EXPECT_EQ(GetPlayer().Balance("coins") - coins, 4'050'000);
  EXPECT_EQ(GetPlayer().Balance("gems") - gems, 50);
  EXPECT_EQ(GetPlayer().Balance("diamonds") - diamonds, 150);
  ExpectCountersToBeExact();
}

TEST_F(ProgressPackJourney, IsBoughtAfterACancelledPurchaseAndStaysBought) {
  StartToLobby();
  OpenPack();
  GetStore().Preset = PlayStore::Outcome::Cancel;
  Tap("BuyPack");
  _stage.Wait(2);
  BuyPack();
  // After the restart the client has to learn anew that the pack is bought.
  SoftRestart();
  OpenPack();
  EXPECT_TRUE(_stage.Shows("Nothing to claim"));
}

TEST_F(ProgressPackJourney, IsUnlockedByAPaymentThatArrivesLater) {
  StartToLobby();
  OpenPack();
  GetStore().Preset = PlayStore::Outcome::Pending;
  Tap("BuyPack");
  _stage.Wait(2);
  Tap("Content/Close");
  // The payment arrives when the pack's screen is closed, so the client has to ask the player to
  // continue.
  GetStore().ReceivePendingPayments();
  Tap("PaymentResumptionRequired/Panel/Continue");
  WaitForWords("Your purchase is complete. Everything in it is yours.");
  Tap("PaymentResumptionAlreadyComplete/CloseButton");
  OpenPack();
  EXPECT_TRUE(_stage.Shows("Nothing to claim"));
}

TEST_F(ProgressPackJourney, RunsOnIfItEndsWhileItIsPaid) {
  // Puts the clock 22 hours and 59 minutes on, so that the pack has little time left when the
  // client starts.
  _stage.Clock().Advance(TimeSpan::FromHours(23) - TimeSpan::FromMinutes(1));
  StartToLobby();
  OpenPack();
  // No outcome is preset here. The store keeps asking until Decide, and the pack's end passes
  // during the wait of 60 seconds.
  Tap("BuyPack");
  _stage.WaitUntil([this] { return GetStore().IsAsked(); });
  _stage.Wait(60);
  FailOnce("POST /game_updates");  // the pack's new end comes with the missions
  GetStore().Decide(PlayStore::Outcome::Buy);
  _stage.WaitForView(*ViewDefinitions::MissionProgressPackPaymentCompletedPopup);
  Tap("Panel/Ok");
  _stage.Wait(3);
  EXPECT_FALSE(_stage.Shows("The Starship pack has ended."));
  FindBackToTheLobby();
  // The button is still there, because the payment has given the pack a new end.
  EXPECT_TRUE(CanTap("PackButton"));
}

TEST_F(ProgressPackJourney, ClosesItsScreenWhenThePackEnds) {
  _stage.Clock().Advance(TimeSpan::FromHours(23) - TimeSpan::FromMinutes(1));
  StartToLobby();
  OpenPack();
  // The player does nothing here; the popup has to come by itself when the time is up.
  _stage.WaitForView(*ViewDefinitions::MissionProgressPackExpiredPopup);
  EXPECT_TRUE(_stage.Shows("The Starship pack has ended."));
  Tap("Panel/Ok");
  _stage.Wait(1);
  EXPECT_FALSE(_stage.IsOpen(*ViewDefinitions::MissionProgressPackMainView));
  EXPECT_FALSE(CanTap("PackButton"));
  ExpectCountersToBeExact();
}

}  // namespace
}  // namespace qs::sandbox
