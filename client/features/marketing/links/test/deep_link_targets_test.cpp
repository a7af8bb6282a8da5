/*
 * Checks that a link's text finds a single redirect handler, that the handler tells whether it can
 * redirect, and that redirecting opens the expected screen or game. The fixture binds fakes into a
 * container, and BindDeepLinkTargets adds the handlers under test. A test looks a handler up with
 * Find, changes the state of a fake, asks CanRedirect and then calls Redirect. The screen commands
 * write what they open as text into one list owned by Screens, which TakeOpened empties together
 * with the calls of the bar. Games and the inbox view are recorded apart, in Catalogue and the
 * view manager.
 */
#include <gmock/gmock.h>

#include "api/games/records.h"
#include "client/features/daily_spin/open_daily_supreme_spin_command.h"
#include "client/features/golden_cases/open_golden_cases_command.h"
#include "client/features/inbox/testing/fake_inbox.h"
#include "client/features/lobby/bottom_bar/testing/fake_bar_features.h"
#include "client/features/lobby/offers/testing/fake_offer_features.h"
#include "client/features/marketing/links/impl/deep_link_redirect_handler.h"
#include "client/features/marketing/links/impl/deep_link_targets.h"
#include "client/features/missions/progress_pack/testing/fake_progress_pack.h"
#include "client/features/offers/open_rolling_offer_command.h"
#include "client/features/piggybank/open_piggy_bank_command.h"
#include "client/features/piggybank/testing/fake_piggy_banks.h"
#include "client/features/slots/games_storage.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/features/tutorials/testing/fake_tutorial_models.h"
#include "client/features/zarnel/open_zarnel_wheel_command.h"
#include "client/gui/views/command_factory.h"
#include "client/gui/views/testing/recording_view_manager.h"

namespace qs::marketing {
namespace {

using Calls = std::vector<std::string>;

// One object plays several models and commands, bound under the types listed in Interfaces. The
// Execute without arguments belongs to the daily wheel, the one with three to the Zarnel wheel.
struct Screens final : Object,
                       daily_spin::FakeDailySupremeSpinModel,
                       daily_spin::IOpenDailySupremeSpinCommand,
                       shop::IdleOpenShopCommands,
                       tutorials::FakeTutorialModel,
                       tutorials::IFtueNextGenModel,
                       zarnel::IOpenZarnelWheelCommand {
  using Interfaces = TypeList<IDailySupremeSpinModel, IOpenDailySupremeSpinCommand, IOpenShopCommands, ITutorialModel,
                              IFtueNextGenModel, IOpenZarnelWheelCommand>;

  void Execute() override { Opened.push_back("daily wheel"); }
  void OpenDefault() override { Opened.push_back("shop"); }
  void Execute(std::string subtype, std::string source, bool isRetriggered) override {
    // Subtype "held_x" from "DeepLink", not retriggered, gives "held_x wheel from DeepLink"; a
    // retriggered one would end in ", won".
    Opened.push_back(subtype + " wheel from " + source + (isRetriggered ? ", won" : ""));
  }
  bool IsTutorialSeen(tutorials::TutorialEvent event) const override {
    // Every tutorial counts as seen except the stamps one, which follows KnowsStamps, so a test
    // can hold back that one alone.
    return event != tutorials::TutorialEvent::PiggyBankStampsIntro || KnowsStamps;
  }
  bool IsFeatureEnabled() const override { return IsOnboardingOn; }

  Calls Opened;
  bool KnowsStamps = true;
  bool IsOnboardingOn = false;
};

// A command that only needs to know where the player came from.
template <class Contract>
struct Opening final : Object, Contract {
  Opening(Calls& opened, std::string name) : Opened(opened), Name(std::move(name)) {}
  void Execute(std::string source) override { Opened.push_back(Name + " from " + source); }
  // The list belongs to Screens and is shared by reference, so that commands of different types
  // write into one sequence. It has to outlive every call of Execute.
  Calls& Opened;
  const std::string Name;
};

// Opening does not fit here, because this Execute returns a task. The task is already complete, so
// a caller has nothing to wait for.
struct OpeningCases final : Object, golden_cases::IOpenGoldenCasesCommand {
  explicit OpeningCases(Calls& opened) : Opened(opened) {}
  Task<> Execute(std::string source) override {
    Opened.push_back("cases from " + source);
    return Task<>::FromResult();
  }
  Calls& Opened;
};

// Only game 77 exists.
struct Catalogue final : Object, slots::IGamesStorage, slots::ISlotGameLoader {
  using Interfaces = TypeList<IGamesStorage, ISlotGameLoader>;
  using Game = std::shared_ptr<api::games::IGameData>;

  const std::vector<Game>& Games() const override { return None; }
  collections::IBindableProperty<int>& RedirectGameId() override { return Redirect; }
  std::int64_t CurrentMinBet() const override { return 0; }
  std::int64_t CurrentMaxBet() const override { return 0; }
  Game GetGameDataByGameId(int id) const override {
    // Default data is enough, since the tests depend only on whether the result is null.
    return id == 77 ? std::make_shared<api::games::GameData>() : nullptr;
  }
  Game GetGameDataByGameTileId(int) const override { return nullptr; }
  std::shared_ptr<const api::games::SubcategoryData> GetSubcategoryData(int) const override { return nullptr; }
  void StoreGames(std::shared_ptr<const api::games::GamesResponse>) override {}
  void SetRedirectGameId(int id) override { Redirect.Set(id); }
  void ExitGame() override {}
  Task<> ExitGameAndOpenLobby() override { return Task<>::FromResult(); }
  void ReloadGame() override {}
  // Keeps the last id only; 0 means that no game has been opened.
  void OpenGame(int id) override { Opened = id; }
  void OpenGameFromAnotherLoader(int) override {}

  std::vector<Game> None;
  collections::MutableBindableProperty<int> Redirect;
  int Opened = 0;
};

class DeepLinkTargetsTest : public testing::Test {
 protected:
  // The members are complete before this body runs, so the fakes exist when they are bound.
  // BindDeepLinkTargets comes last, when whatever the handlers may ask of the container is in
  // place.
  DeepLinkTargetsTest() {
    _container.Bind<views::CommandFactory>();
    _container.Instance(_screens).AsAllInterfaces();
    _container.Instance(_games).AsAllInterfaces();
    _container.Instance(_inbox).As<inbox::ICrmInboxModel>();
    _container.Instance(_banks).As<piggybank::IPiggyBankModel>();
    _container.Instance(_pack).As<missions::IMissionProgressPackModel>();
    _container.Instance(_views).As<views::IQuellstarViewManager>();
    _container.Instance(Make<OpeningCases>(_screens->Opened)).As<golden_cases::IOpenGoldenCasesCommand>();
    BindOpening<offers::IOpenRollingOfferCommand>("offer");
    BindOpening<piggybank::IOpenPiggyBankCommand>("piggy bank");
    BindOpening<missions::IOpenMissionProgressPackMainViewCommand>("pack");
    BindDeepLinkTargets(_container);
  }
  template <class Contract>
  void BindOpening(const char* name) {
    // Each contract gets its own Opening, told apart in the shared list by name: "offer" called
    // with source "DeepLink" writes "offer from DeepLink".
    _container.Instance(Make<Opening<Contract>>(_screens->Opened, name)).template As<Contract>();
  }

  // Null if the link leads nowhere.
  std::shared_ptr<IDeepLinkRedirectHandler> Find(const std::string& value) {
    std::shared_ptr<IDeepLinkRedirectHandler> found;
    // Does not stop at the first match, so that a second handler accepting the same text fails the
    // test. Asking is not free of effects: the game handler stores the id it reads from a matching
    // link.
    for (const auto& each : _container.All<IDeepLinkRedirectHandler>()) {
      if (!each->IsCorrectHandler(value)) continue;
      EXPECT_FALSE(found) << "two targets accept " << value;
      found = each;
    }
    return found;
  }
  Calls TakeOpened() {
    // Leaves the list empty, so the next check sees only what was opened after this one. Calls of
    // the bar follow those of the commands, whatever their order in time.
    Calls opened = std::exchange(_screens->Opened, {});
    for (auto& each : _bar.TakeCalls()) opened.push_back(std::move(each));
    return opened;
  }

  // Declared first because _offers and _bar receive it when they are constructed; members are
  // built in the order of declaration.
  Container _container;
  const std::shared_ptr<Screens> _screens = Make<Screens>();
  const std::shared_ptr<Catalogue> _games = Make<Catalogue>();
  const std::shared_ptr<inbox::FakeInboxModel> _inbox = Make<inbox::FakeInboxModel>();
  const std::shared_ptr<piggybank::FakePiggyBanks> _banks = Make<piggybank::FakePiggyBanks>();
  const std::shared_ptr<missions::FakeMissionProgressPackModel> _pack = Make<missions::FakeMissionProgressPackModel>();
  const std::shared_ptr<views::RecordingViewManager> _views = Make<views::RecordingViewManager>();
  lobby::FakeOfferFeatures _offers{_container};
  lobby::FakeBarFeatures _bar{_container};
};

TEST_F(DeepLinkTargetsTest, OpenTheirScreensWhileTheseAreAvailable) {
  const std::string unspecified = "Redirection unavailability not specified";
  // Kept so that the mission_pack case can put the same pack back after setting it to null.
  const auto pack = _pack->Pack;
  const struct {
    const char* Value;
    const char* HandlerName;
    std::string Opens;
    // Expected after a refusal. Collectables and the daily wheel give no reason of their own and
    // keep the unspecified text.
    std::string Reason;
    // Turns the feature off and on through its fake. Null for a target that these cases never
    // expect to refuse.
    std::function<void(bool isOn)> Switch;
  } cases[] = {
      {"collectables", "DeepLinkCollectablesRedirectHandler", "load collectables from ", unspecified,
       [&](bool isOn) { _bar.Collectables.SetAvailable(isOn); }},
      {"daily_wheel", "DeepLinkDailyWheelRedirectHandler", "daily wheel", unspecified,
       [&](bool isOn) { _screens->IsReady = isOn; }},
      {"golden_case", "DeepLinkGoldenCasesRedirectHandler", "cases from DeepLink",
       "Golden Cases feature is not enabled", [&](bool isOn) { _offers.GoldenCases->IsOn = isOn; }},
      {"zarnel_wheel", "DeepLinkZarnelWheelRedirectHandler", "general wheel from DeepLink", "Zarnel Wheel not enabled",
       [&](bool isOn) { _offers.Wheels->IsOn = isOn; }},
      {"mission_pack", "DeepLinkMissionProgressPackRedirectHandler", "pack from ",
       "Mission Progress Pack feature not enabled", [&](bool isOn) { _pack->Pack = isOn ? pack : nullptr; }},
      {"piggy_bank", "DeepLinkPiggyBankRedirectHandler", "piggy bank from ", "PiggyBank feature not available",
       [&](bool isOn) { _banks->Types.resize(isOn); }},
      {"rolling_offer", "DeepLinkRollingOfferRedirectHandler", "offer from DeepLink",
       "RollingOffer feature not available", [&](bool isOn) { _offers.RollingOffer->IsOn = isOn; }},
      {"missions", "DeepLinkMissionsRedirectHandler", "Missions from None, closing popups", unspecified, nullptr},
      {"shop", "DeepLinkShopRedirectHandler", "shop", unspecified, nullptr},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Value);
    const auto target = Find(each.Value);
    // Stops the test here, as the lines below dereference the handler.
    ASSERT_TRUE(target);
    EXPECT_EQ(target->Name(), each.HandlerName);
    // Nothing has been refused yet, so even a handler with its own reason still reports the
    // unspecified one.
    EXPECT_EQ(target->RedirectionUnavailabilityReason(), unspecified);
    if (each.Switch) {
      // The refusal is what sets the reason. For golden_case, IsOn becomes false, CanRedirect
      // returns false and the text turns into "Golden Cases feature is not enabled".
      each.Switch(false);
      EXPECT_FALSE(target->CanRedirect());
      each.Switch(true);
    }
    EXPECT_TRUE(target->CanRedirect());
    // The successful check just above does not clear the reason, so it still describes the last
    // refusal.
    EXPECT_EQ(target->RedirectionUnavailabilityReason(), each.Reason);
    target->Redirect();
    // Compares the whole list, so opening a second screen would fail too. Taking it also clears it
    // for the next case.
    EXPECT_EQ(TakeOpened(), Calls{each.Opens});
  }

  // Stays out of the table because it opens a view through the view manager and leaves no text for
  // TakeOpened.
  const auto inbox = Find("crm_hub");
  EXPECT_EQ(inbox->Name(), "DeepLinkCrmInboxRedirectHandler");
  _inbox->IsAvailable = false;
  EXPECT_FALSE(inbox->CanRedirect());
  _inbox->IsAvailable = true;
  EXPECT_TRUE(inbox->CanRedirect());
  inbox->Redirect();
  EXPECT_TRUE(_views->HasOpened(views::ViewDefinitions::CrmInboxMenuView));
  // Popups stay open here, whereas the missions target is expected to close them.
  EXPECT_FALSE(_views->Options.ClosePopups);
}

TEST_F(DeepLinkTargetsTest, ALinkCanNameItsWheel) {
  const auto wheel = Find("zarnel_wheel");
  // A blank or empty subtype falls back to "general". One handler serves all three rounds, so this
  // also shows that "held_x" does not linger.
  for (const char* subtype : {"held_x", " ", ""}) {
    wheel->SetRedirectionSubtype(subtype);
    wheel->Redirect();
  }
  EXPECT_EQ(TakeOpened(),
            Calls({"held_x wheel from DeepLink", "general wheel from DeepLink", "general wheel from DeepLink"}));
}

TEST_F(DeepLinkTargetsTest, ThePiggyBankWaitsForItsIntroduction) {
  const auto bank = Find("piggy_bank");
  // One bank makes the feature available, which leaves the unseen tutorial as the only cause of
  // the refusal.
  _banks->Types.resize(1);
  _screens->KnowsStamps = false;
  EXPECT_FALSE(bank->CanRedirect());
  EXPECT_EQ(bank->RedirectionUnavailabilityReason(), "PiggyBank V3 tutorial not seen yet");
  _screens->IsOnboardingOn = true;  // and never shows that tutorial
  // KnowsStamps is still false: with the onboarding on, the tutorial is no longer required.
  EXPECT_TRUE(bank->CanRedirect());
}

TEST_F(DeepLinkTargetsTest, OpenTheGameWhoseIdEndsTheLink) {
  // In turn: letters for the id, no id, an id that is not at the end, no underscore, a number
  // beyond a 32-bit int, a wrong capital and an empty link.
  for (const char* each : {"game_abc", "game_", "game_12_x", "game12", "game_99999999999", "Shop", ""}) {
    EXPECT_FALSE(Find(each)) << each;
  }
  // Rejected links must not leave an id behind.
  EXPECT_EQ(_games->Redirect.Value(), 0);

  const auto game = Find("game_1234");
  EXPECT_EQ(game->Name(), "DeepLinkGameRedirectHandler");
  EXPECT_EQ(game->Target(), DeepLinkTarget::Game);
  // Find alone has stored the id, before any call to Redirect.
  EXPECT_EQ(_games->Redirect.Value(), 1234);
  EXPECT_FALSE(game->CanRedirect()) << "there is no such game";
  EXPECT_EQ(game->RedirectionUnavailabilityReason(), "Redirection unavailability not specified");

  // Only the end of the link counts, so a prefix is allowed. The same handler now holds 77 in
  // place of 1234, and as Catalogue knows that game, CanRedirect changes to true.
  EXPECT_EQ(Find("promo_game_77"), game);
  EXPECT_TRUE(game->CanRedirect());
  game->Redirect();
  EXPECT_EQ(_games->Opened, 77);
}

}  // namespace
}  // namespace qs::marketing
