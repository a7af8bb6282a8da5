/*
 * Shared steps for journeys through the charms: the ways from the lobby to the hub and to the
 * shards view, and a comparison of the client's charms with the backend's own answer. Both ways
 * end by waiting for their view, so a test can go on tapping there.
 */
#pragma once

#include "client/features/charms/models/charms_model.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {

// A player who visits the charms.
class CharmsJourney : public Journey {
 protected:
  // Both lead there from the lobby.
  void OpenHub() {
    Tap("CharmsButton");
    _stage.WaitForView(*views::ViewDefinitions::CharmsHub);
  }
  void OpenShards() {
    Tap("CharmsButton");
    Tap("CharmsHub/Summon");
    _stage.WaitForView(*views::ViewDefinitions::CharmsShardsView);
  }

  charms::CharmsModel& ClientCharms() { return _stage.Get<charms::CharmsModel>(); }
  // Compares the levels, fragments and uses.
  void ExpectBackendsCharms() {
    for (const Json& each : Json::Parse(GetBackend().Ask("GET", "/charms").Body)["charms"].Items()) {
      SCOPED_TRACE(each["display_name"].ToString());
      const auto charm = ClientCharms().GetCharm(each["id"].As<int>());
      ASSERT_TRUE(charm);
      const Json& status = each["user_status"];
      EXPECT_EQ(charm->Level(), status["current_level"].As<int>());
      EXPECT_EQ(charm->CurrentUses(), status["usage"]["current_amount"].As<int>());
      // Fragments may still lie in the player's balance. With 20 in the status and 5 there, the
      // client must show 25.
      const auto balance = GetPlayer().Balance(each["asset_id"].As<std::string>() + "_fragment");
      EXPECT_EQ(charm->FragmentsAmount(), status["current_amount"].As<int>() + balance);
    }
  }
};

}  // namespace qs::sandbox
