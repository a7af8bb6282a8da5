/*
 * Checks how records become JSON and readable text. By default the writer also spells out unset
 * members, as requests need, while Defaults::Omit leaves most of them out for stored files. Many
 * tests compare whole strings, so member order, digits and spacing all matter.
 */
#include "api/runtime/writer.h"

#include <gtest/gtest.h>

#include "api/example/records.h"
#include "api/neighbour/records.h"
#include "api/runtime/reader.h"

namespace qs::api {

using namespace example;

namespace {

TEST(Writer, WritesEveryMemberOfARequest) {
  LongValue plain{.Unit = "\"x\"\n"};
  EXPECT_EQ(Write(plain), R"({"amount":0,"unit":"\"x\"\n"})");
  EXPECT_EQ(Write(LongValue()), R"({"amount":0,"unit":null})");

  Everything request{.MaybeText = "", .Price = Decimal(2), .At = DateTime(2023, 11, 14), .MaybeTexts = {{""}}};
  // The form depends on the member, not only on its value: ratio, share and price get a fraction
  // even when whole, while count and amount do not. The default size is written as text, but the
  // default mood and provider as 0. An empty maybe_text is a value and stays "", where an unset
  // one would be null.
  EXPECT_EQ(Write(request),
            R"({"text":null,"api_token":null,"maybe_text":"","flag":false,"maybe_flag":null,"count":0,)"
            R"("maybe_count":null,"amount":0,"maybe_amount":null,"ratio":0.0,"share":0.0,"price":2.0,)"
            R"("at":"2023-11-14T00:00:00","maybe_at":null,"size":"unknown","maybe_size":null,"sizes":null,)"
            R"("mood":0,"provider":0,"badge":null,"badges":null,"coins":0,"numbers":null,"maybe_texts":[""],)"
            R"("denominations":null,"topups":null,"states":null,"anything":null,"version":null,"everything":null})");
}

TEST(Writer, OmitsDefaultsInStoredFiles) {
  EXPECT_EQ(Write(Everything(), Defaults::Omit), "{}");
  // A zero in an optional member is a value and is kept, whereas the plain count of 0 is left out
  // as a default.
  EXPECT_EQ(Write(Everything{.MaybeCount = 0}, Defaults::Omit), R"({"maybe_count":0})");
  // Strict writes config and 2x even in this mode, so omission also depends on the record.
  // Additional properties come last in the order they were given, b before a, and keep their
  // nulls.
  EXPECT_EQ(Write(Strict{.IsPaused = true, .AdditionalProperties = {{"b", 1}, {"a", nullptr}}}),
            R"({"isPaused":true,"config":null,"2x":false,"b":1,"a":null})");
}

TEST(Writer, WritesWhatReadsBackAsTheSame) {
  // These values expose lossy conversions: 9007199254740993 is 2^53 + 1, which a double cannot
  // hold, and 1.50 must keep its trailing zero. In sizes, 77 has to come back as a number beside
  // the text >=.
  const char* everything = R"({"text":"ü","maybe_text":"","count":-7,"maybe_count":0,"amount":9007199254740993,)"
                           R"("ratio":0.1,"share":1e+300,"price":1.50,"at":"2023-11-14T22:13:20Z",)"
                           R"("size":"LARGE","maybe_size":"unknown","sizes":[">=",77],"mood":"bad","provider":5,)"
                           R"("badges":[{"id":5},{}],"maybe_texts":[],"denominations":[[1,null],[]],)"
                           R"("topups":{"b":2,"a":0},"states":{"-3":"good"},"anything":[{"x":1.0}]})";
  EXPECT_EQ(Write(*Read<Everything>(everything), Defaults::Omit), everything);

  const char* wins = R"({"wins":[{"type":"sap","value":1,"game_id":2,"tier":3},{"type":"other"}]})";
  EXPECT_EQ(Write(*Read<Wins>(wins), Defaults::Omit), wins);

  // A discriminator that no member holds is written only to stored JSON.
  const char* offer = R"({"type":"upsale_offer","id":"a","multiplier":2.0})";
  EXPECT_EQ(Write(Read<Product>(offer), Defaults::Omit), offer);
  EXPECT_EQ(Write(Read<Product>(offer)), R"({"id":"a","multiplier":2.0})");

  // The null award_data in the second text must come back even though defaults are omitted.
  for (const char* award :
       {R"({"type":"coins","award_data":{"amount":5},"source":"shop"})", R"({"type":"coins","award_data":null})"}) {
    EXPECT_EQ(Write(Read<Award>(award), Defaults::Omit), award);
  }
  const char* recurring = R"({"type":"win","amount":3,"value":4})";
  EXPECT_EQ(Write(Read<RecurringReward>(recurring), Defaults::Omit), recurring);
  EXPECT_EQ(Write(*Read<ReelReward>(R"({"id":1})")), R"({"id":1})");
  EXPECT_EQ(Write(std::vector{1, 2}), "[1,2]");
}

TEST(Printer, ShowsRecordsLineByLine) {
  // Printed text differs from JSON: a zero Ratio is 0 instead of 0.0, and unset members leave
  // nothing after the colon.
  EXPECT_EQ(Read<Everything>("{}")->ToString(),
            "class Everything {\n  Text: \n  ApiToken: \n  MaybeText: \n  Flag: False\n  MaybeFlag: \n  Count: 0\n"
            "  MaybeCount: \n  Amount: 0\n  MaybeAmount: \n  Ratio: 0\n  Share: 0\n  Price: 0\n"
            "  At: 01/01/0001 00:00:00\n  MaybeAt: \n  Size: Unknown\n  MaybeSize: \n  Sizes: \n  Mood: 0\n"
            "  Provider: Unknown\n  Badge: \n  Badges: \n  Coins: 0\n  Numbers: \n  MaybeTexts: \n"
            "  Denominations: \n  Topups: \n  States: \n  Anything: \n  VarVersion: \n  VarEverything: \n}\n");

  Everything full{.ApiToken = "hunter2",
                  .Flag = true,
                  .Ratio = 0.5,
                  .MaybeSize = neighbour::Size::AtLeast,
                  .Badge = std::make_shared<neighbour::Badge>(neighbour::Badge{.Id = 3}),
                  .Numbers = {1}};
  const std::string text = full.ToString();
  // Searches the whole text, so the key may not show up under any other member either.
  EXPECT_EQ(text.find("hunter2"), std::string::npos);
  // A nested record brings its own closing newline, hence the blank line before Badges. Numbers
  // shows only that it is a list, not the 1 inside.
  for (const char* line : {"  ApiToken: ***\n", "  Flag: True\n", "  Ratio: 0.5\n", "  MaybeSize: AtLeast\n",
                           "  Badge: class Badge {\n  Id: 3\n  VarBadge: \n}\n\n  Badges: \n", "  Numbers: List\n"}) {
    EXPECT_NE(text.find(line), std::string::npos) << line;
  }
}

TEST(Printer, NestsTheBlocksOfTheBases) {
  const std::shared_ptr<IWin> win = Read<Win>(R"({"type": "fixed", "value": 5, "game_id": 6, "tier": 7})");
  // Each base is a block inside the derived one, so the innermost Win comes first and Tier last.
  // The line after a block holds that level's indent and is not quite empty.
  EXPECT_EQ(win->ToString(),
            "class FixedWin {\n"
            "  class InGameWin {\n"
            "    class Win {\n"
            "      Type: fixed\n"
            "      Value: 5\n"
            "    }\n"
            "    \n"
            "    GameId: 6\n"
            "  }\n"
            "  \n"
            "  Tier: 7\n"
            "}\n");
  EXPECT_EQ(Read<Award>(R"({"type": "coins", "award_data": {"amount": 5}})")->ToString(),
            "class Award {\n  Type: coins\n  AwardData: \n  Source: \n}\n");
}

TEST(Records, StandBehindAnInterfaceWhereOthersDoToo) {
  // Forwards the name but answers 0 seconds itself, so the same item gives 0 through the wrapper
  // and 5 directly.
  struct Frozen final : IItem {
    const std::string& GetName() const override { return Inner->GetName(); }
    std::optional<int> GetSecondsLeft() const override { return 0; }
    std::shared_ptr<IItem> Inner;
  };
  const auto frozen = std::make_shared<Frozen>();
  frozen->Inner = std::make_shared<Item>(*Read<Item>(R"({"name": "x", "seconds_left": 5})"));
  const std::vector<std::shared_ptr<IItem>> items = {frozen, frozen->Inner};
  EXPECT_EQ(items[0]->GetName(), "x");
  EXPECT_EQ(items[0]->GetSecondsLeft(), 0);
  EXPECT_EQ(items[1]->GetSecondsLeft(), 5);
}

}  // namespace
}  // namespace qs::api
