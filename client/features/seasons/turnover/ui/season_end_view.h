#pragma once

#include <string>

#include "client/gui/views/root_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"

namespace qs::seasons {

// Tells the player which tier he has reached. The button counts down before it can be pressed.
class SeasonEndView final : public views::RootView {
 public:
  Event<> AcceptButtonClicked;

  Ref<Button> AcceptButton{"_acceptButton"};
  Ref<widgets::Localizable> AcceptButtonText{"_acceptButtonText"};
  Ref<widgets::Localizable> ReachedTierLabel{"_reachedTierLabel"};

  void Initialize() override;
  void Configure(const std::string& lastTierName, int delayInSeconds);

 private:
  void CountDown();
  void OnAccepted();

  int _secondsLeft = 0;
};

}  // namespace qs::seasons
