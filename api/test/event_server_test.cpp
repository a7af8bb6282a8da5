/*
 * Checks values whose JSON kind decides their meaning: a number, an object, a list or a text under
 * the same key. Such a value is read into a record with one member per kind, and writing it must
 * give back the form it came from. The reading is strict here, so a kind that does not fit raises
 * a JsonException.
 */
#include <gtest/gtest.h>

#include "api/event_server/records.h"
#include "api/runtime/reader.h"
#include "api/runtime/writer.h"

namespace qs::api::event_server {
namespace {

TEST(EventServer, ReadsAnItemsValueByItsKind) {
  const auto read = [](const std::string& value) {
    return Read<RewardItem>(R"({"quantity": 5, "value": )" + value + "}")->Value;
  };
  // A number fills Integer, an object Booster and a list Elements, while null gives no value at
  // all.
  EXPECT_EQ(read("250")->Integer, 250);
  // Even an empty object counts as a booster, with its seconds at 0.
  EXPECT_EQ(read("{}")->Booster->SecondsToExpire, 0);
  EXPECT_TRUE(read("[]")->Elements->empty());
  EXPECT_EQ(read("null"), nullptr);

  const auto wheel = read(R"([{"type": "no_reward", "value": 30}, {"type": "collectible", "value": {"id": 7}}, {}])");
  EXPECT_EQ(wheel->Elements->at(0)->Type, PriceCurrency::NoReward);
  EXPECT_EQ(wheel->Elements->at(0)->Value->Integer, 30);
  // Inside a list an object is read as a collectible, not as a booster.
  EXPECT_EQ(wheel->Elements->at(1)->Value->Collectible->Id, 7);
  EXPECT_EQ(wheel->Elements->at(2)->Value, nullptr);

  // Numbers in texts, fractions and booleans are refused, and so is an element with an unknown
  // type, a number as its type, or a text or list as its value.
  for (const char* each : {R"("250")", "2.5", "true", R"([{"type": "Coins"}])", R"([{"type": 1}])",
                           R"([{"value": "30"}])", R"([{"value": []}])"}) {
    EXPECT_THROW(read(each), JsonException) << each;
  }
}

TEST(EventServer, WritesAnItemsValueAsItWasRead) {
  for (const char* each : {"250", "[]", R"({"id":7,"name":"Net","internal_name":"net"})"}) {
    const bool isCollectible = each[0] == '{';
    // The object form is a collectible only as an ElementValue; an ItemValue would take it for a
    // booster. The other two forms go through ItemValue.
    EXPECT_EQ(isCollectible ? Write(*Read<ElementValue>(each)) : Write(*Read<ItemValue>(each)), each);
  }
  ItemValue value{.Integer = 3, .Elements = std::vector<std::shared_ptr<const ValueElement>>()};
  // With two members set the integer is written and the list is ignored.
  EXPECT_EQ(Write(value), "3");
  // A value with no member set has no JSON form, so writing throws instead of producing null.
  EXPECT_THROW(Write(ItemValue()), JsonException);
  EXPECT_THROW(Write(ElementValue()), JsonException);
}

TEST(EventServer, TellsNumbersFromTextsInAnAction) {
  // Text is kept for every action, and Number is added when the text is numeric. A leading blank
  // is lost: " 7" gives the text "7" and the number 7.
  const struct {
    const char* Wire;
    const char* Text;
    std::optional<std::int64_t> Number;
  } cases[] = {
      {R"("Hammer")", "Hammer", {}}, {R"("12")", "12", 12}, {"12", "12", 12}, {R"(" 7")", "7", 7}, {R"("")", "", {}}};
  for (const auto& each : cases) {
    const auto reward = Read<ActionReward>(std::string(R"({"action": )") + each.Wire + "}");
    EXPECT_EQ(reward->Action->Text, each.Text);
    EXPECT_EQ(reward->Action->Number, each.Number) << each.Wire;
    // An action is written as a text even if it was read as a number, so 12 comes back in quotes.
    EXPECT_EQ(Write(*reward->Action), Json(each.Text).ToString());
  }
  EXPECT_EQ(Read<ActionReward>(R"({"action": null})")->Action, nullptr);
}

// The moles of a stage are made from its parameters, one after the other.
TEST(EventServer, KeepsTheOrderOfAStagesParameters) {
  const auto stage = Read<Collection>(R"({"custom_params": {"Zarnel": 2, "Coins_1": "10", "Helmet": ""}})");
  std::string params;
  // Numbers become texts, 2 to "2", and an empty value keeps its entry.
  for (const auto& [name, value] : stage->CustomParams) params += name + "=" + value + " ";
  EXPECT_EQ(params, "Zarnel=2 Coins_1=10 Helmet= ");
}

}  // namespace
}  // namespace qs::api::event_server
