#include "client/features/qa/console/ui/console_rows.h"

#include <utility>

#include "base/enum_name.h"
#include "base/format.h"
#include "base/scope_guard.h"
#include "base/text.h"
#include "client/core/debug/debug_parameter_parser.h"
#include "engine/platform.h"

namespace qs::qa {
namespace {

constexpr Color kWarning{1, 0.92156863f, 0.015686275f, 1};
constexpr Color kError{1, 0, 0, 1};
constexpr Color kCommand{0, 1, 0, 1};

bool IsOfCommand(const ConsoleMessage& message) {
  return message.ShortMessage.starts_with("RUN>") || message.ShortMessage.starts_with("TOGGLE>");
}

KeyboardType KeyboardFor(debug::DebugParameterType type) {
  using enum debug::DebugParameterType;
  if (type == Int32 || type == Int64) return KeyboardType::NumberPad;
  if (type == Single || type == Double) return KeyboardType::DecimalPad;
  return KeyboardType::Default;
}

std::string TextOf(const debug::DebugArgument& value) {
  return std::visit(
      []<class T>(const T& each) -> std::string {
        if constexpr (std::is_same_v<T, std::monostate>)
          return "";
        else if constexpr (std::is_same_v<T, std::string>)
          return each;
        else
          return FormatValue(each).ToString();
      },
      value);
}

}  // namespace

Color ColorOf(LogKind kind) {
  if (kind == LogKind::Log) return {1, 1, 1, 1};
  return kind == LogKind::Warning ? kWarning : kError;
}

void LogMessageView::OnCreated() {
  Row->Clicked += {this, [this] { MessagePressed(_message); }};
}

void LogMessageView::Show(Message message, bool isSelected) {
  Background->SetColor(isSelected ? *SelectedColour : *DefaultColour);
  if (std::exchange(_message, message) == message) return;
  const Color color = IsOfCommand(*message) ? kCommand : ColorOf(message->Kind);
  Label->SetText(ReplaceAll(message->ShortMessage, "\n", " "));  // a row has room for one line
  Label->SetColor(color);
  Icon->SetColor(color);
}

void DebugCommandView::OnCreated() {
  Press->Clicked += {this, [this] {
                       if (!_runner) return;
                       Platform::Get<IEngineLog>().Info("RUN> " + _runner->Name);
                       Clicked(*_runner);
                     }};
}

void DebugCommandView::Show(const std::string& text, const debug::CommandRunner* runner) {
  Label->SetText(text);
  _runner = runner;
}

void DebugToggleView::OnCreated() { Press->Clicked += {this, &DebugToggleView::Flip}; }

void DebugToggleView::Show(const debug::CommandRunner& runner) {
  _runner = &runner;
  Label->SetText(runner.Name);
  Tick->SetActive(runner.Toggle.IsEnabled());
}

void DebugToggleView::Flip() {
  const debug::DebugToggle& toggle = _runner->Toggle;
  const bool wasEnabled = toggle.IsEnabled();
  Platform::Get<IEngineLog>().Info("TOGGLE> " + _runner->Name + (wasEnabled ? ": DISABLED" : ": ENABLED"));
  (wasEnabled ? toggle.Disable : toggle.Enable)();
  Tick->SetActive(toggle.IsEnabled());
  Modified(*_runner);
}

void DebugStatusButton::Show(DebugButtonStatus status, const std::string& text) {
  SuccessIcon->SetActive(status == DebugButtonStatus::Success);
  WarningIcon->SetActive(status == DebugButtonStatus::Warning);
  FailureIcon->SetActive(status == DebugButtonStatus::Failure);
  Label->SetText(text);
}

void RunCommandParameterView::Show(const debug::DebugParameter& parameter, const std::vector<std::string>& options) {
  NameLabel->SetText(parameter.Name + ":");
  TypeLabel->SetText("(" + EnumName(parameter.Type) + ")");
  _isDropdown = !options.empty();
  Choice->Owner().SetActive(_isDropdown);
  Input->Owner().SetActive(!_isDropdown);
  std::vector<Dropdown::Option> choices;
  for (const std::string& each : options) choices.push_back({.Text = each});
  Choice->SetOptions(std::move(choices));
  Input->Keyboard = KeyboardFor(parameter.Type);
  Input->SetText(TextOf(parameter.Default));
  Owner().SetActive(true);
}

std::string RunCommandParameterView::Value() const {
  return _isDropdown ? Choice->Options()[Choice->Value()].Text : Input->GetText();
}

void RunCommandPanel::OnCreated() {
  Run->Clicked += {this, &RunCommandPanel::RunCommand};
  Close->Clicked += {this, [this] { Owner().SetActive(false); }};
}

void RunCommandPanel::Open(const debug::CommandRunner& runner, Action afterRun) {
  CommandName->SetText(runner.Name);
  if (runner.Parameters.size() > Parameters.size()) {
    return Platform::Get<IEngineLog>().Warning("Only commands with up to 3 parameters are supported");
  }
  _runner = &runner;
  _afterRun = std::move(afterRun);
  for (std::size_t i = 0; i < Parameters.size(); ++i) {
    Parameters[i]->Owner().SetActive(false);
    if (i >= runner.Parameters.size()) continue;
    Parameters[i]->Show(runner.Parameters[i], i == 0 ? runner.Options : std::vector<std::string>());
  }
  Owner().SetActive(true);
}

void RunCommandPanel::RunCommand() {
  const ScopeGuard end(_afterRun);  // also after a failure. The panel then stays open, with the values to correct.
  std::vector<debug::DebugArgument> values;
  for (std::size_t i = 0; i < _runner->Parameters.size(); ++i) {
    values.push_back(debug::DebugParameterParser::Parse(_runner->Parameters[i], Parameters[i]->Value()));
  }
  _runner->Execute(values);
  Owner().SetActive(false);
}

}  // namespace qs::qa
