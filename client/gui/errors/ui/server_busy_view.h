#pragma once

#include <string>

#include "base/time.h"
#include "client/gui/views/root_view.h"
#include "client/gui/widgets/base_display_timer.h"
#include "engine/scene/game_object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::errors {

// Tells the player that the backend is overloaded, and offers a retry after a cooldown.
class ServerBusyView final : public views::RootView {
 public:
  Event<> RetryClicked;

  Ref<Button> RetryButton{"_retryButton"};
  Ref<widgets::BaseDisplayTimer> Timer{"_timer"};
  Ref<Text> UserAndBuildInfo{"_userAndBuildInfo"};
  Ref<GameObject> ButtonContainer{"_buttonContainer"};
  Ref<GameObject> CountdownContainer{"_countdownContainer"};

  void Initialize() override { RetryButton->Clicked += {this, &ServerBusyView::OnRetryButtonClick}; }

  void Configure(const std::string& errorUid, const std::string& version, TimeSpan cooldownDuration);
  void Hide() { Owner().SetActive(false); }
  void Show() { Owner().SetActive(true); }

  void OnUpdate(float seconds) override;

 private:
  void OnRetryButtonClick() { RetryClicked(); }

  DateTime _cooldownEnd;  // on the device's clock, so the cooldown also runs while the view is hidden
};

}  // namespace qs::errors
