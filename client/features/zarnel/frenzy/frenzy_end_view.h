#pragma once

#include <string>

#include "client/features/zarnel/tiers/rewards_footer_view.h"
#include "client/gui/views/back_button_listener.h"
#include "engine/scene/game_object.h"

namespace qs::zarnel {

// Tells that the frenzy is over, above the tier ladder.
class FrenzyEndView final : public Component, public views::IBackButtonListener {
 public:
  Ref<Button> CloseButton{"_button"};
  Ref<FrenzyFooterView> Footer{"_frenzyFooterView"};

  // With how much more the milestones granted, such as "50%".
  void Show(const std::string& percentage) {
    Owner().SetActive(true);
    Footer->SetText(percentage);
    Footer->SetTime({});
  }
  void OnBackButtonPressed() override { Owner().SetActive(false); }

 private:
  void OnCreated() override { CloseButton->Clicked += {this, &FrenzyEndView::OnBackButtonPressed}; }
};

}  // namespace qs::zarnel
