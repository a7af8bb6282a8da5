#include "client/features/lobby/offers/testing/fake_offer_features.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class LobbyOffersJourney : public Journey {};

TEST_F(LobbyOffersJourney, NothingShowsWhileTheFeaturesAreOff) {
  StartToLobby();
  _stage.Wait(31);
  for (const char* words : {"Deal", "Support", "support"}) EXPECT_FALSE(_stage.Shows(words)) << words;
}

// The features are fakes until they are built. This checks the lobby's template and the wiring.
TEST_F(LobbyOffersJourney, TheButtonsAppearWithTheirFeatures) {
  const lobby::FakeOfferFeatures features(_stage.Container());
  features.Chat->IsOn = true;
  features.Chat->Unread = 2;
  features.Bonus->Wait = TimeSpan::FromMinutes(95);
  features.Bonus->IsTradeOn = true;
  features.Bonus->Price = 1'000'000;
  features.Deals->Add("sale", lobby::ImageBanner());
  StartToLobby();
  WaitForWords("01:35:00");
  WaitForWords("03:00:00");
  Tap("DealButton");
  Tap("SupportChatButton");
  EXPECT_EQ(features.Chat->TimesPresented, 1);

  features.GoldenCases->IsOn = true;
  features.Deals->Remove("sale");
  features.Deals->Add("cases", lobby::DirectBanner(lobby::UiTarget("reward_chase")));
  Tap("TooFew");
  Tap("GetMore");
  Tap("GoldenCasesOfferButton");
  EXPECT_THAT(features.Deals->Calls, testing::ElementsAre("seen sale", "open sale", "seen cases", "open cases"));

  features.Bonus->Price = 1;
  features.Bonus->DiamondSkipCostUpdate();
  Tap("Skip");
  EXPECT_THAT(features.Bonus->Calls, testing::ElementsAre("get more hold_and_spin", "diamond shop", "ask 1"));
  features.Bonus->Stack.Set(3);
  WaitForWords("Play");
  EXPECT_FALSE(_stage.Shows("Skip"));
}

}  // namespace

}  // namespace qs::sandbox
