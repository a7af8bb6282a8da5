/*
 * Exercises the JSON reader on a set of example records: conversion of values, defaults,
 * enumerations, the choice of a record type and the errors for text that does not fit. The tests
 * call Read directly or through two helpers, one that wraps a single member and one that returns
 * the error message. Two records are filled by the ReadByHand functions defined first, which the
 * last test reaches through Read.
 */
#include "api/runtime/reader.h"

#include <gtest/gtest.h>

#include "api/example/records.h"
#include "api/neighbour/records.h"

namespace qs::api {

using namespace example;
using neighbour::Size;

namespace example {

// A backend that sends rewards in two shapes: whole, or flat with the amount under another name.
void ReadByHand(const Json& json, TradeResult& result) {
  result.AlbumId = json["album_id"].Or(0);
  for (const Json& each : json["rewarded"].Items()) {
    // The normal read comes first, and its exception is the sign that the entry has the other
    // shape. In the last test the source "angry" makes it fail.
    try {
      result.Rewarded.push_back(FromJson<Rewarded>(each));
    } catch (const JsonException&) {
      // Only the id and the quantity are carried over, the latter from inside item; other members
      // keep their defaults. For the entry with item quantity 3 the result is Quantity 3.
      Rewarded rebuilt;
      rebuilt.UncollectedRewardId = each["uncollected_reward_id"].Or(std::int64_t{0});
      rebuilt.Quantity = each["item"]["quantity"].Or(0);
      result.Rewarded.push_back(std::make_shared<const Rewarded>(std::move(rebuilt)));
    }
  }
}

// An object without a "wins" list is itself a single win.
void ReadByHand(const Json& json, ReelReward& reward) {
  reward.Id = json["id"].Or(0);
  // A missing "wins" and one of another kind both take the second branch. There the win reads the
  // same object as the reward, so {"id": 1, "type": "single", "value": 9} gives one single win
  // with value 9.
  reward.Wins = json["wins"].IsArray() ? *FromJson<std::vector<std::shared_ptr<IWin>>>(json["wins"])
                                       : std::vector{FromJson<Win>(json)};
}

// Only the id is written; the wins do not come back.
Json WriteByHand(const ReelReward& reward) { return JsonObject{{"id", reward.Id}}; }

}  // namespace example

namespace {

// An empty result means that the text was read without a JsonException, so comparing with "" for
// inequality checks that reading failed. Other exceptions pass through.
template <class T>
std::string ErrorOf(std::string_view json, ReadOptions options = {}) {
  try {
    Read<T>(json, options);
  } catch (const JsonException& failure) {
    return failure.Message();
  }
  return "";
}

// The value is pasted in as raw JSON, so a text must bring its own quotes: "42" with quotes and 42
// without are different cases.
std::shared_ptr<IEverything> ReadOne(const std::string& member, const std::string& value) {
  return Read<Everything>("{\"" + member + "\":" + value + "}");
}

TEST(Reader, ReadsEveryKindOfMember) {
  // The last member matches no field and is skipped with everything nested in it.
  const auto read = Read<Everything>(R"({
    "text": "a", "api_token": "t", "maybe_text": "", "flag": true, "maybe_flag": false, "count": -7, "maybe_count": 0,
    "amount": 9007199254740993, "maybe_amount": "12", "ratio": 0.5, "share": "1e3", "price": 1.50,
    "at": 1700000000, "maybe_at": "2023-11-14T22:13:20Z", "size": "small", "maybe_size": ">=", "sizes": ["LARGE", 1],
    "mood": "bad", "provider": 5, "badge": {"id": 3, "badge": {"id": 4}}, "badges": [{"id": 5}, null, {"id": 6}],
    "coins": 8, "numbers": [1, 2], "maybe_texts": [], "denominations": [[1, "x"], []], "topups": {"b": 2, "a": 1},
    "states": {"12": "good", "-3": "bad"}, "anything": {"k": [123456789012345678901234567890]}, "version": "v",
    "everything": {"count": 1}, "nobody_knows": {"deep": [1, {"text": "no"}]}})");

  EXPECT_EQ(read->Text, "a");
  EXPECT_EQ(read->MaybeText, "");
  EXPECT_TRUE(read->Flag);
  EXPECT_EQ(read->MaybeFlag, false);
  EXPECT_EQ(read->Count, -7);
  EXPECT_EQ(read->MaybeCount, 0);
  // This is 2 to the power of 53 plus 1, which a double cannot hold, so the digits must not pass
  // through one.
  EXPECT_EQ(read->Amount, 9007199254740993);
  EXPECT_EQ(read->MaybeAmount, 12);
  EXPECT_EQ(read->Ratio, 0.5f);
  EXPECT_EQ(read->Share, 1000);
  EXPECT_EQ(read->Price.ToString(), "1.50");
  EXPECT_EQ(read->At, DateTime(2023, 11, 14, 22, 13, 20));
  EXPECT_EQ(read->MaybeAt, read->At);
  EXPECT_EQ(read->Size, Size::Small);
  EXPECT_EQ(read->MaybeSize, Size::AtLeast);
  // LARGE matches regardless of case, and the number 1 stands for Small.
  EXPECT_EQ(read->Sizes, (std::vector{Size::Large, Size::Small}));
  EXPECT_EQ(read->Mood, Mood::Bad);
  EXPECT_EQ(read->Provider, Provider::Amazon);
  EXPECT_EQ(read->Badge->VarBadge->Id, 4);
  // The null entry leaves no element. ASSERT ends the test on a wrong size, before the index below
  // could run past the end.
  ASSERT_EQ(read->Badges.size(), 2u);
  EXPECT_EQ(read->Badges[1]->Id, 6);
  EXPECT_EQ(read->Numbers, (std::vector{1, 2}));
  EXPECT_TRUE(read->MaybeTexts && read->MaybeTexts->empty());
  EXPECT_EQ(read->Denominations[0][1].Or(""), "x");
  // The pairs keep the order of the JSON, where b comes before a.
  EXPECT_EQ(read->Topups.front().first, "b");
  EXPECT_EQ(read->States.at(-3), Mood::Bad);
  // The number is far too large for 64 bits, yet its digits survive as they were written.
  EXPECT_EQ(read->Anything["k"][0].NumberDigits(), "123456789012345678901234567890");
  EXPECT_EQ(read->VarVersion, "v");
  EXPECT_EQ(read->VarEverything->Count, 1);
}

TEST(Reader, LeavesAbsentAndNullMembersAtTheirDefaults) {
  // The record read from an empty object serves as the reference, so the defaults need not be
  // listed here.
  const std::string defaults = Read<Everything>("{}")->ToString();
  for (const char* name : {"text", "flag", "count", "maybe_count", "amount", "at", "price", "mood", "size", "badge",
                           "badges", "topups", "anything"}) {
    EXPECT_EQ(ReadOne(name, "null")->ToString(), defaults) << name;
  }
  EXPECT_EQ(Read<Everything>("null"), nullptr);
}

TEST(Reader, MatchesNamesExactlyOrElseIgnoringCase) {
  EXPECT_EQ(Read<Everything>(R"({"COUNT": 1})")->Count, 1);
  // Both spellings refer to the same member. The check is that reading goes on to the numbers
  // after them.
  EXPECT_EQ(Read<Everything>(R"({"count": 1, "Count": 2, "numbers": [3]})")->Numbers.size(), 1u);
  EXPECT_EQ(Read<Everything>(R"({"coun": 1, "counts": 1, "\u0063ount": 5})")->Count, 5);
}

TEST(Reader, TakesLongNumbersInManyForms) {
  // JSON numbers and quoted texts follow different rules. A number with a fraction is rounded,
  // with halves going to the even neighbour (12.5 to 12, 13.5 to 14), while a text is cut toward
  // zero (-12.9 to -12). Integers above the maximum are held at it. Texts may also have spaces, a
  // plus sign and thousands separators.
  const struct {
    const char* Json;
    std::int64_t Value;
  } cases[] = {
      {"9223372036854775808", std::numeric_limits<std::int64_t>::max()},
      {"99999999999999999999999999", std::numeric_limits<std::int64_t>::max()},
      {"-9223372036854775808", std::numeric_limits<std::int64_t>::min()},
      {"12.5", 12},
      {"13.5", 14},
      {"-1e3", -1000},
      {R"("12.9")", 12},
      {R"("-12.9")", -12},
      {R"(" +1,234 ")", 1234},
      {R"(".5")", 0},
  };
  for (const auto& each : cases) EXPECT_EQ(ReadOne("amount", each.Json)->Amount, each.Value) << each.Json;

  // The upper limit is lenient only for plain digits outside quotes: the same value in quotes, a
  // value below the minimum and 1e30 all throw. An exponent is refused in a text, though -1e3 is
  // fine as a number.
  for (const char* bad : {R"("9223372036854775808")", "-9223372036854775809", "1e30", R"("")", R"(".")", R"("1e3")"}) {
    EXPECT_THROW(ReadOne("amount", bad), JsonException) << bad;
  }
  EXPECT_EQ(ErrorOf<Everything>(R"({"amount": true})"),
            "Unexpected token or value when parsing long: True of type bool.");
  EXPECT_EQ(ErrorOf<Everything>(R"({"amount": "x"})"), "Unexpected token or value when parsing long: x of type text.");
}

TEST(Reader, TakesDatesAsSecondsOrText) {
  const DateTime moment(2023, 11, 14, 22, 13, 20);
  for (const char* json : {"1700000000", R"("1700000000")", R"("2023-11-14T22:13:20Z")"}) {
    EXPECT_EQ(ReadOne("at", json)->At, moment) << json;
  }
  // A text member keeps a date as it is; conversion depends on the member's type, not on how the
  // text looks.
  EXPECT_EQ(ReadOne("text", R"("2023-11-14T22:13:20Z")")->Text, "2023-11-14T22:13:20Z");
  // Seconds must be whole and not negative, in quotes or out. 99999999999999 seconds would lie
  // more than three million years ahead.
  for (const char* bad : {"-1", R"("-1")", "1.5", "99999999999999", R"("soon")", "true", R"("")"}) {
    EXPECT_THROW(ReadOne("at", bad), JsonException) << bad;
  }
}

TEST(Reader, FallsBackWhereAnEnumerationDoesNotKnowAText) {
  EXPECT_EQ(ReadOne("size", R"("huge")")->Size, Size::Unknown);
  EXPECT_EQ(ReadOne("size", R"("Small")")->Size, Size::Small);
  EXPECT_EQ(ReadOne("size", R"("atleast")")->Size, Size::AtLeast);
  // Numbers are taken without a check against the named values, so 42 becomes a Size that has no
  // name.
  EXPECT_EQ(ReadOne("size", "42")->Size, static_cast<Size>(42));
  EXPECT_EQ(ReadOne("size", R"("42")")->Size, static_cast<Size>(42));
  // Names separated by commas are combined bit by bit: 1 | 2 gives 3.
  EXPECT_EQ(ReadOne("size", R"("small, LARGE")")->Size, static_cast<Size>(1 | 2));
  // An optional member becomes unset where the plain one above becomes Unknown.
  EXPECT_EQ(ReadOne("maybe_size", R"("huge")")->MaybeSize, std::nullopt);
  EXPECT_EQ(ReadOne("maybe_size", "{}")->MaybeSize, std::nullopt);
  // Mood has no such fallback, so a text it does not know is an error.
  EXPECT_THROW(ReadOne("mood", R"("")"), JsonException);
  EXPECT_EQ(ReadOne("sizes", R"(["huge", "small"])")->Sizes, (std::vector{Size::Unknown, Size::Small}));
  EXPECT_EQ(ReadOne("mood", "null")->Mood, Mood());

  // Columns count from 1. The closing quote of "angry" is at column 16, so this error points just
  // after the value.
  EXPECT_EQ(ErrorOf<Everything>(R"({"mood": "angry"})"), "Expected a Mood for mood at line 1, column 17.");
  // KnownTextsOnly turns both fallbacks, Unknown and unset, into errors.
  EXPECT_NE(ErrorOf<Everything>(R"({"size": "huge"})", {.KnownTextsOnly = true}), "");
  EXPECT_NE(ErrorOf<Everything>(R"({"maybe_size": "huge"})", {.KnownTextsOnly = true}), "");
}

TEST(Reader, RefusesTheWholeTextOnAnyOtherMismatch) {
  // Among the less obvious rows, 3000000000 does not fit a 32-bit count, 1 is not accepted as a
  // flag, and a quoted 1 does not stand for a list of numbers.
  const struct {
    const char* Member;
    const char* Value;
  } cases[] = {{"count", "{}"},          {"count", "1.5"},         {"count", "3000000000"}, {"count", R"("x")"},
               {"text", "{}"},           {"text", "true"},         {"flag", "1"},           {"numbers", R"("1")"},
               {"numbers", "[true]"},    {"badge", "[]"},          {"badges", "{}"},        {"ratio", R"("nan")"},
               {"ratio", "1e400"},       {"share", R"("1,5")"},    {"price", R"("x")"},     {"topups", "[]"},
               {"states", R"({"x":1})"}, {"badge", R"({"id":{}})"}};
  for (const auto& each : cases) EXPECT_THROW(ReadOne(each.Member, each.Value), JsonException) << each.Member;
  // The message gives the path through the nested records, and the column is that of the opening
  // bracket, where the value starts.
  EXPECT_EQ(ErrorOf<Everything>(R"({"badge": {"badge": {"id": []}}})"),
            "Expected a number, found an array for badge.badge.id at line 1, column 28.");
  EXPECT_THROW(Read<Everything>("{} {}"), JsonException);
  // A number is accepted for a text member and keeps its digits.
  EXPECT_EQ(ReadOne("text", "12345678901234567890")->Text, "12345678901234567890");
}

TEST(Reader, ChoosesTheRecordOfAFamilyByItsDiscriminator) {
  // The type may stand anywhere in the object, as in the second win, where it comes last.
  const auto wins = Read<Wins>(R"({"wins": [
    {"type": "single", "value": 1}, {"value": 2, "tier": 3, "game_id": 4, "type": "sap"}, {"type": "InGame"},
    {"type": "Single", "value": 5}, {"type": null}, {}], "in_game": {"type": "fixed", "tier": 6}})");
  const auto& list = wins->VarWins;
  EXPECT_TRUE(dynamic_cast<ISingleWin*>(list[0].get()));
  const auto* fixed = dynamic_cast<IFixedWin*>(list[1].get());
  ASSERT_TRUE(fixed);
  // One sum checks three members: 2 + 3 + 4.
  EXPECT_EQ(fixed->Value + fixed->Tier + fixed->GameId, 9);
  EXPECT_EQ(fixed->Type, "sap");
  EXPECT_TRUE(dynamic_cast<IInGameWin*>(list[2].get()));
  // The discriminator's value is compared with its case, so "Single" is as unknown as null or no
  // type at all, and each gives the base record. Its name, however, may differ in case, as TYPE
  // does below.
  for (int i : {3, 4, 5}) EXPECT_EQ(list[i]->GetRecordType().Name, "Win") << i;
  // Only the declared type's own discriminator table is used.
  EXPECT_TRUE(dynamic_cast<IFixedWin*>(wins->InGame.get()));
  EXPECT_EQ(Read<InGameWin>(R"({"type": "sap"})")->GetRecordType().Name, "InGameWin");
  EXPECT_TRUE(std::dynamic_pointer_cast<const UpsaleOffer>(Read<Product>(R"({"id": "a", "TYPE": "upsale_offer"})")));
}

TEST(Reader, ChoosesAPayloadByTheRecordsType) {
  // The payload comes before the type that decides how to read it, so the order of members must
  // not matter.
  const auto coins = std::dynamic_pointer_cast<const TypedAward<LongValue>>(
      Read<Award>(R"({"award_data": {"amount": 500}, "source": "shop", "type": "coins"})"));
  ASSERT_TRUE(coins);
  EXPECT_EQ(coins->Data->Amount, 500);
  EXPECT_EQ(coins->Source, "shop");
  // Once the payload has been read into Data, the raw member stays null.
  EXPECT_TRUE(coins->AwardData.IsNull());
  EXPECT_TRUE(std::dynamic_pointer_cast<const TypedAward<neighbour::Badge>>(
      Read<Award>(R"({"type": "badge", "award_data": {}})")));
  const auto empty =
      std::dynamic_pointer_cast<const TypedAward<LongValue>>(Read<Award>(R"({"type": "gems", "award_data": null})"));
  // A null payload gives a typed record with empty Data, whereas a payload that is missing
  // altogether is an error, as the last check shows.
  EXPECT_TRUE(empty && !empty->Data);

  // Here the payload's members are in the same object as the record's own.
  const auto recurring = std::dynamic_pointer_cast<const TypedRecurringReward<Win>>(
      Read<RecurringReward>(R"({"type": "win", "amount": 3, "value": 4})"));
  ASSERT_TRUE(recurring);
  EXPECT_EQ(recurring->Amount + recurring->Data->Value, 7);

  // Unlike the wins, awards have no base record to fall back on: an unknown, differently cased or
  // missing type throws.
  EXPECT_EQ(ErrorOf<Award>(R"({"type": "Coins", "award_data": {}})"), "Unknown discriminator value: Coins");
  EXPECT_EQ(ErrorOf<Award>("{}"), "Unknown discriminator value: ");
  EXPECT_NE(ErrorOf<Award>(R"({"type": "coins"})"), "");
}

TEST(Reader, InsistsOnRequiredMembersAndKeepsTheRest) {
  // isPaused must be present but may be null; config must be present and not null. The name 2x
  // belongs to IsDoubled, which leaves b, the empty name and a as the three additional properties.
  const auto strict = Read<Strict>(R"({"isPaused": null, "config": {}, "b": [1], "2x": true, "": 2, "a": "x"})");
  EXPECT_TRUE(strict->IsDoubled);
  EXPECT_EQ(strict->AdditionalProperties.size(), 3u);
  EXPECT_EQ(strict->AdditionalProperties.at("b").ToString(), "[1]");
  EXPECT_EQ(ErrorOf<Strict>(R"({"isPaused": true, "config": null})"),
            "config is a required property for Strict and cannot be null");
  // The object ends at column 14, and the missing member is reported just after it.
  EXPECT_EQ(ErrorOf<Strict>(R"({"config": {}})"), "Missing isPaused at line 1, column 15.");
  EXPECT_NE(ErrorOf<Strict>("{}"), "");
}

TEST(Reader, LeavesToRecordsWhatTheyReadThemselves) {
  const auto trade = Read<TradeResult>(R"({"album_id": 7, "rewarded": [
    {"uncollected_reward_id": 5000000000, "source": "good", "quantity": 2},
    {"uncollected_reward_id": 5000000001, "source": "angry", "item": {"quantity": 3}}]})");
  // An entry with an unknown source would normally be lost from a list, so a size of 2 shows that
  // ReadByHand rebuilt it.
  ASSERT_EQ(trade->Rewarded.size(), 2u);
  EXPECT_EQ(trade->Rewarded[0]->Quantity, 2);
  EXPECT_EQ(trade->Rewarded[1]->UncollectedRewardId, 5000000001);
  EXPECT_EQ(trade->Rewarded[1]->Quantity, 3);

  // With a list present, its entries are the wins, and the reward's own members are not read as
  // one.
  EXPECT_EQ(Read<ReelReward>(R"({"id": 1, "wins": [{}, {"type": "single"}]})")->Wins.size(), 2u);
  const auto itself = Read<ReelReward>(R"({"id": 1, "type": "single", "value": 9})");
  EXPECT_TRUE(std::dynamic_pointer_cast<ISingleWin>(itself->Wins.at(0)));
  EXPECT_EQ(itself->Wins[0]->Value, 9);
}

}  // namespace
}  // namespace qs::api
