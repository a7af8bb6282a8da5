#pragma once

#include <memory>

#include "base/promise.h"
#include "base/task.h"
#include "client/gui/views/base_view.h"
#include "engine/assets/asset_field.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::views {
class TransitionAnimationUtility;
}

namespace qs::widgets {

// One page of a ScrollablePagesMainView. Its animator must raise "InFinish" and "OutFinish", or the pages stop turning.
class ScrollablePagesMainPageView : public views::BaseView {
 public:
  Ref<Animator> ViewAnimator{"viewAnimator"};

  // Both complete with the animation.
  std::shared_ptr<IPromise<>> PlayShowAnimation();
  std::shared_ptr<IPromise<>> PlayHideAnimation();
  // The direction of the next animation: forward or back.
  void SetIsNextAnimation(bool isNextAnimation) { _isNextAnimation = isNextAnimation; }

 private:
  views::TransitionAnimationUtility& Transitions();

  std::shared_ptr<views::TransitionAnimationUtility> _transitions;  // created on first use
  bool _isNextAnimation = false;
};

// The dot that stands for a page.
class ScrollablePagesMainPageIndicatorView final : public Component {
 public:
  Ref<GameObject> Indicator{"indicator"};  // marks the current page

  void SetVisible(bool isVisible);

 private:
  void OnCreated() override { SetVisible(false); }
};

// Shows one page at a time, with arrows to turn them and a dot for each. Features derive their own pages from it.
class ScrollablePagesMainView : public Component {
 public:
  Event<int> CurrentPageChanged;  // once the page is fully shown; also for the first one

  RefList<ScrollablePagesMainPageView> PageViews{"pageViews"};
  Ref<Button> PrevButton{"prevButton"};
  Ref<Button> NextButton{"nextButton"};
  Ref<GameObject> IndicatorsContainer{"indicatorsContainer"};
  TemplateRef<ScrollablePagesMainPageIndicatorView> IndicatorTemplate{"indicatorTemplate"};

  // Unlike the arrows, these go on from the last page to the first and back. Neither may be called while a page turns.
  void MoveNext();
  void MovePrevious();

 protected:
  void OnStart() override;

  // Call it before the first frame, else the page keeps its dot.
  void DeleteLastPage();

  // A subclass that opens on another page sets NextIndex and calls the three methods below.
  void SetCurrentIndicator();
  void CheckEnableArrows();
  void FinishTransition();

  int CurrentIndex = 0;
  int NextIndex = 0;  // differs from CurrentIndex while a page turns

 private:
  void MoveTo(int index, bool isNext);
  Task<> DoTransitionItems();
  void InitialiseIndicators();
  void EnableArrows(bool enable);
  int PageCount() const { return static_cast<int>(PageViews.size()); }

  std::vector<Handle<ScrollablePagesMainPageIndicatorView>> _indicators;
};

}  // namespace qs::widgets
