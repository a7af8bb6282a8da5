#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "base/container.h"
#include "client/features/persistence_missions/bars/ui/persistence_bar_template_providers.h"
#include "client/features/persistence_missions/persistence_timer_anim.h"
#include "client/gui/views/legacy_view.h"
#include "client/gui/widgets/localizable.h"
#include "client/gui/widgets/scatter_symbol_text_display.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::persistence_missions {

// What the notification says about an objective.
struct ObjectiveNotification {
  std::string Description;
  bool QualifiesForBet = false;
  std::int64_t MinimumBet = 0;
  std::string GameName;  // its scatter symbol may be in the description
};

// The notification of a map's bar. It tells the current objective, a minimum bet, or that an objective is completed.
// Otherwise it is collapsed into a small mark.
class PersistenceNotificationTooltipView final : public views::TemplateBehaviour {
 public:
  static constexpr const char* MilestoneCompletedTranslationKey = "PERSISTENCEV4:TOOLTIP_HEADER_0";
  static constexpr const char* FinalMilestoneCompletedTranslationKey = "PERSISTENCEV4:TOOLTIP_HEADER_1";
  static constexpr const char* LocalisedMinBetKey = "PERSISTENCE:MINBET_PV4";
  static constexpr AnimatorHash Locked = "Locked";
  static constexpr AnimatorHash Milestone = "Milestone";  // true collapses the notification
  static constexpr AnimatorHash RegularMilestone = "RegularMilestone";
  static constexpr AnimatorHash OnMilestoneToggled = "OnMilestoneToggled";
  static constexpr AnimatorHash OnCloseAnimationFinished = "OnCloseAnimationFinished";

  Event<> NotificationToToolTipCompleted;  // it has collapsed
  Event<> NotificationToToolTipShown;
  Event<> CollectBarButtonClicked;

  Ref<widgets::ScatterSymbolTextDisplay> DescriptionDisplay{"DescriptionDisplay"};
  Ref<Text> LockedDescriptionText{"LockedDescriptionText"};
  Ref<widgets::VerboseTimer> TimerText{"TimerText"};
  Ref<Button> DismissButton{"DismissButton"};
  Ref<Button> CollectBarButton{"CollectBarButton"};
  Ref<Animator> NotificationViewAnimator{"NotificationViewAnimator"};
  Ref<PersistenceTimerAnim> PersistenceTimer{"PersistenceTimer"};
  Ref<GameObject> IconParent{"_iconParent"};
  Asset<PersistenceNotificationTooltipTemplateProvider> Templates{"_templateProvider"};
  Ref<widgets::Localizable> HeaderText{"_headerText"};
  Ref<GameObject> MovingForwardText{"_movingForwardText"};
  Ref<GameObject> RewardAvailableText{"_rewardAvailableText"};

  void Initialise();

  void SetCurrentMission(std::shared_ptr<missions::Mission> mission);
  // The same mission, fetched again. The objective may still be celebrated, so it follows when the notification closes.
  void UpdateMission(std::shared_ptr<missions::Mission> mission) { _mission = std::move(mission); }
  void SetIsInteractable(bool isInteractable);
  // Chooses the icon that the next notification shows.
  void SetCurrentObjectiveCompleted(bool isCompleted) { _isObjectiveCompleted = isCompleted; }

  // Asked to open while it closes, the notification opens again afterwards.
  void SetToolTipVisibility(bool isVisible);
  void SetObjectiveCompletedNotificationTooltip();
  // Always opens.
  void SetObjectiveNotificationToolTip(const ObjectiveNotification& notification);
  // Opens only when the bet begins or ceases to qualify.
  void SetNotificationToolTip(const ObjectiveNotification& notification);
  void SetTime(TimeSpan timeLeft, bool shouldHide) { PersistenceTimer->SetTime(timeLeft, shouldHide, *TimerText); }
  void Reset();

 private:
  void Dismiss() { SetToolTipVisibility(false); }
  void OnClosed();
  void ShowDescription();
  void ShowMinimumBet(const ObjectiveNotification& notification);
  void UpdateIcon();
  GameObject& CreateIcon() const;

  localisation::ILocalizationManager& _localisation = Inject<localisation::ILocalizationManager>();
  std::optional<bool> _qualifiesForBet;  // empty until the first notification
  std::shared_ptr<missions::Mission> _mission;
  std::shared_ptr<missions::Objective> _objective;
  Handle<GameObject> _icon;
  bool _isObjectiveCompleted = false;
  bool _isAnimating = false;  // from opening until it has closed
  bool _mustOpenAgain = false;
};

}  // namespace qs::persistence_missions
