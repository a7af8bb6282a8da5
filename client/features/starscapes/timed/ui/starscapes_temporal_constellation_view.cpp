/*
 * Turns clicks and swipes into animations and events. A scroll sets an animator trigger, locks
 * further scrolling and raises its event; when the animator reports the end, the matching ended
 * event goes out. The view does not unlock scrolling by itself, so the listener has to call
 * SetCanScroll once it knows the new position.
 */
#include "client/features/starscapes/timed/ui/starscapes_temporal_constellation_view.h"

#include <utility>

#include "engine/assets/skeleton_rule.h"

namespace qs::starscapes {
namespace {

// Each is a trigger, and the event that tells that its animation has ended.
constexpr AnimatorHash kRotateRight = "RotateRight";
constexpr AnimatorHash kRotateLeft = "RotateLeft";
constexpr AnimatorHash kFadeOut = "FadeOut";
constexpr AnimatorHash kFadeIn = "FadeIn";  // follows the fade-out by itself

// The constant exists for its initialiser, which sets the slot count while statics are
// initialised. Five slots put the centre at (5 - 1) / 2 = 2.
const bool kHasFiveSlots = AmendSkeleton<StarscapesTemporalConstellationView>("_elements", {.Count = 5});
const bool kMovesWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Trigger(kRotateRight), kRotateRight);
  AnimatorScript::Add(AnimatorStimulus::Trigger(kRotateLeft), kRotateLeft);
  AnimatorScript::Add(AnimatorStimulus::Trigger(kFadeOut), kFadeOut);
  // Tied to the fade-out trigger, because nothing in this view sets kFadeIn; one call of FadeOut
  // thus leads to both ended events.
  AnimatorScript::Add(AnimatorStimulus::Trigger(kFadeOut), kFadeIn, 0.1f);
  return true;
}();

}  // namespace

void StarscapesTemporalConstellationView::Initialize() {
  BaseClosableView::Initialize();
  _navigateButton->Clicked += {this, [this] { NavigateToCurrentConstellation(); }};
  _revivedWidget->Button->Clicked += {this, [this] { NavigateToRevivedConstellation(); }};
  _scrollLeftButton->Clicked += {this, &StarscapesTemporalConstellationView::RotateToLeft};
  _scrollRightButton->Clicked += {this, &StarscapesTemporalConstellationView::RotateToRight};
  _swipeDetector->SwipeHappened += {this, &StarscapesTemporalConstellationView::OnSwipe};
  _zarnelButton->Clicked += {this, &StarscapesTemporalConstellationView::OnZarnelClicked};
  _galaxyButton->Clicked += {this, [this] { GalaxyButtonClicked(); }};
  // Both rotations end in the same event, as the listener has learned the direction when the
  // scroll began.
  _animator->AddListener(kRotateRight, {this, [this] { ScrollEnded(); }});
  _animator->AddListener(kRotateLeft, {this, [this] { ScrollEnded(); }});
  _animator->AddListener(kFadeOut, {this, [this] { FadeOutEnded(); }});
  _animator->AddListener(kFadeIn, {this, [this] { FadeInEnded(); }});
}

void StarscapesTemporalConstellationView::RotateToLeft() {
  _animator->SetTrigger(kRotateRight);  // the constellations move the other way
  // Locks before the event goes out, so that a second click or swipe during the rotation is
  // ignored.
  SetCanScroll(false, false);
  ScrollLeft();
}

void StarscapesTemporalConstellationView::RotateToRight() {
  _animator->SetTrigger(kRotateLeft);
  SetCanScroll(false, false);
  ScrollRight();
}

void StarscapesTemporalConstellationView::OnSwipe(float direction) {
  // A swipe does not pass through the buttons, so their Interactable cannot stop it and the flags
  // are checked instead. A direction of 0 does nothing.
  if (direction < 0 && _canScrollLeft) RotateToLeft();
  if (direction > 0 && _canScrollRight) RotateToRight();
}

void StarscapesTemporalConstellationView::OnZarnelClicked() {
  ZarnelButtonClicked();
  // Stays off until SetLoadingState(false) turns it on again, so a second click cannot raise the
  // event twice.
  _zarnelButton->Interactable = false;
}

// Ending the loading state enables both scroll buttons whatever the flags say, so SetCanScroll has
// to be called afterwards to restore the limits.
void StarscapesTemporalConstellationView::SetLoadingState(bool isLoading) {
  _loadingContainer->SetActive(isLoading);
  for (const auto& each : _activeElementContainers) each->SetActive(!isLoading);
  for (const auto* each :
       {&_galaxyButton, &_zarnelButton, &_scrollLeftButton, &_scrollRightButton, &_navigateButton, &CloseButton}) {
    (*each)->Interactable = !isLoading;
  }
}

void StarscapesTemporalConstellationView::SetCanScroll(bool canScrollRight, bool canScrollLeft) {
  _canScrollRight = canScrollRight;
  _canScrollLeft = canScrollLeft;
  _scrollRightButton->Interactable = canScrollRight;
  _scrollLeftButton->Interactable = canScrollLeft;
}

void StarscapesTemporalConstellationView::FadeOut() {
  // Keeps the player from scrolling while the content is about to be replaced.
  SetCanScroll(false, false);
  _animator->SetTrigger(kFadeOut);
}

void StarscapesTemporalConstellationView::DisableNavigationButtons() {
  _navigateButton->Owner().SetActive(false);
  _revivedWidget->DisableNavigation();
}

void StarscapesTemporalConstellationView::UpdateNavigationButtonsVisibility(TemporalConstellationStatus status,
                                                                            int constellationId) {
  _navigateButton->Owner().SetActive(status != TemporalConstellationStatus::Present);
  _revivedWidget->UpdateNavigationButtonsVisibility(constellationId);
}

void StarscapesTemporalConstellationView::SetUpRevivedTimer(
    std::shared_ptr<TemporalConstellation> revived, const std::shared_ptr<widgets::ITimerViewModel>& countdown) {
  // The countdown is shared, not moved, because the panel needs the same one to show the same time
  // as the widget.
  _revivedWidget->Configure(std::move(revived), countdown);
  ActiveConstellation->SetReviveTimer(countdown);
}

}  // namespace qs::starscapes
