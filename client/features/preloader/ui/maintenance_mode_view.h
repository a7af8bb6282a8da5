#pragma once

#include <string>

#include "base/time.h"
#include "client/gui/views/closable_view.h"
#include "engine/scene/game_object.h"
#include "engine/ui/text.h"

namespace qs::preloader {

// The misspelt name matches the templates. Their close button is the restart button.
class MaintenaceModeView final : public views::BaseClosableView {
 public:
  Ref<Text> Description{"_description"};
  Ref<Button> RestartButton{"_restartButton"};
  Ref<GameObject> Timer{"_timer"};
  Ref<Text> TimerText{"_timerText"};

  void SetDescriptionText(std::string text) { Description->SetText(std::move(text)); }
  void SetButtonInteractive(bool isInteractive) { RestartButton->Interactable = isInteractive; }
  void SetTimerActive(bool isActive) { Timer->SetActive(isActive); }
  // Shows the two largest units: "1d 2h", "1m 5s", "45s".
  void UpdateTimer(TimeSpan remaining);
};

}  // namespace qs::preloader
