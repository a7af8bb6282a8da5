/*
 * Brings up notifications, popups, reward reveals and slot games on demand, and changes stored
 * tutorial and purchase settings. Describe ties command names to methods; these build the data
 * they need and pass it to the features' own models, so what appears takes the features' usual
 * path. Notifications go through one queue, popups through the view manager, and reward packs
 * through the reveal command. Several commands share a template whose argument is the type, view
 * or creator to use, because a command needs a method without parameters of its own. The constants
 * at the end connect the classes to the console.
 */
#include <algorithm>
#include <functional>
#include <memory>
#include <string>

#include "api/init/records.h"
#include "base/enum_name.h"
#include "base/format.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/debug/debug_command.h"
#include "client/features/lobby/data/lobby_tiles_provider.h"
#include "client/features/missions/mission_notifications.h"
#include "client/features/notifications/notifications.h"
#include "client/features/notifications/notifications_model.h"
#include "client/features/payments/payments_service.h"
#include "client/features/rewards/reveal/reward_pack_mock_creator.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/slots/game_model.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/tutorials/ftue_next_gen_mission_notification.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/features/tutorials/tutorial_service.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

// Commands that show what the features show at rare moments.
namespace qs::qa {

// Which jackpot wins the commands below announce. Only IsEnabled and ThemeName change the banners; the tier is there
// for whoever edits the list.
struct JackpotWinNotificationsDebugEntry {
  // Read by TestSelectedJackpotNotifications alone. The commands for all entries and for one theme
  // announce an entry even if this is false.
  Setting<bool> IsEnabled{"IsEnabled"};
  // Both the filter for one theme and the key by which AnnounceWin looks for a game.
  Setting<std::string> ThemeName{"ThemeName"};
  Setting<std::string> TierName{"TierName"};
  Setting<bool> IsTier5{"IsTier5"};
};
// The asset that holds the list. Announce goes through it from front to back, so its order is the
// order in the queue, and an entry listed twice is announced twice.
class JackpotWinNotificationsDebugCommandConfig final : public DataAsset {
 public:
  RecordList<JackpotWinNotificationsDebugEntry> NotificationsToTest{"NotificationsToTest"};
};

namespace {

using notifications::MilestoneNotification;
using views::ViewDefinitions;

class JackpotWinNotificationsDebugCommand final : public debug::DebugCommand {
  using Self = JackpotWinNotificationsDebugCommand;
  using Entry = JackpotWinNotificationsDebugEntry;

  void Describe(debug::CommandList& commands) override {
    const debug::CommandNotes notes{.Group = debug::groups::kNotifications};
    commands.Add("TestAllJackpotNotifications", this, &Self::TestAllJackpotNotifications, notes);
    // Has notes of its own, because the shared ones above name no parameter.
    commands.Add("TestJackpotNotificationsForTheme", this, &Self::TestJackpotNotificationsForTheme,
                 {.Group = debug::groups::kNotifications, .Parameters = {{"theme"}}});
    commands.Add("TestSelectedJackpotNotifications", this, &Self::TestSelectedJackpotNotifications, notes);
    commands.Add("CreateTier5Notifications", this, &Self::CreateTier5Notifications, notes);
  }

  void TestAllJackpotNotifications() {
    Announce([](const Entry&) { return true; });
  }
  void TestJackpotNotificationsForTheme(const std::string& theme) {
    // The theme must match exactly, including upper and lower case. If no entry has it, nothing is
    // queued and nothing is logged.
    Announce([&](const Entry& each) { return *each.ThemeName == theme; });
  }
  void TestSelectedJackpotNotifications() {
    Announce([](const Entry& each) { return *each.IsEnabled; });
  }
  // Goes past the list with one fixed theme, so it works without the configuration asset.
  void CreateTier5Notifications() { AnnounceWin("Quarrelin"); }

  // Shared by the commands that use the list; they differ just in the test they pass. The test is
  // called before this method returns, so it may capture the caller's parameters by reference.
  void Announce(const std::function<bool(const Entry&)>& isWanted) {
    const std::string path = "Assets/AppAssets/Configuration/JackpotWinNotificationsDebugCommandConfig.asset";
    // The asset is asked for at each command and not kept here.
    const auto config = _assets.LoadAsset<JackpotWinNotificationsDebugCommandConfig>(path);
    // Without this check a missing asset would end in a null pointer in the loop below. The
    // exception names the path, so the tester sees what is missing.
    if (!config) throw KeyNotFoundException("No asset lies at " + path);
    for (const auto& each : config->NotificationsToTest) {
      if (isWanted(*each)) AnnounceWin(*each->ThemeName);
    }
  }

  void AnnounceWin(const std::string& theme) {
    // The list is held in a variable because the search returns an iterator into it, which is
    // still used in the next statement.
    const auto games = _games.Games();
    // Compares themes, not names, and takes the first game that has this one; later games with the
    // same theme are never announced.
    const auto found = std::ranges::find(games, theme, [](const auto& each) { return each->Theme; });
    // The win itself is left at its default values; just the game is filled in. A theme without a
    // game gets a made-up one, so the banner can be tried before the game is in the list.
    _notifications.Queue(Make<notifications::JackpotWinNotification>(std::make_shared<jackpots::WinInfoNotification>(),
                                                                     found != games.end() ? *found : MakeGame(theme)));
  }
  // Fills in the display name and the theme and leaves the rest at its defaults. For the theme
  // "Quarrelin" the name becomes "Quarrelin game". It returns the interface type so that it fits
  // the same expression as a real game.
  static std::shared_ptr<api::init::IGameTileConfiguration> MakeGame(const std::string& theme) {
    // The method is static and has no object to name as the source, hence the null pointer.
    Log::Warn(nullptr, "Cannot find any game with " + theme + " theme");
    auto game = std::make_shared<api::init::GameTileConfiguration>();
    game->DisplayName = theme + " game";
    game->Theme = theme;
    return game;
  }

  assets::IAssetBundlesService& _assets = Inject<assets::IAssetBundlesService>();
  notifications::INotificationsModel& _notifications = Inject<notifications::INotificationsModel>();
  slots::IGameModel& _games = Inject<slots::IGameModel>();
};

// Queues notifications with few or no values set. They go into the same queue as real ones, so
// when they appear is up to the notifications model.
class NotificationsDebugCommand final : public debug::DebugCommand {
  using Self = NotificationsDebugCommand;

  void Describe(debug::CommandList& commands) override {
    // Takes methods without parameters, which is why the notification's type is a template
    // argument of Create and not a value.
    const auto add = [&](const char* name, void (Self::*method)()) {
      commands.Add(name, this, method, {.Group = debug::groups::kNotifications});
    };
    add("CreateMilestoneReachedNotification", &Self::Create<MilestoneNotification>);
    add("CreateDoubleMilestoneReachedNotification", &Self::CreateDoubleMilestoneReachedNotification);
    add("CreateZarnelEarnedNotification", &Self::CreateZarnelEarnedNotification);
    add("CreateZarnelStrikesObjectiveCompletedNotification",
        &Self::Create<notifications::ZarnelStrikesObjectiveCompletedNotification>);
    add("CreateFrenzyMissionCompletedNotification", &Self::Create<missions::FrenzyMissionCompletedNotification>);
  }

  // Fits notification types that can be made without arguments and shown as they are. One that
  // needs a value first, such as the amount below, has its own method.
  template <class T>
  void Create() {
    _notifications.Queue(Make<T>());
  }
  // Makes two separate objects, one straight after the other, to show what the queue does with two
  // of the same kind.
  void CreateDoubleMilestoneReachedNotification() {
    Create<MilestoneNotification>();
    Create<MilestoneNotification>();
  }
  void CreateZarnelEarnedNotification() {
    const auto earned = Make<notifications::ZarnelEarnedNotification>();
    // Set before queuing, since the model may act on the notification as soon as it has it.
    earned->ZarnelAmount = 10;
    _notifications.Queue(earned);
  }

  notifications::INotificationsModel& _notifications = Inject<notifications::INotificationsModel>();
};

// What only a new player sees.
class FtueNextGenDebugCommand final : public debug::DebugCommand {
  using Self = FtueNextGenDebugCommand;

  void Describe(debug::CommandList& commands) override {
    const debug::CommandNotes notes{.Group = debug::groups::kFtueNextGen};
    commands.Add("TestMissionFtueNotifications", this, &Self::TestMissionFtueNotifications, notes);
    commands.Add("TestMilestoneCompletedNotification", this, &Self::TestMilestoneCompletedNotification, notes);
    commands.Add("ResetPersistentStorageBonusReadyTutorialData", this,
                 &Self::ResetPersistentStorageBonusReadyTutorialData, notes);
  }

  void TestMissionFtueNotifications() {
    using tutorials::FtueNextGenMissionNotification;
    using Type = tutorials::FtueNextGenMissionNotificationType;
    // Both are queued before the pending ones are processed, so the first pass already finds the
    // two of them, in this order.
    _notifications.Queue(Make<FtueNextGenMissionNotification>(Type::FirstMission));
    _notifications.Queue(Make<FtueNextGenMissionNotification>(Type::MissionComplete));
    // The other commands here stop at queuing. This one also asks the model to process what is
    // waiting, limited to this one type.
    _notifications.ProcessPending<FtueNextGenMissionNotification>();
  }
  void TestMilestoneCompletedNotification() {
    const auto milestone = Make<MilestoneNotification>();
    // The flag is the sole difference from the notification that
    // CreateMilestoneReachedNotification queues.
    milestone->IsFirstMilestone = true;
    _notifications.Queue(milestone);
  }
  // Sets the stored count of lobby visits to 0 and doesn't remove the key. The key must be the
  // same text that the code reading the count uses; with another one the command would change
  // nothing visible.
  void ResetPersistentStorageBonusReadyTutorialData() { _store.AddOrUpdateKeyAndValue("lobby_visited_count", 0); }

  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  notifications::INotificationsModel& _notifications = Inject<notifications::INotificationsModel>();
};

// Opens information and tutorial popups directly, without waiting for the event that normally
// leads to them, and clears the saved tutorial data.
class PopupDebugCommand final : public debug::DebugCommand {
  using Self = PopupDebugCommand;
  using Event = tutorials::TutorialEvent;

  void Describe(debug::CommandList& commands) override {
    // The group is a parameter here because the leaderboard's popup and the tutorial commands
    // belong to different groups.
    const auto add = [&](const char* name, void (Self::*method)(), std::string_view group, const char* description) {
      commands.Add(name, this, method, {.Group = group, .Description = description});
    };
    using debug::groups::kTutorial;
    add("OpenLeaderboardInfoPopup", &Self::OpenLeaderboardInfoPopup, debug::groups::kLeaderboard,
        "Opens the Leaderboard Info Popup");
    add("OpenWelcomeTutorialPopup",
        &Self::OpenTutorial<Event::ShowWelcomeToGamePopup, &views::TutorialViewDefinitions::WelcomeToGame>, kTutorial,
        "Opens welcome popup");
    add("OpenLetsSpinTutorialPopup", &Self::OpenTutorial<Event::LetsSpin, &views::TutorialViewDefinitions::LetsSpin>,
        kTutorial, "Opens lets spin popup");
    add("ClearTutorialFlagsForCurrentUser", &Self::ClearTutorialFlagsForCurrentUser, kTutorial,
        "Clears tutorial flags");
  }

  void OpenLeaderboardInfoPopup() { _viewManager.OpenView(ViewDefinitions::LeaderboardInfoPopup); }
  // The event chooses the payload and the pointer chooses the view. The compiler can't tell
  // whether they belong together, so take care to pair them rightly where the command is added.
  // The definition is given by address, so it is read when the command runs and not when it is
  // registered.
  template <Event kEvent, auto* Definition>
  void OpenTutorial() {
    _viewManager.OpenView(*Definition, {.Payload = views::Payload(_tutorials.GetTutorialPopupPayload(kEvent))});
  }
  // No user is passed on; whose data is cleared is up to the tutorial service.
  void ClearTutorialFlagsForCurrentUser() { _tutorialService.ClearSavedData(); }

  tutorials::ITutorialModel& _tutorials = Inject<tutorials::ITutorialModel>();
  tutorials::ITutorialService& _tutorialService = Inject<tutorials::ITutorialService>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

// Shows the upgrade view for the tier that the player already has. It changes no tier, so it can
// be repeated freely.
class TierRewardsDebugCommand final : public debug::DebugCommand {
  void Describe(debug::CommandList& commands) override {
    commands.Add("ShowTierUpgradeView", this, &TierRewardsDebugCommand::ShowTierUpgradeView);
  }

  void ShowTierUpgradeView() {
    const auto tier = _tiers.CurrentTier().Value();
    // Checked before the view is opened, since its payload would otherwise be a null pointer.
    if (!tier) throw InvalidOperationException("The player has no tier");
    _viewManager.OpenView(ViewDefinitions::TierUpgradeView, {.Payload = views::Payload(tier)});
  }

  rewards::ITierRewardsModel& _tiers = Inject<rewards::ITierRewardsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

// Opens made-up reward packs.
class RewardPackDebugCommand final : public debug::DebugCommand {
  using Self = RewardPackDebugCommand;
  using Packs = rewards::RewardPackMockCreator;

  void Describe(debug::CommandList& commands) override {
    using debug::groups::kRewardPack;
    // The chosen option is handed unchanged to the mock creator, so these texts must be ones that
    // it knows. A new kind of pack has to be added to this list before it is offered here.
    commands.Add("ShowRewardPackReveal", this, &Self::ShowRewardPackReveal,
                 {.Group = kRewardPack,
                  .Parameters = {{"orbType"}},
                  .Options = {"reward_pack_bronze", "reward_pack_silver", "reward_pack_gold", "reward_pack_purple",
                              "reward_pack_mythic", "reward_pack_supernova", "reward_pack_jackpot_tower"}});
    const auto add = [&](const char* name, void (Self::*method)()) {
      commands.Add(name, this, method, {.Group = kRewardPack});
    };
    add("ShowMockMaxRewardPacksFlowReveal", &Self::ShowMockMaxRewardPacksFlowReveal);
    add("ShowMockRewardPackRevealWithWildcard", &Self::Show<&Packs::CreateRewardPacksPayloadWithWildCard>);
    add("ShowMockRewardPackRevealWithZappyWin", &Self::Show<&Packs::CreateRewardPacksPayloadWithZappyWin>);
    add("ShowMockRewardPackRevealWithZappyNearMiss", &Self::Show<&Packs::CreateRewardPacksPayloadWithZappyNearMiss>);
  }

  void ShowRewardPackReveal(const std::string& orbType) { _reveal.Execute(Packs::CreateRewardPackPayload(orbType)); }
  // Has its own method because it passes an option besides the payload, which the template below
  // can't do.
  void ShowMockMaxRewardPacksFlowReveal() {
    _reveal.Execute(Packs::CreateRewardPacksPayload(), {.MaxRewardPacksFlow = true});
  }
  // The argument is the address of a function, so each creator becomes a method that a command can
  // name. The payload is made anew at each run.
  template <auto* Create>
  void Show() {
    _reveal.Execute(Create());
  }

  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
};

// Sets the time after which an unfinished purchase no longer counts as active.
class PaymentsDebugCommand final : public debug::DebugCommand {
  using Self = PaymentsDebugCommand;

  void Describe(debug::CommandList& commands) override {
    // The unit is used as the name of the parameter, so it is what tells the tester how the number
    // will be read.
    const auto add = [&](const char* name, void (Self::*method)(std::int32_t), const char* unit) {
      commands.Add(name, this, method, {.Group = debug::groups::kPayments, .Parameters = {{unit}}});
    };
    add("SetInactivePurchaseLifespanInSeconds", &Self::SetInactivePurchaseLifespanInSeconds, "seconds");
    add("SetInactivePurchaseLifespanInMinutes", &Self::SetInactivePurchaseLifespanInMinutes, "minutes");
    add("SetInactivePurchaseLifespanInHours", &Self::SetInactivePurchaseLifespanInHours, "hours");
    add("SetInactivePurchaseLifespanInDays", &Self::SetInactivePurchaseLifespanInDays, "days");
    commands.Add("ResetInactivePurchaseLifespan", this, &Self::ResetInactivePurchaseLifespan,
                 {.Group = debug::groups::kPayments});
  }

  // The four setters differ only in how they turn the number into a time span: 3600 seconds, 60
  // minutes and 1 hour all give the service the same value.
  void SetInactivePurchaseLifespanInSeconds(std::int32_t count) { Set(TimeSpan::FromSeconds(count), count, "seconds"); }
  void SetInactivePurchaseLifespanInMinutes(std::int32_t count) { Set(TimeSpan::FromMinutes(count), count, "minutes"); }
  void SetInactivePurchaseLifespanInHours(std::int32_t count) { Set(TimeSpan::FromHours(count), count, "hours"); }
  void SetInactivePurchaseLifespanInDays(std::int32_t count) { Set(TimeSpan::FromDays(count), count, "days"); }
  // The service gets the time span; the number and the unit are there for the log, which then
  // repeats what the tester typed. No range is checked, so zero and negative numbers are passed on
  // as they are.
  void Set(TimeSpan lifespan, std::int32_t count, const char* unit) {
    _payments.SetInactivePurchaseLifespan(lifespan);
    Log::Info(this, "Setting the Inactive Purchase Lifespan to {0} {1}.", count, unit);
  }

  void ResetInactivePurchaseLifespan() {
    // The 7 days, or 604,800 seconds, are fixed here and not asked of the service. The log text
    // below repeats the number, so change both together.
    _payments.SetInactivePurchaseLifespan(TimeSpan::FromDays(7));
    Log::Info(this, "Resetting the Inactive Purchase Lifespan to 7 days.");
  }

  payments::IPaymentsService& _payments = Inject<payments::IPaymentsService>();
};

// Finds games among the lobby's tiles, so a game without a tile can't be opened from here.
class SlotGameLoadDebugCommand final : public debug::DebugCommand {
  using Self = SlotGameLoadDebugCommand;

  void Describe(debug::CommandList& commands) override {
    using debug::groups::kGame;
    commands.Add("LoadSlotByGameName", this, &Self::LoadSlotByGameName,
                 {.Group = kGame,
                  .Description = "Loads the slot game using the game id provided",
                  .Parameters = {{"gameName"}}});
    commands.Add("LoadSlotByInternalGameName", this, &Self::LoadSlotByInternalGameName,
                 {.Group = kGame,
                  .Description = "Loads the slot game using internal game name",
                  .Parameters = {{"internalGameName"}}});
    commands.Add("ExitCurrentSlot", this, &Self::ExitCurrentSlot,
                 {.Group = kGame, .Description = "Exits current slot"});
  }

  void LoadSlotByGameName(const std::string& gameName) {
    // Compares the whole display name, in any case, and not the GameId. The result is kept so that
    // a name without a game leaves a warning.
    const bool isFound = Load([&](const auto& game) { return EqualsIgnoreCase(game.DisplayName, gameName); });
    if (!isFound) Log::Warn(this, "Provided game id not found : " + gameName);
  }
  void LoadSlotByInternalGameName(const std::string& internalGameName) {
    // A part of the internal name is enough, but upper and lower case count. With "gold_rush_2"
    // placed before "gold_rush", the text "gold_rush" opens "gold_rush_2", as the first match
    // wins. If none matches, nothing happens and nothing is logged.
    Load([&](const auto& game) { return game.InternalName.find(internalGameName) != std::string::npos; });
  }
  void ExitCurrentSlot() { _loader.ExitGame(); }

  // Opens the first such game in the lobby. Returns false if there is none.
  bool Load(const std::function<bool(const api::init::IGameTileConfiguration&)>& isWanted) {
    for (const auto& tile : _tiles.GameTilesData().GameTiles()) {
      const auto game = tile->GameTileSettings();
      if (!isWanted(*game)) continue;
      _loader.OpenGame(game->GameId);
      // True means that the loader was asked to open the game, not that loading has finished or
      // succeeded.
      return true;
    }
    return false;
  }

  lobby::ILobbyTilesProvider& _tiles = Inject<lobby::ILobbyTilesProvider>();
  slots::ISlotGameLoader& _loader = Inject<slots::ISlotGameLoader>();
};

// Shows parts of the current UI state as text, two values to a command.
class UiStateModelDebugCommand final : public debug::DebugCommand {
  void Describe(debug::CommandList& commands) override {
    const auto add = [&](const char* name, auto describe) {
      // The state is fetched when the command runs, so the text describes that moment. The
      // description is captured by copy, because the local it comes from is gone by then. There
      // must be a current state, as the pointer is dereferenced unchecked.
      commands.Add(name, [this, describe] { return describe(*_uiState.State().Value()); },
                   {.Group = debug::groups::kUiState});
    };
    using State = app::StateProperties;
    add("CanPopupsBeShownAndAreNotificationsEnabled", [](const State& state) {
      return Format("CanPopupsBeShown: {0}\nAreNotificationsEnabled: {1}", state.CanPopupsBeShown,
                    state.AreNotificationsEnabled);
    });
    add("IsTopbarEnabledAndIsTopbarVisible", [](const State& state) {
      return Format("IsTopbarEnabled: {0}\nIsTopbarVisible: {1}", state.IsTopbarEnabled, state.IsTopbarVisible);
    });
    // These two values are enums, so they are turned into their names; the flags of the other
    // commands are formatted directly.
    add("LayerAndLocation", [](const State& state) {
      return Format("Layer: {0}\nLocation: {1}", EnumName(state.Layer), EnumName(state.Location));
    });
  }

  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
};

// As the classes are in an unnamed namespace, these lines are the one place that can hand them
// over. A new class without such a line compiles, but nothing uses its commands.
const debug::DebugCommandClass<JackpotWinNotificationsDebugCommand> kJackpotWinCommands;
const debug::DebugCommandClass<NotificationsDebugCommand> kNotificationsCommands;
const debug::DebugCommandClass<FtueNextGenDebugCommand> kFirstTimeCommands;
const debug::DebugCommandClass<PopupDebugCommand> kPopupCommands;
const debug::DebugCommandClass<TierRewardsDebugCommand> kTierCommands;
const debug::DebugCommandClass<RewardPackDebugCommand> kRewardPackCommands;
const debug::DebugCommandClass<PaymentsDebugCommand> kPaymentsCommands;
const debug::DebugCommandClass<SlotGameLoadDebugCommand> kSlotGameLoadCommands;
const debug::DebugCommandClass<UiStateModelDebugCommand> kUiStateCommands;

}  // namespace
}  // namespace qs::qa
