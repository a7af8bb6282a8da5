/*
 * Runs one input session at a time on a single text field, which is shown and hidden rather than
 * rebuilt. A session ends when the field submits, when the per-frame check finds that the edit is
 * over, or when it is closed from outside.
 */
#include "client/features/script_slots/connection/impl/pellacor_keyed_input_provider.h"

#include "client/core/utils/engine/engine_lifecycle.h"
#include "client/features/script_slots/connection/impl/input_text_field_creator.h"
#include "engine/platform.h"
#include "engine/scene/game_object.h"
#include "engine/ui/input_field.h"

namespace qs::script_slots {
namespace {

// A physical keyboard is never hidden.
bool IsKeyboardHidden() {
  const auto& keyboard = Platform::Get<IOnScreenKeyboard>();
  return keyboard.IsSupported() && !keyboard.IsVisible();
}

}  // namespace

// A session whose on-screen keyboard is hidden doesn't count as active, even before the per-frame
// check has closed it.
bool PellacorKeyedInputProvider::IsKeyboardSessionActive() const { return _isSessionActive && !IsKeyboardHidden(); }

void PellacorKeyedInputProvider::CreateKeyboard(GameObject& parent) {
  _field = &CreateInputField(parent, !Platform::Get<IOnScreenKeyboard>().IsSupported());
  _lifecycle.OnUpdate += {this, &PellacorKeyedInputProvider::MonitorInputFieldStatus};
  _field->Submitted += {this, &PellacorKeyedInputProvider::OnSubmitted};
  // The field starts out closed, and waits for OpenKeyboard.
  CloseKeyboard();
}

void PellacorKeyedInputProvider::OpenKeyboard(const OpenKeyboardConfig& config) {
  CloseKeyboard();
  _field->SetText("");
  _field->CharacterLimit = config.MaxInputLength;
  _field->Keyboard = config.KeyboardType;
  _field->Owner().MoveToEnd();  // in the drawing order, the last child is on top
  // CloseKeyboard has deactivated the object, so it must be active again before the field is.
  _field->Owner().SetActive(true);
  _field->Activate();
  _isSessionActive = true;
}

void PellacorKeyedInputProvider::CloseKeyboard() {
  _field->Owner().SetActive(false);
  _isSessionActive = false;
}

void PellacorKeyedInputProvider::OnSubmitted(const std::string& text) {
  // The session is closed before the event, because a listener may reopen the keyboard at once for
  // a refused text, and a later close would shut it again.
  CloseKeyboard();
  SubmitResult(text);
}

// The field reports how an edit ended only by its state.
void PellacorKeyedInputProvider::MonitorInputFieldStatus(float) {
  if (!_isSessionActive || _field->IsFocused()) return;
  const auto& keyboard = Platform::Get<IOnScreenKeyboard>();
  if (keyboard.IsSupported() && keyboard.IsVisible()) return;
  CloseKeyboard();
  if (keyboard.IsSupported() && _field->WasCancelled()) InputCancelled();
}

void PellacorKeyedInputProvider::Dispose() {
  // There is nothing to undo if CreateKeyboard was never called.
  if (!_field) return;
  Retire();
  CloseKeyboard();
  Destroy(_field->Owner());
}

}  // namespace qs::script_slots
