/*
 * Declares the views and presenters of the tutorial's popups. A view binds its widgets by name,
 * and its presenter attaches the handlers in Initialize(). The presenters share no state directly:
 * they meet in the injected tutorial, game manager and view manager, through which one popup
 * claims a step, ends the tutorial or opens the next popup.
 */
#pragma once

#include "client/features/crash/tutorial/ui/crash_game_tutorial_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::crash {

class CrashGameTutorial;
class CrashGameTutorialManager;
class IOpenCrashGameCommand;

class CrashGameLobbyTutorialView final : public views::BaseClosableView {
 public:
  // The tests tap this button as CrashGameLobbyTutorialPopup/_goButton, so a new name has to reach
  // them too.
  Ref<Button> GoButton{"_goButton"};
};

// Invites the player from the lobby to the crash game.
class CrashGameLobbyTutorialPresenter final : public views::BaseClosablePresenter<CrashGameLobbyTutorialView> {
 public:
  void Initialize() override;

 private:
  void OnGoClicked();
  // Runs detached from OnGoClicked(), so it catches and logs its own errors.
  Task<> ClaimAndOpenGame();
  // Also handles the close button. It claims the step unless Go has already done so.
  void OnBackButtonPressed() override;

  CrashGameTutorial& _tutorial = Inject<CrashGameTutorial>();
  IOpenCrashGameCommand& _openGame = Inject<IOpenCrashGameCommand>();
};

class CrashGameIntroTutorialView final : public views::RootView {
 public:
  // Shared with the help inside the game. Here it is switched to its first-time state, in which
  // only the continue button shows.
  Ref<CrashGameTutorialButtonsView> Buttons{"_buttonsView"};
};

// Welcomes the player in the crash game, which waits for him.
class CrashGameIntroTutorialPresenter final : public views::BasePresenter<CrashGameIntroTutorialView> {
 public:
  void Initialize() override;

 private:
  void OnContinueClicked();

  CrashGameTutorialManager& _game = Inject<CrashGameTutorialManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

class CrashGameIntroTutorialConfirmationView final : public views::RootView {
 public:
  Ref<Button> SkipButton{"_skipButton"};
  Ref<Button> ShowButton{"_showButton"};
};

// Asks whether he wants the rules explained.
class CrashGameIntroTutorialConfirmationPresenter final
    : public views::BasePresenter<CrashGameIntroTutorialConfirmationView> {
 public:
  void Initialize() override;

 private:
  // Both answers claim the step, so declining the explanation completes it as well. Only skipping
  // closes the tutorial at once.
  void OnSkipClicked();
  void OnShowClicked();

  CrashGameTutorial& _tutorial = Inject<CrashGameTutorial>();
  CrashGameTutorialManager& _game = Inject<CrashGameTutorialManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

class CrashGameGuidedTutorialInfoView final : public views::BaseClosableView {
 public:
  Ref<Button> StartPlayingButton{"_startPlayingButton"};
};

// Explains the rules. The game goes on when it is closed.
class CrashGameGuidedTutorialInfoPresenter final
    : public views::BaseClosablePresenter<CrashGameGuidedTutorialInfoView> {
 public:
  void Initialize() override;

 private:
  // Tells the game that the tutorial is over before the base class handles the closing.
  void OnBackButtonPressed() override;

  CrashGameTutorialManager& _game = Inject<CrashGameTutorialManager>();
};

}  // namespace qs::crash
