/*
 * Turns pages with arrows, one transition at a time. MoveTo stores the target in NextIndex and
 * starts a task that hides the current page, shows the next one and then makes it current. Until
 * then CurrentIndex still means the page being left, while the indicators and arrows already
 * follow NextIndex.
 */
#include "client/gui/widgets/scrollable_pages_main_view.h"

#include "base/promise_bridge.h"
#include "client/gui/views/transition_animation_utility.h"
#include "engine/motion/animator_script.h"

template class qs::KnownComponent<qs::widgets::ScrollablePagesMainView>;

namespace qs::widgets {
namespace {

constexpr AnimatorHash kInNext = "InNext";
constexpr AnimatorHash kInPrevious = "InPrevious";
constexpr AnimatorHash kOutNext = "OutNext";          // on the way back
constexpr AnimatorHash kOutPrevious = "OutPrevious";  // on the way forward
constexpr const char* kInFinish = "InFinish";
constexpr const char* kOutFinish = "OutFinish";

// Runs during static initialisation and pairs each trigger with the finish event that the page
// views pass to SetTrigger.
const bool kPagesTurnWithoutArt = [] {
  for (const AnimatorHash each : {kInNext, kInPrevious})
    AnimatorScript::Add(AnimatorStimulus::Trigger(each), kInFinish);
  for (const AnimatorHash each : {kOutNext, kOutPrevious}) {
    AnimatorScript::Add(AnimatorStimulus::Trigger(each), kOutFinish);
  }
  return true;
}();

}  // namespace

views::TransitionAnimationUtility& ScrollablePagesMainPageView::Transitions() {
  // Created on first use and then kept for later transitions.
  if (!_transitions) _transitions = Make<views::TransitionAnimationUtility>(*ViewAnimator);
  return *_transitions;
}

std::shared_ptr<IPromise<>> ScrollablePagesMainPageView::PlayShowAnimation() {
  Show();
  return Transitions().SetTrigger(_isNextAnimation ? kInNext : kInPrevious, kInFinish);
}

std::shared_ptr<IPromise<>> ScrollablePagesMainPageView::PlayHideAnimation() {
  // Going forward, the old page plays OutPrevious and the new one InNext; going back, they play
  // OutNext and InPrevious.
  auto hidden = Transitions().SetTrigger(_isNextAnimation ? kOutPrevious : kOutNext, kOutFinish);
  // The page is hidden only once the animation has finished.
  hidden->Then({this, [this] { Hide(); }});
  return hidden;
}

void ScrollablePagesMainPageIndicatorView::SetVisible(bool isVisible) { Indicator->SetActive(isVisible); }

void ScrollablePagesMainView::OnStart() {
  NextButton->Clicked += {this, &ScrollablePagesMainView::MoveNext};
  PrevButton->Clicked += {this, &ScrollablePagesMainView::MovePrevious};
  CheckEnableArrows();
  InitialiseIndicators();
  // No animation plays at the start: this makes NextIndex current, hides the other pages and
  // announces the first page.
  FinishTransition();
}

// Wraps around: with 3 pages, index 2 leads to 0.
void ScrollablePagesMainView::MoveNext() { MoveTo(CurrentIndex + 1 < PageCount() ? CurrentIndex + 1 : 0, true); }

void ScrollablePagesMainView::MovePrevious() { MoveTo(CurrentIndex > 0 ? CurrentIndex - 1 : PageCount() - 1, false); }

void ScrollablePagesMainView::MoveTo(int index, bool isNext) {
  // Keeps clicks from changing NextIndex during the transition; FinishTransition enables the
  // arrows again.
  EnableArrows(false);
  NextIndex = index;
  // Both pages need the direction before the task starts, as it selects their triggers.
  PageViews[CurrentIndex]->SetIsNextAnimation(isNext);
  PageViews[NextIndex]->SetIsNextAnimation(isNext);
  Spawn(DoTransitionItems());
}

Task<> ScrollablePagesMainView::DoTransitionItems() {
  SetCurrentIndicator();
  CheckEnableArrows();
  // The pages take turns: the next one appears after this one has gone.
  co_await ToTask(PageViews[CurrentIndex]->PlayHideAnimation());
  co_await ToTask(PageViews[NextIndex]->PlayShowAnimation());
  FinishTransition();
}

void ScrollablePagesMainView::FinishTransition() {
  // Must precede the loop, which would otherwise hide the page just shown.
  CurrentIndex = NextIndex;
  for (int i = 0; i < PageCount(); ++i) {
    if (i != CurrentIndex) PageViews[i]->Hide();
  }
  EnableArrows(true);
  CurrentPageChanged(CurrentIndex);
}

void ScrollablePagesMainView::InitialiseIndicators() {
  // A single page gets no indicators, and SetCurrentIndicator then has nothing to do.
  if (PageCount() < 2) return;
  for (int i = 0; i < PageCount(); ++i) _indicators.push_back(&IndicatorTemplate.Create(IndicatorsContainer.Get()));
  SetCurrentIndicator();
}

void ScrollablePagesMainView::SetCurrentIndicator() {
  int index = 0;
  for (const auto& each : _indicators) each->SetVisible(index++ == NextIndex);
}

void ScrollablePagesMainView::CheckEnableArrows() {
  // The last page has no next arrow and the first no previous one, so a single page shows neither.
  NextButton->Owner().SetActive(NextIndex + 1 < PageCount());
  PrevButton->Owner().SetActive(NextIndex != 0);
}

void ScrollablePagesMainView::EnableArrows(bool enable) {
  NextButton->Interactable = enable;
  PrevButton->Interactable = enable;
}

void ScrollablePagesMainView::DeleteLastPage() {
  if (PageViews.empty()) return;
  // Removes the page from the list without destroying it. OnStart makes indicators for the pages
  // listed then, so a page removed earlier gets none.
  PageViews = std::vector(PageViews.begin(), PageViews.end() - 1);
}

}  // namespace qs::widgets
