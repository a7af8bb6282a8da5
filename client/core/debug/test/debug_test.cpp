/*
 * Checks that debug commands are found, listed and run, that parameter texts are parsed by type,
 * and that mock services answer after a delay or out of files. The command tests share a fixture
 * that swaps the static catalogue for two small classes. Their commands act on a wallet that the
 * fixture also holds, so each effect can be read from outside the command. Tests that need files,
 * time or a network first build a stage or a fake platform, then write files or script answers
 * before calling the code that consumes them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <tuple>

#include "api/init/records.h"
#include "api/piggy_banks/records.h"
#include "api/shared/records.h"
#include "client/core/app/configuration/mock_services_usage_configuration.h"
#include "client/core/debug/debug_command_finder.h"
#include "client/core/debug/debug_command_register.h"
#include "client/core/debug/debug_parameter_parser.h"
#include "client/core/debug/fake_push_notification_publisher.h"
#include "client/core/debug/mock_meridial.h"
#include "client/core/debug/mock_service.h"
#include "client/core/debug/mock_services_usage_configuration_model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_random.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/stage.h"

namespace qs::debug {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Wallet {
  std::int64_t Coins = 5;
  std::string Note;
};

enum class Tier { Low, High };

class WalletDebugCommand : public DebugCommand {
 public:
  // The order here differs from the order the finder returns, which is Clear, Pay, Balance, Rich:
  // commands that run a method come before the display and the toggle.
  void Describe(CommandList& commands) override {
    commands.Add("Balance", DebugDisplay([this] { return std::to_string(_wallet.Coins); }));
    commands.Add("Clear", this, &WalletDebugCommand::Clear, {.IsImportantToQa = true});
    // A toggle without callbacks is left out of the finder's list, so this name must not appear in
    // the results.
    commands.Add("Missing", DebugToggle{});
    // Enabling sets 100, the smallest amount that counts as rich, so the state is derived from the
    // wallet and not stored separately.
    commands.Add("Rich", DebugToggle{.IsEnabled = [this] { return _wallet.Coins > 99; },
                                     .Enable = [this] { _wallet.Coins = 100; },
                                     .Disable = [this] { _wallet.Coins = 0; }});
    // Only the amount has a default. Having parameters is also what turns the displayed name into
    // "Pay...", while the command name stays "Pay".
    commands.Add("Pay", this, &WalletDebugCommand::Pay,
                 {.Parameters = {{"amount", std::int64_t{7}}, {"note"}, {"tier"}}, .Options = {"1", "2"}});
  }

 private:
  void Clear() { _wallet.Coins = 0; }
  // Adds to the current balance, so paying 3 into a wallet of 5 leaves 8. The name in the note is
  // that of the concrete class, even though the method belongs to the base.
  bool Pay(std::int64_t amount, const std::string& note, Tier tier) {
    EXPECT_EQ(tier, Tier::Low);
    _wallet = {_wallet.Coins + amount, note + " for " + Name()};
    return true;
  }

  // Resolved while the command is constructed, so the container must already hold a Wallet. It
  // refers to the fixture's object, not to a copy.
  Wallet& _wallet = Inject<Wallet>();
};

// Inherits every command unchanged, which lets the tests look commands up through a base class.
class VipWalletDebugCommand final : public WalletDebugCommand {};

class QuietDebugCommand final : public DebugCommand {
 public:
  void Describe(CommandList&) override {}
};

// Uses its own catalogue, because the real one needs the whole client.
class DebugCommandsTest : public testing::Test {
 protected:
  // Swapping with the empty member parks the real entries there and leaves the catalogue empty.
  // The two locals then register their classes by being constructed, and those entries remain
  // after the locals are gone.
  DebugCommandsTest() {
    _clients.swap(DebugCommandCatalogue::Entries());
    const DebugCommandClass<QuietDebugCommand> quiet;
    const DebugCommandClass<VipWalletDebugCommand> vip;
    container->Instance(wallet);
  }
  // Puts the real entries back, so that other tests in the process see the catalogue as it was.
  ~DebugCommandsTest() override { _clients.swap(DebugCommandCatalogue::Entries()); }

  const std::shared_ptr<Container> container = Make<Container>();
  const std::shared_ptr<Wallet> wallet = std::make_shared<Wallet>();

 private:
  std::vector<DebugCommandCatalogue::Entry> _clients;
};

TEST_F(DebugCommandsTest, RunsWhatTheClassesDescribe) {
  const auto groups = DebugCommandFinder::Find(*container);
  // The fixture replaces the catalogue but not the register of library commands, so whatever the
  // register holds is added to the two classes.
  ASSERT_EQ(groups.size(), 2u + DebugCommandRegister::CommandClasses().size());
  EXPECT_EQ(groups[0].Name, "QuietDebugCommand");
  EXPECT_THAT(groups[0].Commands, IsEmpty());
  EXPECT_EQ(groups[1].Name, "VipWalletDebugCommand");

  const auto& commands = groups[1].Commands;
  std::vector<std::string> names;
  for (const CommandRunner& each : commands) names.push_back(each.Name);
  // Must stop the test on a mismatch, because the next line indexes four elements and relies on
  // this order.
  ASSERT_THAT(names, ElementsAre("Clear", "Pay...", "Balance", "Rich"));
  const auto& [clear, pay, balance, rich] = std::tie(commands[0], commands[1], commands[2], commands[3]);
  EXPECT_TRUE(clear.IsImportantToQa);
  EXPECT_EQ(pay.CommandName, "Pay");
  EXPECT_EQ(std::get<std::int64_t>(pay.Parameters[0].Default), 7);
  EXPECT_THAT(pay.Options, ElementsAre("1", "2"));

  // The empty third argument becomes Tier::Low, which Pay checks. The balance goes from 5 to 8
  // here, then to 100 by the toggle and to 0 by Clear.
  pay.Execute({std::int64_t{3}, "gift", {}});
  EXPECT_EQ(wallet->Note, "gift for VipWalletDebugCommand");
  EXPECT_EQ(balance.Display(), "8");
  rich.Toggle.Enable();
  EXPECT_TRUE(rich.Toggle.IsEnabled());
  clear.Execute({});
  EXPECT_FALSE(rich.Toggle.IsEnabled());

  // The first call has one argument instead of three. The second has three, but a text where the
  // integer amount belongs.
  EXPECT_THROW(pay.Execute({"one text only"}), ArgumentException);
  EXPECT_THROW(pay.Execute({"a text", "for the number", {}}), ArgumentException);
  // A toggle has no action of its own to execute; it is switched through its callbacks.
  EXPECT_THROW(rich.Execute({}), InvalidOperationException);
}

TEST_F(DebugCommandsTest, FindsOneCommandByItsClass) {
  // A base class also finds the command, and the classes listed before it are not constructed.
  const auto balance = DebugCommandFinder::Find<WalletDebugCommand>(*container, "Balance");
  ASSERT_TRUE(balance);
  EXPECT_EQ(balance->Display(), "5");
  EXPECT_TRUE(DebugCommandFinder::Find<VipWalletDebugCommand>(*container, "Pay"));
  // The lookup compares the command name, not the displayed name with its dots.
  EXPECT_FALSE(DebugCommandFinder::Find<WalletDebugCommand>(*container, "Pay..."));
  EXPECT_FALSE(DebugCommandFinder::Find<QuietDebugCommand>(*container, "Pay"));
  // An empty container cannot supply the Wallet, so constructing the command class fails.
  EXPECT_THROW(DebugCommandFinder::Find(*Make<Container>()), ContainerException);
}

TEST_F(DebugCommandsTest, TakesCommandsOfLibrariesOnceThereIsAPlugin) {
  struct Plugin final : ICommandRegistryPlugin {
    void RegisterCommands(std::shared_ptr<DebugCommand> commands, const std::string& group) override {
      Groups.push_back(group);
      // Passes the commands on to the static register, which is how the finder comes to list them.
      DebugCommandRegister::RegisterCommandsClass(std::move(commands));
    }
    std::vector<std::string> Groups;
  };
  const auto first = std::make_shared<Plugin>(), second = std::make_shared<Plugin>();
  const auto commands = Make<QuietDebugCommand>();

  // No plugin is installed yet, so both registrations wait. The same object may wait under two
  // groups, but repeating it under "A" throws.
  ExternalDebugCommandsRegistry::RegisterCommands(commands, "B");
  ExternalDebugCommandsRegistry::RegisterCommands(commands, "A");
  EXPECT_THROW(ExternalDebugCommandsRegistry::RegisterCommands(commands, "A"), ArgumentException);
  // Installing null has no effect. The first real plugin receives the waiting groups in the order
  // they were registered, and a later plugin does not replace it.
  ExternalDebugCommandsRegistry::InstallPlugin(nullptr);
  ExternalDebugCommandsRegistry::InstallPlugin(first);
  ExternalDebugCommandsRegistry::InstallPlugin(second);
  // With a plugin installed the registration is forwarded at once, and the repeated group is
  // accepted this time.
  ExternalDebugCommandsRegistry::RegisterCommands(commands, "A");
  EXPECT_THAT(first->Groups, ElementsAre("B", "A", "A"));
  EXPECT_THAT(second->Groups, IsEmpty());
  // Two catalogue classes plus three forwarded registrations, even though these share one object.
  // The sum requires a register that was empty before this test.
  EXPECT_EQ(DebugCommandFinder::Find(*container).size(), 2u + 3u);
}

TEST(DebugParameters, AreParsedByTheirType) {
  using Type = DebugParameterType;
  // Strings keep their spaces, while numbers may be surrounded by them. Group separators and
  // exponents are accepted for a double: "1,500.25e1" is 1500.25 times 10, or 15002.5. A type the
  // parser does not know gives a default argument instead of an error.
  const std::tuple<Type, const char*, DebugArgument> cases[] = {
      {Type::String, "", ""},      {Type::String, " 12", " 12"},
      {Type::Int32, " -12 ", -12}, {Type::Int64, "5000000000", std::int64_t{5000000000}},
      {Type::Single, "1.5", 1.5f}, {Type::Double, "1,500.25e1", 15002.5},
      {Type::Other, "High", {}},
  };
  for (const auto& [type, text, expected] : cases) {
    EXPECT_EQ(DebugParameterParser::Parse({.Type = type}, text), expected) << text;
  }
  EXPECT_THROW(DebugParameterParser::Parse({.Type = Type::Int32}, "1.5"), FormatException);
  // 5000000000 is a well-formed integer but exceeds the 32-bit maximum of 2147483647, hence
  // overflow and not a format error.
  EXPECT_THROW(DebugParameterParser::Parse({.Type = Type::Int32}, "5000000000"), OverflowException);
  // A group separator is not accepted after the decimal point.
  EXPECT_THROW(DebugParameterParser::Parse({.Type = Type::Double}, "1.5,0"), FormatException);
}

TEST(FakePushMessages, ReachTheFeaturesOutOfFiles) {
  using api::piggy_banks::IPiggyBankReset;
  using api::piggy_banks::PiggyBankReset;
  using Publisher = FakePushNotificationPublisher;
  Stage stage;
  network::DataRouterService dataRouter;
  std::vector<int> banks;
  dataRouter.Subscribe<IPiggyBankReset>([&](const auto& reset) { banks.push_back(reset->PiggyBankId); });

  const std::string path = stage.Platform().Root / "reset.json";
  Platform::Get<IFiles>().Write(path, R"({"piggy_bank_id":7})");
  // A file on disk is read and published before the call returns, so the id can be checked without
  // advancing the stage.
  Publisher::SendFakeDataFromJsonFile<PiggyBankReset, IPiggyBankReset>(dataRouter, path);
  EXPECT_THAT(banks, ElementsAre(7));

  stage.Backend().Answer("GET /reset.json", ScriptedAnswer{.Body = R"({"piggy_bank_id":8})"});
  // A URL goes through the backend instead, so nothing arrives until the stage has been stepped.
  Publisher::SendFakeDataFromJsonFile<PiggyBankReset, IPiggyBankReset>(dataRouter, "https://package.test/reset.json");
  EXPECT_THAT(banks, ElementsAre(7));
  stage.Step(3);
  EXPECT_THAT(banks, ElementsAre(7, 8));

  // A JSON null is dropped without reaching the subscriber.
  Publisher::PublishFakeFayeWithRawData<PiggyBankReset, IPiggyBankReset>(dataRouter, "null");
  EXPECT_EQ(banks.size(), 2u);
  // Must be announced before the call, because a missing file is reported as a logged error and
  // not as an exception.
  stage.ExpectError("missing.json");
  Publisher::SendFakeDataFromJsonFile<PiggyBankReset, IPiggyBankReset>(dataRouter, path + "missing.json");
}

TEST(MockServices, TakeTheirTime) {
  // The using declaration makes the protected function callable from the test.
  struct Mock final : MockService {
    using MockService::FakeServerResponseDelay;
  };
  Stage stage;
  // Handed out in call order: 200 ms for quick, 799 ms for slow and 500 ms for the cancelled
  // delay.
  stage.Platform().Random->Integers = {200, 799, 500};
  const auto quick = Mock::FakeServerResponseDelay(), slow = Mock::FakeServerResponseDelay();
  CancellationSource source;
  const auto cancelled = Mock::FakeServerResponseDelay(source.Token());
  source.Cancel();
  // At 0.15 s no delay has elapsed, yet the cancelled one already throws. At 0.25 s only quick is
  // done, and at 0.85 s slow is too.
  stage.Wait(0.15f);
  EXPECT_FALSE(quick.IsDone());
  EXPECT_THROW(cancelled.Result(), OperationCancelledException);
  stage.Wait(0.1f);
  EXPECT_TRUE(quick.IsDone());
  EXPECT_FALSE(slow.IsDone());
  stage.Wait(0.6f);
  EXPECT_TRUE(slow.IsDone());
}

TEST(MockServices, AreUsedOnlyWhereAFileSaysSo) {
  // Builds a new stage for each call and writes the file before binding the slot, because the
  // configuration is read just once. A null argument means no file, and a null configuration
  // counts as no mock.
  const auto usesMock = [](const char* file) {
    Stage stage;
    const std::string resources = Platform::Get<Folders>().InstalledData + "/Resources/";
    if (file) Platform::Get<IFiles>().Write(resources + "MockServicesUsageConfiguration.asset", file);
    app::BindSlot(stage.Container(), "MockServicesUsageConfigurationModel");
    const auto& used = stage.Container().Get<IMockServicesUsageConfigurationModel>().Configuration;
    return used && used->UseMockTutorialService;
  };
  EXPECT_FALSE(usesMock(nullptr));
  EXPECT_TRUE(usesMock(R"({"type":"MockServicesUsageConfiguration","fields":{"UseMockTutorialService":true}})"));
}

TEST(MockMeridialTest, AnswersOutOfFiles) {
  const FakePlatform platform;
  const std::string folder = Platform::Get<Folders>().InstalledData + "/Scripts/Services/Meridial/Debug/Json/";
  // The language is inserted as raw JSON, so callers include the quotes. Each file has its own
  // language, which reveals the file an answer came from.
  const auto write = [&](const char* file, const char* language) {
    Platform::Get<IFiles>().Write(folder + file, std::string(R"({"user":{"profile_language":)") + language + "}}");
  };
  write("game_update_allocated_items-01.json", "\"fr\"");
  write("game_update_collectables_trophies_valid_data.json", "\"de\"");
  write("mine.json", "\"es\"");
  const auto language = [](const MockMeridial& backend, const api::init::GameUpdateRequest& request) {
    return backend.GameUpdateCall(request).Result()->User->ProfileLanguage;
  };
  // Without a file name the request decides: user data with allocated items reads the "fr" file. A
  // blank name is not taken as a file either, and a request for user data alone reads the "de"
  // file.
  EXPECT_EQ(language(MockMeridial(), {.User = true, .AllocatedItems = true}), "fr");
  EXPECT_EQ(language(MockMeridial(" "), {.User = true}), "de");
  EXPECT_EQ(language(MockMeridial("mine.json"), {.User = true}), "es");
  EXPECT_THROW(language(MockMeridial("missing.json"), {.User = true}), IoException);
  // The call itself returns normally for a request it has no answer to; the failure surfaces when
  // the result is read.
  const auto refused = MockMeridial().GameUpdateCall({.Bonuses = true});
  EXPECT_THROW(refused.Result(), Exception);
}

TEST(MockApiTest, LetsAContractReadItself) {
  struct Greeting {
    void FromJson(const Json& data) { Text = data["text"].Or(""); }
    std::string Text;
  };
  const FakePlatform platform;
  Platform::Get<IFiles>().Write(platform.Root / "canned/hello.json", R"({"text": "hello"})");
  // The file name replaces {0}, so "hello.json" is read from canned/hello.json.
  const BaseMockApi disk(platform.Root / "canned/{0}");
  for (const auto& answer : {disk.CreateFakeCoreResponse<const Greeting, Greeting>("hello.json"),
                             disk.CreateFakeOrvResponse<const Greeting, Greeting>("hello.json"),
                             disk.CreateFakeCoreResponseFromRawJson<const Greeting, Greeting>("hello.json")}) {
    std::string text;
    // The callback has to run during this call, since the text is checked on the next line.
    answer->Then([&](const std::shared_ptr<const Greeting>& greeting) { text = greeting->Text; });
    EXPECT_EQ(text, "hello");
  }
  // The extra parentheses keep the comma between the template arguments from splitting the macro's
  // argument.
  EXPECT_THROW((disk.CreateFakeCoreResponse<const Greeting, Greeting>("missing.json")), IoException);
}

}  // namespace
}  // namespace qs::debug
