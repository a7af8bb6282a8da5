#pragma once

#include <memory>
#include <string>

#include "base/object.h"
#include "base/task.h"
#include "client/features/script_slots/bridge/pellacor_events.h"
#include "client/features/slots/player/slot_player.h"

namespace qs {
class GameObject;
}
namespace qs::slots {
class SlotMetaInputValidator;
}

namespace qs::script_slots {

class IPellacorMethods;

// The text field through which the player types for a game.
class IPellacorKeyboardProvider {
 public:
  virtual ~IPellacorKeyboardProvider() = default;

  Event<const std::string&> SubmitResult;
  Event<> InputCancelled;

  virtual bool IsKeyboardSessionActive() const = 0;
  virtual void CreateKeyboard(GameObject& parent) = 0;
  virtual void OpenKeyboard(const OpenKeyboardConfig& config) = 0;
  virtual void CloseKeyboard() = 0;
  virtual void Dispose() = 0;
};

// Lets a game ask the player for a text. A refused text brings the keyboard back, for the same request.
class PellacorKeyboardHandler final : public Object, public slots::IKeyboardCanceller {
 public:
  PellacorKeyboardHandler(std::shared_ptr<IPellacorEvents> events, std::shared_ptr<IPellacorMethods> methods,
                          std::shared_ptr<IPellacorKeyboardProvider> keyboard,
                          std::shared_ptr<slots::SlotMetaInputValidator> validator, GameObject& inputRoot);

  void CancelKeyboardInput() override;
  void Dispose();

 private:
  void OnOpenKeyboard(const OpenKeyboardPayload& request);
  void OnKeyboardCancelled(const PellacorCancelKeyboardPayload& cancelled);
  void OnSubmitResult(const std::string& text);
  void CancelRequest();
  Task<> SendWhenValid(std::string text);
  void PresentKeyboard();

  const std::shared_ptr<IPellacorEvents> _events;
  const std::shared_ptr<IPellacorMethods> _methods;
  const std::shared_ptr<IPellacorKeyboardProvider> _keyboard;
  const std::shared_ptr<slots::SlotMetaInputValidator> _validator;
  std::shared_ptr<const OpenKeyboardPayload> _request;  // the latest, even after it has ended
};

}  // namespace qs::script_slots
