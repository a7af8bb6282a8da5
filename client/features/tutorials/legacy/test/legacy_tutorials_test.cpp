/*
 * Runs the tutorial models and the manager against fakes, and checks which popups open, when, and
 * what is recorded as seen. A Device holds what outlives a run, and a Session builds a fresh
 * container on top of it, so two Sessions on one Device act like closing and reopening the
 * program. A test prepares the fakes, calls Load, moves between screens through the UI state and
 * then reads the opened popups from Views->Events. Popups are only recorded, so the tests do by
 * hand what a presenter would do.
 */
#include <gmock/gmock.h>

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "api/bonuses/records.h"
#include "api/init/records.h"
#include "api/user_flags/records.h"
#include "base/enum_name.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/utils/library_paths.h"
#include "client/core/utils/testing/test_routine_scheduler.h"
#include "client/core/wiring/loading_order.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/account/testing/fake_social_sign_in_model.h"
#include "client/features/account/testing/fake_user_flags_model.h"
#include "client/features/bonuses/bonus_model.h"
#include "client/features/bonuses/testing/fake_zarnel_bonus_model.h"
#include "client/features/liveops/testing/fake_live_ops_model.h"
#include "client/features/marketing/deep_link_redirect_model.h"
#include "client/features/piggybank/testing/fake_piggy_banks.h"
#include "client/features/starscapes/starscapes_home_model.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/features/tutorials/tutorial_configuration.h"
#include "client/features/tutorials/tutorial_manager.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/features/tutorials/tutorial_service.h"
#include "client/features/tutorials/tutorial_v3_model.h"
#include "client/features/wallet/testing/fake_wallet_model.h"
#include "client/gui/views/testing/recording_view_manager.h"

namespace qs::tutorials {
namespace {

using app::UIState;
using testing::ElementsAre;
using testing::IsEmpty;

// What stays when the program ends.
struct Device {
  // Changes here at once, since Service writes straight through to it.
  std::set<TutorialEvent> Seen;
  // Each new Session starts with a copy of these. What a run changes stays in its fake, so a test
  // that needs it later has to copy it back.
  std::map<std::string, bool> UserFlags;
  int Visits = 0;
  int SlotPlays = 0;
};

// Holds the Device by reference, so its data survives the Session. The Device has to be declared
// before the Session that uses it.
struct Service final : Object, ITutorialService {
  explicit Service(Device& device) : Keeps(device) {}

  void Init() override {}
  void IncrementStarBeenOpenedCount() override {}
  void IncrementSlotPlayCount() override { ++Keeps.SlotPlays; }
  std::int64_t GetStarsBeenOpenedCount() override { return 0; }
  std::int64_t GetSlotPlayCount() override { return Keeps.SlotPlays; }
  // Counts up on each call, which lets a test see how often a visit was counted.
  int GetIncrementedSessionCount() override { return ++Keeps.Visits; }
  int GetSessionCount() override { return Keeps.Visits; }
  void SetTutorialSeenStatusForEvent(TutorialEvent step, bool isSeen) override {
    if (isSeen) {
      Keeps.Seen.insert(step);
    } else {
      Keeps.Seen.erase(step);
    }
  }
  bool GetTutorialSeenStatusOfEvent(TutorialEvent step) override { return Keeps.Seen.contains(step); }
  void SetTutorialIsSeen() override { ++Told; }
  // Replaces the whole Device, including the user flags and both counters.
  void ClearSavedData() override { Keeps = {}; }

  Device& Keeps;
  int Told = 0;  // how often the backend was told that the main tutorial is done
};

struct Zarnel final : Object, wallet::FakeWalletModel<wallet::IZarnelWalletModel> {};

struct Popups final : views::RecordingViewManager {
  void OpenView(std::shared_ptr<const views::ViewDefinition> definition, views::OpenOptions options) override {
    // The event is read after this call, because options has been moved from by then.
    RecordingViewManager::OpenView(std::move(definition), std::move(options));
    Events.push_back(PayloadAs<CreateTutorialViewPayload>().TutorialEvent);
  }
  // Gives the same answer for every layer name, so one switch stands for another tutorial being on
  // the screen.
  bool HasViewOnLayer(const std::string&) const override { return IsLayerTaken; }

  std::vector<TutorialEvent> Events;
  bool IsLayerTaken = false;
};

// One player object stands behind eight interfaces, so a test can change the player's situation in
// a single place.
struct Features final : Object,
                        app::IRestartNotifier,
                        account::FakeSocialSignInModel,
                        bonuses::FakeZarnelBonusModel,
                        bonuses::IBonusModel,
                        liveops::FakeLiveOpsModel,
                        marketing::IDeepLinkRedirectModel,
                        starscapes::IStarscapesHomeModel,
                        IFtueNextGenModel {
  using Interfaces = TypeList<IRestartNotifier, account::ISocialSignInModel, IZarnelBonusModel, IBonusModel,
                              ILiveOpsModel, IDeepLinkRedirectModel, IStarscapesHomeModel, IFtueNextGenModel>;

  struct Claimable final : bonuses::IClaimBonusWrapper {
    std::shared_ptr<api::bonuses::IBonus> Bonus() const override { return Social; }
    Task<> Collect() override { return Task<>::FromResult(); }
    // Null until a test sets it, which means that there is no bonus for signing in.
    std::shared_ptr<api::bonuses::SocialConnectBonus> Social;
  };
  // Hands out the same wrapper for every type and kind, so what a test puts into Bonus is what the
  // code finds.
  std::shared_ptr<bonuses::IClaimBonusWrapper> WrapperOf(TypeKey, bonuses::BonusKindTest) override { return Bonus; }
  network::IDataRouterService& DataRouter() override { throw InvalidOperationException(); }

  bool CanRedirect() const override { return HasLink; }
  bool CanRedirectToGame() const override { return false; }
  void TriggerRedirect() override {}
  void CancelRedirect(const std::string&, bool) override {}
  void CancelMissionsRedirect() override {}
  void SetIsGameRedirectionAllowed(bool) override {}
  void TryReportDeepLinkUnavailableError() override {}

  collections::IBindableProperty<bool>& IsInitialised() override { return IsMapLoaded; }
  bool IsV2Available() const override { return HasStarMap; }
  bool IsFeatureEnabled() const override { return HasOnboarding; }

  const std::shared_ptr<Claimable> Bonus = std::make_shared<Claimable>();
  collections::MutableBindableProperty<bool> IsMapLoaded;
  bool HasLink = false;
  bool HasStarMap = false;
  bool HasOnboarding = false;
};

// One run of the program.
struct Session {
  explicit Session(Device& device) : Tutorial(Make<Service>(device)) {
    Container->Instance(Tutorial).As<ITutorialService>();
    Container->Instance(Views).As<views::IQuellstarViewManager>();
    Container->Instance(Player).AsAllInterfaces();
    Container->Instance(Points).As<wallet::IZarnelWalletModel>();
    Container->Instance(Banks).As<piggybank::IPiggyBankModel>();
    Container->Instance(UserFlags).As<account::IUserFlagsModel>();
    Container->Instance(Routines).As<utils::IRoutineRunner>();
    Container->Instance(Assets).As<assets::IAssetBundlesService>();
    // These four are bound by slot name, on top of the fakes registered above.
    // Composition::Initialize comes last, once everything they could inject is in the container.
    for (const char* each : {"UIStateModel", "TutorialModel", "TutorialV3Model", "TutorialManager"}) {
      app::BindSlot(*Container, each);
    }
    // The bundle shares the Configuration object. Entries added below, and changes that a test
    // makes before Load, are therefore still seen.
    Assets->Add(std::string(utils::LibraryPaths::TutorialTemplatesPath), Configuration);
    // BetUp is left out on purpose: AreKeptAsSeenInThreePlaces relies on it having no
    // configuration.
    Configure(TutorialCategory::Main,
              {TutorialEvent::ShowWelcomeToGamePopup, TutorialEvent::LetsSpin, TutorialEvent::ZarnelReward,
               TutorialEvent::OutOfCoins, TutorialEvent::BonusReady, TutorialEvent::HoldAndSpinBonus,
               TutorialEvent::LiveOps, TutorialEvent::PiggyBankStampsIntro});
    Configure(TutorialCategory::Metagame, {TutorialEvent::LaunchStarscapes, TutorialEvent::StarscapesIntro});
    Configure(TutorialCategory::Collectables, {TutorialEvent::CollectablesTrade});
    UserFlags->Flags = device.UserFlags;
    // A record means that the user flags have arrived. It is set before Load, so TutorialV3Model
    // can copy them as soon as it starts.
    UserFlags->Record.Set(std::make_shared<api::user_flags::UserFlags>());
    Composition::Initialize(*Container);
  }

  void Configure(TutorialCategory category, const std::vector<TutorialEvent>& events) {
    for (const TutorialEvent each : events) {
      TutorialConfiguration& added = Configuration->Configurations.Add();
      added.Event = each;
      added.Category = category;
      // An opened popup then counts as seen. AreNotRecordedIfTheyMayRepeat turns this off again.
      added.MarkPopupSeen = true;
    }
  }

  void Load() {
    // The settings go in before the models start. They may be null, which one of the cases below
    // uses.
    Tutorial->TutorialConfigurationUpdated(Settings);
    // Keep TutorialModel ahead of TutorialV3Model, which copies the user flags into it when it
    // starts. Result() finishes each step before the next begins.
    for (const char* each : {"TutorialModel", "TutorialV3Model", "TutorialManager"}) {
      preloader::LoadingOrder::OfAllFeatures().AfterLobbyDownloads.Find(each)->Value(*Container, {}).Result();
    }
  }
  void Restart() {
    // The same order as in a soft restart: it is announced, then the models are reset, then they
    // load again. The container, the fakes and the Device stay, so what a test has changed in them
    // carries over.
    Player->RestartOccured();
    Composition::Reset(*Container);
    Load();
  }
  // Screens are entered from Preloader and left towards it, so coming back to a screen is a real
  // change of state.
  void Enter(UIState screen) { States().ChangeState(UIState::Preloader, screen); }
  void Leave(UIState screen) { States().ChangeState(screen, UIState::Preloader); }
  void EnterTutorialGame() {
    // Entering Game alone is not enough for the first tutorials; the manager must have been asked
    // for the tutorial game before.
    Container->Get<ITutorialManager>().OpenTutorialGame();
    Enter(UIState::Game);
  }
  // The popup of this event has opened, and the player closes it.
  void Close(TutorialEvent event) {
    // Does the work of the presenter: the popup leaves the queue, and the Tutorial state goes on
    // and off. That change is the manager's occasion to open the next popup.
    Model().DequeueTutorialPopup(event);
    States().UpdateState(UIState::Tutorial, true);
    States().UpdateState(UIState::Tutorial, false);
  }

  app::IUIStateModel& States() { return Container->Get<app::IUIStateModel>(); }
  ITutorialModel& Model() { return Container->Get<ITutorialModel>(); }

  // Not const, because a test can replace it with null before a restart. The 7 comes back as
  // GameConfigurationId.
  std::shared_ptr<api::init::TutorialConfiguration> Settings = std::make_shared<api::init::TutorialConfiguration>(
      api::init::TutorialConfiguration{.Show = true, .GameConfiguration = 7});
  const std::shared_ptr<qs::Container> Container = Make<qs::Container>();
  const std::shared_ptr<Service> Tutorial;
  const std::shared_ptr<Popups> Views = Make<Popups>();
  const std::shared_ptr<Features> Player = Make<Features>();
  const std::shared_ptr<Zarnel> Points = Make<Zarnel>();
  const std::shared_ptr<piggybank::FakePiggyBanks> Banks = Make<piggybank::FakePiggyBanks>();
  const std::shared_ptr<account::FakeUserFlagsModel> UserFlags = Make<account::FakeUserFlagsModel>();
  const std::shared_ptr<utils::TestRoutineScheduler> Routines = Make<utils::TestRoutineScheduler>();
  const std::shared_ptr<assets::ScriptedAssetBundles> Assets = Make<assets::ScriptedAssetBundles>();
  const std::shared_ptr<TutorialsTemplateConfiguration> Configuration = Make<TutorialsTemplateConfiguration>();
};

// Comes to the place of the popup, with everything that it needs.
const struct Popup {
  TutorialEvent Event;
  // Tutorials that would otherwise open first. LetsSpin needs the welcome popup here, because both
  // wait in the same tutorial game.
  std::set<TutorialEvent> SeenBefore;
  // Called again later in the same run and in the next one, so it has to work more than once.
  std::function<void(Session&)> Come;
} kPopups[] = {
    {TutorialEvent::ShowWelcomeToGamePopup, {}, [](Session& session) { session.EnterTutorialGame(); }},
    {TutorialEvent::LetsSpin,
     {TutorialEvent::ShowWelcomeToGamePopup},
     [](Session& session) { session.EnterTutorialGame(); }},
    {TutorialEvent::ZarnelReward,
     {TutorialEvent::ShowWelcomeToGamePopup, TutorialEvent::LetsSpin},
     [](Session& session) {
       session.Enter(UIState::Game);
       // Adds to the current value instead of setting it. The case that has first set -100
       // therefore ends at -95, and no reward is announced.
       session.Points->Display.Set(session.Points->Display.Value() + 5);
       // Reports that no spin is running any more. It follows the gain, so the new points are
       // there when the state changes.
       session.States().UpdateState(UIState::Spinning, false);
     }},
    {TutorialEvent::HoldAndSpinBonus,
     {},
     [](Session& session) {
       // Set before the lobby is entered, because entering is the moment at which the popup is
       // expected.
       session.Player->Stack.Set(1);
       session.Enter(UIState::Lobby);
     }},
    {TutorialEvent::CollectablesTrade,
     {},
     [](Session& session) {
       session.Enter(UIState::Lobby);
       // The trade screen opens on top of the lobby, and this popup belongs to the trade screen.
       session.States().UpdateState(UIState::CollectablesTrade, true);
     }},
    {TutorialEvent::LiveOps,
     {},
     [](Session& session) {
       // Exactly the number of plays that CanOpenLiveOpsTutorial asks for; with 2 it would still
       // refuse.
       session.Tutorial->Keeps.SlotPlays = 3;
       session.Player->Events = {std::make_shared<liveops::LiveOpsActiveEvent>()};
       session.Enter(UIState::Lobby);
     }},
    {TutorialEvent::PiggyBankStampsIntro,
     {},
     [](Session& session) {
       session.Banks->Types = {api::piggy_banks::ContributionType{}};
       session.Enter(UIState::Lobby);
     }},
};

// Every popup has to open at its place, stay away on the second visit of the same run, and stay
// away in a new run on the same device.
TEST(LegacyTutorials, OpenWhereTheyBelongUntilThePlayerHasSeenThem) {
  for (const Popup& each : kPopups) {
    SCOPED_TRACE(EnumName(each.Event));
    // Lives outside the inner block, so that it connects the two runs.
    Device device{.Seen = each.SeenBefore};
    {
      Session session(device);
      session.Load();
      // Loading alone must not open anything.
      EXPECT_THAT(session.Views->Events, IsEmpty());
      each.Come(session);
      EXPECT_THAT(session.Views->Events, ElementsAre(each.Event));
      EXPECT_TRUE(session.Model().IsTutorialSeen(each.Event));
      // Emptied so that the check after the second visit sees only what opened then.
      session.Views->Events.clear();

      // Leaves every screen that one of the Come functions may have entered, so the next call
      // enters them anew.
      for (const UIState screen : {UIState::CollectablesTrade, UIState::Game, UIState::Lobby}) session.Leave(screen);
      // Takes the popup out of the queue, as its presenter would, so that a leftover entry can't
      // explain the result.
      session.Model().DequeueTutorialPopup(each.Event);
      each.Come(session);
      // The list needn't be empty, since another popup may have its turn. Once the welcome popup
      // is seen, for example, the same visit brings LetsSpin.
      EXPECT_THAT(session.Views->Events, testing::Not(testing::Contains(each.Event)));

      // The popup has told the backend.
      if (each.Event == TutorialEvent::CollectablesTrade) {
        // The presenter does this when it sets up the popup. Otherwise the flag would stay false,
        // and the next run would pass that false to CopySeenStatus.
        session.Container->Get<ITutorialV3Model>().SetCollectablesTutorialSeenFlag(each.Event);
      } else if (each.Event == TutorialEvent::PiggyBankStampsIntro) {
        session.Container->Get<ITutorialV3Model>().SetPigletBankIntroSeenFlag();
      }
      // The flags live in the fake of this Session, so they have to be saved before the block
      // ends.
      device.UserFlags = session.UserFlags->Flags;
    }
    Session next(device);
    next.Load();
    each.Come(next);
    EXPECT_THAT(next.Views->Events, testing::Not(testing::Contains(each.Event)));
  }
}

// Each case takes the visit that opens a popup in the test above and changes one condition, after
// which nothing may open.
TEST(LegacyTutorials, StayAwayWhileSomethingIsMissing) {
  const auto loseFlags = [](Session& session) {
    session.UserFlags->Record.Set(nullptr);
    // Load has already copied the flags, and a copy runs once per Startup. Only the restart makes
    // the model wait for them again.
    session.Restart();
  };
  const struct {
    const char* Reason;
    TutorialEvent Event;
    std::function<void(Session&)> Prepare;  // after loading
  } cases[] = {
      {"a notification", TutorialEvent::ShowWelcomeToGamePopup,
       [](Session& session) { session.States().UpdateState(UIState::Notification, true); }},
      {"the bonus for signing in", TutorialEvent::ShowWelcomeToGamePopup,
       [](Session& session) {
         session.Player->Connect({});
         // Connecting an account is only half of this case; there must also be a bonus to collect.
         session.Player->Bonus->Social = std::make_shared<api::bonuses::SocialConnectBonus>();
         session.Player->Bonus->Social->Amount = 500;
       }},
      {"another tutorial", TutorialEvent::LetsSpin, [](Session& session) { session.Views->IsLayerTaken = true; }},
      {"another tutorial", TutorialEvent::ZarnelReward, [](Session& session) { session.Views->IsLayerTaken = true; }},
      {"Zarnel was lost first", TutorialEvent::ZarnelReward,
       [](Session& session) { session.Points->Display.Set(-100); }},
      {"a link", TutorialEvent::HoldAndSpinBonus, [](Session& session) { session.Player->HasLink = true; }},
      {"a link", TutorialEvent::CollectablesTrade, [](Session& session) { session.Player->HasLink = true; }},
      {"the newer onboarding", TutorialEvent::PiggyBankStampsIntro,
       [](Session& session) {
         session.Player->HasOnboarding = true;
         // The first Load ran without the newer onboarding, so the models have to start again with
         // it.
         session.Restart();
       }},
      {"no settings", TutorialEvent::HoldAndSpinBonus,
       [](Session& session) {
         session.Settings = nullptr;
         // Load passes the settings on, so the null arrives only with a further Load.
         session.Restart();
       }},
      {"the user flags are late", TutorialEvent::CollectablesTrade, loseFlags},
      {"the user flags are late", TutorialEvent::LiveOps, loseFlags},
      {"the user flags are late", TutorialEvent::PiggyBankStampsIntro, loseFlags},
      {"the player knows the events", TutorialEvent::LiveOps,
       [](Session& session) { session.UserFlags->Flags["liveops_tutorial_seen"] = true; }},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(EnumName(each.Event) + ": " + each.Reason);
    // The result is dereferenced directly, so each case has to name an event that is listed in
    // kPopups.
    const auto& popup = *std::ranges::find(kPopups, each.Event, &Popup::Event);
    // Earlier tutorials count as seen here too, so that an empty list is due to the prepared
    // condition and not to a missing predecessor.
    Device device{.Seen = popup.SeenBefore};
    Session session(device);
    session.Load();
    each.Prepare(session);
    popup.Come(session);
    EXPECT_THAT(session.Views->Events, IsEmpty());
  }
}

// Several tutorials become due at once, but each must wait until the one before it is closed.
TEST(LegacyTutorials, LeadThroughTheTutorialGameOneByOne) {
  Device device;
  Session session(device);
  session.Load();
  EXPECT_EQ(session.Model().GameConfigurationId(), 7);
  session.EnterTutorialGame();
  // The points are won and the spin ends while the welcome popup is still open. This must neither
  // open the reward early nor lose it.
  session.Points->Display.Set(5);
  session.States().UpdateState(UIState::Spinning, false);
  EXPECT_THAT(session.Views->Events, ElementsAre(TutorialEvent::ShowWelcomeToGamePopup));
  session.Close(TutorialEvent::ShowWelcomeToGamePopup);
  EXPECT_EQ(session.Views->Events.back(), TutorialEvent::LetsSpin);
  session.Close(TutorialEvent::LetsSpin);
  // The reward from before the first Close has kept its place behind LetsSpin.
  EXPECT_EQ(session.Views->Events.back(), TutorialEvent::ZarnelReward);
  // Three popups for three tutorials, so none has opened twice on the way.
  EXPECT_EQ(session.Views->Events.size(), 3u);
}

// Repeated restarts must neither count further visits nor carry the tutorial game over to whoever
// plays next.
TEST(LegacyTutorials, StartAgainAfterASoftRestartWithoutAskingTwice) {
  Device device;
  Session session(device);
  session.Load();
  session.Restart();
  session.Restart();
  session.Enter(UIState::Lobby);
  // Three loads have run by now, yet the count stands at 2.
  EXPECT_EQ(device.Visits, 2) << "each manager counts the visit once";
  session.Restart();
  // Enters Game without OpenTutorialGame, so the welcome popup has to stay away although it is
  // unseen.
  session.Enter(UIState::Game);
  EXPECT_THAT(session.Views->Events, IsEmpty()) << "this is not the tutorial game";
  session.Leave(UIState::Game);
  session.EnterTutorialGame();
  EXPECT_THAT(session.Views->Events, ElementsAre(TutorialEvent::ShowWelcomeToGamePopup));
  session.Restart();
  // Still 2 after two more restarts and several changes of screen.
  EXPECT_EQ(device.Visits, 2);
  session.Enter(UIState::Game);
  // The restart has ended the tutorial game. LetsSpin is unseen and would be next, but the list
  // stays at the one popup from before.
  EXPECT_EQ(session.Views->Events.size(), 1u) << "another player may have come";
}

TEST(LegacyTutorials, WaitForTheEndOfASoftRestart) {
  Device device;
  Session session(device);
  session.Load();
  session.Player->Stack.Set(1);
  session.Enter(UIState::Lobby);
  EXPECT_THAT(session.Views->Events, ElementsAre(TutorialEvent::HoldAndSpinBonus));
  // Makes a second popup due, which would normally open as soon as the first one closes.
  session.Banks->Types = {api::piggy_banks::ContributionType{}};
  // Only announces the restart, without Reset or Load. In this gap, closing a popup must not open
  // another.
  session.Player->RestartOccured();
  session.Close(TutorialEvent::HoldAndSpinBonus);
  EXPECT_EQ(session.Views->Events.size(), 1u);
  // Now the restart runs to its end, and the popup that was held back may open on the next visit
  // to the lobby.
  session.Restart();
  session.Enter(UIState::Lobby);
  EXPECT_EQ(session.Views->Events.back(), TutorialEvent::PiggyBankStampsIntro);
}

TEST(LegacyTutorials, OpenAfterTheirDelayAndOnlyOnce) {
  Device device;
  Session session(device);
  // Has to happen before Load, while the shared configuration has not been read yet.
  for (const auto& each : session.Configuration->Configurations) each->Delay = 2;
  session.Load();
  session.EnterTutorialGame();
  // A second occasion for a popup while the first is still waiting for its delay.
  session.States().UpdateState(UIState::Spinning, false);
  EXPECT_THAT(session.Views->Events, IsEmpty());
  // Leaving the game must not cancel the popup that is already on its way.
  session.Leave(UIState::Game);
  while (session.Routines->RoutinesRunning()) continue;
  // One popup in the end, although there were two occasions and the game was left before the delay
  // was over.
  EXPECT_THAT(session.Views->Events, ElementsAre(TutorialEvent::ShowWelcomeToGamePopup));
}

// The three places are the tutorial service, the backend's mark for the main tutorial, and the
// user flags.
TEST(LegacyTutorials, AreKeptAsSeenInThreePlaces) {
  Device device;
  Session session(device);
  // Says that the player is not new. It is changed before Load, which passes the settings on.
  session.Settings->Show = false;
  session.Load();
  EXPECT_TRUE(device.Seen.contains(TutorialEvent::LetsSpin)) << "the backend knows that the player is not new";
  // The setting covers the main tutorials only; this one belongs to the metagame.
  EXPECT_FALSE(session.Model().IsTutorialSeen(TutorialEvent::LaunchStarscapes));
  EXPECT_FALSE(session.Model().IsTutorialSeen(TutorialEvent::PiggyBankStampsIntro)) << "its user flag decides";
  EXPECT_TRUE(session.Model().IsTutorialSeen(TutorialEvent::BetUp)) << "it is not configured";
  // A tutorial that counts as seen can't be made pending.
  EXPECT_FALSE(session.Model().SetTutorialPending(TutorialEvent::BetUp));

  // Compared with the count so far, so it doesn't matter whether loading has already told the
  // backend.
  const int told = session.Tutorial->Told;
  session.Model().SkipTutorial(TutorialEvent::LetsSpin);
  EXPECT_EQ(session.Tutorial->Told, told + 1);
  // A metagame tutorial is recorded in a user flag, unlike the main one above.
  session.Model().SkipTutorial(TutorialEvent::LaunchStarscapes);
  EXPECT_TRUE(session.UserFlags->Flags["starscapes_tutorial_metagame"]);

  // The flags are fetched again. The player has traded cards on another device.
  device.Seen.clear();
  EXPECT_TRUE(session.Model().SetTutorialPending(TutorialEvent::CollectablesTrade));
  session.UserFlags->Flags["collectables_trade_tutorial_seen"] = true;
  // A new record announces the change. The flags themselves are in place before it, so whoever
  // reacts finds the new values.
  session.UserFlags->Record.Set(std::make_shared<api::user_flags::UserFlags>());
  // Skipping LaunchStarscapes has set the metagame flag, which now counts for StarscapesIntro as
  // well.
  EXPECT_TRUE(session.Model().IsTutorialSeen(TutorialEvent::StarscapesIntro));
  // Its only record was in the store that has just been emptied.
  EXPECT_FALSE(session.Model().IsTutorialSeen(TutorialEvent::LetsSpin));
  // The trade flag is already true, but TutorialV3Model made its copy at Load and ignores this
  // change. The tutorial still counts as unseen until the restart below.
  EXPECT_TRUE(session.Model().SetTutorialPending(TutorialEvent::CollectablesTrade)) << "no popup is pending any more";
  session.Restart();
  EXPECT_TRUE(session.Model().IsTutorialSeen(TutorialEvent::CollectablesTrade));
}

TEST(LegacyTutorials, AreNotRecordedIfTheyMayRepeat) {
  Device device;
  Session session(device);
  // Without the mark, opening a popup leaves no trace, so the same popup may come again.
  for (const auto& each : session.Configuration->Configurations) each->MarkPopupSeen = false;
  session.Settings->Show = false;
  session.Load();
  session.Player->Stack.Set(1);
  session.Enter(UIState::Lobby);
  session.Close(TutorialEvent::HoldAndSpinBonus);
  // The first entry comes from entering the lobby, the second from closing the popup while its
  // reason, a stack of 1, still holds.
  EXPECT_THAT(session.Views->Events, ElementsAre(TutorialEvent::HoldAndSpinBonus, TutorialEvent::HoldAndSpinBonus));
  // Not even the setting for a player who is not new has recorded anything.
  EXPECT_THAT(device.Seen, IsEmpty());
}

TEST(LegacyTutorials, CountAsSeenOnceThePlayerKnowsWhatTheyExplain) {
  Device device;
  Session session(device);
  session.Load();
  // Set after Load and without a restart, because CanOpenLiveOpsTutorial reads this flag each time
  // it is asked.
  session.UserFlags->Flags["liveops_tutorial_seen"] = true;
  // The player has 0 slot plays, fewer than the 3 needed. The flag is checked before the plays, so
  // the tutorial is still marked as seen.
  session.Enter(UIState::Lobby);
  EXPECT_TRUE(session.Model().IsTutorialSeen(TutorialEvent::LiveOps));
  EXPECT_TRUE(device.Seen.contains(TutorialEvent::LiveOps));
}

TEST(LegacyTutorials, OfferHelpToAGuestWithoutCoins) {
  Device device;
  Session session(device);
  auto& model = session.Container->Get<ITutorialV3Model>();
  // Before Startup the model is switched off and refuses, whatever the player's state.
  EXPECT_FALSE(model.CanOpenOutOfCoinsTutorial());
  session.Load();
  EXPECT_TRUE(model.CanOpenOutOfCoinsTutorial());
  session.Player->Connect({});
  EXPECT_FALSE(model.CanOpenOutOfCoinsTutorial());
  // Makes the player a guest again, so that only the seen BonusReady can explain the last refusal.
  session.Player->Accounts.clear();
  session.Model().SetTutorialEventIsSeen(TutorialEvent::BonusReady);
  EXPECT_FALSE(model.CanOpenOutOfCoinsTutorial());
}

TEST(LegacyTutorials, DropTheAnnouncementOfAnOldStarMap) {
  Device device;
  // Both passes share one device, so the second is a later run of the same player. The loop value
  // is also the expected result: not seen in the first run, seen in the second.
  for (const bool isSeen : {false, true}) {
    Session session(device);
    session.Player->HasStarMap = true;
    session.Load();
    session.Enter(UIState::Lobby);
    EXPECT_EQ(session.Model().IsTutorialSeen(TutorialEvent::LaunchStarscapes), isSeen);
  }
}

}  // namespace
}  // namespace qs::tutorials
