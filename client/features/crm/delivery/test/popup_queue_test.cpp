/*
 * Checks the queue that shows popups one after the other: their order, its limit, delays, expiry,
 * loading and what is logged. A test fills the queue through the router or with Add, and closes
 * the popup on the screen to get the next one after a pause of one second. An offer can leave the
 * queue unseen, by waiting too long, by failing to load, or by being pushed out or cleared, and
 * the tests check that the ones behind it still get their turn.
 */
#include <gmock/gmock.h>

#include "client/features/crm/delivery/test/crm_delivery_test.h"

namespace qs::crm {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PopupQueueTest : public CrmDeliveryTest {
 protected:
  // Closes the popup that is shown, and returns the next one after the pause.
  std::vector<std::string> CloseAndTakeNext() {
    // The Take at the end of a former call has emptied the listener, so the popup on the screen is
    // remembered in _shown. The first call, and one after an empty result, finds it in Items,
    // where at(0) throws if nothing is shown.
    const auto shown = _shown ? _shown : _listener->Items.at(0);
    Take();
    shown->Closed(CrmAction::Primary);
    // The next popup must not come before the pause is over.
    EXPECT_THAT(Take(), IsEmpty());
    _time->Advance(1);
    // Read before Take, which empties Items.
    _shown = _listener->Items.empty() ? nullptr : _listener->Items.at(0);
    return Take();
  }

 private:
  std::shared_ptr<ICrmItem> _shown;
};

TEST_F(PopupQueueTest, ShowsOneAtATimeInTheOrderOfTheirImportance) {
  StartWithPopups();
  // Comes at once despite its 9, since nothing is on the screen yet. Importance orders just those
  // that wait.
  Push("first", "image_popup", R"("priority": 9)");
  Push("low", "image_popup", R"("priority": 5)");
  Push("high", "image_popup", R"("priority": 1)");
  Push("high, but later", "dynamic_crm", R"("priority": 1)");
  // The id is already waiting, so this copy is dropped, and its better priority doesn't move the
  // first one.
  Push("high", "image_popup", R"("priority": 0)");  // is in the queue already
  // Goes ahead of priority 1 although its own is 7, because it is added as a promoted one.
  _service->Add(Crm("promoted", "image_popup", R"("priority": 7)"), true, true);
  _time->Advance(60);
  ASSERT_EQ(_listener->Items.size(), 1u);
  EXPECT_EQ(_listener->Items[0]->OfferId(), "first");
  for (const char* next : {"promoted", "high", "high, but later", "low"}) {
    EXPECT_THAT(CloseAndTakeNext(), ElementsAre(next));
  }
  EXPECT_THAT(CloseAndTakeNext(), IsEmpty());
}

TEST_F(PopupQueueTest, WaitsForTheDelayOfAPopupWithoutHoldingBackOthers) {
  StartWithPopups();
  // Even a promoted popup leaves the screen to others until its delay is over.
  _service->Add(Crm("in 30 s", "image_popup", R"("delivery_delay": 30)"), true, true);
  EXPECT_THAT(Take(), IsEmpty());
  Push("now", "image_popup");
  ASSERT_EQ(_listener->Items.size(), 1u);
  EXPECT_EQ(_listener->Items[0]->OfferId(), "now");
  EXPECT_THAT(CloseAndTakeNext(), IsEmpty());
  // One second has passed in CloseAndTakeNext, so this reaches 29 and the next step exactly 30.
  _time->Advance(28);
  EXPECT_THAT(Take(), IsEmpty());
  _time->Advance(1);
  EXPECT_THAT(Take(), ElementsAre("in 30 s"));
}

TEST_F(PopupQueueTest, KeepsTheMostImportantOnesWhenItIsFull) {
  StartWithPopups(2);
  Push("shown", "image_popup", R"("priority": 9)");
  _time->Advance(301);  // on the screen, a popup doesn't expire
  Push("b", "image_popup", R"("priority": 3)");
  Push("c", "image_popup", R"("priority": 4)");
  // Two places, counting the popup on the screen: "b" leaves 3 and 9, "c" pushes out the 9, and
  // "a" pushes out the 4. "c" vanishes without a record in the log.
  Push("a", "image_popup", R"("priority": 2)");
  // "shown" has lost its place too, but the next one still waits for its end.
  EXPECT_THAT(CloseAndTakeNext(), ElementsAre("a"));
  EXPECT_THAT(CloseAndTakeNext(), ElementsAre("b"));
  EXPECT_THAT(CloseAndTakeNext(), IsEmpty());
  EXPECT_THAT(_api->Actions, ElementsAre("closed shown t", "closed a t", "closed b t"));
}

TEST_F(PopupQueueTest, ExpiresPopupsThatHaveWaitedTooLong) {
  StartWithPopups();
  Push("shown", "image_popup");
  Push("waiting", "image_popup");
  _time->Advance(301);
  Push("new", "image_popup");
  EXPECT_THAT(CloseAndTakeNext(), ElementsAre("new"));
  // The expiry stands after the closing although the time was up before it: the queue notices it
  // when it looks for the next popup.
  EXPECT_THAT(_api->Actions, ElementsAre("closed shown t", "expired waiting t"));
}

TEST_F(PopupQueueTest, CountsTheTimeOfAPopupFromItsShowing) {
  for (const char* expiry : {"expiry_in", "expiry_in_per_user"}) {
    SCOPED_TRACE(expiry);
    StartProgram();
    StartWithPopups();
    Push("popup", "dynamic_crm", '"' + std::string(expiry) + R"(": 60, "delivery_delay": 90)");
    // Unlike a tile, a popup has its full 60 seconds after the delay of 90. It is still there at
    // 149 and ends at 150.
    _time->Advance(90 + 59);
    EXPECT_THAT(_api->Actions, IsEmpty());
    _time->Advance(1);
    EXPECT_THAT(_api->TakeActions(), ElementsAre("expired popup"));
  }
}

TEST_F(PopupQueueTest, GivesUpWhatCannotBeLoadedAndShowsTheNext) {
  StartWithPopups();
  Listen(CrmDeliveryKind::DisplayInterstitialAd);
  // One of its two images is missing, which is enough to give up the whole popup.
  Push("broken", "image_popup", {}, R"("portrait_url": "missing")");
  Push("ad", "display_interstitial_ad");
  Push("good", "image_popup", {}, R"("portrait_url": "portrait")");
  // A popup that is given up costs a pause as well: "broken" fails at 0 and the ad at 1, so "good"
  // comes at 2.
  _time->Advance(1);
  EXPECT_THAT(Take(), IsEmpty());
  _time->Advance(1);
  ASSERT_EQ(_listener->Items.size(), 1u);
  const auto good = _listener->Items[0];
  EXPECT_EQ(good->OfferId(), "good");
  // The images come in a fixed order, first the one of "url" and then the portrait one. The test
  // downloader returns each URL as the bytes of its file.
  EXPECT_THAT(*good->Assets(), ElementsAre(CrmAssets::value_type{'p', 'i', 'c', 't', 'u', 'r', 'e'},
                                           CrmAssets::value_type{'p', 'o', 'r', 't', 'r', 'a', 'i', 't'}));
  // Failed loading is told to the analytics and not to the backend.
  EXPECT_THAT(_api->Actions, IsEmpty());
  std::vector<std::string> events;
  for (const auto& each : _analytics->Events) {
    EXPECT_EQ(each.ItemType, "offer_id");
    if (each.ItemId == "broken") events.push_back(each.ActionType);
  }
  EXPECT_THAT(events,
              ElementsAre("crm_received", "crm_img_download_started", "crm_img_download_failed", "crm_failed_to_load"));

  _downloader->IsHeld = true;
  Push("slow", "image_popup");
  EXPECT_THAT(CloseAndTakeNext(), IsEmpty());
  // The time to wait runs on while the image loads, so the popup is over when its download ends.
  _time->Advance(301);
  _downloader->Finish();
  EXPECT_THAT(Take(), IsEmpty());
}

TEST_F(PopupQueueTest, KeepsWhatHasLoadedWhileItWasOff) {
  StartWithPopups();
  _downloader->IsHeld = true;
  Push("popup", "image_popup");
  _service->SetIsEnabled(false);
  _downloader->Finish();
  Push("other", "dynamic_crm");
  EXPECT_THAT(Take(), IsEmpty());
  _service->SetIsEnabled(true);
  EXPECT_THAT(Take(), ElementsAre("popup"));
  // The image fetched while the service was off is kept and not loaded again.
  EXPECT_THAT(_downloader->Urls, ElementsAre("picture"));
}

TEST_F(PopupQueueTest, ForgetsWhatWaitsOrLoadsWhenItIsCleared) {
  StartWithPopups();
  _downloader->IsHeld = true;
  Push("loading", "image_popup");
  Push("waiting", "image_popup");
  _service->ClearQueue();
  Push("new", "dynamic_crm");
  // The download that started before the clearing still ends, but its popup must not come back.
  _downloader->Finish();
  _time->Advance(600);
  EXPECT_THAT(Take(), ElementsAre("new"));
}

TEST_F(PopupQueueTest, KeepsWhatThePlayerHasTappedWhenItIsCleared) {
  StartWithPopups();
  _downloader->IsHeld = true;
  // Added with both flags set, as for an offer the player asked for. ClearQueue spares these,
  // whether they load or wait.
  _service->Add(Crm("loading", "image_popup"), true, true);
  _service->Add(Crm("waiting", "dynamic_crm"), true, true);
  _service->ClearQueue();
  _downloader->Finish();
  EXPECT_THAT(Take(), ElementsAre("loading"));
  // "loading" is still on the screen and was never closed. Clearing forgets that, so "waiting" can
  // come without a closing and without a pause.
  _service->ClearQueue();
  _service->SetIsEnabled(true);  // as in the next visit to the lobby
  EXPECT_THAT(Take(), ElementsAre("waiting"));
}

TEST_F(PopupQueueTest, LetsAListenerCloseAddAndSwitchOffAtOnce) {
  StartWithPopups();
  // Closes, adds and switches off while the service is still inside the call that shows "a". The
  // queue has to be in a consistent state before it calls a listener.
  const auto closer = [&](const std::shared_ptr<ICrmItem>& item) {
    if (item->OfferId() != "a") return;
    item->Closed(CrmAction::Primary);
    Push("c", "dynamic_crm");
    _service->SetIsEnabled(false);
  };
  _service->Subscribe(CrmDeliveryKind::Dynamic, {CrmTargetKind::Blank}, closer);
  _service->SetIsEnabled(false);
  Push("a", "dynamic_crm");
  Push("b", "dynamic_crm");
  _service->SetIsEnabled(true);
  // The switch made by the listener wins over the outer call that was turning the service on.
  EXPECT_FALSE(_service->IsEnabled());
  _time->Advance(5);
  EXPECT_THAT(Take(), ElementsAre("a"));
  _service->SetIsEnabled(true);
  EXPECT_THAT(Take(), ElementsAre("b"));
}

TEST_F(PopupQueueTest, LogsWhatThePlayerDoesOnce) {
  StartWithPopups();
  Push("popup", "dynamic_crm");
  const auto popup = _listener->Items.at(0);
  int granted = 0;
  _router->Subscribe<api::shared::IPlayer>([&](const std::shared_ptr<api::shared::IPlayer>&) { ++granted; });
  EXPECT_EQ(popup->Shown(CrmAction::Primary)->State(), PromiseState::Fulfilled);
  // For a popup the two kinds of showing share one record, so the second fails, unlike with
  // banners and tiles.
  EXPECT_EQ(popup->Shown(CrmAction::Secondary)->State(), PromiseState::Failed);
  _api->LogAnswer = R"({"user": {"balance": 5}})";
  EXPECT_EQ(popup->Clicked({{"option", "2"}}, CrmAction::Primary)->State(), PromiseState::Fulfilled);
  EXPECT_EQ(popup->Clicked({}, CrmAction::Primary)->State(), PromiseState::Failed);
  // A click ends the popup, so closing it afterwards is refused and not logged.
  EXPECT_EQ(popup->Closed(CrmAction::Primary)->State(), PromiseState::Failed);
  EXPECT_THAT(_api->TakeActions(), ElementsAre("shown popup t", R"(clicked popup {"option":"2"} t)"));
  // The answer to the click contained a user, which is published on the router once.
  EXPECT_EQ(granted, 1);

  // Shown like others, but added without reporting: its showing and its click leave no record.
  _service->Add(Crm("of the inbox", "dynamic_crm"), false, false);
  _time->Advance(1);
  _listener->Items.at(1)->Shown(CrmAction::Primary);
  _listener->Items.at(1)->Clicked({}, CrmAction::Primary);
  EXPECT_THAT(_api->TakeActions(), IsEmpty());

  // A lost report fails, but the popup is closed all the same.
  Push("lost", "dynamic_crm");
  _time->Advance(1);
  _api->IsOffline = true;
  EXPECT_EQ(_listener->Items.at(2)->Clicked({}, CrmAction::Primary)->State(), PromiseState::Failed);
  Push("next", "dynamic_crm");
  _time->Advance(1);
  // The four are "popup", "of the inbox", "lost" and "next". The last one could not come if the
  // failed report had kept "lost" open.
  EXPECT_EQ(_listener->Items.size(), 4u);
}

TEST_F(PopupQueueTest, ChecksThePhoneNumberThatThePlayerEnters) {
  ASSERT_TRUE(_service->Initialise(30, 1, {}));
  Listen(CrmDeliveryKind::Dynamic, {CrmTargetKind::UserProvidedDetail});
  _router->Publish<api::crm::ICrm>(api::Read<api::crm::Crm>(
      R"({"offer_id": "a", "delivery_method": {"type": "dynamic_crm", "target": {"type": "user_provided_detail"}}})"));
  const auto item = _listener->Items.at(0);
  std::string failure;
  // Fewer digits than needed, letters and an empty text are refused before anything is sent. The
  // message names just the phone, although the email is no address either.
  for (const char* invalid : {"abc", "1234", "", "12 34 56 x"}) {
    item->Clicked({{"phone", invalid}, {"email", "abc"}}, CrmAction::Primary)->Fail([&](std::exception_ptr reason) {
      failure = MessageOf(reason);
    });
    EXPECT_EQ(std::exchange(failure, ""), "Invalid data provided: phone") << invalid;
  }
  EXPECT_THAT(_api->Actions, IsEmpty());
  // The refused tries have not used the item up, so the same one still takes a valid number.
  // Spaces between the digits are allowed.
  EXPECT_EQ(item->Clicked({{"phone", "12 34 56"}}, CrmAction::Primary)->State(), PromiseState::Fulfilled);
}

}  // namespace
}  // namespace qs::crm
