#pragma once

#include "client/features/crash/game/crash_game_view.h"
#include "client/gui/views/back_button_listener.h"
#include "client/gui/widgets/scrollable_pages_main_view.h"

namespace qs::crash {

class CrashGameTutorialButtonsView final : public Component {
 public:
  Ref<Button> ShowTutorialButton{"_showTutorialButton"};
  Ref<Button> GotItButton{"_gotItButton"};
  Ref<Button> ContinueButton{"_continueButton"};

  // The first time, the player can only continue.
  void SetTutorialButtons(bool isFirstTime);
};

// The pages that explain the rules.
class CrashGameGuidedTutorialView final : public widgets::ScrollablePagesMainView {
 public:
  Ref<Button> StartPlayingButton{"_startPlayingButton"};
  Ref<Button> CloseButton{"_closeButton"};
};

// The help that the player opens in the game.
class CrashGameTutorialView final : public Component, public ICrashGameTutorialView, public views::IBackButtonListener {
 public:
  Ref<CrashGameTutorialButtonsView> Buttons{"_buttonsView"};
  Ref<GameObject> InfoPanel{"_infoPanel"};
  TemplateRef<CrashGameGuidedTutorialView> GuidedTutorial{"_guidedTutorialTemplate"};

  void Initialize() override;
  void Dispose() override { Destroy(Owner()); }
  void OnBackButtonPressed() override { OnInfoViewClosed(); }

 private:
  void ShowGuidedTutorial();
};

}  // namespace qs::crash
