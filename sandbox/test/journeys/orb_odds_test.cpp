/*
 * Opens the odds of orbs, once directly with a list of ids and once from the shop, and checks what
 * the player can read there. The first test also looks at the request that fetches the odds, and
 * the second buys coins from the comparison and checks the account.
 */
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using testing::ElementsAre;
using testing::Pair;

class OrbOddsJourney : public Journey {};

TEST_F(OrbOddsJourney, ReadsTheOddsOfTwoOrbs) {
  StartToLobby();
  // Two ids, whose order the request has to keep.
  const auto payload = views::Payload(std::vector<int>{5, 1});
  Await(_stage.Get<views::IQuellstarViewManager>().OpenViewAsync(views::ViewDefinitions::OrbOddsInformationView,
                                                                 payload));
  WaitForWords("Legendary Orb");
  const auto requests = _stage.Backend().Sent("GET /api/rewards/reward_pack/droprates");
  // One request has to serve both orbs, with the id parameter repeated for each. The token
  // differs, so any value will do.
  ASSERT_EQ(requests.size(), 1u);
  EXPECT_THAT(requests[0].Query, ElementsAre(Pair("reward_pack_ids[]", "5"), Pair("reward_pack_ids[]", "1"),
                                             Pair("api_token", testing::_)));
  for (const char* each : {"Rare Orb", "40%", "1 in 147M", "1 in 36M"}) EXPECT_TRUE(_stage.Shows(each)) << each;

  Tap("OrbOdds[0]/ZappyOdds/Icon");
  WaitForWords("A coin jackpot");
  Tap("OrbOdds[0]/WildcardCardOdds/Icon");
  WaitForWords("Raises any card that you choose");
  // Opening one explanation has to close the one before it, which is checked again for the event's
  // text.
  EXPECT_FALSE(_stage.Shows("A coin jackpot"));
  Tap("OrbOdds[0]/TimeLimitedHeader/Info");
  WaitForWords("These rewards belong to an event");
  EXPECT_FALSE(_stage.Shows("Raises any card that you choose"));
  Tap("Info/Ok");
  Tap("OrbOddsInformationView/Close");
  _stage.WaitUntil([&] { return !_stage.Shows("Rare Orb"); });
}

TEST_F(OrbOddsJourney, ComparesTheCoinsOfTheShopAndBuysSome) {
  StartToLobby();
  Tap("BuyButtonSale");
  Tap("Coins/ShopListRewardPackBundleItem/InformationButton");
  WaitForWords("Rare Orb");
  for (const char* each : {"3,000,000", "Uncommon Orb", "55%"}) EXPECT_TRUE(_stage.Shows(each)) << each;

  // Taken before the purchase, so that the check measures the product alone.
  const std::int64_t before = GetPlayer().Balance("coins");
  // Decides the store's question in advance, so no further tap is needed after Buy.
  GetStore().Preset = PlayStore::Outcome::Buy;
  Tap("CatalogProduct[4]/Buy");
  WaitForWords("Thank you for your purchase!");
  // The comparison must have closed behind the thanks for the purchase.
  EXPECT_FALSE(_stage.Shows("Uncommon Orb"));
  EXPECT_EQ(GetPlayer().Balance("coins") - before, 1'200'000);
}

}  // namespace
}  // namespace qs::sandbox
