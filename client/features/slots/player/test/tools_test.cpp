/*
 * Checks the small helpers around the slot players: the event bus, the logger, the JSON
 * translators, input validation, network status and QA's debug tools. The tests are independent of
 * each other, and each one builds the objects it needs. Those that need the bound services open a
 * player stage, the view test opens a plain stage, and the rest create their objects directly.
 * Small local classes stand in for the parts that a provider would supply.
 */
#include <gmock/gmock.h>

#include "client/core/debug/testing/console_commands.h"
#include "client/features/slots/player/input_validation.h"
#include "client/features/slots/player/network_status_provider.h"
#include "client/features/slots/player/payload_translators.h"
#include "client/features/slots/player/slot_game_debug_view.h"
#include "client/features/slots/player/slot_game_logger.h"
#include "client/features/slots/player/test/player_stage.h"
#include "client/features/slots/player/testing/scripted_player.h"
#include "client/features/slots/slot_game_debug_model.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/log_lines.h"

namespace qs::slots {
namespace {

using testing::ElementsAre;
using testing::EndsWith;

TEST(SlotEventBus, ConnectsThePlayersWithTheDataRouter) {
  PlayerStage stage;
  auto& router = stage.Get<network::IDataRouterService>();
  std::vector<std::string> heard;
  // Kept in a variable because Unsubscribe needs the same callback that was subscribed.
  const Callback<network::Routed<int>> player = [&](const auto& value) { heard.push_back(Format("game {0}", *value)); };
  router.Subscribe<int>([&](const auto& value) { heard.push_back(Format("client {0}", *value)); });

  stage.Get<ISubscriber>().Subscribe<int>(player);
  router.Publish<int>(std::make_shared<int>(1));
  stage.Get<IEventBus>().Unsubscribe<int>(player);
  stage.Get<IPublisher>().Publish<int>(std::make_shared<int>(2));
  // Events pass both ways: the router's 1 reaches the game, and the 2 published on the game's side
  // reaches the client. The game no longer hears the 2, since it has unsubscribed.
  EXPECT_THAT(heard, ElementsAre("client 1", "game 1", "client 2"));
}

// Listeners run in the order of their subscription. The second one throws, so the third is skipped
// and count runs once, although it was subscribed twice. Publishing a type without listeners does
// nothing.
TEST(SlotEventBus, ItsOwnBusPassesAListenersErrorToThePublisher) {
  EventBus bus;
  int calls = 0;
  const Callback<network::Routed<int>> count = [&](const auto&) { ++calls; };
  bus.Subscribe<int>(count);
  bus.Subscribe<int>([](const auto&) { throw TimeoutException(); });
  bus.Subscribe<int>(count);
  bus.Publish<float>(std::make_shared<float>());
  EXPECT_THROW(bus.Publish<int>(std::make_shared<int>()), TimeoutException);
  EXPECT_EQ(calls, 1);
}

// A level must rank above the minimum, not just reach it: the minimum is Info by default, so Info
// is dropped and Debug is written. Warning passes too, having the highest number.
TEST(SlotGameLogger, WritesFromDebugUpwardsWhileEnabled) {
  PlayerStage stage;
  auto& logger = stage.Get<SlotGameLogger>();
  for (const bool isEnabled : {true, false}) {
    logger.LoggingEnabled = isEnabled;
    for (const auto level : {LogLevel::Info, LogLevel::Debug, LogLevel::Error, LogLevel::Warning}) {
      // The argument "{2}" must come out unchanged, because arguments are not searched for
      // placeholders.
      logger.LogFormat("Tag", level, "{0} of {1}", 1, "{2}");
    }
  }
  EXPECT_THAT(stage.Platform().Log->Texts(LogKind::Log),
              ElementsAre("[Debug]Tag:1 of {2}", "[Error]Tag:1 of {2}", "[Warning]Tag:1 of {2}"));
  // The message is formatted before the level and the switch are looked at. A wrong placeholder
  // therefore throws even here, where logging is disabled and the level would be dropped.
  EXPECT_THROW(logger.LogFormat("Tag", LogLevel::Info, "{1}", 1), FormatException);
}

TEST(PayloadTranslators, TranslateScalars) {
  using T = SimplePayloadTranslators;
  EXPECT_EQ(T::ToJson(false), "[false]");
  EXPECT_EQ(T::ToJson(-1), "[-1]");
  // This is 2^53 + 1, which a double cannot hold, so the number must be written as an integer.
  EXPECT_EQ(T::ToJson(std::int64_t{9007199254740993}), "[9007199254740993]");
  // The shortest text that gives the same float, not the longer digits it has as a double.
  EXPECT_EQ(T::ToJson(0.1f), "[0.1]");

  // The value is expected in the member "r", as a boolean or as its text.
  for (const char* yes : {R"({"r": true})", R"({"r": "true"})"}) EXPECT_TRUE(T::FromJsonToBool(yes)) << yes;
  // Empty text, null and a missing member count as false, while broken JSON, an array or a value
  // of another kind throws.
  for (const char* no : {"", "null", "{}", R"({"r": false})", R"({"r": "false"})"})
    EXPECT_FALSE(T::FromJsonToBool(no)) << no;
  for (const char* bad : {"{", "[true]", R"({"r": []})"}) EXPECT_THROW(T::FromJsonToBool(bad), JsonException) << bad;
}

// The base classes write the outer brackets or braces, so a derived class supplies just the
// content. The value travels in a std::any: an empty one reaches the writer as a null pointer, and
// one that holds another type throws.
TEST(PayloadTranslators, WrapWhatADerivedTranslatorWritesAndReads) {
  struct ArrayWriter final : BaseArrayWriter<std::string> {
    void WriteToJson(const std::string* text, JsonWriter& writer) const override { writer.Text(*text); }
  };
  struct ObjectWriter final : BaseObjectWriter<std::string> {
    void WriteToJson(const std::string* text, JsonWriter& writer) const override {
      writer.Name("text");
      text ? writer.Text(*text) : writer.Null();
    }
  };
  struct Reader final : BaseReader<int> {
    int ReadFromObject(const Json& object) const override { return object["n"].Or(0); }
  };
  EXPECT_EQ(ArrayWriter().ToJson(std::string("a")), R"(["a"])");
  EXPECT_EQ(ObjectWriter().ToJson(std::string("a")), R"({"text":"a"})");
  EXPECT_EQ(ObjectWriter().ToJson({}), R"({"text":null})");
  EXPECT_THROW(ObjectWriter().ToJson(1), InvalidCastException);
  EXPECT_EQ(std::any_cast<int>(Reader().ReadFromJson(R"({"n": 5})")), 5);
  // The outermost value must be an object, so the derived reader is not given an array.
  EXPECT_THROW(Reader().ReadFromJson("[5]"), JsonException);
}

TEST(SlotInputValidation, UsesTheLatestValidatorOfTheField) {
  struct Validator final : IStringInputValidationOperation {
    // This is a coroutine, so its exception is kept in the task and comes out at Result.
    Task<std::string> Validate(std::string input) override {
      if (input == "rude") throw ArgumentException();
      co_return input + "!";
    }
  };
  const auto collection = std::make_shared<SlotMetaInputValidationCollection>();
  // Built before any registration on purpose: the validator looks into the shared collection on
  // each call and so sees later changes.
  const SlotMetaInputValidator validator(collection);
  collection->RegisterValidator("name", std::make_shared<Validator>());
  EXPECT_EQ(validator.Validate("name", "Rex").Result(), "Rex!");
  EXPECT_THROW(validator.Validate("name", "rude").Result(), ArgumentException);
  // A field without a validator returns its input unchanged, even the text that the other field
  // refuses.
  EXPECT_EQ(validator.Validate("other", "rude").Result(), "rude");
  // Registering null takes the validator away, and the field accepts any text again.
  collection->RegisterValidator("name", nullptr);
  EXPECT_EQ(validator.Validate("name", "Rex").Result(), "Rex");
}

TEST(GeneralNetworkStatus, IsReachableUnlessAProviderIsNot) {
  using enum NetworkReachabilityStatus;
  struct Fixed final : INetworkStatusProvider {
    explicit Fixed(NetworkReachabilityStatus status) : Status(status) {}
    NetworkReachabilityStatus ReachabilityStatus() const override { return Status; }
    NetworkReachabilityStatus Status;
  };
  // Wraps each status in a provider of its own and asks for the combined result.
  const auto over = [](auto... statuses) {
    return GeneralNetworkStatusProvider({std::make_shared<Fixed>(statuses)...}).ReachabilityStatus();
  };
  // Unknown does not count as unreachable; a single Unreachable is enough to decide the result.
  EXPECT_EQ(over(Reachable, Unknown), Reachable);
  EXPECT_EQ(over(Reachable, Unreachable), Unreachable);
}

TEST(SlotGameDebugView, ShowsTheStateAndTriggersFeaturesByNumber) {
  Stage stage;
  auto& view = stage.Open<SlotGameDebugView>();
  view.Initialize();
  std::vector<int> triggered;
  view.TriggerButtonPressed += [&](int id) { triggered.push_back(id); };
  // Just a whole number that fits an int triggers a feature. The last text exceeds 2147483647 and
  // is ignored like the words and the fraction, with no exception from the tap.
  for (const char* typed : {"", "bonus", "12", "1.5", "99999999999"}) {
    view.GaffeKeyInputField->SetText(typed);
    stage.Tap(view.TriggerButton);
  }
  EXPECT_THAT(triggered, ElementsAre(12));

  view.SetDebugValues(true, false, true);
  EXPECT_TRUE(stage.Shows("Playing: True, AutoSpin: False, Interactable: True"));
}

TEST(SlotGameModuleDebugCommand, SetsTheSwitchesAndTheSpeed) {
  PlayerStage stage;
  stage.Container().Bind<SlotGameDebugModel>();
  const auto& model = stage.Get<SlotGameDebugModel>();
  const debug::ConsoleCommands commands(stage.Container(), "SlotGameModuleDebugCommand");
  // The speed command acts on the running game, so a player has to be set before it runs.
  const auto game = Make<ScriptedPlayer>();
  stage.Player().SetSpecificPlayer(game);
  // The prefix is needed because the slots namespace has a LogLevel of its own with other values.
  const LogLines lines(qs::LogLevel::Info);

  const debug::DebugToggle& panel = commands["InGameDebugPanel"].Toggle;
  commands.Run("ToggleInGameDebugPanel");
  EXPECT_TRUE(panel.IsEnabled());
  // Switching the panel off through its toggle changes the same model value that the command
  // switched on.
  panel.Disable();
  commands.Run("ToggleTolvarDebugAreas");
  EXPECT_FALSE(model.IsDebugPanelEnabled().Value());
  EXPECT_TRUE(model.IsTolvarDebugAreasEnabled().Value());
  commands.Run("ChangeGameSpeed", {2.5f});
  EXPECT_EQ(game->Speed, 2.5f);
  // Two lines in all: neither Disable nor the switch for the debug areas writes one at this level.
  EXPECT_THAT(lines(), ElementsAre(EndsWith("[SlotGameModuleDebugCommand] IsDebugPanelEnabled: True"),
                                   EndsWith("Game speed: 2.5")));
}

}  // namespace
}  // namespace qs::slots
