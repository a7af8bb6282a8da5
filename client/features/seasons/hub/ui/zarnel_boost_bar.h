#pragma once

#include "api/shared/forward.h"
#include "base/time.h"
#include "client/gui/views/back_button_listener.h"
#include "client/gui/widgets/base_display_timer.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "client/gui/widgets/localizable.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::seasons {

// What a Zarnel boost adds to the points that the player earns, in percent: 50 for a factor of 1.5.
float GetBoostPercentage(const api::shared::IAllocatedItem& boost);

// Shows a Zarnel boost, and empties as it runs out:
//   Record<ZarnelBoostBar> BoostBar{"_boostBar"};
struct ZarnelBoostBar {
  Ref<Animator> BarAnimator{"_animator"};
  Ref<widgets::Localizable> Label{"_label"};
  Ref<widgets::BaseDisplayTimer> Timer{"_timer"};
  Ref<widgets::BaseProgressBar> ProgressBar{"_progressBar"};

  void Show(const api::shared::IAllocatedItem& boost) const;
  void Hide() const;
};

// Explains the boost.
class ZarnelBoostBarInfoView final : public Component, public views::IBackButtonListener {
 public:
  Ref<Button> CloseButton{"CloseButton"};
  Ref<widgets::Localizable> TitleText{"TitleText"};
  Ref<widgets::Localizable> DescriptionText{"DescriptionText"};

  void Show(float percentage, TimeSpan remaining);
  void Hide() { Owner().SetActive(false); }
  void OnBackButtonPressed() override { Hide(); }

 private:
  void OnCreated() override;
};

}  // namespace qs::seasons
