/*
 * Checks the collector, the notification model and the menu model together, without a screen.
 * DealsMenuStage supplies their surroundings, such as the service that delivers offers, the flags,
 * the store and the clock. A test usually sets the flags and the account first, starts the models,
 * delivers offers and then reads the list, the badge or the recorded states. Restarts are played
 * either by resetting the models or by creating a second notification model on the same store.
 */
#include "client/core/app/persistent_store_model.h"
#include "client/features/offers/deals_menu/crm_banner_data.h"
#include "client/features/offers/deals_menu/impl/deals_menu_model.h"
#include "client/features/offers/deals_menu/impl/deals_menu_notification_model.h"
#include "client/features/offers/deals_menu/test/deals_menu_stage.h"
#include "engine/testing/test_clock.h"

namespace qs::offers {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class DealsMenuModelsTest : public testing::Test {
 protected:
  // Reads the prioritized list, so the results show the order and the limit of the menu and not
  // the complete set of offers.
  std::vector<std::string> Listed() {
    std::vector<std::string> ids;
    for (const auto& each : _stage.Offers().GetPrioritizedCrmBanners()) ids.push_back(each->CrmItem()->OfferId());
    return ids;
  }
  DealsMenuNotificationModel& Notifications() { return _stage.Container().Get<DealsMenuNotificationModel>(); }
  bool HasBadge() { return Notifications().WidgetNotificationEnabled().Value(); }
  // False for an offer without a record too, so it also tells that a record was forgotten.
  bool IsOpened(const std::string& offerId) {
    return Notifications().GetDealsMenuNotificationState(offerId) == DealsMenuNotificationState::Opened;
  }
  app::IPersistentStoreModel& Store() { return _stage.Container().Get<app::IPersistentStoreModel>(); }

  DealsMenuStage _stage;
};

TEST_F(DealsMenuModelsTest, CollectsTheBannersThatCanOpenInTheLobby) {
  _stage.StartModels();
  _stage.Deliver("image");
  _stage.Deliver("variable", TimeSpan::FromHours(1), 1, WithPopup("banner_variable_crm"));
  _stage.DeliverDirect("direct", lobby::UiTarget("reward_chase"));
  _stage.Deliver("popup", TimeSpan::FromHours(1), 1, WithPopup("image_popup"));
  // A repeated id. With one minute left it would come before "variable", which has an hour, but
  // the first delivery stands.
  _stage.Deliver("image", TimeSpan::FromMinutes(1));
  _stage.Deliver("over", {});
  // Meant for the slot and not for the lobby, so it is not listed.
  _stage.Service->Deliver(std::make_shared<crm::FakeCrmItem>("game", WithPopup(), R"("location": "slot")"));
  _stage.Neighbours->AreTargetsValid = false;
  // Delivered while its target is not valid. It is left out now and appears at the end, when the
  // service is asked again.
  _stage.Deliver("switched off");
  EXPECT_THAT(Listed(), ElementsAre("variable", "image", "direct"));

  // Only an offer with a popup is used up by its purchase.
  for (const char* each : {"", "unknown", "direct", "image"}) _stage.Offers().RemoveSpecialOfferCrm(each);
  // The empty and the unknown id match nothing, and the direct offer survives. Only "image" is
  // gone.
  EXPECT_THAT(Listed(), ElementsAre("variable", "direct"));

  // After a soft restart, the backend does not send them again.
  _stage.ResetModels();
  _stage.Service->AskAgain();
  EXPECT_THAT(Listed(), IsEmpty()) << "their features have not loaded yet";
  _stage.Neighbours->AreTargetsValid = true;
  _stage.Service->AskAgain();
  EXPECT_THAT(Listed(), testing::UnorderedElementsAre("variable", "direct", "switched off"));
}

// Importance selects and the time left sorts. Of five offers, "least" is dropped for its rank of
// 4, although it ends first. The others follow with 1 hour, 2 hours, 400 days and no end.
TEST_F(DealsMenuModelsTest, ListsTheFourMostImportantOffersByTheTimeLeft) {
  _stage.StartModels();
  _stage.Deliver("least", TimeSpan::FromMinutes(1), 4);
  _stage.Deliver("for ever", crm::kNeverExpires, 1);
  _stage.Deliver("long", TimeSpan::FromDays(400), 1);
  _stage.Deliver("short", TimeSpan::FromHours(1), 3);
  _stage.Deliver("middle", TimeSpan::FromHours(2), 2);
  EXPECT_THAT(Listed(), ElementsAre("short", "middle", "long", "for ever"));
}

TEST_F(DealsMenuModelsTest, CountsDownWarnsAndDropsAnOffer) {
  // In minutes: the warning is expected at 5 * 60 = 300 seconds, between the reports of 301 and
  // 300.
  _stage.Flags->Numbers[{"deal_about_to_expire", "special_expiry_threshold"}] = 5;
  // The rolling offer takes its end from here, and its countdown starts at about five minutes.
  _stage.RollingOffer->End = DateTime::UtcNow() + TimeSpan::FromSeconds(302.5);
  _stage.StartModels();
  const auto watch = [&](const std::string& offerId) {
    // Shared, because the handlers copy the pointer and go on writing after this function has
    // returned.
    const auto events = std::make_shared<std::string>();
    // The offer must be listed by now, as at() throws for an unknown id.
    const auto banner = _stage.Offers().CrmBanners().at(offerId);
    banner->TimeChanged += [=](TimeSpan left) { *events += std::to_string(int(left.TotalSeconds())) + " "; };
    banner->AboutToExpire += [=] { *events += "warned "; };
    banner->Expired += [=] { *events += "expired "; };
    return events;
  };
  _stage.DeliverDirect("rolling", lobby::UiTarget("rolling_offer"));
  _stage.Deliver("for ever", crm::kNeverExpires);
  const auto rolling = watch("rolling"), forEver = watch("for ever");
  // Covers three full seconds, hence three numbers.
  _stage.Wait(3.5f);
  EXPECT_EQ(*rolling, "301 warned 300 299 ");  // it began with 302, because halves round to even
  // Together with the 3.5 seconds before, this passes the end at 302.5.
  _stage.Wait(300);
  EXPECT_THAT(*rolling, HasSubstr(" 2 1 0 expired "));
  EXPECT_THAT(Listed(), ElementsAre("for ever"));

  const auto withdrawn = _stage.Deliver("withdrawn");
  const auto events = watch("withdrawn");
  _stage.Service->Withdraw(withdrawn);
  // Joins both logs: the withdrawn offer expires without a countdown, and the endless one has
  // reported nothing at all.
  EXPECT_EQ(*events + *forEver, "expired ");
}

TEST_F(DealsMenuModelsTest, RemembersWhichOffersThePlayerHasOpened) {
  _stage.User->GameId = "1";
  _stage.StartModels();
  // Stores "1" as the owner of the records. Without it, the change to "2" below would find no
  // former account and keep them.
  _stage.User->UserChanged();
  _stage.Deliver("a");
  _stage.Deliver("b");
  EXPECT_TRUE(HasBadge());
  Notifications().SetDealsMenuNotificationStateToOpened("a");
  // One unseen offer is enough for the badge, and "b" is still unseen.
  EXPECT_TRUE(HasBadge());
  Notifications().SetDealsMenuNotificationStateToOpened("b");
  EXPECT_FALSE(HasBadge());

  {
    // Shares the store with the first model but starts with no records of its own, so what it
    // knows was read back.
    const auto inNextRun = _stage.Container().Create<DealsMenuNotificationModel>();
    inNextRun->Initialize();
    EXPECT_EQ(inNextRun->GetDealsMenuNotificationState("a"), DealsMenuNotificationState::Opened);
  }

  // An offer that is still there after so long counts as new.
  _stage.Flags->Numbers[{"custom_seen_deal_timeout", "keep_seen_hours"}] = 24;
  _stage.Flags->Available.Set(true);
  EXPECT_TRUE(IsOpened("a"));
  // Two hours are 7200 seconds, within the limit of 24 hours but beyond the 3600 of the one that
  // follows.
  _stage.Clock().Advance(TimeSpan::FromHours(2));
  // Switching to false does nothing by itself. It makes the next true a change, which runs the
  // check again.
  _stage.Flags->Available.Set(false);
  _stage.Flags->Numbers[{"custom_seen_deal_timeout", "keep_seen_hours"}] = 1;
  _stage.Flags->Available.Set(true);
  EXPECT_FALSE(IsOpened("a"));
  EXPECT_TRUE(HasBadge());

  Notifications().SetDealsMenuNotificationStateToOpened("a");
  _stage.User->UserChanged();
  EXPECT_TRUE(IsOpened("a")) << "it is the same account";
  _stage.User->GameId = "2";
  _stage.User->UserChanged();
  EXPECT_FALSE(IsOpened("a"));
  EXPECT_THAT(Listed(), IsEmpty());
  EXPECT_FALSE(HasBadge());
}

TEST_F(DealsMenuModelsTest, RecordsOffersAfreshIfItsMemoryIsDamaged) {
  const auto countReports = [&] {
    for (const auto& each : _stage.Errors().Reports) {
      EXPECT_EQ(each.Severity, errors::ErrorSeverity::Silent);
      EXPECT_EQ(each.Reported.Description, "NOTIFICATION_DATA_READ_ERROR");
    }
    // Takes the reports out, so that the next call counts just the new ones.
    return std::exchange(_stage.Errors().Reports, {}).size();
  };
  Store().AddOrUpdateKeyAndValue("DealsMenu::BannerOfferIds", std::string(R"(["a", "b"])"));
  // The time cannot be parsed, so this record is dropped while its neighbour "b" is loaded.
  Store().AddOrUpdateKeyAndValue("DealsMenu::a", std::string(R"({"NotificationState": 1, "EntryTime": "soon"})"));
  Store().AddOrUpdateKeyAndValue("DealsMenu::b",
                                 std::string(R"({"NotificationState": 1, "EntryTime": "2026-03-02T10:00:00Z"})"));
  _stage.StartModels();
  EXPECT_EQ(countReports(), 1u);
  EXPECT_FALSE(IsOpened("a"));
  EXPECT_TRUE(IsOpened("b"));
  // The offer has lost its record and comes back as unseen, which lights the badge.
  _stage.Deliver("a");
  EXPECT_TRUE(HasBadge());

  // Cut off in the middle, so the list itself is unreadable and is given up as a whole.
  Store().AddOrUpdateKeyAndValue("DealsMenu::BannerOfferIds", std::string("[\"a"));
  const auto again = _stage.Container().Create<DealsMenuNotificationModel>();
  again->Initialize();
  EXPECT_EQ(countReports(), 1u);
  EXPECT_FALSE(Store().ContainsKey("DealsMenu::BannerOfferIds"));
}

TEST_F(DealsMenuModelsTest, OpensTheMenuOnceAfterEachStartIfNothingIsInTheWay) {
  using enum app::UIState;
  _stage.Flags->Enabled = {"deals_menu_autoopen"};
  _stage.Flags->Numbers[{"deals_menu_autoopen", "autoclose_time"}] = 7;
  _stage.StartModels();
  auto& menu = _stage.Container().Get<DealsMenuModel>();
  std::vector<int> opened;
  menu.TriggerDealsMenuOpen += [&](int secondsToClose) { opened.push_back(secondsToClose); };
  _stage.Deliver("a");
  // One second more than the delay of 15, so that readiness is not what stops the next try.
  _stage.Wait(16);
  EXPECT_FALSE(menu.TryShowDealsMenu()) << "a single offer has no menu";
  _stage.Deliver("b");

  const std::pair<app::UIState, const char*> obstacles[] = {
      {ShowingInvisibleInputBlocker, "blocked"}, {BottomBarExpanded, "another menu"}, {PopupLayer, "a popup"}};
  // One obstacle at a time, so that a refusal has a single cause. Refused tries do not use up the
  // chance, or the success further down could not happen.
  for (const auto& [state, what] : obstacles) {
    _stage.UiState().UpdateState(state, true);
    EXPECT_FALSE(menu.TryShowDealsMenu()) << what;
    _stage.UiState().UpdateState(state, false);
  }
  _stage.Flags->Enabled.clear();
  EXPECT_FALSE(menu.TryShowDealsMenu());
  _stage.Flags->Enabled = {"deals_menu_autoopen"};
  EXPECT_TRUE(menu.TryShowDealsMenu());
  EXPECT_FALSE(menu.TryShowDealsMenu());

  // The first round lets the menu open by itself, and in the second the player opens it after the
  // delay is over.
  for (const bool isOpenedByPlayer : {false, true}) {
    _stage.ResetModels();
    for (const char* each : {"a", "b"}) _stage.Deliver(each);
    // 14 seconds fall short of the delay, and 2 more make 16.
    _stage.Wait(14);
    EXPECT_FALSE(menu.TryShowDealsMenu()) << "too early";
    _stage.Wait(2);
    if (isOpenedByPlayer) {
      menu.OnDealsMenuStateChanged(true);
      menu.OnDealsMenuStateChanged(false);
    }
    EXPECT_EQ(menu.TryShowDealsMenu(), !isOpenedByPlayer);
  }
  // Three starts but two openings: the last start was used up by the player. The value is the
  // flag's autoclose_time.
  EXPECT_THAT(opened, ElementsAre(7, 7));
}

}  // namespace
}  // namespace qs::offers
