#pragma once

#include <memory>
#include <string>

namespace qs {

// Templates store the numbers, so they must not change.
enum class KeyboardType {
  Default,
  AsciiCapable,
  NumbersAndPunctuation,
  Url,
  NumberPad,
  PhonePad,
  NamePhonePad,
  EmailAddress,
  Social = 9,
  Search,
  DecimalPad,
};

struct KeyboardOptions {
  std::string Text;
  KeyboardType Type = KeyboardType::Default;
  bool Autocorrects = true;
  bool IsMultiline = false;
  bool IsSecret = false;
  int CharacterLimit = 0;  // 0 means no limit
};

// One keyboard session, from opening to closing. The caller polls it once per frame.
struct KeyboardInput {
  enum class State { Open, Submitted, Cancelled, Closed };

  std::string Text;
  State Now = State::Open;

  bool IsDone() const { return Now != State::Open; }
  bool WasCancelled() const { return Now == State::Cancelled; }
  // Ends the session from the client's side and hides the keyboard.
  void Close() {
    if (Now == State::Open) Now = State::Closed;
  }
};

// The keyboard that the device shows over the client.
class IOnScreenKeyboard {
 public:
  virtual ~IOnScreenKeyboard() = default;

  // If false, the player types on a physical keyboard.
  virtual bool IsSupported() const = 0;
  virtual bool IsVisible() const = 0;
  // Closes the previous session if it is still open.
  virtual std::shared_ptr<KeyboardInput> Open(const KeyboardOptions& options) = 0;
};

}  // namespace qs
