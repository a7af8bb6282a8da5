/*
 * Runs a tutorial popup's highlights and reports what happens through events. Configure keeps the
 * payload, highlights matching particle effects once and starts a routine that looks for matching
 * elements until it finds some or gives up. If the popup closes by a click on an element, the
 * routine stays alive and searches again when the elements are lost. Ok and Dispose both go
 * through ResetTutorialContainer, which stops the routine, restores the highlights and drops the
 * payload.
 */
#include "client/features/tutorials/popups/tutorial_view.h"

#include <algorithm>
#include <utility>

#include "base/enum_name.h"
#include "base/log/log.h"
#include "client/features/tutorials/popups/tutorial_effect_subject.h"
#include "client/features/tutorials/tutorial_configuration.h"
#include "client/features/tutorials/tutorial_subject.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"

template class qs::KnownComponent<qs::tutorials::TutorialView>;

namespace qs::tutorials {
namespace {

constexpr float WaitForTutorialSubjectStep = 0.1f;
// The first attempt comes without a pause, so giving up takes 99 times 0.1 s, about 9.9 s.
constexpr int WaitForTutorialSubjectAttempts = 100;

template <class Subject>
std::vector<Handle<Subject>> SubjectsOf(TutorialEvent event, Search search) {
  std::vector<Handle<Subject>> found;
  for (Subject* each : Engine::Current().GetScene().FindAll<Subject>(search)) {
    if (each->SubjectOfTutorialEvent == event) found.push_back(each);
  }
  return found;
}

}  // namespace

void TutorialView::Initialize() {
  if (OkButton) OkButton->Clicked += {this, &TutorialView::OnOkClicked};
}

void TutorialView::Dispose() {
  ResetTutorialContainer();
  RootView::Dispose();
}

void TutorialView::Configure(const CreateTutorialViewPayload& payload) {
  _payload = payload;
  HighlightEffects(payload.TutorialEvent);
  CheckForAnyTutorialSubjects();
  if (Spotlight && payload.SpotlightTransform) {
    Spotlight->Rect().SetPosition(payload.SpotlightTransform->Position());
  }
}

void TutorialView::CheckForAnyTutorialSubjects() {
  StopRoutine(std::exchange(_search, nullptr));
  // Without a payload, before Configure or after a reset, no search starts.
  if (!_payload) return;
  const bool isRequired = _payload->Configuration && _payload->Configuration->CloseOnSubjectClick;
  _search = StartRoutine(FindSubjects(_payload->TutorialEvent, isRequired));
}

void TutorialView::ResetTutorialContainer() {
  StopRoutine(std::exchange(_search, nullptr));
  // The list is emptied before the loop, and elements destroyed in the meantime have empty
  // handles, so a repeated reset has nothing to restore.
  for (const auto& each : std::exchange(_subjects, {})) {
    if (each) each->Reset();
  }
  for (const auto& each : std::exchange(_effects, {})) {
    if (each) each->Reset();
  }
  _payload.reset();
  if (SkipTutorialToggle) TutorialContainerReset(SkipTutorialToggle->IsOn());
}

// The screen that the tutorial is about may still be opening. It can also close or be made anew later. A popup that
// waits for a click on its elements would then have no exit, so it looks for them again.
Routine TutorialView::FindSubjects(TutorialEvent event, bool isRequired) {
  co_yield Wait::EndOfFrame();
  for (int attempt = 0; attempt < WaitForTutorialSubjectAttempts; ++attempt) {
    if (attempt > 0) co_yield Wait::ForSeconds(WaitForTutorialSubjectStep);
    auto found = SubjectsOf<TutorialSubject>(event, Search::All);
    if (found.empty()) continue;
    Log::Debug(this, "_tutorialSubjects.Count : {0} {1}", found.size(), EnumName(event));
    HighlightSubjects(std::move(found), isRequired);
    if (!isRequired) co_return;
    while (std::ranges::any_of(_subjects, &Handle<TutorialSubject>::operator bool)) {
      co_yield Wait::ForSeconds(WaitForTutorialSubjectStep);
    }
    // The loop adds 1 next, so the new search waits 0.1 s before it looks and has 99 attempts.
    attempt = 0;
  }
  if (!isRequired) co_return;
  Log::Warn(this, "Failed to find tutorial subject");
  SubjectNotFound();
}

void TutorialView::HighlightSubjects(std::vector<Handle<TutorialSubject>> found, bool closeOnClick) {
  // A new search can find elements that are highlighted already.
  for (const auto& each : std::exchange(_subjects, std::move(found))) {
    if (each) each->Reset();
  }
  for (const auto& each : _subjects) {
    // The search found these without yielding since, so their handles are used unchecked.
    each->Highlight();
    if (closeOnClick) each->ClickCallback += {this, &TutorialView::OnSubjectClicked};
  }
}

void TutorialView::HighlightEffects(TutorialEvent event) {
  _effects = SubjectsOf<TutorialEffectSubject>(event, Search::Active);
  for (const auto& each : _effects) each->Highlight();
}

void TutorialView::OnOkClicked() {
  // The payload and highlights are gone before the request goes out, so listeners find the view
  // already reset.
  ResetTutorialContainer();
  TutorialCloseRequested();
}

}  // namespace qs::tutorials
