/*
 * Opens the log console by key and by swipe, works it with taps, and then checks the screen or the
 * page that it saves. The gestures in ConsoleJourney step the stage themselves, so the next check
 * already sees their effect. ConsoleRun wraps a start of the program in an object, so that a test
 * can make two runs in a row on one World.
 */
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/input/input_system.h"
#include "engine/input/virtual_screen.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class ConsoleJourney : public Journey {
 protected:
  using Journey::Journey;

  // Sends the key and its character, as a keyboard does, so that a focused text field could
  // receive the character too.
  void PressBackQuote() {
    auto& input = _stage.Engine().Get<InputSystem>();
    input.PressKey(Key::BackQuote);
    input.TypeText("`");
    _stage.Step();
    input.ReleaseKey(Key::BackQuote);
    _stage.Step();
  }
  // Takes fractions of the screen's width. Press, move and release get a frame each, so that the
  // input is seen as a movement.
  void Swipe(float from, float to) {
    const auto width = static_cast<float>(_stage.Screen().Width());
    auto& input = _stage.Engine().Get<InputSystem>();
    input.PressPointer(0, {from * width, 300});
    _stage.Step();
    input.MovePointer(0, {to * width, 300});
    _stage.Step();
    input.ReleasePointer(0, {to * width, 300});
    _stage.Step();
  }
};

TEST_F(ConsoleJourney, ShowsTheLogAndRunsCommands) {
  StartToLobby();
  auto& log = Platform::Get<IEngineLog>();
  log.Warning("Picnic <div>today</div>");
  // The start must be near the left edge and the way long enough: 0.05 to 0.24 ends too early,
  // 0.11 to 0.9 starts too far in, and 0.05 to 0.26 opens the console.
  Swipe(0.05f, 0.24f);
  EXPECT_FALSE(CanTap("Console/Close"));
  Swipe(0.11f, 0.9f);
  EXPECT_FALSE(CanTap("Console/Close"));
  Swipe(0.05f, 0.26f);
  Tap("Console/Close");

  PressBackQuote();
  _stage.Type("Log/Filter", "picnic");
  _stage.Wait(0.5f);
  EXPECT_TRUE(_stage.Shows("Picnic <div>today</div>"));
  // The tap puts the focus into the filter. If the key's character got there, the filter would no
  // longer match the message.
  Tap("Log/Filter");
  PressBackQuote();
  PressBackQuote();
  EXPECT_TRUE(_stage.Shows("Picnic")) << "the key's own character must not reach the filter";
  Tap("Log/Warnings");
  EXPECT_FALSE(_stage.Shows("Picnic"));
  Tap("Console/Email");
  const auto& files = Platform::Get<IFiles>();
  const auto pages = files.ListFiles(Platform::Get<Folders>().TemporaryCache + "/EmailAttachments", "log_*.htm");
  ASSERT_EQ(pages.size(), 1u);
  const std::string page = files.Read(pages[0].Path);
  // What was logged must be escaped, but the page's own markup must not be, which the check for
  // "&lt;style" covers.
  EXPECT_NE(page.find("Picnic &lt;div&gt;today&lt;/div&gt;"), std::string::npos);
  EXPECT_NE(page.find(">Staging</div>"), std::string::npos) << "the page does not name the environment";
  EXPECT_NE(page.find("<td>Graphics Device Name</td>"), std::string::npos);
  EXPECT_EQ(page.find("&lt;style"), std::string::npos) << "the page has lost its styles";

  Tap("Console/Commands");
  _stage.Type("CommandList/Filter", "SetCustomResponseId");
  Tap("DebugCommand[0]");
  Tap("Run/Panel/Run");
  EXPECT_FALSE(CanTap("Console/Close"));
  PressBackQuote();
  EXPECT_TRUE(_stage.Shows("Recently Used"));
  Tap("DebugCommand[0]");
  Tap("Run/Panel/Close");
  PressBackQuote();
  EXPECT_FALSE(CanTap("Console/Close"));
}

TEST_F(ConsoleJourney, RowsStayInPlaceWhileOldMessagesAreDropped) {
  StartToLobby();
  auto& log = Platform::Get<IEngineLog>();
  for (int i = 0; i < 2000; ++i) log.Info("Sheep " + std::to_string(i));
  PressBackQuote();
  _stage.Engine().Get<InputSystem>().Scroll({900, 300}, {0, 50});
  _stage.Step(2);
  const std::string seen = _stage.TextOf("DebugLogMessage[5]");
  // Makes sure that a row was found, as two empty texts would also be equal below.
  EXPECT_THAT(seen, testing::StartsWith("Sheep"));
  for (int i = 0; i < 100; ++i) log.Info("Goat");
  _stage.Step(2);
  EXPECT_EQ(_stage.TextOf("DebugLogMessage[5]"), seen);
}

// One run of the program.
class ConsoleRun final : public ConsoleJourney {
 public:
  explicit ConsoleRun(const World& world) : ConsoleJourney(world) {
    StartToLobby();
    PressBackQuote();
    Tap("Console/Commands");
  }
  using Journey::KillIn;

  bool ShowsRecentCommands() { return _stage.Shows("Recently Used"); }
  void RunCommand() {
    _stage.Type("CommandList/Filter", "SetCustomResponseId");
    Tap("DebugCommand[0]");
    Tap("Run/Panel/Run");
  }

 private:
  // GoogleTest leaves TestBody pure virtual, so a fixture that is created by hand needs one.
  void TestBody() override {}
};

TEST(ConsoleRuns, RememberTheCommandsOfTheRunBefore) {
  World world;
  {
    // The scope ends the first run before the second begins, while the World outlives both.
    ConsoleRun run(world);
    EXPECT_FALSE(run.ShowsRecentCommands());
    run.RunCommand();
    run.KillIn(world);
  }
  EXPECT_TRUE(ConsoleRun(world).ShowsRecentCommands());
}

}  // namespace
}  // namespace qs::sandbox
