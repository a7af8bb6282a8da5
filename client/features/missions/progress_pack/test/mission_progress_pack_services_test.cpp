/*
 * Tests the three smaller services around the pack: the store that sells it, the reminder kept on
 * the backend, and the analytics log. The tests drive fakes of the store, journeys and analytics
 * from the fixture, then compare recorded outcomes or log lines as text.
 */
#include "client/core/errors/error.h"
#include "client/features/missions/progress_pack/mission_progress_pack_analytics_model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_journey_model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_store_model.h"
#include "client/features/missions/progress_pack/test/progress_pack_fixture.h"

namespace qs::missions {
namespace {

using testing::ElementsAre;

class MissionProgressPackServices : public ProgressPackFixture {
 protected:
  IMissionProgressPackStoreModel& Store() { return Get<IMissionProgressPackStoreModel>(); }
  IMissionProgressPackJourneyModel& Reminder() { return Get<IMissionProgressPackJourneyModel>(); }
  // Starts a purchase and notes which callback ran; for an error it notes the description.
  void Buy() {
    Store().PurchaseProduct([this](const auto&) { _outcomes.push_back("bought"); },
                            [this](const errors::Error& error) { _outcomes.push_back(error.Description); },
                            [this] { _outcomes.push_back("cancelled"); });
  }

  Strings _outcomes;
};

TEST_F(MissionProgressPackServices, SellTheFirstProductOfThePacksCatalog) {
  EXPECT_FALSE(Store().IsProductInitialized());
  Buy();
  // Without a loaded product the purchase fails through its callback and does not reach the store.
  EXPECT_THAT(_outcomes, ElementsAre("ERROR_PAYMENT_LOAD_CATALOG"));

  const auto reload = Store().ReloadCatalog();
  EXPECT_THAT(_store->Reloaded, ElementsAre("mission_pack"));
  // The reload is done only when the store's request has been dispatched.
  _store->Reload->Dispatch();
  EXPECT_TRUE(reload.IsDone());
  OfferProduct();
  _store->CatalogsLoaded();
  EXPECT_EQ(Store().ProductPrice(), "9,99 €");
  Buy();
  EXPECT_EQ(_store->Sold, "pack");
  EXPECT_EQ(_store->Purchase->Starts, 1);
  // Calls the three callbacks in turn just to see that they are wired to the right outcome. The
  // first entry below comes from the purchase before the catalog was loaded.
  _store->Purchase->OnCancel();
  _store->Purchase->OnFail(errors::Error::GenericError());
  _store->Purchase->OnSuccess(nullptr);
  EXPECT_THAT(_outcomes, ElementsAre("ERROR_PAYMENT_LOAD_CATALOG", "cancelled", "ERROR_GENERIC", "bought"));
}

TEST_F(MissionProgressPackServices, RememberTheReminderOnTheBackend) {
  EXPECT_FALSE(Reminder().CanExpiresSoonPopupBeShown());
  _journeys->Add("mission_pack_reminder", {{}});
  // The popup becomes available at startup, when the journey is read.
  Reminder().Startup();
  EXPECT_TRUE(Reminder().CanExpiresSoonPopupBeShown());

  const auto failed = Reminder().SetExpireSoonPopupShown({});
  failed.Ignore();
  // The backend refuses, yet the popup stays hidden for this session. The next startup offers it
  // again, since nothing was stored.
  _journeys->Refuse();
  EXPECT_TRUE(failed.IsFailed());
  EXPECT_FALSE(Reminder().CanExpiresSoonPopupBeShown()) << "not before the next start";
  Reminder().Startup();
  EXPECT_TRUE(Reminder().CanExpiresSoonPopupBeShown());

  Reminder().SetExpireSoonPopupShown({}).Ignore();
  EXPECT_FALSE(Reminder().CanExpiresSoonPopupBeShown()) << "while the backend has not answered";
  // Once the backend has accepted, even another startup does not bring the popup back.
  _journeys->Advance();
  EXPECT_FALSE(Reminder().CanExpiresSoonPopupBeShown());
  Reminder().Startup();
  EXPECT_FALSE(Reminder().CanExpiresSoonPopupBeShown()) << "the next refresh may fail";
}

TEST_F(MissionProgressPackServices, LogWhatThePlayerDoes) {
  auto& log = Get<IMissionProgressPackAnalyticsModel>();
  // The place used where a call does not name one; the second opening names crm instead.
  _analytics->SetLocation("lobby");
  log.LogProgressPackFeatureOpen(7, "");
  log.LogProgressPackFeatureOpen(7, "crm");
  log.LogProgressPackFeatureClose(7);
  log.LogProgressPackPaymentTileClick();
  // True and false end up as all_rewards_collected and not_all_rewards_collected.
  log.LogProgressPackClaimAllClick(true);
  log.LogProgressPackClaimRewardClick(5, false);
  log.LogProgressPackClaimIntentClick(5);
  log.LogProgressPackExpiredPopupShown();
  log.LogProgressPackNearlyExpiredPopupShown();
  Strings lines;
  // Flattens an event into one line. The argument and the additional data are appended only if
  // set, so an unexpected one breaks the comparison.
  for (const auto& each : _analytics->Events) {
    lines.push_back(Format("{0} in {1}: {2} {3}", each.ActionType, each.Location.value_or(""),
                           each.ItemType.value_or(""), each.ItemId.value_or("")));
    if (each.ArgumentType) lines.back() += Format(", {0} {1}", *each.ArgumentType, each.ArgumentChange);
    if (each.AdditionalData) lines.back() += ", " + *each.AdditionalData;
  }
  EXPECT_THAT(lines, ElementsAre("feature_view_opened in lobby: view_name mission_pack_view, mission_id 7",
                                 "feature_view_opened in crm: view_name mission_pack_view, mission_id 7",
                                 "feature_view_closed in lobby: view_name mission_pack_view, mission_id 7",
                                 "feature_view_clicked in mission_pack_view: click buy",
                                 "feature_view_clicked in mission_pack_view: click claim_all, all_rewards_collected",
                                 "feature_view_clicked in mission_pack_view: click claim_reward, objective_id 5, "
                                 "not_all_rewards_collected",
                                 "feature_view_clicked in mission_pack_view: click claim_intent, objective_id 5",
                                 "mission_pack_popup_shown in mission_pack_view: popup_name mission_pack_expired",
                                 "mission_pack_popup_shown in lobby: popup_name mission_pack_nearly_expired"));
}

}  // namespace
}  // namespace qs::missions
