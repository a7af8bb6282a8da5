/*
 * Tests how the sandbox backend delivers CRM messages and inbox items, and what it pays when a
 * click on them is reported. Requests go through Asked, which also gives access to the backend
 * behind it. The usual path is to listen on a channel, announce a push from a file, report a click
 * and compare the player's balance with the one before. Answers and pushes are held to the API
 * descriptions, and CRMs are also read with the client's own reader, since that one is more
 * lenient.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <functional>
#include <map>

#include "api/crm/records.h"
#include "api/inbox/records.h"
#include "api/runtime/reader.h"
#include "engine/testing/stage.h"
#include "engine/testing/test_clock.h"
#include "sandbox/backend/crm.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/asked.h"
#include "sandbox/test/descriptions.h"

namespace qs::sandbox {
namespace {

using api::crm::CrmDeliveryType;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

using Balances = std::map<std::string, std::int64_t>;

// Built on the first call and then shared by the tests here, because the constructor parses all
// the YAML files in api/.
const Descriptions& Described() {
  static const Descriptions descriptions;
  return descriptions;
}

// Copies an object without one of its direct members; members further down keep that name. Pushes
// carry the name of their event beside the described members, and the strict check would report it
// as unknown.
Json Without(const Json& json, const std::string& member) {
  JsonObject rest;
  for (const auto& [name, each] : json.Members()) {
    if (name != member) rest[name] = each;
  }
  return rest;
}

// Expects that the backend serves every picture that the JSON names.
void ExpectPictures(Asked& backend, const Json& json) {
  for (const auto& each : json.Members()) ExpectPictures(backend, each.second);
  for (const Json& each : json.Items()) ExpectPictures(backend, each);
  // Values that are not text become empty here and match no host. From a URL on the backend's own
  // host only the rest is requested, such as /a.png; pictures on other hosts are not asked for.
  const std::string url = json.Or("");
  const std::string host = backend->Host();
  if (url.starts_with(host)) EXPECT_EQ(backend.Send("GET", url.substr(host.size())).Status, 200) << url;
}

void ExpectReadable(Asked& backend, const Json& crm) {
  EXPECT_THAT(Described().Check("crm.yaml#/components/schemas/Crm", crm), IsEmpty());
  ExpectPictures(backend, crm);
  const auto record = api::Read<api::crm::Crm>(crm.ToString());
  // Guards the lines below against a null method. It leaves only this helper, so the calling test
  // goes on.
  ASSERT_TRUE(record->DeliveryMethod);
  EXPECT_NE(record->DeliveryMethod->Type, CrmDeliveryType::Unknown);
  // Compares two truths, so it fails both when a removal has a target and when any other type
  // lacks one.
  EXPECT_EQ(record->DeliveryMethod->Target == nullptr,
            record->DeliveryMethod->Type == CrmDeliveryType::RemoveTileImage);
}

TEST(SandboxCrms, AreReadByTheClient) {
  Asked backend;
  int pushes = 0;
  for (const auto& each : std::filesystem::directory_iterator("sandbox/backend/pushes")) {
    const std::string name = each.path().filename();
    if (!name.starts_with("crm_")) continue;
    SCOPED_TRACE(name);
    ExpectReadable(backend, Without(backend->File("pushes/" + name), "event"));
    ++pushes;
  }
  // Without this the test would pass if no file matched the prefix and the loop checked nothing.
  EXPECT_GT(pushes, 0);

  EXPECT_THAT(backend.AnswerTo("/mobile_payload").Members(), IsEmpty());
  // The body is form-encoded: %5B and %5D are brackets, so this sends payload[offer_id]=7. The
  // number comes back as the text "7".
  const Json answer = Json::Parse(backend.Post("/mobile_payload", "payload%5Boffer_id%5D=7&utcOffset=1").Body);
  EXPECT_THAT(Described().CheckAnswer("/mobile_payload", answer), IsEmpty());
  EXPECT_EQ(api::Read<api::crm::CrmMobilePayloadSentData>(answer.ToString())->Crm->OfferId, "7");
  ExpectReadable(backend, answer["crm"]);
}

TEST(SandboxCrms, PayAClickOnceHoweverOftenItIsReported) {
  // File is the push to announce, Click the body of the report, Paid the expected gain and Orbs
  // the number of rewards left to show. A currency that is not listed must not change. The last
  // two cases report a closed message and an offer that was not sent, and neither pays.
  const struct {
    const char* File;
    const char* Click;
    Balances Paid;
    std::size_t Orbs = 0;
  } cases[] = {
      {"crm_welcome", "event_type=clicked&offer_id=welcome", {{"coins", 250'000}}},
      {"crm_rewards",
       "event_type=clicked&offer_id=rewards",
       {{"coins", 100'000}, {"gems", 20}, {"zarnel", 300}, {"diamonds", 15}},
       1},
      {"crm_choice",
       R"(event_type=clicked&offer_id=choice&data={"argument_type":"target_id","argument_change":"2"})",
       {{"gems", 20}}},
      {"crm_product", "event_type=clicked&offer_id=product", {}},
      {"crm_tile_gift", "event_type=tile_clicked&offer_id=tile_gift", {{"coins", 50'000}}},
      {"crm_welcome", "event_type=closed&offer_id=welcome", {}},
      {"crm_welcome", "event_type=clicked&offer_id=unknown", {}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Click);
    // A fresh backend for each case keeps the payments and reports of one case out of the next.
    Asked backend;
    // Listening starts before the announcement. Messages announced while nobody listens come only
    // after /init, as the lobby test below shows.
    backend.Listen(PushChannel::kPlayer);
    Balances expected;
    // Works out all four final balances in advance, so that a payment in the wrong currency is
    // noticed too. For crm_welcome, coins must end 250,000 higher and the other three unchanged.
    for (const char* currency : {"coins", "gems", "zarnel", "diamonds"}) {
      const auto paid = each.Paid.find(currency);
      expected[currency] = backend->GetPlayer().Balance(currency) + (paid == each.Paid.end() ? 0 : paid->second);
    }
    backend->Announce(backend->File(std::string("pushes/") + each.File + ".json"));
    // The second report must be answered like the first, but pay nothing.
    for (int reports = 0; reports < 2; ++reports) {
      const ScriptedAnswer answer = backend.Post("/crm/log", each.Click);
      EXPECT_THAT(Described().CheckAnswer("/crm/log", Json::Parse(answer.Body)), IsEmpty());
      EXPECT_TRUE(api::Read<api::crm::CrmActionLoggedData>(answer.Body)->User);
    }
    for (const auto& [currency, balance] : expected) {
      EXPECT_EQ(backend->GetPlayer().Balance(currency), balance) << currency;
    }
    // Taken after both reports, so a reward that was queued twice would show up as two.
    EXPECT_THAT(backend->Get<Rewards>().Take("crm"), SizeIs(each.Orbs));
  }
}

// What counts is the sending, not the offer's name: two sendings with one click each pay 2 x
// 250,000. Together with the test above, this pins down when a repeated click pays.
TEST(SandboxCrms, PayAgainWhenTheyAreSentAgain) {
  Asked backend;
  backend.Listen(PushChannel::kPlayer);
  const std::int64_t before = backend->GetPlayer().Balance("coins");
  for (int sent = 0; sent < 2; ++sent) {
    backend->Announce(backend->File("pushes/crm_welcome.json"));
    backend.Post("/crm/log", "event_type=clicked&offer_id=welcome");
  }
  EXPECT_EQ(backend->GetPlayer().Balance("coins") - before, 500'000);
  EXPECT_THAT(backend->Get<Crms>().ReportsOn("welcome"), ElementsAre("clicked", "clicked"));
}

// A tap on this tile only opens a popup.
TEST(SandboxCrms, PayInThePopupOfATile) {
  Asked backend;
  backend.Listen(PushChannel::kPlayer);
  const std::int64_t before = backend->GetPlayer().Balance("coins");
  const Json second = Json::Parse(R"({"delivery_method": {"secondary_url": ""}})");
  // In the table above the same file pays 50,000 for the tap on the tile. With a secondary_url
  // merged in, the tap pays nothing and the later click in the popup pays.
  backend->Announce(Merged(backend->File("pushes/crm_tile_gift.json"), second));
  backend.Post("/crm/log", "event_type=tile_clicked&offer_id=tile_gift");
  EXPECT_EQ(backend->GetPlayer().Balance("coins"), before);
  backend.Post("/crm/log", "event_type=clicked&offer_id=tile_gift");
  EXPECT_EQ(backend->GetPlayer().Balance("coins") - before, 50'000);
}

TEST(SandboxCrms, WaitInTheLobbyForAClientThatIsStartedAnew) {
  // Declared before the backend and so destroyed after it, which keeps the clock in place for as
  // long as the backend lives.
  Stage stage;
  Asked backend;
  // Sends the request, listens, lets the backend take a step and returns the minutes that each
  // pushed offer has left. The division drops seconds, and an offer without an expiry gets 0.
  const auto offersFor = [&](const char* request) {
    backend.Post(request);
    const auto pushed = backend.Listen(PushChannel::kPlayer);
    backend->Step(1);
    std::map<std::string, int> minutes;
    for (const std::string& each : *pushed) {
      const Json crm = Json::Parse(each)["data"]["data"];
      minutes[crm["offer_id"].Or("")] = crm["expiry_in"].Or(0) / 60;
    }
    return minutes;
  };
  for (const char* each : {"welcome", "tile_gift", "banner_catalog", "banner_product", "banner_variable"}) {
    backend->Announce(backend->File(std::string("pushes/crm_") + each + ".json"));
  }
  EXPECT_THAT(offersFor("/init"), SizeIs(5));
  // StopListening is not called between these two requests. That makes the second one a restart of
  // a running client, unlike the calls further down, which follow StopListening and get the
  // waiting messages again.
  EXPECT_THAT(offersFor("/init"), ElementsAre(testing::Pair("welcome", 0)))
      << "the client restarts by itself, and keeps all but the popups";
  backend.Post("/crm/log", "event_type=closed&offer_id=welcome");

  // Of the five offers, welcome was closed above and this one is withdrawn. Nothing is done to
  // banner_catalog, so it has to drop out through the 40 minutes that pass next.
  backend->Get<Crms>().Withdraw("banner_product");
  stage.Clock().Advance(TimeSpan::FromMinutes(40));
  backend.StopListening();
  // The variable banner starts with 24 hours, so after 40 minutes it has 23 hours and 20 minutes,
  // or 1400 minutes. An hour later it has 1340.
  const std::map<std::string, int> left{{"banner_variable", 23 * 60 + 20}, {"tile_gift", 0}};
  EXPECT_EQ(offersFor("/init"), left);
  backend.Post("/crm/log", "event_type=tile_clicked&offer_id=tile_gift");
  // Neither of these two may turn up in the last list, nor may tile_gift after the tap just
  // reported.
  for (const char* each : {"tile", "tile_removed"}) {
    backend->Announce(backend->File(std::string("pushes/crm_") + each + ".json"));
  }
  stage.Clock().Advance(TimeSpan::FromMinutes(60));
  backend.StopListening();
  EXPECT_THAT(offersFor("/init"), ElementsAre(testing::Pair("banner_variable", 22 * 60 + 20)));
}

class SandboxInbox : public testing::Test {
 protected:
  static constexpr const char* kInbox = "/inbox/external/v1/inbox";

  // Sends a request with a bearer token, checks its status and its form, and returns the JSON. The
  // path is appended to kInbox and may carry a query. A misfit fails the test but does not end it.
  Json Send(const std::string& method, const std::string& path, const std::string& schema) {
    const ScriptedAnswer answer = _backend.SendWithBearer(method, kInbox + path);
    EXPECT_EQ(answer.Status, 200) << method << ' ' << path;
    const Json json = Json::Parse(answer.Body);
    EXPECT_THAT(Described().Check("inbox.yaml#/components/schemas/" + schema, json), IsEmpty());
    return json;
  }
  std::size_t CountItems() { return Send("GET", "", "InboxContents")["items"].Items().size(); }
  // Needs at least one event, since back() on an empty vector is undefined.
  Json LastEvent() { return Json::Parse(_events->back())["data"]; }

  Stage _stage;  // its clock
  Asked _backend;
  // Members are initialised in the order of their declaration. This one already sends a request
  // through _backend, and _events needs the channel's name, so the order must stay.
  const std::string _channel = Send("GET", "/settings", "InboxSettings")["websocket"]["channel"].As<std::string>();
  const std::shared_ptr<const std::vector<std::string>> _events = _backend.Listen(_channel);
};

TEST_F(SandboxInbox, IsReadByTheClient) {
  // A plain Send brings no bearer token, so the inbox must turn it away.
  EXPECT_EQ(_backend.Send("GET", std::string("/api") + kInbox).Status, 401);
  const auto contents = api::Read<api::inbox::InboxContents>(Send("GET", "", "InboxContents").ToString());
  ASSERT_TRUE(contents->Items);
  EXPECT_FALSE(contents->Items->empty());
  // The data of an inbox item has the form of a CRM, so the same checks apply.
  for (const Json& each : _backend->File("data/inbox.json").Items()) ExpectReadable(_backend, each["data"]);

  const Json push = _backend->File("pushes/inbox_item.json");
  EXPECT_THAT(Described().Check("inbox.yaml#/components/schemas/InboxUpdatePush", Without(push, "event_name")),
              IsEmpty());
  ExpectReadable(_backend, push["data"]["show_item"]["data"]);
}

TEST_F(SandboxInbox, PaysAClickOnceAndConfirmsItOnItsChannel) {
  const std::int64_t before = _backend->GetPlayer().Balance("coins");
  const std::size_t items = CountItems();
  // Both clicks are confirmed with an event, but 40,000 coins are paid once and only one item
  // disappears.
  for (int clicks = 1; clicks <= 2; ++clicks) {
    Send("POST", "/item/1?target_id=1&token=inbox-token", "InboxContentItem");
    // Ends the test if the confirmation has not come, before LastEvent reads the last element.
    ASSERT_THAT(*_events, SizeIs(clicks));
    EXPECT_EQ(LastEvent()["channel"], _channel);
    const Json event = LastEvent()["data"];
    EXPECT_EQ(event["event_name"], "item_processed");
    EXPECT_EQ(event["data"]["remove"], true);
    EXPECT_THAT(
        Described().Check("inbox.yaml#/components/schemas/InboxItemProcessedPush", Without(event, "event_name")),
        IsEmpty());
  }
  EXPECT_EQ(_backend->GetPlayer().Balance("coins") - before, 40'000);
  EXPECT_EQ(CountItems(), items - 1);
}

TEST_F(SandboxInbox, CountsWhatIsUnseenAndDropsWhatHasExpired) {
  const std::size_t items = CountItems();
  const auto overview = [&] { return Send("GET", "/overview", "InboxOverviewStatus"); };
  const Json before = overview();
  // The query is ids[]=1&ids[]=3 once decoded. Both items must be unseen beforehand, or the count
  // would not fall by two.
  EXPECT_THAT(Send("PUT", "/seen?ids%5B%5D=1&ids%5B%5D=3", "MarkAsSeen200Response")["items"].Items(), SizeIs(2));
  EXPECT_EQ(overview()["unseen_item_count"].As<int>(), before["unseen_item_count"].As<int>() - 2);

  // One second past the earliest expiry removes exactly one item. No remaining item may have an
  // expiry, so the overview then gives null.
  _stage.Clock().Advance(TimeSpan::FromSeconds(before["next_item_expires_in"].As<int>() + 1));
  EXPECT_TRUE(overview()["next_item_expires_in"].IsNull());
  EXPECT_EQ(CountItems(), items - 1);

  // The pushed item joins the inbox and makes up for the expired one: items - 1 + 1.
  _backend->Announce(_backend->File("pushes/inbox_item.json"));
  EXPECT_EQ(CountItems(), items);
}

}  // namespace
}  // namespace qs::sandbox
