#pragma once

#include "engine/input/on_screen_keyboard.h"

namespace qs {

// An invisible keyboard that tests type on. A run without a window creates it as unsupported.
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

  // The options of the last Open call.
  KeyboardOptions Options;

  // These simulate the player. The keyboard must be open.
  void SetText(std::string text) { _input->Text = std::move(text); }
  void Submit() { _input->Now = KeyboardInput::State::Submitted; }
  void Cancel() { _input->Now = KeyboardInput::State::Cancelled; }

 private:
  bool _isSupported;
  std::shared_ptr<KeyboardInput> _input;
};

}  // namespace qs
