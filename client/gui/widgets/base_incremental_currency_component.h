#pragma once

#include <cstdint>
#include <string>

#include "base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::widgets {

// A balance on screen that counts up to its new value:
//
//   CurrencyFormatUtil::InitializeWithFormat(*view.Balance, wallet.DisplayBalance().Value());
//   view.Balance->IncrementTo(newBalance);
class BaseIncrementalCurrencyComponent : public Component {
 public:
  Setting<bool> ShouldPlayDecrementAnimation{"ShouldPlayDecrementAnimation"};  // else it jumps to a lower value
  Setting<float> IncrementTime{"IncrementTime", 1};                            // the most that a count takes
  Setting<float> IncrementTimePerUnit{"IncrementTimePerUnit", 0.1f};

  Event<> AnimationStarted;
  Event<> AnimationFinished;  // also after a jump

  // Shows the balance at once. A count that runs goes on from there. The number always looks like 1,234,567, whatever
  // the format.
  void Initialize(std::int64_t balance, std::string prefix = {}, std::string suffix = {}, std::string format = {});
  void IncrementTo(std::int64_t balance);
  // On from where it is counting to.
  void IncrementBy(std::int64_t amount) { IncrementTo(_finalBalance + amount); }
  void FinishAnimation();

  std::int64_t CurrentBalance() const { return _currentBalance; }
  bool IsAnimationPlaying() const { return _isAnimationPlaying; }
  void SetIsAnimationPlaying(bool isPlaying) { _isAnimationPlaying = isPlaying; }

  void OnUpdate(float seconds) override;

 protected:
  virtual void SetFormattedText(const std::string& text) = 0;

 private:
  void UpdateText();

  std::int64_t _finalBalance = 0;
  std::int64_t _startBalance = 0;
  std::int64_t _currentBalance = 0;
  std::string _prefix;
  std::string _suffix;
  std::string _format;
  float _duration = 1;
  float _timeLeft = 0;
  bool _isAnimationPlaying = false;
};

}  // namespace qs::widgets
