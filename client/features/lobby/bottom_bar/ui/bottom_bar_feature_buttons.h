/*
 * Implements the concrete buttons of the bar, which differ in where their feature type comes from
 * and in which parts they can change. The general button and the timer button read the type from
 * their template, while the other two return a fixed one. Setters pass their values on to the
 * linked badge, texts, timer and progress bar, so the classes keep no copy of what is shown.
 */
#pragma once

#include <string>

#include "base/time.h"
#include "client/features/lobby/bottom_bar/ui/bottom_bar_feature_badge.h"
#include "client/features/lobby/bottom_bar/ui/bottom_bar_feature_button_base.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "client/gui/widgets/verbose_timer.h"

namespace qs::lobby {

// A button with a badge. Its template says which feature it belongs to.
class GeneralBottomBarFeatureButton : public BottomBarFeatureButtonBase {
 public:
  // With None here the button still appears in the bar, but the provider does not register it and
  // the presenter looks for no feature to set it up.
  Setting<BottomBarFeatureType> Feature{"_featureType"};
  Ref<BottomBarFeatureBadge> Badge{"_badge"};

  BottomBarFeatureType FeatureType() const override { return Feature; }
  void SetBadgeActive(bool isActive) { Badge->SetActive(isActive); }
};

class BottomBarFeatureButtonWithTimer final : public GeneralBottomBarFeatureButton {
 public:
  Ref<widgets::VerboseTimer> Timer{"_timer", Presence::Optional};

  // Has no effect if the template links no timer.
  void SetTimer(TimeSpan time) {
    if (Timer) Timer->SetTime(time);
  }
};

// Derives from the base directly, so no template can assign it to another feature.
class ZarnelStrikeBottomBarFeatureButton final : public BottomBarFeatureButtonBase {
 public:
  Ref<BottomBarFeatureBadge> Badge{"_badge"};
  Ref<widgets::VerboseTimer> Timer{"_timerText"};
  Ref<GameObject> TimerContainer{"_timerContainer"};
  Ref<widgets::BaseProgressBar> ProgressBar{"_progressBar"};

  BottomBarFeatureType FeatureType() const override { return BottomBarFeatureType::ZarnelStrike; }
  void SetBadgeActive(bool isActive) { Badge->SetActive(isActive); }
  void SetBadgeText(std::string text) { Badge->SetBadgeText(std::move(text)); }
  float Progress() const { return ProgressBar->Progress(); }
  void SetProgress(float progress) { ProgressBar->SetProgress(progress); }
  // A time of zero or less hides the container, but the timer still receives the value.
  void SetTimer(TimeSpan time) {
    TimerContainer->SetActive(time > TimeSpan());
    Timer->SetTime(time);
  }
};

class CollectablesBottomBarFeatureButton final : public BottomBarFeatureButtonBase {
 public:
  Ref<CollectablesBottomBarFeatureBadge> Badge{"_badge"};
  Ref<GameObject> CollectablesWidget{"_collectablesWidget"};
  Ref<GameObject> LabOverdriveWidget{"_labOverdriveWidget"};
  Ref<Text> Title{"_buttonTitleText"};
  Ref<GameObject> TimerContainer{"_timerContainer"};
  Ref<widgets::VerboseTimer> Timer{"_timer"};

  BottomBarFeatureType FeatureType() const override { return BottomBarFeatureType::Collectables; }
  void SetBadgeActive(bool isActive) { Badge->SetActive(isActive); }
  void UpdateBadge(std::string countText, bool hasMultipleRewards, bool hasWildcards) {
    Badge->UpdateBadge(std::move(countText), hasMultipleRewards, hasWildcards);
  }
  // Exactly one of the two widgets is active after a call, and the timer container is active only
  // in overdrive mode. The title is replaced in both directions, so a caller that ends the mode
  // must pass the normal title.
  void ToggleOverdriveMode(bool isActive, std::string title) {
    Title->SetText(std::move(title));
    CollectablesWidget->SetActive(!isActive);
    LabOverdriveWidget->SetActive(isActive);
    TimerContainer->SetActive(isActive);
  }
  void SetLabOverdriveTimer(TimeSpan remaining) { Timer->SetTime(remaining); }
};

}  // namespace qs::lobby
