#pragma once

#include <string>
#include <utility>

#include "api/meta/forward.h"
#include "base/cancellation.h"
#include "base/object.h"
#include "base/task.h"
#include "client/features/slots/meta/slot_meta_counter.h"

namespace qs::utils {
class ITime;
}

namespace qs::slots {

// Runs the decay locally, so that the meta service is not asked again for each point.
class SlotMetaCounter final : public Object, public ISlotMetaCounter {
 public:
  SlotMetaCounter(const utils::ITime& time, std::string featureName)
      : _time(time), _featureName(std::move(featureName)) {}

  const std::string& FeatureName() const override { return _featureName; }
  bool IsLoading() const override { return _isLoading; }
  bool IsAvailable() const override { return _isAvailable; }
  int PointsCount() const override { return _pointsCount; }
  int MinPoints() const override { return _minPoints; }
  int MaxPoints() const override { return _maxPoints; }
  TimeSpan TimeLeft() const override { return _timeLeft; }
  TimeSpan DecayDuration() const override { return _decayDuration; }

  void StartLoading();
  // Applies the state and restarts the decay. Throws OverflowException, and changes nothing, if a number is too large.
  void Update(const api::meta::CounterResponseDto& response, bool isAvailable);
  // Stops the decay.
  void Dispose() { _decay.Cancel(); }

 private:
  // A paused counter resumes at the start of its period.
  Task<> Decay(bool isPaused, DateTime periodStart, CancellationToken cancellation);

  const utils::ITime& _time;
  const std::string _featureName;
  bool _isLoading = false;
  bool _isAvailable = false;
  int _pointsCount = 0;
  int _minPoints = 0;
  int _maxPoints = 0;
  TimeSpan _timeLeft;
  TimeSpan _decayDuration;
  CancellationSource _decay;
};

}  // namespace qs::slots
