/*
 * Gives the tooltips for the charm's states a common base and one final class for each state
 * covered here. The base ties a tooltip to its state, its time-out panel and its animator, while
 * the derived classes fill in the texts or the charge bar from CharmInGameCharacterData through
 * ConfigureTooltip. Tooltips with a bar share a further base, so charging and depleting differ by
 * state and by what happens at a full charge. A time-out first marks the tooltip as closing, which
 * IsClosing() reports.
 */
#pragma once

#include "base/event.h"
#include "client/features/charms/in_game/impl/charm_in_game_character_data.h"
#include "client/gui/widgets/auto_hide_on_time_out.h"
#include "client/gui/widgets/segment_progress_bar.h"
#include "engine/motion/clip_player.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/text.h"

namespace qs::charms {

// Tells what the charm in the game does, in one of its states. It disappears by itself: its animator then raises
// "OnClose".
class CharmCharacterTooltip : public Component {
 public:
  Setting<CharmInGameCharacterState> TooltipType{"_tooltipType"};
  Ref<widgets::AutoHideOnTimeOut> AutoHidePanel{"_autoHidePanel"};
  Ref<Animator> TooltipAnimator{"_animator"};

  Event<> TooltipClosed;

  void InitializeTooltip();
  void Show() { Owner().SetActive(true); }
  void Hide();
  // Stays for as long as if it had just appeared.
  void ResetTimeOut();
  bool IsClosing() const { return _isClosing; }

  // A concrete tooltip has to override this, even with an empty body, or it stays abstract and
  // can't be created.
  virtual void ConfigureTooltip(const CharmInGameCharacterData& data) = 0;

 protected:
  // The derived class passes its state here, so TooltipType holds it as soon as the constructor
  // has run.
  explicit CharmCharacterTooltip(CharmInGameCharacterState type) { TooltipType = type; }

 private:
  // Sets the flag alone and leaves the object active, so a tooltip that is on its way out can be
  // told from one that still stays.
  void OnTimeOut() { _isClosing = true; }
  void OnClosed();

  bool _isClosing = false;
};

class CharmCharacterInfoTooltip final : public CharmCharacterTooltip {
 public:
  CharmCharacterInfoTooltip() : CharmCharacterTooltip(CharmInGameCharacterState::StartingInfo) {}

  static constexpr const char* MinBetPrefix = "Min Bet ";

  Ref<Text> CharmSkillText{"_charmSkillText"};
  Ref<Text> MinBetText{"_minBetText"};

  void ConfigureTooltip(const CharmInGameCharacterData& data) override;
};

class CharmCharacterLockedMinBetInfoTooltip final : public CharmCharacterTooltip {
 public:
  CharmCharacterLockedMinBetInfoTooltip() : CharmCharacterTooltip(CharmInGameCharacterState::MinimumBetLocked) {}

  Ref<Text> MinBetRequiredText{"_minBetRequiredText"};

  void ConfigureTooltip(const CharmInGameCharacterData& data) override;
};

class CharmCharacterKeepSpinningInfoTooltip final : public CharmCharacterTooltip {
 public:
  CharmCharacterKeepSpinningInfoTooltip() : CharmCharacterTooltip(CharmInGameCharacterState::KeepSpinning) {}

  // The text doesn't depend on the charm, so there is nothing to fill in.
  void ConfigureTooltip(const CharmInGameCharacterData&) override {}
};

// A segment of a charge bar. The last one that is lit pulses.
class CharmsChargeProgressSegment final : public Component {
 public:
  Ref<Image> GlowImage{"_glowImage"};
  // The glow colour and the alpha below are kept as settings, apart from the image and the group,
  // whose current values an animation may have changed.
  Setting<Color> GlowImageDefaultColor{"_glowImageDefaultColor"};
  Ref<CanvasGroup> SegmentCanvasGroup{"_segmentCanvasGroup"};
  Setting<float> SegmentCanvasGroupDefaultAlpha{"_segmentCanvasGroupDefaultAlpha", 1};
  Ref<ClipPlayer> AnimationComponent{"_animationComponent"};

  void ResetSegmentAnimation();
  void PlayAnimation() { AnimationComponent->Play(); }
};

// The base of the tooltips with a charge bar.
class CharmCharacterProgressTooltip : public CharmCharacterTooltip {
 public:
  Ref<widgets::SegmentProgressBar> ChargeProgressBar{"_chargeProgressBar"};

  void ConfigureTooltip(const CharmInGameCharacterData& data) override;

 protected:
  using CharmCharacterTooltip::CharmCharacterTooltip;
};

class CharmCharacterChargingInfoTooltip final : public CharmCharacterProgressTooltip {
 public:
  CharmCharacterChargingInfoTooltip() : CharmCharacterProgressTooltip(CharmInGameCharacterState::Charging) {}

  // Progress is a fraction, and this is the same limit at which CharmGameIconPresenter opens the
  // popup: 0.9 still charges, 1 is full.
  static constexpr float ChargeCompleteValue = 1;

  // A popup announces a full charge, so the tooltip hides.
  void ConfigureTooltip(const CharmInGameCharacterData& data) override;
};

// Keeps the inherited ConfigureTooltip, so it lacks the special case that the charging tooltip has
// for a full bar.
class CharmCharacterDepletingInfoTooltip final : public CharmCharacterProgressTooltip {
 public:
  CharmCharacterDepletingInfoTooltip() : CharmCharacterProgressTooltip(CharmInGameCharacterState::Depleting) {}
};

}  // namespace qs::charms
