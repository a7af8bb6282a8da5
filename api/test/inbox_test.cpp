/*
 * Checks how inbox answers and pushes are read from JSON and what requests the inbox calls turn
 * into. Reading goes through Read on literal text; the calls run against a ScriptedClient, and
 * each is compared with the request that the client then holds in Sent.
 */
#include <gtest/gtest.h>

#include "api/crm/records.h"
#include "api/inbox/client.h"
#include "api/test/scripted_client.h"

namespace qs::api::inbox {
namespace {

TEST(InboxContracts, TellAbsentFromEmpty) {
  EXPECT_FALSE(Read<InboxContents>("{}")->Items);
  EXPECT_TRUE(Read<InboxContents>(R"({"items": []})")->Items);

  const auto items = Read<InboxContents>(R"({"items": [{"id": 7}, {"type": "CRM", "seen": false, "expires_in": 0}]})");
  const InboxContentItem& bare = *items->Items->at(0);
  const InboxContentItem& full = *items->Items->at(1);
  // The expression is false only if all three optionals are unset. The next check compares values,
  // because a present false or 0 must not count as absent.
  EXPECT_FALSE(bare.Seen || bare.ExpiresIn || bare.Data);
  EXPECT_TRUE(full.Seen == false && full.ExpiresIn == 0);
}

TEST(InboxContracts, FailOnAnUnknownKindUnlessItIsInTheList) {
  const std::string item = R"({"data": {"delivery_method": {"target": {"type": "new"}}}})";
  // The new target type costs its whole item and null leaves no entry, so of four items 7 and 8
  // remain. The pushes below have no list around the unknown type, so there the read throws.
  EXPECT_EQ(Read<InboxContents>(R"({"items": [{"id": 7}, )" + item + R"(, null, {"id": 8}]})")->Items->size(), 2u);
  EXPECT_THROW(Read<InboxUpdatePush>(R"({"data": {"show_item": {"type": "new"}}})"), JsonException);
  EXPECT_THROW(Read<InboxItemProcessedPush>(R"({"data": {"type": "new", "remove": true}})"), JsonException);
}

TEST(InboxRequests, GoOutWithABearerTokenOnly) {
  const auto http = std::make_shared<ScriptedClient>();
  const auto authenticator = std::make_shared<Authenticator>();
  authenticator->Source.TrySetResult("jwt");
  const std::shared_ptr<IInboxApi> api = Make<InboxApi>(http, std::make_shared<Configuration>(), authenticator);
  const auto sent = [&] {
    EXPECT_EQ(http->Sent->Headers(), (NameValues{{"Authorization", "Bearer jwt"}}));
    std::string line = http->Sent->Method + ' ' + http->Sent->Url;
    for (const auto& [name, value] : http->Sent->QueryParameters().value_or(NameValues()))
      line += ' ' + name + '=' + value;
    return line;
  };

  Spawn(api->ActivateItem(7, 3, "t"));
  EXPECT_EQ(sent(), "POST http://host/api/inbox/external/v1/inbox/item/7 target_id=3 token=t");
  // Target 0 is still sent, but an empty token drops its parameter.
  Spawn(api->ActivateItem(7, 0, ""));
  EXPECT_EQ(sent(), "POST http://host/api/inbox/external/v1/inbox/item/7 target_id=0");
  Spawn(api->MarkAsSeen({12, 7}));
  EXPECT_EQ(sent(), "PUT http://host/api/inbox/external/v1/inbox/seen ids[]=12 ids[]=7");
  Spawn(api->MarkAsSeen({}));
  EXPECT_EQ(sent(), "PUT http://host/api/inbox/external/v1/inbox/seen");
  Spawn(api->RemoveItem(7));
  EXPECT_EQ(sent(), "DELETE http://host/api/inbox/external/v1/inbox/7");
}

}  // namespace
}  // namespace qs::api::inbox
