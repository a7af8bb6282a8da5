/*
 * Drives the tutorial's popups: the lobby invitation, the welcome in the game, the question
 * whether to explain the rules, and the explanation. Claims go through the tutorial object, while
 * the game's manager is told when its tutorial is shown, viewed and closed. Within the game, the
 * welcome opens the question, and the question either ends the tutorial or hands over to the
 * explanation, which ends it on closing.
 */
#include "client/features/crash/tutorial/ui/crash_game_tutorial_popups.h"

#include "base/log/log.h"
#include "client/features/crash/game/crash_game_tutorial_manager.h"
#include "client/features/crash/open_crash_game_command.h"
#include "client/features/crash/tutorial/impl/crash_game_tutorial.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::crash {

using views::ViewDefinitions;

void CrashGameLobbyTutorialPresenter::Initialize() {
  View().CloseClicked += {this, &CrashGameLobbyTutorialPresenter::OnBackButtonPressed};
  View().GoButton->Clicked += {this, &CrashGameLobbyTutorialPresenter::OnGoClicked};
}

void CrashGameLobbyTutorialPresenter::OnGoClicked() {
  // Blocks a second tap during the claim, and tells OnBackButtonPressed() that a claim is already
  // under way.
  View().GoButton->Interactable = false;
  Spawn(ClaimAndOpenGame());
}

Task<> CrashGameLobbyTutorialPresenter::ClaimAndOpenGame() {
  try {
    co_await _tutorial.Claim();
    // The player may leave during the wait, so this is asked only after it. A failed claim throws
    // past this line.
    if (!HasPlayerLeft()) _openGame.Execute();
  } catch (...) {
    Log::Warn(this, "Error when trying to claim Crash Game Lobby tutorial: {0}", MessageOf(std::current_exception()));
  }
  // Reached after success and failure alike, since Go stays disabled and the popup would be of no
  // more use.
  CloseView();
}

void CrashGameLobbyTutorialPresenter::OnBackButtonPressed() {
  // Closing counts as an answer too, but after a tap on Go the claim has already been made. Its
  // result is not awaited here.
  if (View().GoButton->Interactable) _tutorial.Claim().Ignore();
  ClosablePresenter::OnBackButtonPressed();
}

void CrashGameIntroTutorialPresenter::Initialize() {
  _game.ShowTutorial();
  View().Buttons->SetTutorialButtons(true);
  View().Buttons->ContinueButton->Clicked += {this, &CrashGameIntroTutorialPresenter::OnContinueClicked};
}

void CrashGameIntroTutorialPresenter::OnContinueClicked() {
  _viewManager.OpenView(ViewDefinitions::CrashGameIntroTutorialConfirmationPopup);
}

void CrashGameIntroTutorialConfirmationPresenter::Initialize() {
  View().SkipButton->Clicked += {this, &CrashGameIntroTutorialConfirmationPresenter::OnSkipClicked};
  View().ShowButton->Clicked += {this, &CrashGameIntroTutorialConfirmationPresenter::OnShowClicked};
}

void CrashGameIntroTutorialConfirmationPresenter::OnSkipClicked() {
  _tutorial.Claim().Ignore();
  CloseView();
  _game.CloseTutorial();
}

void CrashGameIntroTutorialConfirmationPresenter::OnShowClicked() {
  _tutorial.Claim().Ignore();
  // CloseTutorial() is left to the guided popup, which calls it when it closes. Calling it here
  // would end the tutorial before the rules are shown.
  _viewManager.OpenView(ViewDefinitions::CrashGameGuidedInfoPopup);
  CloseView();
}

void CrashGameGuidedTutorialInfoPresenter::Initialize() {
  _game.GuidedTutorialViewed();
  View().CloseClicked += {this, &CrashGameGuidedTutorialInfoPresenter::OnBackButtonPressed};
  // Shares the close button's handler, so both ways out reach CloseTutorial().
  View().StartPlayingButton->Clicked += {this, &CrashGameGuidedTutorialInfoPresenter::OnBackButtonPressed};
}

void CrashGameGuidedTutorialInfoPresenter::OnBackButtonPressed() {
  _game.CloseTutorial();
  ClosablePresenter::OnBackButtonPressed();
}

}  // namespace qs::crash
