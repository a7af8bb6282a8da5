/*
 * Takes one CRM from a push message through the download of its picture to a listener, then clicks
 * it and checks what reaches the log. Backend and push server are both scripted. Settings and
 * answers are in place before the client starts, and the listener subscribes before the message is
 * pushed.
 */
#include <gmock/gmock.h>

#include "client/boot/testing/client_stage.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_service.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"

namespace qs::crm {
namespace {

TEST(PushedCrm, ReachesItsListenerWithItsPictureAndIsLogged) {
  app::ClientStage stage;
  stage.Settings["websocket"] = JsonObject{{"url", "push.test"}, {"channel", "mine"}, {"client_channel", "all"}};
  stage.Settings.erase("crm");  // keeps the service from the client's own listeners
  stage.Backend().Answer("GET https://cdn.test/offer.png", {.Body = "png"});
  stage.Backend().Answer("POST /api/crm/log", {.Body = R"({"user": {"balance": 500}})"});
  stage.StartToLobby();

  auto& service = stage.Get<ICrmService>();
  ASSERT_TRUE(service.Initialise(30, 1, {}));
  service.SetIsEnabled(true);
  std::shared_ptr<ICrmItem> item;
  service.Subscribe(CrmDeliveryKind::ImagePopup, {CrmTargetKind::Coins},
                    [&](const std::shared_ptr<ICrmItem>& released) { item = released; });
  stage.PushServer().Push(R"({"event": "#publish", "data": {"channel": "mine", "data": {"event": "show_crm",
      "offer_id": "gift", "delivery_method": {"type": "image_popup", "url": "https://cdn.test/offer.png",
      "target": {"type": "coins", "token": "t"}}}}})");
  stage.WaitUntil([&] { return item != nullptr; });
  // The bytes are the body of the scripted answer for offer.png, so the picture was loaded before
  // the item was released.
  EXPECT_EQ(item->Assets()->at(0), (CrmAssets::value_type{'p', 'n', 'g'}));

  const auto click = item->Clicked({}, CrmAction::Primary);
  stage.WaitUntil([&] { return click->State() != PromiseState::Pending; });
  EXPECT_EQ(click->State(), PromiseState::Fulfilled);
  const auto logged = stage.Backend().Sent("POST /api/crm/log");
  // A single request means that showing the CRM posts nothing here and only the click does. Its
  // body joins the offer_id of the message with the token of the target.
  ASSERT_EQ(logged.size(), 1u);
  EXPECT_EQ(logged[0].Body, "event_type=clicked&offer_id=gift&token=t");
}

}  // namespace
}  // namespace qs::crm
