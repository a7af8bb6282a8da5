#pragma once

#include <cstdint>
#include <memory>
#include <utility>

#include "client/features/offers/deal_button_reel_animation_view.h"
#include "client/gui/widgets/base_display_timer.h"
#include "engine/motion/animator.h"
#include "engine/scene/operation.h"
#include "engine/ui/button.h"

namespace qs::utils {
class ITimer;
}

namespace qs::lobby {

// One look of the deal button: the default one, or a campaign's own.
class DealButtonVariant : public Component, public IPointerDownHandler, public IPointerUpHandler {
 public:
  BoundCalls TimeLowNotification{"_timeLowNotification"};  // called once, when at most an hour is left
  Ref<Button> DealButton{"_button"};
  Ref<widgets::BaseDisplayTimer> TimeDisplay{"_timeDisplay"};
  Ref<Animator> ButtonAnimator{"_animator"};
  Setting<std::int32_t> AlertInterval{"_alertInterval", 60};  // seconds between attention animations
  Ref<GameObject> TimerContainer{"_timerContainer"};
  Ref<offers::DealButtonReelAnimationView> ReelAnimationView{"_reelAnimationView", Presence::Optional};

  virtual void Show();
  void Hide();
  void Dispose() { ToggleReels(false); }
  void SetExpiry(TimeSpan timeLeft);
  void SubscribeToClick(Action listener) { DealButton->Clicked += listener; }
  void ResubscribeToClick(Action listener) {
    DealButton->Clicked.Clear();
    SubscribeToClick(std::move(listener));
  }

  void OnPointerDown(PointerEvent&) override { ButtonAnimator->SetTrigger("PressedDown_Trigger"); }
  void OnPointerUp(PointerEvent&) override { ButtonAnimator->SetTrigger("PressedUp_Trigger"); }

 protected:
  void OnCreated() override;
  virtual void InvokeTimeLowNotification();

 private:
  void Alert() { ButtonAnimator->SetTrigger("Alert_Trigger"); }
  void ToggleReels(bool isOn);

  std::shared_ptr<utils::ITimer> _alertTimer;
  std::shared_ptr<utils::ITimer> _timeLowTimer;
  bool _timeLowInvoked = false;
  bool _isShown = false;
};

// The look inside a slot game. It has no press animations and no time-low notification.
class DealButtonInSlotVariant final : public DealButtonVariant {
 public:
  void Show() override;
  void OnPointerDown(PointerEvent&) override {}
  void OnPointerUp(PointerEvent&) override {}

 private:
  void InvokeTimeLowNotification() override {}
};

// A template can wire this to a variant's time-low notification.
class DealButtonLowTimeAnimationHelper final : public Component {
 public:
  Ref<Animator> LowTimeAnimator{"_animator", Presence::Optional};  // if not set, the one on this object

  void SetLowTimeAnimationTrigger();

 private:
  Operation _setTrigger{"SetLowTimeAnimationTrigger", &DealButtonLowTimeAnimationHelper::SetLowTimeAnimationTrigger};
};

}  // namespace qs::lobby
