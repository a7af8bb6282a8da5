/*
 * Supplies the bottom bar with fakes of the features behind its buttons, so that a test can switch
 * them by hand and see what a tap asked for. When a FakeBarFeatures is constructed, its public
 * members make their fakes one after another through Bind, which registers them in the container
 * or sets them aside if the real feature is wanted. The fakes write their commands as short texts
 * into one shared list, which keeps the order of calls across features and is read and emptied
 * with TakeCalls. State goes the other way: a test sets fields or bindable properties on a fake,
 * and the client reads them through the feature's interfaces. A plain field raises no event, so
 * the test does that itself.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/container.h"
#include "base/enum_name.h"
#include "client/features/charms/charms_model.h"
#include "client/features/charms/load_and_open_charms_command.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/collectables/open_collectables_command.h"
#include "client/features/collectables/testing/fake_collectables.h"
#include "client/features/collectables/testing/sample_collectables.h"
#include "client/features/collectables/wildcards_model.h"
#include "client/features/crash/crash_game_analytics_model.h"
#include "client/features/crash/crash_game_free_game_model.h"
#include "client/features/crash/crash_game_model.h"
#include "client/features/crash/open_crash_game_command.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_model.h"
#include "client/features/jackpot_tower/jackpot_tower_analytics_model.h"
#include "client/features/jackpot_tower/jackpot_tower_model.h"
#include "client/features/jackpot_tower/open_jackpot_tower_command.h"
#include "client/features/missions/testing/fake_missions_hub.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/starscapes/open_starscapes_home_command.h"
#include "client/features/starscapes/starscapes_home_model.h"
#include "client/features/starscapes/starscapes_overview_model.h"
#include "client/features/starscapes/starscapes_provider_model.h"
#include "client/features/zarnel/extra_tiers_v2_model.h"
#include "client/features/zarnel/zarnel_strikes_model.h"

namespace qs::lobby {

// These are named only as template arguments of Bind, to say which class receives a fake, so
// declarations are enough here.
class LobbyBottomBarPresenter;
class MissionsHubBottomBarFeature;
class ZarnelStrikeBottomBarFeature;

// The features that a journey uses themselves.
struct RealBarFeatures {
  // True leaves the fake out of the container. Its reference in FakeBarFeatures stays valid, but
  // changing it no longer affects the client.
  bool CrashGame = false;
  bool Strikes = false;
};

// Fakes of the features that have a button in the bottom bar. At first all of them are switched on.
class FakeBarFeatures {
 public:
  using CallList = std::vector<std::string>;

  // The common part of the fakes. Deriving from Object lets Bind keep fakes of different types in
  // one list.
  struct Fake : Object {
    explicit Fake(CallList& calls) : Calls(calls) {}
    // Refers to the list inside FakeBarFeatures, so a fake may record calls only while that object
    // is alive.
    CallList& Calls;
    bool IsOn = true;
  };

  struct FakeCharms final : Fake, charms::ICharmsModel, charms::ILoadAndOpenCharmsCommand {
    using Interfaces = TypeList<ICharmsModel, ILoadAndOpenCharmsCommand>;
    using Fake::Fake;
    // This and HasAnyCharms share one switch, so a test can't have the feature on without charms.
    bool IsFeatureEnabled() const override { return IsOn; }
    bool HasAnyCharms() const override { return IsOn; }
    void Execute(std::string location, charms::CharmsDestinationView view) override {
      // A tap in the lobby gives "charms HUB from lobby", for example.
      Calls.push_back("charms " + EnumName(view) + " from " + location);
    }
  };

  struct FakeCollectables final : Fake,
                                  collectables::FakeCollectablesModel,
                                  collectables::ILabOverdriveModel,
                                  collectables::IOpenCollectablesCommand {
    using Interfaces = TypeList<ICollectablesModel, ILabOverdriveModel, IOpenCollectablesCommand>;
    // Availability goes through SetAvailable and not through IsOn, so the feature has to be
    // switched on here to start like the others. The members are already built when this body
    // runs.
    explicit FakeCollectables(CallList& calls) : Fake(calls) { SetAvailable(true); }

    bool IsFeatureEnabled() const override { return true; }
    // Returns the manager inside Cards, so what a test changes through Cards is what the client
    // sees.
    const collectables::CollectablesManager& Data() const override { return *Cards.Manager; }
    collectables::LabOverdriveState State() const override { return Overdrive; }
    TimeSpan OverdriveDuration() const override { return OverdriveLeft; }
    std::optional<collectables::LabOverdriveEventData> LabEventData() const override { return {}; }
    std::shared_ptr<missions::Mission> PersistentLabOverdriveMission() const override { return nullptr; }
    // Takes the callback but neither runs nor records it. Only the overload with a location leaves
    // a trace.
    void Execute(Action) override {}
    void Execute(bool showsLoading, std::string location) override {
      // The prefix keeps the flag visible in the text: true with "lobby_bottom_bar" gives "load
      // collectables from lobby_bottom_bar".
      Calls.push_back((showsLoading ? "load collectables from " : "collectables from ") + location);
    }

    collectables::SampleCollectables Cards{4711};
    collectables::LabOverdriveState Overdrive{};
    // Doesn't run down by itself. A countdown moves only when the test sets a new value.
    TimeSpan OverdriveLeft;
  };

  // For a model that is only a switch.
  template <class Contract>
  struct Switch final : Fake, Contract {
    using Interfaces = TypeList<Contract>;
    using Fake::Fake;
    bool IsFeatureEnabled() const override { return IsOn; }
  };

  struct FakeWildcards final : Fake, collectables::FakeWildcardsModel {
    using Interfaces = TypeList<IWildcardsModel>;
    using Fake::Fake;
    bool IsFeatureEnabled() const override { return IsOn; }
  };

  // One object stands behind the game's model, its free game, its command and its analytics, so
  // the calls of a tap land in one list in the order they were made.
  struct FakeCrash final : Fake,
                           crash::ICrashGameModel,
                           crash::ICrashGameFreeGameModel,
                           crash::IOpenCrashGameCommand,
                           crash::ICrashGameAnalyticsModel {
    using Interfaces =
        TypeList<ICrashGameModel, ICrashGameFreeGameModel, IOpenCrashGameCommand, ICrashGameAnalyticsModel>;
    using Fake::Fake;
    bool IsFeatureEnabled() const override { return IsOn; }
    // Independent of IsOn: the feature can be enabled while the game is not in the catalogue.
    bool IsCrashGameAvailableInGameSet() const override { return IsInCatalogue; }
    bool HasFreeGame() const override { return IsFree; }
    void Execute() override { Calls.push_back("crash"); }
    // Recorded apart from the opening, so that a test can tell that the click was logged and came
    // first.
    void LogCrashGameLobbyIconClicked() override { Calls.push_back("crash clicked"); }

    bool IsInCatalogue = true;
    bool IsFree = false;
  };

  struct FakeStrikes final : Fake, zarnel::IZarnelStrikesModel {
    using Interfaces = TypeList<IZarnelStrikesModel>;
    using Fake::Fake;
    bool IsAvailable() const override { return IsOn; }
    // Hands out the same object that the test holds, so a later change to it, such as a new
    // EndTime, is seen without setting Mission again.
    std::shared_ptr<missions::Mission> ZarnelStrikesMission() const override { return Mission; }
    bool AsyncRewardsInProgress() const override { return false; }
    void AsyncPopupShown() override {}

    // Null until a test sets it, which means there is no mission at the start.
    std::shared_ptr<missions::Mission> Mission;
  };

  struct FakeSeasons final : Fake, seasons::IOpenSeasonsViewCommand {
    using Interfaces = TypeList<IOpenSeasonsViewCommand>;
    using Fake::Fake;
    void Execute(app::UIState tab, bool closePopups, app::UIState from, std::string location) override {
      // The location follows without a separator, and the popups are mentioned only when they are
      // to be closed. A tab Missions, a state None, an empty location and false give "Missions
      // from None".
      Calls.push_back(EnumName(tab) + " from " + EnumName(from) + location + (closePopups ? ", closing popups" : ""));
    }
  };

  struct FakeStarscapes final : Fake,
                                starscapes::IStarscapesProviderModel,
                                starscapes::IStarscapesOverviewModel,
                                starscapes::IStarscapesHomeModel,
                                starscapes::IOpenStarscapesHomeCommand {
    using Interfaces =
        TypeList<IStarscapesProviderModel, IStarscapesOverviewModel, IStarscapesHomeModel, IOpenStarscapesHomeCommand>;
    using Fake::Fake;
    bool IsFeatureEnabled() const override { return IsOn; }
    // Follows the same switch as IsFeatureEnabled, so the feature is never on without its second
    // version.
    bool IsV2Available() const override { return IsOn; }
    // Returns the property itself, so what a test sets on IsLoaded reaches those who are bound to
    // it, with no event to raise by hand. The same holds for CanBuy below.
    collections::IBindableProperty<bool>& IsInitialised() override { return IsLoaded; }
    collections::IBindableProperty<bool>& AreGemsSufficient() override { return CanBuy; }
    void Execute(std::string location) override { Calls.push_back("starscapes from " + location); }

    collections::MutableBindableProperty<bool> IsLoaded;
    collections::MutableBindableProperty<bool> CanBuy;
  };

  struct FakeTower final : Fake,
                           jackpot_tower::IJackpotTowerModel,
                           jackpot_tower::IOpenJackpotTowerCommand,
                           jackpot_tower::IJackpotTowerAnalyticsModel {
    using Interfaces = TypeList<IJackpotTowerModel, IOpenJackpotTowerCommand, IJackpotTowerAnalyticsModel>;
    using StatusProperty = bindings::BindableProperty<jackpot_tower::JackpotTowerStatus>;
    using Fake::Fake;
    StatusProperty& Status() override { return State; }
    TimeSpan TimeRemaining() const override { return Left; }
    bool ShouldDisplayIndicator() const override { return HasIndicator; }
    // The location is appended without a separator, so an empty one leaves just "tower".
    void Execute(std::string location) override { Calls.push_back("tower" + location); }
    void LogLobbyIconClicked() override { Calls.push_back("tower clicked"); }

    // The tower has no use for IsOn: its status decides whether it is live. It starts in a live
    // one, so that the button is there from the beginning.
    StatusProperty State{jackpot_tower::JackpotTowerStatus::FreeAccessAvailable};
    // Stays at one hour until a test changes it.
    TimeSpan Left = TimeSpan::FromSeconds(3600);
    bool HasIndicator = false;
  };

  struct FakeDailySpin final : Fake, daily_spin::FakeDailySupremeSpinModel {
    using Interfaces = TypeList<IDailySupremeSpinModel>;
    using Fake::Fake;
    bool IsDailySpinAvailable() const override { return IsOn; }
  };

  struct FakeExtraTiers final : Fake, zarnel::IExtraTiersV2Model {
    using Interfaces = TypeList<IExtraTiersV2Model>;
    using Fake::Fake;
    // Ready from the start and with the intro already seen, so that neither holds up the bar. The
    // two setters do nothing, so the intro can't become unseen during a test.
    bool IsInitialized() const override { return true; }
    bool IsFeatureEnabled() const override { return IsOn; }
    bool IsIntroAnimationViewed() const override { return true; }
    void SetIntroAnimationViewed() override {}
    void ResetIntroAnimationViewed() override {}
  };

  // Create it before the client starts.
  explicit FakeBarFeatures(Container& container, RealBarFeatures real = {}) : _container(container), _real(real) {
    // The hub's fake is defined elsewhere and doesn't get its switch from Fake, so it is turned on
    // here. The members below are initialised before this body runs, which means that Hub already
    // refers to its fake.
    Hub.IsOn = true;
  }

  // Leaves an empty list behind, so the next call returns only what was recorded since this one.
  CallList TakeCalls() { return std::exchange(_calls, {}); }

 private:
  // Give a Consumer if the real feature is built: only that class gets the fake, and all others the real feature.
  template <class T, class Consumer = void>
  T& Bind(bool isReal = false) {
    // Makes the fake with the shared call list, registers it and returns a reference for the test.
    // The reference doesn't own the fake, so something else has to keep it alive.
    const auto fake = Make<T>(_calls);
    if (isReal) {
      // Nothing is registered for a real feature, so without this list the fake would be destroyed
      // on return and the reference would dangle.
      _unused.push_back(fake);
      return *fake;
    }
    // From here on the container holds the fake, as this class keeps no pointer of its own to it.
    auto binder = _container.Instance(fake);
    binder.AsAllInterfaces();
    // Without a Consumer the fake replaces the feature for the whole client. With one, other
    // classes keep what they would get anyway.
    if constexpr (std::is_void_v<Consumer>) {
      binder.Override();
    } else {
      // The binder's type depends on T, so the word "template" is needed for the compiler to read
      // the angle bracket as the start of an argument list.
      binder.template OnlyInto<Consumer>();
    }
    return *fake;
  }

  // These four must stay above the public members. C++ initialises members in the order of their
  // declaration, and the initialisers below call Bind, which uses the container, the switches, the
  // call list and the list of unused fakes.
  Container& _container;
  const RealBarFeatures _real;
  CallList _calls;
  std::vector<std::shared_ptr<Object>> _unused;

 public:
  FakeCharms& Charms = Bind<FakeCharms>();
  FakeCollectables& Collectables = Bind<FakeCollectables>();
  // Held as the base type because a test needs only IsOn from it. The same goes for ExtraTiers.
  Fake& Wildcards = Bind<FakeWildcards>();
  FakeCrash& Crash = Bind<FakeCrash>(_real.CrashGame);
  // Has both a Consumer and a switch. Normally only the strikes button's feature gets this fake,
  // and if the real strikes are wanted not even that one does.
  FakeStrikes& Strikes = Bind<FakeStrikes, ZarnelStrikeBottomBarFeature>(_real.Strikes);
  missions::FakeMissionsHub& Hub = Bind<missions::FakeMissionsHub, MissionsHubBottomBarFeature>();
  FakeSeasons& Seasons = Bind<FakeSeasons>();
  FakeStarscapes& Starscapes = Bind<FakeStarscapes>();
  FakeTower& Tower = Bind<FakeTower>();
  // Only the presenter of the bar sees this fake, so other users of the daily spin are not
  // affected by its switch.
  FakeDailySpin& DailySpin = Bind<FakeDailySpin, LobbyBottomBarPresenter>();
  Fake& ExtraTiers = Bind<FakeExtraTiers>();
};

}  // namespace qs::lobby
