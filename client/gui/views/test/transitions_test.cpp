/*
 * Checks when show and hide transitions complete, by stepping a ViewStage through frames or
 * seconds by hand. The transitions get callbacks that append a word to the fixture's list, and the
 * tests empty that list after a step, so a callback that comes too early or not at all shows up.
 * The cases begin with animators and tweens, go on to LegacyPopupTransition, which leads other
 * components, and end with a popup that the view manager opens and closes.
 */
#include <gmock/gmock.h>

#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/gui/views/legacy_popup_transition.h"
#include "client/gui/views/popup_animation_controller.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/transition_animation_utility.h"
#include "client/gui/views/tween_view_transition.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"

namespace qs::views {
namespace {

using testing::ElementsAre;

class TransitionsTest : public testing::Test {
 protected:
  Action Say(std::string word) {
    return [this, word] { said.push_back(word); };
  }
  // Leaves the list empty, so an expectation covers what was said since the last one.
  std::vector<std::string> Take() { return std::exchange(said, {}); }

  ViewStage stage;
  std::vector<std::string> said;
};

TEST_F(TransitionsTest, ShowsAndHidesByStatesOfAnAnimator) {
  auto& popup = stage.Open<MissionsToRewardsAnimationController>();
  auto& animator = *popup.Owner().GetInChildren<Animator>();
  EXPECT_FALSE(animator.IsEnabled());

  // The next animation replaces this one before a frame has passed, so its callback must stay
  // silent.
  popup.PlayShowAnimation()->Then(Say("replaced"));
  popup.PlayMissionsAppearAnimation()->Then([&] {
    said.push_back("missions");
    popup.PlayRewardsAppearAnimation()->Then(Say("rewards"));  // from the previous animation's callback
  });
  EXPECT_TRUE(animator.IsEnabled());
  EXPECT_THAT(Take(), ElementsAre());
  stage.Step(4);
  EXPECT_THAT(Take(), ElementsAre("missions", "rewards"));
  EXPECT_FALSE(animator.IsEnabled());

  // Enabled by hand, the animator must stay so: the finish action may switch it off for a pending
  // animation, but not without one.
  animator.SetEnabled(true);
  animator.ExecuteAction("AnimationFinished");  // no animation is pending
  EXPECT_TRUE(animator.IsEnabled());
}

TEST_F(TransitionsTest, SlidesAndGrows) {
  auto original = GrowTemplate<TweenViewTransition>();
  original->Rect().SetLocalPosition({10, 20});
  original->Get<TweenViewTransition>()->InitialOffset = Vector3(0, -100);
  original->Get<TweenViewTransition>()->Duration = 0.5f;
  auto& slide = *stage.Open(*original).Get<TweenViewTransition>();
  // The view waits at its resting place plus the offset: 20 - 100 = -80.
  EXPECT_EQ(slide.Rect().LocalPosition(), Vector3(10, -80));
  slide.PlayShowAnimation()->Then(Say("shown"));
  stage.Wait(0.25f);
  EXPECT_THAT(Take(), ElementsAre());
  // 0.25 + 0.3 = 0.55 seconds is past the duration of 0.5.
  stage.Wait(0.3f);
  EXPECT_THAT(Take(), ElementsAre("shown"));
  EXPECT_EQ(slide.Rect().LocalPosition(), Vector3(10, 20));
  slide.PlayHideAnimation();
  stage.Wait(0.6f);
  EXPECT_EQ(slide.Rect().LocalPosition(), Vector3(10, -80));

  auto& grow = stage.Open<TweenViewScaleTransition>();
  EXPECT_EQ(grow.Rect().LocalScale(), Vector3(0, 0, 0));
  grow.PlayShowAnimation()->Then(Say("grown"));
  stage.Step(2);
  EXPECT_EQ(grow.Rect().LocalScale(), Vector3(1, 1, 1));
  EXPECT_THAT(Take(), ElementsAre("grown"));
}

TEST_F(TransitionsTest, AnswersOneTransitionOfAnAnimatorAtATime) {
  auto& animator = stage.Open<Animator>();
  const auto transitions = Make<TransitionAnimationUtility>(animator);
  transitions->SetTrigger("TransitionIn", "TransitionInFinished")->Then(Say("in"));
  try {
    // The trigger above is still pending, so a second transition is refused. The first must
    // survive the refusal: "in" is still said later.
    transitions->Play("Appear", "AnimationFinished");
    ADD_FAILURE();
  } catch (const InvalidOperationException& exception) {
    EXPECT_EQ(exception.Message(), animator.Name() + " got oversubscribed! AnimationFinished: 0");
  }
  EXPECT_TRUE(transitions->IsActive());
  stage.Step(2);
  EXPECT_FALSE(transitions->IsActive());
  transitions->SetBool("Locked", "LockedFinish", true)->Then(Say("locked"));
  stage.Step(2);
  EXPECT_THAT(Take(), ElementsAre("in", "locked"));

  transitions->AwaitTransitionComplete("OutFinish")->Then(Say("out"));
  // Disposal drops the waiting callback, so the action that arrives afterwards finds nothing to
  // complete.
  transitions->Dispose();
  EXPECT_FALSE(transitions->IsActive());
  animator.ExecuteAction("OutFinish");
  EXPECT_THAT(Take(), ElementsAre());
}

// Each step completes when the test says so.
class SteppedTransition final : public Component, public IAsyncTransition, public IAnimatedTransition {
 public:
  std::shared_ptr<IPromise<>> WaitForOperationToFinish() override { return Start("wait"); }
  std::shared_ptr<IPromise<>> PlayShowAnimation() override { return Start("show"); }
  std::shared_ptr<IPromise<>> PlayHideAnimation() override { return Start("hide"); }

  std::vector<std::string> Steps;
  // The promise of the latest step; the next step overwrites it.
  std::shared_ptr<Promise<>> Running;

 private:
  std::shared_ptr<IPromise<>> Start(const char* step) {
    Steps.push_back(step);
    Running = Make<Promise<>>();
    return Running;
  }
};

TEST_F(TransitionsTest, LeadsPopupsInAndOut) {
  auto& transition = stage.Open<LegacyPopupTransition>();
  transition.PlayIn(Say("at once"));
  EXPECT_THAT(Take(), ElementsAre("at once"));

  auto& steps = transition.Owner().Add<SteppedTransition>();
  // Takes the promise out before dispatching it, because the dispatch can start the next step at
  // once and store a new promise in Running. Needs a running step, as it would otherwise
  // dereference null.
  const auto finish = [&] { std::exchange(steps.Running, nullptr)->Dispatch(); };
  // Playing in waits for the operation first and then shows, so it takes two finishes.
  transition.PlayIn(Say("in"));
  finish();
  EXPECT_THAT(Take(), ElementsAre());
  finish();
  EXPECT_THAT(Take(), ElementsAre("in"));

  transition.PlayOut(Say("out"));
  // A failed hide is reported silently and doesn't stop the way out: the wait still follows and
  // the callback still comes.
  std::exchange(steps.Running, nullptr)->ReportFail(std::make_exception_ptr(Exception("it is broken")));
  finish();
  EXPECT_THAT(Take(), ElementsAre("out"));
  EXPECT_THAT(steps.Steps, ElementsAre("wait", "show", "hide", "wait"));
  ASSERT_EQ(stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(stage.Errors().Reports[0].Severity, errors::ErrorSeverity::Silent);

  transition.PlayIn(Say("too late"));
  // Destroying the owner takes the component with it, so the promise is held here to be dispatched
  // afterwards.
  const auto running = steps.Running;
  Destroy(transition.Owner());
  stage.Step();
  running->Dispatch();
  EXPECT_THAT(Take(), ElementsAre());
}

TEST_F(TransitionsTest, PlaysAPopupInAndOutOnItsLayer) {
  const auto original = GrowTemplate<DefaultPopupAnimationController>();
  original->Add<LegacyPopupTransition>();
  original->Add<ManagedView>();
  stage.Bundles().Add("Popup", original);
  const auto popup = std::make_shared<const ViewDefinition>(
      ViewDefinition{.ViewId = "Popup", .LayerId = ViewLayerNames::Popups, .LandscapeAssetPath = "Popup"});

  stage.Views().OpenView(popup);
  const auto* view = stage.Layers().GetLayer(ViewLayerNames::Popups).CurrentView();
  ASSERT_TRUE(view);
  EXPECT_FALSE(view->IsInteractable());
  stage.Step(2);
  EXPECT_TRUE(view->IsInteractable());

  stage.Views().CloseCurrentViewOnLayer(ViewLayerNames::Popups);
  // The view counts as open until it has played out.
  EXPECT_TRUE(stage.Views().IsViewOpen(*popup));
  stage.Step(2);
  EXPECT_FALSE(stage.Views().IsViewOpen(*popup));
}

}  // namespace
}  // namespace qs::views
