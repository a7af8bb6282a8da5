/*
 * Opens screens on a ViewStage and checks which lifecycle calls reach the screen's presenter, its
 * parts and its components, and in what order. The test classes write into one file-wide list,
 * since the stage creates them and a test has no earlier chance to hand them one; the fixture
 * empties it before a test begins. Later cases cover payloads, failures, the choice of template by
 * orientation and skin, the older kind of views and lists that reuse their items. The last two
 * tests need no stage and look at view definitions alone.
 */
#include <gmock/gmock.h>

#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/assets/feature_skin_placeholder.h"
#include "client/core/assets/testing/fake_feature_skins_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/legacy_presenters.h"
#include "client/gui/views/reusable_view_provider.h"
#include "client/gui/views/testing/fake_orientation_manager.h"
#include "client/gui/views/testing/slow_exit.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"

namespace qs::views {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Calls = std::vector<std::string>;

Calls _calls;

// Records the lifecycle calls of a component.
class Step : public virtual IStateComponent {
 public:
  void Initialize() override { _calls.push_back("initialize"); }
  void OnTransitionInFinished() override { _calls.push_back("in"); }
  void OnEnterFocus() override { _calls.push_back("enter"); }
  void OnExitFocus() override { _calls.push_back("exit"); }
  void OnTransitionOutStarted() override { _calls.push_back("out"); }
  void Dispose() override { _calls.push_back("dispose"); }
};
class StepComponent final : public Component, public Step {};

// Throws from Initialize; the other calls keep the interface's default bodies.
class FailingComponent final : public Component, public virtual IStateComponent {
  void Initialize() override { throw Exception("it is broken"); }
};

class PartView final : public SubView {};
class PartPresenter final : public BasePresenter<PartView> {
  void Initialize() override { _calls.push_back("part comes"); }
  void OnEnterFocus() override { _calls.push_back("part enters"); }
  void Dispose() override { _calls.push_back("part goes"); }

 public:
  using BasePresenter::Token;
};

// The tests use both parts without adding them, so GrowTemplate has to supply them with the
// template.
class ScreenView final : public RootView {
 public:
  Ref<PartView> Part{"_part"};
  Ref<StepComponent> Steps{"_steps"};
};

// Takes an int payload, and exposes the base presenter's members to the test.
class ScreenPresenter final : public BaseClosablePresenter<ScreenView>, public IPayloadReceiver<int> {
 public:
  void SetPayload(int payload) override { _calls.push_back("payload " + std::to_string(payload)); }
  void Initialize() override { _calls.push_back("screen comes"); }
  void Dispose() override { _calls.push_back("screen goes"); }

  using BaseClosablePresenter::CloseView;
  using BaseClosablePresenter::IgnoreBackButton;
  using BaseClosablePresenter::Token;
};

class ViewLifeTest : public testing::Test {
 protected:
  ViewLifeTest() {
    _calls.clear();
    stage.Presenters().Bind<ScreenView, ScreenPresenter>();
    stage.Presenters().Bind<PartView, PartPresenter>();
    stage.Bundles().Add("Screen", GrowTemplate<ScreenView>());
  }

  // Makes a new definition on each call, yet the tests find an open view with a second one, so
  // views are matched by the definition's content and not by its address. The portrait path has no
  // template unless a test adds it.
  static std::shared_ptr<const ViewDefinition> Screen() {
    return std::make_shared<const ViewDefinition>(ViewDefinition{.ViewId = "Screen",
                                                                 .LayerId = ViewLayerNames::Popups,
                                                                 .LandscapeAssetPath = "Screen",
                                                                 .PortraitAssetPath = "Screen_Portrait",
                                                                 .BlocksBackButton = true});
  }
  ScreenPresenter& PresenterOf(ScreenView& view) {
    return dynamic_cast<ScreenPresenter&>(*stage.Presenters().GetPresenter(view));
  }

  ViewStage stage;
};

TEST_F(ViewLifeTest, LeadsAllPartsThroughTheLifeOfTheScreen) {
  auto& view = stage.OpenView<ScreenView>(Screen(), {.Payload = Payload(7)});
  // The payload comes before Initialize, so a presenter can already rely on it there. Presenters
  // come before components, and the focus is given last, after the view has played in.
  EXPECT_THAT(_calls,
              ElementsAre("payload 7", "screen comes", "part comes", "initialize", "in", "part enters", "enter"));

  _calls.clear();
  // The Confirmation layer lies above Popups and takes the focus. The screen below loses and
  // regains it without being initialized again.
  IManagedView& above =
      stage.OpenView(ViewDefinitions::PaymentProcessing->CloneWithLayerId(ViewLayerNames::Confirmation));
  EXPECT_THAT(_calls, ElementsAre("exit"));
  above.CloseView();
  EXPECT_THAT(_calls, ElementsAre("exit", "part enters", "enter"));

  _calls.clear();
  // Taken before closing, because closing disposes of the presenter.
  const CancellationToken token = PresenterOf(view).Token();
  view.CloseView();
  // The exit starts while the view still has the focus, and disposal goes in the order of
  // creation: screen, part, component.
  EXPECT_THAT(_calls, ElementsAre("out", "exit", "screen goes", "part goes", "dispose"));
  EXPECT_TRUE(token.IsCancelled());
}

TEST_F(ViewLifeTest, GetsItsPayloadAgainWhenTheHistoryLeadsBack) {
  stage.OpenView(Screen(), {.Payload = Payload(7)});
  stage.Views().AddViewToHistoryOnLayer(ViewLayerNames::Popups);
  stage.OpenView(Screen()->Clone(ViewLayerNames::Popups), {.Payload = Payload(8)});
  _calls.clear();
  stage.Views().CloseCurrentViewOnLayer(ViewLayerNames::Popups);
  // The second screen is gone completely before the first one is built anew, and the payload is 7
  // again, not 8.
  EXPECT_THAT(_calls, ElementsAre("out", "exit", "screen goes", "part goes", "dispose", "payload 7", "screen comes",
                                  "part comes", "initialize", "in", "part enters", "enter"));
}

TEST_F(ViewLifeTest, AsksToBeClosedUntilItLeaves) {
  auto& view = stage.OpenView<ScreenView>(Screen());
  // Keeps the presenter alive after its view has gone, for the second CloseView below.
  const auto presenter = Self(&PresenterOf(view));
  presenter->IgnoreBackButton = true;
  stage.PressBack();
  int asked = 0;
  // Subscribed after the back key was pressed, so the count covers the calls of CloseView alone.
  presenter->CloseViewRequested += [&] { ++asked; };
  EXPECT_TRUE(stage.Views().IsViewOpen(*Screen()));

  stage.Orientation().HoldTurns();
  presenter->CloseView();
  EXPECT_EQ(asked, 1);
  EXPECT_FALSE(stage.Views().IsViewOpen(*Screen()));
  // The view has left, so the event isn't raised a second time.
  presenter->CloseView();
  EXPECT_EQ(asked, 1);
}

TEST_F(ViewLifeTest, EndsWhatItsPresentersWaitForWhenTheExitBegins) {
  auto original = GrowTemplate<ScreenView>();
  original->Add<SlowExit>();
  stage.Bundles().Add("Screen", original);
  auto& view = stage.OpenView<ScreenView>(Screen());
  const auto screen = Self(&PresenterOf(view));
  const auto part = dynamic_cast<PartPresenter&>(*stage.Presenters().GetPresenter(*view.Part)).Token();
  EXPECT_FALSE(screen->Token().IsCancelled() || part.IsCancelled());

  view.CloseView();
  // The tokens are cancelled as soon as the exit begins, while the view is still open, so whatever
  // waits on them can end before the presenters are disposed of.
  EXPECT_TRUE(screen->Token().IsCancelled() && part.IsCancelled());
  EXPECT_TRUE(stage.Views().IsViewOpen(*Screen()));
  // Clears the static member before the call, so nothing is left over for a later test.
  std::exchange(SlowExit::Finish, nullptr)();
  EXPECT_TRUE(screen->Token().IsCancelled());  // also if it is asked for only now
}

TEST_F(ViewLifeTest, GivesPartsThatComeLateTheirPresenters) {
  auto& view = stage.OpenView<ScreenView>(Screen());
  _calls.clear();
  // Instantiating the part and adding it must together bring exactly one presenter.
  auto& late = Instantiate(*GrowTemplate<PartView>(), &view.Owner());
  view.Part->AddSubView(*late.Get<PartView>());
  EXPECT_THAT(_calls, ElementsAre("part comes"));
  _calls.clear();
  late.Get<PartView>()->RemoveSubView(*late.Get<PartView>());
  EXPECT_THAT(_calls, ElementsAre("part goes"));
  // A part opened alone has no screen above it that could take in another part.
  EXPECT_THROW(stage.Open<PartView>().AddSubView(*view.Part), MissingReferenceException);
}

TEST_F(ViewLifeTest, GoesOnWhenAPartFails) {
  auto original = GrowTemplate<ScreenView>();
  original->Add<FailingComponent>();
  stage.Bundles().Add("Screen", original);
  stage.OpenView(Screen());
  // The failure costs one report, while the rest of the screen still comes to life. Running the
  // report's callback restarts the client.
  ASSERT_EQ(stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(MessageOf(stage.Errors().Reports[0].Reported.Exception()), "it is broken");
  EXPECT_THAT(_calls, testing::Contains("part comes"));
  stage.Errors().Reports[0].Callback();
  EXPECT_EQ(stage.Restarts().Restarts, 1);
}

TEST_F(ViewLifeTest, OpensWithoutAPayloadOfTheWrongType) {
  stage.OpenView(Screen(), {.Payload = Payload("seven")});
  ASSERT_EQ(stage.Errors().Reports.size(), 1u);
  EXPECT_TRUE(As<InvalidCastException>(stage.Errors().Reports[0].Reported.Exception()));
  // The payload call is left out, so Initialize comes first.
  EXPECT_EQ(_calls.front(), "screen comes");
}

TEST_F(ViewLifeTest, RefusesAScreenWithoutAPresenter) {
  class Orphan final : public RootView {};
  stage.Bundles().Add("Screen", GrowTemplate<Orphan>());
  EXPECT_THROW(stage.Views().OpenViewAsync(Screen(), nullptr).Result(), InvalidOperationException);
  EXPECT_EQ(stage.Errors().Reports[0].Reported.Metadata(), Calls{"Screen"});
  // The view is bound already, and a second binding is refused. The inner parentheses keep the
  // comma between the template arguments from splitting the macro's argument.
  EXPECT_THROW((stage.Presenters().Bind<ScreenView, ScreenPresenter>()), Exception);
}

TEST_F(ViewLifeTest, PicksTheTemplateForTheOrientationAndTheSkin) {
  // Clears the log first and returns a copy, so a result holds the paths of one opening.
  const auto loads = [&](const std::shared_ptr<const ViewDefinition>& definition) {
    stage.Bundles().Loaded.clear();
    stage.OpenView(definition);
    return stage.Bundles().Loaded;
  };
  auto skinned = *Screen();
  skinned.FeatureName = "shop";
  const auto shop = std::make_shared<const ViewDefinition>(skinned);
  for (const char* each : {"Screen_Portrait", "skins/Shop", "skins/Theme"}) {
    stage.Bundles().Add(each, GrowTemplate<ScreenView>());
  }
  // A feature name without an entry among the skins falls back to the plain template.
  EXPECT_THAT(loads(shop), ElementsAre("Screen"));
  // A key is the feature name or theme code, a slash and a name: "shop/Screen" leads to
  // "skins/Shop". Screen() has no feature name, so it keeps the plain template although entries
  // exist. With both a feature name and a theme code, the theme code wins.
  stage.Skins().Skins = {{"shop/Screen", "skins/Shop"}, {"winter/Screen", "skins/Theme"}};
  EXPECT_THAT(loads(Screen()), ElementsAre("Screen"));
  EXPECT_THAT(loads(shop), ElementsAre("skins/Shop"));
  EXPECT_THAT(loads(shop->CloneWithThemeCode("winter")), ElementsAre("skins/Theme"));
  stage.Orientation().Portrait = true;
  // In portrait the screen's own portrait template is loaded, though the skin entries are still
  // there.
  EXPECT_THAT(loads(shop), ElementsAre("Screen_Portrait"));
}

TEST_F(ViewLifeTest, FallsBackToTheDefaultLookWhenASkinIsBroken) {
  auto skinned = *Screen();
  skinned.FeatureName = "shop";
  skinned.LoadAsync = true;
  const auto shop = std::make_shared<const ViewDefinition>(skinned);
  stage.Skins().Skins["shop/Screen"] = "skins/Shop";
  stage.Bundles().Break("skins/Shop");
  // The template at "Screen" takes the place of the broken skin, so the call still returns a view.
  // The skin is cleared for its feature and the fault is reported silently.
  stage.OpenView<ScreenView>(shop);
  EXPECT_THAT(stage.Skins().Cleared, ElementsAre("shop"));
  ASSERT_EQ(stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(stage.Errors().Reports[0].Severity, errors::ErrorSeverity::Silent);
  EXPECT_EQ(stage.Errors().Reports[0].Reported.Metadata(), Calls{"shop"});

  skinned.FeatureName = "";
  // Without a feature name there is nothing left to fall back to, so the failure reaches the
  // caller. Two frames let the load fail before Result is asked for.
  stage.Bundles().Break("Screen");
  auto opening = stage.Views().OpenViewAsync(std::make_shared<const ViewDefinition>(skinned), nullptr);
  stage.Step(2);
  EXPECT_THROW(opening.Result(), IoException);
}

TEST_F(ViewLifeTest, PutsSkinsIntoTheirPlaces) {
  auto original = GrowTemplate<ScreenView>();
  // Both places ask for "shop/Header" and get an instance of their own, yet the template is loaded
  // once.
  for (int i = 0; i < 2; ++i) {
    auto& place = original->AddChild("Place" + std::to_string(i)).Add<assets::FeatureSkinPlaceholder>();
    place.FeatureName = "shop";
    place.ComponentName = "Header";
  }
  auto& broken = original->AddChild("Broken").Add<assets::FeatureSkinPlaceholder>();
  broken.FeatureName = "shop";
  broken.ComponentName = "Footer";
  stage.Bundles().Add("Screen", original);
  stage.Bundles().Add("skins/Header", Make<GameObject>("ShopHeader"));
  stage.Bundles().Break("skins/Footer");
  stage.Skins().Skins = {{"shop/Header", "skins/Header"}, {"shop/Footer", "skins/Footer"}};

  const auto& view = stage.OpenView(Screen());
  EXPECT_TRUE(view.Owner().FindChild("Place0/ShopHeader"));
  EXPECT_TRUE(view.Owner().FindChild("Place1/ShopHeader"));
  // A skin that can't be loaded leaves its place empty and costs one report, without harming the
  // other places.
  EXPECT_EQ(view.Owner().FindChild("Broken")->ChildCount(), 0);
  EXPECT_THAT(stage.Bundles().Loaded, ElementsAre("Screen", "skins/Header"));
  EXPECT_EQ(stage.Errors().Reports.size(), 1u);
}

class OldTemplate final : public TemplateBehaviour, public ICloseButtonProvider {
 public:
  Ref<Button> Close{"Close"};
  Button& CloseButton() const override { return *Close; }
};
class OldPresenter final : public PopupBasePresenter, public IPayloadReceiver<int> {
 public:
  void SetPayload(int payload) override { _calls.push_back("payload " + std::to_string(payload)); }
  void OnEnterFocus() override { _calls.push_back("enter"); }
  void Dispose() override { _calls.push_back("dispose"); }
};
class OldView : public InfoPopupView<OldPresenter, OldTemplate> {};
class DerivedOldView final : public OldView {};

TEST_F(ViewLifeTest, OpensViewsOfTheOlderKind) {
  BehaviourFactory::Instance().Register<DerivedOldView>();
  BehaviourFactory::Instance().Register<OldView>();  // the base class wins
  const BehaviourFactory& factory = BehaviourFactory::Instance();
  EXPECT_EQ(factory.TryGetViewDefinition(ComponentType::Of<OldTemplate>()), &ComponentType::Of<OldView>());
  EXPECT_EQ(factory.TryGetPresenterDefinition(ComponentType::Of<OldTemplate>()), &ComponentType::Of<OldPresenter>());
  EXPECT_FALSE(factory.TryGetViewDefinition(ComponentType::Of<OldPresenter>()));
  stage.Bundles().Add("Screen", GrowTemplate<OldTemplate>());
  // The back key and the close button must lead to the same three calls.
  for (const bool withBackKey : {true, false}) {
    _calls.clear();
    auto& view = stage.OpenView<OldView>(Screen(), {.Payload = Payload(3)});
    EXPECT_FALSE(dynamic_cast<DerivedOldView*>(&view));
    if (withBackKey) {
      stage.PressBack();
    } else {
      stage.Tap(view.GetTemplate().Close);
    }
    EXPECT_THAT(_calls, ElementsAre("payload 3", "enter", "dispose"));
  }
}

class Item final : public Component, public IReusableView {
 public:
  void Initialise() override { _calls.push_back("show " + Name()); }
  void Dispose() override { _calls.push_back("hide " + Name()); }
};

TEST_F(ViewLifeTest, LendsTheItemsOfAListAgain) {
  class Items final : public ReusableViewProvider<Item> {};
  auto& items = stage.Open<Items>();
  EXPECT_EQ(_calls.size(), 2u);
  // Asks for three: the first two are the preloaded ones, in their order.
  const auto lent = items.GetViews(3);
  EXPECT_EQ(lent[0], items.PreloadedViews[0].Get());
  EXPECT_EQ(lent[1], items.PreloadedViews[1].Get());
  items.ReturnViews(lent);
  EXPECT_FALSE(lent[0]->Owner().IsActive());
  // Returned items are lent again, beginning with the first of them.
  EXPECT_EQ(&items.GetView(), lent[0]);
  // Asking for no items and returning null are both allowed.
  EXPECT_THAT(items.GetViews(0), IsEmpty());
  items.ReturnView(nullptr);
}

TEST(CatalogueTest, SharesItsDefinitionsAndClonesThem) {
  const std::shared_ptr<const ViewDefinition> reveal = ViewDefinitions::RewardPacksReveal;
  // Both conversions give the same pointer, so the catalogue shares one object instead of making a
  // new one.
  EXPECT_EQ(reveal, static_cast<std::shared_ptr<const ViewDefinition>>(ViewDefinitions::RewardPacksReveal));
  const auto clone = reveal->Clone(ViewLayerNames::PopupsUpper);
  EXPECT_EQ(clone->ViewId, "RewardPacksReveal");
  EXPECT_EQ(clone->LayerId, ViewLayerNames::PopupsUpper);
  EXPECT_TRUE(clone->IsForcedLandscape);
  EXPECT_FALSE(clone->BlocksBackButton);

  const auto themed = ViewDefinitions::ApplicationPreloader->CloneWithThemeCode("winter");
  EXPECT_EQ(themed->ThemeCode, "winter");
  EXPECT_EQ(themed->FeatureName, "loadingscreen");
  EXPECT_TRUE(themed->LoadAsync && themed->BlocksBackButton);
  // A themed clone is still recognized, so the check can't depend on the pointer.
  EXPECT_TRUE(IsApplicationPreloader(*themed));
  EXPECT_FALSE(IsApplicationPreloader(*reveal));

  EXPECT_EQ(ViewDefinitions::Lobby->PortraitAssetPath, "LobbyView");
  EXPECT_EQ(ViewDefinitions::Game->PortraitAssetPath, "GameView_Portrait");
  // The sum has to follow when a definition is added or removed.
  EXPECT_EQ(ViewDefinitions::All().size(), 236u + 9u);
}

TEST(ViewDefinition, OneOutsideTheCatalogueHasOneTemplateOrOneForEachOrientation) {
  const auto templatesOf = [](bool useTwoOrientations) {
    const auto definition = ViewDefinition::Of("Help", "Popups", "ui/Help", useTwoOrientations, false);
    return std::vector{definition->LandscapeAssetPath, definition->PortraitAssetPath};
  };
  EXPECT_THAT(templatesOf(true), ElementsAre("ui/Help_Landscape", "ui/Help_Portrait"));
  EXPECT_THAT(templatesOf(false), ElementsAre("ui/Help", "ui/Help"));
}

}  // namespace
}  // namespace qs::views
