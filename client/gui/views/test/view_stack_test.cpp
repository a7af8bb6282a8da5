/*
 * Opens, replaces and closes views on the layers of a ViewStage and compares the order of the
 * events. Record logs the events of a layer and Open the promises of a request into the same list,
 * so their order relative to each other shows. HeldTransition and LateTransition stop a view in
 * mid-play, held loads stop it before it exists, and Meddler runs a test's action from inside a
 * lifecycle call, while the layer is in the middle of a change. The last two tests work with
 * layers, strategies and LayerHistory directly, without the view manager.
 */
#include <gmock/gmock.h>

#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/assets/testing/fake_feature_skins_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/impl/create_view_strategy.h"
#include "client/gui/views/impl/layer_history.h"
#include "client/gui/views/impl/view_layer_focus_handler.h"
#include "client/gui/views/missing_view_template_exception.h"
#include "client/gui/views/testing/fake_orientation_manager.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "client/gui/views/view_provider.h"
#include "engine/scene/scene.h"

namespace qs::views {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using Calls = std::vector<std::string>;

// Plays until the test ends it.
class HeldTransition final : public AbstractViewTransition {
 public:
  void PlayIn(Action onComplete) override { _onComplete = std::move(onComplete); }
  void PlayOut(Action onComplete) override { _onComplete = std::move(onComplete); }
  // Ends whichever play is running, in or out, as both share one callback. It is cleared before
  // the call, so that a play begun from within the callback keeps its own.
  void Finish() { std::exchange(_onComplete, nullptr)(); }

 private:
  Action _onComplete;
};

// Plays in until the test finishes it, but plays out at once.
class LateTransition final : public AbstractViewTransition {
 public:
  void PlayIn(Action onComplete) override { Finish = std::move(onComplete); }
  void PlayOut(Action onComplete) override { onComplete(); }

  Action Finish;
};

class PlainView final : public BaseClosableView {};
class PlainPresenter final : public BaseClosablePresenter<PlainView> {
 public:
  void Initialize() override { View().CloseClicked += {this, &PlainPresenter::CloseView}; }
};

// Runs a test's action once, from inside one of the view's lifecycle calls.
class Meddler final : public Component, public virtual IStateComponent {
 public:
  // Static, because a test sets them before the view exists. They are called even when unset, so
  // calling an empty Action has to do nothing.
  static inline Action AtInitialize, AtPlayedIn, AtLeave, AtDispose;

 private:
  // Cleared before it runs, so the second Meddler in the template, or a new M opened by the
  // action, doesn't run it again.
  void Initialize() override { std::exchange(AtInitialize, nullptr)(); }
  void OnTransitionInFinished() override {
    // If the first Meddler's action gets the view disposed of, the second one must not be told of
    // the play-in afterwards.
    EXPECT_FALSE(_isDisposed);
    std::exchange(AtPlayedIn, nullptr)();
  }
  void OnTransitionOutStarted() override { std::exchange(AtLeave, nullptr)(); }
  void Dispose() override {
    EXPECT_FALSE(std::exchange(_isDisposed, true));
    std::exchange(AtDispose, nullptr)();
  }

  bool _isDisposed = false;
};

using Definition = std::shared_ptr<const ViewDefinition>;

// The id serves as the asset path for both orientations, so one bundle entry named after the view
// is enough. Views defined here take the back key unless a test changes a copy.
Definition Define(std::string id, const char* layer = ViewLayerNames::Popups, bool addToHistory = false) {
  return std::make_shared<const ViewDefinition>(ViewDefinition{.ViewId = id,
                                                               .LayerId = layer,
                                                               .LandscapeAssetPath = id,
                                                               .PortraitAssetPath = id,
                                                               .AddToHistory = addToHistory,
                                                               .BlocksBackButton = true});
}

Definition LoadedOverFrames(std::string id) {
  auto definition = *Define(std::move(id));
  definition.LoadAsync = true;
  return std::make_shared<const ViewDefinition>(definition);
}

class ViewStackTest : public testing::Test {
 protected:
  ViewStackTest() {
    stage.Presenters().Bind<PlainView, PlainPresenter>();
    for (const char* each : {"A", "B", "C", "D"}) stage.Bundles().Add(each, GrowTemplate<PlainView>());
    for (const char* each : {"SlowA", "SlowB"}) {
      auto slow = GrowTemplate<PlainView>();
      slow->Add<HeldTransition>();
      stage.Bundles().Add(each, slow);
    }
    auto meddling = GrowTemplate<PlainView>();
    meddling->Add<Meddler>();
    meddling->Add<Meddler>();  // receives each call after the first Meddler has acted
    stage.Bundles().Add("M", meddling);
  }
  // The actions capture the test, so they must be gone before the stage destroys its views: the
  // body of this destructor runs before the members are destroyed. An action left over would also
  // run in the next test with a dangling pointer.
  ~ViewStackTest() override {
    Meddler::AtInitialize = Meddler::AtPlayedIn = Meddler::AtLeave = Meddler::AtDispose = nullptr;
  }

  IViewLayer& Layer(const char* id = ViewLayerNames::Popups) { return stage.Layers().GetLayer(id); }

  // A view that is still playing out counts as shown; an empty layer gives "".
  std::string Shown(const char* layer = ViewLayerNames::Popups) {
    const IManagedView* view = Layer(layer).CurrentView();
    return view ? view->ViewDef()->ViewId : "";
  }

  // Logs from now on, so a test that calls it after opening a view leaves out that view's arrival.
  // "adding nothing" would mean that the layer doesn't have its view yet when the event comes.
  void Record(const char* id = ViewLayerNames::Popups) {
    IViewLayer& layer = Layer(id);
    layer.AddViewStarted += [&] { calls.push_back(layer.HasView() ? "adding" : "adding nothing"); };
    layer.ViewAdded += [this](std::shared_ptr<ViewData> view) { calls.push_back("added " + view->Definition->ViewId); };
    layer.RemoveViewStarted += [this] { calls.push_back("removing"); };
    layer.ViewRemoved +=
        [this](std::shared_ptr<ViewData> view) { calls.push_back("removed " + view->Definition->ViewId); };
    layer.AllViewsRemoved += [this] { calls.push_back("empty"); };
    layer.FocusChanged += [this](bool hasFocus) { calls.push_back(hasFocus ? "focus" : "no focus"); };
  }

  // Records when the request's promises complete.
  void Open(const Definition& definition) {
    const auto listener = stage.Layers().OpenView(definition);
    // A promise that is already complete runs its callback on subscription. So a view that opens
    // within the call gives "added B", "opened B", while one that had to wait gives "opened B",
    // "added B".
    listener->ViewOpened->Then([this, id = definition->ViewId] { calls.push_back("opened " + id); });
    listener->ViewOpened->Fail(
        [this, id = definition->ViewId](std::exception_ptr) { calls.push_back("failed " + id); });
    listener->ViewClosed->Then([this, id = definition->ViewId] { calls.push_back("closed " + id); });
  }

  void FinishTransition() { Layer().CurrentView()->Current().Get<HeldTransition>()->Finish(); }

  ViewStage stage;
  Calls calls;
};

TEST_F(ViewStackTest, TellsEachStepOfAView) {
  Record();
  Open(Define("SlowA"));
  EXPECT_THAT(calls, ElementsAre("focus", "adding"));
  EXPECT_FALSE(Layer().CurrentView()->IsInteractable());
  FinishTransition();
  EXPECT_TRUE(Layer().CurrentView()->IsInteractable());
  calls.clear();

  Layer().CurrentView()->CloseView([this] { calls.push_back("callback"); });
  EXPECT_THROW(Layer().CurrentView()->CloseView(), InvalidOperationException);
  EXPECT_FALSE(Layer().CurrentView()->IsInteractable());
  FinishTransition();
  EXPECT_THAT(calls, ElementsAre("removing", "callback", "closed SlowA", "removed SlowA", "no focus", "empty"));
}

TEST_F(ViewStackTest, ReplacesAViewWithoutEmptyingItsLayer) {
  Open(Define("SlowA"));
  FinishTransition();
  Record();
  calls.clear();

  Open(Define("B"));
  EXPECT_EQ(Shown(), "SlowA");
  FinishTransition();
  EXPECT_EQ(Shown(), "B");
  // The new view is announced before the old one has gone, so neither "empty" nor a change of
  // focus comes between them.
  EXPECT_THAT(calls, ElementsAre("removing", "adding", "closed SlowA", "removed SlowA", "opened B", "added B"));
}

TEST_F(ViewStackTest, OpensAViewOnceTheOneThatIsClosingHasLeft) {
  Open(Define("SlowA"));
  FinishTransition();
  Layer().CurrentView()->CloseView();
  Open(Define("B"));
  EXPECT_EQ(Shown(), "SlowA");
  FinishTransition();
  EXPECT_EQ(Shown(), "B");
}

TEST_F(ViewStackTest, LetsNothingBeTappedWhileAViewPlaysOut) {
  Open(Define("A", ViewLayerNames::Screen));
  const auto& below = dynamic_cast<PlainView&>(*Layer(ViewLayerNames::Screen).CurrentView());
  Open(Define("SlowA"));
  FinishTransition();
  const auto& closing = dynamic_cast<PlainView&>(*Layer().CurrentView());
  EXPECT_TRUE(stage.CanTap(closing.CloseButton));
  // Starts the play-out, which the HeldTransition keeps going. Until it ends, taps and the back
  // key reach neither the closing view nor the one below.
  stage.Tap(closing.CloseButton);
  EXPECT_FALSE(stage.CanTap(closing.CloseButton) || stage.CanTap(below.CloseButton));
  stage.PressBack();
  EXPECT_TRUE(Layer(ViewLayerNames::Screen).CurrentView());
  FinishTransition();
  stage.Tap(below.CloseButton);
  EXPECT_FALSE(Layer(ViewLayerNames::Screen).CurrentView());
}

TEST_F(ViewStackTest, LetsTheViewBeTappedThatTakesThePlaceOfALeavingOne) {
  Open(Define("M"));
  // B is asked for while M leaves for A, so it takes A's place. If the block on taps from M's
  // leaving remained, B could not be closed by its button below.
  Meddler::AtLeave = [this] { Open(Define("B")); };
  Open(Define("A"));
  ASSERT_EQ(Shown(), "B");
  stage.Tap(dynamic_cast<PlainView&>(*Layer().CurrentView()).CloseButton);
  EXPECT_EQ(Shown(), "");
}

TEST_F(ViewStackTest, KeepsAPlayedOutViewUntilTheNextOneIsLoaded) {
  Open(Define("A"));
  Record();
  calls.clear();
  Open(LoadedOverFrames("B"));
  EXPECT_EQ(Shown(), "A");
  // A has no held transition and has played out already, but "closed A" waits for the load of B,
  // so the layer isn't empty in between.
  EXPECT_THAT(calls, ElementsAre("removing", "adding"));
  stage.Step(2);
  EXPECT_EQ(Shown(), "B");
  EXPECT_THAT(calls, ElementsAre("removing", "adding", "closed A", "removed A", "opened B", "added B"));
}

TEST_F(ViewStackTest, EndsAViewBeforeItsSuccessorOfTheSameKindBegins) {
  Open(Define("M"));
  Record();
  calls.clear();
  Meddler::AtDispose = [this] { calls.push_back("end"); };
  Meddler::AtInitialize = [this] { calls.push_back("begin"); };
  Open(Define("M"));
  // "removed M" comes before "adding", unlike in a replacement by a view with another id. The old
  // M has thus ended before the new one begins, and the two don't live side by side.
  EXPECT_THAT(calls, ElementsAre("removing", "end", "closed M", "removed M", "adding", "begin", "added M", "opened M"));
}

TEST_F(ViewStackTest, LetsAThirdViewTakeThePlaceOfTheWaitingOne) {
  Open(Define("SlowA"));
  FinishTransition();
  Open(Define("B"));
  calls.clear();
  // C doesn't wait for FinishTransition: the third request ends the play-out of SlowA at once. B
  // is dropped without being opened.
  Open(Define("C"));
  EXPECT_EQ(Shown(), "C");
  EXPECT_THAT(calls, ElementsAre("closed SlowA", "opened C"));
}

TEST_F(ViewStackTest, OpensWhatIsAskedForWhileAViewCloses) {
  Open(Define("A"));
  Record();
  // Subscribed after Record, so "removed A" is logged before the handler opens B. The test of the
  // id keeps the handler from acting on the removal of B.
  Layer().ViewRemoved += [this](std::shared_ptr<ViewData> view) {
    if (view->Definition->ViewId == "A") Open(Define("B"));
  };
  calls.clear();
  Layer().CurrentView()->CloseView();
  EXPECT_EQ(Shown(), "B");
  EXPECT_THAT(calls, ElementsAre("removing", "closed A", "removed A", "adding", "added B", "opened B"));
}

TEST_F(ViewStackTest, ForgetsAViewThatIsClosedOnceItIsThere) {
  auto late = GrowTemplate<PlainView>();
  late->Add<LateTransition>();
  stage.Bundles().Add("Late", late);
  // Runs before ViewAdded is raised, and LateTransition plays out at once. The view is gone by
  // then, so "added Late" must not come.
  stage.Layers().OpenView(Define("Late"))->ViewOpened->Then([this] { Layer().CurrentView()->CloseView(); });
  Record();
  Layer().CurrentView()->Current().Get<LateTransition>()->Finish();
  EXPECT_THAT(calls, ElementsAre("removing", "removed Late", "no focus", "empty"));
}

TEST_F(ViewStackTest, LetsAViewLeaveAsSoonAsItHasPlayedIn) {
  Record();
  Meddler::AtPlayedIn = [this] { Layer().CurrentView()->CloseView(); };
  Open(Define("M"));
  // The close happens inside Open, so the view is already removed when the callbacks for "opened
  // M" and "closed M" are attached, and both run then.
  EXPECT_THAT(calls,
              ElementsAre("focus", "adding", "removing", "removed M", "no focus", "empty", "opened M", "closed M"));

  calls.clear();
  Meddler::AtPlayedIn = [this] { Open(Define("SlowB")); };
  Open(Define("M"));
  EXPECT_THAT(calls, ElementsAre("focus", "adding", "removing", "adding", "removed M", "opened M", "closed M"));
  calls.clear();
  FinishTransition();
  EXPECT_THAT(calls, ElementsAre("opened SlowB", "added SlowB"));
}

TEST_F(ViewStackTest, ClosesAViewOnceThatAsksForItDuringItsCreationAndAgainLater) {
  Open(Define("M"));
  Meddler::AtDispose = [this] {
    // The successor exists in the scene while M is still being disposed of. It is found by its
    // HeldTransition, which M doesn't have.
    auto& created = *stage.Engine().GetScene().FindFirst<HeldTransition>()->Owner().Get<PlainView>();
    created.CloseClicked();
    // A second CloseView on a closing view throws, so the two requests have to end in a single
    // close.
    created.Transition().PlayInCompleted += [&created] { created.CloseClicked(); };
  };
  Open(Define("SlowA"));
  FinishTransition();
  EXPECT_TRUE(Layer().CurrentView()->IsClosing());
  FinishTransition();
  EXPECT_EQ(Shown(), "");
}

TEST_F(ViewStackTest, OpensWhatAViewAsksForAsItIsDisposed) {
  Open(Define("M"));
  Record();
  calls.clear();
  Meddler::AtDispose = [this] { Open(Define("B")); };
  Layer().CurrentView()->CloseView();
  EXPECT_EQ(Shown(), "B");
  EXPECT_THAT(calls, ElementsAre("removing", "closed M", "removed M", "adding", "opened B", "added B"));
}

TEST_F(ViewStackTest, KeepsWhatARestartOpensFromWithinAClose) {
  Open(Define("M"));
  Record();
  calls.clear();
  Meddler::AtDispose = [this] {
    // Clears the layer while the outer CloseView is still running. When that goes on after B has
    // opened, it must finish M's removal without touching B, which is why "closed M" and "removed
    // M" come last.
    Layer().ClearLayer();
    Open(Define("B"));
  };
  Layer().CurrentView()->CloseView();
  EXPECT_EQ(Shown(), "B");
  EXPECT_THAT(calls, ElementsAre("removing", "no focus", "empty", "focus", "adding", "added B", "opened B", "closed M",
                                 "removed M"));
}

TEST_F(ViewStackTest, RefusesASecondViewWhileTheFirstLoads) {
  stage.Bundles().HoldLoads();
  Open(LoadedOverFrames("A"));
  EXPECT_THROW(Open(Define("B")), Exception);
  stage.Views().OpenView(Define("B"));  // nobody waits for this one, so no fault is reported
  stage.Bundles().FinishLoads();
  EXPECT_EQ(Shown(), "A");
}

TEST_F(ViewStackTest, EmptiesTheLayerWhenAReplacementFails) {
  Open(Define("A"));
  Record();
  calls.clear();
  Open(Define("Missing"));
  // A isn't brought back: the layer loses it, then the focus, and the request fails last. The
  // layer stays usable afterwards.
  EXPECT_THAT(calls, ElementsAre("removing", "adding", "closed A", "removed A", "no focus", "empty", "failed Missing"));
  EXPECT_EQ(stage.Errors().Reports.size(), 1u);
  Open(Define("B"));
  EXPECT_EQ(Shown(), "B");
}

TEST_F(ViewStackTest, EmptiesTheLayerWhenAThirdViewFailsBeforeOrAfterTheFirstHasLeft) {
  stage.Bundles().Break("C");
  Record();
  for (const bool failsFirst : {true, false}) {
    Open(Define("SlowA"));
    FinishTransition();
    Open(Define("B"));
    Open(LoadedOverFrames("C"));
    // With true, the load of C fails while SlowA is still playing out; with false, SlowA leaves
    // first. The order of the events may differ between the two, so it isn't compared.
    if (failsFirst) stage.Step(2);
    FinishTransition();
    stage.Step(2);
    EXPECT_THAT(std::exchange(calls, {}), IsSupersetOf({"removed SlowA", "failed C", "no focus", "empty"}))
        << failsFirst;
  }
}

TEST_F(ViewStackTest, TellsNobodyOfALoadThatARestartHasSpoilt) {
  Meddler::AtInitialize = [] { ADD_FAILURE() << "it came to life in the next run"; };
  stage.Skins().Skins["shop/A"] = "skins/A";
  stage.Bundles().Break("skins/A");
  auto skinned = *LoadedOverFrames("A");
  skinned.FeatureName = "shop";
  // Three loads that would otherwise bring a view to life, fail for want of a template, and fall
  // back from a broken skin. The layer is cleared before they end, so the three frames must bring
  // no report, no cleared skin and no "failed", and the input blocker must be off again.
  for (const auto& each :
       {LoadedOverFrames("M"), LoadedOverFrames("Unloaded"), std::make_shared<const ViewDefinition>(skinned)}) {
    Open(each);
    Layer().ClearLayer();
    stage.Step(3);
  }
  EXPECT_THAT(calls, ElementsAre("closed M", "closed Unloaded", "closed A"));
  EXPECT_THAT(stage.Errors().Reports, IsEmpty());
  EXPECT_THAT(stage.Skins().Cleared, IsEmpty());
  EXPECT_FALSE(stage.States().GetActiveStatus(app::UIState::ShowingInvisibleInputBlocker));
}

TEST_F(ViewStackTest, NeverShowsAViewThatRestartsTheClientAsItComesToLife) {
  Record();
  Meddler::AtInitialize = [this] { Layer().ClearLayer(); };
  Meddler::AtDispose = [this] { calls.push_back("disposed"); };
  Open(Define("M"));
  EXPECT_THAT(calls, ElementsAre("focus", "adding", "no focus", "empty", "disposed", "closed M"));
}

TEST_F(ViewStackTest, MayLoadWhileTheClientEnds) {
  Open(LoadedOverFrames("A"));
  stage.Bundles().HoldLoads();
  Open(LoadedOverFrames("B")->CloneWithLayerId(ViewLayerNames::Screen));
  // The test ends here with loads under way, so the fixture is torn down around them.
  EXPECT_TRUE(stage.States().GetActiveStatus(app::UIState::ShowingInvisibleInputBlocker));
}

TEST_F(ViewStackTest, StacksViewsOnAllLayers) {
  const auto& layers = stage.Layers().Layers();
  ASSERT_EQ(layers.size(), 14u);
  for (IViewLayer* each : layers) Open(Define("A", each->LayerId().c_str()));
  // Matches by id and not by layer: the definition names Popups, while the view found is the one
  // on the first layer.
  EXPECT_EQ(stage.Layers().GetView(*Define("A")), layers.front()->CurrentView());
  // Goes from the topmost layer down, as the back key closes the top view and so uncovers the
  // next. A layer that ignores the focus lacks it even when it is on top.
  for (auto each = layers.rbegin(); each != layers.rend(); ++each) {
    IViewLayer& layer = **each;
    SCOPED_TRACE(layer.LayerId());
    EXPECT_EQ(layer.CurrentView()->Current().Parent()->Name(), layer.LayerId());
    EXPECT_EQ(layer.HasFocus(), !layer.IsFocusIgnored());
    stage.PressBack();
    EXPECT_FALSE(layer.HasView());
  }
}

TEST_F(ViewStackTest, DropsALoadWhenTheLayerIsCleared) {
  Open(LoadedOverFrames("A"));
  Record();
  for (IViewLayer* each : stage.Layers().Layers()) each->ClearLayer();
  // The load had not brought a view yet, so "closed A" comes without "removed A".
  EXPECT_THAT(calls, ElementsAre("closed A", "no focus", "empty"));

  calls.clear();
  Open(Define("B"));
  // Gives the old load time to end; the single child checked below shows that it left nothing
  // behind in the layer.
  stage.Step(3);
  EXPECT_EQ(Shown(), "B");
  EXPECT_THAT(calls, ElementsAre("focus", "adding", "added B", "opened B"));
  EXPECT_EQ(Layer().CurrentView()->Current().Parent()->ChildCount(), 1);
}

TEST_F(ViewStackTest, ClearsAViewWithoutPlayingItOut) {
  Record();
  Layer().ClearLayer();
  EXPECT_THAT(calls, IsEmpty());
  Open(Define("SlowA"));
  Open(Define("B"));  // waits
  calls.clear();
  Layer().ClearLayer();
  // SlowA and the waiting B both end without FinishTransition. B had not reached the layer, so it
  // is closed but not removed.
  EXPECT_THAT(calls, ElementsAre("closed SlowA", "removed SlowA", "closed B", "no focus", "empty"));
  EXPECT_FALSE(Layer().HasView());
}

TEST_F(ViewStackTest, GivesTheFocusToTheTopmostViewThatTakesIt) {
  Open(Define("A", ViewLayerNames::Screen));
  Open(Define("B", ViewLayerNames::InteractionBlocker));
  EXPECT_TRUE(Layer(ViewLayerNames::Screen).HasFocus());
  Open(Define("C"));
  EXPECT_FALSE(Layer(ViewLayerNames::Screen).HasFocus());
  EXPECT_EQ(stage.Layers().GetViewInFocus()->ViewDef()->ViewId, "C");
  Layer().CurrentView()->CloseView();
  EXPECT_TRUE(Layer(ViewLayerNames::Screen).HasFocus());
}

TEST_F(ViewStackTest, GoesBackToTheViewsOfItsHistory) {
  const auto a = Define("A", ViewLayerNames::Popups, true);
  const auto b = Define("B", ViewLayerNames::Popups, true);
  const auto closeCurrent = [&] { stage.Views().CloseCurrentViewOnLayer(ViewLayerNames::Popups); };
  for (const auto& each : {a, b, a, Define("C")}) stage.Views().OpenView(each);
  closeCurrent();
  EXPECT_EQ(Shown(), "B");  // A is in the history once, at its first position
  closeCurrent();
  EXPECT_EQ(Shown(), "A");
  closeCurrent();
  EXPECT_EQ(Shown(), "");

  stage.Views().AddViewToHistoryOnLayer(ViewLayerNames::Popups);  // there is none
  stage.Views().OpenView(Define("C"));
  closeCurrent();
  EXPECT_EQ(Shown(), "");

  stage.Views().OpenView(Define("C"));
  stage.Views().AddViewToHistoryOnLayer(ViewLayerNames::Popups);
  stage.Views().OpenView(Define("D"));
  closeCurrent();
  EXPECT_EQ(Shown(), "C");
  stage.Views().AddViewToHistoryOnLayer(ViewLayerNames::Popups, a);
  stage.Views().ClearHistory(ViewLayerNames::Popups);
  closeCurrent();
  EXPECT_EQ(Shown(), "");
}

TEST_F(ViewStackTest, KeepsTheWayBackIfAnotherViewOpensWhileTheFormerOnePlaysOut) {
  const auto closeCurrent = [&] { stage.Views().CloseCurrentViewOnLayer(ViewLayerNames::Popups); };
  stage.Views().OpenView(Define("A", ViewLayerNames::Popups, true));
  stage.Views().OpenView(Define("SlowB"));
  FinishTransition();
  closeCurrent();  // leads back to A
  // C takes the place of A, which had already been taken from the history. A has to go back there,
  // or closing C would lead nowhere.
  stage.Views().OpenView(Define("C"));
  EXPECT_EQ(Shown(), "C");
  closeCurrent();
  EXPECT_EQ(Shown(), "A");
  closeCurrent();
  EXPECT_EQ(Shown(), "");
}

TEST_F(ViewStackTest, OpensTheVeryRequestOfThePreviousViewAgain) {
  EXPECT_THROW(stage.Layers().OpenPreviousView(), Exception);
  const auto first = stage.Layers().OpenView(Define("A", ViewLayerNames::Popups, true));
  Open(Define("B"));
  EXPECT_EQ(stage.Layers().OpenPreviousView(), first);
  EXPECT_EQ(Shown(), "A");
  // With an empty history the open view is just closed, and null comes back; without an open view,
  // as at the start, the call throws.
  EXPECT_EQ(stage.Layers().OpenPreviousView(), nullptr);
  EXPECT_EQ(Shown(), "");
}

TEST_F(ViewStackTest, ClosesThePopupsAroundAView) {
  const auto open = [&](const char* id, const char* layer, bool closePopups = false) {
    stage.Views().OpenView(Define(id, layer), {.ClosePopups = closePopups});
  };
  open("A", ViewLayerNames::Popups);
  open("B", ViewLayerNames::PopupsUpper);
  // The flag closes B on PopupsUpper as well as A on the view's own layer. Opening D on Screen
  // without it leaves the popups alone.
  open("C", ViewLayerNames::Popups, true);
  EXPECT_EQ(Shown(), "C");
  EXPECT_EQ(Shown(ViewLayerNames::PopupsUpper), "");
  open("D", ViewLayerNames::Screen);
  EXPECT_EQ(Shown(), "C");
  open("A", ViewLayerNames::Screen, true);
  EXPECT_EQ(Shown(), "");
}

TEST_F(ViewStackTest, OpensOnceTheScreenHasTurned) {
  stage.Orientation().HoldTurns();
  bool isShown = false;
  stage.Views().OpenView(Define("A"), {.OnViewShown = [&] { isShown = true; }});
  CancellationSource impatience;
  const auto cancelled = stage.Views().OpenViewAsync(Define("B"), nullptr, impatience.Token());
  EXPECT_FALSE(Layer().HasView());
  // Cancelled before the turn ends, so B isn't opened, though the orientation manager was still
  // told of it.
  impatience.Cancel();
  stage.Orientation().FinishTurns();
  EXPECT_TRUE(isShown);
  EXPECT_EQ(Shown(), "A");
  EXPECT_TRUE(cancelled.IsCancelled());

  stage.Views().CloseCurrentViewOnLayer(ViewLayerNames::Popups);
  EXPECT_THAT(stage.Orientation().Calls, ElementsAre("open A", "open B", "close Popups"));
}

TEST_F(ViewStackTest, HandsFailuresToWhoeverOpened) {
  EXPECT_THROW(stage.Views().OpenViewAsync(Define("Missing"), nullptr).Result(), MissingViewTemplateException);
  EXPECT_THROW(stage.Layers().OpenView(Define("A", "Nowhere")), KeyNotFoundException);
  // Must be announced before the call. Without a result to carry it, the failure is logged as an
  // error.
  stage.ExpectError("Layer Nowhere not found!");
  stage.Views().OpenView(Define("A", "Nowhere"));
}

TEST_F(ViewStackTest, LeadsTheBackKeyToTheTopmostViewThatTakesIt) {
  auto passing = *Define("B", ViewLayerNames::PopupsUpper);
  passing.BlocksBackButton = false;
  Open(Define("A"));
  Open(std::make_shared<const ViewDefinition>(passing));
  // B is on top but lets the key pass, so A below it closes. The second press finds no taker and
  // leaves B open.
  stage.PressBack();
  EXPECT_EQ(Shown(), "");
  EXPECT_EQ(Shown(ViewLayerNames::PopupsUpper), "B");
  stage.PressBack();
  EXPECT_EQ(Shown(ViewLayerNames::PopupsUpper), "B");
}

TEST_F(ViewStackTest, ClosesAViewByItsButton) {
  auto& view = stage.OpenView<PlainView>(Define("A"));
  stage.Tap(view.CloseButton);
  EXPECT_EQ(Shown(), "");
}

TEST(LibraryStackTest, ClosesAllAboveAViewOneAfterTheOther) {
  ViewStage stage;
  ViewLayers layers;
  Calls calls;
  auto& provider = stage.Container().Get<IViewProvider>();
  for (const char* id : {"Low", "Middle", "High"}) {
    auto info = std::make_shared<ViewLayerInfo>();
    info->LayerTransform = &stage.Canvas().AddChild(id);
    layers.push_back(Make<ViewLayer>(std::move(info), provider));
    layers.back()->ViewRemoved += [&](std::shared_ptr<ViewData> view) { calls.push_back(view->Definition->ViewId); };
  }
  auto slow = GrowTemplate<ManagedView>();
  slow->Add<HeldTransition>();
  for (const char* each : {"A", "B", "C", "D"}) stage.Bundles().Add(each, slow);
  const auto finish = [&](int layer) { layers[layer]->CurrentView()->Current().Get<HeldTransition>()->Finish(); };
  const auto request = [](const char* id, const char* layer) { return std::make_shared<ViewData>(Define(id, layer)); };

  DefaultCreateViewStrategy plain;
  plain.CreateView(request("A", "Low"), layers);
  plain.CreateView(request("B", "Middle"), layers);
  plain.CreateView(request("C", "High"), layers);
  for (int each : {0, 1, 2}) finish(each);

  const auto closing = Make<CloseTopCreateViewStrategy>();
  // D waits until the layers are emptied from the top down: C, then B, then A on D's own layer.
  // While this is under way, a second request is refused.
  closing->CreateView(request("D", "Low"), layers);
  EXPECT_THROW(closing->CreateView(request("D", "Low"), layers), InvalidOperationException);
  EXPECT_THAT(calls, IsEmpty());
  finish(2);
  EXPECT_THAT(calls, ElementsAre("C"));
  finish(1);
  EXPECT_THAT(calls, ElementsAre("C", "B"));
  finish(0);
  EXPECT_THAT(calls, ElementsAre("C", "B", "A"));
  EXPECT_EQ(layers[0]->CurrentView()->ViewDef()->ViewId, "D");
}

TEST(LibraryStackTest, RemembersEveryOpening) {
  ViewStage stage;
  auto& layer = stage.Layers().GetLayer(ViewLayerNames::Popups);
  const auto history = Make<LayerHistory>(layer);
  const auto add = [&](const char* id, bool addToHistory) {
    layer.ViewAdded(std::make_shared<ViewData>(Define(id, ViewLayerNames::Popups, addToHistory)));
  };
  for (const char* each : {"A", "B", "A"}) add(each, true);
  // The entries are A, B, A. The current A is passed over and B is taken out; C isn't entered, so
  // the next call gives the first A, and then nothing is left.
  EXPECT_EQ(history->GetPrevious()->Definition->ViewId, "B");
  add("C", false);
  EXPECT_EQ(history->GetPrevious()->Definition->ViewId, "A");
  EXPECT_EQ(history->GetPrevious(), nullptr);
}

}  // namespace
}  // namespace qs::views
