#pragma once

#include <cstdint>
#include <string>

#include "base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"

namespace qs::widgets {

// A balance on screen that counts up to its new value:
//
//   view.Balance->InitializeWithFormat(wallet.DisplayBalance().Value());
//   view.Balance->IncrementTo(newBalance);
class BaseIncrementalCurrencyComponent : public Component {
 public:
  Setting<bool> ShouldPlayDecrementAnimation{"ShouldPlayDecrementAnimation"};  // else it jumps to a lower value
  Setting<float> IncrementTime{"IncrementTime", 1};                            // the longest a count may take
  Setting<float> IncrementTimePerUnit{"IncrementTimePerUnit", 0.1f};

  Event<> AnimationStarted;
  Event<> AnimationFinished;  // also raised when the value jumps without counting

  // Shows the balance at once, also during a count. The format is ignored: the number is always written like 1,234,567.
  void Initialize(std::int64_t balance, std::string prefix = {}, std::string suffix = {}, std::string format = {});
  // Calls Initialize with the number format of the player's language.
  void InitializeWithFormat(std::int64_t balance);
  void IncrementTo(std::int64_t balance);
  // Adds to the target value, not to the displayed one.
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
