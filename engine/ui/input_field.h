#pragma once

#include <memory>
#include <string>

#include "engine/input/key_input_handler.h"
#include "engine/scene/bound_calls.h"
#include "engine/ui/input_rules.h"
#include "engine/ui/selectable.h"
#include "engine/ui/text.h"

namespace qs {

// An editable text. It uses the on-screen keyboard if the device has one, or else physical keys. Editing begins with a
// click and ends with a submission, a cancellation, or a press elsewhere.
class InputField : public Selectable, public IPointerClickHandler, public IKeyInputHandler {
 public:
  enum class LineType { SingleLine, MultiLineSubmit, MultiLineNewline };  // what Enter does: submit, submit, new line

  Event<const std::string&> Changed;  // the player's changes, and those by SetText
  Event<const std::string&> Submitted;
  Event<const std::string&> EndEdit;  // raised however editing ended
  BoundCalls OnChanged{"OnChanged"};
  BoundCalls OnEndEdit{"OnEndEdit"};

  Ref<Text> TextComponent{"TextComponent"};
  Ref<Graphic> Placeholder{"Placeholder", Presence::Optional};  // seen while there is no text
  Property<ContentType> Content{"Content", ContentType::Standard, this, &InputField::ChangeContentType};
  Property<LineType> Lines{"Lines", LineType::SingleLine, this, &InputField::Reread};
  Property<int> CharacterLimit{"CharacterLimit", 0, this, &InputField::Reread};  // in UTF-16 units; 0 means no limit
  Setting<KeyboardType> Keyboard{"Keyboard"};

  // Both setters filter the text by the field's rules.
  const std::string& GetText() const { return _text; }
  void SetText(std::string_view text) { Set(text, true); }
  void SetTextSilently(std::string_view text) { Set(text, false); }

  void Activate();
  void Deactivate();
  bool IsFocused() const { return _isFocused; }
  bool WasCancelled() const { return _wasCancelled; }  // whether the last edit was cancelled
  std::size_t Caret() const { return _caret; }         // how many characters are before it

  void OnEnabled() override;
  void OnDisabled() override;
  void OnDeselect() override;
  void OnPointerClick(PointerEvent& event) override;
  void OnKey(const Key& key) override;
  void OnText(const std::string& text) override;

 private:
  void Set(std::string_view text, bool notify);
  void Reread() { SetTextSilently(*_text); }
  void ChangeContentType();
  // Inserts the characters of `added` that the rules allow at `place`, and advances `place`.
  std::u32string Insert(std::u32string text, std::size_t& place, std::u32string_view added) const;
  void Edit(const std::u32string& text);
  void Submit();
  void Cancel();
  bool StopEditing();  // returns false if nobody was editing
  Routine FollowKeyboard();
  void ShowText();

  Setting<std::string> _text{"Text"};
  std::string _textBefore;  // when editing began
  std::size_t _caret = 0;   // in characters
  std::shared_ptr<KeyboardInput> _keyboard;
  bool _isFocused = false;
  bool _wasCancelled = false;
};

}  // namespace qs
