/*
 * Runs a container, its presenter and the notifications model together on a test stage and checks
 * the life of banners from queue to removal. The fixture opens a screen whose presenter polls the
 * model. Queue goes through that model and has to wait for a poll, while Enqueue hands a banner
 * straight to the container. NextBanner then moves from one banner to the following one. The
 * fixture's tests run with a minimal and a full template; the last test drives a single
 * NotificationBehaviour without the fixture.
 */
#include <gmock/gmock.h>

#include "client/core/app/ui_state_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/fly_ins/collection_animation_source_component.h"
#include "client/features/notifications/base_jackpot_notification_container.h"
#include "client/features/notifications/milestone_notification_model.h"
#include "client/features/notifications/milestone_reached_notification_view.h"
#include "client/features/notifications/notification_behaviour.h"
#include "client/features/notifications/notification_presenter.h"
#include "client/features/notifications/notification_properties.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/test/zarnel_track.h"
#include "client/features/piggybank/piggy_bank_notifications.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "engine/testing/log_lines.h"

namespace qs::notifications {
namespace {

using app::UIState;
using effects::CollectionItemType;
using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;

// A container and its presenter as a feature writes them.
class NewsContainer final : public BaseJackpotNotificationContainer {
 public:
  using BaseJackpotNotificationContainer::_piggyBankNotificationContainer;
  using BaseJackpotNotificationContainer::_piggyBankNotificationTemplateSource;

  TemplateRef<ZarnelEarnedNotificationProperties> Earned{"_earned"};
  TemplateRef<BoostedZarnelNotificationProperties> Boosted{"_boosted"};
  TemplateRef<MilestoneReachedNotificationView> Milestone{"_milestone"};
};

// The order of the ShowBanners calls is the polling order: earned before boosted before
// milestones. Tests below rely on it, so a new type belongs at the end.
class NewsPresenter final : public NotificationPresenter<NewsContainer> {
  void Initialize() override {
    NotificationPresenter::Initialize();
    ShowBanners<ZarnelEarnedNotification>([this](const INotification& each) {
      return NotificationFactory.CreateZarnelEarnedNotification(each, View().Earned.Original());
    });
    ShowBanners<BoostedZarnelNotification>([this](const INotification& each) {
      return NotificationFactory.CreateBoostedZarnelNotification(each, View().Boosted.Original());
    });
    ShowBanners<MilestoneNotification>([this](const INotification& each) {
      return NotificationFactory.CreateMilestoneNotification(each, View().Milestone.Original());
    });
  }
  // Holds back a new round of polling while a banner is up. The question is asked once per round,
  // so a round that may start still delivers all three types, and the container then shows their
  // banners one after another.
  bool CanPoll() const override { return NotificationPresenter::CanPoll() && !IsOtherNotificationActive(); }
};

class ScreenView final : public views::RootView {
 public:
  Ref<NewsContainer> News{"_news"};
};
class ScreenPresenter final : public views::BasePresenter<ScreenView> {};

// Writes each call down as one line of text, so that a test can compare all the arguments at once.
struct Seasons final : Object, seasons::IOpenSeasonsViewCommand {
  void Execute(UIState state, bool closePopups, UIState fromState, std::string location) override {
    Opened.push_back(Format("{0} {1} {2} '{3}'", EnumName(state), closePopups, EnumName(fromState), location));
  }
  std::vector<std::string> Opened;
};

struct Game final : Object, slots::FakeUnifiedPlayer {};

class BannersTest : public testing::TestWithParam<Growth> {
 protected:
  BannersTest() {
    auto& container = stage.Container();
    container.Instance(seasons).As<seasons::IOpenSeasonsViewCommand>();
    container.Instance(game).As<slots::IUnifiedPlayer>();
    app::BindSlot(container, "CollectionAnimationModel");
    track->BindTo(container);
    Composition::Initialize(container);
    track->SendTiers();
    States().UpdateState(UIState::Lobby, true);
    // The presenters and the bundle must be in place before OpenScreen, which looks for its asset
    // under the same name, "Screen".
    stage.Presenters().Bind<ScreenView, ScreenPresenter>();
    stage.Presenters().Bind<NewsContainer, NewsPresenter>();
    stage.Bundles().Add("Screen", original);
    OpenScreen();
  }

  // A second call replaces the screen. The counter is hooked to the new container but not reset,
  // so it adds up over all screens of a test.
  void OpenScreen() {
    screen = &stage.OpenView<ScreenView>(std::make_shared<const views::ViewDefinition>(views::ViewDefinition{
        .ViewId = "Screen", .LayerId = views::ViewLayerNames::Popups, .LandscapeAssetPath = "Screen"}));
    News().NotificationPresented += [this](auto) { ++presented; };
  }
  NewsContainer& News() { return *screen->News; }
  app::IUIStateModel& States() { return stage.Container().Get<app::IUIStateModel>(); }
  bool IsStateActive() { return States().GetActiveStatus(UIState::Notification); }

  // Works for the types that have a ZarnelAmount. The banner appears after the next poll at the
  // earliest, so callers have to wait for it.
  template <class T>
  void Queue(std::int64_t amount) {
    const auto notification = Make<T>();
    notification->ZarnelAmount = amount;
    stage.Container().Get<INotificationsModel>().Queue(notification);
  }
  // Gives null when the container has no banner. The pointer is of no use once the banner has
  // left; keep a Handle to find out whether it is still there.
  NotificationBaseProperties* Banner() {
    return News().Container->GetInChildren<NotificationBaseProperties>(Search::All);
  }
  // Waits until the banner that is up now has been destroyed and another one has come. With none
  // up, the handle is empty from the start and the first to arrive is returned.
  NotificationBaseProperties& NextBanner() {
    const Handle<NotificationBaseProperties> before = Banner();
    stage.WaitUntil([&] { return !before && Banner(); });
    return *Banner();
  }
  // Enqueues a banner directly, bypassing the notifications model.
  void Enqueue(bool autoDismiss = true) {
    // The factory captures autoDismiss by value because a banner that has to wait its turn is made
    // after Enqueue has returned.
    News().EnqueueNotification({Make<MilestoneNotification>(), [=, this](const INotification&) {
                                  auto& banner = News().Milestone.Create(nullptr);
                                  banner.AutoDismiss = autoDismiss;
                                  return &banner;
                                }});
  }

  views::ViewStage stage{"UIStateModel"};
  const LogLines warnings{LogLevel::Warn};
  const std::shared_ptr<ZarnelTrack> track = Make<ZarnelTrack>();
  const std::shared_ptr<Seasons> seasons = Make<Seasons>();
  const std::shared_ptr<Game> game = Make<Game>();
  const std::shared_ptr<GameObject> original = GrowTemplate<ScreenView>(GetParam());
  // Turns false when the screen is destroyed, which tests use to see that it has gone.
  Handle<ScreenView> screen;
  int presented = 0;
};
INSTANTIATE_TEST_SUITE_P(Skeletons, BannersTest, testing::Values(Growth::Minimal, Growth::Full));

TEST_P(BannersTest, WaitUntilTheStateAllowsThemAndComeOneAtATimeByTheirPolicies) {
  States().UpdateState(UIState::Rewards, true);
  for (const int amount : {1000, 2000, 3000}) Queue<BoostedZarnelNotification>(amount);
  for (const int amount : {5, 6}) Queue<ZarnelEarnedNotification>(amount);
  // Long enough for several polls, each of which must leave the notifications in the model while
  // the Rewards state is active.
  stage.Wait(3);
  EXPECT_FALSE(Banner());

  std::vector<bool> displaying;
  News().IsDisplayingNotification().Bind(Callback<bool>([&](bool is) { displaying.push_back(is); }), false);
  States().UpdateState(UIState::Rewards, false);
  // The 6 comes first although it was queued last, since its type is polled first. The 5 is
  // missing because the policy for earned notifications keeps just the latest, while all three
  // boosted ones are kept in order.
  for (const char* amount : {"6", "1,000", "2,000", "3,000"}) {
    EXPECT_EQ(stage.TextOf(NextBanner(), "ZarnelAmount"), amount);
    const Handle<NotificationBaseProperties> banner = Banner();
    stage.Wait(2.9f);
    EXPECT_TRUE(banner);
    // The others wait inside the container without being created as children.
    EXPECT_EQ(News().Container->ChildCount(), 1);
    EXPECT_TRUE(IsStateActive());
  }
  // Together with the 2.9 above this makes 3.2, so a banner's whole stay, with its way in and out,
  // ends between the two.
  stage.Wait(0.3f);
  EXPECT_FALSE(Banner());
  EXPECT_FALSE(IsStateActive());
  // One true and one false for four banners: the flag does not drop in the gaps between them.
  EXPECT_THAT(displaying, ElementsAre(true, false));
  EXPECT_EQ(presented, 4);
  EXPECT_THAT(warnings(), IsEmpty());
}

TEST_P(BannersTest, StayWithoutATimeOutUntilThePlayerClosesThem) {
  Enqueue(/*autoDismiss=*/false);
  // Well beyond the time after which a banner that dismisses itself would have left.
  stage.Wait(5);
  ASSERT_TRUE(Banner());
  stage.Tap(Banner()->CloseButton);
  stage.Step(2);
  EXPECT_FALSE(Banner());
  EXPECT_FALSE(IsStateActive());
}

TEST_P(BannersTest, LeaveOnceAndAreNotPresentedWhenDismissedOnTheirWayIn) {
  Enqueue();
  // With nothing else up, Enqueue creates the banner at once, so it can be dismissed before its
  // way in has finished.
  Banner()->Dismiss();
  // A click on a banner that is already leaving is ignored without a warning; a second call of
  // Dismiss, as below, logs one.
  Banner()->CloseButton->Click();
  EXPECT_THAT(warnings(), IsEmpty());
  Banner()->Dismiss();
  EXPECT_THAT(warnings(), ElementsAre(EndsWith("Trying to discard notification more than once!")));
  stage.Step(2);
  EXPECT_FALSE(Banner());
  EXPECT_EQ(presented, 0);
}

TEST_P(BannersTest, GoAtOnceWithAllThatWaitWhenTheContainerIsHidden) {
  Enqueue();
  // The first banner is up and this one waits behind it, so hiding the container has to drop both
  // kinds.
  Enqueue();
  News().Owner().SetActive(false);
  // Checked before any step: the state must be released at once, or other presenters would hold
  // back for a banner nobody can see.
  EXPECT_FALSE(IsStateActive());
  stage.Step();
  News().Owner().SetActive(true);
  stage.Step(3);
  EXPECT_FALSE(Banner());
  EXPECT_EQ(presented, 0);

  // Shows that the container still works after being hidden. The count of 1 belongs to this banner
  // alone.
  Enqueue();
  stage.Wait(1);
  EXPECT_TRUE(Banner());
  EXPECT_EQ(presented, 1);
}

TEST_P(BannersTest, ReachTheScreenThatReplacedTheirOwn) {
  Enqueue();
  const auto before = screen;
  // The new presenter may subscribe before the old one is destroyed, so the old one's departure
  // must not take the new handler with it.
  OpenScreen();
  stage.Step();
  EXPECT_FALSE(before);
  // The old banner was still up, so this holds only if the state is released along with its
  // screen.
  EXPECT_FALSE(IsStateActive());
  Queue<ZarnelEarnedNotification>(7);
  EXPECT_EQ(stage.TextOf(NextBanner(), "ZarnelAmount"), "7");
}

TEST_P(BannersTest, StayQueuedForTheNextScreenWhenTheFirstOneClosesTheirs) {
  Queue<ZarnelEarnedNotification>(1);
  Queue<BoostedZarnelNotification>(2);
  // Closes the screen from within the poll that shows the first banner. Disposing the presenter
  // empties its list of types, so that round ends before the boosted type is reached.
  News().IsDisplayingNotification().Bind(Callback<bool>([this](bool isDisplaying) {
    if (isDisplaying) stage.Layers().GetLayer(views::ViewLayerNames::Popups).ClearLayer();
  }));
  stage.WaitUntil([&] { return !screen; });
  OpenScreen();
  // The earned notification had already been handed to the closed screen and is lost; the boosted
  // one never left the model.
  EXPECT_EQ(stage.TextOf(NextBanner(), "ZarnelAmount"), "2");
}

TEST_P(BannersTest, GoOnAfterOneThatCannotBeMade) {
  const auto any = Make<MilestoneNotification>();
  const auto broken = [](const INotification&) -> NotificationBaseProperties* { throw FormatException("no"); };
  // Nothing else is up, so the factory runs inside this call and its exception reaches the caller.
  // The container must not be left marked as displaying.
  EXPECT_THROW(News().EnqueueNotification({any, broken}), FormatException);
  EXPECT_FALSE(IsStateActive());

  Enqueue();
  // A factory that returns null is skipped: the banners before and after it are the two presented.
  News().EnqueueNotification({any, [](const INotification&) { return nullptr; }});
  Enqueue();
  NextBanner();
  stage.Wait(4);
  EXPECT_EQ(presented, 2);
  EXPECT_FALSE(IsStateActive());
}

TEST_P(BannersTest, LetTheRewardOfAMilestoneFlyAndLeadToTheSeason) {
  auto& milestones = stage.Container().Get<IMilestoneNotificationModel>();
  std::vector<int> told;
  milestones.NotificationPresented += [&](auto milestone) { told.push_back(milestone->Rewards[0]->Id); };
  auto& animations = stage.Container().Get<effects::ICollectionAnimationModel>();
  animations.RegisterTarget(CollectionItemType::Gems, screen->Rect());
  std::vector<effects::ICollectionAnimationModel::Payload> flights;
  animations.FlyThroughPayload().OnChange += [&](auto flight) { flights.push_back(flight); };
  // The source is added to the template, before any banner is made from it, so that both banners
  // have one.
  News()
      .Milestone.Original()
      .Owner()
      .AddChild("Gems")
      .Add<effects::CollectionAnimationSourceComponent>()
      .CollectionItemType = CollectionItemType::Gems;
  track->MilestoneAt(100).Rewards.pop_back();  // the first milestone has no gems

  milestones.Startup();
  track->Show(100);
  track->Show(200);
  // The banner for 100 has a source for gems but no gems among its rewards, so nothing flies.
  NextBanner();
  EXPECT_THAT(flights, IsEmpty());
  auto& second = NextBanner();
  stage.Step(2);
  // Both milestones reach the milestone model, because OnPresentedWithCurrency passes its
  // notification on to OnPresented.
  EXPECT_THAT(told, ElementsAre(100, 200));
  // The second banner raises NotificationWithCurrencyPresented instead, which the fixture does not
  // count.
  EXPECT_EQ(presented, 1);
  ASSERT_EQ(flights.size(), 1u);
  EXPECT_EQ(flights[0]->CollectionItemType, CollectionItemType::Gems);
  EXPECT_EQ(flights[0]->From, second.Rect().Position());

  // The remaining steps need a RedirectButton, which is looked for in the full template alone.
  if (GetParam() == Growth::Minimal) return;
  game->PlayStarted();
  // The button is blocked while a game is being played and works again afterwards.
  EXPECT_FALSE(stage.CanTap({second, "RedirectButton"}));
  game->PlayEnded();
  stage.Tap(second, "RedirectButton");
  EXPECT_THAT(seasons->Opened, ElementsAre("Rewards True None ''"));
}

TEST_P(BannersTest, OfThePiggyBanksKeepTheirOwnParent) {
  struct Factory final : piggybank::PiggyBankNotificationFactory {
    explicit Factory(GameObject& parent) : Parent(parent) {}
    NotificationBaseProperties* CreateNotification(const INotification&) override {
      return Instantiate(*GrowTemplate<NotificationBaseProperties>(), &Parent).Get<NotificationBaseProperties>();
    }
    // The factory puts its banners here instead of under the container's usual parent.
    GameObject& Parent;
  };
  struct Source final : piggybank::PiggyBankNotificationTemplateSource {
    std::shared_ptr<piggybank::PiggyBankNotificationFactory> CreateFactory(GameObject& parent,
                                                                           std::shared_ptr<GameObject>) const override {
      return std::make_shared<Factory>(parent);
    }
  };
  News()._piggyBankNotificationTemplateSource = Make<Source>();
  News().SetupView(nullptr);
  News().ProcessPiggyBankNotification(Make<piggybank::PiggyBankBonusNotification>());
  Enqueue();
  EXPECT_EQ(News()._piggyBankNotificationContainer->ChildCount(), 1);
  // Null although a banner is up: Banner searches Container, and the piggy bank's banner hangs
  // elsewhere. The milestone has to wait, as both kinds share one line.
  EXPECT_FALSE(Banner());
  // When the milestone's banner arrives, the piggy bank's must already have been removed.
  NextBanner();
  EXPECT_EQ(News()._piggyBankNotificationContainer->ChildCount(), 0);
}

TEST(NotificationBehaviourTest, SlidesInAndOutByItself) {
  class Toast final : public NotificationBehaviour<CrashGameWinNotification> {
    Sibling<Animator> _animator;
  };
  Stage stage;
  const Handle<Toast> toast = Instantiate(*GrowTemplate<Toast>(), nullptr).Get<Toast>();
  const auto win = toast->Payload = Make<CrashGameWinNotification>();
  std::string steps;
  // Adds the step's name if the event carries the notification set above, and "?" otherwise, so
  // one string checks order and payload together.
  const auto note = [&](const char* step) {
    return [&, step](INotificationBehaviour&, const NotificationEventArgs& args) {
      steps += args.Payload == win ? step : "?";
    };
  };
  toast->NotificationTransitionInFinished += note("in ");
  toast->NotificationTransitionOutStarted += note("leaving ");
  toast->TransitionOutFinished += note("gone");
  // The listeners are attached before the transition starts so that no step is missed.
  toast->SetContainer(stage.Canvas());
  toast->TransitIn();
  stage.Wait(2.9f);
  EXPECT_EQ(steps, "in ");
  stage.Wait(0.3f);
  EXPECT_EQ(steps, "in leaving gone");
  // The behaviour destroys itself after its way out; nothing here does it.
  EXPECT_FALSE(toast);
}

}  // namespace
}  // namespace qs::notifications
