/*
 * Carries a text from the player to the game: the game's request opens the keyboard, the submitted
 * text goes to the validator, and the result goes back under the request's token. The latest
 * request is the shared state, and its identity tells whether an answer still matters after the
 * wait for the validator.
 */
#include "client/features/script_slots/connection/pellacor_keyboard_handler.h"

#include <utility>

#include "base/task_utils.h"
#include "client/features/script_slots/bridge/pellacor_methods.h"
#include "client/features/slots/player/input_validation.h"

namespace qs::script_slots {

PellacorKeyboardHandler::PellacorKeyboardHandler(std::shared_ptr<IPellacorEvents> events,
                                                 std::shared_ptr<IPellacorMethods> methods,
                                                 std::shared_ptr<IPellacorKeyboardProvider> keyboard,
                                                 std::shared_ptr<slots::SlotMetaInputValidator> validator,
                                                 GameObject& inputRoot)
    : _events(std::move(events)),
      _methods(std::move(methods)),
      _keyboard(std::move(keyboard)),
      _validator(std::move(validator)) {
  // The keyboard has to exist before the game's first request can open it.
  _keyboard->CreateKeyboard(inputRoot);
  _events->OpenKeyboard += {this, &PellacorKeyboardHandler::OnOpenKeyboard};
  _events->KeyboardCancelled += {this, &PellacorKeyboardHandler::OnKeyboardCancelled};
  _keyboard->SubmitResult += {this, &PellacorKeyboardHandler::OnSubmitResult};
  _keyboard->InputCancelled += {this, &PellacorKeyboardHandler::CancelRequest};
}

void PellacorKeyboardHandler::Dispose() {
  Retire();
  _keyboard->Dispose();
  // A validation that is still running sees that its request is gone, and sends nothing.
  _request = nullptr;
}

void PellacorKeyboardHandler::OnOpenKeyboard(const OpenKeyboardPayload& request) {
  // A repeated request must not reopen the keyboard, which would clear what the player has typed.
  if (_keyboard->IsKeyboardSessionActive() && _request && request.TokenName == _request->TokenName) return;
  // Each accepted request is a new object, so even one with the same token makes a pending
  // validation stale.
  _request = std::make_shared<const OpenKeyboardPayload>(request);
  PresentKeyboard();
}

void PellacorKeyboardHandler::PresentKeyboard() { _keyboard->OpenKeyboard(_request->InputConfig); }

void PellacorKeyboardHandler::OnSubmitResult(const std::string& text) { Spawn(SendWhenValid(text)); }

Task<> PellacorKeyboardHandler::SendWhenValid(std::string text) {
  // This copy keeps the request alive during the wait and is compared with the member afterwards.
  const auto request = _request;
  bool isValid = true;
  try {
    text = co_await _validator->Validate(request->TokenName, std::move(text));
  } catch (...) {  // the validator has told the player
    // The failure is only noted here, so that both outcomes pass the check for a newer request
    // before they touch the keyboard.
    isValid = false;
  }
  if (request != _request) co_return;  // the game asks for something else by now, or is gone
  if (!isValid) {
    PresentKeyboard();
    co_return;
  }
  // The validator may have changed the text, so its result is sent and not the player's input.
  _methods->SetKeyboardInputResult({request->TokenName, text});
  _keyboard->CloseKeyboard();
}

void PellacorKeyboardHandler::CancelKeyboardInput() {
  if (_request && _keyboard->IsKeyboardSessionActive()) CancelRequest();
}

void PellacorKeyboardHandler::CancelRequest() {
  _methods->CancelKeyboardInput(_request->TokenName);
  _keyboard->CloseKeyboard();
}

void PellacorKeyboardHandler::OnKeyboardCancelled(const PellacorCancelKeyboardPayload& cancelled) {
  if (_keyboard->IsKeyboardSessionActive()) return;
  const std::string& token = cancelled.TokenName;
  if (token.empty() || (_request && token == _request->TokenName)) _keyboard->CloseKeyboard();
}

}  // namespace qs::script_slots
