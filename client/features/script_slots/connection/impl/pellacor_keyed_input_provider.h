#pragma once

#include <string>

#include "base/container.h"
#include "client/features/script_slots/connection/pellacor_keyboard_handler.h"
#include "engine/scene/handle.h"

namespace qs {
class InputField;
}
namespace qs::utils {
class IEngineLifecycle;
}

namespace qs::script_slots {

// Takes the player's text from a text field over the game. The field is visible only on devices without an on-screen
// keyboard.
class PellacorKeyedInputProvider final : public Object, public IPellacorKeyboardProvider {
 public:
  bool IsKeyboardSessionActive() const override;
  void CreateKeyboard(GameObject& parent) override;
  void OpenKeyboard(const OpenKeyboardConfig& config) override;
  void CloseKeyboard() override;
  void Dispose() override;

 private:
  void MonitorInputFieldStatus(float);
  void OnSubmitted(const std::string& text);

  utils::IEngineLifecycle& _lifecycle = Inject<utils::IEngineLifecycle>();
  Handle<InputField> _field;
  bool _isSessionActive = false;
};

}  // namespace qs::script_slots
