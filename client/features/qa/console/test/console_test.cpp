#include <gmock/gmock.h>

#include <set>
#include <thread>

#include "client/features/qa/console/impl/log_export.h"
#include "client/features/qa/console/ui/debug_console_view.h"
#include "engine/files/files.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/stage.h"

namespace qs::qa {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class ConsoleTest : public testing::Test, protected Stage {};

TEST_F(ConsoleTest, MessagesAreCutForTheirRowAndKeptInTheirOrder) {
  const auto listener = Make<DebugConsoleLogListener>();
  const std::string longest(300, 'a');
  auto& log = *Platform().Log;
  log.Info(longest);
  log.Info(longest + "b");
  log.Info(std::string(299, 'a') + "\U0001F600");  // two units, of which one would fit
  std::thread([&log] { log.Warning("from another thread"); }).join();
  ASSERT_EQ(listener->LogMessages().size(), 3u);
  Step();
  ASSERT_EQ(listener->LogMessages().size(), 4u);
  EXPECT_EQ(listener->LogMessages()[0]->ShortMessage, longest);
  EXPECT_EQ(listener->LogMessages()[1]->ShortMessage, longest);
  EXPECT_EQ(listener->LogMessages()[1]->Condition, longest + "b");
  EXPECT_EQ(listener->LogMessages()[2]->ShortMessage, std::string(299, 'a'));
  EXPECT_EQ(listener->LogMessages()[3]->Kind, LogKind::Warning);
}

TEST_F(ConsoleTest, TheLogBecomesAPage) {
  const std::string path = Platform().Root.Path() + "/log.htm";
  const auto message = std::make_shared<const ConsoleMessage>(ConsoleMessage{.Condition = "  a < b \n",
                                                                             .Stacktrace = "one\ntwo\n<three>",
                                                                             .Kind = LogKind::Assert,
                                                                             .Time = DateTime(2026, 3, 2, 17, 5, 9)});
  EmailWriter("HEAD", "<!-- GENERAL INFORMATION -->|<!-- SCREENSHOT -->|<!-- GAME INFORMATION -->")
      .WriteToFile(path, {message});
  const std::string page = qs::Platform::Get<IFiles>().Read(path);
  EXPECT_THAT(page, testing::StartsWith(
                        "HEAD\n<div class='log-row'><div class='header header-assert'><span class='selected-marker'>"
                        "</span><div class='time' title='03/02/2026 17:05:09'>03/02/2026 17:05:09</div>"
                        "<div class='header-text'>a &lt; b</div></div>\n"
                        "<div class='stacktrace'>one<br>two<br>&lt;three&gt;</div></div>\n"
                        "<table class='table'><tbody>\n<tr><td>Game version</td>"));
  EXPECT_THAT(page, testing::EndsWith("</tbody></table>\n||\n"));
}

TEST(ConsoleLogTest, WordsInBracketsAreShownAsText) {
  const std::pair<const char*, const char*> cases[] = {
      {"List<int> of <>", "List&lt;int&gt; of &lt;&gt;"},
      {"<div><trend></int><a b><<c>", "<div><trend></int><a b><&lt;c&gt;"},
      {"<int>\n<int id=\"screenshot-tab\"><int>\n<int>", "&lt;int&gt;\n<int id=\"screenshot-tab\"><int>\n<int>"},
      {"<int", "<int"},
  };
  for (const auto& [page, escaped] : cases) EXPECT_EQ(EscapeWordsInBrackets(page), escaped);
}

class ConsoleCommandsTest : public ConsoleTest {
 protected:
  ConsoleCommandsTest() {
    debug::CommandGroup group{.Name = "Fruit"};
    for (const char* name : {"Apple", "Banana", "Cherry", "Date", "Elder", "Fig"}) {
      group.Commands.push_back({.Name = name, .Method = [this, name](const auto&) { _run.emplace_back(name); }});
    }
    group.Commands.push_back({.Type = debug::CommandRunnerType::Display,
                              .Name = "Weight",
                              .Display = []() -> std::string { throw InvalidOperationException("no scales"); }});
    _view.SetDebugCommands({group});
    _view.Show();
  }

  std::vector<std::string> Drawn() {
    Step();  // removes what was drawn before
    std::vector<std::string> texts;
    for (const auto* each : _view.CommandScroll->Content->Owner().GetAllInChildren<DebugCommandView>(Search::All)) {
      texts.push_back(each->Label->GetText());
    }
    return texts;
  }
  void Press(const std::string& name) {
    Step();
    for (auto* each : _view.CommandScroll->Content->Owner().GetAllInChildren<DebugCommandView>(Search::All)) {
      if (each->Label->GetText() != name) continue;
      each->Press->Clicked();
      return _view.Show();
    }
    ADD_FAILURE() << name << " is not drawn";
  }

  DebugConsoleView& _view = Open<DebugConsoleView>();
  std::vector<std::string> _run;
};

TEST_F(ConsoleCommandsTest, TheLastFiveAreListedFirst) {
  for (const char* each : {"Apple", "Banana", "Cherry", "Date", "Elder", "Fig", "Date"}) Press(each);
  EXPECT_EQ(_run.size(), 7u);
  EXPECT_EQ(Platform().Preferences->GetText("DebugConsole_RecentlyUsedCommands", ""),
            R"(["Date","Fig","Elder","Cherry","Banana"])");
  _view.CommandFilter->SetText("DA");
  EXPECT_THAT(Drawn(), ElementsAre("Recently Used", "Date", "Fruit", "Date"));

  Platform().Preferences->SetText("DebugConsole_RecentlyUsedCommands", R"(["Gone","Fig"])");
  _view.SetDebugCommands({{.Name = "Fruit", .Commands = {{.Name = "Fig"}}}});
  _view.CommandFilter->SetText("");
  EXPECT_THAT(Drawn(), ElementsAre("Recently Used", "Fig", "Fruit", "Fig"));
}

TEST_F(ConsoleCommandsTest, AFailingCommandHidesTheConsoleThatCoversItsError) {
  const auto fail = [](const auto&) { throw InvalidOperationException("rotten"); };
  _view.SetDebugCommands({{.Name = "Fruit", .Commands = {{.Name = "Grape", .Method = fail}}}});
  _view.Show();
  EXPECT_THROW(Press("Grape"), InvalidOperationException);
  EXPECT_FALSE(_view.IsShown());
}

TEST_F(ConsoleCommandsTest, TheColumnsFollowATurnedScreen) {
  _view.CommandsButton->Clicked();
  const float width = _view.CommandTemplate.Original().Rect().Size().X;
  for (const int columns : {3, 1, 4}) {
    _view.CommandScroll->Content->SetSize(Axis::Horizontal, width * (static_cast<float>(columns) + 0.5f));
    Step();
    std::set<float> places;
    for (const auto* each : _view.CommandScroll->Content->Owner().GetAllInChildren<DebugCommandView>()) {
      places.insert(each->Rect().AnchoredPosition().X);
    }
    EXPECT_EQ(std::ssize(places), columns);
  }
}

TEST_F(ConsoleCommandsTest, AValueThatCannotBeReadShowsWhy) {
  EXPECT_THAT(Drawn(), testing::Contains("no scales"));
  EXPECT_THAT(Platform().Log->Texts(LogKind::Warning),
              testing::Contains(HasSubstr("Error occured in debug command: InvalidOperationException: no scales")));
}

}  // namespace
}  // namespace qs::qa
