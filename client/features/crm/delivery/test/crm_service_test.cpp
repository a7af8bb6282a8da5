/*
 * Checks the service as a whole: its settings, the choice of listeners, the answers to mobile
 * payloads, and the change of the player. Offers come in through the router or within the answer
 * to a payload, and the tests follow them to the listeners or to the point where they must vanish.
 * A payload's answer has to wait for the player's data after a restart, so those tests depend on
 * the order of the restart, the player record and the init data.
 */
#include <gmock/gmock.h>

#include "api/init/records.h"
#include "client/features/crm/delivery/test/crm_delivery_test.h"
#include "client/features/crm/mobile_payload_service.h"

namespace qs::crm {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class CrmServiceTest : public CrmDeliveryTest {};

TEST_F(CrmServiceTest, RefusesWrongSettingsUntilGoodOnesCome) {
  EXPECT_FALSE(_service->Initialise(0, -1, {}));
  EXPECT_FALSE(_service->Initialise(30, -1, {}));
  // The first call has two wrong values but reports just the limit, as the check stops at the
  // first one it finds.
  EXPECT_THAT(_errors, ElementsAre("Crm queue limit should be greater than zero.",
                                   "Crm queue interval time should not be less than zero."));
  Push("lost", "dynamic_crm");
  Listen(CrmDeliveryKind::Dynamic);  // lost as well
  _service->SetIsEnabled(true);
  _service->ClearQueue();
  EXPECT_FALSE(_service->IsEnabled());
  // With 600 seconds to wait, "a" is still there after the Advance below. The default would have
  // ended it.
  EXPECT_TRUE(_service->Initialise(1, 0, 600));
  // A limit of 0 would be refused in a first call. Here the settings are already fixed, so the
  // call succeeds and changes nothing.
  EXPECT_TRUE(_service->Initialise(0, 0, {}));  // only the first one counts
  Push("a", "dynamic_crm");
  _time->Advance(600);
  EXPECT_THAT(Take(), IsEmpty());
  Listen(CrmDeliveryKind::Dynamic);
  EXPECT_THAT(Take(), ElementsAre("a"));
}

TEST_F(CrmServiceTest, CallsTheListenersOfExactlyTheKindsOfACrm) {
  ASSERT_TRUE(_service->Initialise(30, 0, {}));
  std::string calls;
  // Makes a listener that notes its name and closes the offer. Listener "1" throws at "bad" before
  // it can close it.
  const auto note = [&](std::string name) {
    return ICrmService::Listener([&calls, name](const std::shared_ptr<ICrmItem>& item) {
      calls += name;
      if (item->OfferId() == "bad" && name == "1") throw Exception("offer");
      item->Closed(CrmAction::Primary);
    });
  };
  // Kept in a variable, because Unsubscribe needs the same listener that was subscribed.
  const auto second = note("2");
  _service->Subscribe(CrmDeliveryKind::Dynamic, {CrmTargetKind::Other, CrmTargetKind::Catalog}, note("-"));
  _service->Subscribe(CrmDeliveryKind::Dynamic, {CrmTargetKind::Blank}, note("1"));
  _service->Subscribe(CrmDeliveryKind::Dynamic, {CrmTargetKind::Blank}, second);
  Push("good", "dynamic_crm");
  EXPECT_EQ(calls, "12");
  // Even a pause of 0 seconds needs this call, since alarms ring just within Advance.
  _time->Advance(0);
  Push("bad", "dynamic_crm");
  // "good" gave "12": the second listener is called although the first has closed the offer. "bad"
  // adds one "1", because the exception keeps it from listener "2" and goes to InvocationError.
  EXPECT_EQ(calls, "121");
  EXPECT_THAT(_errors, ElementsAre("offer"));
  _service->Unsubscribe(CrmDeliveryKind::Dynamic, {CrmTargetKind::Blank}, second);

  // None of these three reaches a listener: the first is over on arrival, the second has a kind
  // without a listener, and the third has no delivery method.
  Push("expired", "dynamic_crm", R"("expiry_in": -1)");
  Push("page", "iframe_popup");
  _router->Publish<api::crm::ICrm>(api::Read<api::crm::Crm>(R"({"offer_id": "empty"})"));
  _time->Advance(5);
  EXPECT_EQ(calls, "121");
}

TEST_F(CrmServiceTest, PutsTheOfferThatAnswersAPayloadFirst) {
  StartWithPopups();
  Push("shown", "dynamic_crm");
  Push("pushed", "dynamic_crm");
  // A smaller number means more important, so 9 alone would not put this offer in front. It
  // overtakes "pushed" because it answers a payload.
  _api->PayloadAnswer = R"({"user": {"balance": 5}, "crm": {"offer_id": "of the link", "priority": 9,
      "delivery_method": {"type": "dynamic_crm", "target": {"type": "blank"}}}})";
  auto& payloads = _container->Get<IMobilePayloadService>();
  payloads.SendMobilePayload({{"campaign", "winter"}}).Result();
  _listener->Items.at(0)->Closed(CrmAction::Primary);
  _time->Advance(1);
  EXPECT_THAT(Take(), ElementsAre("shown", "of the link"));

  _api->PayloadAnswer = "{}";
  // Half hours are cut towards zero: 5.5 becomes "5" and -3.5 becomes "-3", not "-4". The "0" in
  // front is from the first payload.
  for (const double hours : {5.5, -3.5, -5.0}) {
    _time->UtcOffset = TimeSpan::FromHours(hours);
    payloads.SendMobilePayload({}).Result();
  }
  EXPECT_THAT(_api->UtcOffsets, ElementsAre("0", "5", "-3", "-5"));
}

TEST_F(CrmServiceTest, TakesTheAnswerToAPayloadAlsoAfterARestartOfTheSamePlayer) {
  StartWithPopups();
  _api->PayloadAnswer = R"({"crm": {"offer_id": "of the link",
      "delivery_method": {"type": "dynamic_crm", "target": {"type": "blank"}}}})";
  // Sends a payload as player "1", restarts before its answer comes, and continues as the given
  // player. The answer is held until the player's record and the init data are there, and then
  // reaches just the player who asked.
  const auto restartInto = [&](const char* gameAccountId) {
    BecomePlayer("1");
    _api->IsHeld = true;
    const Task<> sending = _container->Get<IMobilePayloadService>().SendMobilePayload({});
    _restarts->Restart();
    _api->Finish();
    _stage.Wait(1);
    EXPECT_THAT(Take(), IsEmpty()) << "the player is not known yet";
    BecomePlayer(gameAccountId);
    _router->Publish<api::init::IInitData>(std::make_shared<api::init::InitData>());
    _stage.Wait(1);
    EXPECT_TRUE(sending.IsDone());
    return Take();
  };
  // The sending ends in this case as well; its offer is dropped without an error.
  EXPECT_THAT(restartInto("2"), IsEmpty());
  EXPECT_THAT(restartInto("1"), ElementsAre("of the link"));
}

TEST_F(CrmServiceTest, LeavesNothingOfTheFormerPlayer) {
  BecomePlayer("1");
  StartWithPopups();
  Listen(CrmDeliveryKind::BannerDynamic);
  // The five offers are in different states when the player changes: on the screen, queued behind
  // it, on display, delayed, and waiting for a listener.
  Push("shown", "dynamic_crm", R"("expiry_in": 100)");
  Push("waiting", "dynamic_crm");
  Push("banner", "banner_dynamic_crm", R"("expiry_in_per_user": 3600)");
  Push("later", "banner_dynamic_crm", R"("delivery_delay": 60)");
  Push("without listener", "image_tile");
  const auto shown = _listener->Items.at(0), banner = _listener->Items.at(1);
  EXPECT_THAT(Take(), ElementsAre("shown", "banner"));
  banner->Shown(CrmAction::Primary);
  EXPECT_THAT(_api->TakeActions(), ElementsAre("banner_shown banner t"));

  BecomePlayer("2");
  Listen(CrmDeliveryKind::ImageTile);
  // Passes the ends at 100 and 3600 seconds and the delay of 60, none of which may call a listener
  // or log anything for the new player.
  _time->Advance(7200);
  EXPECT_EQ(shown->Closed(CrmAction::Primary)->State(), PromiseState::Failed);
  banner->Clicked({}, CrmAction::Secondary);
  EXPECT_THAT(Take(), IsEmpty());
  EXPECT_THAT(_removed->Take(), IsEmpty());
  EXPECT_THAT(_api->Actions, IsEmpty());

  // The listeners stay, and an offer of the same id is new for this player.
  Push("banner", "banner_dynamic_crm", R"("expiry_in_per_user": 3600)");
  Push("popup", "dynamic_crm");
  // The popup arrives although the former player's one was never closed with success, so the old
  // popup doesn't block the queue. The banner has its full hour again.
  ASSERT_EQ(_listener->Items.size(), 2u);
  EXPECT_EQ(_listener->Items[0]->TimeLeft(), TimeSpan::FromHours(1));
}

}  // namespace
}  // namespace qs::crm
