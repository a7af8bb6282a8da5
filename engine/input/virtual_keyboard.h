#pragma once

#include "engine/input/on_screen_keyboard.h"

namespace qs {

// A keyboard that nobody sees. A test types on it; without a window it says that there is none.
class VirtualKeyboard final : public IOnScreenKeyboard {
 public:
  explicit VirtualKeyboard(bool isSupported = true) : _isSupported(isSupported) {}

  bool IsSupported() const override { return _isSupported; }
  bool IsVisible() const override { return _input && !_input->IsDone(); }
  std::shared_ptr<KeyboardInput> Open(const KeyboardOptions& options) override {
    if (_input) _input->Close();
    Options = options;
    _input = std::make_shared<KeyboardInput>();
    _input->Text = options.Text;
    return _input;
  }

  // How it was opened the last time.
  KeyboardOptions Options;

  // What the player does; it needs an open keyboard.
  void SetText(std::string text) { _input->Text = std::move(text); }
  void Submit() { _input->Now = KeyboardInput::State::Submitted; }
  void Cancel() { _input->Now = KeyboardInput::State::Cancelled; }

 private:
  bool _isSupported;
  std::shared_ptr<KeyboardInput> _input;
};

}  // namespace qs
