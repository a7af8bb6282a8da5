/*
 * Runs the help inside the game: first an info panel with two buttons, then, on request, the pages
 * that explain the rules. Closing from either stage raises OnInfoViewClosed, and opening the pages
 * raises TutorialViewed.
 */
#include "client/features/crash/tutorial/ui/crash_game_tutorial_view.h"

template class qs::KnownComponent<qs::crash::CrashGameTutorialView>;  // only templates name it

namespace qs::crash {

void CrashGameTutorialButtonsView::SetTutorialButtons(bool isFirstTime) {
  ShowTutorialButton->Owner().SetActive(!isFirstTime);
  GotItButton->Owner().SetActive(!isFirstTime);
  ContinueButton->Owner().SetActive(isFirstTime);
}

void CrashGameTutorialView::Initialize() {
  // The player opened this help himself, so the continue button is hidden and the other two show.
  Buttons->SetTutorialButtons(false);
  Buttons->GotItButton->Clicked += {this, [this] { OnInfoViewClosed(); }};
  Buttons->ShowTutorialButton->Clicked += {this, &CrashGameTutorialView::ShowGuidedTutorial};
}

void CrashGameTutorialView::ShowGuidedTutorial() {
  InfoPanel->SetActive(false);
  const auto& pages = GuidedTutorial.Create(&Owner());
  // The pages exist only from here on, so their buttons cannot be wired in Initialize().
  for (const auto* each : {&pages.StartPlayingButton, &pages.CloseButton}) {
    (*each)->Clicked += {this, [this] { OnInfoViewClosed(); }};
  }
  TutorialViewed();
}

}  // namespace qs::crash
