#include "client/features/charms/models/charms_model.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using views::ViewDefinitions;

class CharmsSummonsJourney : public Journey {
 protected:
  void OpenShards() {
    StartToLobby();
    Tap("CharmsButton");
    Tap("CharmsHub/Summon");
    _stage.WaitForView(*ViewDefinitions::CharmsShardsView);
  }
  // Levels, fragments and uses.
  void ExpectBackendsCharms() {
    for (const Json& each : Json::Parse(GetBackend().Ask("GET", "/charms").Body)["charms"].Items()) {
      SCOPED_TRACE(each["display_name"].ToString());
      const auto charm = _stage.Get<charms::CharmsModel>().GetCharm(each["id"].As<int>());
      const Json& status = each["user_status"];
      EXPECT_EQ(charm->Level(), status["current_level"].As<int>());
      EXPECT_EQ(charm->CurrentUses(), status["usage"]["current_amount"].As<int>());
      const auto balance = GetPlayer().Balance(each["asset_id"].As<std::string>() + "_fragment");
      EXPECT_EQ(charm->FragmentsAmount(), status["current_amount"].As<int>() + balance);
    }
  }
};

TEST_F(CharmsSummonsJourney, LeadFromOneToTheNextAndBackToTheHub) {
  OpenShards();
  Tap("Summons/Second");
  WaitForWords("Lantern Fox");
  Tap("FragmentsRevealView_Normal/Continue");
  WaitForWords("95");
  WaitForWords("My charms");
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
  EXPECT_EQ(CountRequests("POST /trade/actions/perform"), 2u);
}

TEST_F(CharmsSummonsJourney, PresentANewCharm) {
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
  EXPECT_TRUE(_stage.Get<charms::CharmsModel>().GetCharm(4)->IsOwned());
}

TEST_F(CharmsSummonsJourney, LeadToTheShopAndBackIfThePlayerLacksShards) {
  GetPlayer().Add("normal_shards", 12 - GetPlayer().Balance("normal_shards"));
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
  EXPECT_EQ(CountRequests("POST /trade/actions/perform"), 1u);
}

TEST_F(CharmsSummonsJourney, KeepWhatWasWonWhenTheClientRestarts) {
  OpenShards();
  SoftRestart();
  Tap("CharmsButton");
  Tap("CharmsHub/Summon");
  Tap("Summons/Second");
  _stage.WaitForView(*ViewDefinitions::NormalFragmentRevealView);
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
