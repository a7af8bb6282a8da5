#pragma once

#include <memory>
#include <string>

namespace qs {

// The numbers are those that the games ask with.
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
  int CharacterLimit = 0;  // 0: none
};

// One use of the keyboard, from its opening to its end. Looked at once a frame.
struct KeyboardInput {
  enum class State { Open, Submitted, Cancelled, Closed };

  std::string Text;
  State Now = State::Open;

  bool IsDone() const { return Now != State::Open; }
  bool WasCancelled() const { return Now == State::Cancelled; }
  // The client no longer wants it. The keyboard goes away.
  void Close() {
    if (Now == State::Open) Now = State::Closed;
  }
};

// The keyboard that the device shows over the client.
class IOnScreenKeyboard {
 public:
  virtual ~IOnScreenKeyboard() = default;

  // Where there is none, text is typed on real keys.
  virtual bool IsSupported() const = 0;
  virtual bool IsVisible() const = 0;
  // Whoever had it open before has lost it: that use is closed.
  virtual std::shared_ptr<KeyboardInput> Open(const KeyboardOptions& options) = 0;
};

}  // namespace qs
