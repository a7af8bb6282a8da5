#pragma once

#include "base/cancellation.h"
#include "base/completion_source.h"
#include "client/features/notices/age/platform/age_signal_result.h"
#include "engine/scene/game_object.h"

namespace qs::notices {

// The answers that the application's Java class can give without asking the store.
enum class AgeGateCustomResponseId {
  UseRealData,
  Verified18Plus,
  Supervised13To17,
  Unknown,
  ApiNotAvailable,
  PlayServicesVersionOutdated,
  InternalError,
};

// Asks the device's store for the player's age, once. Make a new one for the next question.
class AgeGate final : public Object {
 public:
  explicit AgeGate(AgeGateCustomResponseId customResponse);
  ~AgeGate() override;

  // Fails with an AgeGateException if the store's answer cannot be read. There is no time limit, but the caller can end
  // the wait.
  Task<AgeSignalResult> GetUserAge(const CancellationToken& token = {});

 private:
  class Bridge;

  const AgeGateCustomResponseId _customResponse;
  const CompletionSource<AgeSignalResult> _answer;
  const Handle<GameObject> _bridge;
  bool _isAsked = false;
  CancellationRegistration _cancellation;
};

}  // namespace qs::notices
