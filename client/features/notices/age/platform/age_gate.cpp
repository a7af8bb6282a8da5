/*
 * Asks the store for the player's age through a Java class, which answers by a message to a scene
 * object that the constructor creates. The object's component and GetUserAge share one completion
 * source, so whichever comes first, answer, parse failure or cancellation, settles the task and
 * the Try calls of the others have no effect.
 */
#include "client/features/notices/age/platform/age_gate.h"

#include <utility>

#include "client/core/device/java_calls.h"
#include "engine/engine.h"
#include "engine/log/engine_log.h"
#include "engine/native/scene_message.h"
#include "engine/scene/scene.h"

namespace qs::notices {

// Receives the store's answer.
class AgeGate::Bridge final : public Component, public ISceneMessageReceiver {
 public:
  CompletionSource<AgeSignalResult> Answer;

  void OnMessage(const std::string& method, const std::string& text) override {
    if (method != "OnAgeRequestCompleted") return;
    qs::Platform::Get<IEngineLog>().Info("OnAgeRequestCompleted " + text);
    AgeSignalResult result;
    try {
      result = AgeSignalResult::Parse(text);
    } catch (const Exception&) {
      Answer.TrySetException(std::make_exception_ptr(AgeGateException(
          {.Status = AgeSignalStatus::GenericError, .ErrorCode = AgeSignalErrorCode::DeserializationError})));
      return;
    }
    Answer.TrySetResult(std::move(result));
  }
};

AgeGate::AgeGate(AgeGateCustomResponseId customResponse)
    : _customResponse(customResponse), _bridge(&Engine::Current().GetScene().Create("StoreAgeBridge")) {
  Engine::Current().GetScene().KeepAcrossScenes(*_bridge);
  _bridge->Add<Bridge>().Answer = _answer;
}

AgeGate::~AgeGate() {
  if (_bridge) Destroy(*_bridge);
}

Task<AgeSignalResult> AgeGate::GetUserAge(const CancellationToken& token) {
  // A second call asks nothing; it returns the same task and ignores its token.
  if (!std::exchange(_isAsked, true)) {
    _cancellation = token.Register([answer = _answer] { answer.TrySetCancelled(); });
    // The cancellation is registered before this call, which may bring the answer before it
    // returns.
    device::OsUtils::JavaCall("com.orvane.vantor.age_gate.StoreAgePlugin", "askUserAge",
                              device::AndroidComponentsProvider::CurrentActivity(), static_cast<int>(_customResponse));
  }
  return _answer.GetTask();
}

}  // namespace qs::notices
