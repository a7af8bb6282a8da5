/*
 * Describes one widget for the Zarnel points: its counter, rewards button, animator and optional
 * extras. ZarnelPointsWidgetController compares WidgetType to pick a template and copies state
 * between widgets, while each widget ties its own animator to its counter.
 */
#pragma once

#include "client/features/zarnel/frenzy_topbar_widget.h"
#include "client/gui/widgets/base_display_timer.h"
#include "client/gui/widgets/base_incremental_currency_component.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace qs::topbar {

enum class TopBarWidgetType { Default, Frenzy };

// One variant of the Zarnel points display on the redesigned bar.
class TopBarZarnelPointsWidget : public Component {
 public:
  Setting<TopBarWidgetType> WidgetType{"_widgetType"};
  Ref<widgets::BaseIncrementalCurrencyComponent> ZarnelCurrency{"_zarnelCurrency"};
  Ref<qs::Animator> Animator{"_animator"};
  Ref<Button> RewardsButton{"_rewardsButton"};
  Ref<Image> ProfileBadge{"_profileBadge", Presence::Optional};
  Ref<widgets::BaseDisplayTimer> Timer{"_timer", Presence::Optional};
  Ref<zarnel::FrenzyTopbarWidget> FrenzyTopbarWidget{"_frenzyTopbarWidget", Presence::Optional};

  void SetInteractable(bool isInteractable) { RewardsButton->Interactable = isInteractable; }
  // A widget without a timer ignores the time.
  void SetTimer(TimeSpan time) {
    if (Timer) Timer->SetTime(time);
  }

 private:
  void OnCreated() override {
    // The two handlers hold IsUpdatingZarnel true while the counter animates, from
    // AnimationStarted to AnimationFinished.
    ZarnelCurrency->AnimationStarted += {this, [this] { Animator->SetBool("IsUpdatingZarnel", true); }};
    ZarnelCurrency->AnimationFinished += {this, [this] { Animator->SetBool("IsUpdatingZarnel", false); }};
  }
};

}  // namespace qs::topbar
