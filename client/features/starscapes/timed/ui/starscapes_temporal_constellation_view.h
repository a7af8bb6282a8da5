/*
 * Declares the screen that shows the carousel, without any knowledge of which constellation is
 * active. It reports input and finished animations through events, and its methods tell it what to
 * allow or show next. After a scroll or fade has begun, scrolling stays locked until SetCanScroll
 * is called.
 */
#pragma once

#include <memory>

#include "client/features/starscapes/home/starscapes_revive_satellite_navigation_button.h"
#include "client/features/starscapes/timed/ui/active_seasonal_constellation.h"
#include "client/features/starscapes/timed/ui/seasonal_constellation_element.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/swipe_detector.h"

namespace qs::starscapes {

// All constellations of one kind as a carousel, and a panel that describes the one in its centre.
class StarscapesTemporalConstellationView : public views::BaseClosableView {
 public:
  Event<> NavigateToCurrentConstellation;
  Event<> NavigateToRevivedConstellation;
  // Raised when the rotation starts, not when it ends; ScrollEnded follows for either direction.
  Event<> ScrollLeft;
  Event<> ScrollRight;
  Event<> ScrollEnded;
  // The moment to exchange the content, before the fade-in shows it again.
  Event<> FadeOutEnded;
  Event<> FadeInEnded;
  Event<> ZarnelButtonClicked;  // once
  Event<> GalaxyButtonClicked;

  Ref<ActiveSeasonalConstellation> ActiveConstellation{"_activeConstellation"};
  // Filled by position, with the active constellation in the middle element, so the order of the
  // list matters.
  RefList<SeasonalConstellationElement> Elements{"_elements"};

  void Initialize() override;

  void SetLoadingState(bool isLoading);
  // Right comes before left; two swapped bools would compile without a warning.
  void SetCanScroll(bool canScrollRight, bool canScrollLeft);
  void FadeOut();
  // The buttons that lead to the current and to the revived constellation.
  void DisableNavigationButtons();
  void UpdateNavigationButtonsVisibility(TemporalConstellationStatus status, int constellationId);
  void SetUpRevivedTimer(std::shared_ptr<TemporalConstellation> revived,
                         const std::shared_ptr<widgets::ITimerViewModel>& countdown);

 private:
  void RotateToLeft();
  void RotateToRight();
  void OnSwipe(float direction);
  void OnZarnelClicked();

  RefList<GameObject> _activeElementContainers{"_activeElementContainers"};
  Ref<GameObject> _loadingContainer{"_loadingContainer"};
  Ref<Button> _galaxyButton{"_galaxyButton"};
  Ref<Button> _zarnelButton{"_zarnelButton"};
  Ref<Button> _scrollLeftButton{"_scrollLeftButton"};
  Ref<Button> _scrollRightButton{"_scrollRightButton"};
  Ref<Button> _navigateButton{"_navigateButton"};
  Ref<StarscapesReviveSatelliteNavigationButton> _revivedWidget{"_revivedWidget"};
  Ref<widgets::SwipeDetector> _swipeDetector{"_swipeDetector"};
  Ref<Animator> _animator{"_animator"};

  // Kept beside the buttons' state for the sake of swipes. Both start as false, so a swipe before
  // the first SetCanScroll does nothing.
  bool _canScrollLeft = false;
  bool _canScrollRight = false;
};

// Adds nothing but a type of its own, which tells the two screens apart.
class StarscapesSeasonalConstellationView final : public StarscapesTemporalConstellationView {};
class StarscapesThemedConstellationView final : public StarscapesTemporalConstellationView {};

}  // namespace qs::starscapes
