/*
 * Journeys through the summoning of charms: one summon after another, a new charm, a lack of
 * shards and a restart in the middle. Each walks from the lobby by taps, ends in the hub, and then
 * counts the requests sent or compares the client's charms with the backend's.
 */
#include "sandbox/test/journeys/charms_journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class CharmsSummonsJourney : public CharmsJourney {};

TEST_F(CharmsSummonsJourney, LeadFromOneToTheNextAndBackToTheHub) {
  StartToLobby();
  OpenShards();
  Tap("Summons/Second");
  WaitForWords("Lantern Fox");
  Tap("FragmentsRevealView_Normal/Continue");
  WaitForWords("95");
  WaitForWords("My charms");
  EXPECT_TRUE(_stage.Shows("Level 2!"));  // of the fox
  ExpectBackendsCharms();

  Tap("FragmentsRevealView_Normal/Again");
  Tap("FragmentsRevealView_Normal/Skip");
  Tap("FragmentsRevealView_Normal/Continue");
  Tap("FragmentsRevealView_Normal/Skip");
  WaitForWords("70");
  Tap("FragmentsRevealView_Normal/Back");
  Tap("CharmsShardView/Close");
  _stage.WaitForView(*ViewDefinitions::CharmsHub);
  ExpectBackendsCharms();
  // The first summon and the one behind Again make one trade each.
  EXPECT_EQ(CountRequests("POST /trade/actions/perform"), 2u);
}

// The player's next record, which tells that the fragments are applied, arrives later.
TEST_F(CharmsSummonsJourney, LeaveNothingToApplyInTheHub) {
  StartToLobby();
  OpenShards();
  DelayAnswers("POST /game_updates", 20);
  Tap("Summons/First");
  for (const char* each : {"Skip", "Continue", "Skip", "Back"}) Tap(std::string("FragmentsRevealView_Normal/") + each);
  Tap("CharmsShardView/Close");
  _stage.WaitForView(*ViewDefinitions::CharmsHub);
  // A second upgrade here would mean that the hub had applied the same fragments again.
  EXPECT_EQ(CountRequests("POST /charms/upgrade"), 1u);
}

TEST_F(CharmsSummonsJourney, PresentANewCharm) {
  StartToLobby();
  OpenShards();
  Tap("Types/Advanced");
  Tap("Summons/First");
  WaitForWords("You have a new charm!");
  Tap("NewCharm/Ok");
  Tap("FragmentsRevealView_Special/Continue");
  WaitForWords("Unlocked");
  Tap("FragmentsRevealView_Special/Hub");
  _stage.WaitForView(*ViewDefinitions::CharmsHub);
  ExpectBackendsCharms();
  // The comparison with the backend does not look at ownership, so it is checked on its own.
  EXPECT_TRUE(ClientCharms().GetCharm(4)->IsOwned());
}

TEST_F(CharmsSummonsJourney, LeadToTheShopAndBackIfThePlayerLacksShards) {
  // Adding the difference brings the balance to exactly 12: from 30, it adds -18. That is too
  // little for the second summon but pays for the first one once.
  GetPlayer().Add("normal_shards", 12 - GetPlayer().Balance("normal_shards"));
  StartToLobby();
  OpenShards();
  Tap("Summons/Second");
  WaitForWords("You need more shards.");
  Tap("Tooltip/Buy");
  _stage.WaitForView(*ViewDefinitions::ShopView);
  Tap("ShopView/Close");

  Tap("Summons/First");
  Tap("FragmentsRevealView_Normal/Continue");
  Tap("FragmentsRevealView_Normal/Again");
  Tap("Tooltip/Buy");
  _stage.WaitForView(*ViewDefinitions::ShopView);
  Tap("ShopView/Close");
  Tap("CharmsShardView/Close");
  _stage.WaitForView(*ViewDefinitions::CharmsHub);
  // Both attempts that ended in the shop sent no trade.
  EXPECT_EQ(CountRequests("POST /trade/actions/perform"), 1u);
}

TEST_F(CharmsSummonsJourney, KeepWhatWasWonWhenTheClientRestarts) {
  StartToLobby();
  OpenShards();
  SoftRestart();
  OpenShards();
  Tap("Summons/Second");
  _stage.WaitForView(*ViewDefinitions::NormalFragmentRevealView);
  // The trade is done by now, but Continue was never tapped. The reveal has to come back after the
  // restart, without a second trade.
  SoftRestart();
  Tap("CharmsButton");
  WaitForWords("Lantern Fox");  // the fragments were not applied yet
  Tap("FragmentsRevealView_Normal/Hub");
  _stage.WaitForView(*ViewDefinitions::CharmsHub);
  ExpectBackendsCharms();
  EXPECT_EQ(CountRequests("POST /trade/actions/perform"), 1u);
}

}  // namespace
}  // namespace qs::sandbox
