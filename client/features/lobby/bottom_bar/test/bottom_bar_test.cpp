/*
 * Tests the bottom bar in a running client: which buttons it builds, how it divides them between
 * header and menu, when the menu closes and how the bar follows the bonuses. A typical test starts
 * with a list of features, changes a fake, the list or the capacity, and compares the names in
 * both containers after the rebuild. Two further fixtures cover the tutorial hint and the widgets
 * that show the tier. Replacements are bound before Start, so that the objects created during the
 * start receive them.
 */
#include "client/core/app/ui_state_model.h"
#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/lobby/bottom_bar/test/bar_fixture.h"
#include "client/features/lobby/bottom_bar/ui/bottom_bar_feature_buttons.h"
#include "client/features/lobby/bottom_bar/ui/lobby_bottom_bar_presenter.h"
#include "client/features/lobby/bottom_bar/ui/tier_text_frame_widget.h"
#include "client/features/lobby/bottom_bar/ui/tier_transition.h"
#include "client/features/lobby/lobby_model.h"
#include "client/features/lobby/offers/testing/fake_offer_features.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/features/tutorials/testing/fake_journeys_model.h"
#include "client/gui/views/root_view_manager.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/grown.h"

namespace qs::lobby {
namespace {

using views::ViewDefinitions;

class BottomBarTest : public BarFixture {
 protected:
  // Also checks that the animator agrees with the UI state, so each use tests both.
  bool IsMenuOpen() {
    const bool isOpen = _stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::BottomBarExpanded);
    EXPECT_EQ(Bar().MenuAnimator->GetBool("isExpanded"), isOpen);
    return isOpen;
  }
  void SetHeaderCapacity(int capacity) {
    Bar().MaxFeatureHeaderCapacity = capacity;
    // The new capacity is applied by a rebuild, so one is requested and given a frame.
    Model().ReloadFeatureButtons();
    _stage.Step();
  }
  // Adds a header template whose button is named "Extra".
  void AddTemplate(BottomBarFeatureType type) {
    const auto original = GrowTemplate<GeneralBottomBarFeatureButton>();
    original->Get<GeneralBottomBarFeatureButton>()->FeatureName = "Extra";
    original->Get<GeneralBottomBarFeatureButton>()->Feature = type;
    // The bar makes its buttons from these templates, so the new one is used from the next rebuild
    // on.
    Bar().FeatureItems->HeaderButtons.Add().Set(original);
    Model().ReloadFeatureButtons();
  }
};

TEST_F(BottomBarTest, GivesTheHeaderToTheFirstShownButtons) {
  _features.Charms.IsOn = false;
  // Charms is switched off, "Bingo" has no button, and "missionshub" is matched despite its case.
  // Only shown buttons take up places: the first five go to the header, and the sixth,
  // JackpotTower, goes to the menu.
  Start({"Charms", "Bingo", "missionshub", "Collectables", "ZarnelStrikes", "Starscapes", "CrashGame", "JackpotTower"});
  EXPECT_THAT(Header(), ElementsAre("MissionsHub", "Collectables", "ZarnelStrikes", "Starscapes", "CrashGame"));
  EXPECT_THAT(Menu(), ElementsAre("JackpotTower"));
  // The source location depends on the container in which a button ends up.
  EXPECT_EQ(*ButtonOf(BottomBarFeatureType::CrashGame).SourceLocation, "lobby_bottom_bar");
  EXPECT_EQ(*ButtonOf(BottomBarFeatureType::JackpotTower).SourceLocation, "lobby_bottom_bar_expanded");
  EXPECT_TRUE(_stage.CanTap(Bar().ExpandButton));

  // Five buttons remain and all fit in the header, so JackpotTower moves up and the expand button
  // disappears with the empty menu.
  _features.Hub.IsOn = false;
  Model().ReloadFeatureButtons();
  EXPECT_THAT(Header(), ElementsAre("Collectables", "ZarnelStrikes", "Starscapes", "CrashGame", "JackpotTower"));
  EXPECT_THAT(Menu(), IsEmpty());
  EXPECT_FALSE(Bar().ExpandButton->Owner().IsActive());
}

TEST_F(BottomBarTest, SizesTheHeaderByItsButtons) {
  Start({});
  EXPECT_FALSE(Bar().HiddenWithoutButtons[0]->IsActive());
  EXPECT_FALSE(Bar().ExpandButton->Owner().IsActive());
  // Gives each configuration an effect of its own, so that the loop can tell which configuration
  // is in use.
  for (const auto& each : Bar().HeaderConfigurations) each->VFX = &Bar().Owner().AddChild("Effect");

  // The lists arrive while the lobby is open.
  for (const auto& [buttons, entry] : {std::pair(0, 0), {1, 0}, {2, 1}, {5, 4}, {7, 4}}) {
    Names names = AllSeven();
    names.resize(buttons);
    List(names);
    Model().Startup();
    _stage.Wait(1);
    EXPECT_EQ(Bar().HiddenWithoutButtons[0]->IsActive(), buttons > 0);
    // The entry is the number of header buttons minus one: 2 buttons use entry 1 and 5 use entry
    // 4. Seven also use entry 4, because only five of them are in the header, and an empty bar
    // uses entry 0.
    EXPECT_EQ(*Bar().LeftSpacer->PreferredWidth, *Bar().HeaderConfigurations[entry].ElementWidth) << buttons;
    EXPECT_EQ(*Bar().RightSpacer->PreferredWidth, *Bar().LeftSpacer->PreferredWidth);
    for (int i = 0; i < 5; ++i) EXPECT_EQ(Bar().HeaderConfigurations[i].VFX->IsActive(), i == entry) << buttons;
  }
}

TEST_F(BottomBarTest, SkipsASecondButtonOfAFeature) {
  // Announced before Start, because the error is logged while the bar is first built. "CHARMS"
  // names the same feature as "Charms".
  _stage.ExpectError("button of type: Charms already exists");
  Start({"Charms", "CHARMS", "Starscapes"});
  EXPECT_THAT(Header(), ElementsAre("Charms", "Starscapes"));
  // Counts the objects themselves, so a rejected button left in the header would be noticed.
  EXPECT_EQ(Bar().HeaderContainer->ChildCount(), 2);
}

TEST_F(BottomBarTest, ShowsAButtonWithoutAFeatureOnlyOnce) {
  Start({"Extra", "Charms"});
  AddTemplate(BottomBarFeatureType::None);
  // AddTemplate has already caused one build. If this second one did not remove the old button,
  // whose type is None, "Extra" would appear twice.
  Model().ReloadFeatureButtons();
  EXPECT_THAT(Header(), ElementsAre("Extra", "Charms"));
}

TEST_F(BottomBarTest, HidesAButtonOfTheWrongClass) {
  Start({"Extra", "Charms"});
  _stage.ExpectError("JackpotTower has the wrong class");
  // The added template has the general button class, while the JackpotTower feature needs one with
  // a timer.
  AddTemplate(BottomBarFeatureType::JackpotTower);
  EXPECT_THAT(Header(), ElementsAre("Charms"));
}

TEST_F(BottomBarTest, LogsAButtonOfAnUnknownFeature) {
  Start({"Extra"});
  _stage.ExpectError("No bottom bar feature class found for type: 9");
  // No feature class exists for this value. The error is logged, but the button still appears.
  AddTemplate(static_cast<BottomBarFeatureType>(9));
  EXPECT_THAT(Header(), ElementsAre("Extra"));
}

TEST_F(BottomBarTest, FinishesABuildBeforeTheOneThatWasRequestedDuringIt) {
  Start({"Charms", "Starscapes", "CrashGame"});
  std::string created;
  Bar().BottomBarButtonCreated += [&](BottomBarFeatureType type) {
    created += EnumName(type) + " ";
    // The exchange makes this happen once: during the first build Charms is switched off, and its
    // event asks for another build while this one is still running.
    if (type == BottomBarFeatureType::Starscapes && std::exchange(_features.Charms.IsOn, false)) {
      _features.Charms.CharmsReceived();
    }
  };
  Model().ReloadFeatureButtons();
  // CrashGame still completes the first build before the second begins. Charms is created again
  // although it is off by now, but it is not among the shown buttons.
  EXPECT_EQ(created, "Charms Starscapes CrashGame Charms Starscapes CrashGame ");
  EXPECT_THAT(Header(), ElementsAre("Starscapes", "CrashGame"));
}

TEST_F(BottomBarTest, HasItsButtonsInEveryLobby) {
  Start({"Charms", "JackpotTower"});
  _stage.Get<views::IRootViewManager>().OpenLobby().Ignore();
  _stage.Wait(2);
  EXPECT_THAT(Header(), ElementsAre("Charms", "JackpotTower"));

  Model().SetBottomBarDisplayStatus(false);
  EXPECT_FALSE(_stage.CanTap("CharmsButton"));
  // The restart must show the bar that was hidden above, or the tap on Charms could not reach its
  // button.
  _stage.Restart();
  _stage.Step(2);
  _stage.WaitForLobby();
  _stage.Wait(1);
  _stage.Tap("CharmsButton");
  EXPECT_EQ(_features.TakeCalls().size(), 1u);
}

TEST_F(BottomBarTest, ClosesTheMenuAfterTenSecondsWithoutUse) {
  Start(AllSeven());
  // Three places in the header put Starscapes in the menu, so the tap on it below counts as use of
  // the menu.
  SetHeaderCapacity(3);
  _stage.Tap(Bar().ExpandButton);
  _stage.Wait(9);
  EXPECT_EQ(_stage.Logged("expanded_menu_clicked").size(), 1u);
  EXPECT_EQ(_stage.Logged("expanded_menu_shown").size(), 1u);
  // Each use starts the ten seconds anew. The tap comes 9 seconds after the opening and the scroll
  // 9 seconds after the tap, so the menu is still open 9.5 seconds later, 27.5 in all. One more
  // second makes 10.5 without use and closes it.
  _stage.Tap("StarscapesButton");
  _stage.Wait(9);
  Bar().MenuScroll->SetNormalizedPosition(Axis::Horizontal, 0.5f);
  _stage.Wait(9.5f);
  EXPECT_TRUE(IsMenuOpen());
  _stage.Wait(1);
  EXPECT_FALSE(IsMenuOpen());
}

TEST_F(BottomBarTest, ClosesTheMenuOnItsButtonOnAPressElsewhereAndWithTheLobby) {
  Start(AllSeven());
  _stage.Tap(Bar().ExpandButton);
  // A rebuild alone must leave an open menu open.
  Model().ReloadFeatureButtons();
  EXPECT_TRUE(IsMenuOpen());
  _stage.Tap(Bar().ExpandButton);
  EXPECT_FALSE(IsMenuOpen());

  _stage.Tap(Bar().ExpandButton);
  // Charms is the fifth of the seven and so in the header, which makes this a press outside the
  // menu.
  _stage.Tap("CharmsButton");
  EXPECT_FALSE(IsMenuOpen());

  _stage.Tap(Bar().ExpandButton);
  // The open state is kept in the UI state model, so it must be cleared when the lobby is
  // replaced.
  _stage.Get<views::IRootViewManager>().OpenLobby().Ignore();
  _stage.Wait(2);
  EXPECT_FALSE(IsMenuOpen());
}

TEST_F(BottomBarTest, ScrollsTheMenuOnceItsButtonsDidNotFit) {
  Start(AllSeven());
  _stage.Tap(Bar().ExpandButton);
  const auto indicators = [&] {
    _stage.Step(2);
    return std::pair(Bar().LeftEdgeIndicator->IsActive(), Bar().RightEdgeIndicator->IsActive());
  };
  // Two buttons are in the menu and fit, so neither edge hides anything and scrolling is off.
  EXPECT_EQ(indicators(), std::pair(false, false));
  EXPECT_FALSE(Bar().MenuScroll->IsEnabled());

  // Now three buttons are in the menu and do not fit. At the left end only the right indicator is
  // on, in the middle both are, and after the drag only the left one.
  SetHeaderCapacity(4);
  EXPECT_EQ(indicators(), std::pair(false, true));
  Bar().MenuScroll->SetNormalizedPosition(Axis::Horizontal, 0.5f);
  EXPECT_EQ(indicators(), std::pair(true, true));
  _stage.Drag("CrashGameButton", {-400, 0});
  _stage.Wait(2);
  EXPECT_EQ(indicators(), std::pair(true, false));

  // Two buttons would fit again, yet scrolling stays enabled once it has been needed.
  SetHeaderCapacity(5);
  EXPECT_TRUE(Bar().MenuScroll->IsEnabled());
}

TEST_F(BottomBarTest, FollowsTheBonusesAndTheExpandedTile) {
  const auto ready = Make<FakeHoldAndSpin>();
  // Only the presenter receives this fake; other users of the bonus model keep their own.
  _stage.Container().Instance(ready).As<bonuses::IZarnelBonusModel>().OnlyInto<LobbyBottomBarPresenter>();
  Start({});
  ready->IncrementStackCount(1);
  EXPECT_TRUE(Bar().BarAnimator->GetBool("IsAttentionNeeded"));
  // Returning to an empty stack proves that the flag is cleared as well as set.
  ready->IncrementStackCount(-1);
  EXPECT_FALSE(Bar().BarAnimator->GetBool("IsAttentionNeeded"));

  for (const bool isExpanded : {true, false}) {
    _stage.Get<ILobbyModel>().IsInMaximisedState().Set(isExpanded);
    EXPECT_EQ(Bar().BarAnimator->GetBool("IsInFocusMode"), isExpanded);
  }
}

TEST_F(BottomBarTest, OpensTheBonusFromBothLayouts) {
  const auto opened = Make<views::RecordingViewManager>();
  // Records the presenter's requests alone, so the rest of the client still opens its views as
  // usual.
  _stage.Container().Instance(opened).As<views::IQuellstarViewManager>().OnlyInto<LobbyBottomBarPresenter>();
  Start({});
  _stage.Find("BonusArea").Get<Animator>()->SetBool("isBonusReady", true);
  _stage.Wait(0.1f);
  EXPECT_FALSE(Bar().BonusReadyOnly->IsActive());
  _stage.Tap(Bar().BonusReady2);
  ASSERT_TRUE(opened->HasOpened(ViewDefinitions::BonusReadyTransitionView));
  // The payload is the action that the transition would run. Calling it by hand shows that it
  // leads to the tiers view.
  opened->PayloadAs<Action>()();
  EXPECT_TRUE(opened->HasOpened(ViewDefinitions::HoldAndSpinBonusTiersView));

  // Without extra tiers and a daily spin the bar uses its other layout, whose button opens the
  // plain bonus view.
  _features.ExtraTiers.IsOn = false;
  _features.DailySpin.DailySpinAvailableUpdated(false);
  EXPECT_FALSE(Bar().BonusReadyAndDailyWheel->IsActive());
  _stage.Tap(Bar().BonusReady1);
  EXPECT_TRUE(opened->HasOpened(ViewDefinitions::HoldAndSpinBonusView));
}

class BottomBarHintTest : public BarFixture {
 protected:
  BottomBarHintTest() {
    const auto journeys = Make<tutorials::FakeJourneysModel>();
    // The popup handler opens the hint only if this journey exists and is not completed.
    journeys->Add("bottom_bar_tutorial_journey", {{}});
    _stage.Container().Instance(journeys).As<tutorials::IJourneysModel>().Override();
    Start({});
    _stage.WaitForView(*ViewDefinitions::LobbyBottomBarTutorialView);
    journeys->Advance();
  }
  bool IsShown() { return _stage.Shows("All your features are down here."); }
};

TEST_F(BottomBarHintTest, ClosesOnATapAndDoesNotReturn) {
  EXPECT_TRUE(IsShown());
  _stage.Tap("TapToClose");
  _stage.Wait(1);
  EXPECT_FALSE(IsShown());
  // A new lobby is where the hint could appear again.
  _stage.Get<views::IRootViewManager>().OpenLobby().Ignore();
  _stage.Wait(2);
  EXPECT_FALSE(IsShown());
}

TEST_F(BottomBarHintTest, ClosesByItself) {
  // The hint must still be there after 2 seconds and be gone after 6, so it closes somewhere in
  // between.
  _stage.Wait(2);
  EXPECT_TRUE(IsShown());
  _stage.Wait(4);
  EXPECT_FALSE(IsShown());
}

class TierWidgetsTest : public BarFixture {
 protected:
  struct Track final : Object, rewards::FakeTierRewardsModel {};

  TierWidgetsTest() {
    // Both presenters share one track, so SetTier reaches the transition and the frame alike.
    _stage.Container().Instance(_track).As<rewards::ITierRewardsModel>().OnlyInto<TierTransitionPresenter>();
    _stage.Container().Instance(_track).As<rewards::ITierRewardsModel>().OnlyInto<TierTextFrameWidgetPresenter>();
    Start({});
  }
  // The index counts from 0 and the texts from 1: index 2 is shown as "Tier 3".
  void SetTier(int index) {
    _track->ShownTier.Set(std::make_shared<rewards::RewardTier>(rewards::RewardTier{.TierIndex = index}));
  }

  const std::shared_ptr<Track> _track = Make<Track>();
};

TEST_F(TierWidgetsTest, TransitionRunsItsActionAndThenCloses) {
  auto& viewManager = _stage.Get<views::IQuellstarViewManager>();
  const auto& transition = ViewDefinitions::BonusReadyTransitionView;
  int runs = 0;
  const Action action = [&] {
    // The action must run before the transition starts to close.
    EXPECT_FALSE(_stage.Find("TierTransitionView").Get<TierTransitionView>()->IsClosing());
    ++runs;
  };
  // The second round has no payload. The transition must still close, and the count stays at 1
  // from the first round.
  for (const auto& payload : {views::Payload(action), std::shared_ptr<views::IPayloadInjector>()}) {
    SetTier(2);
    viewManager.OpenView(transition, {.Payload = payload});
    _stage.WaitForView(*transition);
    // Index 3 would read "Tier 4", but an open transition keeps the tier with which it opened.
    SetTier(3);
    EXPECT_EQ(_stage.TextOf("_tierLevelText"), "Tier 3");
    _stage.WaitUntil([&] { return !viewManager.IsViewOpen(*transition); });
    EXPECT_EQ(runs, 1);
    _stage.Wait(1);
  }
}

// The bonus screen opens on the transition's own layer, as this popup does.
TEST_F(TierWidgetsTest, TransitionLeavesOpenThePopupThatReplacesIt) {
  auto& viewManager = _stage.Get<views::IQuellstarViewManager>();
  const auto& transition = ViewDefinitions::BonusReadyTransitionView;
  const auto& next = ViewDefinitions::LoadingSocialAccountPopupView;
  const Action openNext = [&] { viewManager.OpenView(next); };
  viewManager.OpenView(transition, {.Payload = views::Payload(openNext)});
  _stage.WaitForView(*next);
  // Leaves time for the transition's own closing, which must not take the new popup with it.
  _stage.Wait(2);
  EXPECT_TRUE(viewManager.IsViewOpen(*next));
  EXPECT_FALSE(viewManager.IsViewOpen(*transition));
}

TEST_F(TierWidgetsTest, FrameFollowsTheTierEvenWhileHidden) {
  // Set before the frame exists and with extra tiers off, so the first look covers a frame that
  // starts out hidden.
  SetTier(0);
  _features.ExtraTiers.IsOn = false;
  const auto original = GrowTemplate<TierTextFrameWidgetView>();
  auto& frame = Instantiate(*original->Get<TierTextFrameWidgetView>(), &Bar().Owner());
  Bar().AddSubView(frame);
  // Puts the frame's state into one string, with a digit for each background: "Tier 2 shown 01"
  // means that the second of two is active.
  const auto look = [&] {
    std::string text = frame.TierText->GetText() + (frame.Owner().IsActive() ? " shown " : " hidden ");
    for (const auto& each : frame.TierBackgrounds) text += each->IsActive() ? '1' : '0';
    return text;
  };
  EXPECT_EQ(look(), "Tier 1 hidden 10");
  _features.ExtraTiers.IsOn = true;
  SetTier(1);
  EXPECT_EQ(look(), "Tier 2 shown 01");
  SetTier(2);
  // There are two backgrounds, so index 2 activates neither.
  EXPECT_EQ(look(), "Tier 3 shown 00");
  _features.ExtraTiers.IsOn = false;
  // A missing tier is displayed like index 0, and the hidden frame still takes over the change.
  _track->ShownTier.Set(nullptr);
  EXPECT_EQ(look(), "Tier 1 hidden 10");
}

}  // namespace
}  // namespace qs::lobby
