#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/core/debug/command_runner.h"
#include "client/features/qa/console/impl/debug_console_log_listener.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"

namespace qs::qa {

// White for a plain message, yellow for a warning, red for an error.
Color ColorOf(LogKind kind);

// One message of the log.
class LogMessageView final : public Component {
 public:
  using Message = DebugConsoleLogListener::Message;
  Event<const Message&> MessagePressed;

  Ref<Text> Label{"_text"};
  Ref<Button> Row{"_button"};
  Ref<Image> Icon{"_icon"};
  Ref<Image> Background{"_background"};
  Setting<Color> DefaultColour{"_defaultColour", {0, 0, 0, 0}};
  Setting<Color> SelectedColour{"_selectedColour", {1, 1, 1, 0.2f}};

  void OnCreated() override;
  void Show(Message message, bool isSelected);

 private:
  Message _message;
};

// A command's button, a value that is only shown, or a group's title.
class DebugCommandView final : public Component {
 public:
  Event<const debug::CommandRunner&> Clicked;

  Ref<Text> Label{"_text"};
  Ref<Button> Press{"_button"};

  void OnCreated() override;
  void Show(const std::string& text, const debug::CommandRunner* runner = nullptr);

 private:
  const debug::CommandRunner* _runner = nullptr;  // null for what cannot be run
};

class DebugToggleView final : public Component {
 public:
  Event<const debug::CommandRunner&> Modified;

  Ref<Text> Label{"_text"};
  Ref<Button> Press{"_button"};
  Ref<GameObject> Tick{"_tick"};

  void OnCreated() override;
  void Show(const debug::CommandRunner& runner);

 private:
  void Flip();

  const debug::CommandRunner* _runner = nullptr;
};

enum class DebugButtonStatus { Success, Warning, Failure };

class DebugStatusButton final : public Component {
 public:
  Ref<GameObject> SuccessIcon{"_successIcon"};
  Ref<GameObject> WarningIcon{"_warningIcon"};
  Ref<GameObject> FailureIcon{"_failureIcon"};
  Ref<Text> Label{"_text"};

  void Show(DebugButtonStatus status, const std::string& text);
};

// One parameter of a command: typed, or chosen from a list.
class RunCommandParameterView final : public Component {
 public:
  Ref<Text> NameLabel{"_name"};
  Ref<Text> TypeLabel{"_type"};
  Ref<InputField> Input{"_input"};
  Ref<Dropdown> Choice{"_dropdown"};

  // Without options, the value is typed.
  void Show(const debug::DebugParameter& parameter, const std::vector<std::string>& options);
  std::string Value() const;

 private:
  bool _isDropdown = false;
};

// Asks for a command's parameters, and runs it.
class RunCommandPanel final : public Component {
 public:
  Ref<Text> CommandName{"_commandName"};
  RefList<RunCommandParameterView> Parameters{"_parameters"};
  Ref<Button> Run{"_runButton"};
  Ref<Button> Close{"_closeButton"};

  void OnCreated() override;
  void Open(const debug::CommandRunner& runner, Action afterRun);

 private:
  void RunCommand();

  const debug::CommandRunner* _runner = nullptr;
  Action _afterRun;
};

}  // namespace qs::qa
