#pragma once

#include <optional>
#include <vector>

#include "client/features/slots/game_screen/tolvar_rect_view.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/gui/views/root_view.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"

namespace qs::tutorials {

class TutorialEffectSubject;
class TutorialSubject;

// A popup that explains one thing, and highlights the elements on screen that it is about.
class TutorialView : public views::RootView {
 public:
  Ref<Button> OkButton{"OkButton", Presence::Optional};
  Ref<Toggle> SkipTutorialToggle{"SkipTutorialToggle", Presence::Optional};
  Ref<Text> RewardAmountText{"RewardAmountText", Presence::Optional};
  Ref<slots::TolvarRectView> TutorialTolvarRect{"TutorialTolvarRect", Presence::Optional};
  Ref<GameObject> Spotlight{"Spotlight", Presence::Optional};

  Event<> TutorialButtonClicked;  // on a highlighted element that closes the popup
  Event<> TutorialCloseRequested;
  Event<> SubjectNotFound;             // an element that the popup needs
  Event<bool> TutorialContainerReset;  // with the state of the toggle that skips the tutorial

  void Initialize() override;
  void Dispose() override;

  void Configure(const CreateTutorialViewPayload& payload);
  // Looks for the elements again, for example because the screen below has changed.
  void CheckForAnyTutorialSubjects();
  void ResetTutorialContainer();
  // For a popup that points at the game's bottom bar. Call it once, after Configure.
  void SetTolvarRect() {
    if (_payload && TutorialTolvarRect) TutorialTolvarRect->Initialize(_payload->TolvarRect);
  }

 private:
  Routine FindSubjects(TutorialEvent event, bool isRequired);
  void HighlightSubjects(std::vector<Handle<TutorialSubject>> found, bool closeOnClick);
  void HighlightEffects(TutorialEvent event);
  void OnOkClicked();
  void OnSubjectClicked() { TutorialButtonClicked(); }

  std::optional<CreateTutorialViewPayload> _payload;
  std::vector<Handle<TutorialSubject>> _subjects;
  std::vector<Handle<TutorialEffectSubject>> _effects;
  RoutineHandle _search;
};

}  // namespace qs::tutorials
