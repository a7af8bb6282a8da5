/*
 * Draws the console and keeps its state between openings. Messages enter through AddLog into the
 * full list and, if they pass the filters, into the visible list; DrawLog then maps a small pool
 * of reused rows onto the part of that list in view, once per frame. Commands are drawn
 * differently: DrawCommands destroys and rebuilds every button, so it runs only on opening, on a
 * change of filter, panel or column count, and after a toggle. Clicking a command passes through
 * Activate, which records it as recent, runs it or asks for its parameters, and hides the console
 * afterwards.
 */
#include "client/features/qa/console/ui/debug_console_view.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/format.h"
#include "base/json.h"
#include "base/scope_guard.h"
#include "base/text.h"
#include "base/time_format.h"
#include "client/core/debug/debug_command_finder.h"
#include "client/features/qa/console/impl/log_export.h"
#include "engine/device/preferences.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/input/screen.h"
#include "engine/platform.h"
#include "engine/ui/layout.h"

namespace qs::qa {
namespace {

constexpr std::size_t kMaxRecentCommands = 5;
constexpr const char* kRecentlyUsedPrefsKey = "DebugConsole_RecentlyUsedCommands";
constexpr float kExpandedShare = 0.3f;  // of the log panel's height

void Dim(Button& button, bool isOn) {
  if (Graphic* graphic = button.Owner().Get<Graphic>()) graphic->SetAlpha(isOn ? 1 : 0.5f);
}

// Ignores case. An empty filter lets everything through.
bool Contains(const std::string& text, const std::string& filter) {
  return filter.empty() || ToLower(text).find(ToLower(filter)) != std::string::npos;
}

void PlaceAt(Component& part, float x, float y) {
  part.Rect().SetAnchoredPosition({x, y});
  part.Owner().SetActive(true);
}

}  // namespace

void DebugConsoleView::OnCreated() {
  const auto on = [this](Ref<Button>& button, void (DebugConsoleView::*method)()) {
    button->Clicked += {this, method};
  };
  on(CloseButton, &DebugConsoleView::Hide);
  on(EmailButton, &DebugConsoleView::EmailLog);
  on(ClearButton, &DebugConsoleView::ClearLog);
  CommandsButton->Clicked += {this, [this] {
                                // The flag changes first because ShowPanel reads it. Commands need
                                // drawing here, while the log is drawn by OnLateUpdate anyway.
                                _showsCommands = !_showsCommands;
                                ShowPanel();
                                if (_showsCommands) DrawCommands();
                              }};
  InfoButton->Clicked += {this, [this] { Flip(_infos); }};
  WarningsButton->Clicked += {this, [this] { Flip(_warnings); }};
  ErrorsButton->Clicked += {this, [this] { Flip(_errors); }};
  MessageFilter->Changed += {this, [this](const std::string&) { RefreshFilters(); }};
  CommandFilter->Changed += {this, [this](const std::string&) { DrawCommands(); }};
  if (GameAccount) GameAccount->Clicked += {this, &DebugConsoleView::Activate};
}

// The objects are activated and the panel is chosen before anything is drawn, because the drawing
// measures them. The scroll position is set after DrawLog, which gives the content its height.
void DebugConsoleView::Show() {
  Blackout->SetActive(true);
  Owner().SetActive(true);
  _isShown = true;
  ShowPanel();
  DrawCommands();
  DrawLog();
  LogScroll->SetNormalizedPosition(Axis::Vertical, 0);
  // Passing null closes the expanded message whether or not one was open, since both outcomes of
  // the comparison in Expand are then null.
  Expand(nullptr);
}

void DebugConsoleView::Hide() {
  _isShown = false;
  Blackout->SetActive(false);
  Owner().SetActive(false);
}

void DebugConsoleView::ShowPanel() {
  CommandPanel->SetActive(_showsCommands);
  LogPanel->SetActive(!_showsCommands);
  Dim(*CommandsButton, _showsCommands);
  // Brings the layout up to date at once, so that a DrawCommands call right after this measures
  // the panel as it is now shown.
  ForceUpdateCanvases();
}

// The log.

DebugConsoleView::Filter& DebugConsoleView::FilterOf(LogKind kind) {
  // Any kind other than a plain message or a warning is filtered and counted as an error.
  if (kind == LogKind::Log) return _infos;
  return kind == LogKind::Warning ? _warnings : _errors;
}

bool DebugConsoleView::Passes(const ConsoleMessage& message) {
  return FilterOf(message.Kind).IsOn && Contains(message.Condition, MessageFilter->GetText());
}

// The message is added before the limit is checked, so the list briefly holds one too many and
// then drops its oldest. The count goes up even if the filters hide the message.
void DebugConsoleView::AddLog(const Message& message) {
  _messages.push_back(message);
  if (_messages.size() > DebugConsoleLogListener::kMaxMessages) DropOldest();
  ++FilterOf(message->Kind).Count;
  if (Passes(*message)) _visible.push_back(message);
}

// The visible list keeps the order of the full one, so the oldest message can only be at its
// front. If it is hidden by a filter, no row disappears and the scroll position stays.
void DebugConsoleView::DropOldest() {
  if (!_visible.empty() && _visible.front() == _messages.front()) {
    _visible.pop_front();
    // Moves the list along, so that the rows stay where the tester reads them.
    const Vector2 place = LogScroll->Content->AnchoredPosition();
    // With rows 30 high, a position of 90 becomes 60, and one of 10 stops at 0 rather than going
    // above the list.
    LogScroll->SetContentAnchoredPosition({place.X, std::max(0.0f, place.Y - RowHeight())});
  }
  _messages.pop_front();
}

void DebugConsoleView::Flip(Filter& filter) {
  filter.IsOn = !filter.IsOn;
  RefreshFilters();
}

// Rebuilds the visible list from all messages, since a changed filter can bring messages back as
// well as remove them.
void DebugConsoleView::RefreshFilters() {
  Dim(*InfoButton, _infos.IsOn);
  Dim(*WarningsButton, _warnings.IsOn);
  Dim(*ErrorsButton, _errors.IsOn);
  _visible.clear();
  std::ranges::copy_if(_messages, std::back_inserter(_visible), [this](const auto& each) { return Passes(*each); });
}

void DebugConsoleView::ClearLog() {
  _messages.clear();
  _visible.clear();
}

// Read from the template, so all rows are taken to have the same height. The scroll arithmetic
// depends on that.
float DebugConsoleView::RowHeight() const { return LogMessageTemplate.Original().Rect().Size().Y; }

// One row more than can be seen at a time, and one for the rounding of the position.
void DebugConsoleView::GrowPool() {
  // A view 100 high with rows of 30 needs 4 rows to cover it, so the pool gets 6. Rows are only
  // added: a view that shrinks leaves spare ones, and a view that grows gets more at the next
  // draw.
  const int needed = static_cast<int>(std::ceil(LogScroll->View().Size().Y / RowHeight())) + 2;
  while (static_cast<int>(_pool.size()) < needed) {
    LogMessageView& row = LogMessageTemplate.Create(&LogScroll->Content->Owner());
    row.MessagePressed += {this, &DebugConsoleView::Expand};
    _pool.push_back(&row);
  }
}

void DebugConsoleView::OnLateUpdate() {
  DrawLog();
  // Rebuilding the commands is costly, so it happens only when the number of columns differs from
  // the one last drawn.
  if (_showsCommands && CommandsPerRow() != _commandsPerRow) DrawCommands();  // the screen has turned
}

void DebugConsoleView::DrawLog() {
  InfoCount->SetText(Format("({0})", _infos.Count));
  WarningCount->SetText(Format("({0})", _warnings.Count));
  ErrorCount->SetText(Format("({0})", _errors.Count));
  FitSafeArea();
  GrowPool();

  const float rowHeight = RowHeight();
  const int all = static_cast<int>(_visible.size());
  // The index of the message that the first pooled row shows. With rows 30 high, a position of 95
  // gives 3, so the pool shows messages 3, 4, 5 and so on.
  const int first = static_cast<int>(std::nearbyint(LogScroll->Content->AnchoredPosition().Y / rowHeight));
  for (int i = 0; i < static_cast<int>(_pool.size()); ++i) {
    LogMessageView& row = *_pool[i];
    const int index = first + i;
    // Scrolling past either end gives indexes outside the list, for instance -1 when the content
    // is pulled below its top. Those rows are switched off, and so are the spare ones when there
    // are fewer messages than rows.
    const bool isSeen = i < all && index >= 0 && index < all;
    row.Owner().SetActive(isSeen);
    if (!isSeen) continue;
    // Y points up, so rows further down the list have more negative positions: message 3 with rows
    // 30 high sits at -90.
    PlaceAt(row, 0, -rowHeight * static_cast<float>(index));
    row.Show(_visible[index], _visible[index] == _expanded);
  }
  // The content is as high as all visible messages together, not just the pooled rows, so that
  // scrolling covers the whole list.
  LogScroll->Content->SetSize(Axis::Vertical, rowHeight * static_cast<float>(all));
}

// Turns the safe area from pixels into shares of the screen for the anchors: a left inset of 100
// on a screen 2000 wide gives 0.05. DrawLog calls it each time, so a turned screen is followed.
void DebugConsoleView::FitSafeArea() {
  const IScreen& screen = Platform::Get<IScreen>();
  const Rectangle area = screen.SafeArea();
  const Vector2 size(static_cast<float>(screen.Width()), static_cast<float>(screen.Height()));
  Rect().SetAnchorMin({area.X / size.X, area.Y / size.Y});
  Rect().SetAnchorMax({area.XMax() / size.X, area.YMax() / size.Y});
}

// Shows the whole message below the list. The same one again closes it.
void DebugConsoleView::Expand(const Message& message) {
  _expanded = message == _expanded ? nullptr : message;
  const float share = _expanded ? kExpandedShare : 0;
  // The two areas meet at the same share of the height: 0.3 while a message is open, and 0
  // otherwise, which leaves the list the whole panel.
  LogArea->SetAnchorMin({LogArea->AnchorMin().X, share});
  ExpandedArea->SetAnchorMax({ExpandedArea->AnchorMax().X, share});
  if (!_expanded) return;
  ExpandedMessage->SetText(_expanded->Condition + '\n' + _expanded->Stacktrace);
  ExpandedMessage->SetColor(ColorOf(_expanded->Kind));
  ExpandedMessage->Rect().SetAnchoredPosition({});  // a long message can be scrolled, so begin at its top
}

void DebugConsoleView::EmailLog() {
  // The time is written with dots because some file systems do not allow colons in names. The file
  // has to be written before the email that attaches it, and it holds all kept messages, including
  // those the filters hide.
  const std::string path = JoinPath(Platform::Get<Folders>().TemporaryCache,
                                    "log_" + FormatDateTime(DateTime::Now(), "yyyy-MM-dd HH.mm.ss") + ".htm");
  EmailWriter(EmailHeader->Text(), EmailFooter->Text()).WriteToFile(path, _messages);
  Platform::Get<IEngineLog>().Info("Logs saved to: " + path);
  SendEmail({.Message =
                 "Log file is attached. If you're viewing this in Gmail, select the 'download' option - it will be "
                 "unreadable with the 'view' option.",
             .Subject = "Console Log",
             .Attachments = {path}});
}

// The commands.

void DebugConsoleView::SetDebugCommands(std::vector<debug::CommandGroup> commands) {
  // The recent commands are looked up again here, since they are pointers into the list that has
  // just been replaced.
  _commands = std::move(commands);
  LoadRecentCommands();
}

const debug::CommandRunner* DebugConsoleView::FindCommand(const std::string& name) const {
  for (const debug::CommandGroup& group : _commands) {
    for (const debug::CommandRunner& each : group.Commands) {
      if (each.Name == name) return &each;
    }
  }
  return nullptr;
}

int DebugConsoleView::CommandsPerRow() const {
  // At least 1, because DrawList divides by it. Content 1000 wide with buttons of 300 gives 3
  // columns.
  return std::max(1, static_cast<int>(CommandScroll->Content->Size().X / CommandTemplate.Original().Rect().Size().X));
}

void DebugConsoleView::DrawCommands() {
  // Stored before any list is drawn, because DrawList places its buttons by it and OnLateUpdate
  // compares against it.
  _commandsPerRow = CommandsPerRow();
  for (const auto& each : _drawn) {
    if (each) Destroy(*each);
  }
  _drawn.clear();

  Runners popular;
  for (const debug::CommandGroup& group : _commands) {
    for (const debug::CommandRunner& each : group.Commands) {
      if (each.IsImportantToQa) popular.push_back(&each);
    }
  }
  // Each list starts where the one before it ended, so y runs through all the calls and finally
  // becomes the content's height. A command can appear in several lists, each time with a button
  // of its own.
  float y = DrawList("Recently Used", _recent, 0);
  y = DrawList("Popular with QA", popular, y);
  for (const debug::CommandGroup& group : _commands) {
    Runners runners;
    for (const debug::CommandRunner& each : group.Commands) runners.push_back(&each);
    y = DrawList(group.Name, runners, y);
  }
  CommandScroll->Content->SetSize(Axis::Vertical, y);
}

// Returns where the next list begins.
float DebugConsoleView::DrawList(const std::string& title, const Runners& runners, float y) {
  Runners passing;
  std::ranges::copy_if(runners, std::back_inserter(passing),
                       [this](const auto* each) { return Contains(each->Name, CommandFilter->GetText()); });
  if (passing.empty()) return y;

  const Vector2 button = CommandTemplate.Original().Rect().Size();
  DebugCommandView& header = GroupTemplate.Create(&CommandScroll->Content->Owner());
  header.Show(title);
  PlaceAt(header, 0, -y);
  _drawn.push_back(&header.Owner());
  y += header.Rect().Size().Y;
  for (int i = 0; i < static_cast<int>(passing.size()); ++i) {
    Component& drawn = MakeCommand(*passing[i]);
    PlaceAt(drawn, static_cast<float>(i % _commandsPerRow) * button.X,
            -(y + static_cast<float>(i / _commandsPerRow) * button.Y));
    _drawn.push_back(&drawn.Owner());
  }
  // Rounds up, so that a partly filled last row counts: 5 commands in 2 columns take (5 + 2 - 1) /
  // 2 = 3 rows.
  const int rows = (static_cast<int>(passing.size()) + _commandsPerRow - 1) / _commandsPerRow;
  return y + static_cast<float>(rows) * button.Y;
}

Component& DebugConsoleView::MakeCommand(const debug::CommandRunner& runner) {
  GameObject* const parent = &CommandScroll->Content->Owner();
  if (runner.Type == debug::CommandRunnerType::Toggle) {
    DebugToggleView& toggle = ToggleTemplate.Create(parent);
    toggle.Show(runner);
    // A toggle leaves the console open, unlike a command run through Activate. The redraw moves it
    // to the front of the recent list and brings the other buttons and values up to date.
    toggle.Modified += {this, [this](const debug::CommandRunner& modified) {
                          Remember(modified);
                          DrawCommands();
                        }};
    return toggle;
  }
  if (runner.Type == debug::CommandRunnerType::Method) {
    DebugCommandView& command = CommandTemplate.Create(parent);
    command.Show(runner.Name, &runner);
    command.Clicked += {this, &DebugConsoleView::Activate};
    return command;
  }
  DebugCommandView& display = DisplayTemplate.Create(parent);
  // The value is computed while drawing. If that throws, the error's text takes the value's place,
  // and the rest of the list is still drawn.
  try {
    display.Show(runner.Display());
  } catch (const std::exception& failure) {
    display.Show(failure.what());
    Platform::Get<IEngineLog>().Warning("Error occured in debug command: " + FullTextOf(std::current_exception()));
  }
  return display;
}

void DebugConsoleView::Activate(const debug::CommandRunner& runner) {
  // Recorded before running, so a command that fails is remembered too. With parameters, the panel
  // receives the hiding as its action for after the run, and the console stays open until then.
  Remember(runner);
  const Action hide(this, &DebugConsoleView::Hide);
  if (!runner.Parameters.empty()) return RunPanel->Open(runner, hide);
  const ScopeGuard end(hide);  // also after a failure, because the console would cover its error popup
  runner.Execute({});
}

void DebugConsoleView::Remember(const debug::CommandRunner& runner) {
  // Erasing first keeps each command in the list once. From A, B, C, D, E, using C gives C, A, B,
  // D, E, and using F gives F, A, B, C, D.
  std::erase(_recent, &runner);
  _recent.insert(_recent.begin(), &runner);
  if (_recent.size() > kMaxRecentCommands) _recent.pop_back();
  JsonArray names;
  // Names are stored because the pointers mean nothing in the next run.
  for (const debug::CommandRunner* each : _recent) names.push_back(each->Name);
  auto& preferences = Platform::Get<IPreferences>();
  preferences.SetText(kRecentlyUsedPrefsKey, Json(std::move(names)).ToString());
  preferences.Save();
}

void DebugConsoleView::LoadRecentCommands() {
  _recent.clear();
  const auto stored = Platform::Get<IPreferences>().FindText(kRecentlyUsedPrefsKey);
  if (!stored) return;
  for (const Json& name : Json::Parse(*stored).Items()) {
    // A stored name that matches no current command is skipped, so the list can come back shorter.
    if (const debug::CommandRunner* found = FindCommand(name.Or(""))) _recent.push_back(found);
  }
}

void DebugConsoleView::SetGameAccountId(const std::string& id) {
  // If the command is not found, the id is still shown, but the button has nothing to run.
  if (GameAccount) GameAccount->Show("GAID: " + id, FindCommand("OpenGameAccountIdMeridialWebPage"));
}

void DebugConsoleView::SetWebsocketStatus(const std::string& status, bool isConnected) {
  MessagingStatus->Show(isConnected ? DebugButtonStatus::Success : DebugButtonStatus::Failure, status);
}

}  // namespace qs::qa
