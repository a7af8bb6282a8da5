/*
 * Lets testers inspect and reset an account, compare wallet balances, list social sign-ins and
 * prepare the out-of-coins offers. Four command classes register themselves through the constants
 * at the end and work on injected models. They are independent but for one link: the out-of-coins
 * command finds the account page command of UserModelDebugCommand by name and executes it once
 * everything is collected. Commands either return text for the console or write warnings to the
 * log.
 */
#include <optional>
#include <string>
#include <vector>

#include "api/shared/records.h"
#include "base/exception.h"
#include "base/format.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "base/scope_guard.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/app/restart_manager.h"
#include "client/core/debug/debug_command.h"
#include "client/core/debug/debug_command_finder.h"
#include "client/core/device/application_context.h"
#include "client/core/device/url_opener.h"
#include "client/core/network/secret_mask.h"
#include "client/features/account/player_info_storage.h"
#include "client/features/account/social_sign_in_model.h"
#include "client/features/account/user_model.h"
#include "client/features/bonuses/zarnel_bonus_model.h"
#include "client/features/preloader/reset_user_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/tutorials/tutorial_model.h"
#include "client/features/tutorials/tutorial_service.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/loading_process.h"
#include "engine/device/preferences.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"

// Commands for the player's account, balances and data on this device.
namespace qs::qa {
namespace {

// Both the registration in UserModelDebugCommand and the lookup in OutOfCoinsBonusDebugCommand use
// this name. Changing it in only one of them would break the lookup.
constexpr const char* kOpenAccountPage = "OpenGameAccountIdMeridialWebPage";

// Two commands here return text, the account ids and the level; the others act and at most write
// to the log. Several are destructive and leave the running client with old data in memory.
class UserModelDebugCommand final : public debug::DebugCommand {
  using Self = UserModelDebugCommand;

  void Describe(debug::CommandList& commands) override {
    using debug::groups::kUser;
    const debug::CommandNotes notes{.Group = kUser};
    const debug::CommandNotes important{.Group = kUser, .IsImportantToQa = true};
    commands.Add(kOpenAccountPage, this, &Self::OpenAccountPage, important);
    commands.Add("SetApiToken", this, &Self::SetApiToken,
                 {.Group = kUser, .Parameters = {{"apiToken"}}, .IsImportantToQa = true});
    commands.Add("ResetUserAndDeactivateAccount", this, &Self::ResetUserAndDeactivateAccount, important);
    commands.Add("ClearPersistentStore", this, &Self::ClearPersistentStore, notes);
    commands.Add("ClearAllData", this, &Self::ClearAllData, important);
    commands.Add("ResetTutorialProgress", this, &Self::ResetTutorialProgress, important);
    commands.Add("SendTutorialSeen", this, &Self::SendTutorialSeen, notes);
    commands.Add("ResetApiToken", this, &Self::ResetApiToken, important);
    commands.Add("PrintNewRelicToken", this, &Self::PrintNewRelicToken, notes);
    // The ids are read when the command runs, not at registration. The lambda holds this, so the
    // command object has to outlive the command.
    commands.Add(
        "PlatformAccountId",
        [this] {
          return "PlatformAccountId: " + _player.PlatformAccountId() + "\nGameAccountId: " + _player.GameAccountId();
        },
        notes);
    commands.Add("UserLevelAndXp", [this] { return LevelAndXp(); }, notes);
  }

  // Opens the page on which the backend's administrators see and change the player's game account.
  void OpenAccountPage() {
    // Host and path are joined as they stand, so the configured host must not end in a slash.
    // Account 42 gives a path ending in game_accounts/42.
    _urlOpener.OpenUrl(_configuration.MeridialHost + "/admin/game_accounts/" + _player.GameAccountId());
  }

  // The token is set before the restart is requested; in the opposite order the restart could
  // begin with the old one.
  void SetApiToken(const std::string& apiToken) {
    _context.SetApiToken(apiToken);
    _restartManager.Restart();
  }
  void ResetApiToken() { _resetUser.ResetApiToken(); }
  // Unlike SetApiToken this doesn't restart the client, it only asks the tester to do so.
  // ClearAllData relies on that, since it still has files and preferences to delete after this
  // call.
  void ResetUserAndDeactivateAccount() {
    _resetUser.ResetUserAndDeactivateAccount();
    Log::Warn(this, "Warning: User Reset, Please restart app!");
  }

  // Deletes the files of all features. The running models keep what they have read.
  void ClearPersistentStore() {
    auto& files = Platform::Get<IFiles>();
    const std::string& store = Platform::Get<Folders>().Persistent;
    // Without the folder there is nothing to delete, and the closing message is left out too.
    if (!files.IsFolder(store)) return;
    // Subfolders go first, with all they contain, and then the loose files. The store folder
    // itself stays, so later writes still find it.
    for (const std::string& each : files.ListFolders(store)) files.Delete(each);
    for (const FileInfo& each : files.ListFiles(store)) files.Delete(each.Path);
    Log::Warn(this, "Persistent store has been cleared");
  }
  // Resets the user, then clears the files, then the preferences. If the store folder doesn't
  // exist, only the middle step ends early; the preferences are deleted all the same.
  void ClearAllData() {
    ResetUserAndDeactivateAccount();
    ClearPersistentStore();
    auto& preferences = Platform::Get<IPreferences>();
    preferences.DeleteAll();
    // Writes the deletion through at once, so that it doesn't depend on a later save before the
    // app is closed.
    preferences.Save();
    Log::Warn(this, "All data has been cleared");
  }

  // Resets only what the tutorial model holds. The seen property on the administration side is not
  // touched here, hence the request to the tester.
  void ResetTutorialProgress() {
    _tutorials.ResetTutorial();
    Log::Warn(this,
              "Warning: If you've completed the tutorial, please uncheck the tutorial seen property in meridial!");
  }
  void SendTutorialSeen() { _tutorialService.SetTutorialIsSeen(); }

  // Testers mail the log, so it tells only whether there is a token.
  void PrintNewRelicToken() { Log::Info(this, _configuration.NewRelicToken.empty() ? "" : network::kMask); }

  // The experience can be absent. The two labels are then returned without values, so the tester
  // can tell "not known" from level 0.
  std::string LevelAndXp() {
    const auto experience = _user.UserExperience().Value();
    return experience ? Format("UserLevel: {0:N0}\nUserXp: {1:N0}", experience->Level, experience->Xp)
                      : "UserLevel: \nUserXp: ";
  }

  account::IPlayerInfoStorage& _player = Inject<account::IPlayerInfoStorage>();
  account::IUserModel& _user = Inject<account::IUserModel>();
  app::ApplicationConfigurationStorage& _configuration = Inject<app::ApplicationConfigurationStorage>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  device::IApplicationContext& _context = Inject<device::IApplicationContext>();
  device::IUrlOpener& _urlOpener = Inject<device::IUrlOpener>();
  preloader::IResetUserCommand& _resetUser = Inject<preloader::IResetUserCommand>();
  tutorials::ITutorialModel& _tutorials = Inject<tutorials::ITutorialModel>();
  tutorials::ITutorialService& _tutorialService = Inject<tutorials::ITutorialService>();
};

// Read-only commands that show the server's balance next to the displayed one, so a difference
// between the two is visible at once.
class WalletModelDebugCommand final : public debug::DebugCommand {
  void Describe(debug::CommandList& commands) override {
    // The lambda outlives this call. It copies the currency pointer, which must therefore point to
    // a string literal, and refers to the injected wallet itself, not to the parameter. Balances
    // are read each time the command runs.
    const auto add = [&](const char* name, const char* currency, wallet::IWalletModel& wallet) {
      commands.Add(name,
                   [currency, &wallet] {
                     return Format("{0}: ServerBalance: {1:N0}\nDisplayBalance: {2:N0}\n", currency,
                                   wallet.ServerBalance().Value(), wallet.DisplayBalance().Value());
                   },
                   {.Group = debug::groups::kUser});
    };
    add("CoinBalance", "Coins", _coins);
    add("CoinZarnel", "Zarnel", _zarnel);
    add("GemsZarnel", "Gems", _gems);
    add("NormalShards", "NormalShards", _normalShards);
    add("SpecialShards", "SpecialShards", _specialShards);
  }

  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
  wallet::IZarnelWalletModel& _zarnel = Inject<wallet::IZarnelWalletModel>();
  wallet::IGemWalletModel& _gems = Inject<wallet::IGemWalletModel>();
  wallet::INormalShardsWalletModel& _normalShards = Inject<wallet::INormalShardsWalletModel>();
  wallet::ISpecialShardsWalletModel& _specialShards = Inject<wallet::ISpecialShardsWalletModel>();
};

class SocialDebugCommand final : public debug::DebugCommand {
  void Describe(debug::CommandList& commands) override {
    commands.Add("ListSocialAccountsInfo", this, &SocialDebugCommand::ListSocialAccountsInfo,
                 {.Group = debug::groups::kSocial, .Description = "List Social Accounts Info"});
  }

  void ListSocialAccountsInfo() {
    using account::AccountType;
    // The account types are listed by hand, so a new one appears in the output only after it is
    // added here.
    for (const AccountType each : {AccountType::Facebook, AccountType::Apple, AccountType::Google}) {
      const bool isSupported = _signIn.IsAccountSupported(each);
      // Each question is asked only if the previous answer was yes. An unsupported type logs false
      // three times without a call to IsConnected, and a supported but unconnected one logs true,
      // false, false.
      const bool isConnected = isSupported && _signIn.IsConnected(each);
      const bool isEnabled = isConnected && _signIn.IsAccountEnabled(each);
      Log::Warn(this, "AccountType:{0} isAccountSupported: {1}  isConnected:{2} isAccountEnabled: {3} ", each,
                isSupported, isConnected, isEnabled);
    }
  }

  account::ISocialSignInModel& _signIn = Inject<account::ISocialSignInModel>();
};

// Prepares a test of the out-of-coins offers, which appear only if the player has nothing left to collect. Collects
// everything, and then opens the administration page, where the tester can set the balance to 0.
class OutOfCoinsBonusDebugCommand final : public debug::DebugCommand {
  void Describe(debug::CommandList& commands) override {
    commands.Add("ClearOutOfCoinsV3Conditions", this, &OutOfCoinsBonusDebugCommand::ClearOutOfCoinsV3Conditions,
                 {.Group = debug::groups::kBonuses});
  }

  // The console doesn't wait for the collection. Failures of the collections are caught and logged
  // inside Clear, because nobody awaits its task here.
  void ClearOutOfCoinsV3Conditions() { Spawn(Clear()); }

  Task<> Clear() {
    // Looked up at the first run and kept for later ones.
    if (!_openAccountPage) {
      _openAccountPage = debug::DebugCommandFinder::Find<UserModelDebugCommand>(_container, kOpenAccountPage);
    }
    // Lives until the coroutine ends, so it spans both collections and also the logging of a
    // failure.
    const views::LoadingProcess loading(_interactions, false);
    try {
      co_await CollectRewards();
      co_await CollectZarnelBonuses();
      // Reached only when both collections have finished without an exception. If either throws,
      // the page stays closed and the error is logged.
      _openAccountPage.value().Execute({});
    } catch (...) {
      Platform::Get<IEngineLog>().Error("A problem occurred while clearing OOCv3 conditions. Exception message: " +
                                        MessageOf(std::current_exception()));
    }
  }

  // Stops if a collection leaves as many rewards as before.
  Task<> CollectRewards() {
    // The loop needs a live view of the model's list: the refresh at the end of a pass must change
    // what size() returns here.
    const auto& rewards = _rewards.UncollectedRewards();
    // Starting one above the size lets the first pass run whenever the list isn't empty. With 3
    // rewards the test is 3 < 4; if a pass leaves 1, then 1 < 3 allows another; if that one still
    // leaves 1, then 1 < 1 ends the loop. An empty list sends no request.
    for (std::size_t before = rewards.size() + 1; !rewards.empty() && rewards.size() < before;) {
      before = rewards.size();
      std::vector<std::int64_t> ids;
      for (const auto& each : rewards) {
        // A reward without an id can't be named in the request. It still counts in size(), so the
        // check on progress is what keeps it from looping forever.
        if (each->UncollectedRewardId) ids.push_back(*each->UncollectedRewardId);
      }
      co_await ToTask(_rewards.CollectRewards(ids));
      // Collecting is followed by a fresh fetch, so that the loop condition compares against the
      // current list.
      co_await ToTask(_rewards.GetUncollectedRewards());
    }
  }

  // Stops if a collection leaves as many bonuses as before.
  Task<> CollectZarnelBonuses() {
    const auto count = [this] { return _bonus.StackCount().Value(); };
    // The same check on progress as for the rewards: a stack that stays at 3 gets one attempt, and
    // one that shrinks is collected until it is empty.
    for (std::int64_t before = count() + 1; count() > 0 && count() < before;) {
      before = count();
      // Ends the collection when the pass is left, also if BeginCollection throws. The guard is
      // destroyed before the loop condition is evaluated, so the count is read after
      // EndCollection.
      const ScopeGuard end(Action(&_container, [this] { _bonus.EndCollection(); }));
      co_await _bonus.BeginCollection();
    }
  }

  // Empty until the first run of Clear.
  std::optional<debug::CommandRunner> _openAccountPage;
  Container& _container = Inject<Container>();
  bonuses::IZarnelBonusModel& _bonus = Inject<bonuses::IZarnelBonusModel>();
  rewards::IUncollectedRewardsModel& _rewards = Inject<rewards::IUncollectedRewardsModel>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
};

// Each command class above has one constant here, constructed during static initialization.
// Nothing in this file reads them.
const debug::DebugCommandClass<UserModelDebugCommand> kUserCommands;
const debug::DebugCommandClass<WalletModelDebugCommand> kWalletCommands;
const debug::DebugCommandClass<SocialDebugCommand> kSocialCommands;
const debug::DebugCommandClass<OutOfCoinsBonusDebugCommand> kOutOfCoinsCommands;

}  // namespace
}  // namespace qs::qa
