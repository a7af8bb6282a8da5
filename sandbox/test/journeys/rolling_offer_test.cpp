/*
 * Plays through a rolling offer, a chain of cards that are free or for sale and are taken one
 * after another. OpenOffer reaches it by a push and a tap on the popup, while one test comes by a
 * link. Tests alter the missions, the store's result, the clock or the answers to a collect, and
 * then check the view, the client's models or the backend's balances. The offer is the mission
 * with the instance id "rolling", so ending or replacing that mission changes the offer.
 */
#include <algorithm>

#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/missions/missions_model.h"
#include "client/features/rewards/card_collection.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/test_clock.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/request.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class RollingOfferJourney : public Journey {
 protected:
  void OpenOffer() {
    AnnounceFile("pushes/crm_rolling_offer.json");
    Tap("Popup_MultiTargetCrm/_imageButton");
    _stage.WaitForView(*ViewDefinitions::RollingOfferHomeView);
  }
};

TEST_F(RollingOfferJourney, GivesItsFreeCardsAndSellsTheOthers) {
  // Fixes the store's answer in advance, so that tapping a card with a price ends in a purchase.
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  // Read before the offer opens, so the sums below are what the cards have given, whatever the
  // player starts with.
  const std::int64_t coins = GetPlayer().Balance("coins");
  const std::int64_t gems = GetPlayer().Balance("gems");
  const std::int64_t diamonds = GetPlayer().Balance("diamonds");
  OpenOffer();
  Tap("Card1/Purchase");  // free coins
  _stage.Wait(2);
  // The same slot is tapped again because the next card has taken its place. From the fourth card
  // on the slot changes instead, to Card2 and then Card3.
  Tap("Card1/Purchase");  // coins and gems
  _stage.Wait(2);
  Tap("Card1/Purchase");  // free gems
  Tap("Card2/Purchase");  // an orb, while the gems still fly
  _stage.WaitUntil([&] { return CanTap("Choice/Open"); });
  EXPECT_EQ(std::ranges::count(_stage.Texts(), "Claimed"), 1) << "the orb's card is claimed once the orb is open";
  Tap("Choice/Open");
  WaitForWords("40,000");
  Tap("Collecting/Collect");
  _stage.Wait(8);
  Tap("Card3/Purchase");  // free diamonds
  WaitForWords("And once again!");
  // Taking the last card starts the chain over, which shows by the first slot being ready for a
  // tap again.
  _stage.WaitUntil([&] { return CanTap("Card1/Purchase"); });
  EXPECT_EQ(GetPlayer().Balance("coins") - coins, 1'940'000);
  EXPECT_EQ(GetPlayer().Balance("gems") - gems, 25);
  EXPECT_EQ(GetPlayer().Balance("diamonds") - diamonds, 25);

  Tap("Content/Close");
  _stage.WaitUntil([&] { return IsInLobby(); });
  _stage.Wait(5);
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(RollingOfferJourney, CountsItsCoinsWhenTheyLand) {
  StartToLobby();
  const auto& shown = _stage.Get<wallet::ICoinWalletModel>().DisplayBalance();
  const auto& flights = _stage.Get<effects::ICollectionAnimationModel>();
  OpenOffer();
  const std::int64_t before = shown.Value();
  Tap("Card1/Purchase");
  // Ends on whichever comes first, the flight or a changed counter. If the counter moves too
  // early, the next check fails with both values instead of the wait running out of time.
  _stage.WaitUntil([&] { return flights.HasActiveCollectionAnimation() || shown.Value() != before; });
  EXPECT_EQ(shown.Value(), before);
  _stage.Wait(5);
  EXPECT_EQ(shown.Value(), before + 100'000);
}

TEST_F(RollingOfferJourney, GivesItsFreeCardAlsoIfALinkOpensIt) {
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  _stage.Engine().OpenLink("quellstar://open?deep_link_value=rolling_offer");
  _stage.WaitForView(*ViewDefinitions::RollingOfferHomeView);
  Tap("Card1/Purchase");
  _stage.WaitUntil([&] { return GetPlayer().Balance("coins") == coins + 100'000; });
}

TEST_F(RollingOfferJourney, LetsCoinsFlyThatAnEarlierAttemptHasCollected) {
  StartToLobby();
  const auto& shown = _stage.Get<wallet::ICoinWalletModel>().DisplayBalance();
  OpenOffer();
  const std::int64_t before = shown.Value();
  GetBackend().Intercept([](const SentRequest& request, const auto& serve) {
    // The backend carries out the request in any case, and only then is a collect answered with
    // 82. The coins are thus paid although the client sees a refusal. The second tap is refused as
    // well, and still the counter has to rise by 100,000 once.
    const ScriptedAnswer answer = serve();
    return request.Path.ends_with("/rewards/collect") ? Refusal(82, "Another request collects them") : answer;
  });
  Tap("Card1/Purchase");
  WaitForWords("Your rewards are being collected already.");
  _stage.PressBack();
  _stage.Wait(3);  // until the client has caught up
  Tap("Card1/Purchase");
  _stage.WaitUntil([&] { return shown.Value() == before + 100'000; });
  EXPECT_TRUE(_stage.IsOpen(*ViewDefinitions::RollingOfferHomeView));
}

TEST_F(RollingOfferJourney, GivesABoxOfCards) {
  const Json missions = GetBackend().File("answers/missions.json");
  const auto& all = missions["missions"].Items();
  // The parts are copied out, changed and put back from the inside outwards: first into cards,
  // then cards into offer. Changing first alone would leave the offer with its old reward.
  JsonObject offer =
      std::ranges::find_if(all, [](const Json& each) { return each["instance_id"] == "rolling"; })->Members();
  JsonArray cards = offer["objectives"].Items();
  JsonObject first = cards[0].Members();
  const JsonObject box{{"album_id", 1}, {"tier_id", 1}};
  first["rewards"] = JsonArray{JsonObject{{"id", 301}, {"type", "collectables_box"}, {"value", box}}};
  cards[0] = first;
  offer["objectives"] = cards;
  // The old mission goes before its replacement with the same instance id comes, and both happen
  // before the client starts and loads its missions.
  GetFeature<Missions>().Remove("rolling");
  GetFeature<Missions>().Add(offer);
  StartToLobby();
  const auto& collection = _stage.Get<rewards::ICardCollection>();
  const int before = collection.CountUnopenedBoxes();
  OpenOffer();
  Tap("Card1/Purchase");
  _stage.WaitUntil([&] { return collection.CountUnopenedBoxes() == before + 1; });
}

TEST_F(RollingOfferJourney, DoesNotBeginAgainOnceItHasEnded) {
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  OpenOffer();
  for (const char* each : {"Card1/Purchase", "Card1/Purchase", "Card1/Purchase", "Card2/Purchase"}) {
    Tap(each);
    _stage.Wait(2);
  }
  Tap("Choice/Open");
  Tap("Collecting/Collect");
  _stage.WaitUntil([&] { return CanTap("Card3/Purchase"); });
  // The times have to interlock. The offer ends at 3 seconds, the last card is tapped at about 1,
  // and its answer is held back for 4, to about 5. So the chain is completed after the end, and no
  // replay may be requested.
  GetFeature<Missions>().EndAt("rolling", DateTime::UtcNow() + TimeSpan::FromSeconds(3));
  // Called for the fetch it sets off, since the client would otherwise go by the end it loaded
  // earlier.
  _stage.Get<missions::IMissionsModel>().GetMissionsPromise();
  _stage.Wait(1);
  DelayAnswers("POST /rewards/collect", 4);
  Tap("Card3/Purchase");
  WaitForWords("These offers have ended.");
  _stage.Wait(3);
  EXPECT_EQ(CountRequests("POST /missions/replay_mission"), 0u);
}

TEST_F(RollingOfferJourney, EndsWhileItIsOpen) {
  // 23 hours less one minute leaves about a minute to start, open the offer and see it run out.
  _stage.Clock().Advance(TimeSpan::FromHours(23) - TimeSpan::FromMinutes(1));
  StartToLobby();
  OpenOffer();
  WaitForWords("These offers have ended.");
  Tap("Expired/Panel/Ok");
  _stage.WaitUntil([&] { return !_stage.IsOpen(*ViewDefinitions::RollingOfferHomeView); });
}

TEST_F(RollingOfferJourney, IsOpenAgainTheNextDay) {
  // A full day is past the 23 hours after which the offer ends, so being open here means that it
  // has begun anew.
  _stage.Clock().Advance(TimeSpan::FromDays(1));
  StartToLobby();
  _stage.Wait(5);
  FindBackToTheLobby();  // from the strikes' orb
  OpenOffer();
  _stage.Wait(2);
  EXPECT_FALSE(_stage.Shows("These offers have ended."));
}

}  // namespace
}  // namespace qs::sandbox
