/*
 * Checks what charms add to screens of other features: the drop rates of a summon, the popup after
 * a purchase, lists of rewards and the rewards of daily missions. Fragments are recognised by
 * counting their picture containers in the whole scene, so a test has to know what else is open.
 * The charms' screens are opened before the pictures are counted, because these screens load the
 * art.
 */
#include "api/payments/records.h"
#include "api/runtime/reader.h"
#include "base/format.h"
#include "client/features/charms/assets/charm_fragment_container.h"
#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/store/transaction_result.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "engine/assets/assets.h"
#include "engine/scene/scene.h"
#include "sandbox/backend/charms.h"
#include "sandbox/test/journeys/charms_journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

// What charms add to the other features.
class CharmsElsewhereJourney : public CharmsJourney {
 protected:
  // Their art is loaded by the charms' screens.
  std::size_t CountFragmentPictures() {
    // This counts the whole scene and not one view, so a charms screen left open would add to the
    // number.
    return _stage.Engine().GetScene().FindAll<charms::CharmFragmentContainer>().size();
  }
};

TEST_F(CharmsElsewhereJourney, TellWhatASummonCanBring) {
  StartToLobby();
  OpenShards();
  Tap("CharmsShardView/TopBar/Info");
  WaitForWords("What a summon can bring");
  _stage.WaitUntil([&] { return CountFragmentPictures() == 11; });
  for (const char* each : {"Basic summon", "Advanced summon", "20%", "10%"}) EXPECT_TRUE(_stage.Shows(each)) << each;
  Tap("ShardsSummonDropRatesView/Close");
  _stage.WaitUntil([&] { return !_stage.Shows("What a summon can bring"); });
}

// The summon itself has happened, so the restart brings what it has won.
TEST_F(CharmsElsewhereJourney, TellThatASummonHasFailed) {
  StartToLobby();
  OpenShards();
  // The summon takes two requests, the trade and then this one, and just the second fails.
  FailOnce("POST /charms/upgrade");
  Tap("Summons/First");
  WaitForWords("Charms paused");
  Tap("CharmsDataReloadPopup/_button");
  ReachLobby();
  // The trade was sent once. A second one after the restart would make the player pay again.
  EXPECT_EQ(CountRequests("POST /trade/actions/perform"), 1u);
}

// The popup that follows a purchase, which an earlier run of the client has begun.
TEST_F(CharmsElsewhereJourney, AreAShortcutAfterAPurchase) {
  const struct {
    const char* Currency;
    std::size_t Pictures;
    const views::CataloguedView& Destination;
  } cases[] = {{"lantern_fox_fragment", 1, ViewDefinitions::NormalFragmentRevealView},
               {"normal_shards", 0, ViewDefinitions::CharmsShardsView}};
  StartToLobby();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Currency);
    // Opening and leaving the charms' screens loads the art, and closing them keeps their own
    // pictures out of the count below.
    OpenShards();
    Tap("CharmsShardView/Close");
    Tap("CharmsHub/Close");
    _stage.WaitUntil([&] { return IsInLobby(); });

    // No purchase runs here, so the backend's player gets by hand what the popup is going to
    // announce.
    GetPlayer().Add(each.Currency, 1);
    // Doubled braces stand for single ones and {0} for the currency, so the award reads {"type":
    // "normal_shards", "value": 1} in the second case.
    const std::string awards =
        Format(R"({{"awards": [{{"type": "currency", "award_data": {{"type": "{0}", "value": 1}}}}]}})", each.Currency);
    auto result = std::make_shared<const store::TransactionResult>(
        store::TransactionResult{.ProductId = "charms_bundle",
                                 .ProductType = "bundle",
                                 .Awards = api::Read<api::payments::Product>(awards)->Awards,
                                 .IsResumedPurchase = true});
    _stage.Get<views::IQuellstarViewManager>().OpenView(ViewDefinitions::BundlePaymentCompletePopup,
                                                        {.Payload = views::Payload(std::move(result))});
    _stage.WaitUntil([&] { return CanTap("ClaimButton"); });
    EXPECT_EQ(CountFragmentPictures(), each.Pictures);
    Tap("ClaimButton");
    _stage.WaitForView(*each.Destination);
    // The claim has led to another screen, and the next case has to start from the lobby.
    SoftRestart();
  }
}

TEST_F(CharmsElsewhereJourney, HaveTheirPicturesInTheListsOfRewards) {
  StartToLobby();
  OpenShards();
  auto& list =
      *_stage.Open(*Assets::Current().BuiltIn().Load<GameObject>("RewardsList")).Get<rewards::RewardsListView>();
  const auto fragments = rewards::samples::Currency("paper_frog_fragment", 3);
  // Coins have no fragment container, so two rewards give one picture.
  list.SetRewards({fragments, rewards::samples::Coins(5)});
  EXPECT_EQ(CountFragmentPictures(), 1u);
  // The fragments are passed twice but add a single picture, hence 1 + 1 = 2.
  list.AddRewardWithTotalAmount({fragments, fragments});
  EXPECT_EQ(CountFragmentPictures(), 2u);
}

TEST_F(CharmsElsewhereJourney, PayMoreForDailyMissions) {
  StartToLobby();
  Await(ClientCharms().SetActiveCharm(7));
  OpenGameByTaps(1);
  _stage.WaitForView(*ViewDefinitions::Game);
  // These rounds are counted by the backend alone. They charge the charm without a spin in the
  // open game.
  for (int i = 0; i < 5; ++i) GetFeature<Charms>().CountRound(1, 50'000, 0);
  Tap("CharmChargingCompletePopup/Ok");
  TapHomeInGame();
  _stage.WaitForLobby();

  Tap("MissionsButton");
  WaitForWords("75,000");
  _stage.PressBack();
  // The charm adds half of the reward, so 150,000 becomes 225,000.
  ExpandTile(3);
  WaitForWords("225,000");
}

}  // namespace
}  // namespace qs::sandbox
