/*
 * Keeps text, caret and focus in step for both kinds of keyboard. Text from setters, keys and the
 * on-screen keyboard ends in Set, which passes it letter by letter through the input rules, then
 * stores, shows and announces it. Activate opens an edit, and StopEditing closes it for Submit,
 * Cancel and Deactivate alike. While an on-screen keyboard is open, FollowKeyboard polls it each
 * frame and physical keys are ignored.
 */
#include "engine/ui/input_field.h"

#include <algorithm>

#include "base/text.h"
#include "engine/input/input_system.h"
#include "engine/platform.h"

namespace qs {

template class KnownComponent<InputField>;

void InputField::OnEnabled() {
  Selectable::OnEnabled();
  ShowText();
}

void InputField::OnDisabled() {
  Deactivate();
  Selectable::OnDisabled();
}

void InputField::ChangeContentType() {
  if (Content != ContentType::Custom) Keyboard = KeyboardFor(Content);
  // Text already present may break the new rules.
  Reread();
}

std::u32string InputField::Insert(std::u32string text, std::size_t& place, std::u32string_view added) const {
  for (char32_t letter : added) {
    const bool isBreak = letter == '\n';
    if (letter == 0 || letter == '\r' || (isBreak && Lines == LineType::SingleLine)) continue;
    // Judged against the text built so far, including letters just inserted.
    letter = Admit(Content, text, place, letter);
    if (letter == 0) continue;
    std::u32string longer = text;
    longer.insert(place, 1, letter);
    // Only the letter that does not fit is skipped: with a limit of 3, an emoji of two units is
    // left out after "ab", but a following "c" still enters.
    if (CharacterLimit > 0 && Utf16Length(ToUtf8(longer)) > static_cast<std::size_t>(CharacterLimit)) continue;
    text = std::move(longer);
    ++place;
  }
  return text;
}

void InputField::Set(std::string_view text, bool notify) {
  std::size_t end = 0;
  const std::string accepted = ToUtf8(Insert({}, end, ToCodePoints(text)));
  _caret = std::min(_caret, end);
  if (!_isFocused) _caret = end;
  // Written back even if the field's own text is unchanged; otherwise FollowKeyboard would meet
  // the refused letter again every frame.
  if (_keyboard && _keyboard->Text != accepted) _keyboard->Text = accepted;
  if (accepted == *_text) return;
  _text = accepted;
  ShowText();
  if (!notify) return;
  OnChanged.Invoke();
  Changed(accepted);
}

void InputField::ShowText() {
  if (TextComponent) {
    const std::size_t letters = ToCodePoints(*_text).size();
    TextComponent->SetText(IsSecret(Content) ? std::string(letters, '*') : *_text);
  }
  if (Placeholder) Placeholder->SetEnabled(_text->empty());
}

void InputField::OnPointerClick(PointerEvent& event) {
  if (event.Button == PointerButton::Primary) Activate();
}

void InputField::Activate() {
  // A second call during an edit would overwrite the text that Cancel restores.
  if (_isFocused || !IsLive() || !IsInteractable()) return;
  Engine::Current().Get<InputSystem>().Select(&Owner());
  _isFocused = true;
  _wasCancelled = false;
  _textBefore = _text;
  _caret = ToCodePoints(*_text).size();
  auto& keyboard = Platform::Get<IOnScreenKeyboard>();
  if (!keyboard.IsSupported()) return;
  KeyboardOptions options{_text, Keyboard};
  options.Autocorrects = Content == ContentType::Standard || Content == ContentType::Autocorrected;
  options.IsMultiline = Lines != LineType::SingleLine;
  options.IsSecret = IsSecret(Content);
  options.CharacterLimit = CharacterLimit;
  _keyboard = keyboard.Open(options);
  StartRoutine(FollowKeyboard());
}

Routine InputField::FollowKeyboard() {
  // The copy tells this edit's keyboard from a later one, so the loop ends when the edit does.
  const auto keyboard = _keyboard;
  while (_keyboard == keyboard) {
    // Done before the state is checked, so a submission includes the last letters typed.
    if (keyboard->Text != *_text && !keyboard->WasCancelled()) SetText(keyboard->Text);
    if (keyboard->WasCancelled()) {
      Cancel();
    } else if (keyboard->Now == KeyboardInput::State::Submitted) {
      Submit();
    } else if (keyboard->IsDone()) {
      Deactivate();
    }
    co_yield Wait::NextFrame();
  }
}

void InputField::Submit() {
  // A copy, because listeners may change the field's text.
  const std::string text = _text;
  StopEditing();  // first, since a listener may begin the next edit
  Submitted(text);
  OnEndEdit.Invoke();
  EndEdit(text);
}

void InputField::Cancel() {
  _wasCancelled = true;
  SetText(_textBefore);
  Deactivate();
}

bool InputField::StopEditing() {
  // The flag is cleared first, so a repeated call returns false and Deactivate then raises no
  // events.
  if (!std::exchange(_isFocused, false)) return false;
  if (const auto keyboard = std::exchange(_keyboard, nullptr)) keyboard->Close();
  return true;
}

void InputField::Deactivate() {
  if (!StopEditing()) return;
  const std::string text = _text;
  OnEndEdit.Invoke();
  EndEdit(text);
}

void InputField::OnDeselect() {
  Selectable::OnDeselect();
  Deactivate();
}

void InputField::Edit(const std::u32string& text) { SetText(ToUtf8(text)); }

void InputField::OnText(const std::string& text) {
  if (!_isFocused || _keyboard) return;
  // Insert moves the caret past the accepted letters before Set compares it with the new length.
  Edit(Insert(ToCodePoints(*_text), _caret, ToCodePoints(text)));
}

void InputField::OnKey(const Key& key) {
  if (!_isFocused || _keyboard) return;
  std::u32string text = ToCodePoints(*_text);
  _caret = std::min(_caret, text.size());
  switch (key) {
    case Key::Enter:
      return Lines == LineType::MultiLineNewline ? OnText("\n") : Submit();
    case Key::Back:
      Engine::Current().Get<InputSystem>().UseUp(key);  // otherwise it would also close the screen
      return Cancel();
    case Key::Backspace:
      if (_caret > 0) Edit(text.erase(--_caret, 1));
      return;
    case Key::Delete:
      if (_caret < text.size()) Edit(text.erase(_caret, 1));
      return;
    case Key::Left:
      // The comparison yields 0 or 1, so the unsigned caret cannot wrap below zero.
      _caret -= _caret > 0;
      return;
    case Key::Right:
      _caret += _caret < text.size();
      return;
    case Key::Home:
      _caret = 0;
      return;
    case Key::End:
      _caret = text.size();
      return;
    default:
      return;
  }
}

}  // namespace qs
