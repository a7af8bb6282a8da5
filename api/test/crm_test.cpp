/*
 * Checks how the records of a CRM offer are chosen by type, stored and read again, and how the CRM
 * requests lay out their form fields. Delivery methods, targets and end locations are three
 * families with separate rules for an unknown type. KindOf shows the record and type that a JSON
 * text yields, and ExpectToKeepEveryKind walks a whole type enum, so a new member is tested
 * without editing the test.
 */
#include <gtest/gtest.h>

#include "api/crm/client.h"
#include "api/runtime/printer.h"
#include "api/runtime/writer.h"
#include "api/shared/records.h"
#include "api/test/scripted_client.h"

namespace qs::api::crm {
namespace {

// Returns the record that the object reads as and its type, or "fails".
template <class Base>
std::string KindOf(const std::string& json) {
  // Only a JsonException counts as "fails"; another exception ends the test, as it would mean a
  // different fault.
  try {
    const auto read = Read<Base>(json);
    // The record name comes from the object actually created, not from Base. Print gives a type
    // without a name as its number, hence "CrmDeliveryMethod 0" for an object without a type.
    return std::string(read->GetRecordType().Name) + ' ' + Print(read->Type);
  } catch (const JsonException&) {
    return "fails";
  }
}

TEST(CrmContracts, TreatUnknownKindsByTheirFamily) {
  // Each text is read as all three families. A missing or null type gives the base record
  // everywhere, but for the unknown type "new" only the delivery method falls back, and the other
  // two fail.
  const struct {
    const char* Type;
    const char* Method;
    const char* Target;
    const char* EndLocation;
  } cases[] = {
      {R"({})", "CrmDeliveryMethod 0", "CrmTarget BlankCrmTarget", "CrmEndLocation 0"},
      {R"({"type": null})", "CrmDeliveryMethod 0", "CrmTarget BlankCrmTarget", "CrmEndLocation 0"},
      {R"({"type": "new"})", "CrmDeliveryMethod Unknown", "fails", "fails"},
      // These have no type of their own, or share one record.
      {R"({"type": "client_popup"})", "CrmClientPopupDeliveryMethod Unknown", "fails", "fails"},
      {R"({"type": "image_promotion_code"})", "CrmImagePopupDeliveryMethod ImagePromotionCode", "fails", "fails"},
      {R"({"type": "none"})", "CrmDeliveryMethod Unknown", "fails", "CrmEndLocation None"},
      {R"({"type": "game"})", "CrmDeliveryMethod Unknown", "CrmGameTarget GameCrmTarget",
       "CrmGameEndLocation GameEndLocation"},
      {R"({"type": "game_end_location"})", "CrmDeliveryMethod Unknown", "fails", "CrmGameEndLocation GameEndLocation"},
  };
  for (const auto& each : cases) {
    EXPECT_EQ(KindOf<CrmDeliveryMethod>(each.Type), each.Method) << each.Type;
    EXPECT_EQ(KindOf<CrmTarget>(each.Type), each.Target) << each.Type;
    EXPECT_EQ(KindOf<CrmEndLocation>(each.Type), each.EndLocation) << each.Type;
  }
  // Only an unknown target makes the offer unreadable.
  EXPECT_TRUE(Read<Crm>(R"({"delivery_method": {"type": "new", "target": {"type": "url"}}})")->DeliveryMethod->Target);
  // The delivery method itself is known here; the exception from its nested target passes up
  // through the whole offer.
  EXPECT_THROW(Read<Crm>(R"({"delivery_method": {"type": "image_popup", "target": {"type": "new"}}})"), JsonException);
}

// Every known type needs a record of its own, and a stored CRM must come back as the same one.
template <class Base>
void ExpectToKeepEveryKind(std::string_view withoutRecord) {
  const std::string base(RecordTypeOf<Base>().Name);
  for (const EnumMember& each : EnumTypeOf<decltype(Base::Type)>().Members) {
    // The caller names the one wire text that is not expected to have a record of its own.
    if (each.WireText == withoutRecord) continue;
    const auto read = Read<Base>(R"({"type": ")" + std::string(each.WireText) + R"("})");
    // Falling back to the base record would pass unnoticed otherwise, since reading alone does not
    // throw in every family.
    EXPECT_NE(read->GetRecordType().Name, base) << each.WireText;
    // Storing leaves out members that have their default value, so the comparison below also
    // proves that reading restores them.
    const std::string stored = Write(read, Defaults::Omit);
    // The printed texts are compared because they cover the record's name as well as its members.
    EXPECT_EQ(Read<Base>(stored, {.KnownTextsOnly = true})->ToString(), read->ToString()) << stored;
  }
}

TEST(CrmContracts, KeepEveryKindInStoredFiles) {
  ExpectToKeepEveryKind<CrmDeliveryMethod>("unknown");
  ExpectToKeepEveryKind<CrmTarget>("");
  ExpectToKeepEveryKind<CrmEndLocation>("none");
}

TEST(CrmContracts, TellAbsentFromEmptyWhereItMatters) {
  // Null and absent must read alike. Zero must not: it is kept as a value of its own, as the check
  // of `never` shows.
  const auto empty = Read<Crm>("{}");
  EXPECT_EQ(Read<Crm>(R"({"expiry_in": null, "expiry_in_per_user": null, "delivery_method": null})")->ToString(),
            empty->ToString());
  EXPECT_FALSE(empty->ExpiryIn || empty->ExpiryInPerUser || empty->DeliveryMethod);
  const auto never = Read<Crm>(R"({"expiry_in": 0, "expiry_in_per_user": 0})");
  EXPECT_TRUE(never->ExpiryIn == 0 && never->ExpiryInPerUser == 0);

  const auto secondImageOf = [](const char* tile) {
    // The pointer that Read returns dies with this statement, so the lambda returns a copy of the
    // member and not a reference.
    return dynamic_cast<const CrmImageTileDeliveryMethod&>(*Read<CrmDeliveryMethod>(tile)).SecondaryUrl;
  };
  EXPECT_EQ(secondImageOf(R"({"type": "image_tile"})"), std::nullopt);
  // An empty address is a value, distinct from the absent one above.
  EXPECT_EQ(secondImageOf(R"({"type": "image_tile", "secondary_url": ""})"), "");

  const auto awardOf = [](const char* multiple) {
    return dynamic_cast<const CrmMultipleTarget&>(*Read<CrmTarget>(multiple)).TargetToAward;
  };
  // An unknown instruction reads as absent, although an unknown type of the target itself would
  // throw.
  EXPECT_EQ(awardOf(R"({"type": "multiple", "target_to_award": "new"})"), std::nullopt);
  EXPECT_EQ(awardOf(R"({"type": "multiple", "target_to_award": "user_choice"})"), AwardInstruction::UserChoice);
}

TEST(CrmRequests, SendTheirFieldsInOrder) {
  const auto http = std::make_shared<ScriptedClient>();
  const std::shared_ptr<ICrmApi> api = Make<CrmApi>(http, std::make_shared<Configuration>());

  // The data argument is JSON already and must arrive in the form unchanged, without being quoted
  // again.
  Spawn(api->LogCrmAction("clicked", "offer-7", R"({"phone":"1"})", "t"));
  EXPECT_EQ(http->Sent->Url, "http://host/api/crm/log");
  EXPECT_EQ(
      http->Sent->FormParameters(),
      (NameValues{{"event_type", "clicked"}, {"offer_id", "offer-7"}, {"data", R"({"phone":"1"})"}, {"token", "t"}}));
  EXPECT_EQ(http->Sent->QueryParameters(), (NameValues{{"api_token", "secret"}}));
  // Empty data and an empty token are left out of the form, so only two fields remain.
  Spawn(api->LogCrmAction("closed", "offer-7", "", ""));
  EXPECT_EQ(http->Sent->FormParameters(), (NameValues{{"event_type", "closed"}, {"offer_id", "offer-7"}}));

  http->Answer = R"({"crm": {"offer_id": "offer-8"}})";
  // Each map entry becomes a field payload[key], in the order given, so b comes before a. The
  // entry "none" is dropped because its text is empty.
  const auto answer = api->SendDeeplinkMobilePayload({{"b", "1"}, {"none", ""}, {"a", "2"}}, "-3");
  // The request can be inspected before Result is taken, as the call sends it right away.
  EXPECT_EQ(http->Sent->Url, "http://host/api/mobile_payload");
  EXPECT_EQ(http->Sent->FormParameters(), (NameValues{{"payload[b]", "1"}, {"payload[a]", "2"}, {"utcOffset", "-3"}}));
  EXPECT_EQ(answer.Result()->Crm->OfferId, "offer-8");
  EXPECT_FALSE(answer.Result()->User);
}

}  // namespace
}  // namespace qs::api::crm
