/*
 * Declares the console's view: the scene parts it is wired to, the calls that fill it, and the
 * state behind both panels. The log side keeps every message up to a limit, plus the subset that
 * passes the filters, and shows it through reused rows. The command side owns the command groups,
 * while the recent list and the drawn buttons refer to runners inside them. Whoever opens the
 * console sets the commands before the account id, because the id's button looks up its command.
 */
#pragma once

#include <deque>
#include <string>
#include <vector>

#include "client/features/qa/console/ui/console_rows.h"
#include "engine/assets/asset_field.h"
#include "engine/assets/text_asset.h"
#include "engine/ui/scroll_view.h"

namespace qs::qa {

// The console's two panels, of which one is shown: the log, and the commands.
class DebugConsoleView final : public Component {
 public:
  using Message = DebugConsoleLogListener::Message;

  Ref<GameObject> Blackout{"_blackout"};
  Ref<GameObject> CommandPanel{"_commandPanel"};
  Ref<GameObject> LogPanel{"_logPanel"};

  // Copied for each button, value, toggle, title or log row. The sizes of the command and log row
  // originals also set the grid and the row height.
  TemplateRef<DebugCommandView> CommandTemplate{"_commandTemplate"};
  TemplateRef<DebugCommandView> DisplayTemplate{"_displayTemplate"};
  TemplateRef<DebugToggleView> ToggleTemplate{"_toggleTemplate"};
  TemplateRef<DebugCommandView> GroupTemplate{"_groupTemplate"};
  TemplateRef<LogMessageView> LogMessageTemplate{"_logMessageTemplate"};
  Ref<ScrollView> CommandScroll{"_commandScroll"};
  Ref<ScrollView> LogScroll{"_logScroll"};
  Ref<RectTransform> LogArea{"_logArea"};
  Ref<RectTransform> ExpandedArea{"_expandedArea"};
  Ref<Text> ExpandedMessage{"_expandedMessage"};
  Ref<InputField> MessageFilter{"_messageFilter"};
  Ref<InputField> CommandFilter{"_commandFilter"};
  Ref<RunCommandPanel> RunPanel{"_runPanel"};
  Ref<DebugStatusButton> MessagingStatus{"_messagingStatus"};
  // May be absent from the scene, so it is checked before each use.
  Ref<DebugCommandView> GameAccount{"_gameAccountButton", Presence::Optional};

  Ref<Button> CloseButton{"_closeButton"};
  Ref<Button> CommandsButton{"_commandsButton"};
  Ref<Button> InfoButton{"_infoButton"};
  Ref<Button> WarningsButton{"_warningsButton"};
  Ref<Button> ErrorsButton{"_errorsButton"};
  Ref<Button> EmailButton{"_emailButton"};
  Ref<Button> ClearButton{"_clearButton"};
  Ref<Text> InfoCount{"_infoCount"};
  Ref<Text> WarningCount{"_warningCount"};
  Ref<Text> ErrorCount{"_errorCount"};

  Asset<TextAsset> EmailHeader{"_emailHeader"};
  Asset<TextAsset> EmailFooter{"_emailFooter"};

  void OnCreated() override;
  void OnLateUpdate() override;

  bool IsShown() const { return _isShown; }
  void Show();
  void Hide();

  void AddLog(const Message& message);
  // Keeps the commands for the life of the console.
  void SetDebugCommands(std::vector<debug::CommandGroup> commands);
  // Stays false if the search found nothing, so the presenter searches again the next time it
  // opens the console.
  bool HasDebugCommands() const { return !_commands.empty(); }
  void SetGameAccountId(const std::string& id);
  void SetWebsocketStatus(const std::string& status, bool isConnected);

 private:
  // A kind of messages that the player can hide.
  struct Filter {
    int Count = 0;
    bool IsOn = true;
  };
  using Runners = std::vector<const debug::CommandRunner*>;

  // Gives both the on/off state and the counter for a kind.
  Filter& FilterOf(LogKind kind);
  bool Passes(const ConsoleMessage& message);
  void Flip(Filter& filter);
  void RefreshFilters();
  void ShowPanel();
  void DropOldest();
  float RowHeight() const;
  void GrowPool();
  void DrawLog();
  void FitSafeArea();
  void Expand(const Message& message);
  void ClearLog();
  void EmailLog();

  int CommandsPerRow() const;
  void DrawCommands();
  float DrawList(const std::string& title, const Runners& runners, float y);
  Component& MakeCommand(const debug::CommandRunner& runner);
  void Activate(const debug::CommandRunner& runner);
  void Remember(const debug::CommandRunner& runner);
  void LoadRecentCommands();
  const debug::CommandRunner* FindCommand(const std::string& name) const;

  // Oldest first, and never longer than the listener's kMaxMessages once AddLog returns.
  std::deque<Message> _messages;
  // The messages that pass the filters, in the same order as in _messages. DropOldest relies on
  // that order.
  std::deque<Message> _visible;
  // Null while no message is open.
  Message _expanded;
  Filter _infos, _warnings, _errors;
  // Grows to fill the view and never shrinks. A row is not tied to a message: each draw gives it a
  // new one.
  std::vector<Handle<LogMessageView>> _pool;

  // Runners are referred to by address from _recent and from the buttons, so changing this list
  // makes those pointers invalid.
  std::vector<debug::CommandGroup> _commands;
  Runners _recent;  // the latest first
  std::vector<Handle<GameObject>> _drawn;
  // The column count of the last draw, kept to notice when the width has changed.
  int _commandsPerRow = 1;
  // Survives Hide, so the console opens again on the panel that was last used.
  bool _showsCommands = false;
  bool _isShown = false;
};

}  // namespace qs::qa
