/*
 * Plays the end of the event through the client's own screens, with bundle loads that stay pending
 * until a test completes or fails them. The fixture starts with both items active and waits until
 * the end popup asks for its bundle. From there one test lets the load fail, the other replaces
 * the opened popup.
 */
#include <gtest/gtest.h>

#include "client/features/collectables/overdrive/impl/lab_overdrive_model.h"
#include "client/features/collectables/testing/collectables_stage.h"
#include "client/features/collectables/testing/held_view_assets.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {
namespace {

using views::ViewDefinitions;

// The whole client in the lobby, at the end of the event.
class LabOverdrivePopupsTest : public testing::Test {
 protected:
  LabOverdrivePopupsTest() {
    // Has to precede StartWithCards, so that the client loads its bundles from here.
    _stage.Container().Instance(_bundles).As<ICollectablesViewAssetsManager>().Override();
    JsonArray items;
    for (const char* each : {"collectables_frenzy", "collectables_frenzy_multiplier"}) {
      items.push_back(JsonObject{{"description", each},
                                 {"active", true},
                                 {"value", 2},
                                 {"expiration_type", "within_period"},
                                 {"expire_time", "2026-03-02T15:00:30Z"}});
    }
    _stage.InitData["allocated_items"] = std::move(items);
    _stage.StartWithCards();
    // Removed again, so that a later restart does not deliver the items once more.
    _stage.InitData.erase("allocated_items");
    // The first entry means that the state has become Expired and the lobby's handler has begun to
    // load.
    _stage.WaitUntil([&] { return !_bundles->General.empty(); }, 60);
  }

  LabOverdriveState State() { return _stage.Get<LabOverdriveModel>().State(); }

  CollectablesStage _stage{{.Body = R"({"season": {"id": 5, "name": "Summer_A", "end_ts": "2100-01-01T00:00:00Z",
                                                   "albums": [{"id": 1}]}})"}};
  const std::shared_ptr<HeldViewAssets> _bundles = Make<HeldViewAssets>();
};

// Otherwise one error would follow the other, and the player could not leave them.
TEST_F(LabOverdrivePopupsTest, TriesAPopupThatCannotBeLoadedAgainInTheNextLobby) {
  _bundles->General.back().TrySetException(std::make_exception_ptr(Exception("offline")));
  _stage.WaitUntil([&] { return _stage.Shows("LAB_OVERDRIVE_END_ERROR"); });
  _stage.Tap("Popup_Error/_button");
  // Time enough for a second attempt, which must not come: the handler has already seen Expired.
  _stage.Wait(5);
  EXPECT_EQ(_bundles->General.size(), 1u);

  _stage.Restart();
  _stage.WaitForLobby();
  _stage.WaitUntil([&] { return _bundles->General.size() == 2; });
  _bundles->General.back().TrySetResult();
  _stage.WaitForView(*ViewDefinitions::LabOverdriveEndView);
  _stage.Tap("CollectablesFrenzyEndedPopup/_continueButton");
  EXPECT_EQ(State(), LabOverdriveState::Inactive);
}

TEST_F(LabOverdrivePopupsTest, OffersAPopupAgainThatAnotherHasReplaced) {
  _bundles->General.back().TrySetResult();
  _stage.WaitForView(*ViewDefinitions::LabOverdriveEndView);
  _stage.Get<views::IQuellstarViewManager>().OpenView(ViewDefinitions::CollectablesTrophyTutorialPopupView);
  _stage.WaitUntil([&] { return !_stage.IsOpen(*ViewDefinitions::LabOverdriveEndView); });
  _stage.Wait(1);
  // Closed without an answer, the popup has to leave Expired behind rather than EndShown, or it
  // would not be offered again.
  EXPECT_EQ(State(), LabOverdriveState::Expired);
}

}  // namespace
}  // namespace qs::collectables
